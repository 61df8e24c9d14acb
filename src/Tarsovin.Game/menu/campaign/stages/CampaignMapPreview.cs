namespace vantor.menu;

/// <summary>A map's picture over its name and a line about it.</summary>
public class CampaignMapPreview : Component
{
    public readonly Image preview = CampaignLook.RegionPicture();
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Caption().Wrapped();

    public CampaignMapPreview() => Column(Stack(preview.Fill()).Grow(), title, description).Gap(8).Grow().With(this);

    public void InitWithLaunchData(Launcher launcher)
    {
        (title.English, description.English) = (launcher.region_name, launcher.description);
        if ((preview.Picture = Resources.Find<Picture>(launcher.preview_image)) == null)
            Log.Warning(
                "Could not load preview image '{0}' for region_name '{1}'",
                launcher.preview_image,
                launcher.region_name
            );
    }
}
