namespace vantor.game;

/// <summary>Something that wanders in a zone or follows a route of cells.</summary>
public abstract class IAgent : Component
{
    public Vector2 direction;

    /// <summary>Has no effect.</summary>
    public Vector2 destinationPos;

    /// <summary>The point that the agent wanders to.</summary>
    public Vector2 destGoal;

    /// <summary>The index of the last waypoint that the agent has reached.</summary>
    public int point;
    public float minTravelSpeed = 170;
    public float maxTravelSpeed = 180;
    public float minIdleSpeed = 5;
    public float maxIdleSpeed = 15;
    public float minOffset = -10;
    public float maxOffset = 10;

    /// <summary>Has no effect.</summary>
    public float slowDownRadius = 50;

    /// <summary>The distance at which a wandering goal counts as reached.</summary>
    public float detectionRadius = 7.5f;

    /// <summary>Has no effect.</summary>
    public bool loop;
    public PathRoute<Hex> map = new();

    /// <summary>If null, the agent does not wander.</summary>
    public ZoneController? currentZone;

    public float speed { get; set; }

    /// <summary>Has no effect.</summary>
    public float sight { get; set; }

    /// <summary>How far to the right of its route the agent keeps. Negative is to the left.</summary>
    public float offset { get; set; }

    public virtual void ReachedEndOfPath(Hex last) { }
}

/// <summary>How a vehicle or an animal moves and turns.</summary>
public record struct AgentProperties(float travelSpeed, float rotationSpeed, float startingAngle);
