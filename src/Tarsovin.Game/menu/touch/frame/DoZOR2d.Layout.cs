/*
 * Creates the menu's screens and the canvas that holds them. The constructor passes each new
 * screen to AddScreen, which puts it, inactive, into one shared container; the navigation code
 * later activates whichever screen it moves to. Once the screens exist, the constructor wraps the
 * container, the background, the achievements and the notification pop-up in the full-screen
 * canvas and attaches the menu itself to it.
 */
namespace vantor.menu;

public partial class DoZOR2d
{
    public readonly MenuHome home;
    public readonly MenuPlay play;
    public readonly MenuMapSelect mapSelect;
    public readonly MenuMapSpecial mapSpecial;
    public readonly MenuPartnerSelect partnerSelect;
    public readonly MenuPartnerSpecial partnerSpecial;
    public readonly MenuDifficulty difficulty;
    public readonly MenuCheats cheats;
    public readonly MenuStaff staff;
    public readonly MenuOperationName pickName;
    public readonly MenuCampaignOverview campaignOverview;
    public readonly MenuCampaignLoad campaignLoad;
    public readonly CampaignMapSelect campaignMapSelect;
    public readonly MenuCampaignGauntletOverview campaign;
    public readonly MenuCampaignRebel rebelPerk;
    /// <summary>
    /// Belongs to the canvas and not to the screens, so it is opened directly and takes no place in
    /// the back history.
    /// </summary>
    public readonly SendChallengeNotificationsPopup challengeNotificationsPopup = new();
    public readonly MenuHowToPlay howToPlay;
    public readonly MenuTutorials tutorials;
    public readonly MenuManual manual;
    public readonly MenuAbout about;
    public readonly MenuProgress progress;
    public readonly MenuHighScore highScore;
    public readonly MenuAchievements menuAchievements;
    public readonly MenuSettings settings;
    public readonly MenuAdvanced advanced;
    public readonly MenuDebug2d debug;
    public readonly MenuPreloader preloader;

    public readonly ButtonEvents buttonEvents = new();
    public readonly MenuBackground backgroundImage = new();

    /// <summary>
    /// The safe area applies to this container alone. The background is its sibling on the canvas
    /// and so is not held inside that area.
    /// </summary>
    readonly Widget screens = Stack().Named("Screens").Fill().With(new SafeArea());

    /// <summary>
    /// Screens receive this menu while it is still being built. A screen's constructor may store
    /// the reference, but must not read screens assigned further down, or fullScreen, because they
    /// are still null at that point.
    /// </summary>
    public DoZOR2d()
    {
        home = AddScreen(new MenuHome(this));
        play = AddScreen(new MenuPlay(this));
        mapSelect = AddScreen(new MenuMapSelect(this));
        mapSpecial = AddScreen(new MenuMapSpecial(this));
        partnerSelect = AddScreen(new MenuPartnerSelect(this));
        partnerSpecial = AddScreen(new MenuPartnerSpecial(this));
        difficulty = AddScreen(new MenuDifficulty(this));
        cheats = AddScreen(new MenuCheats(this));
        staff = AddScreen(new MenuStaff(this));
        pickName = AddScreen(new MenuOperationName(this));
        howToPlay = AddScreen(new MenuHowToPlay(this));
        tutorials = AddScreen(new MenuTutorials(this));
        manual = AddScreen(new MenuManual(this));
        about = AddScreen(new MenuAbout(this));
        progress = AddScreen(new MenuProgress(this));
        highScore = AddScreen(new MenuHighScore(this));
        menuAchievements = AddScreen(new MenuAchievements(this));
        settings = AddScreen(new MenuSettings(this));
        advanced = AddScreen(new MenuAdvanced(this));
        debug = AddScreen(new MenuDebug2d(this));
        campaignOverview = AddScreen(new MenuCampaignOverview(this));
        campaignLoad = AddScreen(new MenuCampaignLoad(this));
        campaignMapSelect = AddScreen(new CampaignMapSelect(this));
        campaign = AddScreen(new MenuCampaignGauntletOverview(this));
        rebelPerk = AddScreen(new MenuCampaignRebel(this));
        perk = AddScreen(new MenuPerkScreen2d(this));
        campaignEnd = AddScreen(new MenuCampaignEnd2d(this));
        challengeDifficultySelectScreen = AddScreen(new MenuChallengeDifficulty2D(this));
        challengeOverviewScreen = AddScreen(new MenuChallengeOverview2d(this));
        // Assigns the two scenario fields, which are not nullable. Its MemberNotNull attribute
        // tells the compiler so, and without this call the constructor would leave them unset.
        AddScenarioScreens();
        preloader = AddScreen(new MenuPreloader(this));

        // Comes after the screens because fullScreen has no value before this. Code that needs the
        // canvas, such as ComputeAnimationPositions, can only run once the constructor has got
        // this far.
        fullScreen = Theme
            .Canvas(Theme.Order.Menu, backgroundImage, screens, achievements, challengeNotificationsPopup)
            .With(buttonEvents)
            .With(this);
        achievements.Need<Widget>().Anchor(Anchor.TopRight, 48, 16);
        fullScreen.Tag = MenuPopup.RootTag;
    }

    /// <summary>
    /// These override the base class's members with its general types, while the constructor
    /// assigns the touch versions, for example a MenuPerkScreen2d to perk.
    /// </summary>
    public override MenuPerkScreen perk { get; }
    public override MenuCampaignEnd campaignEnd { get; }
    public override Widget fullScreen { get; }
    public override MenuChallengeDifficultySelect challengeDifficultySelectScreen { get; }
    public override MenuChallengeOverview challengeOverviewScreen { get; }

    protected override MenuScreen TutorialScreen => tutorials;

    /// <summary>
    /// Returns the screen with its own type, so a field can be assigned in the same statement. The
    /// node takes its name from T, the type known at the call, so a MenuPlay gets a node called
    /// "MenuPlay". It starts inactive, and Slide turns it on.
    /// </summary>
    public T AddScreen<T>(T screen)
        where T : MenuScreen
    {
        screens.Add(screen.Node.Named(typeof(T).Name).Inactive());
        return screen;
    }

    [Scene(Constants.DoZorScene)]
    static DoZOR2d Build() => new();
}
