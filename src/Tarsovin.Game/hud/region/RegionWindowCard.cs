namespace vantor.ui;

/// <summary>
/// The game-over window's page with the region's statistics. It returns to the previous page when they are closed.
/// </summary>
public class RegionWindowCard : Card<GameOverWindow>
{
    public RegionWindow regionWindow
    {
        get => field ??= GameView.Of(this).region;
        set;
    }

    public override void OnWillShow(ICard<GameOverWindow>? previous)
    {
        base.OnWillShow(previous);
        regionWindow.OpenWithStatsCard();
        Log.Debug("Opening region window...");
    }

    protected override void EachFrame()
    {
        if (!regionWindow.IsOpen() && !regionWindow.Node.IsLive)
            parent?.GoEndScore();
    }
}
