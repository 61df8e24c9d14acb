namespace vantor.game;

/// <summary>
/// Models that are only visible up close. From afar, the ground's picture replaces them. They are divided into tiles,
/// so that few are drawn at a time, and a few tiles are created per frame, so that the map opens without waiting for
/// them.
/// </summary>
public sealed class CloseUpScenery : Component
{
    /// <summary>
    /// Half the height of the widest view in which the models are drawn. In wider views, the "scenery" shader has
    /// lowered them into the ground.
    /// </summary>
    const float MaxViewHalfHeight = 370;
    const float TileSide = 160;
    const int TilesEachFrame = 6;

    readonly Queue<(MeshNode node, Func<Mesh?> make)> pending = [];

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

    public MeshNode Tile(string name, Func<Mesh?> make, ShaderMaterial material)
    {
        var tile = new MeshNode(name, null, material) { MaxViewHalfHeight = MaxViewHalfHeight };
        pending.Enqueue((tile, make));
        return tile;
    }

    protected override void EachFrame()
    {
        for (int i = 0; i < TilesEachFrame && !Application.IsHeadless && pending.TryDequeue(out var tile); i++)
            tile.node.Mesh = tile.make();
        Enabled = pending.Count > 0 && !Application.IsHeadless;
    }
}
