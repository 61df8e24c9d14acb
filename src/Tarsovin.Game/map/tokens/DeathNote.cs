namespace vantor.game;

/// <summary>
/// Replaces a removed token as the HUD's selection. At present this never happens, because the HUD selects no tokens.
/// </summary>
public class DeathNote(string title, string description) : HudSelectable, ILogger
{
    public readonly string title = title;
    public readonly string description = description;

    public void UpdateOverview(ZoneOverview overview) { }

    public string SelectBottomBar() => "generic";

    public void UpdateBottomBar(BottomBar bottom) { }

    public void OnLogger(Log.IVisitor logger, Log.IVisitor more) => logger.Log("token", "deathnote");
}
