namespace vantor.menu;

/// <summary>One layout of the campaign's map. Campaigns refer to it by the name of its node.</summary>
public class MenuMinimapPreset : Component
{
    /// <summary>One for each stage.</summary>
    public MenuMinimapZone[] zones = [];

    internal static MenuMinimapPreset Of(MinimapLayouts.Plan plan)
    {
        var preset = new MenuMinimapPreset
        {
            zones = [.. plan.Zones.Select(zone => new MenuMinimapZone(MinimapLayouts.OutlineOf(plan, zone)))],
        };
        Stack(preset.zones.Select(zone => zone.Node))
            .Containing(preset.zones.Select(zone => zone.marker))
            .Named(plan.Name)
            .Fill()
            .Inactive()
            .With(preset);
        return preset;
    }
}
