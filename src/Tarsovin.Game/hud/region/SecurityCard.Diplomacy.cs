/*
 * Fills the card's diplomacy section with a progress image, the expected time, a status, and
 * either progress or willingness to talk. SetupDiplomacySection calls Outlook before Status,
 * because the months that Outlook estimates help to decide whether talks are wrapping up. The
 * helpers are static and turn the simulation's state into localised text. Outlook, Status and
 * Progress test for a completed peace first, so its texts win over those for running talks.
 */
namespace vantor.ui;

public partial class SecurityCard
{
    // Dates further away than this are meaningless, and their number of days could overflow an int.
    const float MaxTurnsWithDate = 1e6f;

    public void SetupDiplomacySection(WorldController world, WorldSimulation global)
    {
        bool areTalking = global.taliban_negotiation_started;
        // Before talks start, the image is dimmed and empty.
        peaceFillImage.Opacity = areTalking ? 1 : 0.35f;
        peaceFillImage.fill = areTalking ? global.negotiation_peace_perc : 0;

        (expectedTime.Text, int? monthsLeft) = Outlook(world.simulator, global);
        peaceStatus.Text = Status(global, monthsLeft);
        negotiationProgress.Text = areTalking ? Progress(global) : Willingness(global);
        negotiationProgress.Tooltip = Figures.IsPeaceRuledOut(global) ? Figures.NoPeace : Figures.WillToTalkExplained;
    }

    static bool HasNoUseForTalks(WorldSimulation global) =>
        global.peace_or_control_victory || Figures.IsPeaceRuledOut(global);

    /// <summary>
    /// Negotiation points gained in a turn. It can be zero or negative, so Outlook checks it before
    /// trusting a result divided by it.
    /// </summary>
    static float Pace(WorldSimulation global) => global.negotiation_progress + global.accelerate_negotiation_progress;

    /// <summary>
    /// The months are null unless a date for the deal can be estimated.
    /// </summary>
    static (string text, int? monthsLeft) Outlook(Simulator simulator, WorldSimulation global)
    {
        if (global.peace_complete)
            return (TimeTaken(simulator, global), null);
        if (HasNoUseForTalks(global))
            return ("", null);
        if (!global.taliban_negotiation_started)
            return (Locale.Text("Insurgents more likely to agree to talk if they're under military pressure."), null);

        // With 100 points required, 40 gathered and a pace of 0.5, this gives 120 turns.
        float turns = (global.required_negotiation_points - global.total_negotiation_points) / Pace(global);
        // Written as a negated "all is well" test so that NaN, which fails every comparison, also
        // ends up here. A pace of zero makes the division give infinity or NaN and does not throw.
        if (!(global.peace_deal_succeed_perc > 0 && Pace(global) > 0 && turns < MaxTurnsWithDate))
            return (Locale.Text("Insurgents don't feel they need to negotiate. Put more pressure on them."), null);

        // If the points already exceed those required, turns is negative, and the limit of 0 makes
        // the deal due today.
        var (deal, today) = (simulator.GetDateFromNow(Math.Max(0, (int)turns)), simulator.GetDate());
        // Counts calendar months and ignores days: from November to February is 12 + 2 - 11 = 3.
        int months = (deal.year - today.year) * 12 + deal.month - today.month;
        return (Locale.Text("Peace deal ready in: \n{0} months ({1})", months, Locale.Date(deal)), months);
    }

    static string TimeTaken(Simulator simulator, WorldSimulation global)
    {
        var (start, end) = (global.peace_talks_start_date, global.peace_completed_date);
        var span = DovrexDate.FromGameTurn(end - start, simulator);
        // A span below one day has no useful length to print, so it is logged and gets a text
        // without a duration.
        if (span.TotalDays(simulator) < 1)
        {
            Log.Warning("Peace deal negotation duration took 0 turns. End: {0}, start: {1}.", end, start);
            return Locale.Text("Deal negotiated");
        }
        return span.month switch
        {
            0 => Locale.Text("Deal negotiated in: \n{0} year(s)", span.year),
            1 => Locale.Text("Deal negotiated in: \n{0} year(s) and 1 month", span.year),
            _ => Locale.Text("Deal negotiated in: \n{0} year(s) and {1} months", span.year, span.month),
        };
    }

    static string Status(WorldSimulation global, int? monthsLeft)
    {
        if (global.peace_complete)
            return Locale.Text("Peace Deal agreed");
        if (!global.taliban_negotiation_started)
            return Locale.Text("No diplomatic contact");
        // The order matters: below 0 is failing, and from 0 up to 0.2 is struggling. With a pace
        // of 0.3, 12 months left and 75% done, talks are wrapping up. Null months fail the
        // comparison and give the general text.
        return Pace(global) switch
        {
            < 0 => Locale.Text("Peace Negotiations failing"),
            < 0.2f => Locale.Text("Peace Negotiations struggling"),
            _ when monthsLeft <= 19 && global.negotiation_peace_perc > 0.7f => Locale.Text(
                "Peace Negotiations wrapping up"
            ),
            _ => Locale.Text("Negotiations in progress"),
        };
    }

    static string Progress(WorldSimulation global)
    {
        if (global.peace_complete)
            return "";
        string done = Locale.Percent(global.negotiation_peace_perc);
        if (global.peace_round_underway)
            return Locale.Text("Peace Progress: {0} (awaiting decision)", done);

        // The share of the required points gained in a month. A pace of 0.5 with 100 points
        // required is 0.5% a turn, multiplied by the turns in a month.
        float monthly = Pace(global) * Simulator.TurnsPerMonth / global.required_negotiation_points;
        return Locale.Text(
            "Peace Progress: {0} ({1} per month)",
            done,
            (monthly >= 0 ? "+" : "") + Locale.Percent(monthly, 1)
        );
    }

    /// <summary>
    /// Shows N/A before the insurgency starts and when talks have no use. A negative value is
    /// coloured red.
    /// </summary>
    static string Willingness(WorldSimulation global)
    {
        if (!global.insurgency_started || HasNoUseForTalks(global))
            return Locale.Text("Insurgents' willingness to talk: N/A");
        string percentage = Locale.Percent(global.new_negotiation_speed, 1, alwaysShowSign: true);
        return Locale.Text(
            "Insurgents' willingness to talk: {0}",
            global.new_negotiation_speed < 0 ? $"<color=#EB5460>{percentage}</color>" : percentage
        );
    }
}
