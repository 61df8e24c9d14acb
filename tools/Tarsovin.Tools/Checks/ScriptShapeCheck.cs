using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that a decision or event changes things in one phase only. See <c>docs/scripts.md</c>.
/// </summary>
public sealed class ScriptShapeCheck : ICheck
{
    static readonly string[] Conditions =
    [
        "condition_enable",
        "condition_global",
        "condition_local",
        "valid_check",
        "present_decision",
        "always_outcome",
        "condition_reload_flavour_text",
        "outcome",
    ];

    // The zone and the decision are known in some phases only. A random number that is drawn in every phase would
    // change all later ones.
    static readonly string[] NotInEveryPhase = ["here", "local", "decision", "Rand", "Rand1", "Chance", "RollForStory"];

    public IEnumerable<string> Faults() => FaultsOf(GameSource.All);

    public static IEnumerable<string> FaultsOf(IReadOnlyList<GameSource> sources) =>
        from source in sources
        where source.Name.Contains("/content/")
        from script in MethodsIn(source).Where(IsScript)
        from statement in StatementsInEveryPhase(script)
        where !IsHarmless(statement)
        select $"{source.Name}: {script.Identifier} does this in every phase: {FirstLine(statement)}";

    static IEnumerable<MethodDeclarationSyntax> MethodsIn(GameSource source) =>
        CSharpSyntaxTree.ParseText(source.Code).GetRoot().DescendantNodes().OfType<MethodDeclarationSyntax>();

    // Includes methods that several scripts share, and that check the conditions for them.
    static bool IsScript(MethodDeclarationSyntax method) =>
        method.ReturnType.ToString() == "bool?" && NamesIn(method).Intersect(Conditions).Any();

    // Up to the first "if (!condition) return null;", after which only that condition's phase goes on.
    static IEnumerable<StatementSyntax> StatementsInEveryPhase(MethodDeclarationSyntax script) =>
        (script.Body?.Statements ?? []).TakeWhile(statement =>
            FirstTest(statement) is not ['!', .. var condition] || !Conditions.Contains(condition)
        );

    static bool IsHarmless(StatementSyntax statement) =>
        statement switch
        {
            IfStatementSyntax => Conditions.Contains(FirstTest(statement)),
            LocalDeclarationStatementSyntax values => !NamesIn(values).Intersect(NotInEveryPhase).Any(),
            _ => statement is ReturnStatementSyntax,
        };

    // More tests may follow the condition, but none may come before it.
    static string? FirstTest(StatementSyntax statement) =>
        (statement as IfStatementSyntax)?.Condition.ToString().Split(' ')[0];

    static IEnumerable<string> NamesIn(SyntaxNode code) =>
        code.DescendantNodes().OfType<IdentifierNameSyntax>().Select(name => name.Identifier.Text);

    static string FirstLine(SyntaxNode code) => code.ToString().Split('\n')[0].Trim();
}
