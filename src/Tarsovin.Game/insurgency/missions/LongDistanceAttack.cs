/*
 * Defines a kind of mission that only forcing can start, since CanBegin refuses every time, and
 * whose running form counts down turns and then completes.
 */
namespace vantor.game;

/// <summary>A mission of the dam map. It never starts on its own and, if forced, only waits.</summary>
public class LongDistanceAttack : Mission
{
    public LongDistanceAttack(int index, string ident)
        : base(index, ident, "movement")
    {
        delay_between_starting = 12;
        max_active = 10000000;
    }

    public override bool CanBegin(WorldController world) => false;

    public override float UrgeToBegin(WorldController world, ZoneController zone) => 0;

    public override List<LocalMission> CreateLocalMissions(
        MissionController controller,
        WorldController world,
        ZoneController zone,
        bool wasForced
    ) => [new LocalLongDistanceAttack(controller, this, zone)];

    public class LocalLongDistanceAttack : LocalMission
    {
        public LocalLongDistanceAttack(MissionController controller, Mission mission, ZoneController zone)
            : base(controller, mission, zone)
        {
            DebugTextColor(Colors.Hotpink);
            // Eight steps count 8 down to 0, the ninth ends this phase, and the tenth runs the
            // completing one, unless police, soldiers or an airstrike halt the mission sooner.
            Prepare(8);
            MissionCompleted();
        }
    }
}
