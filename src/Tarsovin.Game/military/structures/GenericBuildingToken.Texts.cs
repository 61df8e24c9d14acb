/*
 * Holds the pictures, names and tooltips of the building types in static tables keyed by Type,
 * shared by all buildings. Setup takes a building's two fill pictures from iconDictionary, and the
 * top bar combines a picture with an entry of nameDictionary. The oil derrick also has extra
 * pictures, which replace its filled picture depending on who it pumps for. A new building type
 * needs an entry in the tables as well as its rules.
 */
namespace vantor.game;

public partial class GenericBuildingToken
{
    /// <summary>The pictures of <see cref="fill"/>. Only the second one is ever shown, in the info box.</summary>
    public record IconBundle(string toSprite, string fromSprite);

    public class ExtraSprite(string spriteIdent)
    {
        public readonly string spriteIdent = spriteIdent;
        public Picture? loadedSprite;

        /// <summary>
        /// Loads the picture on first use and then reuses it. If loading gives null, nothing is
        /// kept and the next call tries again.
        /// </summary>
        public Picture? LoadSprite() => loadedSprite ??= Resources.Load<Picture>(spriteIdent);
    }

    /// <summary>
    /// The order counts: PumpingSprite (0) and CapturedSprite (1) are positions in the oil
    /// derrick's array. Types without an entry keep their normal picture.
    /// </summary>
    public static readonly Dictionary<Type, ExtraSprite[]> cachedExtraSprites = new()
    {
        [Type.OilDerrick] = [new("buildings/oilderrick"), new("buildings/oilderrick_rebel")],
    };

    /// <summary>
    /// The first path becomes toSprite and the second fromSprite. A type without an entry would get
    /// no fill pictures and no top bar status. Hazard borrows the control point's pictures, and
    /// Tunnel uses one picture for both.
    /// </summary>
    public static readonly Dictionary<Type, IconBundle> iconDictionary = new()
    {
        [Type.MineField] = new("buildings/minefield_empty", "buildings/minefield"),
        [Type.Stronghold] = new("buildings/rebel_stronghold_empty", "buildings/rebel_stronghold"),
        [Type.OpiumFarm] = new("buildings/opium_building_empty", "buildings/opium_building"),
        [Type.Tunnel] = new("buildings/tunnel", "buildings/tunnel"),
        // Only here is the faded picture ("_empty") the second one, so the info box shows the ambush faded.
        [Type.Ambush] = new("buildings/rebel_ambush", "buildings/rebel_ambush_empty"),
        [Type.LargeAmbush] = new("buildings/rebel_largeambush_empty", "buildings/rebel_largeambush"),
        [Type.ArmsFactory] = new("buildings/rebel_armsfactory_empty", "buildings/rebel_armsfactory"),
        [Type.TrainingComplex] = new("buildings/rebel_trainingcomplex_empty", "buildings/rebel_trainingcomplex"),
        [Type.FanaticalOutpost] = new("buildings/rebel_fanaticaloutpost_empty", "buildings/rebel_fanaticaloutpost"),
        [Type.OilDerrick] = new("buildings/oilderrick_empty", "buildings/oilderrick"),
        [Type.RogueOutpost] = new("buildings/rebel_rogueoutpost_empty", "buildings/rebel_rogueoutpost"),
        [Type.SmugglingPost] = new("buildings/rebel_smugglingpost_empty", "buildings/rebel_smugglingpost"),
        [Type.Blockade] = new("buildings/blockade_empty", "buildings/blockade"),
        [Type.ControlPoint] = new("buildings/rebel_controlpoint_empty", "buildings/rebel_controlpoint"),
        [Type.SentryTurret] = new("buildings/sentrygun_empty", "buildings/sentrygun"),
        [Type.Hazard] = new("buildings/rebel_controlpoint_empty", "buildings/rebel_controlpoint"),
    };

    /// <summary>
    /// Some names differ from the enum: OpiumFarm is shown as "Opium Lab" and ArmsFactory as "Arms
    /// Cache", so search for both when tracing a text. A discovered building without an entry here
    /// has no top bar status.
    /// </summary>
    public static readonly Dictionary<Type, string> nameDictionary = new()
    {
        [Type.MineField] = Locale.T("Minefield"),
        [Type.Stronghold] = Locale.T("Insurgent Stronghold"),
        [Type.OpiumFarm] = Locale.T("Opium Lab"),
        [Type.Tunnel] = Locale.T("Tunnel"),
        [Type.Ambush] = Locale.T("Ambush"),
        [Type.LargeAmbush] = Locale.T("Large Ambush"),
        [Type.ArmsFactory] = Locale.T("Arms Cache"),
        [Type.TrainingComplex] = Locale.T("Training Complex"),
        [Type.FanaticalOutpost] = Locale.T("Fanatical Outpost"),
        [Type.OilDerrick] = Locale.T("Oil Derrick"),
        [Type.RogueOutpost] = Locale.T("Rogue Outpost"),
        [Type.SmugglingPost] = Locale.T("Smuggling Post"),
        [Type.Blockade] = Locale.T("Blockade"),
        [Type.ControlPoint] = Locale.T("Control Point"),
        [Type.SentryTurret] = Locale.T("Sentry Turret"),
        [Type.Hazard] = Locale.T("Hazard"),
    };

    /// <summary>
    /// These texts repeat in words what the rules do, so keep them in step. The lines about fleeing
    /// for the Fanatical Outpost and the Blockade, for example, match the PreventFleeing delegate
    /// that RulesOf gives those types.
    /// </summary>
    public static readonly Dictionary<Type, string> tooltipDictionary = new()
    {
        [Type.MineField] = Locale.T("Minefield - Increases Soldier travel time"),
        [Type.Stronghold] = Locale.T("Insurgent Stronghold - Increases local Insurgent Strength"),
        [Type.OpiumFarm] = Locale.T("Opium Lab - Increases Insurgent Capability"),
        [Type.Tunnel] = Locale.T("Tunnel - Insurgents can travel through Tunnels"),
        [Type.Ambush] = Locale.T("Ambush - Triggers Insurgent strike"),
        [Type.LargeAmbush] = Locale.T("Large Ambush - Triggers Insurgent strike"),
        [Type.ArmsFactory] = Locale.T("Arms Cache - Increases Insurgent Capability"),
        [Type.TrainingComplex] = Locale.T("Training Complex - Trains Insurgents"),
        [Type.FanaticalOutpost] = Locale.T("Fanatical Outpost - Prevents Insurgents fleeing"),
        [Type.OilDerrick] = Locale.T("Oil Derrick - Generates Funds or raises Insurgent Capability"),
        [Type.RogueOutpost] = Locale.T("Rogue Outpost - Blocks Peace process"),
        [Type.SmugglingPost] = Locale.T("Smuggling Post - Increases Corruption Risk"),
        [Type.Blockade] = Locale.T("Blockade - Stops Insurgents fleeing"),
        [Type.ControlPoint] = Locale.T("Control Point - Secure all points to win"),
        [Type.SentryTurret] = Locale.T("Sentry Turret - Prevents Insurgents fleeing and defeats fighters over time."),
        [Type.Hazard] = Locale.T("Hazard - Zone is inaccessible"),
    };
}
