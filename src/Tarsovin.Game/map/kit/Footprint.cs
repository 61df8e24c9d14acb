namespace vantor.game;

/// <summary>The circle of the map that a badge, a model or a sign covers.</summary>
public readonly record struct Footprint(Vector2 Spot, float Radius)
{
    // Two things on the very same spot part sideways, where the camera's tilt does not bring them together again.
    static readonly Vector2 Bias = new(-4, 2);

    /// <summary>This one, moved no further than it takes to be clear of another.</summary>
    public Footprint ClearOf(Footprint other)
    {
        var away = Spot - other.Spot;
        float room = Radius + other.Radius;
        return away.LengthSquared() < room * room
            ? this with
            {
                Spot = other.Spot + room * (away + Bias).Normalized(),
            }
            : this;
    }
}
