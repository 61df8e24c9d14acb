/*
 * Plays official scenarios in a booted game, identified by the names of their folders. The main
 * theory launches a folder, plays one turn, runs the check that Rules holds for that folder, and
 * then saves, loads and plays on to see that tactics, scenario and funded initiatives survive. A
 * second theory looks for initiatives that must be missing and for the question asked about an
 * older save. The checks act on the running game they are given, so whatever they buy or destroy
 * is part of what is saved afterwards. Small helpers at the end fund initiatives, aim abilities
 * and answer decisions.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Game.Tests;

/// <summary>Starts each official scenario from its folder, and checks its special rule.</summary>
public class OfficialScenarioTests
{
    /// <summary>
    /// The keys must equal the folder names, because the theory looks its check up with
    /// Rules[folder]. A folder without an entry fails with a KeyNotFoundException, while an entry
    /// without a folder is simply not run.
    /// </summary>
    static readonly Dictionary<string, Action<TestGame>> Rules = new()
    {
        ["CovertOps"] = TheSentryKills,
        ["DesolateFields"] = TheValleyStartsOverrun,
        ["RedRoute"] = TheConvoyLeaves,
        ["ImmortalFortress"] = TheStrongholdsFallEndsTheWar,
        ["UltraMegaBrutal"] = EveryTacticIsInForce,
        ["Only Experts"] = ExpertsBuildWhatCannotBeFunded,
        ["DarkTunnels"] = AMissileClosesATunnel,
        ["ZadurerOdorudezor"] = AnEmbassyIsEvacuated,
        ["FlyingFortress"] = TheGunshipClearsItsZone,
        ["EvolvingInsugency"] = ATacticBuysOneCounterMeasure,
        ["DaduduzodAzuv"] = TheFugitiveTakesZones,
        ["Omnigovernor"] = EveryGovernorsRowsAreOnOffer,
        ["SouthernFever"] = TheFeverIsCured,
    };

    /// <summary>
    /// Rows come from the folders themselves, reduced to their last path segment, so that a new
    /// official scenario is tested without being added here.
    /// </summary>
    public static TheoryData<string> Folders => [.. OfficialScenarios.Folders.Select(it => Path.GetFileName(it))];

    [Theory]
    [MemberData(nameof(Folders))]
    public void The_special_rule_of_an_official_scenario_works_and_its_save_can_be_loaded_from_the_menu(string folder)
    {
        using var game = TestGame.Boot();
        game.Launch(AutomaticGame.ScenarioOf(new(Launcher.FloodPlains, 1), folder)).Driver.PlaceHeadquarters();
        game.PlayTurns(1);

        Rules[folder](game);

        // Turn and count are taken before the load, because game.World is a different world
        // afterwards.
        var (turn, funded) = (game.Turn, game.World.techs.lookup.Values.Count(tech => tech.is_applied));
        string?[] tactics = TacticsShown(game);
        game.SaveAndLoadThroughTheMenu();
        Assert.Equal(tactics, TacticsShown(game));
        Assert.Equal(folder, Path.GetFileName(game.World.launchdata.scenario?.path));
        Assert.Equal(funded, game.World.techs.lookup.Values.Count(tech => tech.is_applied));
        // Shows that the loaded game goes on from the saved turn. Saved in turn 20, it must end
        // between turns 23 and 26; a game that had begun anew would still be below that.
        Assert.InRange(game.PlayTurns(3).Turn, turn + 3, turn + 6);
    }

    [Theory]
    [InlineData("Only Experts", "charity_liaison")]
    [InlineData("ImmortalFortress", "peace_envoys")]
    [InlineData("ZadurerOdorudezor", "peace_envoys", "manage_expectations")]
    [InlineData("DaduduzodAzuv", "peace_envoys", "amnesty", "cave_combat_tactics", "garrison_policing")]
    public void An_official_scenario_does_not_sell_an_initiative_that_can_have_no_effect_there_and_warns_of_older_saves(
        string folder,
        params string[] initiatives
    )
    {
        using var game = TestGame.Boot();
        game.Launch(AutomaticGame.ScenarioOf(new(Launcher.FloodPlains, 1), folder));

        // Find gives null for an initiative that the scenario does not have, whereas the indexer
        // of lookup would throw.
        Assert.All(initiatives, initiative => Assert.Null(game.World.techs.Find(initiative)));
        var save = new SaveMeta(game.World, autosave: false);
        // Just the version is changed, so the save differs from a current one in nothing but its
        // age. The callback of Load fails the test, since it may run only after the player has
        // agreed.
        save.scenarioVersion = new DateTime(2026, 12, 1).Ticks; // When these initiatives were still on sale.
        SavedScenario.Load(save, _ => Assert.Fail("The game was loaded without a question."));
        game.PlayFrames(40);
        Assert.True(MenuPlayer.Sees("Continue Anyway"));
    }

    /// <summary>
    /// Yields an empty list if there is no perk box, and null for an icon without a tooltip, so
    /// that scenarios without tactics can be compared before and after the load as well.
    /// </summary>
    static string?[] TacticsShown(TestGame game) =>
        [.. game.World.gameView.perkBox?.activePerkIcons.Select(icon => icon.toolTip?.tooltip_Text) ?? []];

    /// <summary>
    /// Follows a sentry from the refusal of an unknown zone to its explosion. The steps build on
    /// each other: the same zone is used throughout, and rebels are added again whenever the sentry
    /// needs something to kill.
    /// </summary>
    static void TheSentryKills(TestGame game)
    {
        var turret = game.World.abilities.Find(AbilityType.Fort, SubAbilityType.active);
        var unknown = game.World.zones.First(place => !place.local.full_intel);
        Assert.Equal("Not enough Intel", turret?.DescribeRefusal(unknown));

        // Full intel is granted first, since the refusal above shows that a zone without it cannot
        // be chosen.
        var zone = game.Home.ConnectedZones.First().WithFullIntel();
        Aim(game, AbilityType.Fort, zone);
        // The ability has just been used, so a click on its button must lead to a message instead
        // of a second sentry.
        game.Host.Click(MapPlayer.CentreOf(game.World.abilities.buttons[0].Node));
        Assert.Equal("This is not charged yet.", game.World.gameView.infoBox.notification.Text);
        game.World.dotsystem.Add(zone, 2, DotSystem.rebel_pop);
        game.PlayTurns(1);
        // One turn after the order, both rebels are alive and no fort stands, so their later death
        // is not a side effect of placing the order.
        Assert.Equal((2, 0), (zone.simulation.rebel_rebel, zone.simulation.num_forts));

        game.PlayTurns(8);
        Assert.Equal(0, game.World.simulation.total_rebels);
        Fund(game, "sentry_batteries");
        Assert.Equal(104, game.World.simulation.scenario_defense_turn_counter_max);

        // Without power, it explodes, and then again when it is removed.
        game.World.simulation.scenario_defense_explosive = true;
        // Emptying the counter by hand saves playing up to 104 turns until the power runs out.
        zone.simulation.scenario_defense_turn_counter = 0;
        var sentry = Assert.Single(zone.tokens.GetTokens<GenericBuildingToken>());
        game.PlayTurns(1);
        // The first explosion takes all health but leaves the token in place. The two rebels added
        // next are there for the second explosion, which comes with the removal.
        Assert.Equal((0, false), (sentry.health, sentry.destroyAndDissipate));
        game.World.dotsystem.Add(zone, 2, DotSystem.rebel_pop);
        game.PlayUntil(() => sentry.destroyAndDissipate);
        Assert.Equal(0, game.World.dotsystem.Get(zone, DotSystem.rebel_pop));
    }

    /// <summary>
    /// Looks at the state after a single turn, so these numbers describe how the scenario begins
    /// and not how it develops.
    /// </summary>
    static void TheValleyStartsOverrun(TestGame game)
    {
        Assert.Equal(
            10,
            game.World.zones.Count(zone => zone.simulation is { zone_rebel_control: true, rebel_rebel: > 0 })
        );
        Assert.Equal(6, game.World.techs.NumApplied(TechVariables.Tab.Civilian));
        Assert.NotNull(game.World.deployment.GetTraineeForDeployment());
    }

    static void TheConvoyLeaves(TestGame game)
    {
        var mined = Zone(game, "Romeo");
        Assert.True(mined.HasGenericBuilding(GenericBuildingToken.Type.MineField));
        // Computes the route anew at each call, for no particular token, so that calls before and
        // after the purchase show what the mine detectors change. Item1 is the travel time.
        int TurnsIntoTheMines() =>
            TravelToken
                .ComputeTravelRoute(null, game.World, Zone(game, "Xray"), mined, Partisan.International, [])
                .Item1;
        int unaided = TurnsIntoTheMines();
        game.World.techs.Acquire(game.World.techs.lookup["mine_detectors"], isFree: true);
        // The detectors must save at least five turns. With a lower bound of 1, an unaided route
        // of fewer than six turns fails as well: 5 - 5 = 0 leaves no value in range.
        Assert.InRange(TurnsIntoTheMines(), 1, unaided - 5);

        game.PlayUntil(() => game.World.tokens.HasToken<Convoy>());
        var convoy = Assert.Single(game.World.tokens.GetTokens<Convoy>());
        // The wait ends as soon as the convoy exists, so it is still at its starting point.
        // Reaching Uniform afterwards proves that it moves.
        Assert.Equal(("Victor", "Alpha"), (convoy.zone?.ident, convoy.destination?.ident));
        game.PlayUntil(() => convoy.zone?.ident == "Uniform");
    }

    static void TheStrongholdsFallEndsTheWar(TestGame game)
    {
        var sierra = Zone(game, "Sierra");
        Assert.True(sierra.simulation is { zone_rebel_control: true, rebel_rebel: > 0 });
        Assert.Equal(6900, sierra.simulation.initial_population);
        Assert.False(game.World.simulation.peace_or_control_victory);

        // With this strength one soldier is enough to take the stronghold, which keeps the fight
        // within the time limit.
        game.World.simulation.int_soldier_strength_mult = 10_000;
        game.Place<IntSoldier>(sierra, IntSoldier.Template);
        game.PlayUntil(() => game.World.simulation.peace_or_control_victory, seconds: 120);
        Assert.False(sierra.HasGenericBuilding(GenericBuildingToken.Type.Stronghold));
    }

    /// <summary>
    /// The five properties are matched in one pattern, so a failure does not tell which of them is
    /// wrong.
    /// </summary>
    static void EveryTacticIsInForce(TestGame game) =>
        Assert.True(
            game.World.simulation
                is {
                    rebel_lethal: true,
                    rebel_bonus_on_cap: true,
                    rebels_flee_across_water: true,
                    max_flee_destinations: 2,
                    rebel_hidden: false
                }
        );

    /// <summary>
    /// The initiative is refused as padlocked, yet an expert completes an action without anything
    /// being funded.
    /// </summary>
    static void ExpertsBuildWhatCannotBeFunded(TestGame game)
    {
        Assert.Equal(TechCard.Refusal.Padlocked, game.World.techs.RefusalOf(game.World.techs.lookup["water_supplies"]));
        var deployment = game.World.deployment;
        game.PlayUntil(() => deployment.GetTraineeForDeployment() != null);
        var expert = Assert.IsType<Expert>(deployment.TryDeploy(deployment.trainees[0], game.Home));
        game.PlayUntil(() => expert.num_actions_completed > 0, seconds: 120);

        // A lost expert must be replaced by another one within two turns. Single also rules out
        // that further trainees have gathered.
        expert.Destroy();
        game.PlayTurns(2);
        Assert.True(Assert.Single(deployment.trainees).isExpert);
    }

    static void AMissileClosesATunnel(TestGame game)
    {
        var tunnels = game.World.zones.Filter(zone => zone.HasTunnel);
        Assert.Equal(4, tunnels.Length);
        // One tunnel is made known before the purchase, so that there is a known target when the
        // question opens.
        tunnels[0].WithFullIntel();
        var second = game.World.techs.lookup[ScenarioInitiatives.BunkerBusters[1]];

        Fund(game, ScenarioInitiatives.BunkerBusters[0]);
        // Buying the first missile is not enough to open the second one. Its padlock goes only
        // after a target has been chosen, when the tunnels have dropped from four to three.
        Assert.True(second.padlock);
        ChooseTarget(game, "Bunker Buster Available");

        Assert.Equal((3, false), (game.World.zones.Count(zone => zone.HasTunnel), second.padlock));
    }

    static void AnEmbassyIsEvacuated(TestGame game)
    {
        Assert.Equal(("Oscar", 5), (game.Home.ident, game.World.tokens.GetTokens<VIP>().Count()));
        Fund(game, "extraction_teams");
        ChooseTarget(game, "Evacuation Available");

        Assert.Equal(4, game.World.tokens.GetTokens<VIP>().Count());
        // A missing score card means that the departure of one of the five VIPs has not decided
        // the game.
        Assert.Null(game.World.playerScoreCard);
        // Peace grows by about 0.0016 a turn: in turn 10 that is 0.016, and anything from 0.012 to
        // 0.020 passes. The tolerance is worth two and a half turns, which allows for growth that
        // starts or is applied a little later.
        Assert.Equal(0.0016f * game.Turn, game.World.simulation.negotiation_peace_perc, tolerance: 0.004f);
    }

    static void TheGunshipClearsItsZone(TestGame game)
    {
        var zone = game.Home.ConnectedZones.First();
        game.World.dotsystem.Add(zone, 3, DotSystem.rebel_pop);
        Aim(game, AbilityType.Drone, zone);
        // Both conditions must hold in the same moment: the fort stands and the three rebels are
        // gone.
        game.PlayUntil(() => zone.simulation is { num_forts: 1, rebel_rebel: 0 }, seconds: 40);
    }

    static void ATacticBuysOneCounterMeasure(TestGame game)
    {
        var counters = ScenarioInitiatives.CounterMeasures.Select(ident => game.World.techs.lookup[ident]).ToList();
        // Waits for the first tactic, because the padlocks are expected to be open only once there
        // is one.
        game.PlayUntil(() => game.World.simulation.scenario_perk_list != 0, seconds: 60);
        Assert.DoesNotContain(counters, tech => tech.padlock);

        Fund(game, counters[3].ident);
        // One purchase locks the whole list again, the bought measure included. The padlock must
        // not stop that one from being carried out, hence the wait for its first completed action.
        Assert.All(counters, tech => Assert.True(tech.padlock));
        game.PlayUntil(() => counters[3].num_actions_completed > 0, seconds: 60);
    }

    static void TheFugitiveTakesZones(TestGame game)
    {
        var hideout = Assert.Single(game.World.zones, zone => zone.simulation.zone_rebel_control);
        // The hideout is held from the start and has to be excluded, or the wait would end at
        // once.
        game.PlayUntil(() => game.World.zones.Any(zone => zone != hideout && zone.simulation.zone_rebel_control));
        // The new zone was taken by one rebel and without a base, so it is not the result of
        // ordinary spreading.
        Assert.Equal((1, 0), (game.World.simulation.total_rebels, game.World.simulation.num_rebel_base));
    }

    static void EveryGovernorsRowsAreOnOffer(TestGame game)
    {
        float funds = game.World.simulation.dollar_currency;
        game.PlayTurns(12);
        // Income is measured before the first call of Fund, which adds 20 each time and would hide
        // a gain of 1 to 4.
        Assert.InRange(game.World.simulation.dollar_currency - funds, 1, 4);
        foreach (
            var ident in (string[])["standing_orders", "price_controls", "back_channels", "curfew", "first_expert"]
        )
            Fund(game, ident);
        Fund(game, "deploy_us_soldiers_1");
        Assert.Contains(AttachmentType.Tank, game.World.deployment.trainees.SelectMany(it => it.attachments));
    }

    static void TheFeverIsCured(TestGame game)
    {
        var hospital = game.World.techs.lookup[ScenarioInitiatives.FieldHospital];
        Assert.Equal(("Alpha", true), (game.Home.ident, hospital.padlock));
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        // The timer is set by hand so that the illness shows within the wait. The hospital's
        // padlock is what ends the wait, and by then the soldier must be ill.
        soldier.scenario_southern_malaria_timer = 90;
        game.PlayUntil(() => !hospital.padlock, seconds: 30);
        Assert.True(soldier.scenario_southern_has_malaria);

        Fund(game, hospital.ident);
        game.PlayTurns(2);
        Assert.False(soldier.scenario_southern_has_malaria);
    }

    /// <summary>
    /// Single throws if the name is missing or occurs twice, so a renamed zone fails here and not
    /// in a later assertion.
    /// </summary>
    static ZoneController Zone(TestGame game, string ident) => game.World.zones.Single(zone => zone.ident == ident);

    /// <summary>
    /// Adds the money first, so that a failed purchase points to a padlock or another refusal and
    /// not to an empty purse. What the initiative does not cost stays in the game, and the ident
    /// becomes the message of the failure.
    /// </summary>
    static void Fund(TestGame game, string ident)
    {
        game.World.simulation.dollar_currency += 20;
        Assert.True(game.World.techs.TryBuy(game.World.techs.lookup[ident]), ident);
    }

    /// <summary>
    /// Applies the ability directly instead of clicking on the map. It checks the button and the
    /// global condition but not whether the zone would be refused, so callers have to pick a
    /// suitable zone.
    /// </summary>
    static void Aim(TestGame game, AbilityType type, ZoneController zone)
    {
        var ability = game.World.abilities.Find(type, SubAbilityType.active);
        Assert.True(ability?.button?.Node.IsLive, "The ability has no button.");
        Assert.NotNull(ability);
        Assert.True(ability.default_global_condition(game.World.simulation, game.World));
        ability.Apply(game.World.simulation, game.World, zone, zone.position);
    }

    /// <summary>
    /// Waits for a decision whose title begins with the given text, takes its first option and
    /// plays two turns so that the consequences have happened when the caller looks. Ask for it
    /// after funding, which is what brings the question up.
    /// </summary>
    static void ChooseTarget(TestGame game, string title)
    {
        var decisions = game.World.gameDecisions;
        game.PlayUntil(() => decisions.engaged.Exists(open => open.title.StartsWith(title)), seconds: 60);
        var question = decisions.engaged.First(open => open.title.StartsWith(title));
        Assert.True(decisions.TryDecide(question, question.options[0]));
        game.PlayTurns(2);
    }
}
