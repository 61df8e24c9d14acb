namespace vantor.ui;

/// <summary>Base class for parts of the HUD, which need the HUD's root and the running game.</summary>
public abstract class HudPart : Component
{
    public GameView gameView
    {
        get => field ??= GameView.Of(this);
        set;
    }

    public WorldController world => gameView.world;
}
