namespace vantor.ui;

public partial class MinimapDeployment
{
    public readonly Widget deployableZone = Grid(1).Gap(4);
    public readonly Label title = Theme.Text().Bold().Wrapped();
    public readonly Label description = Theme.Caption().Wrapped().AlignTop();

    /// <summary>The window places this over the map.</summary>
    public readonly MinimapDeploymentReceiver receiver = new();

    /// <summary>
    /// Describes what the pointer is on. <see cref="Refresh"/> sets its height, which does not depend on the text, so
    /// that the cards do not move.
    /// </summary>
    readonly Widget explanation;
    readonly Label emptyNote = Theme.Paragraph().FontSize(Theme.Small).Muted().Centered();

    public MinimapDeployment(MultiplayerOverviewWindow overviewWindow, MultiplayerMinimap minimap)
    {
        this.overviewWindow = overviewWindow;
        this.minimap = minimap;
        var cards = Theme.Well(Theme.Scroll(deployableZone).Grow(), emptyNote.Fill(16)).Pad(4).Grow();
        Column(cards, explanation = Column(title, description).Gap(4)).Gap(12).Grow().Named("Deployment").With(this);
    }

    /// <summary>The parent of the dragged card's picture.</summary>
    public Node deploySpace
    {
        get => field ?? Interface.Overlay;
        set;
    }
}
