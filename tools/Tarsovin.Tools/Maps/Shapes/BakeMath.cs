namespace Tarsovin.Tools;

/// <summary>Helpers of the map baker for interpolation, angles and random numbers.</summary>
static class BakeMath
{
    /// <summary>
    /// Rises smoothly from 0 at <paramref name="from"/> to 1 at <paramref name="to"/>, which may be the lower.
    /// </summary>
    public static float SmoothStep(float from, float to, float value)
    {
        float t = Maths.Clamp01((value - from) / (to - from));
        return t * t * (3 - 2 * t);
    }

    public static Vector2 Heading(float radians) => new(MathF.Cos(radians), MathF.Sin(radians));

    public static Vector2 LeftOf(Vector2 direction) => new(-direction.Y, direction.X);

    public static float Between(this Random random, float low, float high) => low + (high - low) * random.NextSingle();

    public static T OneOf<T>(this Random random, T[] choices) => choices[random.Next(choices.Length)];

    public static Vector2 Within(this Random random, float radius) =>
        Heading(random.Between(0, MathF.Tau)) * radius * MathF.Sqrt(random.NextSingle());
}
