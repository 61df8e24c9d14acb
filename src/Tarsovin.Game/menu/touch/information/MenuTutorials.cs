/*
 * Lets the player choose a tutorial and starts it. A tile calls its Go method, which goes through
 * Choose for the click sound to StartTutorialWithMode. That method replaces the launch record and
 * then opens the preloader.
 */
namespace vantor.menu;

/// <summary>The choice of a tutorial. The Advanced one has no steps, so it has no button.</summary>
public class MenuTutorials : MenuScreen2d
{
    public MenuTutorials(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            "Tutorials",
            TouchLook.Tiles(
                Tile("rural", MenuTutorial3d.civilian, GoTutorialCivilian),
                Tile("intsoldiers", MenuTutorial3d.military, GoTutorialMilitary)
            )
        );

    public void GoTutorialCivilian() => Choose(Tutorial.Mode.Civilian);

    public void GoTutorialMilitary() => Choose(Tutorial.Mode.Military);

    public void GoTutorialAdvanced() => Choose(Tutorial.Mode.Advanced);

    public void StartTutorialWithMode(Tutorial.Mode mode)
    {
        Log.Debug("Starting tutorial with mode {0}.", mode);
        Analytics.Kibana("tutorial_started", [mode.ToString()]);
        // A whole new record, so no field set for an earlier game carries over; it is in place
        // before the preloader opens.
        mainMenu.launcher = new LaunchData(Launcher.Khost)
        {
            tutorialMode = mode,
            difficulty = Difficulty.Casual,
            partner = Partner.CivilServant,
        };
        mainMenu.GoForward(mainMenu.preloader);
    }

    static Button Tile(string picturePath, MenuTutorial3d.Bundle tutorial, Action onClick) =>
        TouchLook.Tile(picturePath, tutorial.thumbnail, tutorial.ident, tutorial.description, onClick);

    /// <summary>
    /// Plays the click here because StartTutorialWithMode moves on with the plain GoForward.
    /// </summary>
    void Choose(Tutorial.Mode mode)
    {
        SoundController.Click();
        StartTutorialWithMode(mode);
    }
}
