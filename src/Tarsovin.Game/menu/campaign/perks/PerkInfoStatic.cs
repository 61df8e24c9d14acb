/*
 * Places a perk's icon beside its title and description. The constructor builds the row once, and
 * each call of Init replaces its contents.
 */
namespace vantor.menu;

/// <summary>Shows a perk's icon, title and description.</summary>
public class PerkInfoStatic : Component
{
    public readonly Label title = Theme.Subheading().Wrapped();
    public readonly Label description = Theme.Paragraph().Muted();
    public readonly PerkIcon icon;

    public PerkInfoStatic(float iconSize)
    {
        icon = new PerkIcon(iconSize, hasTooltip: false);
        // The gap grows with the icon: an icon of 80 gets a gap of 16.
        Row(icon, Column(title, description).Gap(4).AlignMiddle().Grow()).Gap(iconSize / 5).AlignMiddle().With(this);
    }

    public void Init(Perk perk, Campaign campaign)
    {
        icon.Init(perk, campaign.iconProcessor);
        (title.English, description.English) = (perk.title, perk.description);
    }
}
