namespace Tarsovin.Engine;

/// <summary>Extension methods for the vectors of System.Numerics.</summary>
public static class Vectors
{
    const float MinDirectionLength = 1e-5f;

    extension(Vector2 v)
    {
        /// <summary>The vector with length 1; zero if it is too short to have a direction.</summary>
        public Vector2 Normalized() => v.Length() is var length and > MinDirectionLength ? v / length : Vector2.Zero;

        public Vector2 WithX(float x) => new(x, v.Y);

        public Vector2 WithY(float y) => new(v.X, y);

        public Vector3 ToVector3(float z = 0) => new(v, z);

        /// <summary>The vector turned by 90 degrees anticlockwise.</summary>
        public Vector2 Perpendicular() => new(-v.Y, v.X);

        public float AngleDegrees() => MathF.Atan2(v.Y, v.X) * Maths.Rad2Deg;

        public Vector2 Rotated(float degrees) =>
            Vector2.Transform(v, Matrix3x2.CreateRotation(degrees * Maths.Deg2Rad));

        /// <summary>Whether the vectors are equal except for rounding errors.</summary>
        public bool IsNear(Vector2 other) => Vector2.DistanceSquared(v, other) < 1e-10f;

        public bool IsFinite() => float.IsFinite(v.X) && float.IsFinite(v.Y);
    }

    extension(Vector3 v)
    {
        /// <summary>The vector with length 1; zero if it is too short to have a direction.</summary>
        public Vector3 Normalized() => v.Length() is var length and > MinDirectionLength ? v / length : Vector3.Zero;

        public Vector2 XY() => new(v.X, v.Y);

        public Vector3 WithX(float x) => new(x, v.Y, v.Z);

        public Vector3 WithY(float y) => new(v.X, y, v.Z);

        public Vector3 WithZ(float z) => new(v.X, v.Y, z);

        /// <summary>Whether the vectors are equal except for rounding errors.</summary>
        public bool IsNear(Vector3 other) => Vector3.DistanceSquared(v, other) < 1e-10f;

        public bool IsFinite() => v.XY().IsFinite() && float.IsFinite(v.Z);

        public Vector3 MovedTowards(Vector3 target, float maxStep) =>
            Vector3.Distance(v, target) <= maxStep ? target : v + (target - v).Normalized() * maxStep;
    }
}
