/*
 * Polls the keys each frame while Control is held and acts on at most one of them, testing F12
 * first and F9 last.
 */
namespace vantor.game;

/// <summary>The keys that open a game's debug tools: Control with F9 to F12.</summary>
public class DebugKeys(GameView gameView) : Component
{
    /// <summary>
    /// Created at the first Control+F10 and then kept, so pressing it again adds no second one.
    /// </summary>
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
        else if (Input.WasPressed(Key.F9))
            Array.ForEach(gameView.debugButtons, tools => tools.Active = !tools.Active);
        else
            return;
        // Reached only if one of the four keys was pressed, since the final else returns.
        gameView.HasOpenedDeveloperTools = true;
        DebugLines.sharedInstance?.showsBubbles = true;
    }
}
