namespace Tarsovin.Foundation.Tests;

/// <summary>Returns the given fractions of each requested range, in order, instead of random numbers.</summary>
sealed class ScriptedRand(params float[] fractions) : IRand
{
    public int Draws { get; private set; }

    public override float RandomFloat(float min = 0, float max = 1) => min + (max - min) * fractions[Draws++];

    public override int RandomInt(int min, int max) => (int)RandomFloat(min, max);

    public override long RandomLong() => throw new NotSupportedException();

    public override void Seed(int seed) => throw new NotSupportedException();
}
