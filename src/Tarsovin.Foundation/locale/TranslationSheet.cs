namespace com.vantorstudios.foundation;

/// <summary>Reads a sheet of translations.</summary>
static class TranslationSheet
{
    public static IEnumerable<(string key, string text)> Rows(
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
    public static string? Usable(string? translation, string key) =>
        translation == "" && key != "" ? null : translation;
}
