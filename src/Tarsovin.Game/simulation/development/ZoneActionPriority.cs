using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>
/// One zone's need in one sector of development. A zone's active priority is the concern that its people raise.
/// </summary>
public class ZoneActionPriority(ZoneActionPriorityType type, string name, string icon, string onIcon) : Serializable
{
    public readonly ZoneActionPriorityType type = type;

    /// <summary>In English: it is translated where it is shown, which may be on the other player's screen.</summary>
    public readonly string name = name;
    public readonly string icon = icon;
    public readonly string onIcon = onIcon;

    /// <summary>How much the zone needs. Below 1 the sector never becomes its concern.</summary>
    public float target;

    /// <summary>The basis of the zones' targets. Only one zone, chosen at random, stores it.</summary>
    public float map_wide_target;

    /// <summary>How much completed projects have delivered.</summary>
    public float actual;
    public int compulsory_need;
    public int min_need;
    public float max_need;
    public int bonus_need;
    public float active_priority_picking_odds = 1f;
    public float priority_impact_weighting = 2f;

    /// <summary>
    /// The sectors that can become a concern. Roads and security are only included with extra priorities, and never
    /// with <paramref name="bypassMegaBrutal"/>.
    /// </summary>
    public static List<ZoneActionPriorityType> GetZoneActionsList(WorldSimulation? global, bool bypassMegaBrutal)
    {
        bool withExtras = global is { extra_priorities: true } && !bypassMegaBrutal;
        return
        [
            .. Enum.GetValues<ZoneActionPriorityType>()
                .Where(type => type != ZoneActionPriorityType.None && (withExtras || !IsExtra(type))),
        ];
    }

    internal static bool IsExtra(ZoneActionPriorityType type) => type >= ZoneActionPriorityType.Minor_roads;

    public static bool operator ==(ZoneActionPriority priority, ZoneActionPriorityType type) => priority.type == type;

    public static bool operator !=(ZoneActionPriority priority, ZoneActionPriorityType type) => priority.type != type;

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => (int)type;

    public override string ToString() => type.ToString();

    public void Serialize(Context context, SerializationVersion version, Phase phase) =>
        context
            .Serialize(ref target)
            .Serialize(ref map_wide_target)
            .Serialize(ref actual)
            .Serialize(ref compulsory_need)
            .Serialize(ref min_need)
            .Serialize(ref max_need)
            .Serialize(ref bonus_need)
            .Serialize(ref active_priority_picking_odds)
            .Serialize(ref priority_impact_weighting);
}
