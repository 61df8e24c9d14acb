namespace vantor.menu;

/// <summary>The screen that lists scenarios to play.</summary>
// TODO: comes with the scenario screens; these are the members that the rest of the menu needs.
public abstract class MenuScenarioBrowser3d(DoZOR3d mainMenu) : MenuScreen3d(mainMenu)
{
    /// <summary>While set, the browser opens on the player's own files.</summary>
    public bool localTabOverride;

    public abstract void SelectLocalTab();

    /// <summary>Answers the workshop's result code if it failed, and else the player's vote, 0 for none.</summary>
    public abstract void GetUserVote(ulong publishId, Action<int> onVote, Action<string> onFailure);

    public abstract void QueryTitle(ulong publishId, Action<string> onTitle);

    public abstract void SetUserVote(ulong publishId, int vote);
}
