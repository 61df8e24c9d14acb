/*
 * Builds the desktop menu as one widget tree and holds its screens in fields. The constructor
 * passes each new screen through AddScreen, which puts it into the shared screens container as an
 * inactive node, so nothing shows until navigation activates one. The chat window and the
 * disconnect pop-up go into the widget that LobbyLayer returns instead. The canvas is assembled
 * last, because its layers use objects that the constructor has to create first.
 */
namespace vantor.menu;

public partial class DoZOR3d
{
    public readonly MenuHome3d home;
    public readonly MenuSinglePlayer3d singlePlayer;
    public readonly MenuMapSelect3d mapSelect;
    public readonly MenuPartnerSelect3d partnerSelect;
    public readonly MenuStaff3d staffSelect;
    public readonly MenuDifficulty3d difficultySelect;
    public readonly MenuCheats3d cheats;
    public readonly MenuOperationName3d nameSelect;
    public readonly MenuTutorial3d tutorialSelect;
    public readonly MenuScenarioBrowser3d MenuScenariosBrowser;
    public readonly MenuLoad3d load;
    public readonly CampaignLoadPanel3d loadCampaign;
    public readonly MenuSettings3d settings;
    public readonly MenuHighScore3d highScore;
    public readonly MenuHelpInfo3d helpInfo;
    public readonly MenuManual3d manual;
    public readonly MenuContactUs3d contact;
    public readonly MenuCredits3d credits;
    public readonly MenuLegal3d privacyPolicy;
    public readonly MenuLegal3d licenses;
    public readonly MenuEndGame3d endGame;
    public readonly MenuDebug3d debug;
    public readonly MenuPreloader3d preloader;
    public readonly vantor.ui.ErrorBox errorBox = new();
    public readonly ButtonEvents buttonEvents = new();

    /// <summary>
    /// Holds the nodes of the screens that AddScreen receives. Its initializer runs before the
    /// constructor body, so it exists when the first screen is added.
    /// </summary>
    readonly Widget screens = Stack().Named("Screens").Fill();

    public DoZOR3d()
    {
        // Screens receive this menu while it is still being built. Fields assigned further down
        // are null at that moment, so a screen's constructor must not read them: while MenuHome3d
        // is constructed, singlePlayer is still null.
        home = AddScreen(new MenuHome3d(this));
        singlePlayer = AddScreen(new MenuSinglePlayer3d(this));
        mapSelect = AddScreen(new MenuMapSelect3d(this));
        partnerSelect = AddScreen(new MenuPartnerSelect3d(this));
        staffSelect = AddScreen(new MenuStaff3d(this));
        difficultySelect = AddScreen(new MenuDifficulty3d(this));
        cheats = AddScreen(new MenuCheats3d(this));
        nameSelect = AddScreen(new MenuOperationName3d(this));
        tutorialSelect = AddScreen(new MenuTutorial3d(this));
        MenuScenariosBrowser = AddScreen(new MenuScenarioBrowser3d(this));
        load = AddScreen(new MenuLoad3d(this));
        loadCampaign = AddScreen(new CampaignLoadPanel3d(this));
        perk = AddScreen(new MenuPerkScreen3d(this));
        campaignEnd = AddScreen(new MenuCampaignEnd3d(this));
        challengeDifficultySelectScreen = AddScreen(new MenuChallengeDifficultySelect3d(this));
        challengeOverviewScreen = AddScreen(new MenuChallengeOverview3d(this));
        settings = AddScreen(new MenuSettings3d(this));
        highScore = AddScreen(new MenuHighScore3d(this));
        helpInfo = AddScreen(new MenuHelpInfo3d(this));
        manual = AddScreen(new MenuManual3d(this, "Manual", ManualPanel3d.MainManual));
        contact = AddScreen(new MenuContactUs3d(this));
        credits = AddScreen(new MenuCredits3d(this));
        privacyPolicy = AddScreen(new MenuLegal3d(this, "Privacy Policy", "text/privacy"));
        licenses = AddScreen(new MenuLegal3d(this, "Licences", "text/licences"));
        endGame = AddScreen(new MenuEndGame3d(this));
        debug = AddScreen(new MenuDebug3d(this));
        multiplayer = new DozorMultiplayerController(this);
        multiGameModeSelect = AddScreen(new MPGameModeSelect(this));
        multiSelectedMode = AddScreen(new MPSelectedMode(this));
        multiGameSetup = AddScreen(new MPGameSetup(this));
        multiMapSetup = AddScreen(new MPMapSelect(this));
        coopManual = AddScreen(new MenuManual3d(this, "Co-Op Manual", "text/manual-coop"));
        versusManual = AddScreen(new MenuManual3d(this, "Versus Manual", "text/manual-versus"));
        // LobbyLayer reads chatWindow, disconnectPopup, multiplayer, multiGameSetup and
        // multiMapSetup, so they all have to be assigned before the canvas is built.
        chatWindow = chatManager.AddWindow();
        disconnectPopup = new MultiplayerDisconnectPopup(this);
        preloader = AddScreen(new MenuPreloader3d(this));

        // Later children lie in front of earlier ones: the desk is at the back, then come the
        // screens, the lobby layer, the achievements and the error box. Moving an entry changes
        // what covers what. The achievements come from the base constructor, which has finished by
        // now.
        fullScreen = Theme
            .Canvas(
                Theme.Order.Menu,
                new Desk(backgroundInterpolator),
                screens,
                LobbyLayer(),
                achievements,
                Stack(errorBox).Anchor(Anchor.Bottom, 0, 140).ClickThrough()
            )
            .With(buttonEvents)
            .With(this);
        fullScreen.Tag = MenuPopup.RootTag;
    }

    /// <summary>
    /// The base class declares these as abstract, so that shared code can reach the desktop
    /// versions. They are set in the constructor above and are still null while the base
    /// constructor runs.
    /// </summary>
    public override MenuPerkScreen perk { get; }
    public override MenuCampaignEnd campaignEnd { get; }
    public override Widget fullScreen { get; }
    public override MenuChallengeDifficultySelect challengeDifficultySelectScreen { get; }
    public override MenuChallengeOverview challengeOverviewScreen { get; }
    public MenuScreen challengeDifficultySelect => challengeDifficultySelectScreen;

    /// <summary>Adds a screen. On the desktop, screens fade in place instead of sliding.</summary>
    public T AddScreen<T>(T screen)
        where T : MenuScreen
    {
        screen.origin = MenuScreen.Direction.Center;
        // T is inferred from the argument, so the node is named after the concrete class, such as
        // MenuPerkScreen3d for perk. Names are not unique: the three manuals are all called
        // MenuManual3d, and both legal texts MenuLegal3d.
        screens.Add(screen.Node.Named(typeof(T).Name).Inactive());
        return screen;
    }

    [Scene("DoZOR3d")]
    static DoZOR3d Build() => new();
}
