/*
 * Checks that the figures, bars and texts around the map agree with the simulation behind them. A
 * test starts a game, often with a fixed seed, and writes values straight into the simulation, a
 * zone or the launch data. It then either calls the one method that refreshes a display, such as
 * ReloadGui, SimulateQ0 or SetupDiplomacySection, or plays turns or frames so that the game does
 * it. Which of these is used matters: some displays must follow at once, some with the next frame
 * and some only with the next turn.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace Tarsovin.Game.Tests;

public class InstrumentTests
{
    [Fact]
    public void The_bottom_bar_follows_the_selection_and_keeps_its_page_for_a_token()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var bar = game.World.gameView.bottomBar;
        var unknown = game.World.zones.First(zone => !zone.simulation.full_intel);

        game.World.SetZoneSelected(unknown, ignoreDeselect: true);
        game.PlayFrames(20);
        Assert.True(bar.layout.Current("nointel"));
        Assert.Equal(unknown.simulation.real_zone_name, bar.noIntelConsole.zoneName.Text);

        // Selecting a token instead of a zone must leave the current page in place. The opacity is
        // checked after 20 frames to show that the page has not been faded out either.
        bar.SetHudSelected(game.World.nexus);
        game.PlayFrames(20);
        Assert.True(bar.layout.Current("nointel"));
        Assert.Equal(1, bar.noIntelConsole.canvasGroup.Opacity);
    }

    /// <summary>
    /// The two values enclose the threshold: 0.01 still counts as no intel, 0.03 already as
    /// gathering. ShowForZone writes the text itself, so no frame is needed.
    /// </summary>
    [Theory]
    [InlineData(0.01f, "- No Intel Available -")]
    [InlineData(0.03f, "- Gathering Intel -")]
    public void A_trace_of_intel_does_not_count_as_gathering_it(float intel, string status)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var (zone, page) = (game.World.zones[0], game.World.gameView.bottomBar.noIntelConsole);
        zone.simulation.intel = intel;

        page.ShowForZone(zone);

        Assert.Equal(status, page.centerText.Text);
    }

    /// <summary>
    /// The two flags are opposite in each row, so a save that mixes them up or falls back to a
    /// fixed value fails in at least one.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_save_remembers_which_main_bars_were_revealed(bool stability, bool reputation)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        game.World.gameView.ShowStabilityBar(stability);
        game.World.gameView.bottomBar.authorityBar.Node.Active = reputation;
        Assert.True(game.QuickSave());

        // The view has to be taken from the reloaded game, because the values set above belong to
        // the view before the reload.
        var top = ((GameView3d)game.Reload().World.gameView).gameHUD;

        Assert.Equal((stability, reputation), (top.stabilityBar.Node.IsLive, top.authorityBar.Node.IsLive));
    }

    [Fact]
    public void Each_dollar_of_the_last_month_has_a_cause()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(3);
        var (global, techs) = (game.World.simulation, game.World.techs);
        // Books what has changed so far, so that the sum of the causes can be compared with the
        // money counted from here on.
        global.ledger.RecordChangeSinceLast();
        float before = global.dollar_currency;

        Assert.True(techs.TryBuy(techs.lookup.Values.First(techs.CanBuy)));
        // Money taken away without naming a cause must still be listed, under "Decisions and
        // events". That keeps the sum of all causes equal to the real change.
        global.dollar_currency -= 2;
        game.PlayTurns(5);

        var month = global.ledger.LastMonth().ToDictionary();
        Assert.Equal(["Budget", "Decisions and events", "Initiatives"], month.Keys.Order());
        Assert.Equal(-2, month["Decisions and events"], 1e-3f);
        Assert.Equal(global.dollar_currency - before, month.Values.Sum(), 1e-3f);
    }

    [Fact]
    public void Money_above_a_scenarios_limit_is_listed_as_lost_to_the_accountants()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(3);
        // The money is 1000 above the limit. Recording directly afterwards makes 1050 the new
        // base, so this assignment is not itself listed as income, and the next turn's whole
        // change must be the loss.
        var global = game.Global;
        (global.dollar_softcap, global.dollar_currency) = (50, 1050);
        global.ledger.RecordChangeSinceLast();

        game.PlayTurns(1);

        var month = global.ledger.LastMonth().ToDictionary();
        Assert.Equal(global.dollar_currency - 1050, month["Money Lost to 'Creative Accountants'"], 0.1f);
    }

    [Fact]
    public void The_cost_of_a_decision_is_listed_under_its_name()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(2);
        var (global, decisions) = (game.World.simulation, game.World.gameDecisions);
        var question = decisions.ForceDecision("auto_fort_placement");
        Assert.NotNull(question);
        float before = global.dollar_currency;

        decisions.MakeDecision(question, question.options[0]);

        // No turn is played after the decision, so MakeDecision has to enter the cost in the
        // ledger itself, with the title of the question as its key.
        Assert.Equal(global.dollar_currency - before, global.ledger.LastMonth().ToDictionary()[question.title]);
    }

    [Fact]
    public void The_bar_and_the_listed_reasons_show_the_same_amount_of_a_gradual_loss()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(8);
        var (global, hud, zone) = (game.World.simulation, game.World.gameView, game.World.zones[3].simulation);
        // Chosen so that the total is 79.55, whatever the local part is. That is shown as 80, and
        // after a loss of 1.1 the remaining 78.45 is shown as 78. The list must therefore also say
        // -2, although the loss itself would round to -1.
        global.auth_change_other = 79.55f - global.localAuthority;
        game.PlayTurns(6);
        int bar = Maths.RoundToInt(global.shownAuthority);

        zone.stab_change_zone_takeover -= 1.1f;
        game.PlayTurns(1);

        Assert.Equal(bar - 2, Maths.RoundToInt(global.shownAuthority));
        Assert.Equal([("Insurgent Activity", -2)], Reasons.RecentReputationChanges(hud).changes);

        // Two months later, the change is still in the list, with its date.
        game.PlayTurns(12);
        var (month, changes) = Reasons.RecentReputationChanges(hud);
        Assert.NotNull(month);
        Assert.Equal([("Insurgent Activity", -2)], changes);
    }

    [Fact]
    public void The_reputation_bar_changes_each_turn_and_its_tooltip_immediately_after_a_decision()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(2);
        var (global, hud) = (game.World.simulation, game.World.gameView);
        hud.bottomBar.authorityBar.Node.Active = true;
        global.auth_change_other = 90 - global.localAuthority;
        game.PlayTurns(1);

        // The total is the local part plus this value. A tooltip of 70 after setting -20 means
        // that the local part is about 90 here, so the bar's earlier 90 came with a value of about
        // 0.
        global.auth_change_other = -20;
        hud.bottomBar.ReloadGui();
        // ReloadGui alone must not move the bar, which still shows 90 while the tooltip already
        // reads 70. The bar follows in the turn that also sends off the flying "-20".
        Assert.Equal(90, hud.bottomBar.authorityBar.fillValue, 0.5f);
        Assert.StartsWith("<b>Reputation: 70", Reasons.Reputation(hud));

        var flying = hud.bottomBar.flyingtextAuthority.texts;
        game.PlayUntil(() => flying.Count > 0);
        Assert.Equal("-20", Assert.Single(flying).text.Text);
        Assert.Equal(70, hud.bottomBar.authorityBar.fillValue, 0.5f);
    }

    [Fact]
    public void Money_that_is_spent_while_the_clock_is_stopped_is_shown_immediately()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(2).WithClockStopped();

        game.Global.dollar_currency = 123;
        // With the clock stopped no turn comes, so the text has to be refreshed by frames alone.
        game.PlayFrames(2);

        Assert.Equal("$123", game.World.gameView.bottomBar.team_capacity.Text);
    }

    /// <summary>
    /// Ordinary rounding would turn 99.6 into 100% and 99.996 into 100.00%. Values below 1 are cut
    /// down to the last figure that still reads as less than 100.
    /// </summary>
    [Theory]
    [InlineData(0.996f, 0, "99%")]
    [InlineData(0.99996f, 2, "99.99%")]
    [InlineData(1f, 0, "100%")]
    public void Stability_is_never_rounded_up_to_100_percent(float stability, int decimals, string shown) =>
        Assert.Equal(shown, Figures.Stability(stability, decimals));

    [Fact]
    public void A_region_that_supports_you_but_is_not_held_everywhere_reads_as_short_of_stable()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var global = game.Global;
        global.average_zone_stability_progress = 1;
        global.num_zone_gov_control = global.num_zones - 1;

        // Called directly, because playing a turn could recalculate the two values that were just
        // set. With one zone not held, a full average is shown as 99; with all zones held, it is
        // exactly 100.
        game.World.gameView.bottomBar.SimulateQ0(global, game.World);
        Assert.Equal(99, game.World.gameView.bottomBar.stabilityBar.FillValue, 0.01f);

        global.num_zone_gov_control = global.num_zones;
        game.World.gameView.bottomBar.SimulateQ0(global, game.World);
        Assert.Equal(100, game.World.gameView.bottomBar.stabilityBar.FillValue);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Units_that_are_bought_while_the_game_is_paused_are_shown_immediately(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7, touch: touch).PlayTurns(1).WithClockStopped();
        var tray = game.World.deployment;

        tray.SpawnTrainee(3, Partisan.National, 40);
        game.PlayFrames(60);

        Assert.Equal(1, tray.canvasGroup.Opacity);
        // The label with the number is expected only with touch. With a mouse it is missing or has
        // no text, and the null-conditional access covers both.
        Assert.Equal(touch ? "3" : null, tray.number?.Text);
    }

    [Fact]
    public void After_a_deployment_the_smaller_panel_of_units_has_nothing_to_scroll()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var tray = game.World.deployment;
        tray.SpawnTrainee(2, Partisan.International, 1);
        game.PlayTurns(3);

        Assert.NotNull(tray.TryDeploy(tray.trainees[0], game.Home));
        // No frame is played after the deployment, so the range must already match the one unit
        // that is left.
        Assert.Equal(0, Assert.IsAssignableFrom<ScrollView>(tray.indicators).Range);
    }

    [Fact]
    public void A_hidden_bar_does_not_store_changes_to_show_them_later()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(2);
        var bar = game.World.gameView.bottomBar;

        Assert.False(bar.authorityBar.Node.Active);
        Assert.Empty(bar.flyingtextAuthority.texts);
        // The hidden bar still keeps its last value up to date. Otherwise the first change after
        // it is revealed would fly as the sum of everything since the start.
        Assert.Equal(MathF.Round(game.World.simulation.authority), bar.flyingtextAuthority.lastValue);
    }

    [Fact]
    public void A_change_of_money_flies_as_a_sign_and_an_amount_and_stops_while_the_game_is_paused()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(2);
        var flying = game.World.gameView.bottomBar.flyingtext;
        float[] Distances() => [.. flying.texts.Select(flight => MathF.Abs(flight.text.Position.Y))];

        // Sets the base without relying on the money in the game. From there 80 gives "-$20", the
        // repeated 80 must give nothing, and 100 gives "+$20". A text for the repetition would
        // push "-$20" out of the last two.
        flying.SetLastValue(100);
        flying.SetValue(80);
        flying.SetValue(80);
        flying.SetValue(100);
        Assert.Equal(["-$20", "+$20"], flying.texts.TakeLast(2).Select(flight => flight.text.Text));

        game.PlayFrames(10);
        Assert.True(Distances()[^1] > 0);
        // One frame passes before the distances are noted, so that the pause has taken effect. The
        // 100 frames after it must not move any text.
        game.WithClockStopped().PlayFrames(1);
        float[] before = Distances();
        game.PlayFrames(100);
        Assert.Equal(before, Distances());
    }

    [Fact]
    public void The_pause_key_resumes_at_the_speed_that_it_stopped()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var clock = (Clock3D)game.World.gameView.clock;
        var space = new ButtonEvents.Key(Key.Space, ButtonEvent.pause_time, 0);
        clock.OnFasterForward();

        // The key event is handed to the clock directly, and true means that the clock has used
        // it. The second press must return to Faster, not to the normal speed, and restore the
        // icon as well.
        Assert.True(clock.OnPauseButton(space));
        Assert.Equal(Simulator.GameSpeed.Pause, game.World.simulator.GetGameSpeed());
        Assert.True(clock.OnPauseButton(space));
        Assert.Equal(Simulator.GameSpeed.Faster, game.World.simulator.GetGameSpeed());
        Assert.Equal("fasterfast", clock.fasterIcon.currentState);
    }

    /// <summary>
    /// A pace of 0 and a negative one differ in the status, but neither can reach the goal, so both
    /// replace the date with a sentence.
    /// </summary>
    [Theory]
    [InlineData(0f, "Peace Negotiations struggling")]
    [InlineData(-1f, "Peace Negotiations failing")]
    public void Suspended_peace_talks_show_no_date(float pace, string status)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var (global, card) = (game.World.simulation, game.World.gameView.region.security);
        global.taliban_negotiation_started = true;
        global.peace_deal_succeed_perc = 0.5f;
        (global.negotiation_progress, global.accelerate_negotiation_progress) = (pace, 0);

        card.SetupDiplomacySection(game.World, global);

        Assert.StartsWith("Insurgents don't feel", card.expectedTime.Text);
        Assert.Equal(status, card.peaceStatus.Text);
    }

    [Fact]
    public void The_monthly_progress_of_the_talks_matches_their_date_while_no_insurgents_are_left()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var (global, card) = (game.World.simulation, game.World.gameView.region.security);
        global.taliban_negotiation_started = true;
        global.peace_deal_succeed_perc = 1;
        (global.total_negotiation_points, global.required_negotiation_points) = (40, 100);
        global.new_negotiation_speed = global.negotiation_progress = 1;
        // The extra 4 must enter both texts. With only the basic 1 point per turn, they would read
        // 6% per month and ten months.
        global.accelerate_negotiation_progress = 4;

        card.SetupDiplomacySection(game.World, global);

        // 5 points in each of the 6 turns of a month, so the other 60 take two months.
        Assert.Contains("(+30.0% per month)", card.negotiationProgress.Text);
        Assert.Contains("2 months", card.expectedTime.Text);
    }

    /// <summary>
    /// Peace is disabled for all four rows, yet only the first two rule it out. In the other two
    /// the talks still count, and a speed of 0.25 appears as +25% in the top bar and as +25.0% on
    /// the page.
    /// </summary>
    [Theory]
    [InlineData(OfficialScenario.None, true, "N/A", "-")]
    [InlineData(OfficialScenario.ImmortalFortress, true, "N/A", "-")]
    [InlineData(OfficialScenario.DaduduzodAzuv, false, "+25.0%", "+25%")]
    [InlineData(OfficialScenario.ZadurerOdorudezor, false, "+25.0%", "+25%")]
    public void Nobody_is_told_to_hope_for_talks_where_peace_is_ruled_out(
        OfficialScenario scenario,
        bool isRuledOut,
        string willingness,
        string figure
    )
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var (global, view) = (game.World.simulation, (GameView3d)game.World.gameView);
        game.World.launchdata.scenario = new Scenario(new MetaVariables { officialScenario = scenario }, null);
        global.disable_peace = global.insurgency_started = true;
        global.new_negotiation_speed = 0.25f;

        view.gameHUD.ReloadGui();
        view.region.OpenForPeaceTalks();
        game.PlayFrames(60);

        Assert.Equal(figure, view.gameHUD.rebelNegotiateText.Text);
        Assert.EndsWith(willingness, view.region.security.negotiationProgress.Text);
        Assert.Equal(
            (isRuledOut, !isRuledOut, !isRuledOut),
            (
                MenuPlayer.Sees("Peace not possible"),
                MenuPlayer.Sees("military pressure"),
                MenuPlayer.Sees("Negotiation Strength")
            )
        );
        Assert.Equal(isRuledOut, view.region.security.negotiationProgress.Tooltip == Figures.NoPeace);

        // These scenarios can end the war without a deal.
        global.peace_victory_override = true;
        // The flag was changed under an open page, so both displays are refreshed by hand. From
        // here on the expected texts are the same for all four scenarios.
        view.gameHUD.ReloadGui();
        view.region.security.OnReload();
        game.PlayFrames(1);
        Assert.Equal((false, false), (MenuPlayer.Sees("Peace not possible"), MenuPlayer.Sees("military pressure")));
        Assert.EndsWith("N/A", view.region.security.negotiationProgress.Text);
        Assert.Equal("-", view.gameHUD.rebelNegotiateText.Text);
    }

    [Fact]
    public void The_tutorial_about_the_clock_ends_when_the_speed_controls_are_opened()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: true);
        var clock = game.PlayFrames(240).World.gameView.clock;
        clock.TimePullOutBoxTutorial();
        game.PlayFrames(60);
        // Makes sure that the tutorial was really there, so that its absence after the tap means
        // that the tap has ended it.
        Assert.NotNull(Scenes.Find<TutorialPopup>());

        game.Host.Tap(MapPlayer.CentreOf(clock.timePullOutBox));
        game.PlayFrames(60);
        Assert.Null(Scenes.Find<TutorialPopup>());
    }

    [Fact]
    public void The_drone_sees_the_headquarters_for_as_long_as_the_overview_is_open()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (world, overview) = (game.World, game.World.gameView.zoneOverview);
        // A missing headquarters or model turns into null here. Assert.True and Assert.False both
        // fail on null, so the test cannot pass without a model.
        var (site, model) = (world.nexus?.zone, world.nexus?.meshToken3d?.meshGroups[0]);
        world.SetZoneSelected(site);

        overview.Open();
        game.PlayFrames(120);
        Assert.True(model?.Active);

        overview.Close();
        game.PlayFrames(30);
        Assert.False(model?.Active);
    }

    [Fact]
    public void The_region_panel_compares_insecurity_with_stability()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var page = game.World.gameView.bottomBar.regionConsole;
        game.World.simulation.average_zone_stability_progress = 0.1f;
        foreach (var zone in game.World.zones)
            zone.simulation.security_level_perc = 0.75f;

        page.ReloadGui();
        page.OnClick();

        Assert.Equal("Region Stability: -15%", page.textIndicator.Text);
        Assert.True(game.PlayFrames(30).World.gameView.region.IsOpen());
    }

    [Fact]
    public void A_reused_project_row_shows_nothing_of_its_previous_project()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var (world, launch, row) = (game.World, game.World.launchdata, new ProjectRow3d());
        var action = world.zoneactions.actions[0];
        // The row is first an open project, then a concern, then a completed project. Whatever the
        // earlier two uses hid or recoloured has to be set again by the last call, as nothing
        // resets the row in between.
        row.ConfigureWithAction(launch, (1, action, completed: false, forced: false), world);
        row.ConfigureWithConcern(launch, "Thirsty", "", world);

        row.ConfigureWithAction(launch, (1, action, completed: true, forced: false), world);

        Assert.True(row.hex.Active && row.date.Active && row.statusText.Active && row.progress.Node.Active);
        Assert.Equal((Theme.Cream, 1f), (row.initiativeName.Color, row.status.alpha));
        Assert.Equal(row.defaultBarColor, row.barContent.Color);
    }

    [Fact]
    public void The_overview_keeps_the_status_of_a_zone_without_intel_secret()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(3);
        var (world, overview) = (game.World, game.World.gameView.zoneOverview);
        var zone = world.zones.First(it => !it.simulation.full_intel);
        world.SetZoneSelected(zone, ignoreDeselect: true);

        overview.Open();

        // The title is checked straight after Open. It must say only that there is no intel, and
        // going through Locale.Text keeps the check independent of the language.
        Assert.Equal(Locale.Text("Zone Overview: {0} Has No Intel", zone.DisplayName), overview.title.Text);
    }

    [Fact]
    public void Stepping_through_the_zone_overview_shows_every_zone_and_wraps_round()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(3);
        var (world, overview) = (game.World, game.World.gameView.zoneOverview);
        world.SetZoneSelected(world.zones[0], ignoreDeselect: true);
        overview.Open();

        // Takes as many steps back as there are zones. ToList is needed because the lambda changes
        // the overview: a lazy query would step again each time it is read. As many distinct zones
        // as steps means that none was skipped, and ending at zones[0] shows the wrap.
        var seen = world
            .zones.Select(_ =>
            {
                overview.ChangeZone(-1);
                return overview.currentZone;
            })
            .ToList();

        Assert.Equal(world.zones.Length, seen.Distinct().Count());
        Assert.Same(world.zones[0], seen[^1]);
    }
}
