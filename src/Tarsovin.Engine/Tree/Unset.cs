using System.Runtime.CompilerServices;

namespace Tarsovin.Engine;

/// <summary>
/// For a reference that cannot be set in the constructor, because the other object is created later:
/// <c>get => field ?? throw Unset.Link();</c>. Prefer <c>required</c> or a constructor parameter where possible.
/// </summary>
public static class Unset
{
    public static InvalidOperationException Link([CallerMemberName] string name = "") =>
        new($"'{name}' was used before it was set up.");
}
