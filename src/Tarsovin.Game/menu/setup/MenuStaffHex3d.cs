/*
 * Draws one choice as a hexagon with a name below it, inside a toggle that belongs to the group
 * passed in. The constructor stacks the portrait, the icons and the badge on one plate, and
 * InitWithStaff switches them on or off for the given adviser. It can be called repeatedly, since
 * it sets each of those parts anew.
 */
namespace vantor.menu;

/// <summary>One adviser in the row to choose from, or the empty hexagon that dismisses the current one.</summary>
public class MenuStaffHex3d : Component
{
    public readonly Toggle toggle;
    public readonly Image profile = MenuLook.RoundPortrait(88);
    public readonly Image plusIcon = Theme.Icon(MaterialIconKind.AccountOff, 40).Muted().Anchor(Anchor.Center);
    public readonly Image padlock = Theme.Icon(MaterialIconKind.Lock).Anchor(Anchor.Center);
    public readonly Image exhausted = Theme
        .Icon(MaterialIconKind.Sleep)
        .Color(Theme.Warning)
        .Anchor(Anchor.TopRight)
        .Tooltip("Exhausted");
    public readonly Widget newMark = Theme.Chip("New", Theme.Insurgent).Anchor(Anchor.Top).Inactive();
    public readonly Label advisorName = Theme.Text().FontSize(Theme.Small).Wrapped().Centered().Height(40);
    public readonly HexPlate background;

    public MenuStaffHex3d(ToggleGroup group)
    {
        background = Theme.Hexagon(116, profile, plusIcon, padlock, exhausted, newMark);
        toggle = Theme.ChoiceRow(group, Row(background).AlignCenter(), advisorName).AsColumn().Pad(8).Gap(4).With(this);
    }

    public void InitWithStaff(Staff? adviser, Color color, bool isHired, bool isExhausted, bool isMultiplayer)
    {
        // Locks do not apply in multiplayer, where every adviser counts as unlocked. The empty
        // hexagon is never locked either.
        bool isLocked = adviser != null && !isMultiplayer && !UnlockManager.IsAvailable(adviser.unlockable);
        plusIcon.Active = adviser == null;
        profile.Active = adviser != null;
        padlock.Active = isLocked;
        // Locked and exhausted advisers share the dull border, but exhaustion alone leaves the
        // plate and portrait in full colour.
        toggle.BorderColor = isLocked || isExhausted ? Theme.Track : Theme.Gold;
        exhausted.Active = isExhausted;
        newMark.Active = adviser != null && Session.recent_unviewed_staff.Contains(adviser);
        advisorName.English = adviser?.name ?? "Empty";
        toggle.Tooltip = adviser?.description;
        background.RimColor = color;
        background.Color = adviser == null || isLocked ? Theme.Dark : color;
        // The empty hexagon has no portrait to load, and its toggle state is left as it was.
        if (adviser == null)
            return;
        profile.Picture = Resources.Load<Picture>(adviser.image);
        profile.Color = isLocked ? color.Darken(0.7f) : Color.White;
        // A locked adviser's toggle is not touched, so isHired has no effect on it.
        if (!isLocked)
            toggle.IsOn = isHired;
    }
}
