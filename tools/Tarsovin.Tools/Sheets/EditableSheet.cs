/*
 * Holds a CSV sheet as text, so that it can be changed and written again without interpreting its
 * cells. Read loads the rows, the public Apply hands each name in a section to the private one,
 * and Write turns the rows it is given into CSV. Rows are changed in place and each entry sees the
 * work of those before it, so their order matters.
 */
using Row = System.Collections.Generic.Dictionary<string, string>;

namespace Tarsovin.Tools;

/// <summary>A sheet's cells as text, to which a list of changes can be applied. See docs/scenarios.md.</summary>
sealed class EditableSheet
{
    const string Ident = "ident";

    public List<string> Columns { get; private init; } = [];
    public List<Row> Rows { get; private init; } = [];

    /// <summary>
    /// Lines above the columns' names, such as a title, are passed over with skipRows.
    /// </summary>
    public static EditableSheet Read(string file, int skipRows = 0)
    {
        var sheet = new CSVContainer(File.ReadAllText(file), skiprows: skipRows);
        return new EditableSheet
        {
            Columns = [.. sheet.colIds],
            Rows =
            [
                .. Enumerable
                    .Range(0, sheet.Count)
                    .Select(row => sheet.colIds.ToDictionary(column => column, it => sheet.GetValue(row, it) ?? "")),
            ],
        };
    }

    /// <summary>
    /// Only the list of columns shrinks, and the rows keep their cells. The ident stays in any
    /// case, because ScenarioBaker skips the first column when it writes the zones.
    /// </summary>
    public void KeepOnly(string[] columns) => Columns.RemoveAll(column => column != Ident && !columns.Contains(column));

    /// <summary>Applies the entries under "[section]", in order. False if there is none.</summary>
    public bool Apply(ArtTable changes, string section)
    {
        // The slash keeps a section from matching a longer one that begins alike. Apply later cuts
        // it off too: "actions/foo" leaves "foo".
        var entries = changes.Entries.Where(entry => entry.Name.StartsWith(section + "/")).ToList();
        foreach (var entry in entries)
        foreach (string name in entry.Names)
            Apply(entry, name[(section.Length + 1)..]);
        return entries.Count > 0;
    }

    /// <summary>A title takes a line of its own above the columns' names.</summary>
    public string Write(IEnumerable<Row> rows, string? title = null)
    {
        // Every cell is quoted and its quotes are doubled, so commas and line breaks may stand in
        // it.
        static string Line(IEnumerable<string> cells) =>
            string.Join(',', cells.Select(cell => $"\"{cell.Replace("\"", "\"\"")}\""));

        // A new row has only the cells that its entry sets; the others are written empty.
        var lines = rows.Select(row => Line(Columns.Select(column => row.GetValueOrDefault(column, ""))));
        string table = string.Join('\n', lines.Prepend(Line(Columns))) + "\n";
        // The title's line is padded with empty cells to the width of the table.
        return title == null ? table : Line([title, .. Columns.Skip(1).Select(_ => "")]) + "\n" + table;
    }

    void Apply(ArtEntry entry, string name)
    {
        List<Row> rows = entry.Head.Words switch
        {
            [] or ["removed"] or ["last"] => Named(name),
            ["new"] => [Add(name, [])],
            ["like", var model] => [Add(name, new(Named(model)[0]))],
            _ => throw new FormatException(
                $"'{entry.Head.TextFrom(0)}' is not 'new', 'like ROW', 'last' or 'removed'."
            ),
        };
        // Dictionaries are compared by reference, so just the rows found above go, and not others
        // with equal cells.
        if (entry.Head.Words is ["removed" or "last"])
            Rows.RemoveAll(rows.Contains);
        if (entry.Head.Words is ["last"])
            Rows.AddRange(rows);
        foreach (var line in entry.Lines)
        {
            // A column that the sheet lacks is added at its end.
            if (!Columns.Contains(line.Words[0]))
                Columns.Add(line.Words[0]);
            rows.ForEach(row => row[line.Words[0]] = line.TextFrom(1));
        }
    }

    Row Add(string ident, Row row)
    {
        // Set after copying, or a row made with "like" would keep its model's ident.
        row[Ident] = ident;
        Rows.Add(row);
        return row;
    }

    // A name is an ident, or COLUMN=VALUE for all rows with this value.
    List<Row> Named(string name)
    {
        // Just one "=" makes a condition; "a=b=c" is looked up as an ident. The result is never
        // empty, so the caller may take its first row.
        var (column, value) = name.Split('=') is [var key, var wanted] ? (key, wanted) : (Ident, name);
        return Rows.FindAll(row => row.GetValueOrDefault(column) == value) is { Count: > 0 } rows
            ? rows
            : throw new FormatException($"There is no row '{name}'.");
    }
}
