namespace vantor.ui;

/// <summary>
/// The game-over window's page that opens the Region window with the statistics. When that is closed, the game-over
/// window shows the result again.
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
