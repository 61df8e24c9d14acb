namespace vantor.ui;

// The parts of the layout that both front ends share.
public partial class GameView
{
    /// <summary>
    /// Creates the HUD's canvas from these layers. The tutorials, the pause window, the banner for achievements and the
    /// debug windows are added on top.
    /// </summary>
    protected Canvas Root(params IEnumerable<Node> layers) =>
        Theme
            .Canvas(
                Theme.Order.Hud,
                [
                    .. layers,
                    new Tutorial(),
                    Theme
                        .Canvas(Theme.Order.Tutorial + 1, tutorialSettingsCog, settings, new AchievementController())
                        .LeftToRight(),
                    Theme
                        .Canvas(Theme.Order.Debug, debugButtons[0], debugWindow, debugFeatures)
                        .With(new AutoDebugHide { hideTheseObjects = debugButtons }),
                ]
            )
            .Named("GameView")
            .Set(root => root.Tag = MenuPopup.RootTag);

    protected Button NewsButton() =>
        Theme
            .IconButton(MaterialIconKind.NewspaperVariantOutline, "News", () => newsPage.OpenWithSound())
            .Named("News");

    protected Button SettingsButton() =>
        Theme.IconButton(MaterialIconKind.Cog, "Pause menu and settings", ShowSettings);

    protected Box DeveloperTools() =>
        Theme.Strip(
            fpsbars,
            Theme.Caption().Width(Theme.DesktopOrTouch(64, 112)).With(new FPSMeter()),
            Theme.IconButton(MaterialIconKind.Bug, "Debug values", () => debugWindow.Toggle()),
            Theme.IconButton(MaterialIconKind.AutoFix, "Debug actions", () => debugFeatures.Toggle()),
            Theme.IconButton(MaterialIconKind.RocketLaunch, "Top speed", () => clock.OnUberFast())
        );

    // A state may be played again before it has ended, so each fade starts from the current opacity. On touch screens,
    // the info line covers other texts, so it must not fade: they would be visible through it.
    protected static Animator HudStates(Widget panels, Widget infoLine)
    {
        static void FadeIn(Widget part, float t) => part.Opacity = MathF.Max(part.Opacity, t);
        static void FadeOut(Widget part, float t) => part.Opacity = MathF.Min(part.Opacity, 1 - t);

        return new Animator()
            .State("prehq", 0, _ => panels.Opacity = 0)
            .State("show", 0.5f, t => FadeIn(panels, t))
            .State("GameViewHideForUI", 0.1f, t => FadeOut(panels, t))
            .State("GameViewShowForUI", 0.2f, t => FadeIn(panels, t))
            .State("GameViewInfoFocus", Theme.DesktopOrTouch(0.15f, 0), t => FadeIn(infoLine, t))
            .State("GameViewNewsFocus", Theme.DesktopOrTouch(0.25f, 0), t => FadeOut(infoLine, t));
    }
}
