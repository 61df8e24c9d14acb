namespace vantor.menu;

/// <summary>Leads somebody who has yet to win a game by the eye: first to the tutorials, and then to a main game.</summary>
public static class FirstSteps
{
    static bool IsTrained => App.sharedSettings.progress.completedTutorialModes.NumItems > 1;

    public static Box Mark() => Theme.Chip("Start here", Theme.Gold).Inactive();

    public static void Show(Widget onTutorials, Widget? onMainGame = null)
    {
        onTutorials.Active = App.IsNewPlayer && !IsTrained;
        onMainGame?.Active = App.IsNewPlayer && IsTrained;
    }
}
