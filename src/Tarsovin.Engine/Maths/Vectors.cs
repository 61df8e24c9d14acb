namespace Tarsovin.Engine;

/// <summary>What the game needs of vectors beyond System.Numerics.</summary>
public static class Vectors
{
    const float ShortestDirection = 1e-5f;

    extension(Vector2 v)
    {
        /// <summary>A vector too short to have a direction gives zero.</summary>
        public Vector2 Normalized() => v.Length() is var length and > ShortestDirection ? v / length : Vector2.Zero;

        public Vector2 WithX(float x) => new(x, v.Y);

        public Vector2 WithY(float y) => new(v.X, y);

        public Vector3 ToVector3(float z = 0) => new(v, z);

        /// <summary>A quarter turn anticlockwise.</summary>
        public Vector2 Perpendicular() => new(-v.Y, v.X);

        public float AngleDegrees() => MathF.Atan2(v.Y, v.X) * Maths.Rad2Deg;

        public Vector2 Rotated(float degrees) =>
            Vector2.Transform(v, Matrix3x2.CreateRotation(degrees * Maths.Deg2Rad));

        /// <summary>Equal but for rounding.</summary>
        public bool IsNear(Vector2 other) => Vector2.DistanceSquared(v, other) < 1e-10f;

        public bool IsFinite() => float.IsFinite(v.X) && float.IsFinite(v.Y);
    }

    extension(Vector3 v)
    {
        /// <summary>A vector too short to have a direction gives zero.</summary>
        public Vector3 Normalized() => v.Length() is var length and > ShortestDirection ? v / length : Vector3.Zero;

        public Vector2 XY() => new(v.X, v.Y);

        public Vector3 WithX(float x) => new(x, v.Y, v.Z);

        public Vector3 WithY(float y) => new(v.X, y, v.Z);

        public Vector3 WithZ(float z) => new(v.X, v.Y, z);

        /// <summary>Equal but for rounding.</summary>
        public bool IsNear(Vector3 other) => Vector3.DistanceSquared(v, other) < 1e-10f;

        public bool IsFinite() => v.XY().IsFinite() && float.IsFinite(v.Z);

        public Vector3 MovedTowards(Vector3 target, float maxStep) =>
            Vector3.Distance(v, target) <= maxStep ? target : v + (target - v).Normalized() * maxStep;
    }
}
