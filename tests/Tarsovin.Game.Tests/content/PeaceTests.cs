/*
 * Follows the peace talks from first contact through five issues to the final deal, and checks
 * what each answer does to reputation, to progress and to the insurgents. Start removes chance
 * refusals and zeroes the counters, so later values are running totals. DueTalks collects the
 * questions of the talks that could come now, NextTalks opens the expected one, and NextDeal first
 * restores the points and moves the turn on. Answers book their reputation in auth_change_other,
 * while signing books its cost in stab_change_rebel_activity. The co-op tests call the receive
 * methods directly in place of a partner's message.
 */
using System.Text.RegularExpressions;
using static vantor.game.BaseGameDecisions;

namespace Tarsovin.Game.Tests;

public class PeaceTests
{
    /// <summary>Starts a game in which the insurgents neither refuse talks nor object to an answer.</summary>
    static TestGame Start(int difficulty = 1, float reputation = 80)
    {
        var game = TestGame.Start(Launcher.FloodPlains, seed: 7).WithClockStopped();
        // Setting both chances to 1 rules out refusals and objections. Tests that want one set the
        // value to -0.1 instead, which makes it certain.
        var global = game.Global;
        (global.difficulty, global.auth_change_other) = (difficulty, 0);
        (global.new_negotiation_speed, global.peace_deal_succeed_perc) = (1, 1);
        (global.contact_timer, global.taliban_contact_delay) = (0, 0);
        (global.rebel_max_strength_local, global.max_num_rebel_base) = (0, 0);
        // This and the other insurgent counters start at zero, so AssertInsurgents can compare
        // totals.
        global.rebel_base_starting_spawn = 0;
        global.auto_spawn_rebels = 0;
        global.stab_change_rebel_activity = 0;
        (global.required_negotiation_points, global.min_post_peace_rep) = (100, 2);
        // Authority is not assigned directly. The starting value is shifted by the missing
        // difference: if authority reads 65 and 80 is wanted, 15 is added.
        global.starting_authority += reputation - global.authority;
        return game;
    }

    [Fact]
    public void The_tip_about_the_peace_bar_shows_the_bar()
    {
        using var game = Start();
        game.Global.taliban_negotiation_started = true;

        game.Fire("E_peace_bar_appeared");
        // The turn clock is stopped, but the frames still let the interface react to the event and
        // open both the popup and the bar.
        game.PlayFrames(60);

        Assert.True(game.World.gameView.eventPopup.IsOpen());
        Assert.True(game.World.gameView.peaceButton.IsOpen());
    }

    [Fact]
    public void Peace_talks_lead_from_the_first_contact_to_the_signature()
    {
        using var game = Start();
        var global = game.Global;

        game.Answer(NextTalks(game, "taliban_contact"), "explore_peace");
        Assert.Equal(2, global.total_negotiation_points);

        // With a reputation of 80, giving in costs 12%, and a compromise 5%, both rounded up. The hard line gains 4.
        (string Answer, float Reputation)[] rounds =
        [
            ("political Tali 1", -10),
            ("political Tali 2", -20),
            ("poltical neutral 3", -24),
            ("political gov 4", -20),
            ("political Tali 5", -30),
        ];
        // The reputations are running totals: -10, -20, -24, -20, -30. Each percentage is taken
        // from the full 80 and not from what is left, since 12% of 70 would round up to 9 and the
        // second total would be -19.
        foreach (var (index, (answer, reputation)) in rounds.Index())
        {
            // Gives 17, 34, 51, 68 and 85 points, enough for the next issue each time but below
            // the 100 that the deal requires.
            global.total_negotiation_points = 17 * (index + 1);
            var issue = NextTalks(game, $"taliban_peace_issue_{index + 1}");
            // While one issue is open, no other question of the talks may come.
            Assert.Empty(DueTalks(game));
            game.Answer(issue, answer);
            Assert.Equal(reputation, global.auth_change_other);
        }
        // The hard line is the fourth round. Without insurgents, each of the three rounds before it counts as 0.4.
        AssertInsurgents(global, capability: 2.2f, bases: 0.24f, baseSpawns: 2, spawns: 0);
        Assert.Equal(1.3f, global.negotiation_modifier, 1e-4f);

        // One point short of the requirement, so the deal must not be offered yet.
        global.total_negotiation_points = 99;
        Assert.Empty(DueTalks(game));

        game.Answer(NextDeal(game), "demand_concessions");
        Assert.Equal((-26, false), (global.auth_change_other, global.peace_rejected));
        // Demanding concessions keeps 65% of the 100 points, so the talks must earn the rest
        // again. The hard tone gains 4 reputation, from -30 to -26.
        Assert.Equal(65, global.total_negotiation_points, 1e-3f);
        AssertInsurgents(global, capability: 5.2f, bases: 1.24f, baseSpawns: 3, spawns: 1);

        game.Answer(NextDeal(game), "tear_up_deal");
        Assert.Equal(
            (-16, 0, true),
            (global.auth_change_other, global.total_negotiation_points, global.peace_rejected)
        );
        // The five rounds left 1.3, and the two answers to the deal multiply it further, to 0.728.
        Assert.Equal(1.3f * 0.8f * 0.7f, global.negotiation_modifier, 1e-4f);
        AssertInsurgents(global, capability: 10.2f, bases: 3.24f, baseSpawns: 5, spawns: 4);

        // Firmness is (1 + 3 × 0.001 + 0.8 + 1.24 + 1.6 + 2.2) / 8 = 0.855375. The missing part costs that share of the
        // reputation of 80.
        var deal = game.Answer(NextDeal(game), "agree deal");
        // The missing part is 1 - 0.855375 = 0.144625, and 80 × 0.144625 = 11.57.
        Assert.Equal(-11.57f, global.stab_change_rebel_activity, 1e-3f);
        Assert.Equal(["Permanent peace agreed", "Reputation falls"], deal.results.Select(result => result.title));
        Assert.Contains("came out slightly on top", deal.results[1].body);
        Assert.True(global.peace_complete && game.Decisions.blockDecisions);
    }

    /// <summary>
    /// Uses a game of its own instead of Start, because here the clock has to run and bring the
    /// questions by itself.
    /// </summary>
    [Fact]
    public void Without_further_action_the_peace_talks_have_five_issues_and_a_deal()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        game.Global.cheat_peace = true;
        game.Global.contact_timer = 0;
        game.Global.taliban_contact_delay = 0;
        var asked = new List<string>();

        game.PlayUntil(() =>
        {
            // The condition is polled during play, so a question must be answered in the same call
            // that records it. Left open, it would be added again at the next poll.
            if (game.Decisions.engaged.Find(open => open.decision.meta.token == "peace") is { } talks)
            {
                asked.Add(talks.decision.ident.Replace("taliban_", ""));
                // Issues take their second option, while the contact and the deal take their
                // first.
                Assert.True(
                    game.Decisions.TryDecide(talks, talks.options[talks.decision.ident.Contains("issue") ? 1 : 0])
                );
            }
            return game.World.gameEvents.EventFired("peace_done");
        });

        Assert.Equal(
            ["contact", .. Enumerable.Range(1, 5).Select(issue => $"peace_issue_{issue}"), "peace_final"],
            asked
        );
        Assert.True(game.Global.peace_or_control_victory);
    }

    [Fact]
    public void Each_time_the_player_postpones_the_talks_the_next_contact_is_delayed_further()
    {
        using var game = Start();
        var global = game.Global;
        // Makes every attempt to explore peace fail, so the talks never start and the contact
        // question can be answered five times.
        global.new_negotiation_speed = -0.1f;

        // With a refusal level of 1.1, a refusal costs 12.1 reputation, minus 2 for each earlier attempt.
        (string Answer, float Timer, float Reputation)[] contacts =
        [
            ("explore_peace", 120, -12.1f),
            ("explore_peace", 120, -10.1f),
            ("do_nothing", 130, 0),
            ("threaten", 260, 3),
            ("do_nothing", 150, 0),
        ];
        foreach (var (answer, timer, reputation) in contacts)
        {
            // Reputation is cleared for each row, but the number of earlier attempts carries over.
            // The rows therefore depend on their order: the second attempt costs 12.1 - 2 = 10.1.
            global.auth_change_other = 0;
            game.Answer("taliban_contact", answer);
            Assert.Equal(timer, global.contact_timer);
            Assert.Equal(reputation, global.auth_change_other, 1e-3f);
        }
        Assert.False(global.taliban_negotiation_started);
        // These are the totals after all five contacts, not the effect of the last one.
        AssertInsurgents(global, capability: 1, bases: 0.3f, baseSpawns: 0, spawns: 0);
    }

    /// <summary>
    /// An objection takes away 20 points per level of difficulty in these rows: 100 - 20 × 1 = 80
    /// and 100 - 20 × 3 = 40.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 80)]
    [InlineData(3, 0, 40)]
    public void Objections_to_a_hard_line_delay_the_talks(int difficulty, int roundsBefore, float pointsLeft)
    {
        using var game = Start(difficulty);
        (game.Global.peace_deal_succeed_perc, game.Global.total_negotiation_points) = (-0.1f, 100);
        (game.Global.negotiation_rounds_complete, game.Global.rebel_rebel) = (roundsBefore, 5);

        game.Answer("taliban_peace_issue_1", "political gov 1");

        Assert.Equal(pointsLeft, game.Global.total_negotiation_points, 1e-3f);
        // Five insurgents are present, so an earlier round counts in full and not as 0.4.
        // Capability gains 1 plus the counted rounds, bases 0.2 for each, and base spawns the
        // count rounded up. In the full talks above, 3 × 0.4 = 1.2 gives 2.2, 0.24 and 2 in the
        // same way.
        AssertInsurgents(
            game.Global,
            capability: 1 + roundsBefore,
            bases: 0.2f * roundsBefore,
            baseSpawns: roundsBefore,
            spawns: 0
        );
    }

    // The shares in the first row are 0.5, 0.25 and 0.23, so 80 × 0.5 × 0.75 × 0.77 = 23.1 remains.
    [Theory]
    [InlineData(80, 1, 10, -56.9f, "13 15 29")]
    [InlineData(80, 6, 10, -78, "10 45 23")]
    [InlineData(80, 7, 50, -78, "32 32 14")]
    [InlineData(1, 1, 10, 1, "")]
    public void Signing_a_peace_deal_costs_reputation_but_never_all_of_it(
        float reputation,
        int held,
        int insurgents,
        float change,
        string lines
    )
    {
        // Start sets a floor of 2 after peace. Rows two and three would fall below it, so they
        // lose 78 of 80. A reputation of 1 is already under the floor and is lifted by 1, with no
        // reasons listed.
        using var game = Start(reputation: reputation);
        var global = game.Global;
        (global.deal_compromise_total, global.rebel_rebel) = (0.5f, insurgents);
        global.num_zones = 20;
        global.num_zone_rebel_control = held;
        global.num_zone_rebels_contesting = 2;

        var deal = game.Answer("taliban_peace_final", "agree deal");

        Assert.Equal(change, global.stab_change_rebel_activity, 1e-3f);
        // Skips the announcement of peace and takes the last word of each other report, which is
        // its share of the loss. The shares add up to the rounded loss: 13 + 15 + 29 = 57 for
        // 56.9.
        Assert.Equal(
            lines,
            string.Join(' ', deal.results.Skip(1).Select(result => result.body.TrimEnd('.').Split(' ')[^1]))
        );
    }

    /// <summary>
    /// The fractions make rounding matter. With the shares of the first row above, 80.6 leaves
    /// about 23.27, so the display falls from 81 to 23. The announcement must say 58, although the
    /// loss itself, 57.33, would round to 57.
    /// </summary>
    [Theory]
    [InlineData(80.4f)]
    [InlineData(80.6f)]
    [InlineData(51.5f)]
    public void A_peace_deal_costs_the_announced_reputation_and_states_the_reason(float reputation)
    {
        using var game = Start(reputation: reputation);
        var global = game.Global;
        (global.deal_compromise_total, global.rebel_rebel) = (0.5f, 10);
        (global.num_zones, global.num_zone_rebel_control, global.num_zone_rebels_contesting) = (20, 1, 2);
        // Both this figure and the explanation must be read before the deal is signed, because
        // signing changes the reputation.
        int shown = Maths.RoundToInt(global.shownAuthority);

        var deal = game.Decisions.ForceDecision("taliban_peace_final") ?? throw new InvalidOperationException();
        string said = deal.Option("agree deal").explanation ?? "";
        int[] figures = [.. Regex.Matches(said, @"\d+").Select(figure => int.Parse(figure.Value))];
        game.Answer(deal, "agree deal");

        Assert.Equal(shown - Maths.RoundToInt(global.shownAuthority), figures[0]);
        // The first number in the text is the total and the others are its parts, so rounding the
        // parts separately must not break the sum.
        Assert.Equal(figures[0], figures[1..].Sum());
    }

    // The insurgents' zones would cost everything but 2 of the reputation of 80.
    [Theory]
    [InlineData(-8, 1, 2)]
    [InlineData(-50, 0.5f, 2)]
    [InlineData(-79, 1, 1)]
    public void After_a_loss_in_the_same_pause_a_peace_deal_costs_only_what_the_player_still_has(
        float change,
        float weight,
        float left
    )
    {
        // The earlier loss is still pending when the deal is signed. With -8 the deal may take
        // only 70 of the remaining 72. With -79 just 1 is left, below the floor of 2, and the deal
        // takes nothing.
        using var game = Start();
        var global = game.Global;
        (global.auth_change_other, global.rebel_auth_mod) = (change, weight);
        (global.num_zones, global.num_zone_rebel_control) = (20, 7);
        var reform = game.Ask("womens_rights_2");

        game.Answer("taliban_peace_final", "agree deal");

        Assert.Equal(left, global.shownAuthority, 1e-3f);
        // The reform was opened before the signature, so its option is still at hand, and
        // TryDecide has to refuse it now.
        Assert.False(game.Decisions.TryDecide(reform, reform.Option("Roll back new laws")));
    }

    [Fact]
    public void A_peace_deal_settles_the_questions_about_the_war_and_no_overdue_one_stops_the_clock_any_more()
    {
        using var game = Start();
        game.Ask("democracy_begin");
        game.Ask("diplomacy_foreign_rival");
        var overdue = game.Ask("soldier_frisking").MakeOverdue();
        // This pass makes the overdue question take hold of the forced pause, which is then no
        // longer available.
        game.Decisions.ProcessEngaged();
        Assert.False(GlobalState.ForcedPause.Available());

        game.Answer("taliban_peace_final", "agree deal");

        // The two questions about the war are gone without another ProcessEngaged, so signing
        // itself settles them. The overdue one stays open but must let go of the pause.
        Assert.Equal([overdue], game.Decisions.engaged);
        Assert.True(GlobalState.ForcedPause.Available());
    }

    [Fact]
    public void A_coop_partners_signature_is_also_valid_for_this_region()
    {
        using var game = Start();

        ((GameDecisions)game.Decisions).receive_taliban_final_agree(6);

        // The partner's cost of 6 is booked as it was received, not worked out again from this
        // region's situation.
        Assert.Equal(-6, game.Global.stab_change_rebel_activity);
        Assert.True(game.Decisions.blockDecisions);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void When_a_coop_partner_has_made_peace_no_more_questions_of_the_talks_come(bool areTalking)
    {
        using var game = Start();
        (game.Global.taliban_negotiation_started, game.Global.total_negotiation_points) = (areTalking, 50);
        // Proves that a question was due in both situations, before and during talks. Otherwise
        // the empty result below would say nothing about the partner's peace.
        Assert.NotEmpty(DueTalks(game));

        game.Global.peace_complete = true;

        Assert.Empty(DueTalks(game));
    }

    [Theory]
    [InlineData(false, 1, 65)]
    [InlineData(true, 3, 0)]
    public void A_coop_partner_who_renegotiates_or_cancels_the_deal_also_affects_this_region(
        bool tearsUp,
        int spawns,
        int points
    )
    {
        using var game = Start();
        // The lobby and the co-op metadata are set only around the call and cleared before the
        // checks.
        var (launch, decisions) = (game.World.launchdata, (GameDecisions)game.Decisions);
        (launch.lobbyID, launch.multiplayerMetadata) = (1, new MultiplayerMetadata { isCoop = true });
        (game.Global.auto_spawn_rebels, game.Global.total_negotiation_points) = (0, 100);

        if (tearsUp)
            decisions.receive_taliban_final_reject();
        else
            decisions.receive_taliban_final_concessions();
        (launch.lobbyID, launch.multiplayerMetadata) = (0, null);

        // The effects equal those of the player's own answers in the full talks: one spawn and 65
        // points for concessions, three spawns and no points for tearing up the deal.
        Assert.Equal(spawns, game.Global.auto_spawn_rebels);
        Assert.Equal(points, game.Global.total_negotiation_points, 1e-3f);
    }

    static void AssertInsurgents(WorldSimulation global, float capability, float bases, int baseSpawns, int spawns)
    {
        Assert.Equal(capability, global.rebel_max_strength_local, 1e-4f);
        Assert.Equal(bases, global.max_num_rebel_base, 1e-4f);
        Assert.Equal((baseSpawns, spawns), (global.rebel_base_starting_spawn, global.auto_spawn_rebels));
    }

    // Some conditions are random, so check them many times.
    static IEnumerable<EngagedDecision> DueTalks(TestGame game)
    {
        // Pretends that the last question was some turns ago, so that the spacing between
        // questions does not hide one that is due.
        game.Decisions.turnsSinceLastEngagement = 5;
        return Enumerable
            .Range(0, 100)
            .SelectMany(_ => game.Decisions.GetEngagableDecisions())
            .Where(candidate => candidate.decision.meta.token == "peace");
    }

    static EngagedDecision NextTalks(TestGame game, string expected)
    {
        // DueTalks returns a lazy query that would draw anew on each enumeration, so the array
        // fixes one set of candidates. It may hold the same question up to a hundred times, hence
        // the Distinct. If nothing is due, the assertion fails before due[0] is read.
        var due = DueTalks(game).ToArray();
        Assert.Equal([expected], due.Select(candidate => candidate.decision.ident).Distinct());
        game.Decisions.Engage(due[0]);
        return due[0];
    }

    static EngagedDecision NextDeal(TestGame game)
    {
        // Concessions and a torn deal both reduce the points, so they are refilled to the required
        // 100 before another deal can come.
        game.Global.total_negotiation_points = 100;
        // The clock is stopped, so turns pass between two deals only if they are added here.
        Simulator.gameturn += 10;
        return NextTalks(game, "taliban_peace_final");
    }
}
