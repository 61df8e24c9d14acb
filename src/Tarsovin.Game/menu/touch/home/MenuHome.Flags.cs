namespace vantor.menu;

public partial class MenuHome
{
    const int FlagsDrawn = 3;

    public readonly List<MenuFlag> flags = [];

    /// <summary>Three drawn by weight, and then our other game's. A flag that could lead nowhere is left out.</summary>
    public void LoadFlags()
    {
        (Action add, float weight, bool leadsSomewhere)[] candidates =
        [
            (AddAzureDamFlag, 3, IsOpen(Launcher.AzureDam)),
            (AddBlackCavesFlag, 1, IsOpen(Launcher.Asadabad)),
            (AddBoardGameFlag, 1, Addresses.ShortLinkRootURL != ""),
            (AddTarsovinFlag, 1, Addresses.ContactEmail != ""),
            (AddOpiumFlag, 3, IsOpen(Launcher.OpiumTrail)),
            (AddGoldenSandsFlag, 5, IsOpen(Launcher.BlackGold)),
            (AddOfficialScenariosFlag, 5, mainMenu.menuScenarioBrowser != null),
        ];
        var picker = new RandomPicker<Action>(Rand.Default);
        var offered = candidates.Where(candidate => candidate.leadsSomewhere).ToList();
        foreach (var (add, weight, _) in offered)
            picker.Add(add, weight);
        for (int i = 0; i < Math.Min(FlagsDrawn, offered.Count); i++)
            picker.Pop()();
        if (Addresses.MorbaltURL != "")
            AddMorbaltFlag();
    }

    static bool IsOpen(Launcher map) => UnlockManager.IsAvailable(map.unlockable_ident);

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

    void AddAzureDamFlag() => AddMapFlag(Rand.Default.Chance(0.5f) ? HomeNews.Dam : HomeNews.Experts);

    void AddBlackCavesFlag() => AddMapFlag(Rand.Default.Chance(0.5f) ? HomeNews.Caves : HomeNews.Tanks);

    void AddOpiumFlag() => AddMapFlag(HomeNews.Opium);

    void AddGoldenSandsFlag() => AddMapFlag(HomeNews.GoldenSands);

    void AddBoardGameFlag() =>
        AddFlag(
            HomeNews.BoardGame,
            (Locale.T("Get it Now!"), HomeNews.BoardGameGetNowClicked),
            (Locale.T("More Information"), HomeNews.BoardGameInfoClicked)
        );

    void AddTarsovinFlag() => AddFlag(HomeNews.Feedback, (Locale.T("Share your thoughts"), TarsovinFlagClicked));

    void AddOfficialScenariosFlag() =>
        AddFlag(
            HomeNews.OfficialScenarios with
            {
                title = Locale.T("Play Official Scenarios now"),
            },
            (Locale.T("Play now"), OfficialScenariosBrowseClicked)
        );

    void AddMorbaltFlag() => AddFlag(HomeNews.Morbalt, (Locale.T("Get It Now"), MorbaltFlagClicked));

    void AddMapFlag(HomeNews news) => AddFlag(news, (Locale.T("Play now"), SpecialPlayNowClicked));

    void AddFlag(HomeNews news, (string, Action) first, (string, Action)? second = null) =>
        flags.Add(flagContainer.Add(new MenuFlag(news, first, second)));
}
