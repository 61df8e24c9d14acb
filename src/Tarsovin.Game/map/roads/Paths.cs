namespace vantor.game;

/// <summary>What can travel on one of the map's paths.</summary>
public enum PathingItems
{
    all,
    birds,
    hqHelicopter,
    goats,
}

/// <summary>A map's flight paths and trails.</summary>
public class Paths : Component
{
    public PathController[] paths = [];

    /// <summary>A random path that serves the item; empty when there is none.</summary>
    public Vector2[] GetPath(PathingItems item)
    {
        if (paths.Length == 0)
            return [];
        var pick = paths.FindRandom(path =>
            path.associatedItems.Contains(item) || path.associatedItems.Contains(PathingItems.all)
        );
        return pick?.path ?? [];
    }

    protected override void WhenStarted() => paths = [.. GetAllInChildren<PathController>()];
}
