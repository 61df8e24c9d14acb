/*
 * Dresses one recycled touch row for each kind of entry. The Configure overrides let the base fill
 * the row first and then set their own colours and plates on top. Apart from the strike-through
 * line, they only switch things on, so they rely on Reset having hidden the plates, the bar and
 * the line beforehand.
 */
namespace vantor.ui;

/// <summary>A project, a piece of news or a concern in the touch front end's zone window.</summary>
public partial class ProjectRow2d : ProjectRow
{
    public required Image destroyedLine;
    public required Image background;
    public required Image backgroundCompleted;
    public required Image progressImage;

    Color? usualNameColor;

    public override void ConfigureWithAction(LaunchData launch, LocalZoneAction running, bool showAsterisk, int turn)
    {
        base.ConfigureWithAction(launch, running, showAsterisk, turn);
        // A completed project or a concern puts its own picture into the status image without
        // changing the state here, so "building" has to load again even if it is already the
        // current state.
        status.SwitchState("building", forceReload: true);
        background.Active = progressImage.Active = true;
        progressImage.Color = Theme.Gold;
    }

    public override void ConfigureWithAction(
        LaunchData launch,
        (int turn, ZoneAction action, bool completed, bool forced) finished,
        WorldController world
    )
    {
        base.ConfigureWithAction(launch, finished, world);
        backgroundCompleted.Active = true;
        destroyedLine.Active = !finished.completed;
        if (finished.completed)
            status.image?.Picture = ImageLoader.Load(finished.action.tech_icon);
    }

    public override void ConfigureWithNewsItem(LaunchData launch, NewsEntry entry, WorldController world)
    {
        base.ConfigureWithNewsItem(launch, entry, world);
        initiativeName.Color = entry.GetTextColourForPriority();
        progressImage.Color = backgroundCompleted.Color = entry.GetBackgroundColourForPriority();
        backgroundCompleted.Active = true;
    }

    public override void ConfigureWithConcern(LaunchData launch, string text, string imagePath, WorldController world)
    {
        base.ConfigureWithConcern(launch, text, imagePath, world);
        status.color = CustomColors.NewsBackgroundHighPriority;
        status.image?.Picture = ImageLoader.Load(imagePath);
    }

    public override void SetAlpha(float alpha)
    {
        base.SetAlpha(alpha);
        destroyedLine.Color = destroyedLine.Color.WithAlpha(alpha);
    }

    protected override void Reset()
    {
        // The first call stores the colour the name has at that moment, so it must come before a
        // news item recolours the name; later calls put it back.
        initiativeName.Color = usualNameColor ??= initiativeName.Color;
        background.Color = backgroundCompleted.Color = progressImage.Color = Color.White;
        destroyedLine.Active = background.Active = backgroundCompleted.Active = progressImage.Active = false;
        base.Reset();
    }
}
