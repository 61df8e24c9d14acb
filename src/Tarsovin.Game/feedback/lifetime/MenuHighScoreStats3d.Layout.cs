namespace vantor.game;

public partial class MenuHighScoreStats3d
{
    /// <summary>A hidden row as wide as the list. The number of columns is calculated from it.</summary>
    public readonly ListStatItem listStatItem = new();
    public readonly RecyclingList list = Theme.List();
    public readonly Widget listRect;
    public readonly Widget tooltipParent;

    public MenuHighScoreStats3d()
    {
        Action[] modes = [ShowMain, ShowMap, ShowCampaign];
        listRect = Stack(list, listStatItem.rect.Anchor(Anchor.TopEdge).Inactive());
        tooltipParent = Column(Theme.Tabs(tab => modes[tab](), "All Games", "Maps", "Campaign"), listRect.Grow())
            .Named("LifetimeStatistics")
            .Gap(16)
            .Grow()
            .With(this);
    }
}
