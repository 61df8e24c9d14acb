/*
 * Builds the touch pause window as three sheets, for the main page, the settings and the question
 * before quitting, and lays them on one scrim. The constructor keeps the controls that the rest of
 * the class reads or relabels later. It neither names the pages nor chooses one: WhenCreated adds
 * them to the layout, and OnWillShow switches to the first.
 */
using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

public partial class SettingsScreen2d
{
    /// <summary>
    /// The compiler takes this attribute as a promise that the required members are set, and does
    /// not check it. A new required member must be assigned in this constructor, or it keeps its
    /// default value unnoticed.
    /// </summary>
    [SetsRequiredMembers]
    public SettingsScreen2d()
    {
        layout = new(this);
        mainLayout = Sheet(
            760,
            "Paused",
            Theme.MainButton("Resume", CloseWithSound, MaterialIconKind.Play),
            Theme.QuietButton("Settings", OpenSettings, MaterialIconKind.Cog),
            restartGameButton = Theme.QuietButton("Restart", GoRestart, MaterialIconKind.Restart),
            forfeitButton = Theme.QuietButton("Forfeit", GoForfeit, MaterialIconKind.FlagVariant),
            Theme.QuietButton("Quit", OpenSaveQuit, MaterialIconKind.ExitToApp)
        );
        settingsLayout = Sheet(
            1200,
            "Settings",
            backgroundMusic = Theme.Switch("Music", onChange: _ => OnSettingsChanged()),
            soundEffectMusic = Theme.Switch("Sound Effects", onChange: _ => OnSettingsChanged()),
            Theme.FormRow("Tips", tipSelect = Theme.Segments(null, "All", "Recommended", "Off"), width: 760).Pad(8, 0),
            Theme.Actions(Theme.QuietButton("Back", OpenMain, MaterialIconKind.ArrowLeft)).AlignLeft()
        );
        // OpenSaveQuit sets the main button's label again before it shows this page.
        quitLayout = Sheet(
            1200,
            "Quit",
            Theme.Paragraph("Leave for the main menu? A game that is under way is saved first.").AlignCenter(),
            Theme
                .Actions(
                    Theme.QuietButton("Cancel", CancelQuit),
                    quitButton = Theme.MainButton("Save and Quit", DoQuitAndSave)
                )
                .AlignCenter()
        );
        Theme.Scrim(mainLayout, settingsLayout, quitLayout).Named("Pause").With(this);
    }

    static Widget Sheet(float width, string english, params IEnumerable<Node> children) =>
        Theme
            .Panel(Theme.Title(english).AlignCenter())
            .Containing(children)
            .Color(Theme.Dark)
            .Pad(48)
            .Gap(24)
            .Width(width)
            .Anchor(Anchor.Center);
}
