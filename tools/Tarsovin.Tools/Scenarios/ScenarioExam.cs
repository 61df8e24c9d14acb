/*
 * Completes a scenario's folder and returns a list of messages about it, empty if nothing was
 * found. Faults goes from readable JSON through missing files, baking, loading and signing to
 * checks of the content, and stops at the first stage that finds something. It writes to the
 * folder as it goes, and reads the scenario again after baking. The content checks mostly compare
 * the author's JSON with what the game has read from it. ScriptRehearsal runs only if they find
 * nothing.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tarsovin.Tools;

/// <summary>
/// Writes what a scenario's folder lacks, and looks for whatever would keep players from it or surprise its author.
/// </summary>
public sealed class ScenarioExam(string folder)
{
    /// <summary>
    /// A repeated key is refused with a JsonException, which WhatIsUnreadable catches.
    /// </summary>
    static readonly JsonDocumentOptions Strict = new() { AllowTrailingCommas = true, AllowDuplicateProperties = false };

    readonly string folder = Path.GetFullPath(folder);

    /// <summary>
    /// Each step needs the one before: later calls of Parse do not catch syntax errors, and baking,
    /// signing and the checks need a scenario that loads.
    /// </summary>
    public List<string> Faults()
    {
        if (!ScenarioFolder.Exists(folder))
            return [$"{folder} has no {MetaVariables.filename}."];
        // WhatIsUnreadable gives null for a good file and OfType drops it, so the list holds only
        // errors, from all the files at once.
        if (
            Directory.GetFiles(folder, "*.json").Select(WhatIsUnreadable).OfType<string>().ToList() is
            { Count: > 0 } slips
        )
            return slips;

        using var host = new HeadlessHost();
        var game = new GameDriver(host);
        AddMissingGroups();
        var loaded = ScenarioLoader.Read(folder);
        // Baking is tried only if the scenario loads; otherwise the load error is returned below.
        // After baking, the scenario in memory is out of date and must be read again.
        if (!loaded.HasError() && new ScenarioBaker(folder) is { HasChanges: true } baker)
        {
            if (baker.Bake().ToList() is { Count: > 0 } unfit)
                return unfit;
            loaded = ScenarioLoader.Read(folder);
        }
        // An error without a text still adds an empty message, because an empty list would mean
        // success.
        if (!loaded.TryGet(out var scenario))
            return [loaded.GetLocalisedError() ?? ""];
        var signing = scenario.SignScripts();
        if (signing.HasError())
            return [signing.GetLocalisedError() ?? ""];

        // Either path may be null, and OfType then leaves it out.
        List<string> faults =
        [
            .. SettingFaults(scenario),
            .. PictureFaults(scenario),
            .. TreeFaults(scenario),
            .. new[] { scenario.events, scenario.decisions }.OfType<SCPath>().SelectMany(ScriptFaults),
        ];
        // A game takes a moment, and would only complain of the same things.
        return faults.Count > 0 ? faults : new ScriptRehearsal(game, scenario).Faults();
    }

    /// <summary>
    /// Returns null if the file holds a JSON object. Valid JSON of another kind, such as a list, is
    /// refused too, because the settings are looked up by key.
    /// </summary>
    static string? WhatIsUnreadable(string path)
    {
        string name = Path.GetFileName(path);
        try
        {
            return Parse(path) is JsonObject ? null : $"{name} must be an object, in braces.";
        }
        catch (JsonException fault)
        {
            return ScenarioVariables.WhatIsWrong(name, fault);
        }
    }

    // The game wants all of them, and an author only those that say something.
    void AddMissingGroups()
    {
        // "{}" is an object without settings. Files that exist are not touched, and SettingFaults
        // can then open one for each group.
        foreach (var group in new Scenario(new MetaVariables(folder)).GetAllVariables(includeMetaVariables: false))
            if (group.GetFilename() is { } name && !File.Exists(PathOf(name)))
                File.WriteAllText(PathOf(name), "{}\n");
    }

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
        // A new scenario serves as the measure of what is usual. The groups are paired by
        // position, so both lists must have the same order.
        var untouched = Scenario.CreateNew(folder).GetAllVariables(includeMetaVariables: true);
        foreach (var (group, usual) in scenario.GetAllVariables(includeMetaVariables: true).Zip(untouched))
        {
            string file = group.GetFilename() ?? "";
            var given = Parse(PathOf(file));
            foreach (string fault in Differences(given, JsonNode.Parse(Json.ToJson(group))))
                yield return $"{file}: {fault}";
            // Sub-variables count even if the JSON is the same as usual, so a group with any of
            // them needs its lab.
            bool saysSomething = group.GetSubVariables().Count > 0 || Json.ToJson(group) != Json.ToJson(usual);
            // A group that is not in labs yields a default tuple with a null lab, which the
            // pattern rejects. Only a listed lab that is off gives a message.
            if (saysSomething && labs.FirstOrDefault(it => it.group == group) is (_, false, { } lab))
                yield return $"""{file} counts only with "{lab}": true in {MetaVariables.filename}.""";
            // Looks at the keys that the author wrote, and only reports them while the variable
            // level is 0.
            foreach (var (name, _) in given as JsonObject ?? [])
                if (meta.variableLevel == 0 && IsAdvanced(group, name))
                    yield return $"""{file}: '{name}' counts only with "variableLevel": 1 in {MetaVariables.filename}.""";
        }
    }

    /// <summary>
    /// A scenario without initiatives has no tree, so no sheets are read for it.
    /// </summary>
    static IEnumerable<string> TreeFaults(Scenario scenario)
    {
        if (scenario.initiative.techs.Count == 0)
            return [];
        var sheets = new RuleSheets(scenario);
        return [.. sheets.ReadingFaults, .. new TreeRules(sheets).FaultsIn(scenario)];
    }

    /// <summary>
    /// Compares the script file with the game's reading of it, then looks for conditions without
    /// the word "return". Empty conditions are passed over.
    /// </summary>
    List<string> ScriptFaults(SCPath script)
    {
        // With a leading slash, Path.Combine would take the name as a path of its own and drop the
        // folder.
        string file = script.filename.TrimStart('/', '\\');
        var taken = Json.FromJson<LuaScenarioRoot>(File.ReadAllText(PathOf(file)));
        return
        [
            .. from fault in Differences(Parse(PathOf(file)), JsonNode.Parse(Json.ToJson(taken)))
            select $"{file}: {fault}",
            .. from it in taken.events.Concat(taken.decisions)
            from condition in new[] { it.global, it.local }
            where !string.IsNullOrWhiteSpace(condition) && !condition.Contains("return")
            select $"{file}, {it.name}: a condition must 'return' its answer: {condition}",
        ];
    }

    // What the game made of the file, which passes over what it does not know and mends what it cannot use.
    static IEnumerable<string> Differences(JsonNode? given, JsonNode? taken)
    {
        // Only keys in the file are followed, so what the author left out is not reported.
        if (given is JsonObject members && taken is JsonObject known)
            return members.SelectMany(it =>
                known.TryGetPropertyValue(it.Key, out var value)
                    ? Differences(it.Value, value)
                    : [$"there is no setting '{it.Key}'."]
            );
        // Lists of equal length are compared entry by entry. If the game keeps three of four
        // entries, the lists are compared whole and one message shows both.
        if (given is JsonArray list && taken is JsonArray kept && list.Count == kept.Count)
            return list.Zip(kept).SelectMany(it => Differences(it.First, it.Second));
        if (JsonNode.DeepEquals(given, taken))
            return [];
        // A path such as "$.a[1]" becomes "a[1]". If the file has null there, the path comes from
        // the game's side.
        string? place = (given ?? taken)?.GetPath().TrimStart('$', '.');
        return [$"'{place}' cannot be {given?.ToJsonString()}; the game takes {taken?.ToJsonString()}."];
    }

    static JsonNode? Parse(string path) => JsonNode.Parse(File.ReadAllText(path), documentOptions: Strict);

    /// <summary>
    /// A name without a public field gives null, and so false.
    /// </summary>
    static bool IsAdvanced(object group, string name) =>
        group.GetType().GetField(name)?.IsDefined(typeof(AdvancedAttribute)) == true;

    /// <summary>
    /// Each name is tried once, however often the scenario uses it. If the names cannot be
    /// gathered, nothing is reported.
    /// </summary>
    static IEnumerable<string> PictureFaults(Scenario scenario)
    {
        var named = new AttributeBundleGenerator().GetAllStringValuesFor<ImageUploadAttribute>(scenario);
        return from name in named.TryGet(out var names) ? names.Distinct() : []
            where ImageLoader.Load(name, scenario.GetImagesDirectory()) == null
            select $"There is no picture '{name}'.";
    }

    string PathOf(string name) => Path.Combine(folder, name);
}
