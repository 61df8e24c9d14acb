/*
 * Builds a header line from the names of the marked fields of T, then one line for each item.
 * ConvertToString drives this: each line goes through AppendLine, which quotes the cells, and
 * AppendValue, which escapes their text.
 */
using System.Globalization;
using System.Reflection;
using System.Text;

namespace com.vantorstudios.foundation;

/// <summary>
/// Converts objects to the text of a sheet. <see cref="CSVContainer"/> can read it back without loss, unless an element
/// of a list is empty, or contains a comma or a space.
/// </summary>
public class CSVWriter<T>(IEnumerable<T> items)
{
    const string newLine = "\n";

    public Error<string> ConvertToString()
    {
        // An exception while enumerating or formatting the items becomes the result, and the text
        // built so far is dropped.
        try
        {
            var text = new StringBuilder();
            AppendHeader(text);
            foreach (var item in items)
                AppendRow(text.Append(newLine), item);
            return new Error<string>(value: text.ToString());
        }
        catch (Exception e)
        {
            return new Error<string>(e);
        }
    }

    /// <summary>
    /// Header and rows share this array, which keeps values under their names.
    /// </summary>
    static FieldInfo[] GetFields() => SheetFields<T>.Written;

    static void AppendHeader(StringBuilder text) => AppendLine(text, GetFields().Select(field => field.Name));

    static void AppendRow(StringBuilder text, T item) =>
        AppendLine(text, GetFields().Select(field => field.GetValue(item)));

    static void AppendLine(StringBuilder text, IEnumerable<object?> values)
    {
        foreach (var (index, value) in values.Index())
        {
            text.Append(index == 0 ? "\"" : ",\"");
            AppendValue(text, value);
            text.Append('"');
        }
    }

    /// <summary>
    /// Null leaves the cell empty. An array fills one cell, such as "1,2".
    /// </summary>
    static void AppendValue(StringBuilder text, object? value)
    {
        if (value is Array elements)
            text.AppendJoin(',', elements.Cast<object?>().Select(TextForm).Select(EscapeAsValue));
        else if (value != null)
            text.Append(EscapeAsValue(TextForm(value)));
    }

    /// <summary>
    /// An absent element cannot be written as an empty one: the reader drops those, so later
    /// elements would move up.
    /// </summary>
    static string TextForm(object? value) =>
        value switch
        {
            null => throw new InvalidDataException("A list holds an absent element."),
            Color color => ColorText.Format(color),
            _ => string.Create(CultureInfo.InvariantCulture, $"{value}"),
        };

    /// <summary>
    /// CSVParser turns the doubled quotes back into single ones.
    /// </summary>
    static string EscapeAsValue(string text) => text.Replace("\"", "\"\"");
}
