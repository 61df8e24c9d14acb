namespace Tarsovin.Playing;

/// <summary>The translation sheet in the repository: a row for each text, with a cell for each language.</summary>
public static class TranslationFile
{
    public static string Path => AssetFolder.File("generated/localization - Tarsovin - default.csv");

    /// <summary>English comes first, and is the key.</summary>
    public static Language[] Languages => new DovrexFoundationServices().GetAvailableLanguages();

    /// <summary>A column for each language, and a last one for English that differs from its key.</summary>
    public static string[] Columns =>
        [.. Languages.Select(language => language.ident), ScreenServices.ProofreadEnglish];

    /// <summary>The cells come in the order of <see cref="Columns"/>, whatever the file's order is.</summary>
    public static List<string[]> Read()
    {
        var sheet = new CSVContainer(File.ReadAllText(Path).Replace("\\n", "\n"));
        int[] columns = [.. Columns.Select(column => sheet.colMap.GetValueOrDefault(column, -1))];
        return [.. sheet.csv.Select(row => columns.Select(column => row.ElementAtOrDefault(column) ?? "").ToArray())];
    }

    public static void Write(IEnumerable<string[]> rows)
    {
        var lines = rows.Prepend(Columns).Select(row => string.Join(',', row.Select(Quoted)) + "\n");
        File.WriteAllText(Path, string.Concat(lines));
    }

    static string Quoted(string cell) => $"\"{cell.Replace("\"", "\"\"").ReplaceLineEndings("\\n")}\"";
}
