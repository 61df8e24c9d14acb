namespace Tarsovin.Game.Tests;

/// <summary>Sets the address of an online service until it is disposed.</summary>
public sealed class TestAddress : IDisposable
{
    readonly string variable;

    public TestAddress(string name, string value) =>
        Environment.SetEnvironmentVariable(variable = "TARSOVIN_" + name, value);

    public void Dispose() => Environment.SetEnvironmentVariable(variable, null);
}
