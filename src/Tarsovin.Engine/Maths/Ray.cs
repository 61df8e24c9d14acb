namespace Tarsovin.Engine;

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>The point where the ray crosses the plane with this z; null if it never does.</summary>
    public Vector3? AtDepth(float z) =>
        (z - Origin.Z) / Direction.Z is var distance && float.IsFinite(distance) && distance >= 0 ? At(distance) : null;
}
