/*
 * Builds the desktop pause window as four cards on one scrim: the main menu, the manual, the
 * settings and the saved games. The constructor keeps the buttons and the title, because
 * ConfigureButtons adapts them to the kind of game at each opening. It also registers the cards by
 * name, and the rest of the class shows a card by switching to that name.
 */
namespace vantor.ui;

public partial class SettingsScreen3d
{
    public readonly CardLayout<SettingsScreen3d> layout;
    public readonly Widget mainMenu;
    /// <summary>
    /// Field initializers run before the constructor's body, so the three panels exist when the
    /// sheets take them in.
    /// </summary>
    public readonly MenuSettingsPanel3d settingsPanel = new();
    public readonly LoadSavePanel3d loadSavePanel = new();
    public readonly ManualPanel3d manualPanel = new(ManualPanel3d.MainManual);
    public readonly Button saveGameButton;
    public readonly Button loadGameButton;
    public readonly Button restartGameButton;
    public readonly Button quitButton;
    public readonly Button forfeitButton;
    public readonly Button helpButton;

    readonly Label title;

    public SettingsScreen3d()
    {
        mainMenu = Theme
            .Panel(
                title = Theme.Title("Paused").AlignCenter().Margin(0, 0, 0, 8),
                Theme.MainButton("Resume", CloseWithSound, MaterialIconKind.Play).With(new EnterKey()),
                saveGameButton = Theme.QuietButton("Save Game", GoSave, MaterialIconKind.ContentSave),
                loadGameButton = Theme.QuietButton("Load Game", GoLoad, MaterialIconKind.FolderOpen),
                Theme.QuietButton("Settings", GoSettings, MaterialIconKind.Cog),
                helpButton = Theme.QuietButton("Manual", GoManual, MaterialIconKind.BookOpenPageVariant),
                Theme.Divider().Margin(0, 8),
                restartGameButton = Theme.QuietButton("Restart", GoRestart, MaterialIconKind.Restart),
                forfeitButton = Theme.QuietButton("Forfeit", GoForfeit, MaterialIconKind.FlagVariant),
                quitButton = Theme.QuietButton("Quit", DoQuitAndSave, MaterialIconKind.ExitToApp)
            )
            .Color(Theme.Dark)
            .Pad(32)
            .Gap(12)
            .Width(480)
            .Anchor(Anchor.Center);
        // GoMainMenu plays no click, unlike GoSettings or GoManual, so this button brings a sound
        // of its own. The other two sheets get no Back button here: their panels return through
        // callbacks that WhenCreated sets.
        var manual = Sheet(
            1600,
            Theme.Heading("Manual"),
            manualPanel,
            Theme.Actions(Theme.QuietButton("Back", GoMainMenu).With(new ClackSound()))
        );
        var settings = Sheet(1200, Theme.Heading("Settings"), settingsPanel);
        // Saving and loading share this card. GoSave and GoLoad prepare the panel for one or the
        // other before they switch to it.
        var saves = Sheet(1600, loadSavePanel);
        Theme.Scrim(mainMenu, manual, settings, saves).Named("Pause").With(this);

        layout = new(this);
        // These names must match the strings passed to layout.Switch.
        layout.Add("mainmenu", mainMenu);
        layout.Add("manual", manual);
        layout.Add("settings", settings);
        layout.Add("save", saves);
    }

    static Widget Sheet(float width, params IEnumerable<Node> children) =>
        Theme.Panel(children).Color(Theme.Dark).Pad(32).Gap(16).Size(width, 960).Anchor(Anchor.Center);
}
