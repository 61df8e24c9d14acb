/*
 * Plays the scripted decisions and events in a series of differently configured worlds and checks
 * their texts, pictures and results. The main test goes through the worlds with a shared set of
 * played names, so a script runs only where it first turns up, and it gathers faults in a list to
 * report them together. The tables of contexts and occasions create the circumstances that
 * particular scripts need before they run. At the end, reflection over the two engines shows
 * whether any script was missed. Two further tests cover the answers that belong to each governor
 * and the state that must survive saving and reloading.
 */
using System.Reflection;
using static com.vantorstudios.foundation.MetaVariables;
using static vantor.game.BaseGameDecisions;

namespace Tarsovin.Game.Tests;

/// <summary>
/// Runs each script in the first of these worlds that registers it. All scripts must be run, except for those that need
/// a match.
/// </summary>
public class EveryScriptTests
{
    /// <summary>Enough attempts for both results of an option's random effects.</summary>
    const int TriesOfAnOption = 8;

    /// <summary>
    /// The main test reads only the values; the keys are labels. A new world is needed when a
    /// script is registered only on a certain map or with a certain partner, difficulty or
    /// campaign.
    /// </summary>
    static readonly Dictionary<string, (Launcher Map, Action<LaunchData> Configure)> Worlds = new()
    {
        ["plain"] = (Launcher.FloodPlains, _ => { }),
        ["dam"] = (Launcher.AzureDam, _ => { }),
        ["opium"] = (Launcher.OpiumTrail, _ => { }),
        ["oil"] = (Launcher.BlackGold, _ => { }),
        ["experts"] = (Launcher.FloodPlains, launch => launch.partner = Partner.DevelopmentDirector),
        ["mega brutal"] = (Launcher.FloodPlains, launch => launch.difficulty = 3),
        ["campaign reward"] = (Launcher.FloodPlains, launch => launch.campaign = NewCampaign()),
        ["campaign cholera"] = (Launcher.FloodPlains, CampaignFacing(Campaign.EventNarrative.CHOLERA)),
        ["campaign jobs"] = (Launcher.FloodPlains, CampaignFacing(Campaign.EventNarrative.JOBS)),
        ["campaign phones"] = (Launcher.FloodPlains, CampaignFacing(Campaign.EventNarrative.TELECOMS)),
        ["campaign aid"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.CAREPACKAGE)),
        ["campaign grant"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.GRANT)),
        ["campaign refugees"] = (Launcher.FloodPlains, CampaignOffering(Campaign.DecisionNarrative.REFUGEES)),
    };

    /// <summary>Prepares what a decision needs besides money and a zone. Returns the decision's context.</summary>
    static readonly Dictionary<string, Func<TestGame, object?>> Contexts = new()
    {
        ["int_soldier_withdraw"] = game =>
        {
            // The decisions of a world are played in the same game, so a flag that an earlier one
            // may have changed is set again here. The deployed soldier becomes the context of the
            // decision.
            game.Global.peace_complete = false;
            return game.Deploy<IntSoldier>();
        },
        ["warlord_soldier_withdraw"] = game => game.Deploy<NatSoldier>(),
        ["iraq_military_resources"] = Given(game => game.Global.total_int_soldiers = 3),
        ["field_ambushes"] = Given(game =>
            Array.ForEach(game.World.zones, zone => zone.simulation.num_int_soldiers = 1)
        ),
        ["convoy_damage"] = Given(game => game.Global.lip_num_needing_convoy = 1),
        ["oil_equipment_damaged"] = Given(game =>
            game.Decisions.Find("oil_equipment_damaged")?.optionsChosen["investigate"] = 0
        ),
        ["tunnel_bunker_buster"] = Given(game =>
        {
            // Both conditions are set up: a tunnel in the home zone to aim at, and the flag for
            // the bunker buster.
            game.Home.SpawnGenericBuilding(GenericBuildingToken.Type.Tunnel);
            game.Global.bunker_buster_1 = true;
        }),
        ["taliban_contact"] = Given(game => game.Global.taliban_negotiation_started = false),
        ["diplomacy_foreign_rival"] = Given(game => game.Global.peace_complete = false),
        ["democracy_begin"] = Given(game => game.Global.peace_complete = false),
        ["embassy_evacuation"] = Given(game => game.Global.embassy_evacuation_timer = 1),
        ["auto_fort_placement"] = Given(game => game.Home.tokens.GetToken<Fort>()?.Destroy()),
    };

    /// <summary>Prepares the world so that an event has something to report.</summary>
    static readonly Dictionary<string, Action<TestGame, BaseGameEvents.Bundle>> Occasions = new()
    {
        ["civilian_mutation"] = (game, _) => game.World.techs.lookup["services_discussions"].is_applied = true,
        ["inactive_soldier"] = (game, _) => game.Deploy<NatSoldier>(),
        ["soldier_lose_streak"] = (game, _) => game.Home.tags.Add("town"),
        ["children_trapped_in_cave"] = (game, script) => script.context = game.Home.SpawnCave(),
        ["hq_journalist_story"] = (game, _) => game.Global.num_zone_rebel_control = 5,
        ["initiative_progress_report"] = (game, _) =>
        {
            // The report needs an initiative that has a progress title and is under way, so the
            // first one with such a title is set to 3 of 4 actions completed.
            var reporting = game.World.techs.lookup.Values.First(tech =>
                !string.IsNullOrEmpty(tech.event_progress_title)
            );
            (reporting.num_actions_completed, reporting.num_actions_available) = (3, 4);
        },
    };

    /// <summary>Events that do not have to show a popup.</summary>
    static readonly string[] Silent =
    [
        "spawn_convoy",
        "unmet_concern_rebel_spawn",
        "eruption_zone_pick_zone",
        "governor_welcome_event",
        "morbalt_release_date",
        "immortal_fortress_rebel_auth_rampup",
        "embassy_ramping_insurgency",
        "red_route_send_1",
    ];

    /// <summary>
    /// The main test expects exactly these names to be left over. It fails if another script is
    /// never registered in any world, and also if one of these does get played. The range adds
    /// taliban_peace_issue_1_coop up to taliban_peace_issue_5_coop.
    /// </summary>
    static readonly string[] OnlyInAMatch =
    [
        "taliban_contact_coop",
        .. Enumerable.Range(1, 5).Select(issue => $"taliban_peace_issue_{issue}_coop"),
        "taliban_peace_final_coop",
        "taliban_coming_soon_coop",
        "taliban_forces_spotted_versus",
        "insurgent_surge_start",
        "insurgent_surge_end",
    ];

    /// <summary>Events whose trigger has no zone.</summary>
    static readonly string[] TriggeredFromNowhere =
    [
        "opium_rumours",
        "attachment_tip",
        "active_ability_prompt",
        "hq_journalist_story",
        "womens_rights_failstate",
        "refugee_resettlement_failstate",
    ];

    /// <summary>
    /// Add returns false for a name already present, so the set both filters out scripts played in
    /// an earlier world and records new ones. The test framework creates a new instance for each
    /// test case, so it starts empty.
    /// </summary>
    readonly HashSet<string> played = [];
    /// <summary>
    /// The Check methods add to this list instead of failing at once, so one run reports all the
    /// broken texts and pictures. A test that uses them must assert on the list itself.
    /// </summary>
    readonly List<string> faults = [];

    [Fact]
    public void Every_option_and_every_event_works_and_all_texts_are_complete()
    {
        foreach (var (map, configure) in Worlds.Values)
        {
            using var game = TestGame.Start(map, seed: 7, configure).WithClockStopped();
            App.sharedSettings.tipTier = 0;
            // Matches only a world that has a campaign with neither narrative enabled. Without a
            // campaign the pattern does not match, so EventsAfterAWonMap can rely on there being
            // one.
            if (
                game.World.launchdata.campaign is
                {
                    d_narrative_enabled: Campaign.DecisionNarrative.NONE,
                    e_narrative_enabled: Campaign.EventNarrative.NONE
                }
            )
                FireNewEvents(game, EventsAfterAWonMap(game));

            FireNewEvents(game, game.World.gameEvents);
            TakeNewDecisions(game);
            // The scenarios' events are loaded once, in the first world. This marker shares the
            // set with the script names but does no harm there, since the set is only subtracted
            // from the names found by reflection.
            if (played.Add("official scenarios"))
                foreach (var scenario in Enum.GetValues<OfficialScenario>())
                    FireNewEvents(game, game.EventsOf(scenario));
            // Checked once per world, after its scripts have run, so a failure here can come from
            // any script played in this world.
            AssertEveryPauseIsGivenBack(game);
            faults.AddRange(
                TextWatch.KeysWithoutRows().Concat(TextWatch.RawArguments()).Select(text => $"Not translated: {text}")
            );
        }

        // An option is tried several times and can report the same fault each time, hence
        // Distinct.
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));
        // Compares the scripts declared in code with those played, so a newly written script is
        // covered without being listed here.
        Assert.Equal(
            OnlyInAMatch.Order(),
            ScriptsOf<GameDecisions>().Concat(ScriptsOf<GameEvents>()).Except(played).Order()
        );
    }

    [Theory]
    [InlineData("Warlord", "opium_soldier_using_opium", "ignore")]
    [InlineData("CivilServant", "opium_international_pressure", "defend")]
    [InlineData("Smuggler", "opium_smugglers", "cut_deal")]
    [InlineData("TankCommander", "opium_kingpin", "show_trial")]
    [InlineData("Banker", "opium_bank_facilitating_trade", "report")]
    [InlineData("General", "opium_farmers_under_threat", "protect")]
    [InlineData("Economist", "opium_normal_farmers_struggling", "subsidise")]
    [InlineData("DevelopmentDirector", "opium_demand_compensation", "expand_support")]
    public void Each_governor_has_an_answer_of_their_own_and_all_but_the_Civil_Servant_are_welcomed(
        string name,
        string decision,
        string option
    )
    {
        // The governors are static fields of Partner. A misspelled name gives null, which IsType
        // rejects before a game is started.
        var governor = Assert.IsType<Partner>(typeof(Partner).GetField(name)?.GetValue(null));
        using var game = TestGame
            .Start(Launcher.OpiumTrail, seed: 7, launch => launch.partner = governor)
            .WithClockStopped();
        var question = game.Ask(decision);

        game.Fire("governor_welcome_event");
        game.Decisions.MakeDecision(question, question.Option(option));

        // The governor's own answer adds exactly one result with this ident to those of the
        // decision.
        var bonus = Assert.Single(question.results, result => result.ident == "special");
        CheckText(decision, bonus.title, bonus.body);
        CheckPicture(decision, bonus.cornerImage);
        // The welcome event was fired above for each governor, but for the Civil Servant it must
        // not show a popup.
        Assert.Equal(governor == Partner.CivilServant ? 0 : 1, game.Popups.Length);
        CheckPopups(game, "governor_welcome_event");
        // Needed because the checks above only record what they find.
        Assert.Empty(faults);
    }

    [Theory]
    [MemberData(nameof(TestGame.Governors), MemberType = typeof(TestGame))]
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
        // Values other than the defaults are set before saving; otherwise a field that is not
        // saved could come back equal by chance.
        game.Home.simulation.num_int_soldiers = 1;
        game.Home.simulation.airstrike_collateral_hit = 1;
        game.Answer("diplomacy_foreign_rival", "public_accusation");
        // Moving engagedtime back by 3 makes these decisions differ from newly engaged ones, so
        // the save has to keep their age as well as their presence.
        foreach (
            var ident in (string[])
                ["nat_soldier_deserting", "field_ambushes", "soldier_frisking", "airstrike_collateral_damage"]
        )
            game.Ask(ident).engagedtime -= 3;
        // Taken before saving, so that a change caused by the save itself would also show up as a
        // difference.
        var before = Snapshot(game);

        game.QuickSave();

        Assert.Equal(before, Snapshot(game.Reload()));
    }

    /// <summary>
    /// Describes the state as lines of text, so a failed comparison shows which value differs.
    /// Order counts too: the open decisions must come back in the same sequence. A value that
    /// should survive a save is only covered once it has a line here.
    /// </summary>
    static string[] Snapshot(TestGame game) =>
        [
            .. game.Decisions.engaged.Select(open =>
                $"{open.decision.ident} in {open.zone?.ident}, {open.timeleft} turns, {open.options.Count} options"
            ),
            .. game.Decisions.decisions.Select(script =>
                $"{script.ident} {script.numfired} {script.numchosen} {script.optionsChosen.Sum()}"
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

    /// <summary>
    /// Adapts a preparation that yields no context to the signature of the table. The null it
    /// returns is passed on as the decision's context.
    /// </summary>
    static Func<TestGame, object?> Given(Action<TestGame> circumstance) =>
        game =>
        {
            circumstance(game);
            return null;
        };

    /// <summary>
    /// A script is a non-public instance method that carries BaseAttribute or an attribute derived
    /// from it, and its method name is its ident. That is why these names can be compared directly
    /// with the played ones.
    /// </summary>
    static IEnumerable<string> ScriptsOf<TEngine>() =>
        typeof(TEngine)
            .GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
            .Where(method => method.IsDefined(typeof(CoreEventSystem.BaseAttribute)))
            .Select(method => method.Name);

    /// <summary>
    /// Both narratives start disabled, so that a caller can enable just the one it wants to test.
    /// Their map is set to the campaign's current map number, so that an enabled one applies to the
    /// map being played.
    /// </summary>
    static Campaign NewCampaign()
    {
        var campaign = new Campaign("campaign.save", difficulty: 1);
        campaign.GenerateGauntlets(Campaign.PresetSheet);
        campaign.d_narrative_enabled = Campaign.DecisionNarrative.NONE;
        campaign.e_narrative_enabled = Campaign.EventNarrative.NONE;
        campaign.d_narrative_map = campaign.e_narrative_map = campaign.GetMapNumber();
        return campaign;
    }

    /// <summary>
    /// The assignment inside the parentheses yields the new campaign, whose offer is then set. The
    /// campaign is created when the world is launched, so no two games share one.
    /// </summary>
    static Action<LaunchData> CampaignOffering(Campaign.DecisionNarrative offer) =>
        launch => (launch.campaign = NewCampaign()).d_narrative_enabled = offer;

    static Action<LaunchData> CampaignFacing(Campaign.EventNarrative crisis) =>
        launch => (launch.campaign = NewCampaign()).e_narrative_enabled = crisis;

    /// <summary>The events of a campaign in which another map has just been won.</summary>
    static GameEvents EventsAfterAWonMap(TestGame game)
    {
        // The last gauntlet is marked as won before the new engine loads its events, because
        // loading decides which events are registered.
        var won = Assert.IsType<Campaign>(game.World.launchdata.campaign).gauntlets[^1];
        (won.completed, won.scoreCard) = (true, new ScoreCard(gameWin: true, game.Global, game.World));
        var engine = new GameEvents(game.World);
        engine.LoadEvents(null);
        return engine;
    }

    void FireNewEvents(TestGame game, GameEvents engine)
    {
        // The filter runs as the loop advances, so a script is marked as played immediately before
        // it is fired.
        foreach (var script in engine.lookup.Values.Where(script => played.Add(script.ident)))
        {
            // Must come before hasZone is worked out, because an occasion can set the context. The
            // cave spawned for children_trapped_in_cave is what gives that event a zone.
            Occasions.GetValueOrDefault(script.ident)?.Invoke(game, script);
            bool hasZone =
                script.hasLocal
                || script.context != null
                || (script.hasTrigger && !TriggeredFromNowhere.Contains(script.ident));

            // An event without a local condition, context or suitable trigger gets null instead of
            // a zone, so its text must not depend on one.
            engine.Fire(script, hasZone ? game.Home : null);

            if (game.Popups.Length == 0 && !Silent.Contains(script.ident))
                faults.Add($"{script.ident} showed nothing");
            CheckPopups(game, script.ident);
            // A collapsing dam ends the game. Continue, because there are more events to test.
            game.World.playerScoreCard = null;
            // Leaves no popup behind; otherwise the next event could show nothing and still pass
            // the check above.
            game.DismissPopups();
        }
    }

    void TakeNewDecisions(TestGame game)
    {
        // ToArray fixes the list, and marks all its decisions as played, before the first one is
        // taken and can affect the game.
        foreach (var decision in game.Decisions.decisions.Where(script => played.Add(script.ident)).ToArray())
        {
            int options = TakeOption(game, decision, 0);
            // The first call has already tried option 0 and returned the number of options, so
            // counting starts at 1. With 3 options, i runs from 1 to 23 and the remainder cycles
            // through 1, 2, 0, which gives each option 8 attempts in total.
            for (int i = 1; i < options * TriesOfAnOption; i++)
                TakeOption(game, decision, i % options);
            game.PlayFrames(2);
        }
    }

    /// <summary>
    /// Shows the decision again and selects an option, even if it is locked. Returns the number of options.
    /// </summary>
    int TakeOption(TestGame game, Decision decision, int index)
    {
        var engine = game.Decisions;
        (game.Global.dollar_currency, game.Global.universal_justice) = (500, true);
        game.World.launchdata.campaign?.d_narrative_size = 2;
        // Prepared before ZoneFor looks for a place, because the preparation can be what makes a
        // zone meet the local condition. For field_ambushes it puts a soldier into each zone.
        var context = Contexts.GetValueOrDefault(decision.ident)?.Invoke(game);
        var question = new EngagedDecision(decision, ZoneFor(game, decision), context);

        engine.Engage(question);
        // False means that the engine dropped the decision instead of keeping it open, so there
        // would be nothing to answer.
        Assert.True(engine.ProcessEngaged(question), $"{decision.ident} did not stay on the map");
        // Options are found by their order value, not by their position in the list. Single throws
        // if the value is missing or used twice.
        var option = question.options.Single(one => one.order == index);
        int options = question.options.Count;
        string name = $"{decision.ident} / {option.ident}";
        Assert.InRange(options, 2, 3);
        CheckPicture(name, question.image);
        CheckText(name, question.title, question.description, option.title, string.Concat(option.flavours));
        // The locked texts are only required while the option is locked.
        if (option.isLocked)
            CheckText(name, option.lockedTitle, option.lockedMessage);

        // Puts the game into the pause of an overdue decision. Answering must lift it again, or
        // the count checked at the end of the world is not 0.
        engine.ApplyForcePause(question, true);
        engine.MakeDecision(question, option);

        foreach (var result in question.results)
        {
            // A result with this ident means that the chosen option led to no real outcome.
            if (result.ident == "error")
                faults.Add($"{name} has no outcome");
            CheckText(name, result.title, result.body);
        }
        return options;
    }

    // The engine passes no zone to a decision without a local condition. But code that forces a decision does. This
    // happens to those with a maxfire of 0, which the engine never chooses, and to the one about a lost national unit.
    static ZoneController? ZoneFor(TestGame game, Decision decision)
    {
        // Prefers a zone that really meets the condition. The home zone is the fallback, so that
        // the decision is still played when no zone does.
        if (decision.hasLocal)
            return game.World.zones.FirstOrDefault(place => game.Decisions.meetsLocalCondition(decision, place))
                ?? game.Home;
        return decision.meta.maxfire == 0 || decision.ident == "nat_soldier_down" ? game.Home : null;
    }

    void CheckPopups(TestGame game, string script)
    {
        foreach (var shown in game.Popups)
        {
            CheckText(script, shown.title, shown.body);
            CheckPicture(script, shown.image);
        }
    }

    void CheckPicture(string script, string? path)
    {
        // A missing path is a fault just like a path without a picture.
        if (path == null || !Resources.Has<Picture>(path))
            faults.Add($"{script}: no picture '{path}'");
    }

    void CheckText(string script, params string?[] texts)
    {
        // Traces of a text that was not filled in or of a number that could not be calculated.
        // "Gain {0}" is reported because of its brace, and a division by zero shows up as "NaN" or
        // "∞".
        string[] unfilled = ["{", "N/A", "NaN", "∞", "Infinity", "(null)"];
        // The check for null or blank comes first, so Contains is never called on a null text.
        foreach (var text in texts.Where(text => string.IsNullOrWhiteSpace(text) || unfilled.Any(text.Contains)))
            faults.Add($"{script}: \"{text}\"");
    }

    static void AssertEveryPauseIsGivenBack(TestGame game)
    {
        // Popups hold the dialog state while they are open, so they are dismissed first. Any count
        // left after that was taken by a script and not released.
        game.DismissPopups();
        Assert.Equal(0, GlobalState.ForcedPause.Count());
        Assert.Equal(0, GlobalState.IsDialogShown.Count());
        Assert.Equal(0, GlobalState.LimitedInteraction.Count());
    }
}
