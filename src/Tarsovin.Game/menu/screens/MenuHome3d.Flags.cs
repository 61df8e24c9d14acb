namespace vantor.menu;

public partial class MenuHome3d
{
    public readonly List<MenuFlag> flags = [];

    public void LoadFlags()
    {
        var boardGame = AddFlag(
            MaterialIconKind.DiceMultiple,
            Locale.T("Tarsovin: The Board Game"),
            "boardgame",
            Locale.T(
                "The same hard choices, round a table. Govern a region together with your friends, one card at a time."
            ),
            (Locale.T("Get it Now!"), BoardGameGetNowClicked),
            (Locale.T("More Information"), BoardGameInfoClicked)
        );
        MenuLook.NeedsAddress(boardGame.button, Addresses.ShortLinkRootURL);
        AddFlag(
            MaterialIconKind.CommentQuote,
            Locale.T("Tarsovin"),
            null,
            Locale.T(
                "Tarsovin is fiction, but its subject is serious and we have tried to treat it with care. Tell us where we could do better."
            ),
            (Locale.T("Share your thoughts"), TarsovinFlagClicked)
        );
        var otherGame = AddFlag(
            MaterialIconKind.GamepadVariant,
            Locale.T("Morbalt"),
            "morbalt",
            Locale.T("Morbalt is our other strategy game. If you like Tarsovin, take a look."),
            (Locale.T("Get it Now!"), MorbaltFlagClicked)
        );
        MenuLook.NeedsAddress(otherGame.button, Addresses.MorbaltURL);
        AddExpansionFlags();
        if (mainMenu.MenuScenariosBrowser != null)
            AddScenarioFlags();
    }

    public void TarsovinFlagClicked() => mainMenu.GoForwardWithSound(mainMenu.contact);

    public void BoardGameGetNowClicked() => OpenNamedLink("buyboardgame");

    public void BoardGameInfoClicked() => OpenNamedLink("boardgame");

    public static void MorbaltFlagClicked()
    {
        SoundController.Click();
        Utils.OpenUrl(Addresses.MorbaltURL);
    }

    MenuFlag AddFlag(
        MaterialIconKind image,
        string title,
        string? popupIcon,
        string description,
        (string label, Action action) first,
        (string label, Action action)? second = null
    )
    {
        var flag = flagContainer.Add(new MenuFlag(image, title, popupIcon, description, first, second));
        flags.Add(flag);
        return flag;
    }

    void AddExpansionFlags()
    {
        bool showsCave = Rand.Default.Chance(0.5f);
        AddFlag(
            showsCave ? MaterialIconKind.Terrain : MaterialIconKind.Tank,
            Locale.T("Play the Tanks and Caves expansion"),
            showsCave ? "cave" : "tank",
            Locale.T(
                "Introducing the Black Caves map, infamous for its imposing mountain range and riddled with underground cave networks. Also includes the Tank Commander Governor. Equip your soldiers with powerful tank upgrades."
            ),
            ShowMe(Launcher.Asadabad)
        );
        AddFlag(
            MaterialIconKind.Waves,
            Locale.T("Play the Azure Dam expansion"),
            "dam",
            Locale.T(
                "Introducing the Azure Dam map. Rebuild a vast dam to ensure stability in this arid region. Also includes the Development Director Governor. Deploy civilian Experts to prioritise zones for development."
            ),
            ShowMe(Launcher.AzureDam)
        );
        AddFlag(
            MaterialIconKind.FlowerPoppy,
            Locale.T("Play the Opium Trail expansion"),
            "opiumfield",
            Locale.T(
                "Introducing the Opium Trail region. Locals in this secluded river valley depend upon opium farming to survive, but so do the insurgents..."
            ),
            ShowMe(Launcher.OpiumTrail)
        );
    }

    void AddScenarioFlags()
    {
        (string, Action) play = (
            Locale.T("Play Scenarios"),
            () => mainMenu.GoForwardWithSound(mainMenu.MenuScenariosBrowser)
        );
        AddFlag(
            MaterialIconKind.PencilRuler,
            Locale.T("Scenario Creator"),
            null,
            Locale.T(
                "Play community-made Scenarios or create your own in the Scenario Creator and share them with the world."
            ),
            play,
            (Locale.T("Create Scenarios"), mainMenu.GoScenarioCreator)
        );
        AddFlag(
            MaterialIconKind.ScriptText,
            Locale.T("Official Scenarios"),
            "scenarios3",
            Locale.T(
                "Jump into the Tarsovin multiverse with a series of exciting new Official Scenarios! Tackle devious new challenges, discover new ways to play and explore bizarre worlds."
            ),
            play
        );
    }

    (string, Action) ShowMe(Launcher map) =>
        (
            Locale.T("Show me"),
            () =>
            {
                mainMenu.singlePlayer.PrepareNewGame();
                mainMenu.GoForward(mainMenu.mapSelect);
                mainMenu.mapSelect.PreSelect(map);
            }
        );

    void OpenNamedLink(string name)
    {
        SoundController.Click();
        Utils.OpenUrl(
            $"{Addresses.ShortLinkRootURL}/named?n={name}&l={Utils.EscapeUrlParameters(settings.selectedLanguageIdentifier)}"
        );
    }
}
