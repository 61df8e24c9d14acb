namespace com.vantorstudios.foundation;

/// <summary>
/// A parsed data sheet: rows of text cells, found by column name or index. The header does not count as a row.
/// </summary>
public partial class CSVContainer
{
    // Part of the key in colMap if an earlier column has the same name. It could be any text that no name contains.
    const string DuplicateSuffix = "_duplicate_column_vantor_cookies_daffodil";
    const string NoHeaderWarning = "Attempt to locate column '{0}' was unsuccesful, no colIDs currently exists!";

    /// <summary>The separators of lists inside a cell.</summary>
    public static readonly string[] splitter = [",", " "];

    /// <summary>The rows. If a row is shorter than the others, its missing cells are null.</summary>
    public readonly List<string?[]> csv;

    /// <summary>The column names; empty if the sheet has no header.</summary>
    public string[] colIds { get; private set; } = [];
    public readonly Dictionary<string, int> colMap = [];

    /// <summary>The name of the sheet in log messages.</summary>
    public readonly string csvId;

    public CSVContainer(string csvContent, bool parseCol = true, int skiprows = 0)
        : this(csvContent, "unknown", parseCol, skiprows) { }

    /// <summary>Throws <see cref="FormatException"/> if the text is malformed.</summary>
    /// <param name="parseCol">Whether the first line after the skipped ones is the header.</param>
    public CSVContainer(string csvContent, string id, bool parseCol = true, int skiprows = 0)
    {
        csvId = id;
        csv = CSVParser.ParseCSVString(csvContent, parseCol ? skiprows + 1 : skiprows);
        if (parseCol)
            GetColumnNames(csvContent, skiprows);
    }

    public int Count => csv.Count;

    void GetColumnNames(string csvContent, int beginRowIndex)
    {
        var lines = CSVParser.ParseCSVString(csvContent, beginRowIndex, numRows: 1);
        if (lines.Count == 0)
        {
            Log.Warning("Can't retrieve column names. CSV is empty.");
            return;
        }

        colIds = [.. lines[0].Select(name => name ?? "")];
        foreach (var (index, name) in colIds.Index())
        {
            if (!colMap.TryAdd(name, index))
                colMap[name + DuplicateSuffix + index] = index;
        }
    }

    public bool HasColumn(string col) => HasHeader(col) && colMap.ContainsKey(col);

    /// <summary>The index of a column. If the name is unknown, logs a warning and returns 0.</summary>
    public int GetColumnIndex(string col)
    {
        if (!colMap.TryGetValue(col, out var index))
            Log.Warning("Attempt to locate column '{0}' was unsuccesful", col);
        return index;
    }

    /// <returns>The first row whose cell equals <paramref name="value"/>, or -1.</returns>
    public int FindRow(string? col, string? value) => FindRow(col, cell => cell == value);

    public int FindRow(int col, string? value) => FindRow(col, cell => cell == value);

    public int FindRow(string? col, Func<string, bool> predicate) =>
        col != null && HasColumn(col) ? FindRow(colMap[col], predicate) : -1;

    public int FindRow(int col, Func<string, bool> predicate) =>
        csv.FindIndex(row => row[col] is { } cell && predicate(cell));

    /// <returns>
    /// Null if the row is too short to have this cell. If the row or the column does not exist, logs an error and
    /// returns null.
    /// </returns>
    public string? GetValue(int row, string col)
    {
        if (!HasHeader(col) || !ValidRow(row))
            return null;
        if (colMap.TryGetValue(col, out var index))
            return csv[row][index];
        Log.Error(
            "Unable to retrieve value from csv \"{2}\". Row \"{0}\" does not have column index \"{1}\"",
            row,
            col,
            csvId
        );
        return null;
    }

    /// <returns>
    /// Null if the row is too short to have this cell. If the row or the column does not exist, logs that and returns
    /// an empty text.
    /// </returns>
    public string? GetValue(int row, int col) => ValidRow(row) && ValidCol(row, col) ? csv[row][col] : "";

    public string[] GetArray(int row, string col) => Split(GetValue(row, col));

    public bool ValidRow(int row)
    {
        if (row >= 0 && row < Count)
            return true;
        Log.Error("Row {0} is out of bounds in csv file '{1}'", row, csvId);
        return false;
    }

    public bool ValidCol(int row, int col)
    {
        if (col >= 0 && col < csv[row].Length)
            return true;
        Log.Warning("Column {0} is out of bounds in csv file '{1}' on row {2}", col, csvId, row);
        return false;
    }

    bool HasHeader(object wantedColumn)
    {
        if (colIds.Length == 0)
            Log.Warning(NoHeaderWarning, wantedColumn);
        return colIds.Length > 0;
    }

    static string[] Split(string? cell) => cell?.Split(splitter, StringSplitOptions.RemoveEmptyEntries) ?? [];
}
