/*
 * Draws a perk card in Paint, from values held in the materials of its nodes. The constructor sets
 * up the fades and the seal's picture, and nests the nodes in one Drawing. Paint works from back
 * to front: plate, border, icon, overlay, corner badge, stars and seal. To change the card, change
 * a node's material or a fade, since Paint reads them afresh each time.
 */
namespace vantor.ui;

// The mesh nodes have no meshes, and only hold materials. Paint draws their pictures, so that this works in any layout.
public partial class PerkMesh
{
    const string StarCount = "_Stars";
    const int MaxStars = 5;

    public readonly MeshNode tech = new("Icon");
    public readonly MeshNode corner = new("Corner");
    public readonly MeshNode overlay = new("Overlay");
    public readonly MeshNode seal = new("Seal");
    public readonly MeshNode star = new("Stars");

    /// <summary>For one star, two stars and so on.</summary>
    public readonly ShaderMaterial[] starMaterials =
    [
        .. Enumerable.Range(1, MaxStars).Select(stars => new ShaderMaterial("unlit").Set(StarCount, stars)),
    ];

    readonly MeshNode[] layers;
    Color borderColor = Theme.Sand;

    public PerkMesh(float size = 200)
    {
        layers = [tech, corner, overlay];
        perkAlpha = [HiddenFade(), HiddenFade(), HiddenFade()];
        seal.OwnMaterial.Set(texCache, Theme.Glyph(MaterialIconKind.CheckDecagram));
        new Drawing(Paint).Named("PerkMesh").Size(size).Containing(tech, overlay, corner, star, seal).With(this);
    }

    /// <summary>
    /// A layer that is inactive or has no picture is skipped. The colour comes from the layer's own
    /// material, so its tint and transparency are set there.
    /// </summary>
    static void PaintLayer(Painter painter, MeshNode layer, Rect area)
    {
        if (layer.Active && layer.OwnMaterial.GetPicture(texCache) is { } picture)
            painter.Picture(picture, area, layer.OwnMaterial.GetColor(colorCache));
    }

    void Paint(Painter painter, Rect rect)
    {
        // Offsets and sizes are fractions of the card, measured from its centre. On a card of 200,
        // the corner badge is 52 wide and its centre is offset by (60, -28).
        Rect Square(float x, float y, float size) =>
            Rect.Around(rect.Center + new Vector2(x, y) * rect.Size, rect.Size * size);

        // The alpha of the first fade stands for the whole card: it blends the border from the
        // neutral colour to borderColor, and fades in the stars.
        float shown = perkAlpha[0].current.A;
        painter.Box(rect, Theme.Desk, Theme.PanelCorner);
        painter.Border(rect, Color.Lerp(Theme.Track, borderColor, shown), 4, Theme.PanelCorner);
        PaintLayer(painter, tech, Square(0, 0.07f, 0.64f));
        PaintLayer(painter, overlay, Square(0, 0.07f, 0.64f));
        PaintLayer(painter, corner, Square(0.3f, -0.14f, 0.26f));

        // The number of stars is read back from the material, and without a material there are
        // none.
        float stars = star.Material?.GetFloat(StarCount) ?? 0;
        // Subtracting half the span keeps the row centred: three stars sit at -0.15, 0 and 0.15,
        // and two at -0.075 and 0.075.
        for (int i = 0; i < stars; i++)
            painter.Picture(
                Theme.Glyph(MaterialIconKind.Star),
                Square((i - (stars - 1) / 2) * 0.15f, -0.37f, 0.15f),
                Theme.Gold.WithAlpha(shown)
            );

        // The seal shrinks while it lands on the card.
        float landed = seal.OwnMaterial.GetFloat(SealBlend);
        // The seal goes from the full size of the card to 0.42 of it as landed goes from 0 to 1,
        // and is 0.71 halfway. Its opacity rises with the same value, so at zero there is nothing
        // to draw.
        if (landed > 0 && seal.OwnMaterial.GetPicture(texCache) is { } stamp)
            painter.Picture(stamp, Square(0.36f, 0.36f, Maths.Lerp(1, 0.42f, landed)), Theme.Gold.WithAlpha(landed));
    }
}
