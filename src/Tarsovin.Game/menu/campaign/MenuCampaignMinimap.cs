namespace vantor.menu;

/// <summary>One layout of the campaign's minimap, known by its node's name.</summary>
public class MenuMinimapPreset : Component
{
    /// <summary>One for each stage.</summary>
    public Component[] zones = [];
}

/// <summary>The campaign's stages as a picture.</summary>
// TODO: comes with the campaign screens; these are the members that the rest of the menu needs.
public abstract class MenuCampaignMinimap : Component
{
    public abstract Picture rt { get; }

    public abstract void Show(bool active);

    public abstract void ConfigureWithCampaign(Campaign campaign);

    public abstract void SelectGauntlet(Gauntlet stage, Campaign campaign);
}
