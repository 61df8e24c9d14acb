using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>One file of the game's code, to be searched for the names of things that must exist.</summary>
public sealed partial class GameSource(string name, string code)
{
    readonly string text = Token().Replace(code, token => token.Value.StartsWith("//") ? "" : token.Value);

    public static IReadOnlyList<GameSource> All => field ??= [.. Read()];

    public string Name => name;

    /// <summary>Every plain string in it. Interpolated ones are left out, since only a run can say what they name.</summary>
    public IEnumerable<string> Literals() => Token().Matches(text).Select(Plain).OfType<string>();

    /// <summary>
    /// The strings given as one argument of every call that the pattern finds, both arms of a choice among them.
    /// Those inside a further call, or joined to something else, are not the argument itself and are left out.
    /// </summary>
    public IEnumerable<string> Arguments(string callPattern, int index)
    {
        foreach (Match call in Regex.Matches(text, $@"\b{callPattern}\("))
        {
            var (depth, argument, isJoined) = (0, 0, false);
            List<string> found = [];
            for (var token = Token().Match(text, call.Index + call.Length); token.Success; token = token.NextMatch())
            {
                var mark = token.ValueSpan[0];
                depth +=
                    "([{".Contains(mark) ? 1
                    : ")]}".Contains(mark) ? -1
                    : 0;
                argument += depth == 0 && mark == ',' ? 1 : 0;
                if (depth < 0 || argument > index)
                    break;
                if (depth > 0 || argument < index)
                    continue;
                isJoined |= mark == '+';
                if (Plain(token) is { } literal)
                    found.Add(literal);
            }
            foreach (var literal in isJoined ? [] : found)
                yield return literal;
        }
    }

    static string? Plain(Match token) => token.Value is ['"', _, .., '"'] ? token.Value[1..^1] : null;

    static IEnumerable<GameSource> Read()
    {
        var root = Path.GetFullPath(AssetFolder.File("../src"));
        return from file in Directory.GetFiles(root, "*.cs", SearchOption.AllDirectories).Order()
            let relative = Path.GetRelativePath(root, file).Replace('\\', '/')
            where !relative.StartsWith("Tarsovin.Engine") && !relative.Contains("/obj/")
            select new GameSource(relative, File.ReadAllText(file));
    }

    [GeneratedRegex("""//.*|'(\\.|[^'\\])'|\$"(\{[^{}\n]*\}|\\.|[^"\\\n])*"|"(\\.|[^"\\\n])*"|[()\[\]{},+]""")]
    private static partial Regex Token();
}
