namespace vantor.game;

/// <summary>What a level scene tells the game about its map.</summary>
public class WorldMeta : Component
{
    public enum FloorType
    {
        Grass,
        Sand,
        Stone,
    }

    /// <summary>The root of the map's visuals, which <see cref="GameCamera.stretch"/> scales or mirrors.</summary>
    public required Node root;
    public FloorType floorType = FloorType.Grass;

    /// <summary>Sorted by name. Saves and seeded games depend on the order.</summary>
    public List<ZoneController> zones = [];

    /// <summary>The position of the light, away from which aircraft cast their shadows.</summary>
    public Vector2 lightPosition = new(-960, 540);
    public required Lattice lattice;

    /// <summary>The sheet whose rows fill the zones.</summary>
    public string mapdata = "Map 1 - zone data.xlsx$world_5";
    public Vector2 worldsize;
    public SoundClip? bgm;

    /// <summary>Compares two zones by name: negative if the first one comes before the second.</summary>
    public static int AreZonesSorted(ZoneController a, ZoneController b) =>
        string.Compare(a.Node.Name, b.Node.Name, StringComparison.OrdinalIgnoreCase);

    protected override void WhenStarted()
    {
        var misplaced = zones.Zip(zones.Skip(1)).Where(pair => AreZonesSorted(pair.First, pair.Second) >= 0).ToList();
        foreach (var (first, second) in misplaced)
            Log.Error(
                "Zones '{0}' and '{1}' in scene '{2}' are not hooked-up by alphabet ordering. This will desync Weekly Challenge mode. There's a button on WorldMeta which will fix it.",
                first.Node.Name,
                second.Node.Name,
                Scenes.RootOf(Node).Name
            );
        if (misplaced.Count == 0)
            return;
        Log.Error(
            "Automaticaly sorting zones because they are not sorted. There's a button on WorldMeta which will fix it in the scene."
        );
        zones = [.. zones.Order(Comparer<ZoneController>.Create(AreZonesSorted))];
    }
}
