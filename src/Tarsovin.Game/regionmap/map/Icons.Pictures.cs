using static com.vantorstudios.foundation.TechVariables;

namespace vantor.ui;

public partial class Icons
{
    const float IconSize = 40;

    public static MaterialIconKind GlyphOf(ZoneActionPriorityType concern) =>
        concern switch
        {
            ZoneActionPriorityType.Water => MaterialIconKind.Water,
            ZoneActionPriorityType.Education => MaterialIconKind.School,
            ZoneActionPriorityType.Health => MaterialIconKind.HospitalBox,
            ZoneActionPriorityType.Telecom => MaterialIconKind.RadioTower,
            ZoneActionPriorityType.Electric => MaterialIconKind.LightningBolt,
            ZoneActionPriorityType.Jobs => MaterialIconKind.Briefcase,
            ZoneActionPriorityType.Minor_roads => MaterialIconKind.Hiking,
            ZoneActionPriorityType.Main_roads => MaterialIconKind.RoadVariant,
            ZoneActionPriorityType.Highway => MaterialIconKind.Highway,
            ZoneActionPriorityType.Security => MaterialIconKind.PoliceBadge,
            _ => MaterialIconKind.Check,
        };

    static Func<StateSprite> TemplateFor(IEnumerable<ZoneActionPriority> concerns)
    {
        List<StateSprite.Bundle> states =
        [
            new("rural", BadgePicture.Of(MaterialIconKind.Barley, Theme.Dark)),
            new("urban", BadgePicture.Of(MaterialIconKind.City, Theme.Dark)),
            new("remote", BadgePicture.Of(MaterialIconKind.Terrain, Theme.Dark)),
            new("trail", BadgePicture.Of(MaterialIconKind.Hiking, Theme.Dark)),
            new("road", BadgePicture.Of(MaterialIconKind.RoadVariant, Theme.Dark)),
            new("tarmac", BadgePicture.Of(MaterialIconKind.Highway, Theme.Dark)),
            new("rebel", BadgePicture.Of(MaterialIconKind.Pistol, Theme.Insurgent)),
            .. concerns.Select(concern => new StateSprite.Bundle(
                StateOf(concern),
                BadgePicture.Of(GlyphOf(concern.type), Theme.Brown)
            )),
        ];
        return () => new StateSprite(new Image().Size(IconSize).At(0, 0)) { images = states };
    }
}
