namespace vantor.ui;

/// <summary>A part of the HUD, which finds the HUD's root and the running game by itself.</summary>
public abstract class HudPart : Component
{
    public GameView gameView
    {
        get => field ??= GameView.Of(this);
        set;
    }

    public WorldController world => gameView.world;
}
