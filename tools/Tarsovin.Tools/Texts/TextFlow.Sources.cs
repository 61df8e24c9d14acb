using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Operations;

namespace Tarsovin.Tools;

// The first pass: everything that each field, property, local, parameter and method result is ever given.
sealed partial class TextFlow
{
    readonly Dictionary<ISymbol, List<(IOperation value, string path)>> sources = new(SymbolEqualityComparer.Default);

    static IEnumerable<IOperation> BodiesIn(SemanticModel model) =>
        model
            .SyntaxTree.GetRoot()
            .DescendantNodes(node => !IsBody(node))
            .Where(IsBody)
            .Select(node => model.GetOperation(node))
            .OfType<IOperation>();

    static bool IsBody(SyntaxNode node) =>
        node
            is BaseMethodDeclarationSyntax
                or AccessorDeclarationSyntax
                or ArrowExpressionClauseSyntax
                or EqualsValueClauseSyntax
                or PrimaryConstructorBaseTypeSyntax;

    void Note(IOperation operation)
    {
        switch (operation)
        {
            case IAssignmentOperation assignment:
                Assign(assignment.Target, assignment.Value);
                break;
            case IVariableDeclaratorOperation { Initializer: { } given } local:
                Give(local.Symbol, given.Value);
                break;
            case IFieldInitializerOperation given:
                Give(given.InitializedFields[0], given.Value);
                break;
            case IPropertyInitializerOperation given:
                Give(given.InitializedProperties[0], given.Value);
                break;
            case IArgumentOperation { Parameter: { } parameter } argument:
                Give(parameter, argument.Value);
                break;
            case IReturnOperation { ReturnedValue: { } value }:
                Give(value.SemanticModel?.GetEnclosingSymbol(value.Syntax.SpanStart), value);
                break;
            case IForEachLoopOperation loop:
                Assign(loop.LoopControlVariable, loop.Collection);
                break;
            case IDeclarationPatternOperation pattern:
                Give(pattern.DeclaredSymbol, Tested(pattern));
                break;
            case IRecursivePatternOperation pattern:
                Give(pattern.DeclaredSymbol, Tested(pattern));
                break;
            case IInvocationOperation call when PassesValuesOn(call.TargetMethod):
                NoteLibraryCall(call);
                break;
        }
    }

    // A list keeps what is added to it, and a query hands its items to its lambdas and its out arguments.
    void NoteLibraryCall(IInvocationOperation call)
    {
        if ((call.Instance ?? call.Arguments.FirstOrDefault()?.Value) is not { } collection)
            return;
        foreach (var argument in call.Arguments)
        {
            if (argument.Value is IDelegateCreationOperation creation)
                Give(MethodOf(creation)?.Parameters.FirstOrDefault(), collection);
            else if (argument.Parameter?.RefKind == RefKind.Out)
                Assign(argument.Value, collection);
            else if (call.TargetMethod.Name is "Add" or "AddRange" or "Insert" or "Enqueue" or "Push")
                Assign(collection, argument.Value);
        }
    }

    void Assign(IOperation target, IOperation value, string path = "")
    {
        switch (target)
        {
            case IDeclarationExpressionOperation declaration:
                Assign(declaration.Expression, value, path);
                break;
            case ITupleOperation tuple:
                for (int i = 0; i < tuple.Elements.Length; i++)
                    Assign(tuple.Elements[i], value, path + i);
                break;
            case IArrayElementReferenceOperation element:
                Assign(element.ArrayReference, value, path);
                break;
            case IPropertyReferenceOperation { Property.IsIndexer: true, Instance: { } collection }:
                Assign(collection, value, path);
                break;
            default:
                Give(SymbolOf(target), value, path);
                break;
        }
    }

    void Give(ISymbol? symbol, IOperation? value, string path = "")
    {
        if (symbol == null || value == null)
            return;
        if (!sources.TryGetValue(symbol = Home(symbol), out var given))
            sources[symbol] = given = [];
        given.Add((value, path));
    }

    static IOperation? Tested(IOperation? pattern) =>
        pattern switch
        {
            null => null,
            IPropertySubpatternOperation member => member.Member,
            IIsPatternOperation test => test.Value,
            ISwitchExpressionOperation choice => choice.Value,
            ISwitchOperation choice => choice.Value,
            _ => Tested(pattern.Parent),
        };

    static IMethodSymbol? MethodOf(IDelegateCreationOperation creation) =>
        (creation.Target as IAnonymousFunctionOperation)?.Symbol
        ?? (creation.Target as IMethodReferenceOperation)?.Method;

    static ISymbol? SymbolOf(IOperation operation) =>
        operation switch
        {
            IMemberReferenceOperation member => member.Member,
            ILocalReferenceOperation local => local.Local,
            IVariableDeclaratorOperation local => local.Symbol,
            IParameterReferenceOperation parameter => parameter.Parameter,
            _ => null,
        };

    /// <summary>The one symbol that stands for an override and its base, or a property and its parts.</summary>
    static ISymbol Home(ISymbol symbol) =>
        symbol.OriginalDefinition switch
        {
            IMethodSymbol { AssociatedSymbol: { } property } => Home(property),
            IFieldSymbol { AssociatedSymbol: { } property } => Home(property),
            IMethodSymbol { OverriddenMethod: { } overridden } => Home(overridden),
            IPropertySymbol { OverriddenProperty: { } overridden } => Home(overridden),
            IParameterSymbol { ContainingSymbol: IMethodSymbol method } parameter => HomeOf(parameter, method),
            var own => own,
        };

    static ISymbol HomeOf(IParameterSymbol parameter, IMethodSymbol method)
    {
        if (method is { MethodKind: MethodKind.PropertySet, AssociatedSymbol: { } property })
            return Home(property);
        if (method is { MethodKind: MethodKind.Constructor, ContainingType.IsRecord: true })
            return method.ContainingType.GetMembers(parameter.Name).FirstOrDefault() ?? parameter;
        return method.OverriddenMethod is { } overridden ? Home(overridden.Parameters[parameter.Ordinal]) : parameter;
    }
}
