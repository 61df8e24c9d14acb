/*
 * Builds the controls of the play page: four tiles for the kinds of games and two quieter buttons
 * for loading. The constructor also attaches the marks that guide new players, and stores the
 * advanced ones in advancedModes. ReloadGUI later decides from the player's progress and the saved
 * files which marks and buttons show, so nothing here depends on them.
 */
namespace vantor.menu;

public partial class MenuPlay
{
    public readonly Button playButton;
    public readonly Button campaign;
    public readonly Button challengeButton;
    public readonly Button scenariosButton;
    public readonly Button loadCampaignButton;
    public readonly Button loadButton;
    public readonly Shields campaignDifficulty = new();

    /// <summary>
    /// ReloadGUI shows this only while App.IsNewPlayer is true.
    /// </summary>
    readonly Widget startHere = FirstSteps.Mark();

    public MenuPlay(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        Layout(
            "Play",
            TouchLook.Tiles(
                playButton = TouchLook.Tile(
                    "hq",
                    MaterialIconKind.MapMarkerRadius,
                    "Main Game",
                    "Choose a region and bring it to peace",
                    GoPlay
                ),
                campaign = TouchLook.Tile(
                    "mountains",
                    MaterialIconKind.MapMarkerPath,
                    "Campaign",
                    "One operation across several regions",
                    GoCampaign,
                    campaignDifficulty
                ),
                challengeButton = TouchLook
                    .Tile(
                        "fort",
                        MaterialIconKind.CalendarStar,
                        "Weekly Challenge",
                        "The same game for everyone, new each week",
                        GoChallenge
                    )
                    .Containing(new ChallengeNotificationIcon()),
                scenariosButton = TouchLook.Tile(
                    "scenario_eyeinthesky",
                    MaterialIconKind.ScriptText,
                    "Scenarios",
                    "Games with rules of their own",
                    GoScenarios
                )
            ),
            loadCampaignButton = Theme.QuietButton(
                "Load Campaign",
                () => mainMenu.GoForward(mainMenu.campaignLoad),
                MaterialIconKind.MapMarkerPath
            ),
            loadButton = Theme.QuietButton("Load Game", GoLoadGame, MaterialIconKind.FolderOpen)
        );
        Button[] forExperienced = [campaign, challengeButton, scenariosButton];
        playButton.Add(startHere.Anchor(Anchor.Bottom, 0, 16));
        // Select has a side effect, as it adds a chip to each button; filling the array runs it
        // once for each. The pairs let ReloadGUI fade a button and show its mark together.
        advancedModes = [.. forExperienced.Select(mode => (mode, (Widget)mode.Add(AdvancedMark())))];
    }

    /// <summary>
    /// Starts inactive, so that no chip shows before ReloadGUI has run.
    /// </summary>
    static Box AdvancedMark() => Theme.Chip("For experienced players").Anchor(Anchor.Bottom, 0, 16).Inactive();
}
