/*
 * Fills the top of the home screen with news flags and holds the actions behind their buttons.
 * LoadFlags draws among the Add methods, each of which builds its flag through AddFlag, the single
 * place where flags enter both the list and the container.
 */
namespace vantor.menu;

public partial class MenuHome
{
    const int FlagsDrawn = 3;

    public readonly List<MenuFlag> flags = [];

    /// <summary>
    /// Adds the flags, which are small buttons that open news: three that are chosen at random by their weight, and
    /// then the one for our other game. A flag that links to an address is left out if that is not set.
    /// </summary>
    public void LoadFlags()
    {
        var picker = new RandomPicker<Action>(Rand.Default);
        // The numbers are relative weights. With both optional flags present they add up to 19, so
        // the first draw gives Golden Sands with a chance of 5 in 19.
        picker.Add(AddAzureDamFlag, 3);
        picker.Add(AddBlackCavesFlag, 1);
        if (Addresses.ShortLinkRootURL != "")
            picker.Add(AddBoardGameFlag, 1);
        if (Addresses.ContactEmail != "")
            picker.Add(AddTarsovinFlag, 1);
        picker.Add(AddOpiumFlag, 3);
        picker.Add(AddGoldenSandsFlag, 5);
        picker.Add(AddOfficialScenariosFlag, 5);
        // Pop returns the chosen method, and the second pair of brackets runs it. Five entries are
        // added unconditionally, so there are enough for three draws even when both addresses are
        // empty.
        for (int i = 0; i < FlagsDrawn; i++)
            picker.Pop()();
        if (Addresses.MorbaltURL != "")
            AddMorbaltFlag();
    }

    static void TarsovinFlagClicked()
    {
        SoundController.Click();
        DovrexUtils.OpenEmail(Addresses.ContactEmail, "Thoughts");
    }

    static void MorbaltFlagClicked()
    {
        SoundController.Click();
        DoZOR2d.OpenMorbaltAppStore();
    }

    void SpecialPlayNowClicked() => mainMenu.play.SetUpStandardGame(mainMenu.mapSpecial);

    void OfficialScenariosBrowseClicked() => mainMenu.GoForwardWithSound(mainMenu.menuScenarioBrowser);

    void AddAzureDamFlag() =>
        AddMapFlag(Rand.Default.Chance(0.5f) ? HomeNews.Dam : HomeNews.Experts, Launcher.AzureDam);

    void AddBlackCavesFlag() =>
        AddMapFlag(Rand.Default.Chance(0.5f) ? HomeNews.Caves : HomeNews.Tanks, Launcher.Asadabad);

    void AddOpiumFlag() => AddMapFlag(HomeNews.Opium, Launcher.OpiumTrail);

    void AddGoldenSandsFlag() => AddMapFlag(HomeNews.GoldenSands, Launcher.BlackGold);

    void AddBoardGameFlag() =>
        AddFlag(
            HomeNews.BoardGame,
            (Locale.T("Get it Now!"), HomeNews.BoardGameGetNowClicked),
            (Locale.T("More Information"), HomeNews.BoardGameInfoClicked)
        );

    void AddTarsovinFlag() => AddFlag(HomeNews.Feedback, (Locale.T("Share your thoughts"), TarsovinFlagClicked));

    /// <summary>
    /// The "with" expression changes the title on a copy, so the shared news entry keeps its own.
    /// </summary>
    void AddOfficialScenariosFlag() =>
        AddFlag(
            HomeNews.OfficialScenarios with
            {
                title = Locale.T("Play Official Scenarios now"),
            },
            (Locale.T("Play now"), OfficialScenariosBrowseClicked)
        );

    void AddMorbaltFlag() => AddFlag(HomeNews.Morbalt, (Locale.T("Get It Now"), MorbaltFlagClicked));

    /// <summary>
    /// The map goes to the MenuFlag, while the button's action is the same for all map flags.
    /// </summary>
    void AddMapFlag(HomeNews news, Launcher map) =>
        AddFlag(news, (Locale.T("Play now"), SpecialPlayNowClicked), map: map);

    /// <summary>
    /// Without a second pair of text and action, the flag is built with one button only.
    /// </summary>
    void AddFlag(HomeNews news, (string, Action) first, (string, Action)? second = null, Launcher? map = null) =>
        flags.Add(flagContainer.Add(new MenuFlag(news, first, second, map)));
}
