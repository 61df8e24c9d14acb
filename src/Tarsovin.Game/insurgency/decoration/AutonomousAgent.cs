namespace vantor.game;

/// <summary>An agent that walks the route it is given, and wanders in its zone when it has none.</summary>
public class AutonomousAgent : IAgent
{
    /// <summary>Steering is only stable in steps this short, in seconds.</summary>
    const float LongestStep = 1f / 30;

    /// <summary>Scenery brings its own, so that it leaves the game's draws alone.</summary>
    protected Rand Dice { get; init; } = Rand.Default;

    bool IsOnPath => point < map.Count - 1;

    public virtual void FollowPath(PathRoute<Hex> path, bool loopPath)
    {
        map = path;
        point = 0;
        loop = loopPath;
        speed = Dice.RandomFloat(minTravelSpeed, maxTravelSpeed);
        offset = Dice.RandomFloat(minOffset, maxOffset);
        if (offset == 0)
            offset = 1;
    }

    public void GetRandomDirection()
    {
        if (currentZone == null)
            return;
        speed = Dice.RandomFloat(minIdleSpeed, maxIdleSpeed);
        destGoal = currentZone.hexes[Dice.RandomInt(0, currentZone.hexes.Length)].position;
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
        int steps = Maths.CeilToInt(frameTime / LongestStep);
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
        var leg = RouteLeg.Nearest(map, point, here);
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
