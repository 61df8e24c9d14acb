/*
 * Loads and saves a scenario's own initiatives and zone actions, each kind as one CSV sheet beside
 * the group's JSON file. Save and Load both handle the JSON first, then the techs, then the
 * actions, and reduce the three results to one with LastFailure. Both return tasks built with the
 * Task constructor, which do nothing until they are started, so awaiting one without starting it
 * never completes.
 */
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>
/// A scenario's own initiatives and zone actions. They are stored in two sheets; the group's JSON file is empty.
/// </summary>
public class InitiativeVariables : ScenarioVariables
{
    public const string filename = "initiatives.json";
    public const string TechsFilename = "techs.csv";
    public const string ActionsFilename = "actions.csv";

    /// <summary>
    /// Keeps the records out of the JSON, since the sheets are where they are stored.
    /// </summary>
    [NonSerialized]
    public List<TechVariables> techs = [];

    [NonSerialized]
    public List<ZoneActionVariables> actions = [];

    public override string GetFilename() => filename;

    /// <summary>
    /// Builds a new list on each call, techs before actions, but its items are the same records, so
    /// changes to them are kept.
    /// </summary>
    public override List<object> GetSubVariables() => [.. techs, .. actions];

    public override Task<Error> Save(string scenarioRoot) =>
        new(() =>
        {
            var group = Run(base.Save(scenarioRoot));
            // Must come before SaveSheet, which turns the records into text as they are at that
            // moment.
            techs.ForEach(tech => tech.StoreChoices());
            return LastFailure(
                group,
                SaveSheet(techs, new FileStreamStrategy(TechsFilename, scenarioRoot)),
                SaveSheet(actions, new FileStreamStrategy(ActionsFilename, scenarioRoot))
            );
        });

    /// <summary>
    /// Appends to the lists. Some faults of a sheet are returned as an error, and others make the task fail with a <see
    /// cref="FormatException"/>, so callers must handle both.
    /// </summary>
    public override Task<Error> Load(string scenarioRoot) =>
        new(() =>
            LastFailure(
                Run(base.Load(scenarioRoot)),
                LoadSheet(
                    techs,
                    Path.Combine(scenarioRoot, TechsFilename),
                    "Failed to load initiative at index: {0} of count {1} with first error: {2}"
                ),
                LoadSheet(
                    actions,
                    Path.Combine(scenarioRoot, ActionsFilename),
                    "Failed to load zoneaction at index: {0} of count {1} with first error: {2}"
                )
            )
        );

    /// <summary>
    /// The arguments are evaluated before the call, so a returned error does not stop the later
    /// steps. If the JSON and the actions both fail, only the actions' error is reported.
    /// </summary>
    static Error LastFailure(params Error[] results) => results.LastOrDefault(result => result.HasError(), Error.none);

    static Error SaveSheet<T>(List<T> rows, FileStrategy file)
    {
        // Without the deletion, an old sheet would bring removed rows back at the next load.
        if (rows.Count == 0)
            return file.Delete();
        var sheet = new CSVWriter<T>(rows).ConvertToString();
        return sheet.TryGet(out var text) ? file.Write(text) : sheet.Demote();
    }

    static Error LoadSheet<T>(List<T> rows, string path, string rowFailure)
        where T : class, IExcelCreatable, new()
    {
        // A missing sheet is the normal form of an empty list, as SaveSheet leaves it.
        if (!File.Exists(path))
            return Error.none;
        if (IsTooLarge(path, out var refusal))
            return refusal;
        try
        {
            var opened = CSVContainer.CreateFromPath(path);
            return opened.TryGet(out var sheet)
                ? LoadRows(rows, sheet, rowFailure)
                : new Error(DescribeError(path, opened.GetLocalisedError()));
        }
        catch (Exception e)
        {
            // Leaves Load at once, so if the techs sheet throws, the actions are not read.
            throw new FormatException(DescribeError(path, e), e);
        }
    }

    static Error LoadRows<T>(List<T> rows, CSVContainer sheet, string rowFailure)
        where T : class, IExcelCreatable, new()
    {
        var generator = new AttributeBundleGenerator();
        for (int row = 0; row < sheet.Count; row++)
        {
            var record = new T();
            // Stops at the first bad row but keeps earlier ones: a fault at index 2 of 5 leaves
            // rows 0 and 1 in the list.
            if (sheet.Load(row, record) is [var first, ..])
                return new Error(Locale.Text(rowFailure, row, sheet.Count, first.GetLocalisedError()));
            generator.ReplaceUnsafeValues(record);
            rows.Add(record);
        }
        return Error.none;
    }
}
