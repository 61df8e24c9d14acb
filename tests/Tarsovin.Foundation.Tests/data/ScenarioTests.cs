/*
 * Scenarios are saved to real folders, damaged or edited on disk, and loaded again to check which
 * data survives, which is replaced and which makes the load fail. Most tests go through Saved,
 * which writes a valid scenario, or LoadWith, which then swaps chosen files and returns the result
 * of the load. Whole scenarios are compared by the JSON of their records, as given by Contents.
 * The working folder and the collected errors are shared through the base class. A file has to be
 * changed after the save and before the load, or the change has no effect.
 */
using System.Threading;
using Sources = com.vantorstudios.foundation.sources;

namespace Tarsovin.Foundation.Tests;

public class ScenarioTests : DataTest
{
    /// <summary>
    /// Fails at once if the save reports an error, so a later assertion about loading cannot be
    /// caused by a bad save. The same instance is returned to allow calls in one expression.
    /// </summary>
    Scenario Saved(Scenario scenario)
    {
        Assert.Empty(Save(scenario));
        return scenario;
    }

    /// <summary>
    /// Starts from a valid scenario, so a changed result can come from nothing but the given files.
    /// A null text leaves the file deleted, while an empty text creates an empty file. Apostrophes
    /// become double quotes, so a test text cannot contain a real apostrophe.
    /// </summary>
    Error<Scenario> LoadWith(params (string file, string? text)[] changes)
    {
        var scenario = Saved(UnusualScenario());
        foreach (var (file, text) in changes)
        {
            File.Delete(Path.Combine(scenario.path, file));
            if (text != null)
                File.WriteAllText(Path.Combine(scenario.path, file), text.Replace('\'', '"'));
        }
        return Load(scenario.path);
    }

    /// <summary>
    /// The JSON texts are compared in the order of RecordsOf, so a difference in any serialized
    /// field shows up without a list of fields here.
    /// </summary>
    static IEnumerable<string> Contents(Scenario scenario) => RecordsOf(scenario).Select(record => Json.ToJson(record));

    [Fact]
    public void A_scenario_with_all_fields_changed_is_the_same_after_loading()
    {
        var scenario = Saved(UnusualScenario());
        var loaded = Load(scenario.path).GetValue();

        Assert.Equal(Contents(scenario), Contents(loaded));
        Assert.Equal(scenario.events?.hash, loaded.events?.hash);
        // An array with two entries has to survive the trip through a file; a separator that is
        // lost or misread would change its length.
        Assert.Equal(2, loaded.initiative.actions[1].core_zone_have_either.Length);
        Assert.Equal("{}", File.ReadAllText(Path.Combine(scenario.path, "initiatives.json")));
        Assert.Empty(errors);
    }

    [Fact]
    public void The_checksums_of_scripts_depend_on_the_configured_key()
    {
        // The variable belongs to the whole process. It is cleared before the assertion, so a
        // wrong digest does not leave the key set for the tests that follow.
        Environment.SetEnvironmentVariable("TARSOVIN_SCENARIO_KEY", "Jefe");
        string digest = Scenario.ComputeChecksum("what do ya want for nothing?");
        Environment.SetEnvironmentVariable("TARSOVIN_SCENARIO_KEY", null);

        // From the second test case of RFC 2202.
        Assert.Equal("750c783e6ab0b503eaa86e310a5db738", digest);
    }

    [Theory]
    [InlineData("de-DE")]
    [InlineData("tr-TR")]
    public void Files_are_read_and_written_in_the_same_way_in_every_language(string culture)
    {
        // Proves that the culture is really in effect. Without its decimal comma, the comparison
        // below could succeed without testing anything.
        Assert.Equal("1,5", InCulture(culture, () => $"{1.5}"));
        Assert.Equal(WriteEverything("en-US", "plain"), WriteEverything(culture, "local"));

        // Writes a scenario, a save and settings into one folder under the given culture and
        // returns the bytes of the files as hexadecimal text. File names are not part of the
        // result, so the two runs can use different folders.
        List<string> WriteEverything(string language, string name) =>
            InCulture(
                language,
                () =>
                {
                    var scenario = Saved(UnusualScenario(name));
                    Assert.Equal(Contents(scenario), Contents(Load(scenario.path).GetValue()));

                    // The save is loaded into an empty object and that object is written, so an
                    // error in reading changes the compared bytes just as an error in writing
                    // does.
                    var (save, reloaded) = (Everything.Filled().ToFile(), new Everything());
                    new LoadContext(save).Serialize(reloaded);
                    AtomicFile.Write(Path.Combine(scenario.path, "save"), reloaded.ToFile());

                    var file = new FileStreamStrategy("settings", scenario.path);
                    // A negative fraction depends on both the minus sign and the decimal separator
                    // of the culture.
                    new Settings(file) { volume = -0.25f }.Save();
                    // Has to come before the second Settings object reads the volume and before
                    // the bytes of the folder are collected.
                    PendingWork.Flush();
                    Assert.Equal(-0.25f, new Settings(file).volume);

                    return Directory
                        .GetFiles(scenario.path)
                        .Order(StringComparer.Ordinal)
                        .Select(path => Convert.ToHexString(File.ReadAllBytes(path)))
                        .ToList();
                }
            );
    }

    [Fact]
    public void The_sample_scenario_uses_initial_values_for_missing_settings()
    {
        var scenario = Load(Path.Combine(AppContext.BaseDirectory, "sample-scenario")).GetValue();
        Assert.Equal(
            (24, 80, 0.08f),
            (
                scenario.civilian.dollar_currency,
                scenario.civilian.starting_authority,
                scenario.civilian.base_pot_turn_increase
            )
        );
        Assert.Equal(
            (115, 5, 3.5f),
            (scenario.insurgent.invasion_shock, scenario.insurgent.cave_limit, scenario.military.soldier_tank_strength)
        );
        Assert.Equal(("Civil Servant", "drought.jpg"), (scenario.overview.custom_gov_name, scenario.meta.preview));
        Assert.Equal(["Comedy", "English", "Region"], scenario.GetTags());
        // A space follows each letter, the last one included.
        Assert.Equal("C T I ", scenario.GetLabsEnabledEncodedAsString());
    }

    /// <summary>
    /// Bad values do not fail the load: GetValue succeeds and each value has been replaced. For
    /// example, start_month 12 becomes April, and a preview that climbs out of the folder becomes a
    /// built-in picture.
    /// </summary>
    [Fact]
    public void A_downloaded_scenario_cannot_be_official_or_use_invalid_values_or_files_outside_of_its_folder()
    {
        var scenario = LoadWith(
                (
                    "meta.json",
                    "{'officialScenario':4,'preview':'../../secret.png','category':99,'scenarioVisibility':-1}"
                ),
                (
                    "overview.json",
                    "{'difficulty':77,'start_month':12,'scenario_map_selection':-3,'opname':'123456789012345678901234567890','custom_gov_icon':'/etc/a.png','perks':[{'perkType':9,'icon':'..\\\\a.png'}]}"
                ),
                ("techs.csv", "'tech_icon','hex_style','tab_classification'\n'../a.png','99','99'")
            )
            .GetValue();
        var (meta, overview, tech) = (scenario.meta, scenario.overview, scenario.initiative.techs[0]);

        Assert.Equal(
            (default, "events/unflag", default, default),
            (meta.officialScenario, meta.preview, meta.category, meta.scenarioVisibility)
        );
        Assert.Equal(
            (Sources.Difficulty.Type.Any, Month.Type.April, Sources.Map.Type.Any),
            (overview.difficulty, overview.start_month, overview.scenario_map_selection)
        );
        // The given opname has 30 characters and is cut to 25, not rejected. An absolute icon path
        // is replaced just like a relative one with dots.
        Assert.Equal((25, "governors/governor_civilservant"), (overview.opname.Length, overview.custom_gov_icon));
        // The icon reaches the loader as ..\a.png after the escapes of C# and JSON are resolved,
        // so backslashes have to count as path separators too.
        Assert.Equal(
            (Sources.Perk.Type.Rebel, "techicons/military_airstrikesNat"),
            (overview.perks[0].perkType, overview.perks[0].icon)
        );
        Assert.Equal(
            ("techicons/military_airstrikesNat", default, default),
            (tech.tech_icon, tech.hex_style, tech.tab_classification)
        );
    }

    /// <summary>
    /// The limits differ by setting: 200000 forts become 30, but a perception of 1e6 becomes 1000.
    /// Values within the limits, such as 4 or 100.5, must come through exactly. The value -1e99 is
    /// too large for a float and still has to end at the lower limit.
    /// </summary>
    [Theory]
    [InlineData("region.json", "num_forts_start", "200000", 30)]
    [InlineData("region.json", "num_forts_start", "4", 4)]
    [InlineData("region.json", "num_caves_start", "-2147483648", -1_000_000)]
    [InlineData("civilian.json", "starting_authority", "1e30", 1_000_000)]
    [InlineData("civilian.json", "starting_authority", "-1e99", -1_000_000)]
    [InlineData("civilian.json", "dollar_currency", "100.5", 100.5)]
    [InlineData("civilian.json", "gov_perception_max", "11", 11)]
    [InlineData("civilian.json", "gov_perception_max", "1e6", 1000)]
    public void A_number_that_could_freeze_the_game_is_limited_and_others_are_unchanged(
        string file,
        string setting,
        string given,
        double taken
    )
    {
        var scenario = LoadWith((file, $"{{'{setting}':{given}}}")).GetValue();
        // Single throws unless exactly one group belongs to the file, so the test cannot read the
        // field from a wrong group.
        var group = scenario.GetAllVariables(includeMetaVariables: false).Single(it => it.GetFilename() == file);
        // An unknown field name yields null, which converts to 0. No case expects 0, so a misspelt
        // name fails.
        Assert.Equal(taken, Convert.ToDouble(group.GetType().GetField(setting)?.GetValue(group)));
    }

    [Fact]
    public void Long_lists_are_truncated_and_huge_files_rejected()
    {
        // The 5000 entries take about 15,000 characters, far below 1 MB, so the limit of 100
        // entries is what applies and not the limit on file size.
        string entries = string.Join(',', Enumerable.Repeat("{}", 5000));
        var scenario = LoadWith(
                ("zones.json", $"{{'zones':[{entries}]}}"),
                ("overview.json", $"{{'perks':[{entries}]}}")
            )
            .GetValue();
        Assert.Equal((100, 100), (scenario.zone.zones.Count, scenario.overview.perks.Count));

        // 2 << 20 is 2,097,152 characters. Blank text would also be invalid content, so the
        // expected message shows that the size is what gets reported.
        foreach (string file in new[] { "meta.json", "region.json", "techs.csv", "actions.csv", "events.json" })
            Assert.Contains("larger than 1 MB", LoadWith((file, new string(' ', 2 << 20))).GetLocalisedError());
    }

    [Fact]
    public void Meta_data_that_the_caller_has_read_itself_is_checked_too()
    {
        var saved = Saved(UnusualScenario());
        // This object takes the place of the saved meta.json, so checks made while reading that
        // file would miss it. Its name has to match the folder of the saved scenario.
        var meta = new MetaVariables("scenario")
        {
            officialScenario = MetaVariables.OfficialScenario.RedRoute,
            preview = "../a.png",
        };
        var loaded = Await<Error<Scenario>>(done => new ScenarioLoader(folder).Load(meta, done)).GetValue();
        Assert.Equal(
            (saved.path, default, "events/unflag"),
            (loaded.path, loaded.meta.officialScenario, loaded.meta.preview)
        );
    }

    /// <summary>
    /// Reasons are compared as fragments, so the wording after them may vary. In the enum case
    /// 'water' is valid and 'fire' is not, which gives index 1 of count 2 because rows are counted
    /// from zero.
    /// </summary>
    [Theory]
    [InlineData("meta.json", "{\n'title':", "meta.json has a mistake in line 2: Expected")]
    [InlineData("meta.json", null, "meta.json does not exist.")]
    [InlineData("overview.json", null, "overview.json does not exist.")]
    [InlineData("techs.csv", "", "techs.csv cannot be read: CSV file is empty")]
    [InlineData(
        "techs.csv",
        "'category'\n'water'\n'fire'",
        "Failed to load initiative at index: 1 of count 2 with first error: Couldn't parse enum"
    )]
    [InlineData("actions.csv", "'ident'\nunquoted", "actions.csv cannot be read: Value")]
    public void An_invalid_file_fails_the_load_with_a_reason(string file, string? text, string reason) =>
        Assert.Contains(reason, LoadWith((file, text)).GetLocalisedError());

    [Theory]
    [InlineData("region.json")]
    [InlineData("techs.csv")]
    public void An_unwritable_file_fails_the_save_but_other_files_are_saved(string file)
    {
        var scenario = UnusualScenario();
        // Zero marks a scenario as never saved. It must still be so after the failed save, or a
        // partial save would pass for a complete one.
        scenario.meta.ticksLastSaved = 0;
        // A folder with the name of the file blocks writing whatever the permissions of the user
        // are. It has to exist before the save.
        Directory.CreateDirectory(Path.Combine(scenario.path, file));

        Assert.Single(Save(scenario));
        Assert.True(scenario.HasNeverBeenSaved());
        Assert.True(File.Exists(Path.Combine(scenario.path, "actions.csv")));
    }

    /// <summary>
    /// The third and fourth cases have a correct checksum and an existing file, so only their
    /// location can reject them. In the last one, the name appended to the scenario's path gives
    /// scenario-next-door, which a simple comparison of prefixes would accept.
    /// </summary>
    [Theory]
    [InlineData("/events.json", "{}", true)]
    [InlineData("/events.json", "{ }", false)]
    [InlineData("/../scenario-next-door/events.json", "{}", false)]
    [InlineData("-next-door/events.json", "{}", false)]
    public void A_script_is_used_only_inside_its_scenario_and_with_the_right_checksum(
        string name,
        string signed,
        bool isValid
    )
    {
        AtomicFile.Write(At("scenario/events.json"), [.. "{}"u8]);
        AtomicFile.Write(At("scenario-next-door/events.json"), [.. "{}"u8]);
        var script = new SCPath { filename = name, hash = Scenario.ComputeChecksum(signed) };
        Assert.Equal(isValid, Scenario.CreateNew("scenario", folder).ValidateChecksum(script));
    }

    [Fact]
    public void A_scenario_without_an_icon_file_gets_a_built_in_one()
    {
        // Supplies a picture under this one path and null for others, so the test passes only if
        // the default icon is requested by that name.
        Resources.Provide<Picture>(path => path == "icons/tarsovin" ? Picture.Drawn(8, 8, _ => { }) : null);
        var scenario = Scenario.CreateNew("scenario", folder);
        scenario.meta.preview = "lost.png";

        // Saving changes the scenario in memory as well: the preview that does not exist is
        // replaced by the name of the file written to the images folder.
        Assert.Equal("preview.png", Saved(scenario).meta.preview);
        Assert.NotNull(Picture.Decode(File.ReadAllBytes(At("scenario/images/preview.png"))));
        AssertLogged("Defaulting scenario icon");
    }

    [Fact]
    public void A_list_of_scenarios_includes_broken_ones_as_errors_and_is_empty_when_cancelled()
    {
        Saved(UnusualScenario());
        Directory.CreateDirectory(At("broken"));

        // Order puts false before true, so the result does not depend on the order in which the
        // folders are found.
        Assert.Equal([false, true], List(default).Select(entry => entry.HasError()).Order());
        Assert.Empty(List(new CancellationToken(canceled: true)));

        // There are two levels of errors: GetValue unwraps the listing as a whole, while a broken
        // scenario stays inside the list as an error of its own. A cancelled listing counts as a
        // success with no entries.
        List<Error<MetaVariables>> List(CancellationToken token) =>
            Await<Error<List<Error<MetaVariables>>>>(done =>
                    new ScenarioLoader(folder).GetAllMetaVariables(done, token)
                )
                .GetValue();
    }

    [Fact]
    public void The_record_of_a_publication_is_saved()
    {
        Assert.Null(PublishItem.LoadLocalItem(folder));
        // The ticks need more than 32 bits, so storing them in an int would lose them.
        PublishItem.SaveLocalItem(folder, new PublishItem("42", true, PublishItem.Visibility.Private, 1L << 60));
        Assert.True(
            PublishItem.LoadLocalItem(folder)
                is {
                    publishId: "42",
                    hasPublished: true,
                    visibility: PublishItem.Visibility.Private,
                    localTicksLastPublished: 1L << 60
                }
        );
    }
}
