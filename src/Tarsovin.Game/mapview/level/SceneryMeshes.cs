/*
 * Turns baked map data into meshes made of boxes and tapered round shapes. Each public method goes
 * through its items, calls Place for a transform, adds the item's parts and finally takes the
 * mesh. Place also sets the Mark of the shared builder, so it must run before the parts of its
 * item are added, and two builds must not overlap.
 */
namespace vantor.game;

/// <summary>
/// Batches of small models of trees, houses and stalls. Each vertex also has the z of its model's foot, and a random
/// value that is the same for the whole model.
/// </summary>
public sealed class SceneryMeshes(Relief relief)
{
    // The models extend a little into the ground, so that there is no gap under them on a slope.
    const float Footing = 0.8f;

    static readonly Color Wood = Color.Hex("#7A5A3A");

    readonly SolidBuilder shapes = new();

    public Mesh Trees(IEnumerable<BakedTree> trees)
    {
        foreach (var tree in trees)
        {
            // The angle depends on the position and not on the order, so a tree keeps its angle
            // when others are added or removed.
            var place = Place(tree.Position, 360 * MapMeshes.StableRandom(tree.Position));
            var leaves = ColorOf(tree.Colour) * new Color(1.18f, 1.15f, 1.05f);
            float width = 2.3f * tree.Radius;
            switch (tree.Kind)
            {
                case BakedTreeKind.Conifer:
                    shapes.AddRound(place, new(width, width, 1.9f * width), top: 0, sides: 5, leaves);
                    break;
                case BakedTreeKind.Palm:
                    shapes.AddRound(place, new(1.2f, 1.2f, 1.2f * width), top: 0, sides: 3, Wood);
                    // With a radius of 2, width is 4.6: the trunk is 5.52 high and the crown
                    // starts at 4.6, so they overlap by 0.92 and no gap shows.
                    shapes.AddRound(Raised(place, width), new(width, width, 0.3f * width), top: 0, sides: 5, leaves);
                    break;
                case BakedTreeKind.Bush:
                    shapes.AddRound(place, new(width, width, 0.7f * width), top: 0, sides: 4, leaves);
                    break;
                default:
                    shapes.AddRound(place, new(width, width, 1.05f * width), top: 0.5f, sides: 5, leaves);
                    break;
            }
        }
        return shapes.TakeMesh();
    }

    public Mesh Houses(IEnumerable<BakedHouse> houses)
    {
        foreach (var house in houses)
            shapes.AddBox(
                Place(house.Position, house.Angle),
                new(house.Size, 1.3f * house.Height + Footing),
                top: Vector2.One,
                ColorOf(house.Colour)
            );
        return shapes.TakeMesh();
    }

    /// <summary>The larger, white buildings that cover some of the houses when a town prospers.</summary>
    public Mesh NewBuildings(IEnumerable<BakedHouse> houses)
    {
        Color[] roofs = [Color.Hex("#C9603F"), Color.Hex("#3F93B5"), Color.Hex("#D98E3F")];
        foreach (var (index, house) in houses.Index())
        {
            var place = Place(house.Position, house.Angle);
            // For a house height of 5 this is 16, against 7.3 for the house itself. As the
            // footprint is also larger, at the same place and angle, the house is enclosed.
            float height = 2.4f * house.Height + 4;
            shapes.AddBox(place, new(house.Size * 1.25f, height), top: Vector2.One, Color.Hex("#F7F1E3"));
            shapes.AddBox(
                Raised(place, height),
                new(house.Size * 1.35f, 2),
                top: Vector2.UnitX,
                roofs[index % roofs.Length]
            );
        }
        return shapes.TakeMesh();
    }

    public Mesh Stalls(Vector2 market, int row)
    {
        const float Counter = 2.2f + Footing;
        // One angle turns both the offsets and the stalls, so the row keeps its layout, while each
        // stall gets its own foot from the relief.
        float angle = 360 * MapMeshes.StableRandom(market);
        foreach (var (offset, awning) in Market.Stalls(row))
        {
            var place = Place(market + offset.Rotated(angle), angle);
            shapes.AddBox(place, new(0.75f * Market.StallSize, Counter), top: Vector2.One, Wood);
            shapes.AddBox(Raised(place, Counter), new(Market.StallSize, 2), top: Vector2.Zero, awning);
        }
        return shapes.TakeMesh();
    }

    /// <summary>
    /// Splits 0xRRGGBB: 0x7A5A3A gives 122, 90 and 58. Red is not masked, so the bits above the
    /// lowest 24 must be zero.
    /// </summary>
    static Color ColorOf(int rgb) => Color.Rgb(rgb >> 16, (rgb >> 8) & 255, rgb & 255);

    /// <summary>
    /// Leaves the builder's Mark alone, so an upper part shares the foot and random value of its
    /// model.
    /// </summary>
    static Matrix4x4 Raised(Matrix4x4 place, float height) => place * Matrix4x4.CreateTranslation(0, 0, -height);

    Matrix4x4 Place(Vector2 point, float degrees)
    {
        // Z grows downwards, so adding Footing sinks the foot below the ground.
        float foot = relief.DepthAt(point) + Footing;
        shapes.Mark = new(foot, MapMeshes.StableRandom(point));
        return Matrix4x4.CreateRotationZ(degrees * Maths.Deg2Rad) * Matrix4x4.CreateTranslation(new(point, foot));
    }
}
