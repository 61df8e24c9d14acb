namespace Tarsovin.Presentation.Tests;

public class TranslationTests : KitTest
{
    [Fact]
    public void Read_in_pieces_the_translations_are_those_of_the_whole_file()
    {
        const string Sheet = "localization - Tarsovin.xlsx$default";
        var whole = CSVContainer.CreateFromAsset(Sheet)!;
        var expected = new Dictionary<NormalizedString, string>();
        for (int row = 0; row < whole.Count; row++)
            expected[new(whole.GetValue(row, "en")!)] = whole.GetValue(row, "ja")!;

        Assert.Equal(expected, new SpreadsheetLocalizer(Sheet, Locale.JA).strings);
    }
}
