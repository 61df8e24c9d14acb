namespace vantor.game;

/// <summary>The only way to the developers' tools: Control with F12, F11 or F10.</summary>
public class DebugKeys(GameView gameView) : Component
{
    PerfToggles? perfToggles;

    protected override void EachFrame()
    {
        if (!Input.Control)
            return;
        if (Input.WasPressed(Key.F12))
            gameView.debugWindow.Toggle();
        else if (Input.WasPressed(Key.F11))
            gameView.debugFeatures.Toggle();
        else if (Input.WasPressed(Key.F10))
            perfToggles ??= Scenes.Add(new PerfToggles());
        else
            return;
        DebugLines.sharedInstance?.showsBubbles = true;
    }
}
