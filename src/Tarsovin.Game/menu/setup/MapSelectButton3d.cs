/*
 * Builds one selectable row and fills it for either a single map or a campaign's stage. The
 * constructor lays out both variants, and the two Init methods decide which parts are visible: a
 * map shows the best result or a padlock, a stage the shares of control and its perks. Both use
 * ShowPreview for the picture.
 */
namespace vantor.menu;

/// <summary>A map, or a campaign's stage, in the list of maps.</summary>
public class MapSelectButton3d : Component
{
    public readonly Toggle toggle;
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Caption().Wrapped();
    public readonly Image preview = Theme.Picture().Size(160, 90).Cover().Set(image => image.Radius = Theme.Corner);
    public readonly Image padlock = Theme.Icon(MaterialIconKind.Lock).Muted();
    public readonly BestResult best = new();
    public readonly Widget campaignInfo;
    public readonly Widget perkParent = Row().Gap(4);
    public readonly Label rebelControl = Theme.Text();
    public readonly Label govControl = Theme.Text();

    public MapSelectButton3d(ToggleGroup group)
    {
        campaignInfo = Row(
                Theme.IconStat(MaterialIconKind.AccountGroup, govControl, "Government control", Theme.Stable),
                Theme.IconStat(MaterialIconKind.AccountAlert, rebelControl, "Insurgent control", Theme.Insurgent),
                perkParent
            )
            .Gap(16);
        toggle = Theme
            .ChoiceRow(
                group,
                preview,
                Column(title, description, campaignInfo).Gap(4).Grow().AlignMiddle(),
                best,
                padlock
            )
            .Pad(8, 8, 16, 8)
            .AlignMiddle()
            .With(this);
    }

    public void InitWithLaunchData(Launcher launcher, bool isAvailable, bool isSpeedrun)
    {
        campaignInfo.Active = false;
        // Exactly one of the padlock and the best result is visible, as best.Show hides itself for
        // an unavailable map.
        padlock.Active = !isAvailable;
        title.English = launcher.region_name;
        description.English = launcher.description;
        best.Show(isAvailable, launcher.highestCompletedDifficulty, isSpeedrun, launcher.bestSpeedrun);
        ShowPreview(launcher, isAvailable);
    }

    /// <param name="newPerkIcons">
    /// Whether to add the icons of the stage's perks. They stay when the button is initialised again.
    /// </param>
    public void InitWithLaunchDataCampaign(Campaign campaign, Gauntlet gauntlet, bool isAvailable, bool newPerkIcons)
    {
        best.Active = false;
        padlock.Active = false;
        campaignInfo.Active = isAvailable;
        // For a stage, the description serves only as the "No Intel" notice, so it gives way to
        // the control figures once the stage is available.
        description.Active = !isAvailable;
        title.English = gauntlet.gauntletName;
        description.English = "No Intel";
        ShowPreview(gauntlet.launcher, isAvailable);
        preview.Mirror(gauntlet.flip_map);
        if (!isAvailable)
        {
            // Has to follow ShowPreview, which has just set the map's own picture; the grey tone
            // and half opacity from there remain.
            preview.Picture = Resources.Load<Picture>("nointel_preview");
            return;
        }

        // A preset already used for this stage takes precedence, so the shares match that preset
        // and not the one the campaign would pick now.
        var preset = gauntlet.presetUsed ?? campaign.GetPresetToPlay();
        rebelControl.Text = Locale.Percent(gauntlet.RebelShareAtStart(preset), 1);
        govControl.Text = Locale.Percent(preset.initial_gov_control_perc(gauntlet), 1);
        if (newPerkIcons)
            foreach (var perk in gauntlet.perks)
                perkParent.Add(new PerkIcon(40)).Init(perk, campaign.iconProcessor, PerkIconProcessor.IconScale.Small);
        // Showing an available stage is what marks its perks as discovered, hence the save right
        // after.
        Campaign.AddDiscoveredPerks(gauntlet.perks);
        App.sharedSettings.Save();
    }

    void ShowPreview(Launcher map, bool isAvailable)
    {
        preview.Picture = MenuPictures.Map(map);
        preview.Grey = isAvailable ? 0 : 1;
        preview.Opacity = isAvailable ? 1 : 0.5f;
    }
}
