/*
 * Shows posters of official scenarios and leads to the scenario browser. The large card and the
 * button at the bottom both call GoBrowseAndPlay. On entering, OnWillBecomeVisible uses HasWonGame
 * to decide whether to advise the player to try the main game first.
 */
namespace vantor.menu;

/// <summary>The page that leads to the scenario browser, with a warning for new players.</summary>
public class MenuScenarios : MenuScreen2d
{
    static readonly string[] Posters =
    [
        R.officialscenarios.folder_DesolateFields,
        R.officialscenarios.folder_ImmortalFortress,
        R.officialscenarios.folder_DaduduzodAzuv,
    ];

    public MenuScenarios(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        var posters = Posters.Select(folder =>
            TouchLook.Share(Theme.Picture(Scenario.GetOfficialScenarioPreviewFilepath(folder, "preview")).Cover())
        );
        var words = Column(
            Theme.Heading("Games with rules of their own").AlignCenter(),
            Theme
                .Paragraph(
                    "Win back a lost valley, storm a fortress, hunt one man or govern with nothing but consultants. Each scenario asks for a different way to win."
                )
                .Muted()
                .AlignCenter()
        );
        Layout(
            "Scenarios",
            TouchLook.Tiles(TouchLook.Card(GoBrowseAndPlay, Row(posters).Gap(8).Grow(), words.Gap(12).Pad(200, 48))),
            Theme.ThumbButton("Browse and Play", GoBrowseAndPlay, MaterialIconKind.ScriptText)
        );
    }

    /// <summary>
    /// A win counts whether it is in the local settings or in the cloud data, so either counter
    /// above zero is enough.
    /// </summary>
    public bool HasWonGame => settings.numberWins > 0 || settings.cloud.games_won > 0;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // Asked only when the page is entered going forward, so returning from the browser does
        // not repeat it. "Main Game" goes back a page, while "Continue" has no action and leaves
        // the player here.
        if (forward && !HasWonGame)
            Ask.Choose(
                "",
                "This is for experienced players. We recommend beating at least one region in Main Game before trying this game mode.",
                ("Main Game", mainMenu.GoBackward),
                ("Continue", null)
            );
    }

    public void GoBrowseAndPlay() => mainMenu.GoForwardWithSound(mainMenu.menuScenarioBrowser);
}
