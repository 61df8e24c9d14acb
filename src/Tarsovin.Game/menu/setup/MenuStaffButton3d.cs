namespace vantor.menu;

/// <summary>The slot of one category of advisers. Switching it on opens that category's row of hexes.</summary>
public class MenuStaffButton3d : Component
{
    public readonly Toggle toggle;
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Caption().Wrapped();
    public readonly Image profile = MenuLook.Cameo(78);
    public readonly Image plusIcon = Theme.Icon(MaterialIconKind.Plus, 40).Anchor(Anchor.Center);
    public readonly HexPlate hex;

    /// <summary>The adviser that was last shown here, who may have been dismissed since.</summary>
    public Staff? current;

    readonly Color color;

    public MenuStaffButton3d(ToggleGroup group, Color color)
    {
        this.color = color;
        hex = Theme.Hexagon(104, profile, plusIcon).Set(plate => plate.RimColor = color);
        toggle = Theme
            .ChoiceRow(group, hex, Column(title, description).Gap(4).Grow().AlignMiddle())
            .AlignMiddle()
            .Grow()
            .With(this);
    }

    public void InitWithStaff(Staff? adviser)
    {
        if (adviser != null)
            (current, profile.Picture) = (adviser, MenuPictures.Portrait(adviser.image));
        ShowFilled(adviser != null);
        Describe(adviser);
    }

    public void ShowFilled(bool isFilled) =>
        (profile.Active, plusIcon.Active, hex.Color) = (isFilled, !isFilled, isFilled ? color : Theme.Dark);

    public void Describe(Staff? adviser)
    {
        title.English = adviser?.name ?? "Empty Advisor Slot";
        description.English = adviser?.description ?? "No Advisor selected. Click here to select one.";
    }
}

/// <summary>One adviser to hire, or the empty hex that dismisses the slot's.</summary>
public class MenuStaffHex3d : Component
{
    public readonly Toggle toggle;
    public readonly Image profile = MenuLook.Cameo(88);
    public readonly Image plusIcon = Theme.Icon(MaterialIconKind.AccountOff, 40).Muted().Anchor(Anchor.Center);
    public readonly Image padlock = Theme.Icon(MaterialIconKind.Lock).Anchor(Anchor.Center);
    public readonly Image exhausted = Theme
        .Icon(MaterialIconKind.Sleep)
        .Color(Theme.Warning)
        .Anchor(Anchor.TopRight)
        .Tooltip("Exhausted");
    public readonly Label advisorName = Theme.Text().FontSize(Theme.Small).Wrapped().Centered().Height(40);
    public readonly HexPlate background;

    public MenuStaffHex3d(ToggleGroup group)
    {
        background = Theme.Hexagon(116, profile, plusIcon, padlock, exhausted);
        toggle = Theme.ChoiceRow(group, Row(background).AlignCenter(), advisorName).AsColumn().Pad(8).Gap(4).With(this);
    }

    public void InitWithStaff(Staff? adviser, Color color, bool isHired, bool isExhausted, bool isMultiplayer)
    {
        var isLocked = adviser != null && !isMultiplayer && !UnlockManager.IsAvailable(adviser.unlockable);
        (plusIcon.Active, profile.Active, padlock.Active, exhausted.Active) = (
            adviser == null,
            adviser != null,
            isLocked,
            isExhausted
        );
        (advisorName.English, toggle.Tooltip) = (adviser?.name ?? "Empty", adviser?.description);
        (background.RimColor, background.Color) = (color, adviser == null || isLocked ? Theme.Dark : color);
        if (adviser == null)
            return;
        profile.Picture = MenuPictures.Portrait(adviser.image);
        profile.Color = isLocked ? color.Darken(0.7f) : Color.White;
        if (!isLocked)
            toggle.IsOn = isHired;
    }
}
