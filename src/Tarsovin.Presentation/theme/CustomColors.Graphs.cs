/*
 * Fixes the line colours of graphs as read-only values, with no logic of its own. They are set
 * once, when the class is initialised. Two scales are in use: the constructor takes fractions,
 * where 1 is full strength, while Color.Rgb takes steps of 255, so numbers must be converted
 * before they move from one form to the other.
 */
namespace vantor.game;

public static partial class CustomColors
{
    /// <summary>The colours of lines in graphs.</summary>
    public static class Graphs
    {
        public static readonly Color authLossInsurgent = new(0.85f, 0, 0.11f);
        public static readonly Color authLossDeployment = new(0, 0.8f, 0.8f);
        public static readonly Color authLossCorruption = new(0.5f, 0.08f, 0);
        public static readonly Color authLossStability = new(0.81f, 0.81f, 0);
        public static readonly Color authLossGov = new(0.07f, 0.24f, 0);
        public static readonly Color authLossPerkTechs = new(1, 0.75f, 0.27f);
        public static readonly Color authGainGov = new(0.67f, 0.94f, 0);
        public static readonly Color authGainZone = new(0.73f, 0.93f, 0.2f);
        public static readonly Color defaultLine = Color.Rgb(56, 217, 196);
        /// <summary>
        /// Has the same numbers as Minimap.border, but is a separate copy: a change to one does not
        /// reach the other.
        /// </summary>
        public static readonly Color neutralSupporter = Color.Rgb(211, 175, 131);
        public static readonly Color rebelSupporter = Color.Rgb(255, 84, 0);
        public static readonly Color govSupporter = Color.Rgb(127, 215, 121);
        /// <summary>
        /// About (0.59, 0.02, 0.05) as fractions, so it is not the same red as authLossCorruption.
        /// </summary>
        public static readonly Color corruption = Color.Rgb(150, 6, 13);
        public static readonly Color authority = Color.Rgb(48, 210, 162);
        public static readonly Color stabilityProgress = Color.Rgb(159, 221, 139);
        public static readonly Color stability = Color.Rgb(67, 142, 41);
        public static readonly Color money = Color.Rgb(226, 198, 42);
        public static readonly Color corruptionRisk = Color.Rgb(255, 132, 138);
        public static readonly Color annualBudget = Color.Rgb(243, 250, 163);
        public static readonly Color inflation = Color.Rgb(223, 92, 20);
        public static readonly Color peaceprogress = Color.Rgb(129, 242, 72);
        public static readonly Color support = new(0.8f, 0.68f, 0.04f);
    }
}
