namespace Tarsovin.Foundation.Tests;

/// <summary>Starts a headless host for each test, and records the log instead of printing it.</summary>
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

    /// <summary>Saves one object, and loads the data into another one, which must read all of it.</summary>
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
