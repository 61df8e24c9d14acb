using System.Text;
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>Reads translation sheets.</summary>
public static class TranslationSheet
{
    const int ChunkLength = 1 << 16;

    static (string Sheet, Task<CSVContainer?> Reading)? ahead;

    /// <summary>Starts to read a sheet on another thread, before a localizer needs it.</summary>
    public static void ReadAhead(string sheet) => ahead = (sheet, Task.Run(() => Load(sheet)));

    internal static CSVContainer? Read(string sheet)
    {
        if (ahead is not { } started || started.Sheet != sheet)
            return Load(sheet);
        ahead = null;
        return started.Reading.Result;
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

    /// <summary>
    /// Returns null for an empty cell, because the text has not been translated yet. Only an empty text has an empty
    /// translation.
    /// </summary>
    internal static string? NullIfEmpty(string? translation, string key) =>
        translation == "" && key != "" ? null : translation;

    // Parses the sheet in chunks. It is by far the largest sheet, and parsing it at once would take several times its
    // size in memory. CreateFromAsset handles a name without a "$tab", and reports a missing sheet.
    static CSVContainer? Load(string sheet)
    {
        CSVContainer? whole = null;
        foreach (string chunk in ReadChunks(sheet))
        {
            var rows = new CSVContainer(chunk, sheet);
            if (whole == null)
                whole = rows;
            else
                whole.csv.AddRange(rows.csv);
        }
        return whole ?? CSVContainer.CreateFromAsset(sheet);
    }

    // Each chunk starts with the header.
    static IEnumerable<string> ReadChunks(string sheet)
    {
        if (CSVContainer.FileTabFormat(sheet) is not [var book, var tab])
            yield break;
        if (Resources.FileOf(CSVContainer.BuildAssetPath(book, tab)) is not { } file)
            yield break;

        using var lines = File.OpenText(file);
        string header = lines.ReadLine() + '\n';
        var chunk = new StringBuilder(header);
        bool isInQuotes = false;
        while (lines.ReadLine() is { } line)
        {
            chunk.Append(line).Append('\n');
            isInQuotes ^= line.AsSpan().Count('"') % 2 == 1;
            if (isInQuotes || chunk.Length < ChunkLength)
                continue;
            yield return chunk.Replace("\\n", "\n").ToString();
            chunk.Clear().Append(header);
        }
        if (chunk.Length > header.Length)
            yield return chunk.Replace("\\n", "\n").ToString();
    }
}
