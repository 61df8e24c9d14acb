namespace vantor.game;

/// <summary>The HUD's selection after the selected token was removed. At present, nothing selects a token.</summary>
public class DeathNote(string title, string description) : HudSelectable, ILogger
{
    public readonly string title = title;
    public readonly string description = description;

    public void UpdateOverview(ZoneOverview overview) { }

    public string SelectBottomBar() => "generic";

    public void UpdateBottomBar(BottomBar bottom) { }

    public void OnLogger(Log.IVisitor logger, Log.IVisitor more) => logger.Log("token", "deathnote");
}
