/*
 * Gives rows of governors, staff and perks a height that follows from the number of their entries.
 * Each subclass keeps its list and reports the length through Count, which the base class turns
 * into whole lines of the grid.
 */
namespace vantor.engine;

/// <summary>
/// A row with a grid of icons, in the list of statistics. Each line of the grid is <see cref="cellSize"/> high.
/// </summary>
public abstract class GridStatBundle(string title, float cellSize, float columns, StatBundle.Type type)
    : StatBundle(title, type)
{
    public readonly float cellSize = cellSize;
    public readonly float columns = columns;

    protected abstract int Count { get; }

    /// <summary>
    /// A partly filled line takes its full height: 7 entries in 3 columns of size 40 need 3 lines,
    /// so 120. An empty list gives 0. Count is read on each call, so the height follows later
    /// changes to the list. The number of columns must not be 0.
    /// </summary>
    public override float GetCellViewSize() => cellSize * MathF.Ceiling(Count / columns);
}

public class GovernorStatBundle(
    string title,
    List<Partner> governors,
    float cellSize,
    float columns,
    bool isCampaign,
    Launcher? launcher,
    StatBundle.Type type
) : GridStatBundle(title, cellSize, columns, type)
{
    public readonly List<Partner> governors = governors;
    public readonly bool isCampaign = isCampaign;
    public readonly Launcher? launcher = launcher;

    protected override int Count => governors.Count;
}

public class StaffStatBundle(
    string title,
    List<Staff> staff,
    float cellSize,
    float columns,
    bool showLocked,
    StatBundle.Type type
) : GridStatBundle(title, cellSize, columns, type)
{
    public readonly List<Staff> staff = staff;
    public readonly bool showLocked = showLocked;

    protected override int Count => staff.Count;
}

public class PerkStatBundle(
    string title,
    List<Perk?> perks,
    float cellSize,
    float columns,
    PerkIconProcessor iconProcessor,
    StatBundle.Type type
) : GridStatBundle(title, cellSize, columns, type)
{
    public readonly List<Perk?> perks = perks;
    public readonly PerkIconProcessor iconProcessor = iconProcessor;

    /// <summary>
    /// Null entries count too, so each takes up a cell.
    /// </summary>
    protected override int Count => perks.Count;
}
