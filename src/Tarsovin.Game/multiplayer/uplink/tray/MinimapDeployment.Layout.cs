namespace vantor.ui;

public partial class MinimapDeployment
{
    public readonly Widget deployableZone = Theme.SidewaysScroll().Height(88);
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Paragraph().FontSize(Theme.Small).Muted();

    /// <summary>For the window to lay over the map.</summary>
    public readonly MinimapDeploymentReceiver receiver = new();

    public MinimapDeployment(MultiplayerOverviewWindow overviewWindow, MultiplayerMinimap minimap)
    {
        this.overviewWindow = overviewWindow;
        this.minimap = minimap;
        Theme
            .Card(Column(title, description).Gap(4).Width(400), deployableZone.Grow())
            .AsRow()
            .Gap(24)
            .Named("Deployment")
            .With(this);
    }

    /// <summary>Where the picture of a dragged card hangs.</summary>
    public Node deploySpace
    {
        get => field ?? Interface.Overlay;
        set;
    }
}
