using System.Runtime.CompilerServices;

namespace Tarsovin.Engine;

/// <summary>For links that a set-up phase fills in: <c>get => field ?? throw Unset.Link();</c></summary>
public static class Unset
{
    public static InvalidOperationException Link([CallerMemberName] string name = "") =>
        new($"'{name}' was used before it was set up.");
}
