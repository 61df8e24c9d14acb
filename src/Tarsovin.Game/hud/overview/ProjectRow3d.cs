/*
 * Builds a desktop row and fills it for each kind of entry. The Configure overrides call the base
 * first and then change what their kind needs: a destroyed project turns red, news hides the
 * picture and the status text, and a concern hides the date and the bar. They count on Reset for
 * the rest, which shows the picture, status text and bar, hides the date, stops the animation and
 * restores the usual colours.
 */
namespace vantor.ui;

/// <summary>A project in the desktop's zone window.</summary>
public class ProjectRow3d : ProjectRow
{
    public const float Height = 56;

    static readonly Color DestroyedColor = new(0.9607843f, 0.39215687f, 0.39215687f);

    public readonly Label date = Theme.Caption();
    public readonly Label statusText = Theme.Text().FontSize(Theme.Small).Bold();
    public readonly Image hex = Theme.Picture().Size(40);

    /// <summary>The background of the row.</summary>
    public readonly Box barContent = new Box().Rounded(Theme.Corner).Opacity(0.4f).Fill();
    public readonly Animator statusAnimator;

    [SetsRequiredMembers]
    public ProjectRow3d()
    {
        progress = HudKit.Indicator(Theme.Bar(Color.White).Height(4), max: 1);
        status = HudKit.Icons(
            Theme.Large,
            ("Ongoing", MaterialIconKind.Hammer, Theme.Gold),
            ("complete", MaterialIconKind.CheckCircle, Theme.Stable),
            ("destroyed", MaterialIconKind.Fire, DestroyedColor)
        );
        Node hammer = status;
        // The sine makes one full swing while t goes from 0 to 1: the angle is 15 at t = 0.25, -15
        // at t = 0.75 and 0 again at t = 1, so the loop has no jump.
        statusAnimator = hammer.Attach(
            new Animator { DefaultState = "work" }.Looping("work", 1, t => hammer.Angle = 15 * MathF.Sin(t * MathF.Tau))
        );

        var words = Row((initiativeName = Theme.Text()).Grow(), statusText, date).Gap(8).AlignMiddle();
        Row(barContent, hex, Column(words, progress).Gap(4).Grow(), status)
            .Gap(12)
            .Pad(8, 0, 12, 0)
            .AlignMiddle()
            .Height(Height)
            .With(this);
    }

    public override void ConfigureWithAction(LaunchData launch, ZoneAction action, bool showAsterisk, int turn)
    {
        base.ConfigureWithAction(launch, action, showAsterisk, turn);
        hex.Picture = launch.LoadPicture(action.tech_icon);
    }

    public override void ConfigureWithAction(LaunchData launch, LocalZoneAction running, bool showAsterisk, int turn)
    {
        base.ConfigureWithAction(launch, running, showAsterisk, turn);
        status.SwitchState("Ongoing");
        statusText.Text = Locale.Percent(running.progress);
        statusAnimator.Enabled = true;
    }

    public override void ConfigureWithAction(
        LaunchData launch,
        (int turn, ZoneAction action, bool completed, bool forced) finished,
        WorldController world
    )
    {
        base.ConfigureWithAction(launch, finished, world);
        ShowDate(world);
        // A completed project keeps the Cream and Sand colours from Reset; only a destroyed one
        // goes on to the label and the colour below.
        if (finished.completed)
            return;
        statusText.Text = Locale.Text("Destroyed");
        statusText.Color = date.Color = initiativeName.Color = DestroyedColor;
    }

    public override void ConfigureWithNewsItem(LaunchData launch, NewsEntry entry, WorldController world)
    {
        base.ConfigureWithNewsItem(launch, entry, world);
        hex.Active = statusText.Active = false;
        ShowDate(world);
        // The bar stays fully opaque, whatever alpha the priority's colour has.
        progress.SetFillValueColor(entry.GetBackgroundColourForPriority().WithAlpha(1));
    }

    public override void ConfigureWithConcern(LaunchData launch, string text, string imagePath, WorldController world)
    {
        base.ConfigureWithConcern(launch, text, imagePath, world);
        hex.Picture = ImageLoader.Load(imagePath);
        hex.Active = true;
        barContent.Color = concernBarColor;
        date.Active = progress.Node.Active = false;
    }

    protected override void Reset()
    {
        hex.Active = statusText.Active = progress.Node.Active = true;
        date.Active = statusAnimator.Enabled = false;
        statusText.Text = "";
        // The animator can be stopped in mid-swing, so the icon is set upright for the row's next
        // use.
        status.Node.Angle = 0;
        statusText.Color = Theme.Cream;
        initiativeName.Color = Theme.Cream;
        date.Color = Theme.Sand;
        barContent.Color = defaultBarColor;
        progress.SetFillValueColor(Color.White);
        base.Reset();
    }

    /// <summary>
    /// Sets the text and the visibility together, since Reset hides the date. gameturn is not
    /// passed in, and both callers run the base method before this.
    /// </summary>
    void ShowDate(WorldController world) =>
        (date.Text, date.Active) = (Locale.Date(world.simulator.GetDate(gameturn)), true);
}
