using static vantor.game.CustomColors.Minimap;
using Keys = (string name, Tarsovin.Engine.Color color)[];

namespace vantor.ui;

/// <summary>A way to colour the zones of the region map, with its legend.</summary>
public class ShadingProfile(ShadingProfile.GetShading shading, params Keys keys)
{
    /// <summary>Zones with at least this fraction of the largest zone's population get the full colour.</summary>
    const float FullColorFraction = 0.6f;

    /// <summary>
    /// Zones that are not stable yet get at most this fraction of the colour, so that they can be told from stable
    /// ones.
    /// </summary>
    const float MaxUnstableColor = 0.8f;

    /// <summary>If a zone with intel has been taken over more often than this, the colour scale is extended.</summary>
    const int NormalTakeovers = 3;

    static readonly (string, Color) NoIntel = (Locale.T("No Intel"), noIntel);
    static readonly string Neutral = Locale.T("Neutral");

    /// <summary>Shows which zones have intel, and not their population.</summary>
    public static readonly ShadingProfile PopulationLevelProfile = new(
        PopulationLevel,
        (Locale.T("Intel"), neutralZone),
        NoIntel
    );
    public static readonly ShadingProfile RoadProfile = new(
        RoadShading,
        (Locale.T("Highway"), highway),
        (Locale.T("Road"), road),
        (Locale.T("Trail"), trail),
        NoIntel
    );
    public static readonly ShadingProfile StabilitySupportProfile = new(
        StabilitySupportShading,
        (Locale.T("Stable"), positiveZone),
        (Locale.T("Unstable"), neutralZone),
        (Locale.T("Insurgent"), negativeZone),
        NoIntel
    );

    /// <summary>Shows where people live, and not whom they support.</summary>
    public static readonly ShadingProfile populationSupport = new(
        PopulationShading,
        (Locale.T("Population"), populationLevel),
        NoIntel
    );
    public static readonly ShadingProfile TerrainProfile = new(
        TerrainShading,
        (Locale.T("Urban"), urban),
        (Locale.T("Rural"), rural),
        (Locale.T("Remote"), remote),
        NoIntel
    );
    public static readonly ShadingProfile AccessibilityProfile = new(
        AccessibilityShading,
        (Locale.T("Accessibility"), highTravel),
        NoIntel
    );
    public static readonly ShadingProfile RebelProfile = new(
        RebelShading,
        (Neutral, neutralZone),
        (Locale.T("No Intel"), Colors.Grey)
    );
    public static readonly ShadingProfile SecurityLevelProfile = new(
        SecurityLevelShading,
        (Locale.T("Insurgent Takeovers"), insurgentTakeover),
        NoIntel
    );

    /// <summary>Gives all zones the same neutral colour.</summary>
    public static readonly ShadingProfile BlitProfile = new(BlitShading, (Neutral, neutralZone));

    /// <summary>Gives each zone one of three colours at random.</summary>
    public static readonly ShadingProfile RandomBordersProfile = new(
        RandomBordersShading,
        (Neutral, Colors.Red),
        (Neutral, Colors.Green),
        (Neutral, Colors.Hotpink)
    );

    public readonly GetShading shading = shading;

    /// <summary>The entries of the legend. Their names are English, and are translated when they are shown.</summary>
    public readonly Keys keys = keys;

    /// <summary>Returns a colour for each bundle.</summary>
    public delegate Color[] GetShading(MinimapBundle?[] bundles, Keys keys);

    public static Color[] PopulationLevel(MinimapBundle?[] bundles, Keys keys) =>
        WithIntel(bundles, keys, _ => keys[0].color);

    // A zone without any road is shown like one without intel, because the legend has no colour for it.
    public static Color[] RoadShading(MinimapBundle?[] bundles, Keys keys) =>
        WithIntel(
            bundles,
            keys,
            zone =>
                zone.roads.Length == 0 ? keys[^1].color
                : zone.BestRoad is { } kind ? keys[(int)kind].color
                : default
        );

    public static Color[] StabilitySupportShading(MinimapBundle?[] bundles, Keys keys) =>
        WithIntel(
            bundles,
            keys,
            zone =>
                zone.simulation.zone_rebel_control ? keys[2].color
                : zone.simulation.stability >= 1 ? keys[0].color
                : Blend(keys[1].color, keys[0].color, zone.simulation.stability, 1 / MaxUnstableColor)
        );

    public static Color[] PopulationShading(MinimapBundle?[] bundles, Keys keys)
    {
        float crowded = Largest(bundles, local => local.zone_pop_perc) * FullColorFraction;
        return WithIntel(
            bundles,
            keys,
            zone => Blend(neutralZone, keys[0].color, zone.simulation.zone_pop_perc, crowded)
        );
    }

    public static Color[] TerrainShading(MinimapBundle?[] bundles, Keys keys) =>
        WithIntel(
            bundles,
            keys,
            zone =>
                zone.core_zone_type switch
                {
                    CoreZoneType.Urban => keys[0].color,
                    CoreZoneType.Rural => keys[1].color,
                    _ => keys[2].color,
                }
        );

    public static Color[] AccessibilityShading(MinimapBundle?[] bundles, Keys keys)
    {
        float best = Largest(bundles, local => local.internal_gov_travel);
        return WithIntel(
            bundles,
            keys,
            zone =>
                zone.simulation.internal_gov_travel >= best
                    ? keys[0].color
                    : Blend(neutralZone, keys[0].color, zone.simulation.internal_gov_travel, best)
        );
    }

    public static Color[] RebelShading(MinimapBundle?[] bundles, Keys keys)
    {
        float most = Largest(bundles, local => local.total_rebels);
        return WithIntel(
            bundles,
            keys,
            zone =>
                zone.simulation.total_rebels < 1
                    ? keys[0].color
                    : new Color(1, 0, 0, zone.simulation.total_rebels / most)
        );
    }

    public static Color[] SecurityLevelShading(MinimapBundle?[] bundles, Keys keys)
    {
        bool isHigh = bundles.Any(bundle =>
            bundle?.zone?.simulation is { ever_intel: true, times_overrun_by_rebels: > NormalTakeovers }
        );
        var (ceiling, target) = isHigh
            ? (Largest(bundles, local => local.times_overrun_by_rebels), insurgentTakeoverHigh)
            : (NormalTakeovers, keys[0].color);
        return WithIntel(
            bundles,
            keys,
            zone => Blend(neutralZone, target, zone.simulation.times_overrun_by_rebels, ceiling)
        );
    }

    public static Color[] BlitShading(MinimapBundle?[] bundles, Keys keys) =>
        Array.ConvertAll(bundles, _ => keys[0].color);

    public static Color[] RandomBordersShading(MinimapBundle?[] bundles, Keys keys) =>
        Array.ConvertAll(bundles, _ => keys[Rand.Int(0, keys.Length)].color);

    public Color[] Shading(MinimapBundle?[] bundles) => shading(bundles, keys);

    /// <summary>Colours the zones that have ever had intel. The others get the colour of the last key.</summary>
    static Color[] WithIntel(MinimapBundle?[] bundles, Keys keys, Func<ZoneController, Color> rule) =>
        Array.ConvertAll(
            bundles,
            bundle =>
                bundle?.zone is not { } zone ? default
                : zone.simulation.ever_intel ? rule(zone)
                : keys[^1].color
        );

    static float Largest(MinimapBundle?[] bundles, Func<ZoneSimulate, float> measure) =>
        bundles.Max(bundle => bundle?.zone is { } zone ? measure(zone.simulation) : (float?)null)
        ?? float.NegativeInfinity;

    static Color Blend(Color none, Color full, float value, float valueOfFull) =>
        value > 0 ? Color.Lerp(none, full, value / valueOfFull) : none;
}
