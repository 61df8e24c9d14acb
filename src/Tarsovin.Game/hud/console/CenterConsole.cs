namespace vantor.ui;

/// <summary>One page of the console at the bottom of the screen.</summary>
public abstract class CenterConsole : Card<BottomBar>
{
    /// <summary>What fades; the page's own node unless its layout says otherwise.</summary>
    public Widget canvasGroup
    {
        get => field ?? (Widget)Node;
        set;
    }

    public StateSprite consoleBackground
    {
        get => field ?? gameView.bottomBar.consoleBackground;
        set;
    }

    public GameView gameView
    {
        get => field ??= GameView.Of(this);
        set;
    }

    public WorldController world => gameView.world;

    public abstract void OnClick();

    /// <summary>A thin bar from 0 to 1, after its name.</summary>
    protected static ProgressIndicator NamedBar(string english, Color color)
    {
        var bar = Theme.Bar(color).Height(12).Grow();
        return HudKit.Indicator(bar, Row(Theme.Caption(english).Width(80), bar).Gap(8).AlignMiddle(), max: 1);
    }
}
