/*
 * Makes one Markdown page from the types that CoreEventSystem exposes to scripts, read by
 * reflection, so it follows the game's code. Files pairs the page's path with the text from Write,
 * which makes a section for each exposed name. KindOf sorts the members and Spell writes them out.
 * The strings that KindOf returns are the keys by which Write looks members up, so the two must
 * agree.
 */
using System.Reflection;
using System.Text;

namespace Tarsovin.Tools;

/// <summary>The names that a scenario's scripts can use, as the sandbox shows them.</summary>
public sealed class NamesPage : SheetBaker
{
    const string Opening = """
        # Every name for a scenario's scripts

        [Events and decisions](scenario-scripts.md) explains the useful ones, and [the settings](scenario-settings.md) say what
        theirs mean. The rest are the game's own working values, by the names that its authors gave them. Most are worked out
        afresh each turn, so try out what a change does. A function takes a colon: `zone:StepsTo(other)`.

        This page is made from the game's code by `bake sheets`.

        """;

    public override IEnumerable<(string path, string text)> Files() =>
        [(AssetFolder.File("../docs/scenario-names.md"), Write())];

    public override string ToString() => "docs";

    static string Write()
    {
        var page = new StringBuilder(Opening);
        foreach (var (name, type) in CoreEventSystem.ScriptObjects.Exposed)
        {
            var names = CoreEventSystem.ScriptObjects.MembersOf(type).ToLookup(KindOf, Spell);
            page.Append($"\n## {name}\n");
            // This order is the order on the page. A lookup gives an empty sequence for an absent
            // kind, so that heading is left out.
            foreach (string kind in new[] { "Numbers", "True or false", "Texts", "Others", "Functions" })
                if (names[kind].Any())
                    page.Append($"\n**{kind}:** `{string.Join("`, `", names[kind].Order(StringComparer.Ordinal))}`.\n");
        }
        return page.ToString();
    }

    static string Spell(MemberInfo member) =>
        member is MethodInfo method
            ? $"{method.Name}({string.Join(", ", method.GetParameters().Select(it => it.Name))})"
            : member.Name;

    static string KindOf(MemberInfo member)
    {
        if (member is MethodInfo)
            return "Functions";
        var type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        // bool is itself primitive, so it must be tested before IsPrimitive.
        return type == typeof(bool) ? "True or false"
            : type == typeof(string) ? "Texts"
            : type.IsPrimitive || type.IsEnum ? "Numbers"
            : "Others";
    }
}
