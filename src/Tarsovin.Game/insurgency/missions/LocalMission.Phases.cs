namespace vantor.game;

public partial class LocalMission
{
    public delegate Mission.Outcome PhaseAction(
        MissionController controller,
        WorldSimulation global,
        WorldController world
    );

    /// <summary>A phase and its name.</summary>
    public record Bundle(string name, PhaseAction action);

    /// <summary>The remaining turns of preparation.</summary>
    public int prep_time { get; set; }

    public void AddPhase(string name, PhaseAction action) => phases.Add(new Bundle(name, action));

    public void AddPhase(string name, Func<Mission.Outcome> action) => AddPhase(name, (_, _, _) => action());

    /// <summary>Adds a phase that lasts this number of turns, plus one.</summary>
    public void Prepare(int turns)
    {
        prep_time = turns;
        AddPhase("prepare", () => prep_time-- < 1 ? Mission.Outcome.Next : Mission.Outcome.Again);
    }

    public void AwaitArrival() =>
        AddPhase("awaiting-arrival", () => NumDots() < 1 ? Mission.Outcome.Next : Mission.Outcome.Again);

    /// <summary>Adds the last phase.</summary>
    public void MissionCompleted() =>
        AddPhase(
            "completed",
            () =>
            {
                journeys.Clear();
                return Mission.Outcome.Next;
            }
        );

    public void MinPersons(int least) =>
        AddPhase(
            "min-persons",
            () =>
            {
                if (NumPersons() < least)
                    GiveUp(Mission.AbortReason.Unknown);
                return Mission.Outcome.NextAgain;
            }
        );

    /// <summary>
    /// Adds a phase that sends insurgents to the destination: as many as <paramref name="amount"/> returns for it, or
    /// all if there are fewer.
    /// </summary>
    public void MoveToDestination(
        Func<ZoneController, int> amount,
        Journey.Intent intent,
        bool considerHexesOutsideZone
    ) =>
        AddPhase(
            "MoveToDestination",
            () =>
            {
                // Some may have been killed or surrendered since the phase was added.
                if (
                    destination is { } target
                    && Math.Min(amount(target), zone.simulation.rebel_rebel) is > 0 and var strength
                )
                    Send(target, strength, intent, considerHexesOutsideZone);
                return Mission.Outcome.NextAgain;
            }
        );

    /// <summary>Adds a phase that sends a random share of the zone's insurgents.</summary>
    public void MoveToDestination(float min, float max, Journey.Intent intent) =>
        MoveToDestination(
            _ => Maths.CeilToInt(Rand.Float(min, max) * zone.simulation.rebel_rebel),
            intent,
            considerHexesOutsideZone: false
        );

    /// <summary>
    /// Adds a phase that sends this number of insurgents to the destination. If that is already known and a tunnel
    /// leads there, moves them immediately instead.
    /// </summary>
    public void MoveToDestination(int amount, Journey.Intent intent, bool considerHexesOutsideZone)
    {
        if (destination == null || !HasTunnelTo(destination))
        {
            MoveToDestination(_ => amount, intent, considerHexesOutsideZone);
            return;
        }
        world.dotsystem.MoveThroughTunnel(zone, destination, amount, DotSystem.rebel_pop);
        if (world.simulation.IsVersus)
            world.achievements.TryUnlock(
                Scenes.Find<SteamLobbyManager>() is not { isFriendsOnly: true },
                Achievement.escape_hatch
            );
    }

    protected bool HasTunnelTo(ZoneController other) => zone.HasTunnel && other.HasTunnel;

    protected void GiveUp(Mission.AbortReason reason)
    {
        DropAllDots();
        Abort(reason);
    }

    /// <summary>
    /// All zones. With rebel_forts_attack_focus, only the neighbours with a fort that can be reached, if there are any.
    /// </summary>
    protected IReadOnlyList<ZoneController> TargetCandidates()
    {
        var global = world.simulation;
        if (!global.rebel_forts_attack_focus)
            return world.zones;
        var forts = zone
            .neighbours.Where(next => next.zone.simulation.has_fort)
            .Where(next => next.IsConnected || global.rebels_can_attack_across_water)
            .Select(next => next.zone)
            .ToList();
        return forts.Count > 0 ? forts : world.zones;
    }

    protected bool LiesAcrossWater(ZoneController other) => zone.FindNeighbour(other) is { weight: <= 0 };

    void Send(ZoneController target, int amount, Journey.Intent intent, bool considerHexesOutsideZone)
    {
        if (HasTunnelTo(target))
            world.dotsystem.MoveThroughTunnel(zone, target, amount, DotSystem.rebel_pop);
        else
            journeys.Add(
                world.dotsystem.Move(zone, target, amount, DotSystem.rebel_pop, intent, considerHexesOutsideZone)
            );
    }
}
