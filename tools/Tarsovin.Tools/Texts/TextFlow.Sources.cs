/*
 * Builds a table from each symbol to the values that may flow into it, whatever branch or order
 * the code would run in. BodiesIn yields the operation trees of a source file, and AddSources
 * records what a single operation hands over; it does not descend, so it has to be given the
 * nested operations as well. Assign takes a target apart until AddSource can file the value under
 * a symbol. Symbols are made canonical before they are filed, so a lookup must use CanonicalSymbol
 * too, or it misses values.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Operations;

namespace Tarsovin.Tools;

// The first pass: collects every value that is assigned to each field, property, local, parameter and method result.
sealed partial class TextFlow
{
    /// <summary>
    /// The path says which part of the value is meant, with an index for each level of tuple, and
    /// is empty for the whole value. After (a, (b, c)) = x, the value x is filed for a with "0",
    /// for b with "10" and for c with "11".
    /// </summary>
    readonly Dictionary<ISymbol, List<(IOperation value, string tuplePath)>> sources = new(
        SymbolEqualityComparer.Default
    );

    /// <summary>
    /// The search does not go inside a body that it has found. Otherwise the initializer of a local
    /// would come up twice, within its method and by itself. Nodes without an operation are
    /// dropped.
    /// </summary>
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

    void AddSources(IOperation operation)
    {
        switch (operation)
        {
            // Compound, coalescing and deconstructing assignments have this interface too.
            case IAssignmentOperation assignment:
                Assign(assignment.Target, assignment.Value);
                break;
            case IVariableDeclaratorOperation { Initializer: { } given } local:
                AddSource(local.Symbol, given.Value);
                break;
            case IFieldInitializerOperation given:
                AddSource(given.InitializedFields[0], given.Value);
                break;
            case IPropertyInitializerOperation given:
                AddSource(given.InitializedProperties[0], given.Value);
                break;
            case IArgumentOperation { Parameter: { } parameter } argument:
                AddSource(parameter, argument.Value);
                break;
            // The symbol around the returned expression may be a method, a lambda or a getter. A
            // getter is then filed as its property.
            case IReturnOperation { ReturnedValue: { } value }:
                AddSource(value.SemanticModel?.GetEnclosingSymbol(value.Syntax.SpanStart), value);
                break;
            // The loop variable gets the collection itself as its source, since a collection and
            // its items are not told apart here.
            case IForEachLoopOperation loop:
                Assign(loop.LoopControlVariable, loop.Collection);
                break;
            case IDeclarationPatternOperation pattern:
                AddSource(pattern.DeclaredSymbol, ValueTestedBy(pattern));
                break;
            case IRecursivePatternOperation pattern:
                AddSource(pattern.DeclaredSymbol, ValueTestedBy(pattern));
                break;
            case IInvocationOperation call when IsFollowedThroughObject(call.TargetMethod):
                AddSourcesOfLibraryCall(call);
                break;
        }
    }

    // A list keeps what is added to it, and a query hands its items to its lambdas and its out arguments.
    void AddSourcesOfLibraryCall(IInvocationOperation call)
    {
        // An extension method has no instance, so its first argument is the collection:
        // names.Where(...) gives names.
        if ((call.Instance ?? call.Arguments.FirstOrDefault()?.Value) is not { } collection)
            return;
        foreach (var argument in call.Arguments)
        {
            // For names.Select(n => ...), n gets names as a source. Only the first parameter does,
            // so the index in Select((n, i) => ...) gets none.
            if (argument.Value is IDelegateCreationOperation creation)
                AddSource(MethodOf(creation)?.Parameters.FirstOrDefault(), collection);
            else if (argument.Parameter?.RefKind == RefKind.Out)
                Assign(argument.Value, collection);
            else if (call.TargetMethod.Name is "Add" or "AddRange" or "Insert" or "Enqueue" or "Push")
                Assign(collection, argument.Value);
        }
    }

    /// <summary>
    /// Values put into an array element or an indexer count for the whole collection, whatever the
    /// index.
    /// </summary>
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
                AddSource(SymbolOf(target), value, path);
                break;
        }
    }

    void AddSource(ISymbol? symbol, IOperation? value, string path = "")
    {
        // Targets without a symbol, such as discards, arrive here as null and are ignored.
        if (symbol == null || value == null)
            return;
        if (!sources.TryGetValue(symbol = CanonicalSymbol(symbol), out var given))
            sources[symbol] = given = [];
        given.Add((value, path));
    }

    /// <summary>
    /// Climbs from a pattern to the nearest thing that it tests. In x is { Name: string s }, s gets
    /// the member Name, because the subpattern is met before the test of x; in x is string s, it
    /// gets x.
    /// </summary>
    static IOperation? ValueTestedBy(IOperation? pattern) =>
        pattern switch
        {
            null => null,
            IPropertySubpatternOperation member => member.Member,
            IIsPatternOperation test => test.Value,
            ISwitchExpressionOperation choice => choice.Value,
            ISwitchOperation choice => choice.Value,
            _ => ValueTestedBy(pattern.Parent),
        };

    /// <summary>
    /// Handles a lambda and a method group, such as Select(Parse); any other target gives null.
    /// </summary>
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
    static ISymbol CanonicalSymbol(ISymbol symbol) =>
        symbol.OriginalDefinition switch
        {
            IMethodSymbol { AssociatedSymbol: { } property } => CanonicalSymbol(property),
            IFieldSymbol { AssociatedSymbol: { } property } => CanonicalSymbol(property),
            IMethodSymbol { OverriddenMethod: { } overridden } => CanonicalSymbol(overridden),
            IPropertySymbol { OverriddenProperty: { } overridden } => CanonicalSymbol(overridden),
            IParameterSymbol { ContainingSymbol: IMethodSymbol method } parameter => CanonicalParameter(
                parameter,
                method
            ),
            var own => own,
        };

    /// <summary>
    /// Finds the symbol that shares its values with a parameter, so that what a caller passes is
    /// also found where the value is read under another symbol.
    /// </summary>
    static ISymbol CanonicalParameter(IParameterSymbol parameter, IMethodSymbol method)
    {
        // Inside a setter, value stands for whatever is assigned to the property.
        if (method is { MethodKind: MethodKind.PropertySet, AssociatedSymbol: { } property })
            return CanonicalSymbol(property);
        // An argument to a positional record's constructor ends up in the property of the same
        // name. A parameter without such a member stands for itself.
        if (method is { MethodKind: MethodKind.Constructor, ContainingType.IsRecord: true })
            return method.ContainingType.GetMembers(parameter.Name).FirstOrDefault() ?? parameter;
        // Matched by position, because an override may rename its parameters. The recursion goes
        // on up to the first declaration.
        return method.OverriddenMethod is { } overridden
            ? CanonicalSymbol(overridden.Parameters[parameter.Ordinal])
            : parameter;
    }
}
