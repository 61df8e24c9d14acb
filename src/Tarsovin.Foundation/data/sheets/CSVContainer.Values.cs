/*
 * Finds a cell by row and by column name or index, and stores its value in the caller's variable.
 * Overloads that take a name look it up in colMap and pass the index to the overload for the same
 * type. Numbers, flags and requirements go through TryConvert, which fetches the text and hands it
 * to a parser that returns null for text it cannot read. Percentages, colours, texts and lists
 * take their own paths, but all of them check the row first.
 */
using System.Globalization;

namespace com.vantorstudios.foundation;

// Converts cells to typed values. These methods return false and leave the value unchanged if the column's name is
// unknown, or if the cell's text is malformed, which is logged. An empty cell makes a text or a list empty, and leaves
// other values as they are. A malformed number in a list throws a FormatException. If "pieces" are given, they are
// parsed instead of the cell.
public partial class CSVContainer
{
    /// <summary>
    /// Neither spaces nor a decimal point are accepted: "1,234" gives 1234, but " 12" and "12.0"
    /// are malformed.
    /// </summary>
    const NumberStyles WholeNumber = NumberStyles.AllowLeadingSign | NumberStyles.AllowThousands;
    const NumberStyles DecimalNumber = NumberStyles.Float | NumberStyles.AllowThousands;

    /// <summary>Numbers such as 1,234.5, whatever the player's language.</summary>
    static readonly NumberFormatInfo british = NumberFormatInfo.InvariantInfo;

    /// <summary>
    /// An unknown name fails here without a log entry, before the row is checked.
    /// </summary>
    public bool TryParse(int row, string col, ref int value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    public bool TryParse(int row, string col, ref short value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    public bool TryParse(int row, string col, ref float value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    public bool TryParse(int row, string col, ref bool value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    public bool TryParse(int row, string col, ref Requirement value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    public bool TryParse(int row, string col, ref Color value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    public bool TryParse(int row, string col, ref string value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    public bool TryParse(int row, string col, ref string[] value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    public bool TryParse(int row, string col, ref int[] value) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value);

    /// <summary>
    /// The column must exist, although its cell is not read.
    /// </summary>
    public bool TryParse(int row, string col, ref int[] value, string[] pieces) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value, pieces);

    public bool TryParse(int row, string col, ref float[] value, string[] pieces) =>
        colMap.TryGetValue(col, out var index) && TryParse(row, index, ref value, pieces);

    public bool TryParse(int row, int col, ref int value) => TryConvert(row, col, ref value, "int", ParseWhole<int>);

    public bool TryParse(int row, int col, ref short value) =>
        TryConvert(row, col, ref value, "int", ParseWhole<short>);

    public bool TryParse(int row, int col, ref float value)
    {
        if (!ValidRow(row))
            return false;
        // A missing column or cell gives null here without logging. It does not match the pattern,
        // so TryConvert reports it.
        if (csv[row].ElementAtOrDefault(col) is not ([.. var percentage, '%'] and var cell))
            return TryConvert(row, col, ref value, "float", ParseFloat);

        if (ParseFloat(percentage) is not { } hundredths)
        {
            Log.Warning(
                "Unable to parse percentage '{0}' at row: {1}, column: {2}, into type float. File: {3}",
                cell,
                row,
                ColumnName(col),
                csvId
            );
            return false;
        }
        // "50%" gives 0.5. The range is not limited, so "150%" gives 1.5.
        value = hundredths * 0.01f;
        return true;
    }

    public bool TryParse(int row, int col, ref bool value) => TryConvert(row, col, ref value, "bool", ParseBool);

    public bool TryParse(int row, int col, ref Requirement value) =>
        TryConvert(row, col, ref value, "Requirement", ParseRequirement);

    /// <summary>Unlike the others, also logs a warning if the cell is empty.</summary>
    public bool TryParse(int row, int col, ref Color value)
    {
        // Even a column given by index needs a header here.
        if (!ValidRow(row) || !HasHeader(col) || col >= colIds.Length)
            return false;
        // Parses into a local variable, because a failure sets the result to transparent black,
        // which must not replace the caller's colour.
        if (!ColorText.TryParse(GetValue(row, col), out var color))
            return WarnUnparsed(row, col, "Color");
        value = color;
        return true;
    }

    /// <summary>Leaves the value unchanged if the row is too short to have this cell.</summary>
    public bool TryParse(int row, int col, ref string value)
    {
        if (!ValidRow(row))
            return false;
        // For a column index outside the row, GetValue returns an empty text, which does replace
        // the value.
        value = GetValue(row, col) ?? value;
        return true;
    }

    public bool TryParse(int row, int col, ref string[] value)
    {
        if (!ValidRow(row))
            return false;
        // Commas and spaces both separate, and empty pieces are dropped: "a, b c" gives "a", "b"
        // and "c".
        value = Split(GetValue(row, col));
        return true;
    }

    public bool TryParse(int row, int col, ref int[] value)
    {
        if (!ValidRow(row))
            return false;
        // If a piece cannot be parsed, the exception leaves the caller with this empty list, not
        // the old one. The text "1,234" gives two numbers, 1 and 234.
        value = [];
        return TryParse(row, col, ref value, Split(GetValue(row, col)));
    }

    public bool TryParse(int row, int col, ref int[] value, string[] pieces)
    {
        if (!ValidRow(row))
            return false;
        // The array is assigned after all pieces are parsed, so an exception here keeps the old
        // one. A number too large for an int throws an OverflowException.
        value = [.. pieces.Select(piece => int.Parse(piece, british))];
        return true;
    }

    public bool TryParse(int row, int col, ref float[] value, string[] pieces)
    {
        if (!ValidRow(row))
            return false;
        // Unlike in the integer list, a piece may contain thousands separators: "1,234.5" gives
        // 1234.5.
        value = [.. pieces.Select(piece => float.Parse(piece, british))];
        return true;
    }

    /// <summary>
    /// The converter returns null on failure, which keeps malformed text apart from a valid 0 or
    /// false.
    /// </summary>
    bool TryConvert<T>(int row, int col, ref T value, string typeName, Func<string, T?> convert)
        where T : struct
    {
        if (!ValidRow(row))
            return false;
        string? cell = GetValue(row, col);
        // No further warning is needed: the cell is blank, or the column index is outside the row,
        // which GetValue has logged. A null cell, from a short line, is reported below.
        if (cell == "")
            return false;
        if (cell == null || convert(cell) is not { } converted)
            return WarnUnparsed(row, col, typeName);
        value = converted;
        return true;
    }

    /// <summary>
    /// Returns false so that callers can log and fail in one statement.
    /// </summary>
    bool WarnUnparsed(int row, int col, string typeName)
    {
        Log.Warning(
            "Unable to parse value '{0}' at row: {1}, column: {2}, into type {4}. File: {3}",
            GetValue(row, col),
            row,
            ColumnName(col),
            csvId,
            typeName
        );
        return false;
    }

    /// <summary>
    /// Falls back to the index if the header has no such column.
    /// </summary>
    string ColumnName(int col) => colIds.ElementAtOrDefault(col) ?? col.ToString(british);

    /// <summary>
    /// A number outside the range of T counts as malformed: "40000" fits an int, but not a short.
    /// </summary>
    static T? ParseWhole<T>(string cell)
        where T : struct, INumberBase<T> => T.TryParse(cell, WholeNumber, british, out var number) ? number : null;

    static float? ParseFloat(string cell) =>
        float.TryParse(cell, DecimalNumber, british, out var number) ? number : null;

    /// <summary>
    /// Other numbers, such as "2", give null and so count as malformed.
    /// </summary>
    static bool? ParseBool(string cell) =>
        cell.ToLowerInvariant() switch
        {
            "on" or "enabled" or "1.0" or "1" or "yes" => true,
            "off" or "disabled" or "0.0" or "0" or "-1" or "-1.0" or "no" => false,
            var word => bool.TryParse(word, out var flag) ? flag : null,
        };

    /// <summary>
    /// Case is ignored, but spaces are not: "Yes" matches, " yes" gives null.
    /// </summary>
    static Requirement? ParseRequirement(string cell) =>
        cell.ToLowerInvariant() switch
        {
            "no" => Requirement.No,
            "yes" => Requirement.Yes,
            "optional" => Requirement.Optional,
            _ => null,
        };
}
