/*
 * Fills the bottom row of the home screen with news buttons. LoadFlags sets their order, and
 * AddFlag puts each one both into flagContainer, where it is seen, and into the flags list.
 * AddMapFlag and AddScenarioFlags prepare the actions for regions and scenarios and then go
 * through AddFlag as well.
 */
namespace vantor.menu;

public partial class MenuHome3d
{
    /// <summary>The small buttons that each open a card with news.</summary>
    public readonly List<MenuFlag> flags = [];

    /// <summary>
    /// Adds to the row without clearing it, so a second call would show the flags twice.
    /// </summary>
    public void LoadFlags()
    {
        var boardGame = AddFlag(
            HomeNews.BoardGame,
            (Locale.T("Get it Now!"), HomeNews.BoardGameGetNowClicked),
            (Locale.T("More Information"), HomeNews.BoardGameInfoClicked)
        );
        MenuLook.NeedsAddress(boardGame.button, Addresses.ShortLinkRootURL);
        var feedback = AddFlag(HomeNews.Feedback, (Locale.T("Share your thoughts"), TarsovinFlagClicked));
        MenuLook.NeedsAddress(feedback.button, Addresses.SupportRootURL);
        var otherGame = AddFlag(HomeNews.Morbalt, (Locale.T("Get it Now!"), MorbaltFlagClicked));
        MenuLook.NeedsAddress(otherGame.button, Addresses.MorbaltURL);
        // Both cards have the same text and lead to the same region; only the pictures vary from
        // one load to the next.
        AddMapFlag(Rand.Default.Chance(0.5f) ? HomeNews.Caves : HomeNews.Tanks, Launcher.Asadabad);
        AddMapFlag(HomeNews.Dam, Launcher.AzureDam);
        AddMapFlag(HomeNews.Opium, Launcher.OpiumTrail);
        AddScenarioFlags();
    }

    public void TarsovinFlagClicked() => mainMenu.GoForwardWithSound(mainMenu.contact);

    /// <summary>
    /// Plays the click itself because it opens a URL, whereas TarsovinFlagClicked gets its sound
    /// from GoForwardWithSound.
    /// </summary>
    public static void MorbaltFlagClicked()
    {
        SoundController.Click();
        Utils.OpenUrl(Addresses.MorbaltURL);
    }

    MenuFlag AddFlag(HomeNews news, (string, Action) first, (string, Action)? second = null, Launcher? map = null)
    {
        var flag = flagContainer.Add(new MenuFlag(news, first, second, map));
        flags.Add(flag);
        return flag;
    }

    /// <summary>
    /// The map serves twice: the button preselects it, and MenuFlag uses it for the padlock and the
    /// hint on how to unlock it. The button's action is the same for a locked region.
    /// </summary>
    void AddMapFlag(HomeNews news, Launcher map) =>
        AddFlag(
            news,
            (
                Locale.T("Show me"),
                () =>
                {
                    mainMenu.singlePlayer.PrepareNewGame();
                    mainMenu.GoForward(mainMenu.mapSelect);
                    mainMenu.mapSelect.PreSelect(map);
                }
            ),
            map: map
        );

    void AddScenarioFlags()
    {
        (string, Action) play = (
            Locale.T("Play Scenarios"),
            () => mainMenu.GoForwardWithSound(mainMenu.MenuScenariosBrowser)
        );
        AddFlag(
            new(
                MaterialIconKind.PencilRuler,
                Locale.T("Scenario Creator"),
                null,
                Locale.T(
                    "Play community-made Scenarios or create your own in the Scenario Creator and share them with the world."
                )
            ),
            play,
            (Locale.T("Create Scenarios"), mainMenu.GoScenarioCreator)
        );
        AddFlag(HomeNews.OfficialScenarios, play);
    }
}
