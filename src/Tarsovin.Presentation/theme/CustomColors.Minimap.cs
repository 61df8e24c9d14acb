/*
 * Fixes the colours of the region map as read-only values, without any logic. They come in three
 * forms: steps of 255 through Color.Rgb, fractions through the constructor, and named colours from
 * Colors. In a fraction such as 73 / 255f, the f is needed, because 73 / 255 would be a division
 * of whole numbers and give 0.
 */
namespace vantor.game;

public static partial class CustomColors
{
    /// <summary>The colours of the region map.</summary>
    public static class Minimap
    {
        /// <summary>
        /// Only highway and noIntel use this opacity here, so lowering it leaves the other colours
        /// as they are.
        /// </summary>
        public const float alpha = 1;

        public static readonly Color highTravel = Color.Rgb(57, 172, 172);
        public static readonly Color insurgentTakeover = Color.Rgb(241, 70, 44);
        public static readonly Color insurgentTakeoverHigh = Color.Rgb(195, 37, 13);
        /// <summary>
        /// From urban through rural to remote, red stays at 219 while green rises from 112 through
        /// 147 to 201.
        /// </summary>
        public static readonly Color urban = Color.Rgb(219, 112, 131);
        public static readonly Color rural = Color.Rgb(219, 147, 112);
        public static readonly Color remote = Color.Rgb(219, 201, 112);
        public static readonly Color highway = new(0.4f, 0.6f, 0.8f, alpha);
        public static readonly Color hinterlands = Color.Rgb(171, 143, 95);
        public static readonly Color border = Color.Rgb(211, 175, 131);

        // The blue is above 1, and drawn as 1.
        public static readonly Color water = new(73 / 255f, 202 / 255f, 1.2363636f);
        public static readonly Color neutralZone = Color.Rgb(239, 232, 230);
        public static readonly Color urbanZone = Color.Rgb(130, 143, 145);
        public static readonly Color ruralzone = Color.Rgb(80, 137, 45);
        public static readonly Color desertZone = Color.Rgb(244, 175, 0);
        public static readonly Color remoteZone = Color.Rgb(122, 78, 0);
        public static readonly Color rebelZone = Color.Rgb(242, 83, 80);
        public static readonly Color playerZone = Color.Rgb(155, 210, 85);
        public static readonly Color noIntel = Colors.Black.WithAlpha(alpha);
        public static readonly Color negativeZone = Color.Rgb(219, 42, 75);
        public static readonly Color positiveZone = Color.Rgb(79, 178, 44);
        public static readonly Color road = Colors.Red;
        public static readonly Color tarmac = Colors.Yellow;
        public static readonly Color trail = Colors.Green;
        public static readonly Color populationLevel = Colors.Green;
    }
}
