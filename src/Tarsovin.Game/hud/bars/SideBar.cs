namespace vantor.game;

/// <summary>
/// A small gauge at the right edge of the HUD. It is a Window only because it fades in and out; it does not pause the
/// game.
/// </summary>
public abstract class SideBar : Window
{
    public readonly ProgressIndicator progressIndicator;

    /// <summary>Only shown in the peace bar, while the insurgents have walked out of the talks.</summary>
    public readonly Image cross = Theme.Icon(MaterialIconKind.CloseThick, 56).Color(Theme.Insurgent).Inactive();
    public readonly Image icon;

    protected readonly Button button;
    protected readonly Label caption;

    protected SideBar(MaterialIconKind glyph, Color color, string name, string tooltip)
    {
        var ring = Theme.Ring(color, Theme.DesktopOrTouch(64, 88), icon = Theme.Icon(glyph, Theme.Larger), cross);
        var figure = Theme.Figure();
        progressIndicator = HudKit.Indicator(ring, figure: figure, format: "{0:F0}%");
        button = new Button(ring, figure, caption = Theme.Caption(name)).AsColumn().Gap(4).Pad(0, 8).AlignCenter();
        HudKit
            .SidePanel(button.Width(HudKit.SideWidth - 8).Rounded(Theme.Corner))
            .Pad(4)
            .Named(GetType().Name)
            .Tooltip(tooltip)
            .With(this);
    }

    /// <summary>Shows or hides the bar's parent.</summary>
    protected void ShowContainer(bool show) => Node.Parent?.Active = show;

    protected void SetOpen(bool open)
    {
        if (open != IsOpen())
            Toggle();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SetOptions(
            autopause: false,
            hideui: false,
            autoZoomOut: false,
            disableCameraInteraction: false,
            hideWorld: true,
            disableCamera: false
        );
    }
}
