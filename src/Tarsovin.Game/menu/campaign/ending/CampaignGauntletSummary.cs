/*
 * Fills one card with a region's picture, name, peace, authority and perks. The constructor lays
 * the widgets out once, and the Init overloads only change their contents. The overload that takes
 * a stage formats its values and passes them to the one that takes strings, which does not touch
 * the mirroring.
 */
namespace vantor.menu;

/// <summary>The result of one region of a campaign. A lost region's picture is greyed.</summary>
public class CampaignGauntletSummary : Component
{
    const float LossGreyness = 0.75f;

    public readonly Image map = CampaignLook.RegionPicture().Size(128, 104);
    public readonly Label region = Theme.Subheading();
    public readonly Label peace = Theme.Caption();
    public readonly Label authority = Theme.Caption();
    public readonly GenericPerkBox iconParent = new();

    public CampaignGauntletSummary() =>
        Theme
            .Card(
                map,
                Column(region, Row(peace, authority).Gap(16)).Gap(4).AlignMiddle().Grow(),
                Row(iconParent).Width(216)
            )
            .AsRow()
            .AlignMiddle()
            .Gap(16)
            .Pad(8, 8, 16, 8)
            .With(this);

    /// <summary>
    /// A stage without a score card shows zero peace and zero authority and is treated as lost,
    /// because the pattern for a win does not match null.
    /// </summary>
    public void Init(Gauntlet gauntlet, PerkIconProcessor icon)
    {
        map.Mirror(gauntlet.flip_map);
        Init(
            gauntlet.launcher.preview_image,
            Locale.Text(gauntlet.gauntletName),
            Locale.Percent(gauntlet.scoreCard?.negotiation_peace_perc ?? 0, 1),
            Locale.Number(gauntlet.scoreCard?.authority ?? 0, 0),
            gauntlet.scoreCard is { gameWin: true },
            gauntlet.perks,
            icon
        );
    }

    public void Init(
        string map,
        string region,
        string peace,
        string authority,
        bool isWin,
        List<Perk> perks,
        PerkIconProcessor icon
    )
    {
        this.map.Picture = Resources.Load<Picture>(map);
        // Set for both results, so that a card that is filled again after a loss does not stay
        // grey.
        this.map.Grey = isWin ? 0 : LossGreyness;
        iconParent.SetPerks(perks, icon);
        this.region.Text = region;
        this.peace.Text = Locale.Text("Peace: {0}", peace);
        this.authority.Text = Locale.Text("Authority: {0}", authority);
    }
}
