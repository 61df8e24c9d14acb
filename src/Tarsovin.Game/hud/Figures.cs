namespace vantor.ui;

/// <summary>
/// Formats the region's figures for the player, so that they look the same in the HUD, in the windows and beside the
/// graphs.
/// </summary>
public static class Figures
{
    // The values that are shown as 100%
    public const float FullSupport = 40;
    public const float FullLocalSupport = 30;
    public const float FullInflation = 16;

    /// <summary>Shown in place of a figure that the player does not know.</summary>
    public const string Hidden = "??";

    public static float SupportLevel(WorldSimulation global) =>
        MathF.Min(FullSupport, global.total_visual_pro_gov * global.pr_mod);

    /// <summary>Support after the effect of publicity, as the player sees it.</summary>
    public static float SupportShare(float support, float publicity) => MathF.Min(1, support * publicity / FullSupport);

    public static string LocalSupport(float perception) => Locale.Number(perception, 1);

    public static string LocalSupportShare(float perception) => ShareOf(FullLocalSupport, perception);

    /// <summary>The value and the percentage in one text.</summary>
    public static string LocalSupportLine(float perception) =>
        $"{LocalSupport(perception)} ({LocalSupportShare(perception)})";

    /// <summary>In percent. Never rounds up to 100%, because that would mean a victory.</summary>
    public static string Stability(float fraction, int decimals = 0) =>
        Locale.Percent(ProgressIndicator.ShortOfFull(fraction, decimals), decimals);

    /// <summary>
    /// The region's progress, from 0 to 1. A zone can have all the support it needs and still not be under control, so
    /// this stays below 1 until every zone is.
    /// </summary>
    public static float Progress(WorldSimulation global) => Progress(global, global.average_zone_stability_progress);

    public static float Progress(WorldSimulation global, float average) =>
        global.num_zone_gov_control < global.num_zones ? MathF.Min(average, 0.99f) : average;

    public static string Inflation(float inflation) => Locale.Percent(inflation / FullInflation);

    /// <summary>Explains the insurgents' willingness to negotiate, in English.</summary>
    public static readonly string WillToTalkExplained = Locale.T(
        "How willing the Insurgents are to talk peace. Talks advance only while it is above zero. From +100% they never refuse to talk, and beyond it talks go faster. Military pressure raises it."
    );

    public static readonly string NobodyToTalkTo = Locale.T("There are no Insurgents to talk to yet.");

    public static readonly string NoPeace = Locale.T("Peace not possible");

    /// <summary>
    /// Whether a tactic or the scenario rules out a peace deal. In two scenarios without talks, peace comes by itself.
    /// Always false after the war, which can also end without a deal.
    /// </summary>
    public static bool IsPeaceRuledOut(WorldSimulation global) =>
        global.disable_peace
        && !global.taliban_negotiation_started
        && !global.peace_or_control_victory
        && !global.IsScenario(MetaVariables.OfficialScenario.DaduduzodAzuv)
        && !global.IsScenario(MetaVariables.OfficialScenario.ZadurerOdorudezor);

    /// <summary>A dash where there can be no talks, or where the war has ended without any.</summary>
    public static string WillToTalk(WorldSimulation global) =>
        IsPeaceRuledOut(global) || global.peace_victory_override
            ? Locale.Text("-")
            : Locale.Percent(global.new_negotiation_speed, 0, alwaysShowSign: true);

    public static string Insurgents(WorldSimulation global, int fighters) =>
        global.rebel_hidden ? Hidden : Locale.Number(fighters);

    // The value can exceed its maximum, but the player never sees more than 100%.
    static string ShareOf(float full, float value) => Locale.Percent(MathF.Min(1, value / full));
}
