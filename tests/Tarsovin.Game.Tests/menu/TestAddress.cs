namespace Tarsovin.Game.Tests;

/// <summary>Sets one of the outside services' addresses until it is disposed of.</summary>
public sealed class TestAddress : IDisposable
{
    readonly string variable;

    public TestAddress(string name, string value) =>
        Environment.SetEnvironmentVariable(variable = "TARSOVIN_" + name, value);

    public void Dispose() => Environment.SetEnvironmentVariable(variable, null);
}
