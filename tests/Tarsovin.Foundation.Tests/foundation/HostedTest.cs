namespace Tarsovin.Foundation.Tests;

/// <summary>Gives each test a fresh headless host, and keeps what reaches the console.</summary>
public abstract class HostedTest : IDisposable
{
    protected readonly HeadlessHost host = new();
    protected readonly List<string> lines = [];
    protected readonly List<string> errors = [];

    readonly Severity? printFrom = EngineLog.PrintFrom;

    protected HostedTest()
    {
        Log.tick = 0;
        EngineLog.PrintFrom = null;
        EngineLog.Written += Hear;
    }

    public virtual void Dispose()
    {
        EngineLog.Written -= Hear;
        EngineLog.PrintFrom = printFrom;
        host.Dispose();
    }

    /// <summary>Saves one object and loads the bytes into another, which must read them all.</summary>
    protected static T Reloaded<T>(Serializable saved, T into, SerializationVersion version = SerializationVersion.V39)
        where T : Serializable
    {
        var save = new SaveContext(version, false);
        save.Serialize(saved).Write(12345);
        using var load = new LoadContext(save);
        load.Serialize(into);
        Assert.Equal(12345, load.ReadInt());
        return into;
    }

    void Hear(Severity severity, string line)
    {
        lock (lines)
        {
            lines.Add(line);
            if (severity == Severity.Error)
                errors.Add(line);
        }
    }
}

/// <summary>A source that draws the given fractions of each range, in order.</summary>
sealed class ScriptedRand(params float[] fractions) : IRand
{
    public int Draws { get; private set; }

    public override float RandomFloat(float min = 0, float max = 1) => min + (max - min) * fractions[Draws++];

    public override int RandomInt(int min, int max) => (int)RandomFloat(min, max);

    public override long RandomLong() => throw new NotSupportedException();

    public override void Seed(int seed) => throw new NotSupportedException();
}
