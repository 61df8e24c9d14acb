/*
 * Turns a scenario's changes.txt into the sheets and the list of zones that the game reads. Files
 * applies each section to a copy of the game's own data, and yields a file only where one is
 * needed. FindErrors goes through the same entries without writing anything, and tries values of
 * initiatives and actions with the game's own reader. Files works while it is enumerated, so a
 * FormatException may come after some files have already been yielded.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tarsovin.Tools;

/// <summary>Generates a scenario's sheets and zones from the game's own and its "changes.txt".</summary>
/// <param name="folder">A full path, or one below the assets.</param>
public sealed class ScenarioBaker(string folder) : SheetBaker
{
    public const string ChangesFilename = "changes.txt";

    const string MainActions = "generated/initiative data - zone actions.csv";

    /// <summary>
    /// The line break is fixed, so that the file is the same on every system.
    /// </summary>
    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true, NewLine = "\n" };

    /// <summary>
    /// The columns of the map's sheet that are copied, because a scenario's entry replaces the whole zone.
    /// </summary>
    static readonly string[] ZoneColumns = ["real_zone_name", "initial_population", "gov_support_perc", "taliban_bias"];

    /// <summary>The scenarios that have changes to bake.</summary>
    public static IEnumerable<ScenarioBaker> Official =>
        OfficialScenarios.Folders.Select(folder => new ScenarioBaker(folder)).Where(it => it.HasChanges);

    public bool HasChanges => File.Exists(ChangesFile);

    string ChangesFile => FileOf(ChangesFilename);

    /// <summary>
    /// Errors in the changes that the game would ignore, or report with the row numbers of the generated sheets.
    /// </summary>
    public List<string> FindErrors() =>
        FaultsOf(() => new ArtTable(File.ReadAllText(ChangesFile)).Entries.SelectMany(ErrorsIn));

    public override IEnumerable<(string path, string text)> Files()
    {
        var changes = new ArtTable(File.ReadAllText(ChangesFile));
        var tree = EditableSheet.Read(AssetFolder.File(MainInitiatives), skipRows: 1);
        var meta = Json.FromJson<MetaVariables>(File.ReadAllText(FileOf(MetaVariables.filename)));
        // The game needs the sheet even if only actions are changed.
        if (tree.Apply(changes, "initiatives") || meta.hasInitiativeLab)
            yield return (FileOf(InitiativeVariables.TechsFilename), tree.Write(tree.Rows));

        var actions = EditableSheet.Read(AssetFolder.File(MainActions));
        // A copy of the list, taken before Apply adds to it. Except then leaves only the added
        // rows, since rows are compared by reference. An edit to one of the game's own actions
        // would not be written, which is why ErrorsIn insists on "new" or "like".
        var usual = actions.Rows.ToList();
        if (actions.Apply(changes, "actions"))
            yield return (FileOf(InitiativeVariables.ActionsFilename), actions.Write(actions.Rows.Except(usual)));

        // Null means that the scenario has no region whose zones could be changed. That is an
        // error only if there are changes to zones.
        if (ZonesOfTheRegion() is { } zones)
        {
            if (zones.Apply(changes, "zones"))
                yield return (FileOf(AllZonesVariables.filename), ToJson(zones));
        }
        else if (changes.Entries.Any(entry => entry.Name.StartsWith("zones/")))
            throw new FormatException("'[zones]' needs a region of its own, by scenario_map_selection.");
    }

    public override string ToString() => folder;

    string FileOf(string name) => AssetFolder.File($"{folder}/{name}");

    static IEnumerable<string> ErrorsIn(ArtEntry entry)
    {
        // "zones/foo" splits into "zones" and "foo". Without a slash, IndexOf gives -1 and the
        // name is the whole text.
        string section = entry.Name.Split('/')[0];
        string name = entry.Name[(entry.Name.IndexOf('/') + 1)..];
        if (section is not ("initiatives" or "actions" or "zones"))
            yield return $"'{name}' must be under [initiatives], [actions] or [zones].";
        if (section == "actions" && entry.Head.Words is not ["new" or "like", ..])
            yield return $"'{name}' must be 'new' or 'like' another, since the game's own actions stay as they are.";
        // Values for zones are not tried here; ToJson throws for those that it cannot parse.
        foreach (var line in entry.Lines)
            if (line.Words.Count == 0)
                yield return $"'{name}': separate the column and its value with a space, not '='.";
            else if (section == "initiatives" && !CanRead<TechVariables>(line))
                yield return $"'{name}': {line.Words[0]} cannot be '{line.TextFrom(1)}'.";
            else if (section == "actions" && !CanRead<ZoneActionVariables>(line))
                yield return $"'{name}': {line.Words[0]} cannot be '{line.TextFrom(1)}'.";
    }

    /// <summary>
    /// Builds a sheet of one column and one row, and loads it into an empty record as the game
    /// would. A value passes only if neither the loading nor the check for unsafe values complains,
    /// be it by a returned error or by a warning in the log.
    /// </summary>
    static bool CanRead<T>(ArtLine line)
        where T : IExcelCreatable, new()
    {
        using var log = new LogWatch();
        var sheet = new CSVContainer($"\"{line.Words[0]}\"\n\"{line.TextFrom(1).Replace("\"", "\"\"")}\"");
        var record = new T();
        var errors = sheet.Load(0, record);
        new AttributeBundleGenerator().ReplaceUnsafeValues(record);
        return errors.Count == 0 && log.Warnings.Count == 0;
    }

    EditableSheet? ZonesOfTheRegion()
    {
        var overview = Json.FromJson<OverviewVariables>(File.ReadAllText(FileOf(OverviewVariables.filename)));
        // Refuses a missing overview, region 0 and numbers that the enum does not define, as none
        // of them leads to a sheet.
        if (overview is not { scenario_map_selection: not 0 and var region } || !Enum.IsDefined(region))
            return null;
        var sheet = EditableSheet.Read(ZoneSheet.FileOf(region.ToString().ToLowerInvariant()));
        sheet.KeepOnly(ZoneColumns);
        return sheet;
    }

    static string ToJson(EditableSheet sheet)
    {
        // Names are taken as they are, and other cells must be valid JSON: 12 becomes a number,
        // while abc or an empty cell is reported with its column.
        static JsonNode? Value(string column, string cell)
        {
            try
            {
                return column == nameof(ZoneVariables.real_zone_name) ? cell : JsonNode.Parse(cell);
            }
            catch (JsonException)
            {
                throw new FormatException($"{column} cannot be '{cell}'.");
            }
        }

        // The ident in the first column is left out, as the game tells the entries apart by their
        // order. A column that a change added for one zone is missing from the other rows, and is
        // skipped there rather than written empty.
        var zones = sheet.Rows.Select(row => new JsonObject(
            from column in sheet.Columns.Skip(1)
            where row.ContainsKey(column)
            select KeyValuePair.Create(column, Value(column, row[column]))
        ));
        return new JsonObject { ["zones"] = new JsonArray([.. zones]) }.ToJsonString(Indented) + "\n";
    }
}
