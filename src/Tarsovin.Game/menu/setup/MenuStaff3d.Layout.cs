/*
 * Builds the adviser screen: a panel with one slot button per category, six tilted photographs on
 * a desk, and a stack that holds the hint and one row of hexagons per category. Slots, rows and
 * photographs are matched by position, so the category index must mean the same in all three. The
 * constructor wires them together and hands the finished step to the wizard, and MakeRoom places
 * the photographs.
 */
namespace vantor.menu;

public partial class MenuStaff3d
{
    /// <summary>
    /// The length of this array sets the number of photographs, and MakeRoom expects six of them,
    /// in two rows of three.
    /// </summary>
    static readonly float[] Tilts = [4, -2, 3, -3, 2, -5];

    public readonly MenuStaffButton3d[] buttons;

    /// <summary>One row of hexagons for each category. Only one row is open at a time.</summary>
    public readonly Widget[] selector;
    public readonly Polaroid[] polaroids = [.. Tilts.Select(tilt => new Polaroid(216, tilt))];

    /// <summary>The governor that the scenario prescribes.</summary>
    public readonly Polaroid centerPolaroid = new(180, -6);
    public readonly Button nextButton;

    readonly Label hint = Theme.Paragraph().Centered();

    public MenuStaff3d(DoZOR3d mainMenu)
        : base(mainMenu, showMapPerks: true)
    {
        // AllowsNone lets the player close the open slot again, and the hint then returns because
        // Current is null.
        var slots = new ToggleGroup { AllowsNone = true };
        buttons = [.. Categories.Select(category => new MenuStaffButton3d(slots, category))];
        selector = [.. buttons.Select(_ => Grid(6).Gap(8).Inactive())];
        foreach (var slot in buttons)
            slot.toggle.Changed += _ => hint.Active = slots.Current == null;

        // Zip stops at the shortest sequence, so a category without a tilt or a colour would get
        // no clickable photograph.
        foreach (var (slot, polaroid, color) in buttons.Zip(polaroids, Staff.Colors))
        {
            polaroid.silhouette.Color = color.WithAlpha(0.3f);
            polaroid.OnClick(slot.toggle.Click);
        }

        var photographs = DeskProps
            .Area(polaroids.Select(polaroid => polaroid.At(0, 0)))
            .Containing(centerPolaroid.At(420, 0).Inactive());
        MenuLook
            .Step(
                DoZOR3d.Step.Advisers,
                "Select your Advisors",
                OnBack,
                Row(
                        Theme.Panel(buttons.Select(slot => slot.Node)).Width(MenuLook.SideWidth + 120),
                        Column(photographs, Theme.Panel(hint).Containing(selector).AsStack().Height(196)).Gap(16).Grow()
                    )
                    .Gap(24),
                progress,
                Spacer(),
                perkButton,
                nextButton = MenuLook.NextButton(OnNext)
            )
            .With(this);
        // All photographs are created at 0, 0, so this call spreads them out for the state with no
        // room taken.
        MakeRoom(0);
    }

    // The photographs shrink and move aside.
    protected override void MakeRoom(float room)
    {
        foreach (var (i, polaroid) in polaroids.Index())
        {
            // Column i % 3 gives -1, 0 or 1. With room 0 the columns lie at -256, 0 and 256 and
            // the rows at 142 and -142. With room 1 they lie at -414, -256 and -98, with rows at
            // 108 and -108 and a scale of 0.67.
            float along = (i % 3 - 1) * (256 - 98 * room) - 256 * room;
            polaroid.Position = new(Label.ReadingDirection * along, (i < 3 ? 1 : -1) * (142 - 34 * room), 0);
            polaroid.Scale = new(1 - 0.33f * room);
        }
    }
}
