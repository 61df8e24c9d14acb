/*
 * Saves and loads drones with the same calls in both directions, so their order is the format.
 * Serialize handles each drone's own record and, on loading, rebuilds the timer, path and angle
 * from the stored values. SerializeWatches handles a separate chapter for the whole list. OnLoad
 * then sets the world and the gunship's prefab name.
 */
namespace vantor.game;

public abstract partial class Drone
{
    const string WatchChapter = "DroneWatches";

    /// <summary>
    /// Saves or loads the values that are not part of the drones' records. Older saves do not have this chapter.
    /// </summary>
    public static void SerializeWatches(Context context, List<Drone> drones)
    {
        if (!context.OptionalChapter(WatchChapter, isNeeded: drones.Count > 0))
            return;
        // The loop stores nothing that identifies a drone, so on loading the list must hold the
        // same drones in the same order as when it was saved.
        foreach (var drone in drones)
        {
            context.Serialize(ref drone.has_set_surveillance);
            drone.SerializeExtraZones(context);
        }
    }

    public override void OnLoad(WorldController world)
    {
        base.OnLoad(world);
        this.world = world;
        // IsGunship reads world, so it can only be asked after the assignment above.
        if (IsGunship)
            prefabName = Utils.GetResourcePath(HelicopterTemplate);
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        int stateNumber = (int)state;
        // Updates elapsedTime.
        activeTimer.Elapsed();
        // Only the remaining turns are stored: a timer of 12 with 5 elapsed saves 7, and loading
        // starts a fresh timer of 7.
        float turnsLeft = activeTimer.time - activeTimer.elapsedTime;
        var (spot, scale) = (Spot, Node.Scale);

        context.Serialize(ref currentScale);
        context.Serialize(ref pathPoints);
        context.Serialize(ref b);
        context.Serialize(ref pathIndex);
        context.Serialize(ref perma_drone);
        context.Serialize(ref force_home);
        context.Serialize(ref speed);
        context.Serialize(ref stateNumber);
        world.SerializePoint(context, ref destination);
        context.Serialize(ref direction);
        context.Serialize(ref turnsLeft);
        world.SerializePoint(context, ref spot);
        context.Serialize(ref scale);
        // Only version 13 has these in the record.
        if (version == SerializationVersion.V13)
            SerializeExtraZones(context);
        if (phase == Phase.Saving)
            return;

        Node.Scale = scale;
        state = (State)stateNumber;
        Spot = spot;
        activeTimer = new Timer(turnsLeft, TimerType.GameTurns, autostart: true);
        // The curve's points are not saved. They are computed again from currentScale, pathPoints
        // and b, which must therefore be loaded first.
        PlanPath();
        Node.Angle = Utils.SetFacing(direction, startingAngle);
    }

    void SerializeExtraZones(Context context)
    {
        // On loading, the array takes the saved length before the loop fills it. On saving, the
        // length stays the same and the resize changes nothing.
        Array.Resize(ref neighbouringZones, context.SerializeCount(neighbouringZones.Length, sizeof(int)));
        for (int i = 0; i < neighbouringZones.Length; i++)
            context.Serialize(ref neighbouringZones[i]);
    }
}
