namespace vantor.game;

/// <summary>
/// All built-in decisions, with the effects that they share. The scripts are in the folder "content".
/// </summary>
public partial class GameDecisions(WorldController worldcontroller) : BaseGameDecisions(worldcontroller)
{
    readonly NamedFloat corruption_low = new(Locale.T("Slightly increase Corruption"), 0.014f);
    readonly NamedFloat corruption_medium = new(Locale.T("Increase Corruption"), 0.034f);
    readonly NamedFloat corruption_high = new(Locale.T("Significantly increase Corruption"), 0.064f);
    readonly NamedFloat corruption_vhigh = new(Locale.T("Very significantly increase corruption"), 0.11f);

    readonly NamedFloat support_low = new(Locale.T("Slightly increase Support Level"), 1);
    readonly NamedFloat support_medium = new(Locale.T("Increase Support Level"), 2);
    readonly NamedFloat support_high = new(Locale.T("Significantly increase Support Level"), 3);
    readonly NamedFloat support_vhigh = new(Locale.T("Very significantly increase Support Level"), 5);

    readonly NamedFloat support_fall_low = new(Locale.T("Slightly decrease Support Level"), 1);
    readonly NamedFloat support_fall_medium = new(Locale.T("Decrease Support Level"), 2);
    readonly NamedFloat support_fall_high = new(Locale.T("Significantly decrease Support Level"), 3);
    readonly NamedFloat support_fall_vhigh = new(Locale.T("Very significantly decrease Support Level"), 5);
    readonly NamedFloat support_fall_mega = new(Locale.T("Catastrophically decrease Support Level"), 15);

    readonly NamedFloat loc_support_low = new(Locale.T("Slightly increase zone Support Level"), 1);
    readonly NamedFloat loc_support_medium = new(Locale.T("Increase zone Support Level"), 2.5f);
    readonly NamedFloat loc_support_high = new(Locale.T("Significantly increase zone Support Level"), 4.5f);
    readonly NamedFloat loc_support_vhigh = new(Locale.T("Very significantly increase zone Support Level"), 7);

    readonly NamedFloat loc_support_fall_low = new(Locale.T("Slightly decrease zone Support Level"), 1);
    readonly NamedFloat loc_support_fall_medium = new(Locale.T("Decrease zone Support Level"), 2.5f);
    readonly NamedFloat loc_support_fall_high = new(Locale.T("Significantly decrease zone Support Level"), 4.5f);
    readonly NamedFloat loc_support_fall_vhigh = new(Locale.T("Very significantly decrease zone Support Level"), 7);

    public override void LoadDecisions(Scenario? scenario)
    {
        AutomagicallyRegisterDecisions(Catalogue);
        if (VerifiedScriptFile(scenario, scenario?.decisions) is { } file)
            DecisionFromJson(file);
    }

    /// <summary>
    /// Removes the open question about a soldier's tour of duty, and returns whether there was one. The decision and
    /// its option to send the soldier home are both named <paramref name="ident"/>.
    /// </summary>
    public bool RemoveEngagedWithdrawalDecision(object soldier, string ident)
    {
        var question = engaged.Find(open => open.decision.ident == ident && ReferenceEquals(open.context, soldier));
        if (question == null || !question.options.Exists(option => option.ident == ident))
            return false;

        Drop(question);
        return true;
    }

    /// <summary>
    /// The English adverb for the size of an effect on a scale up to <paramref name="top_band_max_five"/>, with a space
    /// after it; empty for a medium size, and null if the size is not above 0.
    /// </summary>
    internal static string? default_scale(float arg, float top_band_max_five)
    {
        float band = top_band_max_five / 5;
        return arg > 4 * band ? Locale.T("very significantly ")
            : arg > 3 * band ? Locale.T("significantly ")
            : arg > 2 * band ? ""
            : arg > band ? Locale.T("slightly ")
            : arg > 0 ? Locale.T("very slightly ")
            : null;
    }

    /// <summary>The text before a line about an uncertain effect.</summary>
    internal static string default_chance(float arg)
    {
        float chance = Maths.Clamp01(arg);
        return chance < 0.005
            ? Locale.Text("<i><{0:P0} chance:</i>", 0.01f)
            : Locale.Text("<i>{0:P0} chance:</i>", chance);
    }
}
