namespace vantor.ui;

/// <summary>
/// The region's figures as the player reads them: alike in the HUD, in the windows and beside the graphs.
/// </summary>
public static class Figures
{
    // The values that read as 100%
    public const float FullSupport = 40;
    public const float FullLocalSupport = 30;
    public const float FullInflation = 16;

    public const string Hidden = "??";

    public static float SupportLevel(WorldSimulation global) =>
        MathF.Min(FullSupport, global.total_visual_pro_gov * global.pr_mod);

    public static string Support(WorldSimulation global) => Support(global.total_visual_pro_gov, global.pr_mod);

    /// <summary>As people see it once publicity has had its say.</summary>
    public static string Support(float support, float publicity) => ShareOf(FullSupport, support * publicity);

    public static string LocalSupport(float perception) => Locale.Number(perception, 1);

    public static string LocalSupportShare(float perception) => ShareOf(FullLocalSupport, perception);

    /// <summary>Both, for where there is only a line of text.</summary>
    public static string LocalSupportLine(float perception) =>
        $"{LocalSupport(perception)} ({LocalSupportShare(perception)})";

    /// <summary>In percent. 99.6% must not read as the 100% that wins.</summary>
    public static string Stability(float share, int decimals = 0) =>
        Locale.Percent(ProgressIndicator.ShortOfFull(share, decimals), decimals);

    /// <summary>
    /// How far the region has come, as a share. A zone can have all the support that it needs and still not be held, and
    /// 100% is for a region that is won.
    /// </summary>
    public static float Progress(WorldSimulation global) =>
        global.num_zone_gov_control < global.num_zones
            ? MathF.Min(global.average_zone_stability_progress, 0.99f)
            : global.average_zone_stability_progress;

    public static string Inflation(float inflation) => Locale.Percent(inflation / FullInflation);

    public static string AnnualBudget(WorldSimulation global) => Locale.Money((int)(global.pot_turn_increase * 6 * 12));

    /// <summary>What the will to talk means, in English.</summary>
    public static readonly string WillToTalkExplained = Locale.T(
        "How willing the Insurgents are to talk peace. Talks advance only while it is above zero. From +100% they never refuse to talk, and beyond it talks go faster. Military pressure raises it."
    );

    public static string WillToTalk(WorldSimulation global) =>
        Locale.Percent(global.new_negotiation_speed, 0, alwaysShowSign: true);

    /// <summary>No talks have no progress, which is then not a number.</summary>
    public static string PeaceProgress(WorldSimulation global) =>
        Locale.Percent(float.IsNaN(global.negotiation_peace_perc) ? 0 : global.negotiation_peace_perc);

    public static string Neutrals(WorldSimulation global) =>
        Locale.Percent(1 - global.gov_supporter_perc - global.hostile_supporter_perc);

    public static string Insurgents(WorldSimulation global, int fighters) =>
        global.rebel_hidden ? Hidden : Locale.Number(fighters);

    public static string Territory(WorldSimulation global) =>
        global.rebel_hidden ? Hidden : Locale.Percent((float)global.num_zone_rebel_control / global.num_zones);

    // Good will can outgrow the measure, which stays full.
    static string ShareOf(float full, float value) => Locale.Percent(MathF.Min(1, value / full));
}
