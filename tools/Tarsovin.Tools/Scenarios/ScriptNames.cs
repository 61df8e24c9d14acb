using System.Reflection;
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>Finds undefined names in Lua code, also in branches that a trial run never reaches.</summary>
/// <param name="scripts">All scripts that share their variables.</param>
/// <param name="isBound">Whether Lua or the game defines a name, such as "math.floor".</param>
sealed partial class ScriptNames(IEnumerable<string> scripts, Func<string, bool> isBound)
{
    static readonly LuaObjects Objects = CoreEventSystem.ScriptObjects;

    readonly HashSet<string> assigned =
    [
        .. from code in scripts
        from names in Assignments().Matches(WithoutTexts(code))
        from name in names.Value.Split(',')
        select name.Trim(),
    ];

    public IEnumerable<string> UnknownIn(string code) =>
        Chain()
            .Matches(WithoutTexts(code))
            .Select(chain => Unknown(chain.Groups["head"].Value, chain.Groups["link"].Captures.Select(it => it.Value)))
            .OfType<string>()
            .Distinct();

    string? Unknown(string head, IEnumerable<string> links)
    {
        if (!assigned.Contains(head) && !isBound(head))
            return head;
        if (head is "math" or "string" or "table" && links.Any())
            return isBound($"{head}.{links.First()}") ? null : $"{head}.{links.First()}";

        // A variable of the scripts may hold any of the game's objects that has such a member.
        var owners = Objects.Exposed.Where(it => it.Name == head).ToList();
        if (owners.Count == 0 && links.Any())
            owners = [.. Objects.Exposed.Where(it => Find(it.Type, links.First()) != null)];
        var faults = owners.ConvertAll(owner => UnknownLink(owner, links));
        return faults.Contains(null) ? null : faults.FirstOrDefault();
    }

    static string? UnknownLink((string Name, Type Type) owner, IEnumerable<string> links)
    {
        foreach (string link in links)
        {
            if (owner.Type == null)
                return null;
            if (Find(owner.Type, link) is not { } member)
                return $"{owner.Name}.{link}";
            var type = member switch
            {
                FieldInfo field => field.FieldType,
                PropertyInfo property => property.PropertyType,
                _ => ((MethodInfo)member).ReturnType,
            };
            type = type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault(type);
            owner = Objects.Exposed.FirstOrDefault(it => it.Type == type);
        }
        return null;
    }

    static MemberInfo? Find(Type type, string name) =>
        Objects.MembersOf(type).FirstOrDefault(member => member.Name == name);

    static string WithoutTexts(string code) => TextOrComment().Replace(code, "''");

    [GeneratedRegex("""'(\\.|[^'\\])*'|"(\\.|[^"\\])*"|\[\[.*?\]\]|--[^\n]*""", RegexOptions.Singleline)]
    private static partial Regex TextOrComment();

    // The names that an assignment, a loop, a function or a table defines.
    [GeneratedRegex(
        """
            (?<=\b(?:local|for|function|goto)\s+|\bfunction\b[^()]*\(\s*) \w+(?:\s*,\s*\w+)*
            | (?<![\w.:]) \w+(?:\s*,\s*\w+)* (?=\s*=[^=])
            """,
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex Assignments();

    // A chain of members such as "world:FindZone('').simulation.full_intel", also inside brackets.
    [GeneratedRegex(
        """
            (?<![\w:]|(?<!\.)\.)
            (?!(?:and|break|do|else|elseif|end|false|for|function|goto|if|in|local|nil|not|or|repeat|return|self|then|true|until|while)\b)
            (?<head>[A-Za-z_]\w*)
            (?=(?:(?:\([^()]*\)|\[[^\[\]]*\])*\s*[.:]\s*(?<link>[A-Za-z_]\w*))*)
            """,
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex Chain();
}
