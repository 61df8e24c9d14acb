namespace vantor.game;

/// <summary>The circle of the map that a badge, a model or a sign covers.</summary>
public readonly record struct CoveredCircle(Vector2 Spot, float Radius)
{
    // Separates two things at the same point sideways. If they moved apart vertically, the camera's tilt would make
    // them overlap again.
    static readonly Vector2 Bias = new(-4, 2);

    /// <summary>This circle, moved just far enough not to overlap the other.</summary>
    public CoveredCircle ClearOf(CoveredCircle other)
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
