using System.Runtime.CompilerServices;

namespace Tarsovin.Engine;

/// <summary>
/// For a link that only a later phase can give: <c>get => field ?? throw Unset.Link();</c>. A token's own parts hang on
/// the token, and the parts of a game are built in turn, so neither can be there from the start. Whatever can is
/// <c>required</c>, or a constructor's parameter.
/// </summary>
public static class Unset
{
    public static InvalidOperationException Link([CallerMemberName] string name = "") =>
        new($"'{name}' was used before it was set up.");
}
