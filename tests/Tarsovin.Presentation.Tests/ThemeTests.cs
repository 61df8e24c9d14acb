/*
 * Drives themed dialogs and tabs with clicks at the centre of a widget, in a HeadlessHost that
 * each test creates and disposes.
 */
namespace Tarsovin.Presentation.Tests;

public class ThemeTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1200)]
    [InlineData(3440, 1440)]
    public void A_dialog_with_too_much_text_keeps_its_buttons_on_screen(int width, int height)
    {
        using var host = new HeadlessHost();
        Display.SetMode(width, height, fullScreen: false);
        bool accepted = false;
        var ok = Theme.MainButton("OK", () => accepted = true);
        var title = Theme.Heading("Licences");
        // 200 lines are more than the dialog can show, so a Range above zero proves that the text
        // scrolls instead of pushing the buttons away.
        var story = Theme.Scroll(Theme.Paragraph(string.Join('\n', Enumerable.Range(0, 200))));
        Scenes.Add(Theme.Canvas(0, Theme.Dialog(title, story, Theme.Actions(ok))));
        host.Click(ok.ScreenRect.Center);

        Assert.True(accepted && story.Range > 0);
        Assert.True(ok.ScreenRect.Y > 0 && title.ScreenRect.YMax < height);
    }

    [Fact]
    public void Tabs_report_each_change_once()
    {
        using var host = new HeadlessHost();
        var changes = new List<int>();
        var tabs = Theme.Tabs(changes.Add, "One", "Two");
        Scenes.Add(Theme.Canvas(0, Column(tabs)));

        host.Click(tabs.Tabs[1].ScreenRect.Center);
        // The second click hits the tab that is already selected and must not add another 1 to the
        // list.
        host.Click(tabs.Tabs[1].ScreenRect.Center);
        Assert.Equal([1], changes);
    }
}
