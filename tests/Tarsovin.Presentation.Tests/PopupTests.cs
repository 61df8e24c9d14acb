/*
 * Opens popups, grids and questions and answers them with clicks, touches and keys. Callbacks
 * write to heard, which shows which answer was given and how often. Steps between opening and
 * clicking give a dialog time to appear, and steps after an answer give it time to go.
 */
namespace Tarsovin.Presentation.Tests;

public class PopupTests : KitTest
{
    static readonly Picture Tick = Theme.Glyph(MaterialIconKind.Check);
    static readonly Picture Cross = Theme.Glyph(MaterialIconKind.Close);

    readonly List<string> heard = [];

    [Fact]
    public void A_popup_builder_shows_only_the_given_parts_and_can_be_used_again()
    {
        static bool[] Parts(Popup popup) =>
            [
                popup.title.Active,
                popup.description.Active,
                popup.image.Active,
                popup.spinningWheelContainer.Active,
                popup.closeButton.Active,
            ];
        // No description is given, so that part stays hidden. The second close action replaces the
        // first instead of being added to it.
        var builder = new PopupBuilder()
            .AddTitle("Wait")
            .AddImage("khost_preview")
            .AddSpinningWheel()
            .AddCloseButton(() => heard.Add("replaced"))
            .AddCloseButton(() => heard.Add("closed"));
        var (first, second) = (builder.Show(), builder.Show());
        Assert.Equal([true, false, true, true, true], Parts(second));

        // Both popups come from one builder, but closing the second leaves the first open.
        host.Click(second.closeButton.ScreenRect.Center);
        Assert.Equal(["closed"], heard);
        Assert.Equal((true, false), (first.Exists(), second.Exists()));

        Assert.Equal([false, true, false, false, true], Parts(PopupBuilder.ShowWorkInProgress(Popup.Template, "Soon")));
        // A picture that can't be found hides the image part, as if none had been requested.
        Assert.False(new PopupBuilder().AddImage("no/such/picture").Show().image.Active);
    }

    [Fact]
    public void A_popup_blocks_the_screen_behind_it_as_soon_as_it_opens()
    {
        var behind = canvas.Add(Theme.QuietButton("Back", () => heard.Add("back")).Anchor(Anchor.TopLeft));
        host.Step();
        // The finger goes down before the popup exists and is lifted after it has opened. The
        // button behind must not take this as a click, even though no frame has passed since the
        // popup was shown.
        var finger = host.Touch(behind.ScreenRect.Center);

        MenuPopup.Show("Warning", "Are you sure?");
        finger.Lift();

        Assert.Empty(heard);
    }

    [Fact]
    public void A_button_of_a_missing_type_is_created_from_another_type()
    {
        // Without a positive button to copy, the neutral one is used, and the requested icon must
        // still be applied to it.
        var popup = new PopupBuilder(() => new Popup { buttonPositive = null })
            .AddPositiveButton("Yes", Tick, null)
            .Show();

        var button = Assert.Single(popup.buttons);
        Assert.Equal(("ButtonNeutral", Tick), (button.Node.Name, button.icon?.Picture));
    }

    [Fact]
    public void The_cells_of_a_grid_popup_are_numbered_from_one_and_clicking_one_does_not_close_it()
    {
        var popup = new GridPopupBuilder()
            .AddGridCell("khost_preview", () => heard.Add("map"))
            .AddGridCell(Tick, () => heard.Add("tick"))
            .Show();
        // Cell 2 is cells[1] in the list below. Its picture and its action are both replaced, so
        // "tick" is never heard.
        popup.SetGridImage(2, Cross);
        popup.SetGridOnClick(2, () => heard.Add("cross"));
        popup.SetGridImage(-1, Cross);

        var cells = popup.grid.GetAllInChildren<GridPopupCell>();
        cells.ForEach(cell => host.Click(cell.button.ScreenRect.Center));
        Assert.Equal(["map", "cross"], heard);
        Assert.Equal((Cross, true), (cells[1].preview.Picture, popup.Exists()));
        // The index -1 logs exactly one error. Removing it here keeps the check in KitTest.Dispose
        // from failing the test.
        Assert.Equal(1, errors.RemoveAll(line => line.Contains("negative index")));
    }

    [Fact]
    public void A_question_pauses_the_game_until_its_answer_is_returned_exactly_once()
    {
        var question = Question.CreateInstance(canvas);
        question.Open("Who goes there?", heard.Add);
        host.Step(20);
        host.Click(question.inputField.ScreenRect.Center);
        host.Type("A friend");
        Assert.False(Dialogs.AreShown.Available());

        host.Click(question.right.ScreenRect.Center);
        // A second answer while the dialog is still closing must be ignored, so "A friend" is
        // heard once.
        question.OnRight();
        host.Step(20);
        Assert.Equal(["A friend"], heard);
        Assert.Equal((true, false), (Dialogs.AreShown.Available(), question.Exists()));
    }

    [Fact]
    public void The_enter_key_gives_the_highlighted_answer()
    {
        // The highlighted answer is the second one, "Keep".
        MenuPopup.Show(canvas, "Title", "Text", "Discard", "Keep", _ => heard.Add("discard"), _ => heard.Add("keep"));
        host.Step(20);

        host.Tap(Key.Return);
        Assert.Equal(["keep"], heard);
    }

    [Theory]
    [InlineData("en", true)]
    [InlineData("da", false)]
    public void The_buttons_of_a_popup_are_arranged_in_reading_direction(string language, bool leftToRight)
    {
        Locale.SwitchLanguage(Assert.IsType<Language>(Locale.FindLanguageByIdent(language)));
        var popup = MenuPopup.Show(canvas, "Title", "Text", "First", "Second", null);
        host.Step(20);

        // The second button comes first in reading direction: on the left in English, on the right
        // in Dari, whose ident is "da".
        Assert.Equal(leftToRight, popup.button2.ScreenRect.X < popup.button1.ScreenRect.X);
        // The close button is found as the second child of the title's parent, so this depends on
        // the order of the children there.
        var closeButton = Assert.IsType<Button>(popup.title.Parent?.Children[1]);
        Assert.Equal(leftToRight, popup.title.ScreenRect.X < closeButton.ScreenRect.X);
    }
}
