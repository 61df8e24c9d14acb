namespace Tarsovin.Game.Tests;

/// <summary>While it lives, the system can share, and what is shared is kept here.</summary>
sealed class Phone : NativeTools.IPlugin, IDisposable
{
    public readonly List<(string way, string words)> Shares = [];

    public Phone() => NativeTools.LoadPlugin = _ => this;

    public object? CallStatic(string method, params object[] arguments)
    {
        if (method.StartsWith("Share"))
            Shares.Add((method, string.Join(' ', arguments)));
        return null;
    }

    public void Dispose() => NativeTools.LoadPlugin = null;
}
