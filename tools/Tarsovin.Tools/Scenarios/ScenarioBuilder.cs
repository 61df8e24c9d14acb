/*
 * Prepares a scenario's folder for the game and lists what is wrong with it. BuildAndCheck runs
 * FindFaults, which goes through stages and returns at the first that finds something, because
 * later stages rely on earlier ones. On the way it changes the folder: it writes missing setting
 * files, deletes and bakes generated sheets, and signs the scripts. The scenario is read again
 * after sheets are deleted or baked, so that the checks see the present files. Only a scenario
 * that passes the checks of its content is played by ScenarioTrial.
 */
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>Generates files in a scenario's folder, signs its scripts, and reports the author's errors.</summary>
public sealed partial class ScenarioBuilder(string folder)
{
    /// <summary>
    /// With duplicates refused, a repeated key makes Parse throw a JsonException, which
    /// FindSyntaxError turns into a message.
    /// </summary>
    static readonly JsonDocumentOptions JsonOptions = new()
    {
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
    };

    /// <summary>
    /// File.ReadAllText would quietly put a replacement character for invalid bytes. This encoding
    /// throws instead, so that FindSyntaxError can name the line.
    /// </summary>
    static readonly UTF8Encoding strictUtf8 = new(false, throwOnInvalidBytes: true);

    /// <summary>
    /// The full path lets ReportAsChangesFile cut the folder out of messages by plain text
    /// replacement.
    /// </summary>
    readonly string folder = Path.GetFullPath(folder);

    /// <summary>
    /// Returns one message for each fault, and an empty list if the scenario passes.
    /// </summary>
    public List<string> BuildAndCheck()
    {
        bool hasChanges = new ScenarioBaker(folder).HasChanges;
        return FindFaults().ConvertAll(fault => hasChanges ? ReportAsChangesFile(fault) : fault);
    }

    // Names changes.txt instead of the files that are generated from it, because that is what the author has written.
    string ReportAsChangesFile(string fault) =>
        GeneratedFile()
            .Replace(
                fault
                    .Replace($"{folder}: ", $"{ScenarioBaker.ChangesFilename}: ")
                    .Replace(folder + Path.DirectorySeparatorChar, ""),
                ScenarioBaker.ChangesFilename
            );

    /// <summary>
    /// Matches the names only as whole words and in lower case, so "actions.csv: action x" gets the
    /// name of the changes file in front, while a name such as "myactions.csv" stays.
    /// </summary>
    [GeneratedRegex(@"\b(techs\.csv|actions\.csv|initiatives\.json)\b")]
    private static partial Regex GeneratedFile();

    /// <summary>
    /// The order of the steps matters: syntax, file names, missing files, changes, loading,
    /// signing, the content, and at last a game.
    /// </summary>
    List<string> FindFaults()
    {
        if (!ScenarioFolder.Exists(folder))
            return [$"{folder} has no {MetaVariables.filename}."];
        // Errors of all JSON files are gathered before returning, so an author can mend them in
        // one go. The later stages call Parse without catching its exceptions, so they need files
        // that have passed this.
        if (
            Directory.GetFiles(folder, "*.json").Select(FindSyntaxError).OfType<string>().ToList() is
            { Count: > 0 } errors
        )
            return errors;

        using var host = new HeadlessHost();
        var game = new GameDriver(host);
        // This comes before AddMissingGroups. Where letter case counts, that method would not find
        // "Region.json" and would write an empty "region.json" beside it.
        if (NameFaults() is { Count: > 0 } misnamed)
            return misnamed;
        AddMissingGroups();
        var loaded = ScenarioLoader.Read(folder);
        var baker = new ScenarioBaker(folder);
        // Errors in the changes are returned before any generated sheet is deleted.
        if (baker.HasChanges && baker.FindErrors() is { Count: > 0 } errorsInChanges)
            return errorsInChanges;
        // True if the scenario does not load, or loads without the initiative lab. An old sheet
        // may be the very reason for a failed load, so it is read again without it. File.Delete
        // does nothing if the file is absent.
        if (baker.HasChanges && !(loaded.TryGet(out var earlier) && earlier.meta.hasInitiativeLab))
        {
            // An older version may have generated the sheet of initiatives, or it is no longer needed.
            File.Delete(PathOf(InitiativeVariables.TechsFilename));
            loaded = ScenarioLoader.Read(folder);
        }
        // If the scenario still does not load, baking is skipped and the error is returned below.
        if (baker.HasChanges && !loaded.HasError())
        {
            // It is only written if there are changes to the actions, so an old one would still apply.
            File.Delete(PathOf(InitiativeVariables.ActionsFilename));
            if (baker.Bake().ToList() is { Count: > 0 } bakingErrors)
                return bakingErrors;
            loaded = ScenarioLoader.Read(folder);
        }
        // The fallback to an empty string keeps the list from being empty, which would mean that
        // there is no fault.
        if (!loaded.TryGet(out var scenario))
            return [loaded.GetLocalisedError() ?? ""];
        var signing = scenario.SignScripts();
        if (signing.HasError())
            return [signing.GetLocalisedError() ?? ""];

        // These four checks run together, so their faults are reported at once. OfType drops the
        // path of a scenario that has no events or no decisions.
        List<string> faults =
        [
            .. SettingFaults(scenario),
            .. PictureFaults(scenario),
            .. TreeFaults(scenario),
            .. new[] { scenario.events, scenario.decisions }.OfType<SCPath>().SelectMany(ScriptFaults),
        ];
        // Playing takes some seconds, and would only find the same faults.
        return faults.Count > 0 ? faults : new ScenarioTrial(game, scenario).Run();
    }

    /// <summary>
    /// Returns null if the file holds a JSON object in valid UTF-8. The test for empty text comes
    /// before Parse, which would otherwise throw a less helpful error.
    /// </summary>
    static string? FindSyntaxError(string path)
    {
        string name = Path.GetFileName(path);
        byte[] bytes = File.ReadAllBytes(path);
        try
        {
            return string.IsNullOrWhiteSpace(strictUtf8.GetString(bytes)) ? $"{name}: the file is empty."
                : Parse(path) is JsonObject ? null
                : $"{name} must be an object, in braces.";
        }
        catch (DecoderFallbackException fault)
        {
            int line = bytes.AsSpan(0, fault.Index).Count((byte)'\n') + 1;
            return $"{name} has a letter in line {line} that is not UTF-8. Save it as UTF-8.";
        }
        catch (JsonException fault)
        {
            return ScenarioVariables.DescribeError(name, fault);
        }
    }

    // Linux does not find a file whose name differs in letter case, but Windows and macOS do.
    List<string> NameFaults()
    {
        // The groups are only asked for their file names here, so a scenario made from the meta
        // variables alone will do.
        var groups = new Scenario(new MetaVariables(folder)).GetAllVariables(includeMetaVariables: true);
        string?[] known =
        [
            .. groups.Select(group => group.GetFilename()),
            "events.json",
            "decisions.json",
            "scripts.json",
            PublishItem.filename,
            InitiativeVariables.TechsFilename,
            InitiativeVariables.ActionsFilename,
            ScenarioBaker.ChangesFilename,
            Scenario.ImagesFolderName,
        ];
        // Only names that become known in lower case are faults: "Region.json" is one, but an
        // unrelated "Notes.txt" passes. The entries include folders, so the one for images is
        // checked too.
        return
        [
            .. from path in Directory.GetFileSystemEntries(folder)
            let name = Path.GetFileName(path)
            where !known.Contains(name) && known.Contains(name.ToLowerInvariant())
            select $"{name}: this name must be in lower case.",
        ];
    }

    // The game needs a file for every group of settings, but authors only write those in which they change something.
    void AddMissingGroups()
    {
        // Existing files are left as they are. SettingFaults parses the file of each group, so it
        // needs them all to exist.
        foreach (var group in new Scenario(new MetaVariables(folder)).GetAllVariables(includeMetaVariables: false))
            if (group.GetFilename() is { } name && !File.Exists(PathOf(name)))
                File.WriteAllText(PathOf(name), "{}\n");
    }

    /// <summary>
    /// Checks each group in three ways: whether the game took the values as given, whether the
    /// group's lab is switched on, and whether advanced settings are switched on.
    /// </summary>
    IEnumerable<string> SettingFaults(Scenario scenario)
    {
        var meta = scenario.meta;
        (ScenarioVariables group, bool isOn, string lab)[] labs =
        [
            (scenario.civilian, meta.hasCivilianLab, nameof(meta.hasCivilianLab)),
            (scenario.military, meta.hasMilitaryLab, nameof(meta.hasMilitaryLab)),
            (scenario.insurgent, meta.hasInsurgentLab, nameof(meta.hasInsurgentLab)),
            (scenario.region, meta.hasRegionLab, nameof(meta.hasRegionLab)),
            (scenario.zone, meta.hasZoneLab, nameof(meta.hasZoneLab)),
            (scenario.initiative, meta.hasInitiativeLab, nameof(meta.hasInitiativeLab)),
        ];
        // Zip pairs the groups by position, so both scenarios must list them in the same order.
        var untouched = Scenario.CreateNew(folder).GetAllVariables(includeMetaVariables: true);
        foreach (var (group, usual) in scenario.GetAllVariables(includeMetaVariables: true).Zip(untouched))
        {
            string file = group.GetFilename() ?? "";
            var given = Parse(PathOf(file));
            foreach (string fault in Differences(given, JsonNode.Parse(Json.ToJson(group))))
                yield return $"{file}: {fault}";
            // A group says something if it has sub-variables, or if its JSON differs from that of
            // a new scenario. A file with only "{}" thus needs no lab.
            bool saysSomething = group.GetSubVariables().Count > 0 || Json.ToJson(group) != Json.ToJson(usual);
            // For a group without a lab, FirstOrDefault gives a tuple whose lab is null. The
            // pattern needs a lab that is not null, so such a group is not reported.
            if (saysSomething && labs.FirstOrDefault(it => it.group == group) is (_, false, { } lab))
                yield return $"""{file} counts only with "{lab}": true in {MetaVariables.filename}.""";
            // The names come from the author's file and not from the group, which holds all
            // settings whether they were written or not.
            foreach (var (name, _) in given as JsonObject ?? [])
                if (meta.variableLevel == 0 && IsAdvanced(group, name))
                    yield return $"""{file}: '{name}' counts only with "variableLevel": 1 in {MetaVariables.filename}.""";
        }
    }

    /// <summary>
    /// Without initiatives there is no tree to check. Otherwise it gathers reading faults,
    /// references to unknown initiatives, filter faults and whatever TreeRules finds.
    /// </summary>
    static IEnumerable<string> TreeFaults(Scenario scenario)
    {
        if (scenario.initiative.techs.Count == 0)
            return [];
        var sheets = new RuleSheets(scenario);
        return
        [
            .. sheets.ReadingFaults,
            .. from row in sheets.Initiatives
            from fault in RuleSheets
                .Unknown("initiative", row.required_initiatives_and, sheets.HasInitiative)
                .Concat(InitiativeRules.FilterFaults(row))
            select $"{InitiativeVariables.TechsFilename}: initiative {row.ident}: {fault}",
            .. from row in sheets.Actions
            from fault in RuleSheets.Unknown(
                "initiative",
                [row.parent_tech, .. row.techs_required],
                sheets.HasInitiative
            )
            select $"{InitiativeVariables.ActionsFilename}: action {row.ident}: {fault}",
            .. new TreeRules(sheets)
                .FaultsIn(scenario)
                .Select(fault => $"{InitiativeVariables.TechsFilename}: {fault}"),
        ];
    }

    /// <summary>
    /// Checks one script file, both as text and as the game reads it. A script can be reported more
    /// than once, since each query looks for one kind of fault.
    /// </summary>
    List<string> ScriptFaults(SCPath script)
    {
        // Path.Combine drops the folder if the second part starts with a slash, so leading slashes
        // must go.
        string file = script.filename.TrimStart('/', '\\');
        var taken = Json.FromJson<LuaScenarioRoot>(File.ReadAllText(PathOf(file)));
        // Names are compared across the events and decisions of this file together, so an event
        // and a decision in it cannot share one.
        return
        [
            .. from fault in Differences(Parse(PathOf(file)), JsonNode.Parse(Json.ToJson(taken)))
            select $"{file}: {fault}",
            .. from call in ZoneLookUp().Matches(File.ReadAllText(PathOf(file)))
            let zone = call.Groups[1].Value
            where !ZoneSheet.Idents.Contains(zone)
            select $"{file}: there is no zone '{zone}'.",
            .. UnknownTriggers<GameEvents>(file, taken.events),
            .. UnknownTriggers<GameDecisions>(file, taken.decisions),
            .. from it in taken.events.Concat(taken.decisions)
            where string.IsNullOrWhiteSpace(it.global + it.local + it.trigger)
            select $"{file}, {it.name}: needs 'global', 'local' or 'trigger'.",
            .. from sharing in taken.events.Concat(taken.decisions).GroupBy(it => it.name)
            where sharing.Count() > 1
            select $"{file}, {sharing.Key}: {sharing.Count()} scripts have this name.",
            .. from it in taken.decisions where it.options.Length == 0 select $"{file}, {it.name}: has no options.",
            .. from it in taken.decisions
            where it.options.Length > 3
            select $"{file}, {it.name}: has {it.options.Length} options; the game shows three.",
            .. from it in taken.decisions
            where string.IsNullOrWhiteSpace(it.title) || string.IsNullOrWhiteSpace(it.description)
            select $"{file}, {it.name}: needs 'title' and 'description'.",
            .. from it in taken.decisions
            where it.options.Any(option => string.IsNullOrWhiteSpace(option.title))
            select $"{file}, {it.name}: an option has no 'title'.",
            .. from it in taken.events.Concat(taken.decisions)
            from condition in new[] { it.global, it.local }
            where !string.IsNullOrWhiteSpace(condition) && !condition.Contains("return")
            select $"{file}, {it.name}: a condition must 'return' its answer: {condition}",
        ];
    }

    // The triggers that exist are those of the game's own scripts.
    static IEnumerable<string> UnknownTriggers<T>(string file, IEnumerable<LuaEventInfo> scripts)
    {
        // Only the script's spelling is put in lower case, so a trigger in an attribute must be in
        // lower case to match. Methods without the attribute add null, which does no harm because
        // scripts without a trigger are passed over.
        var known = typeof(T)
            .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Select(method => method.GetCustomAttribute<CoreEventSystem.BaseAttribute>()?.trigger);
        return from it in scripts
            where it.trigger != null && !known.Contains(it.trigger.ToLowerInvariant())
            select $"{file}, {it.name}: there is no trigger '{it.trigger}'.";
    }

    /// <summary>
    /// This searches the raw JSON, where a double quote within a script is written as \". It finds
    /// zones named by a literal, in either kind of quotes, but not FindZone(name) with a variable.
    /// </summary>
    [GeneratedRegex("""FindZone\s*\(\s*(?:'|\\")([^'"\\]*)""")]
    private static partial Regex ZoneLookUp();

    // Compares the file with what the game has read from it. The game ignores unknown settings, and corrects invalid
    // values.
    static IEnumerable<string> Differences(JsonNode? given, JsonNode? taken)
    {
        // Walks both trees together and goes only through the keys in the file, so settings that
        // the author left out are no difference.
        if (given is JsonObject members && taken is JsonObject known)
            return members.SelectMany(it =>
                known.TryGetPropertyValue(it.Key, out var value)
                    ? Differences(it.Value, value)
                    : [$"there is no setting '{it.Key}'."]
            );
        // Four entries of which the game keeps three give one message about the counts. Otherwise
        // the entries are compared in pairs, up to the end of the shorter list.
        if (given is JsonArray list && taken is JsonArray kept)
            return list.Count > kept.Count
                ? [$"'{list.GetPath().TrimStart('$', '.')}' has {list.Count} entries; the game takes {kept.Count}."]
                : list.Zip(kept).SelectMany(it => Differences(it.First, it.Second));
        if (JsonNode.DeepEquals(given, taken))
            return [];
        // GetPath gives "$.a.b[0]", which becomes "a.b[0]". A JSON null is a null node without a
        // path, so the other side's path is used.
        string? place = (given ?? taken)?.GetPath().TrimStart('$', '.');
        return [$"'{place}' cannot be {given?.ToJsonString() ?? "null"}; the game takes {taken?.ToJsonString()}."];
    }

    static JsonNode? Parse(string path) => JsonNode.Parse(File.ReadAllText(path), documentOptions: JsonOptions);

    /// <summary>
    /// An unknown name has no field and counts as not advanced. Differences reports it.
    /// </summary>
    static bool IsAdvanced(object group, string name) =>
        group.GetType().GetField(name)?.IsDefined(typeof(AdvancedAttribute)) == true;

    /// <summary>
    /// Traces each faulty picture name back to the files that contain it, since the loaded scenario
    /// does not say where a name was written. The name must stand between quotes, spaces or the
    /// ends of the text, so "river" is not found in "river_old". It is escaped because a dot would
    /// match any character.
    /// </summary>
    IEnumerable<string> PictureFaults(Scenario scenario)
    {
        var named = new AttributeBundleGenerator().GetAllStringValuesFor<ImageUploadAttribute>(scenario);
        return from name in named.TryGet(out var names) ? names.Distinct() : []
            let error = FindPictureError(scenario, name)
            where error != null
            from file in Directory.GetFiles(folder, "*.json").Append(PathOf(ScenarioBaker.ChangesFilename))
            where
                File.Exists(file)
                && Regex.IsMatch(File.ReadAllText(file), $"""(?<![^"\s]){Regex.Escape(name)}(?![^"\s])""")
            select $"{Path.GetFileName(file)}: {error}";
    }

    /// <summary>
    /// Returns null if the picture can be used; ScenarioTrial also calls it. A file in the scenario
    /// must be listed with the exact letter case, and "Map.png" does not stand for "map.png". A
    /// name without such a file passes if ImageLoader can load it anyway. A file that is found but
    /// does not load gets the message about format and size.
    /// </summary>
    public static string? FindPictureError(Scenario scenario, string name)
    {
        bool isLoaded = ImageLoader.Load(name, scenario.GetImagesDirectory()) != null;
        bool isFile = scenario.TryGetImagePath(name, out var file) && File.Exists(file);
        // The folder's list has the exact name, which Linux needs. File.Exists ignores its letter case on other systems.
        if (isFile ? !Directory.GetFiles(Path.GetDirectoryName(file) ?? "").Contains(file) : !isLoaded)
            return $"there is no picture '{name}'.";
        return isLoaded ? null : $"'{name}' is no PNG or JPEG of up to 4,096 pixels a side.";
    }

    string PathOf(string name) => Path.Combine(folder, name);
}
