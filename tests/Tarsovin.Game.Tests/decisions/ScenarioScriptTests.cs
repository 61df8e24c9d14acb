/*
 * Checks that event and decision scripts written in Lua inside a JSON file are loaded, run and
 * contained when they fail. The tests put the JSON into the data folder with Write, hand it to the
 * event and decision engines either directly or through a Scenario with a checksum, and then
 * advance the game. Errors that a test provokes are announced with ExpectError before the scripts
 * run. State such as dollar_currency, the event counts and the popup then shows which outcomes
 * took effect.
 */
namespace Tarsovin.Game.Tests;

public class ScenarioScriptTests
{
    /// <summary>
    /// A constant, because InlineData below accepts only constant arguments. Events and decisions
    /// share one document, so the same file can be given to both loaders.
    /// </summary>
    const string Scripts = """
        {
          "events": [
            { "name": "runaway", "recent_event_and_dec_counter": 0, "global": "while true do end", "outcome": "" },
            { "name": "waiting", "recent_event_and_dec_counter": 0, "trigger": "", "global": "return true", "outcome": "" },
            { "name": "thief", "recent_event_and_dec_counter": 0, "global": "return true", "outcome": "world:QuickSave()" },
            { "name": "builder", "recent_event_and_dec_counter": 0, "global": "return true", "outcome": "global:Setup(global, world, 5)" },
            { "name": "windfall", "recent_event_and_dec_counter": 0, "local": "return zone.simulation.has_militairy_hq",
              "outcome": "global.dollar_currency = 70 ShowDialog(Text('Gift for {zone}'), EventDescription('${0}', 70), 'news', zone)" }
          ],
          "decisions": [
            { "name": "toll", "global": "return false", "icon": "news",
              "title": "DecisionTitle('A toll')", "description": "DecisionDescription('Pay it?')",
              "options": [
                { "title": "OptionTitle('Pay')", "description": "Flavour('{0}', random(1, 10, 60)[1])",
                  "outcome": "global.dollar_currency = 100 - random(1, 10, 60)[1] ResultGood('Paid', 'The road is open.')" },
                { "title": "OptionTitle(missing.field)" },
                { }
              ] }
          ]
        }
        """;

    [Fact]
    public void A_scenarios_scripts_run_and_its_bad_ones_do_not_stop_the_game()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).WithClockStopped();
        string file = Write("scripts.json", Scripts);
        game.World.gameEvents.EventFromJson(file);
        game.Decisions.DecisionFromJson(file);
        // The local script of windfall tests this flag, so the event can fire for the home zone.
        game.Home.simulation.has_militairy_hq = true;
        game.ExpectError("instruction budget");
        game.ExpectError("QuickSave");
        game.ExpectError("there is no global.Setup");
        game.ExpectError("attempt to index a nil value");
        game.ExpectError("decision ReloadFlavours()");

        // Watching starts after loading, so the log holds only what follows. Two rounds are
        // simulated, yet the endless script of runaway may be reported only once.
        using var log = new LogWatch();
        game.World.gameEvents.SimulateQ1(game.Global, game.World);
        game.World.gameEvents.SimulateQ1(game.Global, game.World);
        Assert.Single(log.Errors, line => line.Contains("scripts.json, runaway, global: "));
        var popup = game.World.gameView.eventPopup;
        // The global script of waiting returns true, so it is the empty trigger that keeps the
        // event from firing.
        Assert.Equal(0, game.World.gameEvents.EventCount("waiting"));
        Assert.Equal(70, game.Global.dollar_currency);
        // The dialog may still be queued or already be on show, so both places are searched. There
        // may be no current bundle, hence the null check.
        Assert.Contains(
            popup.queue.Append(popup.currentBundle),
            shown => shown?.body == "$70" && shown.zone == game.Home
        );

        var toll = game.Ask("toll");
        // Of the three options only the first remains: the title of the second indexes a nil value
        // and the third is empty.
        var pay = Assert.Single(toll.options);
        int shownPrice = int.Parse(pay.flavours[0]);
        Assert.True(game.Decisions.TryDecide(toll, pay));
        // The description and the outcome each call random(1, 10, 60), and both must get the same
        // number, or the price paid would differ from the price shown. A shown price of 25 leaves
        // 100 - 25 = 75; the 70 from windfall is overwritten, not added to.
        Assert.Equal(100 - shownPrice, game.Global.dollar_currency);
    }

    [Fact]
    public void A_scenario_continues_despite_scripts_that_never_end_or_try_to_open_files()
    {
        const string scripts = """
            {
              "events": [
                { "name": "runaway", "reset_event_counter": false, "global": "return true", "outcome": "while true do end" },
                { "name": "burglar", "reset_event_counter": false, "global": "return true", "outcome": "io.open('loot.txt', 'w')" },
                { "name": "census", "reset_event_counter": false, "global": "return global.gameturn >= 3",
                  "outcome": "ShowDialog('Census', 'The clerks are out.', 'news')" }
              ],
              "decisions": [
                { "name": "toll", "local": "return zone.simulation.has_militairy_hq", "icon": "news", "deadline": 2,
                  "recent_event_and_dec_counter": 0,
                  "title": "DecisionTitle('A toll in {zone}')", "description": "DecisionDescription('Levy it?')",
                  "options": [ { "title": "OptionTitle('Levy')",
                                 "outcome": "global.dollar_currency = 500 ResultGood('Levied', 'The carts pay.')" } ] }
              ]
            }
            """;
        using var game = TestGame
            .Boot(seed: 7)
            .ExpectError("instruction budget")
            .ExpectError("attempt to index a nil value");
        Write("scenario/scripts.json", scripts);
        var scenario = Scenario.CreateNew("scenario", root: Application.DataFolder);
        // The checksum is taken from the very text that was written, so the file counts as
        // unaltered. One path object serves both events and decisions.
        scenario.events = scenario.decisions = new SCPath
        {
            filename = "/scripts.json",
            hash = Scenario.ComputeChecksum(scripts),
        };

        game.Launch(new LaunchData(scenario) { partner = Partner.Default }).Driver.PlaceHeadquarters();
        game.PlayTurns(8);

        // The condition of census holds from turn 3 onwards, yet the event must be counted once in
        // the eight turns.
        Assert.Equal(1, game.World.gameEvents.EventCount("census"));
        // No line of this test answers the toll, so its only option has to be taken while the
        // turns are played.
        Assert.Equal(1, game.Decisions.DecisionOption("toll"));
        // The outcome sets 500, and the margin of 20 leaves room for what the other turns add or
        // take.
        Assert.InRange(game.Global.dollar_currency, 480, 520);
        // A relative path resolves against the working directory, so that is where the file is
        // looked for. The script already fails on io, which is nil for it.
        Assert.False(File.Exists("loot.txt"));
    }

    [Fact]
    public void In_the_sample_scenario_villages_run_out_of_water_until_its_initiative_is_funded()
    {
        using var game = TestGame.Boot(seed: 7);
        game.Launch(new LaunchData(AutomaticGame.LoadScenario(ScenarioFolder.Sample))).Driver.PlaceHeadquarters();
        game.World.simulation.invasion_shock = 1000;
        game.PlayTurns(60);
        Assert.Equal(1, game.World.gameEvents.EventCount("river_falls"));
        Assert.InRange(game.World.gameEvents.EventCount("village_runs_dry"), 1, 2);
        Assert.InRange(game.Decisions.NumFired("water_trucks"), 1, 2);

        // The number reached so far may be 1 or 2, so it is kept for comparison: after the pumps
        // are applied, forty more turns must not raise it.
        int dry = game.World.gameEvents.EventCount("village_runs_dry");
        game.World.techs.lookup["deep_pumps"].Apply(game.Global, game.World, 1);
        game.PlayTurns(40);
        Assert.Equal(1, game.World.gameEvents.EventCount("pumps_work"));
        Assert.Equal(dry, game.World.gameEvents.EventCount("village_runs_dry"));
    }

    /// <summary>
    /// The file holds text, while the checksum is computed from signed, so the two differ only in
    /// the second case. In the third and fourth cases the checksum matches, which leaves the
    /// location or the syntax as the reason for refusal.
    /// </summary>
    [Theory]
    [InlineData("/scripts.json", Scripts, Scripts, null)]
    [InlineData("/scripts.json", Scripts, "altered", "ignoring file: Untitled Scenario, scripts.json")]
    [InlineData("/../outside.json", Scripts, Scripts, "outside the scenario's folder")]
    [InlineData("/scripts.json", "{ not json", "{ not json", "Could not read script file")]
    public void Only_a_valid_script_file_in_the_scenarios_folder_is_loaded(
        string name,
        string text,
        string signed,
        string? error
    )
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        Write($"scenario{name}", text);
        var scenario = Scenario.CreateNew("scenario", root: Application.DataFolder);
        scenario.decisions = new SCPath { filename = name, hash = Scenario.ComputeChecksum(signed) };
        if (error != null)
            game.ExpectError(error);

        var engine = new GameDecisions(game.World);
        engine.LoadDecisions(scenario);

        Assert.Equal(error == null, engine.Find("toll") != null);
        // This decision is not in the script file, so finding it shows that a refused file leaves
        // the other decisions in place.
        Assert.NotNull(engine.Find("taliban_contact"));
    }

    /// <summary>
    /// Writes a file below the data folder and returns its path. The scenario folder is created
    /// even for names outside it, because a path such as scenario/../outside.json needs it to exist
    /// on some systems. The name must not begin with a slash, or Path.Combine would drop the data
    /// folder.
    /// </summary>
    static string Write(string name, string text)
    {
        Directory.CreateDirectory(Path.Combine(Application.DataFolder, "scenario"));
        string path = Path.Combine(Application.DataFolder, name);
        File.WriteAllText(path, text);
        return path;
    }
}
