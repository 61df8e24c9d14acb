namespace Tarsovin.Online.Tests;

/// <summary>A real hub that is shared by all tests of a class.</summary>
public sealed class LocalHubFixture : IDisposable
{
    public LocalHub Hub { get; } = new();

    public void Dispose() => Hub.Dispose();
}
