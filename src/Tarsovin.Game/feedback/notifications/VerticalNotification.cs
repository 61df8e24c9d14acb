/*
 * Holds the widgets, faders and rise of a single number, while VerticalNotifications moves it.
 * Init fills it in and starts both fade-ins and the interpolator. When the rise is over, the owner
 * fades out both layers, and the content fader destroys the whole widget once it has hidden.
 */
namespace vantor.ui;

/// <summary>A signed number and an icon on a coloured background, which rise from a zone.</summary>
public class VerticalNotification : Component
{
    const float Rise = 25;
    const float RisesPerSecond = 0.35f;

    public readonly Widget rect;
    public readonly Label label;
    public readonly Image icon;
    public readonly Widget contentCanvas;
    public readonly Widget backgroundCanvas;
    public readonly Box background;
    public readonly Fader contentFader;
    public readonly Fader backgroundFader;
    public readonly Interpolator<float> interpolator = new(0, Rise, RisesPerSecond);
    public float speedMultiplier = 1;
    /// <summary>
    /// The fixed starting point. Each position is worked out from it plus the current rise, so
    /// steps don't add up errors.
    /// </summary>
    public Vector3 spawnPosition;

    public VerticalNotification()
    {
        rect = Stack(
                backgroundCanvas = Stack(background = new Box().Rounded()),
                contentCanvas = Row(icon = Theme.Icon(MaterialIconKind.Star, Theme.Large), label = Theme.Text().Bold())
                    .AlignMiddle()
                    .Gap(4)
                    .Pad(8, 4, 12, 4)
            )
            .Named("VerticalNotification")
            .At(0, 0)
            // Above the middle of the zone, because its headquarters or soldiers usually stand there.
            .Pivot(0.5f, -1)
            .With(this);
        contentFader = new Fader(contentCanvas, 0);
        // A separate fader lets the background stop at 0.8 opacity while the text and icon become
        // fully opaque.
        backgroundFader = new Fader(backgroundCanvas, 0) { maxAlpha = 0.8f };
        contentFader.OnDidHide += _ => rect.Destroy();
    }

    public void Init(string text, string iconPath, Color foreground, Color backgroundColor, Vector3 position)
    {
        spawnPosition = position;
        label.Text = text;
        // If the picture is missing, the star from the constructor stays as the icon.
        if (Resources.Find<Picture>(iconPath) is { } picture)
            icon.Picture = picture;
        else
            Log.Warning("Unable to load Sprite {0} for VerticalNotification", iconPath);

        background.Color = backgroundColor;
        label.Color = icon.Color = foreground;
        // speedMultiplier is read only here, so set it before Init, for example in the template
        // function.
        interpolator.speed = RisesPerSecond * speedMultiplier;
        contentFader.FadeIn();
        backgroundFader.FadeIn();
        interpolator.FadeIn();
    }

    protected override void WhenDestroyed()
    {
        contentFader.Destroy();
        backgroundFader.Destroy();
    }
}
