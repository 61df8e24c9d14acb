/*
 * Runs ScenarioBuilder on a scenario folder as its author would, and checks the messages, the
 * files that it writes and the clean-up after corrections. Every test case starts from a fresh
 * copy of the sample scenario in a temporary folder, changes some files and calls BuildAndCheck,
 * which returns a list of complaints that is empty for a sound scenario. The sample itself must
 * therefore stay free of faults, and its contents, such as the picture drought.jpg, are part of
 * what the tests rely on. Only the last test boots the game, to load the result as the game does.
 */
using System.Text;
using System.Threading.Tasks;
using vantor.game;

namespace Tarsovin.Tools.Tests;

public sealed class ScenarioBuilderTests : IDisposable
{
    /// <summary>
    /// The scenario is one level below the temporary directory, which has a unique name, so that
    /// cases do not disturb each other.
    /// </summary>
    readonly string folder = Path.Combine(Directory.CreateTempSubdirectory("author").FullName, "draft");

    public ScenarioBuilderTests()
    {
        EngineLog.PrintFrom = null;
        ScenarioFolder.CopySample(folder);
    }

    /// <summary>
    /// Deletes the parent of the scenario folder, or an empty temporary directory would remain
    /// after every case.
    /// </summary>
    public void Dispose() => Directory.Delete(Path.GetDirectoryName(folder) ?? "", recursive: true);

    /// <summary>
    /// Each case replaces one whole file of the sample, or adds it, and leaves the rest alone. A
    /// trigger that is empty still counts as given: it is reported as unknown even beside a valid
    /// 'local', while an event without any of 'global', 'local' and a trigger gets a different
    /// message.
    /// </summary>
    [Theory]
    [InlineData("meta.json", "{ 'title': ", "meta.json has a mistake in line 1")]
    [InlineData("meta.json", "{ 'titel': 'Rain' }", "meta.json: there is no setting 'titel'.")]
    [InlineData("meta.json", "{ 'category': 99 }", "meta.json: 'category' cannot be 99; the game takes 0.")]
    [InlineData("meta.json", "{ 'category': null }", "meta.json: 'category' cannot be null; the game takes 0.")]
    [InlineData("events.json", "\n", "events.json: the file is empty.")]
    [InlineData("meta.json", "{ 'preview': 'lost.png' }", "meta.json: there is no picture 'lost.png'.")]
    [InlineData("images/drought.jpg", "no picture", "meta.json: 'drought.jpg' is no PNG or JPEG")]
    [InlineData(
        "changes.txt",
        "[initiatives]\ncisterns:\n  dolar_cost 3",
        "changes.txt: names the unknown column 'dolar_cost'"
    )]
    [InlineData(
        "changes.txt",
        "[initiatives]\ncisterns:\n  required_initiatives_and wels",
        "changes.txt: initiative cisterns: names the unknown initiative 'wels'"
    )]
    [InlineData(
        "events.json",
        "{ 'events': [{ 'name': 'flood', 'trigger': 'cave_clear', 'outcome': '' }] }",
        "events.json, flood: there is no trigger 'cave_clear'."
    )]
    [InlineData(
        "events.json",
        "{ 'events': [{ 'name': 'flood', 'trigger': '', 'local': 'return true', 'outcome': '' }] }",
        "events.json, flood: there is no trigger ''."
    )]
    [InlineData(
        "events.json",
        "{ 'events': [{ 'name': 'flood', 'global': 'return world:FindZone(\\'Gulnar\\') == nil', 'outcome': '' }] }",
        "events.json: there is no zone 'Gulnar'."
    )]
    [InlineData(
        "military.json",
        "{ 'rebel_flee_kill': true }",
        "military.json counts only with \"hasMilitaryLab\": true"
    )]
    [InlineData("insurgent.json", "{ 'kill_player': true }", "'kill_player' counts only with \"variableLevel\": 1")]
    [InlineData("overview.json", "{ 'scenario_map_selection': 9 }", "'scenario_map_selection' cannot be 9")]
    [InlineData("changes.txt", "[initiative]\ncisterns:", "changes.txt: 'cisterns' must be under [initiatives]")]
    [InlineData(
        "changes.txt",
        "[initiatives]\ncisterns:\n  name=Rain",
        "'cisterns': separate the column and its value"
    )]
    [InlineData("changes.txt", "  name Rain", "changes.txt: 'name Rain' has no colon")]
    [InlineData("changes.txt", "[actions]\nvillage_wells:", "changes.txt: 'village_wells' must be 'new'")]
    [InlineData(
        "changes.txt",
        "[actions]\nbarrels: like village_wells\n  parent_tech wels",
        "changes.txt: action barrels: names the unknown initiative 'wels'"
    )]
    [InlineData(
        "changes.txt",
        "[initiatives]\ncisterns:\n  dollar_cost_to_do nine",
        "changes.txt: 'cisterns': dollar_cost_to_do cannot be 'nine'."
    )]
    [InlineData(
        "changes.txt",
        "[initiatives]\ncisterns:\n  dollar_cost_to_do 5e6",
        "changes.txt: 'cisterns': dollar_cost_to_do cannot be '5e6'."
    )]
    [InlineData(
        "changes.txt",
        "[initiatives]\ncisterns:\n  tech_icon techicons/civilian_wheels",
        "changes.txt: there is no picture 'techicons/civilian_wheels'."
    )]
    [InlineData(
        "changes.txt",
        "[initiatives]\ncisterns:\n  partner WARLOD",
        "initiative cisterns: names the unknown governor 'WARLOD'"
    )]
    [InlineData("changes.txt", "[initiatives]\nwells: removed", "changes.txt: There is no row 'wells'.")]
    [InlineData(
        "changes.txt",
        "[initiatives]\ncisterns:\n  grid_location 0",
        "changes.txt: initiative cisterns: does not sit beside water_supplies"
    )]
    [InlineData("events.json", "{ 'events': [ }", "events.json has a mistake in line 1")]
    [InlineData("events.json", "{ 'events': [ 5 ] }", "events.json: 'events")]
    [InlineData("events.json", "[]", "events.json must be an object")]
    [InlineData("events.json", "{ 'events': [{ 'name': 'flood' }] }", "events.json, flood: needs 'global', 'local' or")]
    [InlineData(
        "events.json",
        "{ 'events': [{ 'name': 'flood', 'local': 'return true' }, { 'name': 'flood', 'local': 'return true' }] }",
        "events.json, flood: 2 scripts have this name."
    )]
    [InlineData(
        "decisions.json",
        "{ 'decisions': [{ 'name': 'toll', 'local': 'return true' }] }",
        "decisions.json, toll: has no options."
    )]
    [InlineData(
        "decisions.json",
        "{ 'decisions': [{ 'name': 'toll', 'options': [{ 'title': 'a' }, { 'title': 'b' }, { 'title': 'c' }, { 'title': 'd' }] }] }",
        "decisions.json, toll: has 4 options; the game shows three."
    )]
    [InlineData(
        "decisions.json",
        "{ 'decisions': [{ 'name': 'toll', 'title': 'DecisionTitle(1)', 'options': [{ 'title': 'OptionTitle(2)' }] }] }",
        "decisions.json, toll: needs 'title' and 'description'."
    )]
    [InlineData("region.json", "{ 'num_caves_start': 1, 'num_caves_start': 2 }", "region.json")]
    [InlineData("events.json", "{ 'events': [{ 'nmae': 'flood' }] }", "events.json: there is no setting 'nmae'.")]
    [InlineData(
        "events.json",
        "{ 'events': [{ 'name': 'flood', 'global': 'global.gameturn > 3', 'outcome': '' }] }",
        "events.json, flood: a condition must 'return' its answer"
    )]
    [InlineData(
        "events.json",
        "{ 'events': [{ 'name': 'flood', 'global': 'return false', 'outcome': 'ShowDialgo()' }] }",
        "events.json, flood, outcome: there is no ShowDialgo"
    )]
    [InlineData(
        "decisions.json",
        "{ 'decisions': [{ 'name': 'toll', 'global': 'return false', 'title': 'DecisionTitle(1)', 'icon': 'news', "
            + "'description': 'DecisionDescription(2)', 'options': [{ 'title': 'OptionTitle(3)', 'outcome': 'x = global.dollars' }] }] }",
        "decisions.json, toll, option outcome: there is no global.dollars"
    )]
    public void The_scenario_check_reports_problems_that_players_would_notice(
        string file,
        string text,
        string complaint
    )
    {
        // The cases use single quotes for legibility, and these become double quotes in the file.
        // A name in a script therefore needs a backslash: \'Gulnar\' turns into \"Gulnar\", which
        // JSON reads as a quoted string within the script. The expected complaints are not
        // converted, because the messages themselves use single quotes.
        File.WriteAllText(Path.Combine(folder, file), text.Replace('\'', '"'));
        Assert.Contains(new ScenarioBuilder(folder).BuildAndCheck(), fault => fault.Contains(complaint));
    }

    [Theory]
    [InlineData("region.json", "{ 'initial_rebel_zones': 25 }", "No zone is left for the headquarters.")]
    [InlineData(
        "region.json",
        "{ 'num_forts_start': 200000 }",
        "region.json: 'num_forts_start' cannot be 200000; the game takes 30."
    )]
    [InlineData("region.json", "{ 'initial_gov_zones': 25 }", "'initial_gov_zones' in region.json")]
    [InlineData("civilian.json", "{ 'starting_authority': 0 }", "'starting_authority' in civilian.json")]
    [InlineData("military.json", "{ 'fort_hq_max_health': 0 }", "'fort_hq_max_health' in military.json")]
    public void The_scenario_check_reports_settings_that_the_game_cannot_use(string file, string text, string complaint)
    {
        // A settings file counts only if meta.json switches it on. Without these flags, the check
        // would complain about the missing flag and not about the value under test.
        File.WriteAllText(
            Path.Combine(folder, "meta.json"),
            """{ "hasRegionLab": true, "hasCivilianLab": true, "hasMilitaryLab": true, "hasInsurgentLab": true, "hasInitiativeLab": true }"""
        );
        File.WriteAllText(Path.Combine(folder, file), text.Replace('\'', '"'));
        // Exactly one complaint may come, so a bad value must not cause further ones.
        Assert.Contains(complaint, Assert.Single(new ScenarioBuilder(folder).BuildAndCheck()));
    }

    [Theory]
    [InlineData("latin1", 2)]
    [InlineData("utf-16", 1)]
    public void The_scenario_check_reports_a_file_that_is_not_in_utf8(string encoding, int line)
    {
        string meta = Path.Combine(folder, "meta.json");
        File.WriteAllText(meta, "{\n\"title\": \"Café\" }", Encoding.GetEncoding(encoding));
        Assert.Equal(
            [$"meta.json has a letter in line {line} that is not UTF-8. Save it as UTF-8."],
            new ScenarioBuilder(folder).BuildAndCheck()
        );
    }

    /// <summary>
    /// The check must compare letter case by itself, because a file system that ignores case would
    /// find drought.JPG under the name drought.jpg. Directory.Move also moves single files, so the
    /// same two calls serve files and folders.
    /// </summary>
    [Theory]
    [InlineData("civilian.json", "Civilian.json", "Civilian.json: this name must be in lower case.")]
    [InlineData("events.json", "Events.json", "Events.json: this name must be in lower case.")]
    [InlineData("images", "Images", "Images: this name must be in lower case.")]
    [InlineData("images/drought.jpg", "images/drought.JPG", "meta.json: there is no picture 'drought.jpg'.")]
    public void The_scenario_check_reports_a_file_that_only_some_systems_would_find(
        string name,
        string renamed,
        string complaint
    )
    {
        // In two steps, because some systems do not change only the letter case.
        Directory.Move(Path.Combine(folder, name), Path.Combine(folder, "between"));
        Directory.Move(Path.Combine(folder, "between"), Path.Combine(folder, renamed));
        Assert.Contains(complaint, new ScenarioBuilder(folder).BuildAndCheck());
    }

    [Fact]
    public void A_scenario_that_changes_only_zones_needs_no_initiatives_of_its_own()
    {
        // Shows that the copy is sound before the edits, so a complaint from the second build can
        // only come from them.
        Assert.Empty(new ScenarioBuilder(folder).BuildAndCheck());
        File.WriteAllText(Path.Combine(folder, "meta.json"), """{ "hasZoneLab": true }""");
        foreach (string file in new[] { "civilian.json", "insurgent.json", "events.json" })
            File.Delete(Path.Combine(folder, file));
        // Replaces the whole file, so that no [initiatives] section remains.
        File.WriteAllText(Path.Combine(folder, "changes.txt"), "[zones]\nAlpha:\n  has_training_camp true");

        Assert.Empty(new ScenarioBuilder(folder).BuildAndCheck());
    }

    [Fact]
    public void The_scenario_check_names_the_event_with_a_missing_picture()
    {
        // The two events differ in their picture: 'news' is one that the game knows, while
        // 'hail.png' would have to come with the scenario. The check takes the name from the
        // script text of the outcome, and the complaint must name hail alone.
        File.WriteAllText(
            Path.Combine(folder, "events.json"),
            """
            { "events": [
                { "name": "rain", "global": "return true", "outcome": "ShowDialog('Rain', 'Wet.', 'news')" },
                { "name": "hail", "global": "return true", "outcome": "ShowDialog('Hail', 'Hard.', 'hail.png')" }
            ] }
            """
        );
        Assert.Equal(
            ["events.json, hail: there is no picture 'hail.png'."],
            new ScenarioBuilder(folder).BuildAndCheck()
        );
    }

    /// <summary>
    /// The wrong names sit where a trial run would not reach them, for example behind "turn_of_rain
    /// == 3 and" while turn_of_rain is still unset, so only reading the code can find them. The
    /// check follows what a variable stands for: w is the world, and an item of world.zones is
    /// reported as zone and not as it. Comments, strings, parameters and fields of the script's own
    /// tables must not be taken for names of the game.
    /// </summary>
    [Theory]
    [InlineData("return turn_of_rain == 3 and global.num_zoness > 3", "global.num_zoness")]
    [InlineData("turn_of_rain = 4 return global.gameturn > 900 and zone.full_intel", "zone.full_intel")]
    [InlineData("if global.gameturn > 900 then return rainy end return false", "rainy")]
    [InlineData("return false and math.rand(1, 6) == 1", "math.rand")]
    [InlineData("return false and world:FindZone('Alpha').simulation.intell == 1", "zone.simulation.intell")]
    [InlineData("local w = world return w.simulation.dollar_currency < 0", null)]
    [InlineData(
        "for _, it in ipairs(world.zones) do if global.gameturn > 900 and it.simulation.rain then return true end end return false",
        "zone.simulation.rain"
    )]
    [InlineData(
        "-- a comment\\nlocal function wet(it, by) return #it.name > by end return wet({ name = 'a.b global.c \\\\' d' }, 9) -- or e.f",
        null
    )]
    public void The_scenario_check_finds_wrong_names_in_code_that_it_does_not_run(string condition, string? word)
    {
        // The outcome of rain assigns turn_of_rain, which makes that name known to the condition
        // of flood, while rainy is assigned nowhere and is reported. The raw string has two dollar
        // signs, so single braces are plain JSON and only the double ones insert the condition.
        File.WriteAllText(
            Path.Combine(folder, "events.json"),
            $$"""
            { "events": [
                { "name": "rain", "global": "return false", "outcome": "turn_of_rain = global.gameturn" },
                { "name": "flood", "global": "{{condition}}", "outcome": "" }
            ] }
            """
        );
        // No word means that the condition is correct and the list of complaints must be empty.
        string[] complaints = word == null ? [] : [$"events.json, flood, global: there is no {word}"];
        Assert.Equal(complaints, new ScenarioBuilder(folder).BuildAndCheck());
    }

    /// <summary>
    /// Only Text fills in placeholders, so {zone} in a bare string would reach the players as it
    /// is, even though the dialog is given a zone.
    /// </summary>
    [Theory]
    [InlineData(
        "Text('The rain in {zonee}')",
        "events.json, flood: there is no {zonee} to fill in: The rain in {zonee}"
    )]
    [InlineData("Text('It costs {0}')", "events.json, flood: players would read the braces in 'It costs {0}'")]
    [InlineData("'Rain', 'Wet.', 'rain.png') ShowDialog('Rain'", "events.json, flood: there is no picture 'rain.png'.")]
    [InlineData("'Rain in {zone}'", "events.json, flood: players would read the braces in 'Rain in {zone}'")]
    public void The_scenario_check_reports_unknown_placeholders(string text, string complaint)
    {
        // The text becomes the start of the argument list. The third case closes that call and
        // opens another, so the outcome shows two dialogs, and the missing picture of the first
        // one must be found.
        File.WriteAllText(
            Path.Combine(folder, "events.json"),
            $$"""
            { "events": [{ "name": "flood", "local": "return true", "outcome": "ShowDialog({{text}}, 'Wet.', 'news', zone)" }] }
            """
        );
        Assert.Equal([complaint], new ScenarioBuilder(folder).BuildAndCheck());
    }

    [Theory]
    [InlineData("Rain", true, false)]
    [InlineData("Hail", true, true)]
    [InlineData("Hail", false, true)]
    public void A_copied_scenario_with_a_new_title_does_not_replace_the_original_in_the_store(
        string title,
        bool isInTheStore,
        bool isRefused
    )
    {
        // The saved item stands for an earlier upload titled "Rain", and a copied folder brings it
        // along. A different title is therefore refused, whether or not the item is in the store,
        // and the same title passes as an update.
        PublishItem.SaveLocalItem(folder, new("7", isInTheStore, PublishItem.Visibility.Public, 0, "Rain"));
        Assert.Equal(isRefused, Publisher.CheckTitle(folder, title).HasError());
    }

    [Fact]
    public void An_error_in_changes_txt_is_no_longer_reported_after_it_is_corrected()
    {
        string changes = Path.Combine(folder, "changes.txt");
        string sound = File.ReadAllText(changes);
        // The lines land in the last section of the sample's changes.txt, which must be
        // [initiatives] for cisterns to be accepted there.
        File.AppendAllText(changes, "cisterns:\n  tab_classification Civlian\n");
        Assert.Equal(
            ["changes.txt: 'cisterns': tab_classification cannot be 'Civlian'."],
            new ScenarioBuilder(folder).BuildAndCheck()
        );

        // The second build must start again from the corrected text, without anything left from
        // the failed one.
        File.WriteAllText(changes, sound);
        Assert.Empty(new ScenarioBuilder(folder).BuildAndCheck());
    }

    [Fact]
    public void Actions_that_their_author_removes_from_changes_txt_no_longer_apply()
    {
        // Here initiatives holds the whole text of changes.txt before the action is added, and
        // serves to restore it.
        string changes = Path.Combine(folder, "changes.txt"),
            actions = Path.Combine(folder, "actions.csv"),
            initiatives = File.ReadAllText(changes);
        File.AppendAllText(changes, "\n[actions]\nbarrels: like village_wells\n");
        Assert.Empty(new ScenarioBuilder(folder).BuildAndCheck());
        Assert.Contains("barrels", File.ReadAllText(actions));

        File.WriteAllText(changes, initiatives);
        Assert.Empty(new ScenarioBuilder(folder).BuildAndCheck());
        // The sheet is made from changes.txt, so the build has to delete it once no action is
        // left. Otherwise the removed action would stay in the scenario.
        Assert.False(File.Exists(actions));
    }

    [Fact]
    public void A_sheet_is_replaced_and_not_overwritten_so_a_full_disk_cannot_leave_half_of_it()
    {
        string sheet = Path.Combine(folder, "techs.csv");
        // Nobody can write to the file while it is locked, but it can be replaced. On Windows, that waits for the lock.
        using var otherProgram = File.Open(sheet, FileMode.Open, FileAccess.Read, FileShare.None);
        // Windows does not let a locked file be replaced either, so the lock is released after 300
        // milliseconds and Bake has to keep trying until then. Elsewhere the lock stays until the
        // test ends. The second Dispose by the using declaration does no harm.
        if (OperatingSystem.IsWindows())
            Task.Delay(300).ContinueWith(_ => otherProgram.Dispose());
        File.AppendAllText(Path.Combine(folder, "changes.txt"), "\nwells: new\n");

        Assert.Empty(new ScenarioBaker(folder).Bake());

        // Where the lock is still held, it belongs to the old file, so reading works only because
        // a new file has taken over the name.
        Assert.Contains("wells", File.ReadAllText(sheet));
    }

    [Fact]
    public void A_file_that_its_author_deletes_is_no_longer_listed()
    {
        File.Delete(Path.Combine(folder, "de.csv"));
        File.Delete(Path.Combine(folder, "decisions.json"));

        // The build writes scripts.json anew from the files that are there, so the deleted ones
        // must drop out while fr.csv stays.
        Assert.Empty(new ScenarioBuilder(folder).BuildAndCheck());

        string listed = File.ReadAllText(Path.Combine(folder, "scripts.json"));
        Assert.Contains("fr.csv", listed);
        Assert.DoesNotContain("de.csv", listed);
        Assert.DoesNotContain("decisions.json", listed);
    }

    [Fact]
    public void A_minimal_scenario_folder_is_completed_and_signed_after_every_change()
    {
        // The build has to create these files again, as an author may start without them.
        foreach (string file in new[] { "scripts.json", "region.json", "zones.json", "initiatives.json", "techs.csv" })
            File.Delete(Path.Combine(folder, file));
        string events = Path.Combine(folder, "events.json");
        // The changed text no longer matches a checksum made for the sample's events, so the check
        // at the end passes only if the build has signed it again.
        File.WriteAllText(events, File.ReadAllText(events).Replace("Rain", "Hail"));

        Assert.Empty(new ScenarioBuilder(folder).BuildAndCheck());

        // The host and App.Boot must come before ScenarioLoader.Read, which loads the folder as
        // the game would. The build above runs without them.
        using var host = new HeadlessHost();
        App.Boot();
        var scenario = ScenarioLoader.Read(folder).GetValue();
        Assert.True(scenario.events is { } script && scenario.ValidateChecksum(script));
    }
}
