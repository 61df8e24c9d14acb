/*
 * Switches between the three panels of the records screen and connects it to the keyboard and the
 * menu's life cycle. The first showing registers the page keys and selects a region, while
 * OnWillBecomeVisible loads the first page of scores each time. SwapTo keeps currentPanel, the
 * header strip and the visible panel in step.
 */
namespace vantor.menu;

/// <summary>A screen with tabs for the leaderboards, the player's lifetime statistics and the achievements.</summary>
public partial class MenuHighScore3d : MenuScreen3d
{
    public enum Mode
    {
        Leaderboards,
        Stats,
        Achievements,
    }

    public Mode currentPanel;

    public void SwapToLeaderBoards() => SwapTo(Mode.Leaderboards);

    public void SwapToStats() => SwapTo(Mode.Stats);

    public void SwapToAchievements() => SwapTo(Mode.Achievements);

    public void RefreshPanel()
    {
        leaderboardsParent.Active = currentPanel == Mode.Leaderboards;
        statsParent.Active = currentPanel == Mode.Stats;
        achievementsParent.Active = currentPanel == Mode.Achievements;
    }

    public bool OnNextButton(ButtonEvents.Key key) => TurnPageByKey(OnNextPage);

    public bool OnPreviousButton(ButtonEvents.Key key) => TurnPageByKey(OnPreviousPage);

    public override void WillShowFirstTime()
    {
        mainMenu.buttonEvents.RegisterKeyDown(ButtonEvent.leaderboard_next, OnNextButton);
        mainMenu.buttonEvents.RegisterKeyDown(ButtonEvent.leaderboard_previous, OnPreviousButton);
        InitalizeLeaderboards();
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => ReIndex();

    void SwapTo(Mode panel)
    {
        currentPanel = panel;
        headerTabGroup.Current = (int)panel;
        RefreshPanel();
    }

    /// <summary>
    /// The key handlers are registered once and not removed here, so they can be called while
    /// another screen or panel is showing. The result tells the caller whether the key was used.
    /// </summary>
    bool TurnPageByKey(Action turn)
    {
        if (!isOpen || !leaderboardsParent.IsLive)
            return false;
        turn();
        return true;
    }
}
