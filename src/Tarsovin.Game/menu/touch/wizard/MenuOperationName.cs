/*
 * Takes a name from the OperationNamer and uses it in one of two ways, depending on
 * ActiveCampaign. For a single game this is the last step: the start is recorded and the preloader
 * follows. For a new campaign it comes before the difficulty, so the name is put on the campaign
 * and the wizard goes on. The paper beside the name sums up the choices held in Launch and is
 * refilled on each appearance.
 */
namespace vantor.menu;

/// <summary>The choice of a name, for an operation that is then started, or for a new campaign.</summary>
public class MenuOperationName : MenuScreen2d
{
    public readonly OperationNamer namer;
    public readonly Label instructions = Theme.Paragraph().Muted();
    public readonly Button startButton;

    readonly Widget orders;
    readonly Image region = Theme.Picture().Cover().Fill();
    readonly Polaroid photograph = new(260, -4);
    readonly Label regionLine = Theme.Subheading();
    readonly Label difficultyLine = Theme.Subheading();
    readonly Label advisersLine = Theme.Subheading();

    public MenuOperationName(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        namer = new OperationNamer(mainMenu);
        // Nothing else in this class writes the instructions, so they stay blank until the namer
        // first raises Changed.
        namer.Changed += () =>
            instructions.English = namer.IsRandomMode()
                ? Locale.T("Tap to change operation name")
                : Locale.T("Tap to write operation name");

        var naming = Theme
            .Panel(namer.combinedWord, Theme.Divider(), instructions, namer.controls)
            .Pad(48)
            .Gap(24)
            .AlignMiddle();
        orders = Theme
            .Paper(
                Stack(region, photograph.Anchor(Anchor.BottomRight, 32, 24)).Grow(),
                Column(
                        Theme.StatLine("Region", regionLine),
                        Theme.StatLine("Difficulty", difficultyLine),
                        Theme.StatLine("Advisors", advisersLine)
                    )
                    .Pad(32, 8, 32, 24)
                    .Gap(8)
            )
            .Pad(0)
            .Masked();
        Layout(
            new WizardTrail(mainMenu, WizardTrail.Step.Name, "Name your Operation"),
            Column(
                    Row(naming.Grow(3).MaxWidth(1400), orders.Grow(2))
                        .Gap(TouchLook.Gap)
                        .AlignCenter()
                        .Grow()
                        .MaxHeight(840)
                )
                .AlignMiddle(),
            startButton = Theme.ThumbButton("Start Game", GoStartGame)
        );
    }

    public override void WillShowFirstTime() => namer.LoadLastName();

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        bool isCampaign = ActiveCampaign != null;
        // Reverts the false that StartGame leaves behind, for a player who comes back to this
        // screen after a start.
        allowBack = true;
        // Once a campaign has been created, its name is final, and the back button skips this screen.
        ignoredByBackButton &= isCampaign;
        startButton.Label.English = isCampaign ? Locale.T("Next") : Locale.T("Start Game");
        // In a campaign the difficulty is chosen after the name, so the summary would show a value
        // that is not settled yet.
        orders.Active = !isCampaign;
        region.Picture = MenuPictures.Map(Launch.meta);
        region.Mirror(Launch.flipMap);
        // Launch.partner may be null, and the default governor's photograph then takes its place.
        photograph.ShowAtOnce(Launch.partner ?? Partner.Default);
        regionLine.Text = Launch.GetActualRegionName();
        difficultyLine.English = Difficulty.ByName(Launch.difficulty);
        advisersLine.Text = Locale.Number(Launch.staff.NumItems);
        namer.ReloadGui();
    }

    public void GoStartGame()
    {
        if (ActiveCampaign is { } campaign)
            StartCampaign(campaign);
        else
            StartGame();
    }

    void StartCampaign(Campaign campaign)
    {
        // Sets the name on the campaign object; campaign.Save follows in MenuDifficulty.Create,
        // once the difficulty is known too.
        campaign.campaignName = namer.StoreName();
        settings.Save();
        mainMenu.GoForwardWithSound(mainMenu.difficulty);
    }

    void StartGame()
    {
        // Going back is disallowed before the preloader is entered, and OnWillBecomeVisible allows
        // it again.
        allowBack = false;
        SoundController.Click();
        namer.RecordStart();
        mainMenu.GoForward(mainMenu.preloader);
    }
}
