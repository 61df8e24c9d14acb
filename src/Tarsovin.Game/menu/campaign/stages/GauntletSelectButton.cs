/*
 * Builds a list row once in the constructor and fills it from a stage in InitWithGauntlet, which
 * can be called again because it replaces the earlier perk icons.
 */
namespace vantor.menu;

/// <summary>A button for a campaign's stage, with the stage's map, name and features.</summary>
public class GauntletSelectButton : Component
{
    public readonly Label title = Theme.Subheading();
    public readonly Widget perkParent = Row().Gap(8);
    public readonly Button selectButton;
    public readonly List<PerkIcon> icons = [];

    readonly Image preview = CampaignLook.RegionPicture().Size(140);

    /// <summary>
    /// The button itself is silent, since the handler that CampaignMapSelect passes in moves on
    /// with GoForwardWithSound.
    /// </summary>
    public GauntletSelectButton(Action onClick) =>
        selectButton = Theme
            .ListRow(onClick, preview, Column(title, perkParent).Gap(16).AlignMiddle().Grow(), Theme.RowArrow())
            .Pad(16)
            .AlignMiddle()
            .Set(button => button.Silent = true)
            .With(this);

    public void InitWithGauntlet(Gauntlet gauntlet, Campaign campaign)
    {
        title.English = gauntlet.gauntletName;
        preview.Picture = MenuPictures.Map(gauntlet.launcher);
        preview.Mirror(gauntlet.flip_map);
        // The widgets and the list are cleared together, or icons would keep entries for destroyed
        // widgets.
        perkParent.DestroyChildren();
        icons.Clear();
        foreach (var perk in gauntlet.perks)
        {
            icons.Add(perkParent.Add(new PerkIcon(80, hasTooltip: false)));
            icons[^1].Init(perk, campaign.iconProcessor);
        }
    }
}
