namespace vantor.ui;

/// <summary>One page of the console at the bottom of the screen.</summary>
public abstract class CenterConsole : Card<BottomBar>
{
    /// <summary>The widget that fades: the page itself, unless its layout sets another.</summary>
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
}
