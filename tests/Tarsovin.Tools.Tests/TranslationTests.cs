namespace Tarsovin.Tools.Tests;

public class TranslationTests
{
    const string Key = "<b>{0}</b> soldiers hold {zone}";

    [Theory]
    [InlineData("{zone} halten <b>{0}</b> Soldaten", null)]
    [InlineData("", null)]
    [InlineData("<b>{0}</b> Soldaten", "placeholders")]
    [InlineData("<b>{0}</b> {1} Soldaten halten {zone}", "placeholders")]
    [InlineData("<b>{0} Soldaten halten {zone}", "placeholders")]
    [InlineData("<b>{0}</b> Soldaten halten {zone}}", "placeholders")]
    [InlineData("<b>{0}</b> ᚠ {zone}", "U+16A0")]
    public void A_cell_must_keep_its_placeholders_and_be_drawable(string german, string? fault)
    {
        var check = Check(Key, german);

        Assert.Equal(fault == null ? 0 : 1, check.Faults().Count());
        Assert.All(check.Faults(), line => Assert.Contains(fault ?? "", line));
        Assert.Equal(german == "", check.Pending().Any(line => line.Contains("German")));
    }

    [Fact]
    public void A_text_without_a_row_is_a_fault() =>
        Assert.Contains("has no row", Assert.Single(Check("A new text", "").Faults()));

    static TranslationCheck Check(string textInCode, string german) =>
        new(
            [new(textInCode, "Some.cs")],
            [
                [Key, german, .. Enumerable.Repeat("", 12)],
            ]
        );
}
