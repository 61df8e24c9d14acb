using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>Reads a sheet of translations.</summary>
public static class TranslationSheet
{
    static (string Sheet, Task<CSVContainer?> Reading)? ahead;

    /// <summary>Starts to read a sheet on another thread, for a translator that is to be made soon.</summary>
    public static void ReadAhead(string sheet) => ahead = (sheet, Task.Run(() => Load(sheet)));

    internal static CSVContainer? Read(string sheet)
    {
        if (ahead is not { } begun || begun.Sheet != sheet)
            return Load(sheet);
        ahead = null;
        return begun.Reading.Result;
    }

    internal static IEnumerable<(string key, string text)> Rows(
        CSVContainer? csv,
        string sheet,
        string keyColumn,
        string textColumn
    )
    {
        if (csv == null)
        {
            Log.Error("Could not load localization sheet '{0}'.", sheet);
            return [];
        }
        int keys = csv.GetColumnIndex(keyColumn);
        int texts = csv.GetColumnIndex(textColumn);
        return Enumerable
            .Range(0, csv.Count)
            .Select(row => (csv.GetValue(row, keys) ?? "", csv.GetValue(row, texts) ?? ""));
    }

    /// <summary>An empty cell is a translation that nobody has written yet.</summary>
    internal static string? Usable(string? translation, string key) =>
        translation == "" && key != "" ? null : translation;

    static CSVContainer? Load(string sheet) => CSVContainer.CreateFromAsset(sheet, parseCol: true, 0);
}
