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
        ["campaign aid"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.CAREPACKAGE)),
        ["campaign grant"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.GRANT)),
        ["campaign refugees"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.REFUGEES)),
    };

    /// <summary>What a decision needs beyond money and a zone; the result is its context.</summary>
    static readonly Dictionary<string, Func<TestGame, object?>> Contexts = new()
    {
        ["int_soldier_withdraw"] = game => game.Deploy<IntSoldier>(),
        ["warlord_soldier_withdraw"] = game => game.Deploy<NatSoldier>(),
    };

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
        App.sharedSettings.tipTier = 0;
        var popup = game.World.gameView.eventPopup;
        Assert.NotEmpty(game.World.gameEvents.lookup);

        foreach (var script in game.World.gameEvents.lookup.Values)
        {
            game.World.gameEvents.Fire(script, script.zone ?? game.Home);

            foreach (var shown in popup.queue.Append(popup.currentBundle).OfType<EventPopup.Bundle>())
            {
                AssertReadsWell(script.ident, shown.title, shown.body);
                Assert.True(Resources.Has<Picture>(shown.image), $"{script.ident}: no picture '{shown.image}'");
            }
            game.DismissPopups();
        }
        AssertEveryPauseIsGivenBack(game);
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
            var campaign = new Campaign();
            campaign.GenerateGauntlets("generated/Campaign - default");
            campaign.d_narrative_enabled = offer;
            campaign.d_narrative_map = campaign.GetMapNumber();
            launch.campaign = campaign;
        };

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
