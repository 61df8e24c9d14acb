/*
 * Lays the overview out for touch, with perk panels that show only icons. The descriptions are in
 * perkCard, which a tap on the conditions or on the Details button toggles over the page. When the
 * screen is about to appear, the base class fills the shared widgets first, and this class then
 * sets the picture, the difficulty and its own form of the title.
 */
namespace vantor.menu;

public class MenuChallengeOverview2d : MenuChallengeOverview
{
    public readonly Label difficultyText = Theme.Heading().Color(Tone.Accent);
    public readonly ChallengeOverviewPerkCard2d perkCard;

    readonly DoZOR2d mainMenu;

    public MenuChallengeOverview2d(DoZOR2d mainMenu)
        : base(mainMenu, () => new ChallengePerkIcon2D())
    {
        this.mainMenu = mainMenu;
        // Must exist before the page is built, because the page's handlers are bound to this
        // object's Toggle.
        perkCard = new ChallengeOverviewPerkCard2d(mainMenu);
        var conditions = Theme.Panel(
            Section("Map Features", mapFeatureInfoPanels.Nodes),
            Section("Player Tactics", playerPerkInfoPanels.Nodes),
            Section("Rebel Tactics", rebelPerkInfoPanels.Nodes),
            Section("Advisors", AdviserPlaces)
        );
        var page = Theme.TouchPage(
            Row(operationNameText.Grow(), difficultyText).Gap(24).AlignMiddle(),
            GoBack,
            Row(Briefing().Width(720), conditions.Pad(32, 16).Grow().OnClick(perkCard.Toggle)).Gap(TouchLook.Gap),
            Theme.QuietButton("Details", perkCard.Toggle, MaterialIconKind.FormatListBulleted),
            Theme.ThumbButton("Start Game", OnStartGameButtonPressed)
        );
        Stack(page, perkCard).Fill().With(this);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        base.OnWillBecomeVisible(previous, forward);
        difficultyText.English = ChallengeLook.NameOf(Selected.difficulty);
        // Replaces the upper-case name that the base call wrote, so it has to come after that
        // call.
        operationNameText.Text = Locale.Text("Operation: {0}", Selected.operationName);
        levelPreview.Picture = Resources.Load<Picture>(Selected.meta.preview_image);
    }

    /// <summary>
    /// An open card would otherwise still be there on the next visit with the previous challenge's
    /// entries, since it reloads them only when it is toggled open.
    /// </summary>
    public override void OnWillBecomeHidden(MenuScreen? next, bool forward) => perkCard.ForceClose();

    public void OnStartGameButtonPressed()
    {
        SoundController.Click();
        StartGame();
    }

    public override void StartGame() => CountGameAndStart(mainMenu.preloader);

    static Widget Section(string english, IEnumerable<Node> icons) =>
        Row(Theme.Subheading(english).Wrapped().Width(300)).Containing(icons).Gap(12).AlignMiddle().Grow();
}
