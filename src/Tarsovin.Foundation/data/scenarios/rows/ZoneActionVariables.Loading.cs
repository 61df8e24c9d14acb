/*
 * Completes a row with the values that are derived from other cells or need their own parsing.
 * CSVContainer.Load calls PostCSVLoad after it has set the row's fields, so the division sees the
 * numbers of the sheet. ParseCoreZoneCategory then replaces both core zone arrays, with an empty
 * one if there are no entries.
 */
namespace com.vantorstudios.foundation;

public partial class ZoneActionVariables
{
    public ZoneActionVariables() { }

    /// <summary>Makes a shallow copy: arrays are shared with the original.</summary>
    public ZoneActionVariables(ZoneActionVariables other) => Utils.CopyFields(other, this);

    public virtual void PostCSVLoad(CSVContainer csv, int row)
    {
        // Max keeps a time of 0 or less from dividing by zero or giving a negative rate: a cost of
        // 12 with a time of 0 gives 12.
        max_build_points = cost_to_build / Math.Max(1, minimum_time_to_do);
        ParseCoreZoneCategory(csv, row, nameof(core_zone_have_not), out core_zone_have_not);
        ParseCoreZoneCategory(csv, row, nameof(core_zone_have_either), out core_zone_have_either);
    }

    /// <summary>Skips an unknown type of zone, with a warning.</summary>
    public void ParseCoreZoneCategory(CSVContainer csv, int row, string column, out CoreZoneType[] kinds)
    {
        string[] entries = [];
        csv.TryParse(row, column, ref entries);

        List<CoreZoneType> parsed = [];
        foreach (var entry in entries)
        {
            // Enum.TryParse also accepts a number written as text, so IsDefined drops a number
            // that belongs to no member.
            if (Enum.TryParse(entry, ignoreCase: true, out CoreZoneType kind) && Enum.IsDefined(kind))
                parsed.Add(kind);
            else
                Log.Warning("Could not parse '{0}' into a CoreZoneType from column '{1}'", entry, column);
        }
        kinds = [.. parsed];
    }
}
