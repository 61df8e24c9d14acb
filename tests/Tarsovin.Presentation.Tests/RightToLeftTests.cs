/*
 * Tests what changes for Dari and Pashto: mirrored layouts, shaped and reversed text, isolated
 * Latin names, and the choice of language itself. Layout tests compare positions relative to the
 * centre of an area, where mirroring turns x into -x. Text tests compare the string in display
 * order, which runs from left to right and therefore starts with the last letter of a line. The
 * language is global, so a test switches it as it needs, and KitTest returns it to English.
 */
namespace Tarsovin.Presentation.Tests;

public class RightToLeftTests : KitTest
{
    // The isolated forms of the letters dal, reh and waw.
    const string D = "\uFEA9";
    const string R = "\uFEAD";
    const string W = "\uFEED";

    /// <summary>Different layouts of two widgets in an area of 400 × 100 units.</summary>
    static readonly Dictionary<string, Func<Widget, Widget, Widget>> Screens = new()
    {
        ["a row"] = (icon, words) => Row(icon, words.Grow()).Gap(8),
        ["a row at its end"] = (cancel, ok) => Row(cancel, ok).AlignRight(),
        ["a column at its side"] = (one, two) => Column(one, two).AlignLeft(),
        ["a grid"] = (one, two) => Grid(3, one, two),
        ["a flow"] = (one, two) => Flow(one, two).Gap(8),
        ["paddings and margins"] = (one, two) => Row(one.Margin(30, 0, 0, 0), two).Pad(10, 0, 70, 0),
        ["corners"] = (close, mark) => Stack(close.Anchor(Anchor.TopRight, 12), mark.Anchor(Anchor.Left, 5, 0)),
        ["a sideways list"] = (one, two) => Theme.SidewaysScroll(one, two),
    };

    /// <summary>
    /// Only the names are test data; each case looks up its layout and builds it on a canvas of its
    /// own.
    /// </summary>
    public static TheoryData<string> ScreenNames => [.. Screens.Keys];

    [Theory]
    [MemberData(nameof(ScreenNames))]
    public void In_Dari_layouts_are_mirrored_unless_they_keep_their_order(string name)
    {
        Widget[] blocks = [new Box().Size(40, 20), new Box().Size(60, 20)];
        var screen = canvas.Add(Screens[name](blocks[0], blocks[1]).Size(400, 100).At(0, 0));
        (float, float)[] Places() => [.. blocks.Select(block => (Left(block), Right(block)))];
        float Left(Widget block) => MathF.Round(screen.FromScreen(block.ScreenRect.Min).X);
        float Right(Widget block) => MathF.Round(screen.FromScreen(block.ScreenRect.Max).X);

        var designed = Places();
        Locale.SwitchLanguage(Locale.DA);
        // Mirroring swaps the edges as well as their signs: a block from -200 to -160 has to end
        // up from 160 to 200.
        Assert.Equal([.. designed.Select(place => (-place.Item2, -place.Item1))], Places());
        // The same widgets return to their designed places while the language is still Dari.
        screen.LeftToRight();
        Assert.Equal(designed, Places());
    }

    [Fact]
    public void In_Pashto_widgets_can_change_places_in_a_row_that_is_not_mirrored()
    {
        Widget[] buttons = [new Box().Size(40, 20), new Box().Size(60, 20)];
        var row = canvas.Add(Row(buttons).LeftToRight().Size(400, 100).At(0, 0));
        row.With(
            new RightToLeftSwap
            {
                swapObjects = [.. buttons],
                rtlOrder = [1, 0],
                group = row,
                swapToRightAnchor = true,
            }
        );
        float[] Places(Language language)
        {
            Locale.SwitchLanguage(language);
            // Switching the row off and on makes the swap take effect for the new language.
            row.Active = false;
            row.Active = true;
            return [.. buttons.Select(button => MathF.Round(row.FromScreen(button.ScreenRect.Min).X))];
        }

        // In Pashto the order is reversed and the row moves to the right edge at 200: the 40-wide
        // button starts at 160 and the 60-wide one at 100. In English both are back, starting from
        // -200.
        Assert.Equal([160, 100], Places(Locale.PA));
        Assert.Equal([-200, -160], Places(Locale.EN));
    }

    [Fact]
    public void In_Dari_a_slider_is_filled_from_right_to_left()
    {
        Locale.SwitchLanguage(Locale.DA);
        var slider = canvas.Add(Theme.Slider().Size(200, 40).At(0, 0));
        // The click is 40 units from the left end of 200, about 0.2 from left to right but 0.8
        // from right to left. The limit of 0.6 tells the two apart without depending on the exact
        // margins.
        host.Click(slider.ScreenRect.Center - new Vector2(60, 0));
        Assert.True(slider.Value > 0.6f);
    }

    [Theory]
    [InlineData("سلام", "\uFEE1\uFEFC\uFEB3")]
    [InlineData("دری", $"\uFBFC{R}{D}")]
    [InlineData("پښتو", "\uFEEE\uFE98\u200D\u069A\u200D\uFB58")]
    [InlineData("د 1,234 Big Town ر", $"{R} Big Town 1,234 {D}")]
    [InlineData("د (50) ر", $"{R} (50) {D}")]
    [InlineData("د -124% ر", $"{R} -124% {D}")]
    [InlineData("د <b>ر</b> و", $"{W} <b>{R}</b> {D}")]
    [InlineData("د <color=#FF0000>ر</color> و", $"{W} <color=#FF0000> {R}</color>  {D}")]
    [InlineData("د\nر", $"{D} \n{R}")]
    [InlineData("Nobody has translated this.", "Nobody has translated this.")]
    public void Dari_text_is_shaped_and_reversed_around_left_to_right_parts(string logical, string shown)
    {
        Locale.SwitchLanguage(Locale.DA);
        var label = canvas.Add(new LocalizedText());
        label.Text = logical;
        Assert.Equal(shown, label.Text);
    }

    [Fact]
    public void Latin_names_in_a_Dari_sentence_are_isolated_so_that_they_keep_their_order()
    {
        object[] names = ["Mira", "Tomas", "میرا", "5"];
        Assert.Equal("Mira Tomas میرا 5", Locale.Fill("{0} {1} {2} {3}", names));
        Locale.SwitchLanguage(Locale.DA);
        // Latin names are wrapped in the isolate characters U+2066 and U+2069. The Arabic-script
        // name and the plain number are not.
        Assert.Equal("\u2066Mira\u2069 \u2066Tomas\u2069 میرا 5", Locale.Fill("{0} {1} {2} {3}", names));
        // The colour value contains Latin letters but must stay bare, because added characters
        // would break the tag.
        Assert.Equal("<color=#3F2A17>5</color>", Locale.Fill("<color={0}>{1}</color>", ["#3F2A17", 5]));
    }

    [Fact]
    public void A_text_with_line_breaks_begins_on_the_first_line_and_keeps_its_bold_part()
    {
        Locale.SwitchLanguage(Locale.PA);
        var label = canvas.Add(new LocalizedText { Wraps = true }.At(0, 0));
        // The width fits two bold letters with some room to spare, but not three.
        label.Width = label.Measure($"<b>|{D} {R}    |</b>").X;
        label.Text = "د <b>ر و</b>";
        // The text has to be wrapped in logical order before it is reversed, otherwise the end of
        // the sentence would come first. The bold tag is closed at the break and opened again on
        // the next line.
        Assert.Equal([$"<b>{R}</b> {D}", $"<b>{W} </b>"], label.Text.Split('\n', StringSplitOptions.TrimEntries));

        // Without bold, three letters fit on a line. The explicit line break then starts a third
        // line.
        label.Text = "د ر و د ر و\nد";
        Assert.Equal([$"{W} {R} {D}", $"{W} {R} {D}", D], label.Text.Split('\n', StringSplitOptions.TrimEntries));
    }

    [Fact]
    public void Changing_the_language_updates_hidden_texts_and_can_be_undone()
    {
        var label = canvas
            .Add(
                new LocalizedText("{emph}Go{/emph}")
                {
                    Alignment = Anchor.TopLeft,
                    disableBestFitForSomeLanguages = true,
                }
            )
            .Inactive();
        Assert.Equal("<b>Go</b>", label.Text);

        Locale.SwitchLanguage(Locale.DA);
        // Dari mirrors the alignment even though the label is hidden. The next switches show that
        // the designed alignment is kept, and that Japanese turns shrinking off while French turns
        // it on again.
        Assert.Equal((Anchor.TopRight, true), (label.Alignment, label.ShrinksToFit));
        Locale.SwitchLanguage(Locale.JA);
        Assert.Equal((Anchor.TopLeft, false), (label.Alignment, label.ShrinksToFit));
        Locale.SwitchLanguage(Locale.FR);
        Assert.True(label.ShrinksToFit);
    }

    [Fact]
    public void After_setting_a_new_English_text_later_language_changes_translate_that_one()
    {
        var label = canvas.Add(new LocalizedText("Settings"));
        label.SetEnglishText("Cancel");
        Locale.SwitchLanguage(Locale.DE);
        Assert.Equal("Abbrechen", label.Text);
    }

    /// <summary>
    /// Line breaks inside a text don't prevent a match. "Keypad 77" matches only when dynamic texts
    /// are allowed, because the number stands in the place of a placeholder.
    /// </summary>
    [Theory]
    [InlineData("Can\ncel", false, true)]
    [InlineData("Keypad 77", false, false)]
    [InlineData("Keypad 77", true, true)]
    [InlineData("Abbrechen", true, false)]
    public void English_texts_are_recognised_by_their_key_or_by_the_words_around_placeholders(
        string text,
        bool dynamic,
        bool known
    ) => Assert.Equal(known, Locale.IsEnglish(text, dynamic));

    [Fact]
    public void A_language_whose_culture_is_not_installed_uses_the_British_one() =>
        Assert.Equal(
            "en-GB",
            new Language("zz", "", "", "", "", "", SystemLanguage.Unknown, "zz-Nowhere", "").culture.Name
        );

    [Theory]
    [InlineData("de-AT", "de")]
    [InlineData("zh-TW", "zh-Hant")]
    [InlineData("nl-NL", "en")]
    [InlineData("da-DK", "en")]
    [InlineData("ps-AF", "en")]
    public void The_first_start_uses_the_system_language_only_if_it_is_supported(string culture, string ident) =>
        Assert.Equal(ident, new ScreenServices().LanguageFor(culture).ident);

    [Fact]
    public void The_translation_sheet_has_a_column_for_every_language()
    {
        var languages = FoundationServices.sharedInstance.GetAvailableLanguages().Select(language => language.ident);
        var sheet = CSVContainer.CreateFromAsset("localization - Tarsovin.xlsx$default");

        // The order of the columns counts too, with the proofread English last. A missing sheet
        // counts as having no columns and fails.
        Assert.Equal(languages.Append(ScreenServices.ProofreadEnglish), sheet?.colIds ?? []);
    }
}
