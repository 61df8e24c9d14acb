/*
 * Builds the widgets of the screen that names the operation, and fills in its order sheet. The
 * constructor puts the namer's controls beside a folder with the details, the photograph and the
 * stamps. FillInOrders runs on each visit and switches the folder between its two forms, for a
 * single game or for a campaign. It reads isCampaign, which therefore has to be set before the
 * call.
 */
namespace vantor.menu;

public partial class MenuOperationName3d
{
    public readonly OperationNamer namer;
    public readonly Button startButton;
    public readonly Stamp activeStamp = new("APPROVED", 64);
    public readonly Label campaignDescription = Theme
        .Paragraph("A campaign is one operation across several regions. It keeps this name to the end.")
        .FontSize(Theme.Large)
        .MaxWidth(620);

    readonly Widget controls;
    readonly Widget detailsPanel;
    readonly Stamp classified = new("CLASSIFIED", 56);
    readonly Polaroid photograph = new(220, -6);
    readonly Label regionLine = Theme.Subheading();
    readonly Label governorLine = Theme.Subheading();
    readonly Label difficultyLine = Theme.Subheading();
    readonly Label advisersLine = Theme.Subheading();

    public MenuOperationName3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        namer = new OperationNamer(mainMenu);
        var hint = Theme.Paragraph("Click a word to draw another, or write a name of your own.").Muted();
        // The hint speaks of drawing words, so it is hidden while the player's own text is in use.
        namer.Changed += () => hint.Active = namer.IsRandomMode();
        controls = Theme.Panel(hint, namer.controls).Pad(32).Gap(24);

        detailsPanel = Column(
                Theme.StatLine("Region", regionLine),
                Theme.StatLine("Governor", governorLine),
                Theme.StatLine("Advisors", advisersLine),
                Theme.StatLine("Difficulty", difficultyLine)
            )
            .Gap(8)
            .Margin(0, 16, 300, 0);
        // The two stamps lie in the same corner. They do not collide, because classified is shown
        // in a campaign and activeStamp is pressed when a single game starts.
        var folder = new Folder(
            "OPERATION ORDERS",
            Theme.Overline("BY ORDER OF THE COALITION"),
            namer.combinedWord,
            Theme.Divider(),
            detailsPanel,
            campaignDescription,
            classified.Anchor(Anchor.BottomLeft, 120, 88),
            photograph.Anchor(Anchor.Right, 48, 0),
            activeStamp.Anchor(Anchor.BottomLeft, 120, 72)
        )
            .Pad(56, 108, 56, 40)
            .Size(940, 680);
        folder.Angle = 2;

        MenuLook
            .Step(
                DoZOR3d.Step.Name,
                "Name your Operation",
                OnBack,
                Row(
                        Column(controls).Width(MenuLook.SideWidth).AlignMiddle(),
                        DeskProps.Area(folder.At(20, 0), DeskProps.Pencil(28).At(380, -290))
                    )
                    .Gap(24),
                Spacer(),
                startButton = MenuLook.NextButton(GoStartGame, "Start Game")
            )
            .With(this);
    }

    void FillInOrders()
    {
        // Without a chosen governor the sheet shows the default one. The launch record is not
        // changed by this.
        var governor = Launch.partner ?? Partner.Default;
        detailsPanel.Active = photograph.Active = !isCampaign;
        campaignDescription.Active = classified.Active = isCampaign;
        regionLine.Text = Launch.GetActualRegionName();
        governorLine.English = governor.title;
        (difficultyLine.English, advisersLine.Text) = (
            Difficulty.ByName(Launch.difficulty),
            Locale.Number(Launch.staff.NumItems)
        );
        photograph.ShowAtOnce(governor);
        // Takes back the stamp of an earlier visit. GoStartGame later moves this value from 0 to
        // 1.
        activeStamp.Press(0);
        // A difficulty outside this range leaves the stamp's colour as it was. Inside it, Casual
        // and Normal have inks of their own and the others share the last one.
        if (Launch.difficulty is >= Difficulty.Casual and <= Difficulty.MegaBrutal)
            activeStamp.Dye(
                Launch.difficulty switch
                {
                    Difficulty.Casual => Theme.InkOnPaper.Good,
                    Difficulty.Normal => Theme.Coalition.Darken(0.4f),
                    _ => Theme.InkOnPaper.Bad,
                }
            );
    }
}
