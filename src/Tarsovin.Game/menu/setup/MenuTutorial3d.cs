namespace vantor.menu;

/// <summary>Chooses a tutorial and starts it.</summary>
public class MenuTutorial3d : MenuScreen3d
{
    public record Bundle(string ident, string description, MaterialIconKind thumbnail, Tutorial.Mode mode)
    {
        public string computerScreen { get; init; } = "PC/computer/T_Map_Computer_Khost";
        public Launcher launcher { get; init; } = Launcher.Khost;
        public int difficulty { get; init; } = Difficulty.Casual;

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

    public readonly Toggle[] buttons;
    public readonly MapSheet computerScreen = new(1040, 2);
    public readonly Label bottomBarText = Theme.Heading();
    public readonly ScrollBundle scrollBundle = new();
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
                Row(Column(Theme.Panel(buttons)).Width(MenuLook.SideWidth), DeskProps.Area(computerScreen.At(0, 20)))
                    .Gap(24)
                    .Grow(),
                Theme.Actions(bottomBarText.Margin(16, 0), MenuLook.NextButton(OnStart, "Start"))
            )
            .With(this);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        buttons[current].SetWithoutNotify(true);
        OnToggle(current);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward) => scrollBundle.OnDidBecomeVisible();

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        scrollBundle.OnWillBecomeHidden();
        if (!forward)
            computerScreen.Clear();
    }

    public void ScrollMap(int direction) =>
        buttons[(current + direction + buttons.Length) % buttons.Length].IsOn = true;

    public void OnStart() => OnStart(Bundle.GetAll()[current]);

    public void OnStart(Tutorial.Mode mode)
    {
        if (Array.Find(Bundle.GetAll(), bundle => bundle.mode == mode) is { } found)
            OnStart(found);
        else
            Log.Error("Unable to loclate mode {0} in Bundles GetAll()", mode);
    }

    public void OnStart(Bundle bundle)
    {
        Analytics.Kibana("tutorial_started", [bundle.mode.ToString()]);
        mainMenu.launcher = new LaunchData(bundle.launcher)
        {
            tutorialMode = bundle.mode,
            difficulty = bundle.difficulty,
            partner = Partner.CivilServant,
        };
        mainMenu.GoForward(mainMenu.preloader);
    }

    protected override void EachFrame() => scrollBundle.Update();

    Toggle InitBundle(Bundle bundle, int index)
    {
        var toggle = Theme
            .ChoiceRow(
                group,
                Theme
                    .Hexagon(104, Theme.Icon(bundle.thumbnail, 48).Color(Tone.Accent).Anchor(Anchor.Center))
                    .Color(Theme.Dark),
                Column(Theme.Subheading(bundle.ident), Theme.Paragraph(bundle.description).Muted())
                    .Gap(4)
                    .Grow()
                    .AlignMiddle()
            )
            .Pad(16)
            .AlignMiddle();
        toggle.Changed += isOn =>
        {
            if (isOn)
                OnToggle(index);
        };
        return toggle;
    }

    void OnToggle(int index)
    {
        var bundle = Bundle.GetAll()[current = index];
        bottomBarText.English = bundle.ident;
        computerScreen.Show(bundle.launcher, bundle.computerScreen, isAvailable: true, reload: true);
    }
}
