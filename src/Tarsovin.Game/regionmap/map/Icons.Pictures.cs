/*
 * Prepares the pictures that a zone's icon can switch between: terrain, roads, concerns and
 * rebels, each under a state name. The list is built once, and the returned function makes a new
 * StateSprite from it at each call, so each zone gets its own icon.
 */
namespace vantor.ui;

// The icons are the HUD's, on badges that stand out against any zone colour.
public partial class Icons
{
    const float IconSize = 40;

    static readonly Color ConcernColor = Theme.Warning.Darken(0.2f);

    static Func<StateSprite> TemplateFor(IEnumerable<ZoneActionPriority> concerns)
    {
        List<StateSprite.Bundle> states =
        [
            .. HudKit
                .TerrainIcons(IconSize)
                .images.Concat(HudKit.RoadIcons(IconSize, "trail", "road", "tarmac").images)
                .Select(look => Badge(look.ident, look.sprite, Theme.Dark)),
            .. concerns.Select(concern => new StateSprite.Bundle(
                StateOf(concern),
                ConcernBadge(concern, ConcernColor)
            )),
            Badge("rebel", Theme.Glyph(MaterialIconKind.Pistol), Theme.Insurgent),
        ];
        return () => new StateSprite(new Image().Size(IconSize).At(0, 0)) { images = states };
    }

    /// <summary>
    /// Returns null if the HUD has no glyph for the concern; its state then exists but has no
    /// picture.
    /// </summary>
    static Picture? ConcernBadge(ZoneActionPriority concern, Color plate) =>
        HudKit.ConcernGlyph(concern.type.ToString().ToLowerInvariant()) is { } glyph
            ? BadgePicture.Of(glyph, plate)
            : null;

    static StateSprite.Bundle Badge(string state, Picture? glyph, Color plate) =>
        new(state, glyph == null ? null : BadgePicture.Of(glyph, plate));
}
