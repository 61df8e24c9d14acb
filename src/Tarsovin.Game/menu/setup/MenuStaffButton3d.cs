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

    /// <summary>Someone of this kind was unlocked a moment ago.</summary>
    public readonly Widget newMark = Theme.Chip("New", Theme.Insurgent).Inactive();

    readonly Color color;

    public MenuStaffButton3d(ToggleGroup group, int category)
    {
        color = Staff.Colors[category];
        hex = Theme.Hexagon(104, profile, plusIcon).Set(plate => plate.RimColor = color);
        toggle = Theme
            .ChoiceRow(
                group,
                hex,
                Column(Theme.Overline(Staff.Kinds[category]).Color(color), title, description)
                    .Gap(2)
                    .Grow()
                    .AlignMiddle(),
                newMark
            )
            .AlignMiddle()
            .Grow()
            .With(this);
    }

    /// <summary>Whether the player has won any adviser of this kind.</summary>
    public bool HasCandidates
    {
        get;
        set
        {
            field = value;
            toggle.Opacity = value ? 1 : 0.5f;
            if (plusIcon.Active)
                Describe(null);
        }
    } = true;

    public void InitWithStaff(Staff? adviser)
    {
        if (adviser != null)
            (current, profile.Picture) = (adviser, Resources.Load<Picture>(adviser.image));
        ShowFilled(adviser != null);
        Describe(adviser);
    }

    public void ShowFilled(bool isFilled)
    {
        profile.Active = isFilled;
        plusIcon.Active = !isFilled;
        hex.Color = isFilled ? color : Theme.Dark;
    }

    /// <summary>Names an adviser who cannot be hired, and says why.</summary>
    public void Refuse(Staff adviser, MaterialIconKind mark, string englishReason)
    {
        Describe(adviser);
        description.English = englishReason;
        plusIcon.Picture = Theme.Glyph(mark);
        ShowFilled(false);
    }

    public void Describe(Staff? adviser)
    {
        plusIcon.Picture = Theme.Glyph(HasCandidates ? MaterialIconKind.Plus : MaterialIconKind.Lock);
        title.English = adviser?.name ?? "Empty Advisor Slot";
        description.English =
            adviser?.description
            ?? (HasCandidates ? "No Advisor selected. Click here to select one." : "Win a game to unlock an Advisor.");
    }
}
