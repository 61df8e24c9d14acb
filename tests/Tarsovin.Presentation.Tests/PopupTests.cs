namespace Tarsovin.Presentation.Tests;

public class PopupTests : KitTest
{
    static readonly Picture Tick = Theme.Glyph(MaterialIconKind.Check);
    static readonly Picture Cross = Theme.Glyph(MaterialIconKind.Close);

    readonly List<string> heard = [];

    [Fact]
    public void A_builder_shows_only_what_it_was_given_and_may_show_it_again()
    {
        static bool[] Parts(Popup popup) =>
            [
                popup.title.Active,
                popup.description.Active,
                popup.image.Active,
                popup.spinningWheelContainer.Active,
                popup.closeButton.Active,
            ];
        var builder = new PopupBuilder()
            .AddTitle("Wait")
            .AddImage("khost_preview")
            .AddSpinningWheel()
            .AddCloseButton(() => heard.Add("replaced"))
            .AddCloseButton(() => heard.Add("closed"));
        var (first, second) = (builder.Show(), builder.Show());
        Assert.Equal([true, false, true, true, true], Parts(second));

        host.Click(second.closeButton.ScreenRect.Center);
        Assert.Equal(["closed"], heard);
        Assert.Equal((true, false), (first.Exists(), second.Exists()));

        Assert.Equal([false, true, false, false, true], Parts(PopupBuilder.ShowWorkInProgress(Popup.Template, "Soon")));
        Assert.False(new PopupBuilder().AddImage("no/such/picture").Show().image.Active);
    }

    [Fact]
    public void A_pop_up_shields_the_screen_behind_it_from_the_moment_it_opens()
    {
        var behind = canvas.Add(Theme.QuietButton("Back", () => heard.Add("back")).Anchor(Anchor.TopLeft));
        host.Step();
        var finger = host.Touch(behind.ScreenRect.Center);

        MenuPopup.Show("Warning", "Are you sure?");
        finger.Lift();

        Assert.Empty(heard);
    }

    [Fact]
    public void A_missing_kind_of_button_is_made_from_another()
    {
        var popup = new PopupBuilder(() => new Popup { buttonPositive = null })
            .AddPositiveButton("Yes", Tick, null)
            .Show();

        var button = Assert.Single(popup.buttons);
        Assert.Equal(("ButtonNeutral", Tick), (button.Node.Name, button.icon?.Picture));
    }

    [Fact]
    public void A_grids_cells_count_from_one_and_a_click_on_one_leaves_it_open()
    {
        var popup = new GridPopupBuilder()
            .AddGridCell("khost_preview", () => heard.Add("map"))
            .AddGridCell(Tick, () => heard.Add("tick"))
            .Show();
        popup.SetGridImage(2, Cross);
        popup.SetGridOnClick(2, () => heard.Add("cross"));
        popup.SetGridImage(-1, Cross);

        var cells = popup.grid.GetAllInChildren<GridPopupCell>();
        cells.ForEach(cell => host.Click(cell.button.ScreenRect.Center));
        Assert.Equal(["map", "cross"], heard);
        Assert.Equal((Cross, true), (cells[1].preview.Picture, popup.Exists()));
        Assert.Equal(1, errors.RemoveAll(line => line.Contains("negative index")));
    }

    [Fact]
    public void A_question_stops_the_clock_until_its_answer_is_handed_over_once()
    {
        var question = Question.CreateInstance(canvas);
        question.Open("Who goes there?", heard.Add);
        host.Step(20);
        host.Click(question.inputField.ScreenRect.Center);
        host.Type("A friend");
        Assert.False(Dialogs.AreShown.Available());

        host.Click(question.right.ScreenRect.Center);
        question.OnRight();
        host.Step(20);
        Assert.Equal(["A friend"], heard);
        Assert.Equal((true, false), (Dialogs.AreShown.Available(), question.Exists()));
    }

    [Theory]
    [InlineData("en", true)]
    [InlineData("da", false)]
    public void The_answers_and_the_close_button_follow_the_direction_of_reading(string language, bool leftToRight)
    {
        Locale.SwitchLanguage(Assert.IsType<Language>(Locale.FindLanguageByIdent(language)));
        var popup = MenuPopup.Show(canvas, "Title", "Text", "First", "Second", null);
        host.Step(20);

        Assert.Equal(leftToRight, popup.button2.ScreenRect.X < popup.button1.ScreenRect.X);
        var closeButton = Assert.IsType<Button>(popup.title.Parent?.Children[1]);
        Assert.Equal(leftToRight, popup.title.ScreenRect.X < closeButton.ScreenRect.X);
    }
}
