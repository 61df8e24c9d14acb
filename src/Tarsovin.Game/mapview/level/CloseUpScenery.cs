namespace vantor.game;

/// <summary>
/// Models that are only visible up close. From afar, the ground's picture replaces them. They are divided into tiles,
/// so that few are drawn at a time. A tile's mesh is made when its zone first comes into view up close.
/// </summary>
/// <param name="ground">The mesh of the zone's ground.</param>
public sealed class CloseUpScenery(Mesh ground)
{
    /// <summary>
    /// Half the height of the widest view in which the models are drawn. In wider views, the "scenery" shader has
    /// lowered them into the ground.
    /// </summary>
    const float MaxViewHalfHeight = 370;
    const float TileSide = 160;

    public List<MeshNode> Tiles<T>(
        string name,
        IEnumerable<T> items,
        Func<T, Vector2> positionOf,
        Func<IEnumerable<T>, Mesh> make,
        ShaderMaterial material
    ) =>
        [
            .. items
                .GroupBy(item => Vector2.Round(positionOf(item) / TileSide))
                .Select(tile => Tile(name, () => make(tile), material)),
        ];

    public MeshNode Tile(string name, Func<Mesh?> make, ShaderMaterial material) =>
        new(name, ground, material) { MaxViewHalfHeight = MaxViewHalfHeight, MakeWhenInView = make };
}
