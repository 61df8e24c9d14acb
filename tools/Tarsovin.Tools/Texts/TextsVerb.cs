/*
 * Rewrites the translation sheet from the texts that GameTexts lists, carrying over the
 * translations that it already had. Create only describes the command; Run does the work when the
 * command is invoked.
 */
using System.CommandLine;

namespace Tarsovin.Tools;

/// <summary>Brings the translation sheet's rows up to date, and keeps the translations of texts that remain.</summary>
static class TextsVerb
{
    public static Command Create()
    {
        var origins = new Option<bool>("--origins")
        {
            Description = "Also print, for each row, the file that it is from.",
        };
        var verb = new Command("texts", "Gives the translation sheet a row for each English text, and no others.")
        {
            origins,
        };
        verb.SetAction(given => Run(given.GetValue(origins)));
        return verb;
    }

    static void Run(bool printOrigins)
    {
        using var host = new HeadlessHost();
        // The sheet is read in full before Write replaces it. Of rows with the same key the first
        // is kept; without DistinctBy, ToDictionary would throw.
        var old = TranslationFile.Read().DistinctBy(KeyOf).ToDictionary(KeyOf);
        string[] untranslated = [.. TranslationFile.Columns.Select(_ => "")];
        List<string[]> rows =
        [
            .. GameTexts.All.Select(
                string[] (text) => [text.Name, .. old.GetValueOrDefault(new(text.Name), untranslated)[1..]]
            ),
        ];
        TranslationFile.Write(rows);

        if (printOrigins)
            foreach (var text in GameTexts.All)
                Console.WriteLine($"{text.File}\t{text.Name.ReplaceLineEndings("\\n")}");
        // With 100 old keys and 98 rows, 95 of them known, this reports 3 added and 5 dropped.
        int kept = rows.Count(row => old.ContainsKey(KeyOf(row)));
        Console.WriteLine($"{rows.Count} rows: {rows.Count - kept} added, {old.Count - kept} dropped.");
    }

    static NormalizedString KeyOf(string[] row) => new(row[0]);
}
