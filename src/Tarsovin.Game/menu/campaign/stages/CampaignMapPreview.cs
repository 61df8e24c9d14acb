/*
 * Places a map's picture above its caption and fills both from a launcher.
 */
namespace vantor.menu;

/// <summary>The picture of a map, with its description below.</summary>
public class CampaignMapPreview : Component
{
    public readonly Image preview = CampaignLook.RegionPicture();
    public readonly Label description = Theme.Caption().Wrapped();

    public CampaignMapPreview() => Column(Stack(preview.Fill()).Grow(), description).Gap(8).Grow().With(this);

    public void InitWithLaunchData(Launcher launcher)
    {
        description.English = launcher.DescriptionWithoutFeatures;
        // An empty description deactivates its label.
        description.Active = description.English != "";
        preview.Picture = Resources.Find<Picture>(launcher.preview_image);
        // A picture that cannot be found is only logged, so the rest of the screen still loads,
        // with no picture set.
        if (preview.Picture == null)
            Log.Warning(
                "Could not load preview image '{0}' for region_name '{1}'",
                launcher.preview_image,
                launcher.region_name
            );
    }
}
