/*
 * Builds the strip at the top of the lobby: one Side for each player and the operation's name with
 * the mode's glyph between them. A single Side class serves both players and reverses its rows for
 * the opponent. The constructor only creates the widgets; Init and Refresh in the other half of
 * the class fill them, through ShowPresent and ShowStaff. ShowStaff in turn passes one adviser or
 * null to each LobbyStaffIcon.
 */
namespace vantor.ui;

public partial class LobbyTopPanel
{
    public readonly Side local;
    public readonly Side opponent;
    public readonly Label operationHeader = Theme.Heading().Typed().AlignCenter();
    public readonly Label versusLocalOperationName = Theme.Subheading().Typed().AlignRight();
    public readonly Label versusOpponentOperationName = Theme.Subheading().Typed();

    readonly StateSprite modeSprite = new StateSprite(Theme.Picture().Size(48).Anchor(Anchor.Center))
        .State("coop", LobbyLook.ModeGlyph(isCoop: true), Theme.Sand)
        .State("vs", LobbyLook.ModeGlyph(isCoop: false), Theme.Sand);
    readonly Widget coopOperationParent;
    readonly Widget versusOperationParent;

    public LobbyTopPanel(DoZOR3d dozor)
    {
        this.dozor = dozor;
        local = new(isLocal: true, GoStatsLocal, GoStaff);
        // Without a staff action the opponent's advisers stay a plain row that cannot be clicked.
        opponent = new(isLocal: false, GoStatsOpponent, null);
        coopOperationParent = Stack(operationHeader).Height(48);
        versusOperationParent = Row(
                versusLocalOperationName.Width(0).Grow(),
                versusOpponentOperationName.Width(0).Grow()
            )
            .Gap(96)
            .AlignMiddle()
            .Fill();
        var operation = Column(Stack(modeSprite).Height(48), coopOperationParent, versusOperationParent).AlignMiddle();
        Theme.Strip(local, operation.Width(496), opponent).Pad(24, 12).Height(152).With(this);
    }

    /// <summary>The part of the panel for one player. The other player's part is mirrored.</summary>
    public class Side : Component
    {
        public readonly Image animal = Theme.Picture();
        public readonly Label playerName = Theme.Subheading().Typed();
        public readonly Label rank = Theme.Text().Muted();
        public readonly StateSprite levelBadge = LobbyLook.Badge(48);
        public readonly Button statsButton;
        /// <summary>
        /// One slot for each entry of Staff.Categories, but ShowStaff fills them from the front and
        /// not by category.
        /// </summary>
        public readonly LobbyStaffIcon[] staffIcons;

        public Side(bool isLocal, Action onStats, Action? onStaff)
        {
            statsButton = Theme.IconButton(MaterialIconKind.ChartBar, "Versus statistics", onStats, filled: true);
            staffIcons = [.. Staff.Categories.Select(_ => new LobbyStaffIcon(isLocal))];
            var advisers = Row(staffIcons.Select(icon => icon.Node)).Gap(8).Pad(4);
            // The whole row becomes one button, so a click on any of the local slots opens the
            // same staff selection.
            if (onStaff != null)
                advisers = new Button(advisers).Rounded(Theme.Corner).Tooltip("Select your Advisors").OnClick(onStaff);

            var words = Column(playerName, rank).AlignMiddle().Width(0).Grow();
            var medallion = LobbyLook.Medallion(animal, 120, isLocal);
            // Index 0 puts the question mark behind the animal, so it shows when ShowPresent hides
            // the animal.
            medallion.Add(Theme.Icon(MaterialIconKind.AccountQuestion, 64).Muted().Anchor(Anchor.Center)).SiblingIndex =
                0;
            Mirrored(
                    medallion,
                    Column(Mirrored(levelBadge, words).Gap(8), Mirrored(advisers, statsButton, Spacer()).Gap(8))
                        .Gap(8)
                        .AlignMiddle()
                        .Grow()
                )
                .Gap(16)
                .Width(0)
                .Grow()
                .With(this);
            playerName.AlignX = rank.AlignX = isLocal ? Align.Start : Align.End;

            // The local side keeps the order given, such as medallion then texts; the opponent's
            // side gets texts then medallion. Nested rows are reversed too, which puts the level
            // badge at the outer edge on both sides.
            Widget Mirrored(params Node[] parts) => Row(isLocal ? parts : Enumerable.Reverse(parts)).AlignMiddle();
        }

        /// <summary>
        /// The name stays visible when nobody is there, because Refresh then uses it for the search
        /// message. It is muted, and the medallion fades to 0.35.
        /// </summary>
        public void ShowPresent(bool isPresent)
        {
            animal.Active = levelBadge.Node.Active = rank.Active = isPresent;
            animal.ParentWidget?.Opacity = isPresent ? 1 : 0.35f;
            playerName.Tone = isPresent ? Tone.Text : Tone.Muted;
        }

        public void ShowStaff(DynBitSet staff)
        {
            // Takes at most as many advisers as there are slots. With two hired and three slots,
            // slots 0 and 1 get them and slot 2 gets null, which also clears an adviser shown
            // earlier.
            var hired = staff.Take(staffIcons.Length).ToList();
            foreach (var (slot, icon) in staffIcons.Index())
                icon.Init(slot < hired.Count ? Staff.FindByOrdinal(hired[slot]) : null);
        }
    }
}

/// <summary>The slot for one adviser. The local player's empty slots show a plus.</summary>
public class LobbyStaffIcon : Component
{
    public readonly Image staffImage = Theme.Picture().Cover().Fill().Set(image => image.Radius = Theme.Corner);

    readonly Image plusIcon = Theme.Icon(MaterialIconKind.Plus, 24).Muted().Anchor(Anchor.Center);
    readonly bool isPlayer;

    public LobbyStaffIcon(bool isPlayer)
    {
        this.isPlayer = isPlayer;
        // ClickThrough lets a click on the icon reach the advisers button around it.
        new Box(plusIcon, staffImage).Size(48).Rounded(Theme.Corner).Color(Tone.Raised).ClickThrough().With(this);
    }

    /// <summary>
    /// Null empties the slot. The name is a tooltip on the opponent's icons alone; the local icons
    /// lie in a button that has its own tooltip.
    /// </summary>
    public void Init(Staff? staff)
    {
        (staffImage.Active, plusIcon.Active) = (staff != null, staff == null && isPlayer);
        staffImage.Picture = staff == null ? null : Resources.Load<Picture>(staff.image);
        staffImage.Tooltip(isPlayer ? null : staff?.name);
    }
}
