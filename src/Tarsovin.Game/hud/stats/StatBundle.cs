namespace vantor.engine;

/// <summary>The data of one row in the list of statistics, including its height.</summary>
public class StatBundle(string title, StatBundle.StatValue? stat, StatBundle.Type type)
{
    public readonly string statTitle = title;
    public readonly StatValue? stat = stat;
    public readonly Type bundleType = type;

    public StatBundle(string title, Type type)
        : this(title, null, type) { }

    public delegate string StatValue();

    public enum Type
    {
        Standard,
        GovernorGrid,
        PerkGrid,
        StaffGrid,
        Map,
    }

    public string value => stat?.Invoke() ?? "";

    public virtual float GetCellViewSize()
    {
        Log.Error("No GetCellViewSize method provided for {0}", statTitle);
        return 0;
    }
}

/// <summary>A title and a value.</summary>
public class SimpleStatBundle(string title, StatBundle.StatValue? stat, float templateHeight, StatBundle.Type type)
    : StatBundle(title, stat, type)
{
    public readonly float templateHeight = templateHeight;

    public override float GetCellViewSize() => templateHeight;
}

/// <summary>The row of a map, which can be expanded to show more rows.</summary>
public class MapStatBundle(
    string title,
    Launcher map,
    float collapsedHeight,
    StatBundle[] statBundles,
    StatBundle.Type type
) : StatBundle(title, type)
{
    public readonly Launcher map = map;
    public readonly StatBundle[] statBundles = statBundles;
    public bool expanded;

    /// <summary>The height when collapsed, and when expanded.</summary>
    public readonly float[] cachedHeight = [collapsedHeight, 0];

    public void CacheExpandedHeight(float height) => cachedHeight[1] = height;

    public override float GetCellViewSize() => cachedHeight[expanded ? 1 : 0];
}
