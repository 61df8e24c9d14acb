using static com.vantorstudios.foundation.MetaVariables;
using static vantor.game.BaseGameDecisions;

namespace Tarsovin.Game.Tests;

/// <summary>Plays every script that a world registers. Between them the worlds register all of single-player's.</summary>
public class EveryScriptTests
{
    static readonly Dictionary<string, (Launcher Map, Action<LaunchData> Configure)> Worlds = new()
    {
        ["plain"] = (Launcher.FloodPlains, _ => { }),
        ["dam"] = (Launcher.AzureDam, _ => { }),
        ["opium"] = (Launcher.OpiumTrail, _ => { }),
        ["oil"] = (Launcher.BlackGold, _ => { }),
        ["eruption"] = (Launcher.Eruption, _ => { }),
        ["warlord"] = (Launcher.Khost, launch => launch.partner = Partner.Warlord),
        ["experts"] = (Launcher.FloodPlains, launch => launch.partner = Partner.DevelopmentDirector),
        ["mega brutal"] = (Launcher.FloodPlains, launch => launch.difficulty = 3),
        ["campaign cholera"] = (Launcher.FloodPlains, CampaignFacing(Campaign.EventNarrative.CHOLERA)),
        ["campaign jobs"] = (Launcher.FloodPlains, CampaignFacing(Campaign.EventNarrative.JOBS)),
        ["campaign phones"] = (Launcher.FloodPlains, CampaignFacing(Campaign.EventNarrative.TELECOMS)),
        ["campaign aid"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.CAREPACKAGE)),
        ["campaign grant"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.GRANT)),
        ["campaign refugees"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.REFUGEES)),
    };

    /// <summary>What a decision needs beyond money and a zone; the result is its context.</summary>
    static readonly Dictionary<string, Func<TestGame, object?>> Contexts = new()
    {
        ["int_soldier_withdraw"] = game => game.Deploy<IntSoldier>(),
        ["warlord_soldier_withdraw"] = game => game.Deploy<NatSoldier>(),
        ["tunnel_bunker_buster"] = game =>
        {
            game.Home.SpawnGenericBuilding(GenericBuildingToken.Type.Tunnel);
            game.Global.bunker_buster_1 = true;
            return null;
        },
        ["embassy_evacuation"] = game =>
        {
            game.Global.embassy_evacuation_timer = 1;
            return null;
        },
    };

    /// <summary>What an event needs before it has anything to say.</summary>
    static readonly Dictionary<string, Action<TestGame, BaseGameEvents.Bundle>> Occasions = new()
    {
        ["inactive_soldier"] = (game, _) => game.Deploy<NatSoldier>(),
        ["soldier_lose_streak"] = (game, _) => game.Home.tags.Add("town"),
        ["children_trapped_in_cave"] = (game, script) => script.context = game.Home.SpawnCave(),
        ["hq_journalist_story"] = (game, _) => game.Global.num_zone_rebel_control = 5,
        ["initiative_progress_report"] = (game, _) =>
        {
            var reporting = game.World.techs.lookup.Values.First(tech => !string.IsNullOrEmpty(tech.event_progress_title));
            (reporting.num_actions_completed, reporting.num_actions_available) = (3, 4);
        },
    };

    /// <summary>Events that only change the world, or that need not show anything.</summary>
    static readonly string[] Silent = ["spawn_convoy", "unmet_concern_rebel_spawn", "eruption_zone_pick_zone", "governor_welcome_event", "morbalt_release_date", "immortal_fortress_rebel_auth_rampup", "embassy_ramping_insurgency", "red_route_send_1"];

    public static TheoryData<string> WorldNames => [.. Worlds.Keys];

    public static TheoryData<string> Governors => [.. Partner.All.Select(governor => governor.ident)];

    [Theory]
    [MemberData(nameof(WorldNames))]
    public void Every_option_of_every_decision_reads_well_and_has_a_result(string world)
    {
        using var game = Start(world);
        Assert.NotEmpty(game.Decisions.decisions);

        foreach (var decision in game.Decisions.decisions.Concat(game.Decisions.decisionsPendingTrigger).ToArray())
        {
            var options = TakeOption(game, decision, 0);
            for (var i = 1; i < options; i++)
                TakeOption(game, decision, i);
        }
        AssertEveryPauseIsGivenBack(game);
    }

    [Theory]
    [MemberData(nameof(WorldNames))]
    public void Every_event_fires_and_reads_well(string world)
    {
        using var game = Start(world);
        Assert.NotEmpty(game.World.gameEvents.lookup);

        foreach (var script in game.World.gameEvents.lookup.Values)
            FireEvent(game, game.World.gameEvents, script);
        AssertEveryPauseIsGivenBack(game);
    }

    [Theory]
    [InlineData(OfficialScenario.ImmortalFortress, 1)]
    [InlineData(OfficialScenario.ZivAveDaRez, 1)]
    [InlineData(OfficialScenario.ZadurerOdorudezor, 1)]
    [InlineData(OfficialScenario.OnlyExperts, 1)]
    [InlineData(OfficialScenario.RedRoute, 3)]
    [InlineData(OfficialScenario.Omnigovernor, 1)]
    [InlineData(OfficialScenario.FlyingFortress, 2)]
    [InlineData(OfficialScenario.SouthernTropics, 4)]
    [InlineData(OfficialScenario.CovertOps, 2)]
    public void An_official_scenario_brings_its_own_events(OfficialScenario scenario, int count)
    {
        using var game = Start("plain");
        var engine = game.EventsOf(scenario);
        var own = engine.lookup.Values.Where(script => !game.World.gameEvents.lookup.ContainsKey(script.ident)).ToArray();

        Assert.Equal(count, own.Length);
        foreach (var script in own)
            FireEvent(game, engine, script);
    }

    [Theory]
    [MemberData(nameof(Governors))]
    public void Prices_effects_and_open_decisions_survive_a_save(string governor)
    {
        using var game = TestGame
            .Start(
                Launcher.FloodPlains,
                seed: 7,
                configure: launch => launch.partner = Partner.All.Single(one => one.ident == governor)
            )
            .WithClockStopped();
        game.Deploy<IntSoldier>();
        game.Home.simulation.num_int_soldiers = 1;
        game.Home.simulation.airstrike_collateral_hit = 1;
        game.Answer("diplomacy_foreign_rival", "public_accusation");
        foreach (
            var ident in (string[])
                ["nat_soldier_deserting", "field_ambushes", "soldier_frisking", "airstrike_collateral_damage"]
        )
            game.Ask(ident).engagedtime -= 3;
        var before = Snapshot(game);

        game.QuickSave();

        Assert.Equal(before, Snapshot(game.Reload()));
    }

    static string[] Snapshot(TestGame game) =>
        [
            .. game.Decisions.engaged.Select(open =>
                $"{open.decision.ident} in {open.zone?.ident}, {open.timeleft} turns, {open.options.Count} options"
            ),
            .. game.Decisions.decisions.Select(script =>
                $"{script.ident} {script.numfired} {script.numchosen} {script.optionsChosen.Sum}"
            ),
            .. game.World.techs.lookup.Values.Select(tech =>
                $"{tech.ident} costs {game.World.techs.GetCostToDo(tech, true)}"
            ),
            $"quiet for {game.Decisions.turnsSinceLastEngagement}",
            $"education cuts corruption: {game.Global.edu_removes_corruption}",
            $"national strength {game.Global.nat_soldier_strength_mult}",
            $"support {game.Global.gov_perception_max} against {game.Global.hostile_perception_max}",
            $"ambushes {game.Home.simulation.rebel_strength_mod}",
            $"unanswered hits {game.Home.simulation.airstrike_collateral_hit}",
        ];

    static TestGame Start(string world) =>
        TestGame.Start(Worlds[world].Map, seed: 7, configure: Worlds[world].Configure).WithClockStopped();

    static Action<LaunchData> CampaignOffering(Campaign.DecisionNarrative offer) =>
        launch =>
        {
            var campaign = new Campaign("campaign.save", difficulty: 1);
            campaign.GenerateGauntlets("generated/Campaign - default");
            campaign.d_narrative_enabled = offer;
            campaign.d_narrative_map = campaign.GetMapNumber();
            launch.campaign = campaign;
        };

    static Action<LaunchData> CampaignFacing(Campaign.EventNarrative crisis) =>
        launch =>
        {
            var campaign = new Campaign("campaign.save", difficulty: 1);
            campaign.GenerateGauntlets(Campaign.PresetSheet);
            campaign.e_narrative_enabled = crisis;
            campaign.e_narrative_map = campaign.GetMapNumber();
            launch.campaign = campaign;
        };

    static void FireEvent(TestGame game, GameEvents engine, BaseGameEvents.Bundle script)
    {
        App.sharedSettings.tipTier = 0;
        Occasions.GetValueOrDefault(script.ident)?.Invoke(game, script);

        engine.Fire(script, script.zone ?? game.Home);

        Assert.True(game.Popups.Length > 0 || Silent.Contains(script.ident), $"{script.ident} showed nothing");
        foreach (var shown in game.Popups)
        {
            AssertReadsWell(script.ident, shown.title, shown.body);
            Assert.True(Resources.Has<Picture>(shown.image), $"{script.ident}: no picture '{shown.image}'");
        }
        // A collapsing dam ends the game, and there are more events to fire.
        game.World.playerScoreCard = null;
        game.DismissPopups();
    }

    /// <summary>Presents the decision afresh and takes one option, locked or not. Returns how many it had.</summary>
    static int TakeOption(TestGame game, Decision decision, int index)
    {
        var engine = game.Decisions;
        game.Global.dollar_currency = 500;
        game.World.launchdata.campaign?.d_narrative_size = 2;
        var zone = game.World.zones.FirstOrDefault(place => engine.meetsLocalCondition(decision, place)) ?? game.Home;
        var question = new EngagedDecision(decision, zone, Contexts.GetValueOrDefault(decision.ident)?.Invoke(game));

        engine.Engage(question);
        if (engine.MeetsValidCheck(question, zone))
            engine.ProcessEngaged(question);
        var options = question.options.OrderBy(option => option.order).ToArray();
        Assert.True(options.Length is 2 or 3, $"{decision.ident} has {options.Length} options");
        Assert.True(Resources.Has<Picture>(question.image), $"{decision.ident}: no picture '{question.image}'");

        engine.ApplyForcePause(question, true);
        engine.MakeDecision(question, options[index]);

        var name = $"{decision.ident} / {options[index].ident}";
        AssertReadsWell(
            name,
            question.title,
            question.description,
            options[index].title,
            string.Concat(options[index].flavours)
        );
        foreach (var result in question.results)
        {
            Assert.True(result.ident != "error", $"{name} has no outcome");
            AssertReadsWell(name, result.title, result.body);
        }
        return options.Length;
    }

    static void AssertReadsWell(string script, params string[] texts)
    {
        foreach (var text in texts)
        {
            var isUnfilled =
                text.Contains('{') || text.Contains("N/A") || text.Contains("NaN") || text.Contains("(null)");
            Assert.False(isUnfilled || string.IsNullOrWhiteSpace(text), $"{script}: \"{text}\"");
        }
    }

    static void AssertEveryPauseIsGivenBack(TestGame game)
    {
        game.DismissPopups();
        Assert.Equal(0, GlobalState.ForcedPause.Count());
        Assert.Equal(0, GlobalState.IsDialogShown.Count());
        Assert.Equal(0, GlobalState.LimitedInteraction.Count());
    }
}
