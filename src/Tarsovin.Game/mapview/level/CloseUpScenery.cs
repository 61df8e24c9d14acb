namespace vantor.game;

/// <summary>
/// The models that show only up close; from afar the ground's picture stands in for them. They are cut into tiles, so
/// that few are drawn at a time, and made a few a frame, so that a map opens without waiting for them.
/// </summary>
public sealed class CloseUpScenery : Component
{
    /// <summary>
    /// Half the height of the widest view that draws them. The "scenery" shader has sunk them by then.
    /// </summary>
    const float WidestView = 370;
    const float TileSide = 160;
    const int TilesEachFrame = 6;

    readonly Queue<(MeshNode node, Func<Mesh?> make)> unmade = [];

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
        var tile = new MeshNode(name, null, material) { WidestView = WidestView };
        unmade.Enqueue((tile, make));
        return tile;
    }

    protected override void EachFrame()
    {
        for (int i = 0; i < TilesEachFrame && !Application.IsHeadless && unmade.TryDequeue(out var tile); i++)
            tile.node.Mesh = tile.make();
        Enabled = unmade.Count > 0 && !Application.IsHeadless;
    }
}
