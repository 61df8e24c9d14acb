namespace vantor.menu;

/// <summary>
/// Marks where to start for players who have not won a game yet: first the tutorials, and then a main game.
/// </summary>
public static class FirstSteps
{
    /// <summary>Whether the player has completed both tutorials.</summary>
    public static bool HasDoneTutorials => App.sharedSettings.progress.completedTutorialModes.NumItems > 1;

    public static Box Mark() => Theme.Chip("Start here", Theme.Gold).Inactive();

    public static void Show(Widget onTutorials, Widget? onMainGame = null)
    {
        onTutorials.Active = App.IsNewPlayer && !HasDoneTutorials;
        onMainGame?.Active = App.IsNewPlayer && HasDoneTutorials;
    }
}
