/*
 * Runs the peace talks as ten decision methods, a solo and a coop one for each issue, which all
 * pass a static PeaceIssue to PeaceRound. PeaceRound is entered once per phase: the flags
 * condition_enable, condition_global and present_decision tell it which question it must answer.
 * The global phase checks the agenda, then the random pacing in RollForRound, then MayNegotiate.
 * Presenting a round sets global.peace_round_underway, which stops RollForRound from starting
 * another one while it is set. The order of the issues comes from the fire counts of the
 * decisions, looked up by name.
 */
namespace vantor.game;

// The five issues of the peace talks. They have the same conditions, and are discussed in order.
public partial class GameDecisions
{
    /// <summary>
    /// Must equal the highest PeaceIssue.Number. PeaceRound subtracts the number from it to count
    /// the issues still open, and a count of zero would mean that no check is made and the round
    /// never starts.
    /// </summary>
    const int IssueCount = 5;

    /// <summary>
    /// Number 1 has no predecessor, so this issue opens the agenda. It is still subject to the
    /// pacing checks.
    /// </summary>
    static readonly PeaceIssue PoliticalParticipation = new(
        1,
        "Peace: Political Participation",
        "A key theme in peace negotiations is how the Insurgents would participate politically in the future. What should {operation} negotiators offer?",
        GiveIn: new("political Tali 1", Locale.OptionTitle("Insurgents to govern")),
        Compromise: new("poltical neutral 1", Locale.OptionTitle("Insurgents set up party")),
        HardLine: new("political gov 1", Locale.OptionTitle("Insurgents banned")),
        TouchesJustice: true
    );

    /// <summary>
    /// TouchesJustice is passed on with the GiveIn answer alone; the other two answers are built
    /// from their labels.
    /// </summary>
    static readonly PeaceIssue TransitionalJustice = new(
        2,
        "Peace: Transitional Justice",
        "A key theme in peace negotiations is how an amnesty with the Insurgents would work. What should {operation} negotiators offer?",
        GiveIn: new("political Tali 2", Locale.OptionTitle("Full Insurgent amnesty")),
        Compromise: new("poltical neutral 2", Locale.OptionTitle("Imprison some Insurgents leaders")),
        HardLine: new("political gov 2", Locale.OptionTitle("Imprison all Insurgents leaders")),
        TouchesJustice: true
    );

    static readonly PeaceIssue VictimReparations = new(
        3,
        "Peace: Victim Reparations",
        "A key theme in peace negotiations is how victims of the conflict should be compensated. What should our negotiators offer?",
        GiveIn: new("political Tali 3", Locale.OptionTitle("Government apologises")),
        Compromise: new("poltical neutral 3", Locale.OptionTitle("Both sides apologise")),
        HardLine: new("political gov 3", Locale.OptionTitle("Insurgents apologise")),
        TouchesJustice: false
    );

    static readonly PeaceIssue Decommissioning = new(
        4,
        "Peace: Decommissioning",
        "A key theme in peace negotiations is what Insurgents should do with their guns after any peace deal is complete. What should {operation} negotiators offer?",
        GiveIn: new("political Tali 4", Locale.OptionTitle("Insurgents keep all weapons")),
        Compromise: new("political neutral 4", Locale.OptionTitle("Insurgents hand in heavy weapons")),
        HardLine: new("political gov 4", Locale.OptionTitle("Insurgents hand in all weapons")),
        TouchesJustice: false
    );

    /// <summary>
    /// The title holds a placeholder as well as the description, so both must go through the text
    /// substitution of Present.
    /// </summary>
    static readonly PeaceIssue FuturePresence = new(
        5,
        "Peace: Future {int_partner} Presence",
        "A key theme in peace negotiations is presence of {int_partner} forces in the region after a peace deal. What should {operation} negotiators offer?",
        GiveIn: new("political Tali 5", Locale.OptionTitle("All International presence withdrawn")),
        Compromise: new("poltical neutral 5", Locale.OptionTitle("Most International forces withdrawn")),
        HardLine: new("political gov", Locale.OptionTitle("International forces remain indefinitely")),
        TouchesJustice: false
    );

    /// <summary>
    /// The method name is part of the agenda: IsNextOnTheAgenda builds "taliban_peace_issue_1" as a
    /// string to see whether issue 2 may follow. Renaming one of these methods without changing
    /// that string breaks the chain.
    /// </summary>
    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_1() => PeaceRound(PoliticalParticipation, coop: false);

    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_2() => PeaceRound(TransitionalJustice, coop: false);

    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_3() => PeaceRound(VictimReparations, coop: false);

    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_4() => PeaceRound(Decommissioning, coop: false);

    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_5() => PeaceRound(FuturePresence, coop: false);

    /// <summary>
    /// The coop decisions form a chain of their own, because the names looked up for them end in
    /// "_coop". Rounds fired in the solo chain do not advance this one.
    /// </summary>
    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_1_coop() => PeaceRound(PoliticalParticipation, coop: true);

    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_2_coop() => PeaceRound(TransitionalJustice, coop: true);

    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_3_coop() => PeaceRound(VictimReparations, coop: true);

    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_4_coop() => PeaceRound(Decommissioning, coop: true);

    [DovrexDecision(recent_event_and_dec_counter: 5, token: "peace")]
    bool? taliban_peace_issue_5_coop() => PeaceRound(FuturePresence, coop: true);

    bool? PeaceRound(PeaceIssue issue, bool coop)
    {
        // Coop decisions are enabled in coop matches only. Solo decisions are enabled in every
        // match, so it is left to MayNegotiate(coop) to tell the two apart later.
        if (condition_enable)
            return !coop || IsCoopMatch;
        // The agenda comes first, so an issue whose predecessor has not fired draws no random
        // numbers. Issue 1 gets 5 - 1 + 1 = 5 checks and issue 5 gets one, so later issues have
        // fewer chances per evaluation.
        if (condition_global)
            return IsNextOnTheAgenda(issue, coop)
                && RollForAnyRound(IssueCount - issue.Number + 1)
                && MayNegotiate(coop);
        if (!present_decision)
            return null;

        // Set before the options exist, so that no other issue passes RollForRound while the
        // player is still deciding.
        global.peace_round_underway = true;
        Present(issue.Title, issue.Description, "peace");
        // Both branches add the same three answers under the same idents. They differ in the
        // option builders, so a change to the answers has to be made in both.
        if (coop)
        {
            AddOption(
                issue.GiveIn.Ident,
                multiplayer_peace_negotiations_protaliban_option(issue.GiveIn.Label, issue.TouchesJustice)
            );
            AddOption(issue.Compromise.Ident, multiplayer_peace_negotiations_neutral_option(issue.Compromise.Label));
            AddOption(issue.HardLine.Ident, multiplayer_peace_negotiations_progov_option(issue.HardLine.Label));
        }
        else
        {
            AddOption(
                issue.GiveIn.Ident,
                peace_negotiations_protaliban_option(issue.GiveIn.Label, issue.TouchesJustice)
            );
            AddOption(issue.Compromise.Ident, peace_negotiations_neutral_option(issue.Compromise.Label));
            AddOption(issue.HardLine.Ident, peace_negotiations_progov_option(issue.HardLine.Label));
        }
        return null;
    }

    /// <summary>
    /// Compares the points per round, counting the coming one, with 80 to 100 percent of the round
    /// length. With 120 points and 1 completed round the average is 60; a round length of 70 asks
    /// for 56 to 70, so the check may pass. The + 1 avoids a division by zero before the first
    /// round. The random number is drawn before the flags are read, even if the talks have not
    /// started.
    /// </summary>
    bool RollForRound() =>
        global.total_negotiation_points / (global.negotiation_rounds_complete + 1)
            > global.negotiation_round_length * Rand.Float(0.8f, 1)
        && global.taliban_negotiation_started
        && !global.peace_complete
        && !global.peace_round_underway
        && !global.taliban_walk_out
        && global.negotiation_rounds_complete < global.negotiation_round_number;

    // There is one random check per turn for each open issue. If any of them succeeds, the first open issue is
    // discussed.
    bool RollForAnyRound(int openIssues) => Enumerable.Range(0, openIssues).Any(_ => RollForRound());

    // Also true for issues that were already discussed. They do not return, because each decision appears only once.
    bool IsNextOnTheAgenda(PeaceIssue issue, bool coop) =>
        issue.Number == 1 || NumFired($"taliban_peace_issue_{issue.Number - 1}{(coop ? "_coop" : "")}") > 0;

    sealed record PeaceAnswer(string Ident, string Label);

    /// <summary>
    /// Number is the position on the agenda, counted from 1 without gaps: both the name of the
    /// preceding decision and the number of random checks are derived from it.
    /// </summary>
    sealed record PeaceIssue(
        int Number,
        string Title,
        string Description,
        PeaceAnswer GiveIn,
        PeaceAnswer Compromise,
        PeaceAnswer HardLine,
        bool TouchesJustice
    );
}
