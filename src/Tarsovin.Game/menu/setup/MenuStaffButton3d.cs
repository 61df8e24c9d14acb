namespace vantor.menu;

/// <summary>The slot for one category of advisers. Selecting it shows the advisers to choose from.</summary>
public class MenuStaffButton3d : Component
{
    public readonly Toggle toggle;
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Caption().Wrapped();
    public readonly Image profile = MenuLook.RoundPortrait(78);
    public readonly Image plusIcon = Theme.Icon(MaterialIconKind.Plus, 40).Anchor(Anchor.Center);
    public readonly HexPlate hex;

    /// <summary>The last adviser who was hired in this slot. The player may have dismissed them since.</summary>
    public Staff? current;

    /// <summary>Shown while this category has a new adviser whom the player has not looked at.</summary>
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

    /// <summary>Whether the player has unlocked any adviser of this category. Always true in a lobby.</summary>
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

    /// <summary>Shows an adviser who cannot be hired, and explains why.</summary>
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
        description.English = adviser?.description ?? "No Advisor selected. Click here to select one.";
    }
}
