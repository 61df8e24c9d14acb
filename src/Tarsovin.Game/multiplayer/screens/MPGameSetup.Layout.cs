/*
 * Creates the widgets of the lobby's setup screen and connects them to the methods that change the
 * choices. The player's half and the opponent's half come from the same helpers, Choices and
 * Choice, which keeps them aligned; the opponent's half has no controls. Widgets that change later
 * are kept in fields, many of them assigned in the middle of the expression that places them. The
 * invite dialog is created along with the screen but added to the main menu as an overlay.
 */
namespace vantor.menu;

public partial class MPGameSetup
{
    /// <summary>
    /// Shared by the medallions and the difficulty pictures, so that both columns of a half have
    /// the same height.
    /// </summary>
    const float PictureSize = 200;

    public readonly Label header = Theme.Subheading().Color(Tone.Accent);
    public readonly Label subheader = Theme.Paragraph();
    public readonly Label localDifficultyText = Theme.Subheading().AlignCenter();
    public readonly Label opponentDifficultyText = Theme.Subheading().AlignCenter();
    public readonly TextField operationNameInput;
    public readonly TextField leftOperationNameInput;
    public readonly TextField rightOperationNameInput;
    public readonly Button nextButton;
    public readonly InviteDialog inviteDialog = new();

    readonly Image localAnimalImage = Theme.Picture();
    readonly Image opponentAnimalImage = Theme.Picture();
    readonly Label localDifficultyLabel = Theme.Overline();
    readonly Image localDifficultyImage = Theme.Picture().Size(PictureSize);
    readonly Image opponentDifficultyImage = Theme.Picture().Size(PictureSize);
    /// <summary>
    /// Both arrows are kept in fields because ShowDifficulties disables them at the ends of the
    /// versus tiers.
    /// </summary>
    readonly Button difficultyToggleLeft;
    readonly Button difficultyToggleRight;
    readonly Label opNameInfoText = Theme.Overline().AlignCenter();
    readonly Widget operationNameFrame;
    readonly Widget coopNameInputParent;
    readonly Widget versusNameInputParent;
    readonly Label opponentNameLabel = Theme.Overline().AlignCenter();
    /// <summary>
    /// Shows a word that the other player typed, hence Typed: it is not read as markup and shrinks
    /// to fit.
    /// </summary>
    readonly Label opponentNameText = Theme.Subheading().Typed().AlignCenter().Height(56);
    readonly Widget opponentContentParent;
    readonly Widget loadingPlayer;
    readonly Label searchTimeText = Theme.Title().AlignCenter();
    readonly Widget invitation;
    readonly Button inviteButton;
    readonly Button trashButton;
    readonly Button activateButton;
    readonly Button pauseButton;
    readonly Button mainMenuButton;
    readonly Button cancelButton;
    readonly Label voteHint = Theme.Text().Muted();
    readonly MultiplayerPin playerPin;
    readonly MultiplayerPin opponentPin;

    public MPGameSetup(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        var campaign = Row(
            Column(header, subheader).AlignMiddle().Grow(),
            coopProgress,
            activateButton = Theme.QuietButton("Resume Campaign", ActivateCampaign, MaterialIconKind.Play),
            pauseButton = Theme.IconButton(MaterialIconKind.Pause, "Pause the campaign", PauseCampaign, filled: true),
            trashButton = Theme.IconButton(MaterialIconKind.Delete, "Reset the campaign", ResetCampaign, filled: true)
        );

        // The arrows call the general methods, which choose between difficulties and tiers at the
        // time of the click. The same buttons therefore serve both modes.
        difficultyToggleLeft = Arrow(MaterialIconKind.ChevronLeft, "Easier", PreviousDifficulty);
        difficultyToggleRight = Arrow(MaterialIconKind.ChevronRight, "Harder", NextDifficulty);
        // Co-op has one field, for the player's own half of the name; versus has two, for a whole
        // name. LockInName reads whichever belongs to the mode.
        coopNameInputParent = Word(out operationNameInput, GoNameChange, GoNameChangeEnd, GoRandomName).Width(440);
        versusNameInputParent = Row(
            Word(out leftOperationNameInput, GoNameChangeLeft, GoLeftNameChangeEnd, GoRandomNameLeft).Grow(),
            Word(out rightOperationNameInput, GoNameChangeRight, GoRightNameChangeEnd, GoRandomNameRight).Grow()
        );
        // Both variants share this frame, so ShowName can lock and dim the name input without
        // regard to the mode.
        operationNameFrame = Row(coopNameInputParent, versusNameInputParent.LeftToRight().Gap(24).Grow()).AlignCenter();
        // An icon has no name to show, but its empty label still takes up the height of the
        // difficulty's label. That keeps the two pictures level.
        var own = Choices(
            Choice(
                Theme.Overline("Select your Icon"),
                Theme.Subheading(),
                Arrow(MaterialIconKind.ChevronLeft, "Previous icon", PreviousAnimal),
                LobbyLook.Medallion(localAnimalImage, PictureSize, isLocal: true),
                Arrow(MaterialIconKind.ChevronRight, "Next icon", NextAnimal)
            ),
            Choice(
                localDifficultyLabel,
                localDifficultyText,
                difficultyToggleLeft,
                localDifficultyImage,
                difficultyToggleRight
            ),
            opNameInfoText,
            operationNameFrame
        );

        // Repeats the arrangement of the player's half without arrows or input, since these values
        // come from the other player.
        opponentContentParent = Choices(
            Choice(
                Theme.Overline("Icon"),
                Theme.Subheading(),
                LobbyLook.Medallion(opponentAnimalImage, PictureSize, isLocal: false)
            ),
            Choice(Theme.Overline("Difficulty"), opponentDifficultyText, opponentDifficultyImage),
            opponentNameLabel,
            opponentNameText
        );
        // The spinner, the invitation and the opponent's choices share one panel on top of each
        // other, so the code that shows one must hide the others.
        loadingPlayer = Column(Theme.Spinner(96), searchTimeText, Theme.Text("Waiting for the other player").Muted())
            .Gap(16)
            .Centered();
        // Starts inactive, so the invitation does not cover the panel before a private lobby calls
        // for it.
        invitation = Column(
                Theme.Icon(MaterialIconKind.AccountPlus, 96).Color(Tone.Track),
                Theme
                    .Paragraph("This lobby is private. Invite a friend who is signed in to the same hub.")
                    .Muted()
                    .AlignCenter()
                    .Width(480),
                inviteButton = Theme.QuietButton("Invite a Friend", OnButtonInvitePressed, MaterialIconKind.EmailFast)
            )
            .Gap(24)
            .Centered()
            .Inactive();

        Layout(
            Column(
                    campaign.Gap(16).Pad(8, 0).Height(64).AlignMiddle(),
                    Row(Half(own), Half(opponentContentParent, loadingPlayer, invitation)).Gap(16).Grow()
                )
                .Gap(16),
            voteHint,
            playerPin = new(multiplayer),
            opponentPin = new(multiplayer),
            cancelButton = Theme.QuietButton("Cancel", CancelSearch).Height(64),
            mainMenuButton = Theme.QuietButton("Leave Lobby", OnBack).Height(64),
            nextButton = MenuLook.NextButton(VoteNext)
        );
        // Makes the dialog an overlay of the menu, outside this screen's own layout. It starts
        // inactive and appears when Open is called.
        mainMenu.AddOverlay(inviteDialog);
    }

    /// <summary>
    /// Stacks its content in one place instead of in a row. Both halves start from width 0 and
    /// grow, so they share the space equally.
    /// </summary>
    static Box Half(params IEnumerable<Node> content) => Theme.Panel(content).AsStack().Pad(32, 24).Width(0).Grow();

    /// <summary>
    /// The name goes on top although it is passed last; the icon and the difficulty share the row
    /// below the divider.
    /// </summary>
    static Widget Choices(Widget icon, Widget difficulty, Label nameCaption, Widget name) =>
        Column(nameCaption, name, Theme.Divider().Margin(0, 8), Row(icon, difficulty).Grow()).Gap(16);

    /// <summary>
    /// The pictures and arrows are placed in the order given, so callers pass the left arrow, the
    /// picture and the right arrow. The opponent's half passes a picture alone.
    /// </summary>
    static Widget Choice(Label caption, Label value, params IEnumerable<Node> pictureAndArrows) =>
        Column(caption.AlignCenter(), Row(pictureAndArrows).Gap(16).Centered(), value.Height(32))
            .Gap(16)
            .AlignMiddle()
            .Width(0)
            .Grow();

    static Button Arrow(MaterialIconKind icon, string tooltip, Action onClick) =>
        Theme.IconButton(icon, tooltip, onClick, filled: true);

    /// <summary>
    /// Builds a field with a dice button for a random word. The out parameter lets the constructor
    /// set its readonly field while it composes the row.
    /// </summary>
    static Widget Word(out TextField input, Action onChanged, Action onEnded, Action onRandom)
    {
        var field = input = Theme.Field(maxLength: Constants.OperationCharacterLimit).Height(56).Width(0).Grow();
        field.FontSize = Theme.Large;
        // The new text is not passed on: the callbacks read the field themselves. Callers must
        // therefore pass methods that belong to the same field as the out parameter.
        field.Changed += _ => onChanged();
        field.EditEnded += _ => onEnded();
        return Row(field, Theme.IconButton(MaterialIconKind.Dice5, "Random name", onRandom, filled: true).Size(56))
            .Gap(8);
    }
}
