/*
 * Builds the English to Japanese table row by row from the whole sheet and compares it with the
 * one SpreadsheetLocalizer loads.
 */
namespace Tarsovin.Presentation.Tests;

public class TranslationTests : KitTest
{
    [Fact]
    public void Reading_the_translations_in_chunks_gives_the_same_result_as_the_whole_file()
    {
        const string Sheet = "localization - Tarsovin.xlsx$default";
        var whole = CSVContainer.CreateFromAsset(Sheet)!;
        var expected = new Dictionary<NormalizedString, string>();
        // If two keys are equal after normalization, the later row wins, and the localizer must
        // agree.
        for (int row = 0; row < whole.Count; row++)
            expected[new(whole.GetValue(row, "en")!)] = whole.GetValue(row, "ja")!;

        Assert.Equal(expected, new SpreadsheetLocalizer(Sheet, Locale.JA).strings);
    }
}
