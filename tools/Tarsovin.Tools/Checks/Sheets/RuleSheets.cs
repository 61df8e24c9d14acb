using System.Reflection;

namespace Tarsovin.Tools;

/// <summary>
/// The rows of the initiative, zone action, perk and campaign sheets, read afresh as the game reads them.
/// </summary>
public sealed class RuleSheets
{
    public RuleSheets()
    {
        var launch = new LaunchData(Launcher.Default);
        Initiatives = ReadTree(launch.initiatives_sheet, skip: 1);
        Actions = Read(launch.meta.actions_sheet, row => new ZoneAction(row)).FindAll(row => !row.disabled);
        Perks = Read(Perk.Sheet, _ => new Perk());
        Stages = Read(Campaign.PresetSheet, _ => new Gauntlet.Preset());
    }

    /// <summary>
    /// A scenario's tree replaces the usual one. Its actions are added to those of the usual ones that the tree still
    /// allows.
    /// </summary>
    public RuleSheets(Scenario scenario)
        : this()
    {
        bool isOfficial = scenario.meta.officialScenario != MetaVariables.OfficialScenario.None;
        Initiatives = ReadTree(
            isOfficial
                ? Scenario.GetOfficialScenarioTechsFilepath(scenario.path)
                : Path.Combine(scenario.path, InitiativeVariables.TechsFilename)
        );
        Actions.RemoveAll(action => !action.techs_required.All(HasInitiative));
        string actions = isOfficial
            ? Scenario.GetOfficialScenarioActionsFilepath(scenario.path)
            : Path.Combine(scenario.path, InitiativeVariables.ActionsFilename);
        if (isOfficial ? Resources.FileOf(actions) != null : File.Exists(actions))
            Actions.AddRange(Read(actions, row => new ZoneAction(row)));
    }

    /// <summary>Each kind of match has a tree of its own.</summary>
    public RuleSheets(MultiplayerMetadata match)
        : this()
    {
        Match = match;
        Initiatives = ReadTree(new LaunchData(Launcher.Default, null, match).initiatives_sheet, skip: 1);
    }

    public MultiplayerMetadata? Match { get; }
    public List<Tech> Initiatives { get; }
    public List<ZoneAction> Actions { get; }
    public List<Perk> Perks { get; }
    public List<Gauntlet.Preset> Stages { get; }

    /// <summary>Columns that no field takes, and cells that could not be read.</summary>
    public List<string> ReadingFaults { get; } = [];

    public bool HasInitiative(string ident) => Initiatives.Exists(row => row.ident == ident);

    public bool HasAction(string ident) => Actions.Exists(row => row.ident == ident);

    public bool HasPerk(string ident) => Perks.Exists(row => row.ident.ToString() == ident);

    /// <summary>Returns a fault for each name that does not exist.</summary>
    public static IEnumerable<string> Unknown(string kind, IEnumerable<string> names, Func<string, bool> exists) =>
        names.Where(name => name != "" && !exists(name)).Select(name => $"names the unknown {kind} '{name}'");

    public static IEnumerable<string> UnknownPictures(params string[] paths) =>
        Unknown("picture", paths, Resources.Has<Picture>);

    /// <summary>
    /// Returns the faults of all rows with their idents, and a fault for each ident that is used twice.
    /// </summary>
    public static IEnumerable<string> RowFaults<T>(
        string kind,
        List<T> rows,
        Func<T, object> identOf,
        Func<T, IEnumerable<string>> faultsOf
    ) =>
        from sharing in rows.GroupBy(identOf)
        from fault in sharing.SelectMany(faultsOf).Concat(sharing.Skip(1).Select(_ => "has two rows"))
        select $"{kind} {sharing.Key}: {fault}";

    List<Tech> ReadTree(string path, int skip = 0) => Read(path, _ => new Tech(), skip).FindAll(row => !row.disabled);

    List<T> Read<T>(string path, Func<int, T> create, int skip = 0)
        where T : IExcelCreatable
    {
        using var log = new LogWatch();
        var sheet = File.Exists(path)
            ? new CSVContainer(File.ReadAllText(path))
            : CSVContainer.CreateFromAsset(path, skiprows: skip);
        List<T> rows = [.. Enumerable.Range(0, sheet?.Count ?? 0).Select(create)];
        List<string> faults =
        [
            .. rows.SelectMany((row, index) => sheet?.Load(index, row) ?? []).Select(error => $"{error}"),
            .. Unknown("column", sheet?.colIds ?? [], IsField),
            .. log.Warnings,
            .. log.Errors,
        ];
        ReadingFaults.AddRange(faults.Distinct().Select(fault => $"{path}: {fault}"));
        return rows;

        static bool IsField(string column) =>
            typeof(T).GetField(column, BindingFlags.Public | BindingFlags.Instance) != null;
    }
}
