/*
 * A card that shows either the hired adviser of one category or an invitation to choose one. The
 * constructor builds it in the category's colour, and InitWithStaff switches between the two
 * looks. MenuStaff.ReloadGui first calls that with null for every slot and then again for each
 * hired adviser. The last adviser shown is remembered through the empty look, so Launch.staff, not
 * this card, tells who is hired.
 */
namespace vantor.menu;

/// <summary>The slot for one category of advisers.</summary>
public class MenuStaffButton : Component
{
    static readonly Color deselectedHex = new(199 / 255f, 165 / 255f, 127 / 255f);

    public readonly Button button;
    public readonly Label text = Theme.Subheading();
    public readonly Image plusIcon = Theme.Icon(MaterialIconKind.Plus, 96).Color(Theme.Brown).Anchor(Anchor.Center);
    public readonly Image profile = MenuLook.RoundPortrait(164);
    public readonly HexPlate baseHex;
    public readonly Widget recentUnlockIndicator = TouchLook.NewMark();

    readonly Label description = Theme.Caption().Wrapped();
    readonly Color selectedHex;

    public MenuStaffButton(int category)
    {
        // The category must be a valid index of both Staff.Colors and Staff.Kinds.
        var color = selectedHex = Staff.Colors[category];
        baseHex = Theme.Hexagon(216, profile, plusIcon).Set(hex => (hex.RimColor, hex.RimWidth) = (color, 8));
        button = TouchLook
            .Card(
                null,
                baseHex,
                Column(Theme.Overline(Staff.Kinds[category]), text.Wrapped(), description).Gap(8).Grow().AlignMiddle(),
                recentUnlockIndicator
            )
            .AsRow()
            .Pad(24)
            .Gap(24)
            .AlignMiddle()
            .With(this);
    }

    /// <summary>The last adviser who was shown here. The player may have dismissed them since.</summary>
    public Staff? current { get; private set; }

    /// <param name="hasCandidates">Whether the player has unlocked anybody for this slot.</param>
    public void InitWithStaff(Staff? adviser, bool hasCandidates = true)
    {
        (profile.Active, plusIcon.Active) = (adviser != null, adviser == null);
        // Only the fill changes. The rim keeps the category's colour, so an empty slot can still
        // be told apart.
        baseHex.Color = adviser == null ? deselectedHex : selectedHex;
        text.English = adviser?.name ?? Locale.T("Empty");
        description.English =
            adviser?.description
            ?? (hasCandidates ? Locale.T("Tap to choose an Advisor") : Locale.T("Win a game to unlock an Advisor."));
        // Null leaves the old picture and adviser in place; the picture is merely hidden by
        // profile.Active above.
        if (adviser != null)
            (current, profile.Picture) = (adviser, Resources.Load<Picture>(adviser.image));
    }
}
