/*
 * Checks when game events fire, what their pop-ups say and what they change in the world. Most
 * tests start a seeded game with a stopped clock, set the few fields that an event looks at, and
 * then fire the event or ask the engine whether it is due. They advance the engine themselves
 * through SimulateQ1, so nothing else interferes. Tests about the course of a game leave the clock
 * running and wait with PlayUntil. Each game is disposed at the end of its test, which also fails
 * the test on unexpected logged errors.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace Tarsovin.Game.Tests;

public class EventTests
{
    /// <summary>
    /// The difficulty is set through configure because it must be in the launch data before the
    /// game starts. Tests that play turns or wait for an event call TestGame.Start directly
    /// instead.
    /// </summary>
    static TestGame Start(Launcher map, int difficulty = 1) =>
        TestGame.Start(map, seed: 7, configure: launch => launch.difficulty = difficulty).WithClockStopped();

    [Fact]
    public void Without_intervention_rumours_of_an_insurgency_are_followed_by_its_outbreak()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        game.World.gameView.eventPopup.SupressAllDialogs(true);
        game.Global.invasion_shock = 19;
        var soldiers = game.World.techs.lookup["deploy_us_soldiers_1"];
        // Checked before the outbreak, so that the open padlock afterwards is known to be an
        // effect of the events.
        Assert.True(soldiers.padlock);

        game.PlayUntil(() => game.Global.insurgency_started);

        Assert.False(soldiers.padlock);
        Assert.Equal(1, game.World.gameEvents.EventCount("taliban_coming_soon"));
        Assert.Equal(1, game.World.gameEvents.EventCount("taliban_forces_spotted"));
    }

    /// <summary>
    /// Basic tips are reduced from tier 1 and advanced tips from tier 2. A reduced tip gives one
    /// card for two firings, any other gives two.
    /// </summary>
    [Theory]
    [InlineData(0, CoreEventSystem.Tag.BasicTip, 2)]
    [InlineData(1, CoreEventSystem.Tag.AdvancedTip, 2)]
    [InlineData(1, CoreEventSystem.Tag.BasicTip, 1)]
    [InlineData(2, CoreEventSystem.Tag.AdvancedTip, 1)]
    public void A_tip_that_the_player_has_reduced_is_shown_once_and_only_that_is_stored(
        int tier,
        CoreEventSystem.Tag tag,
        int cards
    )
    {
        using var game = Start(Launcher.FloodPlains);
        var (events, popup) = (game.World.gameEvents, game.World.gameView.eventPopup);
        // Cards from the start of the game would be counted too, so they are removed first.
        popup.CloseAll();
        App.sharedSettings.tipTier = tier;
        events.RegisterEvent("tip", Tip, new DovrexEventAttribute(tag: tag));

        events.Fire(events.lookup["tip"], null);
        events.Fire(events.lookup["tip"], null);

        // The card on display is no longer in the queue, so it has to be added to the count.
        Assert.Equal(cards, popup.queue.Count + (popup.currentBundle == null ? 0 : 1));
        Assert.Equal(cards == 1, App.sharedSettings.eventTipFiredOnce.Contains("tip"));

        // The engine calls an event for several purposes and tells them apart by flags. Answering
        // false to the global condition keeps the tip from starting by itself, so its cards come
        // only from the two explicit firings.
        bool? Tip()
        {
            if (events.condition_global)
                return false;
            if (events.outcome)
                events.ShowDialog("Tip", "Body", "news");
            return null;
        }
    }

    [Fact]
    public void The_raids_on_the_derricks_are_reported_some_time_after_the_outbreak()
    {
        using var game = TestGame.Start(Launcher.BlackGold, seed: 7);
        game.Global.invasion_shock = 0;
        // The turn is read as soon as the condition holds, and serves as the start of the delay
        // measured below.
        int outbreak = game.PlayUntil(() => game.Global.insurgency_started).Turn;

        game.PlayUntil(() => game.World.gameEvents.EventFired("oil_rebel_raid"), seconds: 150);

        Assert.True(game.Turn > outbreak + 12);
    }

    /// <summary>
    /// One soldier lowers the weight from 4000 to 0.04, a factor of 100,000. A zone without land
    /// neighbours keeps the full weight.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 4000)]
    [InlineData(1, 1, 0.04)]
    [InlineData(0, 0, 4000)]
    public void On_Casual_the_insurgency_begins_in_undefended_zones_at_the_edge(
        int landNeighbours,
        int soldiers,
        float weight
    )
    {
        using var game = Start(Launcher.FloodPlains, difficulty: 0);
        // Any zone except home and mountains will do, because the fields that matter are
        // overwritten below.
        var corner = game.World.zones.First(zone => zone != game.Home && !zone.tags.Contains("mountain"));
        corner.core_zone_type = CoreZoneType.Rural;
        corner.is_on_edge_of_map = true;
        corner.numConnectedNeighbours = landNeighbours;
        (corner.simulation.neighbour_has_rebel_base, corner.simulation.num_nat_soldiers) = (true, soldiers);

        Assert.Equal(weight, game.World.gameEvents.OutbreakWeight(corner), 1e-3f);
    }

    [Fact]
    public void A_match_has_only_one_rumour_about_the_insurgency()
    {
        using var game = Start(Launcher.FloodPlains);
        // A lobby ID other than 0 marks a match. The game's own events were loaded without one, so
        // a second engine has to load them while the ID is set; it is reset straight afterwards.
        game.World.launchdata.lobbyID = 1;
        var engine = new GameEvents(game.World);
        engine.LoadEvents(null);
        game.World.launchdata.lobbyID = 0;

        // The prefix also fits the rumour for single players, so a single hit proves that only the
        // match version was registered.
        Assert.Equal(
            "taliban_coming_soon_coop",
            Assert.Single(engine.lookup.Keys, ident => ident.StartsWith("taliban_coming_soon"))
        );
    }

    [Theory]
    [InlineData(TankDepot.Template)]
    [InlineData(SpecialistDepot.Template)]
    public void Every_depot_that_insurgents_plunder_is_reported_in_its_own_zone(string kind)
    {
        using var game = Start(Launcher.FloodPlains);
        var engine = game.World.gameEvents;
        engine.events.Clear();

        // The second pass shows that an earlier report neither blocks the next one nor lends it
        // its zone.
        foreach (var zone in game.World.zones[..2])
        {
            game.World.dotsystem.Add(zone, 1, DotSystem.rebel_pop);
            zone.local.zone_rebel_control = true;
            game.Place<Depot>(zone, kind).OnSimulate(game.Global, game.World, zone);
            // Set again in each pass, so that the second report does not depend on how recent the
            // first one is.
            engine.turnsSinceLastEvent = 4;
            engine.SimulateQ1(game.Global, game.World);

            Assert.Same(zone, Assert.Single(game.Popups).zone);
            // Without this, the next pass would find two pop-ups and Assert.Single would fail.
            game.DismissPopups();
        }
    }

    [Fact]
    public void A_warning_about_opium_does_not_double_the_full_stop_of_its_advice()
    {
        const int opiumLosses = 7;
        using var game = Start(Launcher.OpiumTrail);
        game.World.gameView.region.bundles[opiumLosses].lastValue = -30;

        game.Fire("authority_falling_warning_1");

        // The expected text runs across the end of the advice into the next sentence, so a doubled
        // full stop would break the match.
        Assert.Contains("destroy Poppy Fields. You need", Assert.Single(game.Popups).body);
    }

    /// <summary>
    /// Airstrikes are mentioned only in the first row, where the insurgency has started and no rule
    /// forbids them. Each other row changes one of these conditions.
    /// </summary>
    [Theory]
    [InlineData("", true, "launching attacks.*airstrikes")]
    [InlineData("", false, "Use soldiers to destroy")]
    [InlineData("Closed Airspace", true, "Use soldiers to destroy")]
    [InlineData("FlyingFortress", true, "Use soldiers to destroy")]
    public void The_report_of_a_camp_mentions_attacks_and_airstrikes_only_where_there_are_any(
        string rule,
        bool insurgencyStarted,
        string report
    )
    {
        // The rule is either the name of a scenario, which supplies its own launch data, or the
        // title of a perk that is added to ordinary data. Launch does not place the headquarters,
        // so that follows as a separate step.
        using var game = TestGame.Boot(seed: 7);
        var launch =
            rule == "FlyingFortress"
                ? AutomaticGame.ScenarioOf(new(Launcher.FloodPlains, 7), rule)
                : new LaunchData(Launcher.FloodPlains);
        launch.perks.AddRange(Perk.All.Where(perk => perk.title == rule));
        game.Launch(launch).Driver.PlaceHeadquarters();
        game.WithClockStopped().Global.insurgency_started = insurgencyStarted;

        game.Fire("training_camp_spotted", game.Home);

        Assert.Matches(report, Assert.Single(game.Popups).body);
    }

    [Fact]
    public void A_protest_lasts_until_its_initiative_is_bought()
    {
        using var game = Start(Launcher.FloodPlains);
        var engine = game.World.gameEvents;
        float support = game.Global.gov_perception_max;
        engine.events.Clear();

        game.Fire("school_tech_needed");
        for (int turn = 0; turn < 5; turn++)
            engine.SimulateQ1(game.Global, game.World);
        // Five rounds lower the maximum by 5 in total. A single round after the purchase restores
        // all of it, so the loss is lifted at once and not regained step by step.
        Assert.Equal(support - 5, game.Global.gov_perception_max, 1e-4f);

        game.World.techs.lookup["school_supplies"].is_applied = true;
        engine.SimulateQ1(game.Global, game.World);
        Assert.Equal(support, game.Global.gov_perception_max, 1e-4f);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Nobody_asks_for_an_initiative_that_is_locked(bool isLocked, bool isRequested)
    {
        using var game = Start(Launcher.FloodPlains);
        var (world, engine) = (game.World, game.World.gameEvents);
        // Makes education the active priority of the home zone and keeps it, because its type is
        // the key for the number of zones below.
        var schools = game.Home.actions.active_priority = game.Home.actions.priority_education;
        // So many zones, and no insurgents, make the protest certain.
        world.zoneactions.active_priorities[schools.type] = 100_000;
        Simulator.gameturn = 41;
        foreach (var tech in world.techs.lookup.Values)
            tech.padlock = isLocked;

        game.Fire("ignoring_zone_priority", game.Home);

        // Both places that could ask for the initiative are checked: the text of the complaint and
        // the condition that starts the protest.
        Assert.Equal(isRequested, Assert.Single(game.Popups).body.Contains("Fund Education Initiatives"));
        Assert.Equal(isRequested, engine.MeetsGlobalCondition(engine.lookup["school_tech_needed"]));
    }

    [Theory]
    [InlineData("elections_starting_soon", 20)]
    [InlineData("elections_at_risk", 4)]
    [InlineData("int_soldier_maintenance_start", 0)]
    [InlineData("long_war_rebel_evolution", 0)]
    public void After_a_peace_deal_nothing_is_announced_that_needs_a_war_or_a_decision(string ident, int election)
    {
        using var game = Start(Launcher.FloodPlains);
        var engine = game.EventsOf(OfficialScenario.ZivAveDaRez);
        // The countdown, the soldier and the count in the zone together prepare all four rows;
        // each announcement needs only some of them.
        game.Global.election_count_down = election;
        game.Deploy<IntSoldier>().withdraw_timer = 20;
        game.Home.simulation.num_int_soldiers = 1;
        var announcement = engine.lookup[ident];
        // An announcement is due only if its global condition holds and it also finds a zone, so
        // the deal may block it at either step.
        bool IsDue() => engine.MeetsGlobalCondition(announcement) && engine.TryPickZone(announcement, out _);
        // Guards against a hollow result: without it, the check after the deal would also pass for
        // an announcement that was never due.
        Assert.True(IsDue());

        game.Answer("taliban_peace_final", "agree deal");

        Assert.False(IsDue());
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Coalition_soldiers_who_never_ask_to_go_home_are_not_said_to_leave_soon(bool stay, bool isAnnounced)
    {
        using var game = Start(Launcher.FloodPlains);
        game.Deploy<IntSoldier>().withdraw_timer = 20;
        // The count is set by hand beside the deployed soldier, so the test does not rely on a
        // simulated turn to fill it in.
        game.Home.simulation.num_int_soldiers = 1;
        game.Global.no_int_withdraw = stay;

        var announcement = game.World.gameEvents.lookup["int_soldier_maintenance_start"];
        Assert.Equal(isAnnounced, game.World.gameEvents.TryPickZone(announcement, out _));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Insurgents_who_can_swim_are_not_said_to_stop_at_rivers(bool canSwim, bool isObstacle)
    {
        using var game = Start(Launcher.FloodPlains);
        game.Global.rebels_flee_across_water = canSwim;

        game.Fire("taliban_flee_tip", game.Home);

        Assert.Equal(isObstacle, Assert.Single(game.Popups).body.Contains("river"));
    }

    [Fact]
    public void The_advice_to_gather_intel_waits_until_a_zone_needs_it()
    {
        using var game = Start(Launcher.FloodPlains);
        var engine = game.World.gameEvents;
        var advice = engine.lookup["explain_intel"];
        Simulator.gameturn = 46;
        foreach (var zone in game.World.zones)
            zone.simulation.full_intel = true;
        Assert.False(engine.MeetsGlobalCondition(advice));

        // One zone now lacks intel but is held by rebels, which is not enough. Only when their
        // control ends does the same zone make the advice due.
        var dark = game.World.zones[0].simulation;
        (dark.full_intel, dark.zone_rebel_control) = (false, true);
        Assert.False(engine.MeetsGlobalCondition(advice));

        dark.zone_rebel_control = false;
        Assert.True(engine.MeetsGlobalCondition(advice));
    }

    [Theory]
    [InlineData("services", "development", "too_much_services_protest_resolved")]
    [InlineData("development", "services", "too_much_development_protest_resolved")]
    public void A_protest_over_lopsided_funding_ends_when_the_other_side_catches_up(
        string favoured,
        string neglected,
        string ending
    )
    {
        using var game = Start(Launcher.FloodPlains);
        var engine = game.World.gameEvents;
        engine.events.Clear();
        // Acquires initiatives of one group for free, runs 100 rounds and tells whether the
        // protest has ended by then. The protest is fired only for the favoured group, so the
        // second call continues the one from the first.
        bool EndsAfterFunding(string group, int count)
        {
            foreach (var tech in game.World.techs.lookup.Values.Where(it => it.init_group_1 == group).Take(count))
                game.World.techs.Acquire(tech, isFree: true);
            if (group == favoured)
                game.Fire("civilian_tech_protest");
            for (int turn = 0; turn < 100; turn++)
                engine.SimulateQ1(game.Global, game.World);
            return engine.EventFired(ending);
        }

        // The order matters: six favoured initiatives and 100 rounds must leave the protest
        // running, before nine on the neglected side can end it.
        Assert.False(EndsAfterFunding(favoured, 6));
        Assert.True(EndsAfterFunding(neglected, 9));
    }

    [Fact]
    public void Convoys_use_the_entry_points_in_turn()
    {
        using var game = Start(Launcher.AzureDam);
        game.Global.lip_started = true;

        game.Fire("spawn_convoy");
        // The field holds only the latest zone, so the first one is saved before the second convoy
        // overwrites it.
        var first = game.Global.convoy_last_deployment_zone;
        game.Fire("spawn_convoy");

        Assert.NotSame(first, game.Global.convoy_last_deployment_zone);
        // A convoy without a zone makes the comparison false and is not counted, so both must
        // really stand at an entry point.
        Assert.Equal(
            2,
            game.World.tokens.GetTokens<Convoy>(convoy =>
                convoy.zone?.tags.Contains("hinterlands_access") == true
            ).Count
        );
        Assert.NotNull(game.World.gameEvents.Find("convoy_intro"));
    }

    [Fact]
    public void A_destroyed_truck_is_reported_on_every_map_with_a_project()
    {
        // The clock has to run here, because the truck must be destroyed by the simulation and not
        // by the test.
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        (game.Global.region_has_lip, game.Global.has_hinterland_convoys) = (true, true);
        game.Fire("spawn_convoy");
        game.PlayTurns(2);

        var convoy = Assert.Single(game.World.tokens.GetTokens<Convoy>());
        // Low health and extra spawning in the convoy's zone make its loss likely within the 30
        // seconds allowed below.
        convoy.health = 0.4f;
        convoy.zone?.simulation.local_autospawn += 5;

        game.PlayUntil(() => game.World.gameEvents.EventFired("truck_destroyed_lip"), seconds: 30);
    }

    [Fact]
    public void A_convoy_with_no_road_to_follow_is_not_left_on_the_map()
    {
        using var game = Start(Launcher.FloodPlains);
        // Two zones are renamed so that both names exist on this map. Then the missing roads, and
        // not a missing place, are what stops the convoy.
        var engine = game.EventsOf(OfficialScenario.RedRoute);
        (game.World.zones[0].Node.Name, game.World.zones[1].Node.Name) = ("Victor", "Alpha");
        foreach (var link in game.World.zones.SelectMany(zone => zone.neighbours))
            link.hasRoadConnection = false;

        engine.Fire(engine.lookup["red_route_send_1"], null);

        Assert.Empty(game.World.tokens.GetTokens<Convoy>());
    }

    [Fact]
    public void The_introduction_of_a_project_mentions_a_dam_only_if_it_is_one()
    {
        using var game = Start(Launcher.OpiumTrail);

        game.Fire("lip_intro", game.Home);

        string body = Assert.Single(game.Popups).body;
        Assert.Contains("Large Infrastructure Project", body);
        // The word boundaries let words such as "damage" pass.
        Assert.DoesNotMatch(@"\bdam\b|flood", body);
    }

    [Fact]
    public void The_long_war_brings_each_tactic_once()
    {
        using var game = Start(Launcher.FloodPlains);
        var engine = game.EventsOf(OfficialScenario.ZivAveDaRez);
        // The starting values are saved because the tactics change them relative to what the map
        // has set.
        int destinations = game.Global.max_flee_destinations;
        var attack = game.World.missions.missions.OfType<RebelAttackMission>().Single();
        int delay = attack.delay_between_starting;

        for (int i = 0; i < 16; i++)
            engine.Fire(engine.lookup["long_war_rebel_evolution"], null);

        // Sixteen firings set sixteen different bits. A repeated tactic would leave a bit unset,
        // and could also change the two values below more than once.
        Assert.Equal(0xFFFF, game.Global.scenario_perk_list);
        Assert.Equal(destinations + 1, game.Global.max_flee_destinations);
        Assert.Equal(delay - 3, attack.delay_between_starting);
    }

    /// <summary>
    /// Both bonuses are at least 1, even with debts or no reputation. Larger results raise them:
    /// 100 money gives 21 and 20 reputation gives 2.
    /// </summary>
    [Theory]
    [InlineData(-5, 0, 1, 1)]
    [InlineData(1, 10, 1, 1)]
    [InlineData(100, 20, 21, 2)]
    public void A_victory_in_a_campaign_gives_the_next_map_a_small_bonus(
        float money,
        float reputation,
        int moneyBonus,
        int reputationBonus
    ) => Assert.Equal((moneyBonus, reputationBonus), GameEvents.RewardFor(money, reputation));
}
