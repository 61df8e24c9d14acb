/*
 * Checks markup parsing, text measuring, reading direction and translation. Parsing and measuring
 * are tested on return values, while drawing is tested through Inked, which renders a label at a
 * fixed place and returns its bright pixels. There a label of 200 by 60 covers x from 100 to 300
 * and y from 100 to 160, counted from the top left.
 */
namespace Tarsovin.Engine.Tests;

public class TextTests : InterfaceTest
{
    [Theory]
    [InlineData("a <b>b</b> <I>c</I>", "a b c")]
    [InlineData("3 < 4 <b>and</b> 5 > 4", "3 < 4 and 5 > 4")]
    [InlineData("<color=nonsense>x <size=-1>y <", "<color=nonsense>x <size=-1>y <")]
    [InlineData("</color>open <color=\"white\"><size=18>ended", "open ended")]
    public void Valid_tags_are_hidden_and_other_brackets_are_shown(string marked, string read) =>
        Assert.Equal(read, string.Concat(Markup.Parse(marked).Select(span => span.Text)));

    [Fact]
    public void Closing_a_tag_restores_the_style_of_the_outer_one() =>
        Assert.Equal(
            new Color?[] { Color.Red, Color.Green, Color.Red, null },
            Markup.Parse("<color=red>a<color=#0f0>b</color>c</color>d").Select(span => span.Color)
        );

    [Theory]
    [InlineData("Ближайший хирург")]
    [InlineData("<b>Hospital</b> <size=40>now</size>")]
    [InlineData("A line that is far too long for the room that it is given, even at its smallest")]
    public void Text_is_drawn_and_stays_inside_its_label(string text)
    {
        var inked = Inked(new Label(text).Size(200, 60));

        // Needed because the check of all pixels would also pass if nothing were drawn. The
        // rectangle allows one pixel around the label for smoothed edges.
        Assert.True(inked.Count > 200);
        Assert.All(inked, pixel => Assert.True(new Rect(99, 99, 202, 62).Contains(pixel)));
    }

    [Fact]
    public void A_text_that_just_fits_on_a_line_gets_no_room_for_a_second_one()
    {
        var paragraph = new Label("Tanks can support battles") { Wraps = true };
        var line = paragraph.Measure(paragraph.Text);

        // A width 0.3 too small still counts as fitting, but 3 too small forces a second line.
        Assert.Equal(MathF.Ceiling(line.Y), paragraph.PreferredHeight(line.X - 0.3f));
        Assert.True(paragraph.PreferredHeight(line.X - 3) > 1.5f * line.Y);
    }

    [Fact]
    public void In_right_to_left_layout_text_is_aligned_to_the_right_unless_it_keeps_its_side()
    {
        // The setting is static, so it has to be reset even when an assertion fails, or it would
        // affect other tests.
        Label.ReadsRightToLeft = true;
        try
        {
            // The label's middle is at x = 200, so all ink must be on one side of it.
            Assert.True(Inked(new Label("2002").Size(200, 60)).Min(pixel => pixel.X) > 200);
            var kept = new Label("2002") { IsLeftToRight = true }.Size(200, 60);
            Assert.True(Inked(kept).Max(pixel => pixel.X) < 200);
        }
        finally
        {
            Label.ReadsRightToLeft = false;
        }
    }

    [Theory]
    [InlineData("#tag")]
    [InlineData("NAME_")]
    [InlineData("/a/path/")]
    public void In_a_right_to_left_sentence_signs_stay_at_their_end_of_a_latin_word(string word)
    {
        Label.ReadsRightToLeft = true;
        try
        {
            // The two escapes are the Unicode marks that isolate a left-to-right run. Without such
            // isolation, signs at the edge of the word would take the direction of the sentence
            // and jump to its other side.
            var isolated = Inked(new Label($"سلام \u2066{word}\u2069 <b>سلام</b>").Size(200, 60));
            Assert.Equal(isolated, Inked(new Label($"سلام {word} <b>سلام</b>").Size(200, 60)));
        }
        finally
        {
            Label.ReadsRightToLeft = false;
        }
    }

    [Fact]
    public void The_caret_is_behind_the_letter_before_it_or_on_the_next_line_after_a_line_break()
    {
        var spec = new TextSpec("Dawn\n", 20);

        // Index 4 is behind the last letter, so x is the width of the word. Index 5 is behind the
        // line break, so y is one line height.
        Assert.Equal(ShapedText.Measure(spec with { Text = "Dawn" }).X, ShapedText.CaretAt(spec, null, 4).X, 0.5f);
        Assert.Equal(ShapedText.LineHeight(spec), ShapedText.CaretAt(spec, null, 5).Y, 0.5f);
    }

    [Fact]
    public void Initial_texts_are_translated_again_even_while_detached_but_later_texts_are_not()
    {
        // The last label is given the text it already has. That assignment alone must exempt it
        // from translation.
        var (shown, detached, figure) = (new Label("play"), new Label("quit"), new Label("money") { Text = "money" });
        var row = Show(Layouts.Row(shown, figure));
        Label.Translate = (_, english) => english.ToUpperInvariant();
        row.Add(detached);

        Assert.Equal(("PLAY", "QUIT", "money"), (shown.Text, detached.Text, figure.Text));
    }

    [Fact]
    public void A_long_text_fades_out_where_it_continues()
    {
        float LowestInkIn(float height) =>
            Inked(new ScrollView(new Label("H\nH\nH\nH").Wrapped()) { ShowsBar = false }.Size(200, height))
                .Max(pixel => pixel.Y);

        // Two and a half lines, so the third of four is cut through. Its ink has to fade below the
        // threshold of Inked at least 4 pixels before the edge.
        float cut = ShapedText.LineHeight(new("", 20)) * 2.5f;
        Assert.InRange(LowestInkIn(cut), 100 + cut / 2, 100 + cut - 4);
        Assert.True(LowestInkIn(200) > 100 + cut);
    }

    List<Vector2> Inked(Widget text)
    {
        // The wrapper is set to left to right, as the tests count on the text being 100 from the
        // left in either reading direction.
        var shown = Show(new Widget(text.Anchor(Anchor.TopLeft, 100)).Fill().LeftToRight());
        using var shot = Screenshot();
        // Removes the text so that it does not show up in the next call of the same test.
        shown.Destroy();
        return
        [
            .. from x in Enumerable.Range(0, 1200)
            from y in Enumerable.Range(0, 260)
            where shot.GetPixel(x, y).Red > 64
            select new Vector2(x, y),
        ];
    }
}
