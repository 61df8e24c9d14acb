/*
 * Lets the player pick one of the tutorial bundles, previews its map and starts it. A button that
 * is switched on stores its index in current and shows its bundle, while scrolling only switches
 * on the neighbouring button and so takes the same path. Starting reads the bundle at current,
 * puts new launch data into the main menu and goes on to the preloader.
 */
namespace vantor.menu;

/// <summary>The choice of a tutorial.</summary>
public class MenuTutorial3d : MenuScreen3d
{
    /// <summary>
    /// The three properties in the body have defaults, so a bundle needs to set them only if it
    /// differs in map or difficulty.
    /// </summary>
    public record Bundle(string ident, string description, MaterialIconKind thumbnail, Tutorial.Mode mode)
    {
        /// <summary>The path of the map's picture.</summary>
        public string computerScreen { get; init; } = "PC/computer/T_Map_Computer_Khost";
        public Launcher launcher { get; init; } = Launcher.Khost;
        public int difficulty { get; init; } = Difficulty.Casual;

        /// <summary>
        /// The order here is the order of the buttons, and current is an index into it.
        /// </summary>
        public static Bundle[] GetAll() => [civilian, military];
    }

    public static readonly Bundle civilian = new(
        Locale.T("Civilian"),
        Locale.T("Learn how to stabilise the region and win hearts and minds"),
        MaterialIconKind.HandHeart,
        Tutorial.Mode.Civilian
    );
    public static readonly Bundle military = new(
        Locale.T("Military"),
        Locale.T("Learn about Insurgents and how to contain them"),
        MaterialIconKind.ShieldSword,
        Tutorial.Mode.Military
    );

    public readonly TutorialButton3d[] buttons;
    public readonly MapSheet computerScreen = new(1040, angle: 2);
    public readonly Label bottomBarText = Theme.Heading();
    public readonly ScrollBundle scrollBundle = new();
    /// <summary>
    /// Kept while the screen is hidden, so the last chosen bundle is selected again on the next
    /// visit.
    /// </summary>
    public int current;

    readonly ToggleGroup group = new();

    public MenuTutorial3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        buttons = [.. Bundle.GetAll().Select(InitBundle)];
        scrollBundle.onScroll = ScrollMap;
        Theme
            .Page(
                "Tutorial",
                OnBack,
                Row(
                        Column(Theme.Panel(buttons.Select(button => button.Node))).Width(MenuLook.SideWidth),
                        DeskProps.Area(computerScreen.At(0, 20))
                    )
                    .Gap(24)
                    .Grow(),
                Theme.Actions(bottomBarText.Margin(16, 0), MenuLook.NextButton(OnStart, "Start"))
            )
            .With(this);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // The toggle may already be on, and it is set without notification, so OnToggle is called
        // directly to refresh the text and the map in either case.
        buttons[current].toggle.SetWithoutNotify(true);
        OnToggle(buttons[current]);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward) => scrollBundle.OnDidBecomeVisible();

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        scrollBundle.OnWillBecomeHidden();
        // The map is cleared only on the way back. Going forward leaves it in place.
        if (!forward)
            computerScreen.Clear();
    }

    /// <summary>
    /// Adding the length keeps the index from going negative. With two buttons and current 0,
    /// direction -1 gives (0 - 1 + 2) % 2 = 1, the last button. This holds for steps no larger than
    /// the number of buttons.
    /// </summary>
    public void ScrollMap(int direction) =>
        buttons[(current + direction + buttons.Length) % buttons.Length].toggle.IsOn = true;

    public void OnStart() => OnStart(buttons[current].bundle);

    public void OnStart(Tutorial.Mode mode)
    {
        // If no bundle has this mode, the error is logged and the player stays on this screen.
        if (Array.Find(Bundle.GetAll(), bundle => bundle.mode == mode) is { } found)
            OnStart(found);
        else
            Log.Error("Unable to loclate mode {0} in Bundles GetAll()", mode);
    }

    public void OnStart(Bundle bundle)
    {
        Analytics.Kibana("tutorial_started", [bundle.mode.ToString()]);
        // Replaces the launch data as a whole, so no setting from an earlier game setup carries
        // over. It must be in place before the preloader is opened.
        mainMenu.launcher = new LaunchData(bundle.launcher)
        {
            tutorialMode = bundle.mode,
            difficulty = bundle.difficulty,
            partner = Partner.CivilServant,
        };
        mainMenu.GoForward(mainMenu.preloader);
    }

    protected override void EachFrame() => scrollBundle.Update();

    TutorialButton3d InitBundle(Bundle bundle, int index)
    {
        var button = new TutorialButton3d(group);
        button.Init(bundle);
        // A change of selection also switches the previous button off, and that event must not
        // alter current.
        button.toggle.Changed += isOn =>
        {
            if (!isOn)
                return;
            current = index;
            OnToggle(button);
        };
        return button;
    }

    void OnToggle(TutorialButton3d button)
    {
        var bundle = button.bundle;
        bottomBarText.English = bundle.ident;
        computerScreen.Show(bundle.launcher, bundle.computerScreen, isAvailable: true, reload: true);
    }
}
