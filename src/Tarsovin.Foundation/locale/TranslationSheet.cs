using System.Text;
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>Reads a sheet of translations.</summary>
public static class TranslationSheet
{
    const int LengthOfAPiece = 1 << 16;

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

    // The largest sheet by far, which in one piece would take several times its size.
    static CSVContainer? Load(string sheet)
    {
        CSVContainer? whole = null;
        foreach (string piece in InPieces(sheet))
        {
            var rows = new CSVContainer(piece, sheet);
            if (whole == null)
                whole = rows;
            else
                whole.csv.AddRange(rows.csv);
        }
        return whole ?? CSVContainer.CreateFromAsset(sheet);
    }

    // Each begins with the header.
    static IEnumerable<string> InPieces(string sheet)
    {
        if (CSVContainer.FileTabFormat(sheet) is not [var book, var tab])
            yield break;
        if (Resources.FileOf(CSVContainer.BuildAssetPath(book, tab)) is not { } file)
            yield break;

        using var lines = File.OpenText(file);
        string header = lines.ReadLine() + '\n';
        var piece = new StringBuilder(header);
        bool isInCell = false;
        while (lines.ReadLine() is { } line)
        {
            piece.Append(line).Append('\n');
            isInCell ^= line.AsSpan().Count('"') % 2 == 1;
            if (isInCell || piece.Length < LengthOfAPiece)
                continue;
            yield return piece.Replace("\\n", "\n").ToString();
            piece.Clear().Append(header);
        }
        if (piece.Length > header.Length)
            yield return piece.Replace("\\n", "\n").ToString();
    }
}
