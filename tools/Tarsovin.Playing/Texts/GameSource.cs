using System.Text.RegularExpressions;

namespace Tarsovin.Playing;

/// <summary>A source file of the game, in which the checks search for names of things that must exist.</summary>
public sealed partial class GameSource(string name, string code)
{
    readonly string withoutComments = Token().Replace(code, token => token.Value.StartsWith("//") ? "" : token.Value);

    public static IReadOnlyList<GameSource> All => field ??= [.. Read()];

    public string Name => name;
    public string Code => code;

    /// <summary>
    /// Every plain string in it. Interpolated ones are left out, since only a run can say what they name.
    /// </summary>
    public IEnumerable<string> Literals() => LiteralsIn(withoutComments);

    public IEnumerable<string> Matches([StringSyntax("Regex")] string pattern) =>
        Regex.Matches(withoutComments, pattern).Select(match => match.Value);

    /// <summary>
    /// The strings that are passed as the argument at this index to the calls that match the pattern, including both
    /// branches of a conditional. Strings that are only a part of the argument are left out.
    /// </summary>
    public IEnumerable<string> Arguments(string callPattern, int index) =>
        ArgumentCode(callPattern, index).SelectMany(argument => Outermost(argument, 0).Select(Plain).OfType<string>());

    /// <summary>
    /// Like <see cref="Arguments"/>, but also through lists, <c>nameof</c>, and this file's constants and tables.
    /// Without an index, finds the names in all arguments.
    /// </summary>
    public IEnumerable<string> NamesPassedTo(string callPattern, int? index) =>
        ArgumentCode(callPattern, index).SelectMany(NamesIn);

    /// <summary>The strings in the constants and tables whose own names match.</summary>
    public IEnumerable<string> NamesHeldBy(string namePattern) =>
        Matches($@"(const string|override string|readonly string\[\]) ({namePattern}) =[^;]*;").SelectMany(LiteralsIn);

    public IEnumerable<string> NamesComparedWith(string memberPattern) =>
        Matches($@"\b{memberPattern} (==|!=|is) ""[^""]*""( or ""[^""]*"")*").SelectMany(LiteralsIn);

    /// <summary>
    /// The strings in a piece of code, and in the constants and tables of this file that it names. If the code is only
    /// a <c>nameof</c>, the name in it.
    /// </summary>
    public IEnumerable<string> NamesIn(string snippet)
    {
        if (Regex.Match(snippet, @"^\s*nameof\((\w+)\)\s*$") is { Success: true } member)
            return [member.Groups[1].Value];
        var identifiers = Regex.Matches(Token().Replace(snippet, " "), @"\b[A-Za-z]\w+\b");
        return LiteralsIn(snippet).Concat(identifiers.SelectMany(identifier => NamesHeldBy(identifier.Value)));
    }

    // Arguments that are joined together from several parts are left out.
    IEnumerable<string> ArgumentCode(string callPattern, int? index)
    {
        foreach (Match call in Regex.Matches(withoutComments, $@"\b({callPattern})\("))
        {
            var (start, argument, isJoined) = (call.Index + call.Length, 0, false);
            foreach (var token in Outermost(withoutComments, start))
            {
                isJoined |= token.Value == "+";
                if (token.Value is not ("," or ")"))
                    continue;
                if (!isJoined && argument == (index ?? argument))
                    yield return withoutComments[start..token.Index];
                start = token.Index + 1;
                argument++;
                isJoined = false;
            }
        }
    }

    // The tokens outside all brackets. If the start is itself inside a bracket, the last token is the one that closes
    // it.
    static IEnumerable<Match> Outermost(string code, int start)
    {
        int depth = 0;
        for (var token = Token().Match(code, start); token.Success && depth >= 0; token = token.NextMatch())
        {
            if (depth == 0)
                yield return token;
            depth += token.Value switch
            {
                "(" or "[" or "{" => 1,
                ")" or "]" or "}" => -1,
                _ => 0,
            };
        }
    }

    static IEnumerable<string> LiteralsIn(string code) => Token().Matches(code).Select(Plain).OfType<string>();

    static string? Plain(Match token) => token.Value is ['"', _, .., '"'] ? token.Value[1..^1] : null;

    static IEnumerable<GameSource> Read()
    {
        string root = Path.GetFullPath(AssetFolder.File("../src"));
        return from file in Directory.GetFiles(root, "*.cs", SearchOption.AllDirectories).Order()
            let relative = Path.GetRelativePath(root, file).Replace('\\', '/')
            where !relative.StartsWith("Tarsovin.Engine") && !relative.Contains("/obj/")
            select new GameSource(relative, File.ReadAllText(file));
    }

    [GeneratedRegex("""//.*|'(\\.|[^'\\])'|\$"(\{[^{}\n]*\}|\\.|[^"\\\n])*"|"(\\.|[^"\\\n])*"|[()\[\]{},+]""")]
    private static partial Regex Token();
}
