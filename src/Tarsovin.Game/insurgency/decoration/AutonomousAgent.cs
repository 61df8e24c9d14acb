namespace vantor.game;

/// <summary>An agent that walks along a given route, and otherwise wanders in its zone.</summary>
public class AutonomousAgent : IAgent
{
    /// <summary>Seconds. With longer steps, the steering would overshoot.</summary>
    const float MaxStep = 1f / 30;

    /// <summary>
    /// Scenery sets a random source of its own, so that it does not change the game's sequence of random numbers.
    /// </summary>
    protected Rand RandomSource { get; init; } = Rand.Default;

    bool IsOnPath => point < map.Count - 1;

    public virtual void FollowPath(PathRoute<Hex> path, bool loopPath)
    {
        map = path;
        point = 0;
        loop = loopPath;
        speed = RandomSource.RandomFloat(minTravelSpeed, maxTravelSpeed);
        offset = RandomSource.RandomFloat(minOffset, maxOffset);
        // With an offset of 0, the agent would not look ahead, and so not steer.
        if (offset == 0)
            offset = 1;
    }

    /// <summary>Heads for a random cell of the zone, at a random speed.</summary>
    public void GetRandomDirection()
    {
        if (currentZone == null)
            return;
        speed = RandomSource.RandomFloat(minIdleSpeed, maxIdleSpeed);
        destGoal = currentZone.hexes[RandomSource.RandomInt(0, currentZone.hexes.Length)].position;
        direction = (destGoal - Node.WorldPosition.XY()).Normalized();
    }

    protected override void EachFrame()
    {
        if (IsOnPath)
            Travel(Simulator.deltaTime);
        else if (currentZone != null)
            Wander(Simulator.deltaTime);
    }

    void Travel(float frameTime)
    {
        int steps = Maths.CeilToInt(frameTime / MaxStep);
        for (int i = 0; i < steps; i++)
        {
            Follow();
            Advance(frameTime / steps);
            if (IsOnPath)
                continue;
            ReachedEndOfPath(map.waypoints[^1].hex);
            GetRandomDirection();
            return;
        }
    }

    void Wander(float frameTime)
    {
        float before = Vector2.DistanceSquared(Node.WorldPosition.XY(), destGoal);
        Advance(frameTime);
        float after = Vector2.DistanceSquared(Node.WorldPosition.XY(), destGoal);
        if (after < detectionRadius * detectionRadius || after > before)
            GetRandomDirection();
    }

    void Follow()
    {
        var here = Node.WorldPosition.XY();
        var leg = RouteLeg.RestOf(map, point, here);
        if (leg.IsAtItsEnd)
            point++;
        if (offset == 0)
            return;

        var target = leg.LookAhead(point + 2, 2 * MathF.Abs(offset), sideways: offset);
        direction = Vector2.Lerp(direction, (target - here).Normalized(), 0.2f).Normalized();
        if (leg.IsLeftBehind(here, target))
            point++;
    }

    void Advance(float seconds) => Node.WorldPosition += (direction * speed * seconds).ToVector3(0);
}
