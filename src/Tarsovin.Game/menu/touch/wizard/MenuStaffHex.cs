/*
 * Shows one adviser of the open category with his portrait, name and state: locked, hired,
 * exhausted or newly unlocked. MenuStaff reuses each hex for all categories, so InitWithStaff sets
 * every one of these states anew. The highlight is separate: InitWithStaff leaves it alone, and
 * the menu sets it through Select and Deselect.
 */
namespace vantor.menu;

/// <summary>One adviser in the list to choose from.</summary>
public class MenuStaffHex : Component
{
    public readonly Button button;
    public readonly Image profile = MenuLook.RoundPortrait(184);
    public readonly Image padlock = Theme.Icon(MaterialIconKind.Lock, 72).Anchor(Anchor.Center);
    public readonly HexPlate background;
    public readonly Widget recentUnlockIndicator = TouchLook.NewMark();
    public readonly Widget exhaustion = Theme.Chip("Exhausted", Theme.Warning).Anchor(Anchor.Bottom);

    readonly Label advisorName = Theme.Text().FontSize(Theme.Small).Bold().Wrapped().Centered().Height(72);
    readonly Image hired = Theme.Icon(MaterialIconKind.CheckCircle).Color(Theme.Gold).Anchor(Anchor.TopLeft, 12);

    public MenuStaffHex()
    {
        background = Theme.Hexagon(240, profile, padlock, exhaustion);
        button = Theme
            .ListRow(null, Row(background).AlignCenter(), advisorName, hired, recentUnlockIndicator)
            .AsColumn()
            .Pad(12, 24, 12, 8)
            .Gap(8)
            .With(this);
    }

    public void Select() => button.Selected = true;

    public void Deselect() => button.Selected = false;

    /// <summary>
    /// The caller passes the states that depend on the current choice and campaign, while the lock
    /// and the new mark are looked up here.
    /// </summary>
    public void InitWithStaff(Staff adviser, Color color, bool isHired, bool isExhausted = false)
    {
        bool isLocked = !UnlockManager.IsAvailable(adviser.unlockable);
        advisorName.English = adviser.name;
        (padlock.Active, hired.Active, exhaustion.Active) = (isLocked, isHired, isExhausted);
        recentUnlockIndicator.Active = Session.recent_unviewed_staff.Contains(adviser);
        profile.Picture = Resources.Load<Picture>(adviser.image);
        profile.Color = isLocked ? color.Darken(0.7f) : Color.White;
        // The lock is tested first, so an adviser who is both locked and hired gets the dark
        // colour, though the check mark still shows.
        background.Color =
            isLocked ? color.Darken(0.5f)
            : isHired ? color.Lighten(0.2f)
            : color.Darken(0.2f);
    }
}
