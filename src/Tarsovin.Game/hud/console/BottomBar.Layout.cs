/*
 * Builds the console as one panel with its pages stacked inside a single button, and gives it the
 * animation that RevealConsole plays.
 */
namespace vantor.ui;

// The console is the same in both front ends, which only set its size and position.
public partial class BottomBar
{
    public BottomBar()
    {
        layout = new(this);
        consoleBackground = new StateSprite(new Image { Fit = ImageFit.Stretch, Radius = Theme.PanelCorner }.Fill())
            .State("hollow", null)
            .State("solid", BasicPictures.Square, CustomColors.IntelEyeColor1.WithAlpha(0.14f));
        newsConsole.canvasGroup.Pad(24, 0);
        var pages = new Button(yesIntelConsole, noIntelConsole, newsConsole, regionConsole);
        // One handler serves the whole stack, because GoCenterConsole forwards the click to the
        // layout's current page.
        pages.AsStack().Rounded(Theme.PanelCorner).Fill().OnClick(GoCenterConsole);

        var panel = Theme.Panel(consoleBackground, pages).Pad(0).Fill();
        centerConsole = panel.Named("CenterConsole");
        // The panel slides while it fades in, slowing towards the end: the offset is -24 at t = 0,
        // -6 at 0.5 and 0 at 1.
        centerConsoleAnimator = panel.Attach(
            new Animator().State(
                ConsoleShow,
                0.3f,
                t => (panel.Opacity, panel.Position) = (t, new Vector3(0, -24 * (1 - t) * (1 - t), 0))
            )
        );
    }
}
