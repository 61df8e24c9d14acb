/*
 * Tests three checks on translated texts: placeholders and characters with TranslationCheck,
 * punctuation with HouseStyle, and agreed terms with TranslationTerms. In the first and third
 * theory, a null fault means that nothing may be reported, and other values must occur in the one
 * fault found. Check builds the smallest input for TranslationCheck: one text in code and one
 * sheet row.
 */
namespace Tarsovin.Tools.Tests;

public class TranslationTests
{
    const string Key = "<b>{0}</b> soldiers hold {zone}";

    /// <summary>
    /// An empty translation is no fault but is pending. Missing or added placeholders, an unclosed
    /// tag and a stray brace all count as placeholder faults.
    /// </summary>
    [Theory]
    [InlineData("{zone} halten <b>{0}</b> Soldaten", null)]
    [InlineData("", null)]
    [InlineData("<b>{0}</b> Soldaten", "placeholders")]
    [InlineData("<b>{0}</b> {1} Soldaten halten {zone}", "placeholders")]
    [InlineData("<b>{0} Soldaten halten {zone}", "placeholders")]
    [InlineData("<b>{0}</b> Soldaten halten {zone}}", "placeholders")]
    [InlineData("<b>{0}</b> ᚠ {zone}", "U+16A0")]
    public void A_translation_must_keep_its_placeholders_and_use_only_drawable_characters(string german, string? fault)
    {
        var check = Check(Key, german);

        Assert.Equal(fault == null ? 0 : 1, check.Faults().Count());
        Assert.All(check.Faults(), line => Assert.Contains(fault ?? "", line));
        // The twelve other cells of the row are empty too, so the pending lines are filtered for
        // German.
        Assert.Equal(german == "", check.Pending().Any(line => line.Contains("German")));
    }

    /// <summary>
    /// The sheet's one row has Key as its text, so this text finds no match.
    /// </summary>
    [Fact]
    public void A_text_without_a_row_in_the_translation_sheet_is_reported() =>
        Assert.Contains("has no row", Assert.Single(Check("A new text", "").Faults()));

    /// <summary>
    /// Quotation marks depend on the language: single ones fail in French but pass in Italian,
    /// while apostrophes pass in both. German needs the dollar sign directly after the number.
    /// </summary>
    [Theory]
    [InlineData("de", "„Morgenrot“ kostet {0}$.", null)]
    [InlineData("de", "«Morgenrot» kostet {0}$.", "marks «» are")]
    [InlineData("de", "Das kostet ${0}.", "0$")]
    [InlineData("de", "Das kostet {0} $.", "0$")]
    [InlineData("de", "Das  kostet Geld.", "space")]
    [InlineData("de", "Das kostet Geld .", "space")]
    [InlineData("de", "Das kostet Geld. ", "space")]
    [InlineData("fr", "L'opération « Aube » : {0} $", null)]
    [InlineData("fr", "L'opération 'Aube'", "marks ' are")]
    [InlineData("it", "L'operazione 'Alba' costa un po' meno di {0}$ :)", null)]
    public void A_translation_uses_the_punctuation_of_its_language(string ident, string text, string? fault)
    {
        var language = TranslationFile.Languages.First(it => it.ident == ident);

        var found = HouseStyle.Faults(language, text, english: "It costs ${0}.");

        Assert.Equal(fault == null ? 0 : 1, found.Count());
        Assert.All(found, line => Assert.Contains(fault ?? "", line));
    }

    /// <summary>
    /// An English term counts with its capital letter, so "No insurgents" demands nothing. For "The
    /// Corruption Risk falls", a French text with just "corruption" lacks the longer term.
    /// </summary>
    [Theory]
    [InlineData("Insurgents flee", "Les insurgés fuient", "")]
    [InlineData("Insurgents flee", "Les rebelles fuient", "Insurgent")]
    [InlineData("No insurgents", "Aucun rebelle", "")]
    [InlineData("Train a National Soldier", "Formez une unité nationale", "")]
    [InlineData("The Corruption Risk falls", "Le risque de corruption baisse", "")]
    [InlineData("The Corruption Risk falls", "La corruption baisse", "Corruption Risk")]
    [InlineData("Corruption, or a Corruption Risk", "Un risque de corruption", "")]
    [InlineData("Camp", "Campement", "")]
    public void A_translation_uses_the_terms_for_translators(string english, string french, string missing)
    {
        // A comma separates accepted translations, so "nationale" satisfies the second one of
        // National Soldier. The term in asterisks is not demanded: "Campement" passes although the
        // table says "Camping".
        const string Table = """
            | English | French |
            |---|---|
            | Insurgent | Insurgé |
            | National Soldier | Soldat national, national |
            | Corruption | Corruption |
            | Corruption Risk | Risque de corruption |
            | *Camp* | Camping |
            """;

        Assert.Equal(missing, string.Join(',', new TranslationTerms(Table).Missing("French", english, french)));
    }

    static TranslationCheck Check(string textInCode, string german) =>
        new(
            [new(textInCode, "Some.cs")],
            [
                [Key, german, .. Enumerable.Repeat("", 12)],
            ]
        );
}
