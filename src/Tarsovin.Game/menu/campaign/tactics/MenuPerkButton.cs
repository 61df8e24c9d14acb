/*
 * Draws a tactic as a paper card that can be selected. Toggle stores the selected state as an
 * integer in the animator, and EachFrame reads it back to move the card towards its height.
 * MenuPerkButton2d adds an icon, a row of stars and a gold outline that is switched along with
 * that state.
 */
namespace vantor.menu;

/// <summary>
/// A card for one of the tactics to choose from. It is raised while it is selected, and half as much under the pointer.
/// </summary>
public class MenuPerkButton : Component
{
    const string Toggled = "Toggled";
    const float Lift = 20;

    public readonly Label title = Theme.Heading().Wrapped().AlignCenter();
    public readonly Label description = Theme.Paragraph().FontSize(Theme.Large).AlignCenter();
    public readonly Toggle toggle;
    public readonly Animator animator = new();

    protected readonly Box card;

    public MenuPerkButton(Node picture)
    {
        card = Theme.Paper(Row(picture).AlignCenter(), title, description).Fill();
        toggle = new Toggle(card) { HoverColor = Color.Clear, Silent = true }
            .With(animator)
            .With(this);
        // The card lets clicks through so that they reach the toggle that wraps it.
        card.ClickThrough();
    }

    public virtual void InitWith(Perk perk, Campaign? campaign) =>
        (title.English, description.English) = (perk.title, perk.description);

    public virtual void Toggle(bool active) => animator.SetInteger(Toggled, active ? 1 : 0);

    protected override void EachFrame()
    {
        // Selection takes precedence over hovering: a selected card aims for 20, one that is only
        // hovered for 10, and any other for 0.
        float lift =
            animator.GetInteger(Toggled) != 0 ? Lift
            : toggle.IsHovered ? Lift / 2
            : 0;
        // The card moves at most 160 units a second, so the full lift of 20 takes an eighth of a
        // second. Once it is there, the position is no longer written.
        if (card.Position.Y != lift)
            card.Position = new(0, Maths.MoveTowards(card.Position.Y, lift, 160 * Time.Delta), 0);
    }

    /// <summary>Adds a gold outline, which is hidden at first.</summary>
    public Box AddLight() =>
        card.Add(new Box().Color(Color.Clear).Rounded(Theme.PanelCorner + 8).Border(Theme.Gold, 9).Fill(-8).Inactive());
}

public class MenuPerkButton2d : MenuPerkButton
{
    const int MaxStars = 5;

    public readonly PerkIcon perkIcon;
    public readonly Image[] stars =
    [
        .. Enumerable.Range(0, MaxStars).Select(_ => Theme.Icon(MaterialIconKind.Star).Color(Tone.Accent)),
    ];

    readonly Box light;

    /// <summary>
    /// The icon is created before the private constructor runs, because it is needed twice: as the
    /// base class's picture and as perkIcon.
    /// </summary>
    public MenuPerkButton2d()
        : this(new PerkIcon(208, hasTooltip: false)) { }

    MenuPerkButton2d(PerkIcon icon)
        : base(icon)
    {
        perkIcon = icon;
        // The stars are added last, but index 1 moves them between the picture's row at 0 and the
        // title.
        card.Add(Row(stars).AlignCenter()).SiblingIndex = 1;
        light = AddLight();
    }

    public override void InitWith(Perk perk, Campaign? campaign)
    {
        base.InitWith(perk, campaign);
        if (campaign == null)
        {
            Log.Error("Campaign passed in was null. Not able to access icon processor");
            return;
        }
        perkIcon.Init(perk, campaign.iconProcessor);
        // A tactic with 3 stars shows the images at 0, 1 and 2. Stars beyond MaxStars have no
        // image.
        foreach (var (i, star) in stars.Index())
            star.Active = i < perk.stars;
    }

    public override void Toggle(bool active)
    {
        base.Toggle(active);
        light.Active = active;
    }
}
