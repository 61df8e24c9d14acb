/*
 * Builds a map marker from a disc with an icon and a label that slides out from behind it. The
 * constructor only lays out the widgets; Init then supplies the message, picture and colours, and
 * fits the widths to the text. After that, ShowLabel switches the label on or off through the
 * fader, which lives as long as this component.
 */
namespace vantor.game;

/// <summary>A coloured disc with an icon, and a label beside it that is only shown when zoomed in.</summary>
public class WorldMapNotification : Component
{
    static float Diameter => Theme.DesktopOrTouch(40, 52);
    const float InstantFadeSpeed = 1000;

    public readonly StateSprite circle;
    public readonly Label text;
    public readonly Image icon;
    public readonly Box labelBackground;
    public readonly Widget rect;
    public readonly Widget label;
    public readonly Fader labelFader;

    public WorldMapNotification()
    {
        // The label starts behind the disc, so the disc is the same with a label ("cutoff") and without ("round").
        circle = new StateSprite(new Image().Size(Diameter))
            .State("round", BasicPictures.Disc)
            .State("cutoff", BasicPictures.Disc);
        text = Theme.Text().Bold().FontSize(Theme.Small).AlignMiddle();
        // The left padding keeps the text clear of the disc, which covers the start of this box.
        // With the desktop diameter of 40, the text starts at 44, 4 past the disc's edge.
        labelBackground = new Box(text).Rounded().Pad(Diameter + 4, 0, 16, 0).Height(Diameter);
        label = Stack(labelBackground).Anchor(Anchor.Left).At(-Diameter / 2, 0);
        icon = new Image().Size(Theme.DesktopOrTouch(28, 36)).Inactive();
        var disc = Stack(circle, icon).Centered().Anchor(Anchor.Left).At(-Diameter / 2, 0);
        rect = Stack(label, disc)
            .Named("WorldMapNotification")
            .Height(Diameter)
            .At(0, 0)
            .Pivot(Widget.ReadsRightToLeft ? 1 : 0, 0.5f)
            .With(this);
        labelFader = new Fader(label, 0) { showSpeed = InstantFadeSpeed, hideSpeed = InstantFadeSpeed };
    }

    public void Init(LaunchData launchdata, string message, string iconName, Color color, Color textColor)
    {
        text.Text = message;
        // The icon is inactive until a picture loads. If none does, the disc stays plain and the
        // rest of the setup still runs.
        if (launchdata.LoadPicture(iconName) is { } picture)
            (icon.Picture, icon.Active) = (picture, true);
        else
            Log.Warning(
                "Failed to load sprite '{0}' for WorldMapNotification popup with text '{1}'.",
                iconName,
                message
            );

        labelBackground.Color = circle.color = color;
        text.Color = icon.Color = textColor;
        // The preferred width depends on the message, so the text must be set before these widths.
        text.Width = text.PreferredWidth;
        rect.Width = text.PreferredWidth + 8;
    }

    public void ShowLabel(bool isShown)
    {
        if (isShown)
            labelFader.FadeIn();
        else
            labelFader.FadeOut();
        circle.SwitchState(isShown ? "cutoff" : "round");
    }

    protected override void WhenDestroyed() => labelFader.Destroy();
}
