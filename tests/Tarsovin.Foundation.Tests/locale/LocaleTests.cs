/*
 * Checks how Locale translates texts, fills in placeholders and formats numbers, money and dates.
 * The constructor installs the Services stub as the shared instance and then sets up the
 * localisers, which take languages and the test spreadsheet from it. Locale and the shared
 * instance are global, so Dispose puts the symbols, language, services and culture back after each
 * test.
 */
using System.Globalization;

namespace Tarsovin.Foundation.Tests;

public class LocaleTests : HostedTest
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so these two fields hold the values
    /// from before the stub is installed.
    /// </summary>
    readonly FoundationServices installed = FoundationServices.sharedInstance;
    readonly CultureInfo culture = CultureInfo.CurrentCulture;
    readonly Services services = new();
    readonly SymbolSet symbols = Locale.AddSymbolSet(new() { ["{zone}"] = "Echo", ["{player1}"] = "never" });

    public LocaleTests()
    {
        // The stub must be in place first, because the setup asks the shared instance for
        // languages and localisers.
        FoundationServices.sharedInstance = services;
        Locale.SetupLocalizers();
    }

    public override void Dispose()
    {
        symbols.Dispose();
        // The language is switched back while the stub is still installed; the earlier services
        // and culture follow, so they have the last word.
        Locale.SwitchLanguage(Locale.EN);
        (FoundationServices.sharedInstance, CultureInfo.CurrentCulture) = (installed, culture);
        base.Dispose();
    }

    /// <summary>
    /// Some rows are fallbacks: an unknown symbol loses its braces, and a text with {player1} is
    /// returned untouched, even its {zone}, although both symbols have values.
    /// </summary>
    [Theory]
    [InlineData("Attack {zone} with {0}", "Greife Echo mit 1234 an")]
    [InlineData("Two\r\nlines", "Zwei\nZeilen")]
    [InlineData("Twice", "Zweitens")]
    [InlineData("Untranslated", "Untranslated")]
    [InlineData("Too few {0}", "Too few {0}")]
    [InlineData("{emph}Pay{/emph} {0:N0} to {zone}", "<b>Pay</b> 1,234 to Echo")]
    [InlineData("In {nowhere}!", "In  nowhere !")]
    [InlineData("{zone} and {player1}", "{zone} and {player1}")]
    [InlineData(null, "(null)")]
    public void On_a_German_device_texts_are_translated_if_possible_and_their_placeholders_are_filled_in(
        string? english,
        string shown
    )
    {
        Assert.Equal(shown, Locale.Text(english, 1234));
        // The stored preference "xxx" is not used; the device language has replaced it.
        Assert.Equal("de", services.preferred);
        Assert.Empty(errors);
    }

    /// <summary>
    /// Only exactly 1 selects the singular, so 21 is plural. Brackets stay as they are when no
    /// number precedes them or when they hold an ordinary remark.
    /// </summary>
    [Theory]
    [InlineData("{0} month(s)", 1, "1 month")]
    [InlineData("{0} month(s)", 12, "12 months")]
    [InlineData("{0} m(ês|eses) (Opium: ??)", 1, "1 mês (Opium: ??)")]
    [InlineData("{0} m(ês|eses)", 21, "21 meses")]
    [InlineData("{0} projeto(s) concluído(s).", 1, "1 projeto concluído.")]
    [InlineData("Zone(s)", 1, "Zone(s)")]
    public void A_plural_ending_depends_on_the_number_before_it(string english, int number, string shown) =>
        Assert.Equal(shown, Locale.Text(english, number));

    [Theory]
    [InlineData("{0}")]
    [InlineData("a{b")]
    [InlineData("}{zone}")]
    public void Braces_in_the_value_of_a_symbol_are_not_interpreted(string name)
    {
        // The inner set hides "Echo" until it is disposed. Its value must appear literally, even
        // where it looks like a placeholder such as {0}.
        using (Locale.AddSymbolSet(new() { ["{zone}"] = name }))
            Assert.Equal($"Greife {name} mit 2 an", Locale.Text("Attack {zone} with {0}", 2));
        Assert.Equal("Echo", Locale.Text("{zone}"));
    }

    [Fact]
    public void Changing_the_language_changes_texts_and_currency_but_not_number_separators()
    {
        // Months count from zero: 2 is March, and 12 is already out of range and gives "Unk".
        var march = new DovrexDate(2004, 2, 0);
        Assert.Equal(("Mär 2004", "-1,234.5$"), (Locale.Date(march), Locale.Money(-1234.5f, 1)));

        Locale.SwitchLanguage(Locale.JA);
        Assert.Equal(
            ("2004年3月", "$1,234", "$-1", "Unk"),
            (Locale.Date(march), Locale.Money(1234), Locale.Money(-1), Locale.Month(new(0, 12, 0)))
        );

        Locale.SwitchLanguage(Locale.DA);
        // This translation names the number before the zone, so placeholders are matched by name
        // and not by position.
        Assert.Equal("با 2 به Echo حمله کنید", Locale.Text("Attack {zone} with {0}", 2));
    }

    [Fact]
    public void Signs_and_percentages_have_the_format_that_the_screens_expect()
    {
        // An integer zero gets a plus sign but a decimal zero does not, and values that round to
        // zero lose their minus. A negative count of decimals is accepted and shows none.
        Assert.Equal(
            ["+0", "-1234", "0.0", "+25.6%", "+0%", "-10%", "0%", "0.00 of -12"],
            new[]
            {
                Locale.Number(0, true),
                Locale.Number(-1234, true),
                Locale.Number(0f, 1, true),
                Locale.Percent(0.256f, 1, true),
                Locale.Percent(0, -3, true),
                Locale.Percent(-0.1f, 0, true),
                Locale.Percent(-0.001f),
                Locale.Text("{0:F2} of {1:F0}", -0.001f, -12.4f),
            }
        );
    }

    [Fact]
    public void A_translation_override_is_used_until_the_overrides_are_removed()
    {
        // The file name joins the name of the override and the language, the same two values that
        // are passed below.
        File.WriteAllText(
            Path.Combine(Application.DataFolder, "mine - de.csv"),
            "\"original\",\"de\"\n\"Twice\",\"Mein Wort\"\n"
        );
        Locale.PrependStringOverride("mine", "de");
        Assert.Equal("Mein Wort", Locale.Text("Twice"));
        Locale.RemoveStringOverrides();
        Assert.Equal("Zweitens", Locale.Text("Twice"));
    }

    /// <summary>
    /// Each stretch of text outside braces becomes one " ANN ", whatever its length.
    /// </summary>
    [Fact]
    public void The_annotation_localiser_replaces_everything_except_groups_in_braces() =>
        Assert.Equal(" ANN {zone} ANN ", new XXXLocalizer(Locale.XXX).Localize("Attack {zone} now"));

    sealed class Services : FoundationServices
    {
        public string? preferred = "xxx";

        public override string? GetUserPreferredLanguage() => preferred;

        public override void SaveUserPreferredlanguage(string ident) => preferred = ident;

        public override Language GetPreferedDeviceLanguage() => Locale.DE;

        public override Language[] GetAvailableLanguages() => [Locale.EN, Locale.DE, Locale.JA, Locale.DA];

        public override List<ILocalizer> GetLocalizers(Language language) =>
            [new SpreadsheetLocalizer("localization - test.xlsx$default", language)];
    }
}
