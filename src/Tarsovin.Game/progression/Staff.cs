/*
 * Holds the data of one adviser and the lookups over the whole set. The lookups go through
 * Categories, either directly or by way of All, so they see just the advisers listed there. Usage
 * counts are not kept in the object but in the cloud settings.
 */
namespace vantor.game;

/// <summary>An adviser. Their effects are in the code of the rules that they change.</summary>
public partial class Staff(int ordinal, Unlockable unlockable, string name, string description, string image)
    : DynBitSet.IOrdinal
{
    /// <summary>The adviser's bit in every set of advisers.</summary>
    public readonly int ordinal = ordinal;
    public readonly Unlockable unlockable = unlockable;
    public readonly string name = Locale.StaffName(name);
    public readonly string description = Locale.StaffDescription(description);
    public readonly string image = image;

    /// <summary>Sorted by category, not by ordinal.</summary>
    public static IEnumerable<Staff> All => Categories.SelectMany(category => category);

    /// <summary>The number of unlocked advisers in each category.</summary>
    public static int[] Progress =>
        Array.ConvertAll(Categories, category => category.Count(it => UnlockManager.IsAvailable(it.unlockable)));

    /// <summary>
    /// The record's key contains the ordinal, not the name: Police Chief, with ordinal 7, uses
    /// "staff_7_started".
    /// </summary>
    public int gamesStarted
    {
        get => App.sharedSettings.cloud.GetInt($"staff_{ordinal}_started");
        set => App.sharedSettings.cloud.SetInt($"staff_{ordinal}_started", value);
    }

    public static int Count() => All.Count();

    /// <summary>
    /// Returns null for an unknown ordinal, so callers must filter the result, as
    /// PostGameExhaustionUpdate does with OfType.
    /// </summary>
    public static Staff? FindByOrdinal(int ordinal)
    {
        var found = All.FirstOrDefault(adviser => adviser.ordinal == ordinal);
        if (found == null)
            Log.Warning("Cannot find staff member with ordinal '{0}'", ordinal);
        return found;
    }

    public static int FindCategory(Staff adviser)
    {
        int index = Array.FindIndex(Categories, category => category.Contains(adviser));
        if (index < 0)
            Log.Error("Cannot determine category for staff member '{0}'", adviser.name);
        // Turns the -1 of a failed search into 0, so that callers can use the result as an index.
        return Math.Max(index, 0);
    }

    public static Color GetColor(Staff adviser)
    {
        int category = FindCategory(adviser);
        // Guards against a category without a colour: with six colours, index 6 would get the
        // first one.
        if (category < Colors.Length)
            return Colors[category];
        Log.Warning(
            "Could not get colour for staff member '{0}', category {1} is out of range!",
            adviser.name,
            category
        );
        return Colors[0];
    }

    /// <summary>
    /// The sort is stable, so equal counts keep the order of Categories. First would throw on an
    /// empty category.
    /// </summary>
    public static List<Staff> MostUsedStaffPerCategory() =>
        [.. Categories.Select(category => category.OrderByDescending(adviser => adviser.gamesStarted).First())];

    public int GetOrdinal() => ordinal;

    public override string ToString() => name;
}
