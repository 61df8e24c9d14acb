namespace Tarsovin.Online.Tests;

/// <summary>One real hub for all the tests of a class.</summary>
public sealed class LocalHubFixture : IDisposable
{
    public LocalHub Hub { get; } = new();

    public void Dispose() => Hub.Dispose();
}
