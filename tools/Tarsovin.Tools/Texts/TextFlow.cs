/*
 * Compiles C# sources in memory with Roslyn and answers which constant texts can end up in a given
 * parameter or member. The constructor does the work: it compiles, hands the operations to Note,
 * runs Reaching for each of its lists and then drops the sources. In Reaching the two Follow
 * overloads call each other: one goes from a symbol to the values recorded for it, the other takes
 * a value apart until it meets a constant. The fields followed and found belong to one run of
 * Reaching, so runs must not overlap.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Operations;

namespace Tarsovin.Tools;

/// <summary>
/// Finds the texts in the code that can reach a place such as the look-up, by following its parameter backwards through
/// parameters, fields, tables and results. It ignores when things happen, so it may find a text too many.
/// </summary>
/// <remarks>A path is a digit for each tuple that the wanted text lies in, the outermost first.</remarks>
sealed partial class TextFlow
{
    /// <summary>
    /// A recursive piece of code can add a digit to the path at each round. Such paths all differ,
    /// so the set of followed values alone would not end the search.
    /// </summary>
    const int DeepestTuple = 3;

    static readonly string[] Projects =
    [
        "Tarsovin.Engine",
        "Tarsovin.Foundation",
        "Tarsovin.Presentation",
        "Tarsovin.Game",
    ];

    // Texts are not followed beyond these members. Every text reaches them, so that does not make one a translation key.
    static readonly string[] DeadEnds = ["Label.Text", "Node.Name", "Object.ToString", "Language.ReadableName"];

    /// <summary>
    /// Compile adds these as a source of their own. Without them, names such as List or Path would
    /// not resolve in files that do not import them.
    /// </summary>
    const string GlobalUsings = """
        global using System; global using System.Collections.Generic; global using System.Diagnostics.CodeAnalysis;
        global using System.IO; global using System.Linq; global using System.Numerics;
        global using Tarsovin.Engine; global using static Tarsovin.Engine.Layouts;
        global using com.vantorstudios.foundation;
        global using vantor.engine; global using vantor.game; global using vantor.menu; global using vantor.ui;
        """;

    // The build makes it, and without it no call that names an icon could be followed.
    static string Icons =>
        $"public enum {nameof(MaterialIconKind)} {{ {string.Join(',', Enum.GetNames<MaterialIconKind>())} }}";

    /// <summary>
    /// A value is visited once for each path, since another path asks for another item of it. This
    /// also ends the search where code feeds itself.
    /// </summary>
    readonly HashSet<(IOperation, string)> followed = [];
    readonly List<(string text, Location at)> found = [];

    /// <param name="files">What to search; without any, the whole game.</param>
    public TextFlow(params IReadOnlyList<GameSource> files)
    {
        // Given files are compiled against the built Tarsovin libraries too, so they can call
        // Locale or Label without bringing its source.
        var code = files.Count == 0 ? CompileGame() : Compile(files.Select(file => (file.Name, file.Code)), _ => true);
        var bodies = code
            .SyntaxTrees.AsParallel()
            .AsOrdered()
            .SelectMany(tree => BodiesIn(code.GetSemanticModel(tree)));
        // ToList finishes the parallel part first; Note then runs on one thread, in the order of
        // the files.
        foreach (var operation in bodies.ToList().SelectMany(body => body.DescendantsAndSelf()))
            Note(operation);

        Keys = Reaching([
            .. Parameters(code, typeof(Locale), 0, nameof(Locale.Text), nameof(Locale.T)),
            .. Members(code, typeof(Label), nameof(Label.English)),
        ]);
        CalledByMessage = Reaching(
            Parameters(code, typeof(SteamNetworkManager), 1, nameof(SteamNetworkManager.SendMethod))
        );
        SetByMessage = Reaching(
            Parameters(code, typeof(SteamNetworkManager), 1, nameof(SteamNetworkManager.SendProperty))
        );
        // Frees the operations, which the cached OfTheGame would otherwise hold on to. A further
        // call of Reaching must come before this, or it finds no sources.
        sources.Clear();
    }

    public static TextFlow OfTheGame => field ??= new();

    /// <summary>The texts that can reach the look-up, in the order of their files and lines.</summary>
    public IReadOnlyList<Mention> Keys { get; }

    /// <summary>The names that messages between the players can call.</summary>
    public IReadOnlyList<Mention> CalledByMessage { get; }

    /// <summary>The names that messages between the players can set.</summary>
    public IReadOnlyList<Mention> SetByMessage { get; }

    static CSharpCompilation CompileGame()
    {
        string root = Path.GetFullPath(AssetFolder.File("../src"));
        var files = Projects
            .SelectMany(project => Directory.GetFiles(Path.Combine(root, project), "*.cs", SearchOption.AllDirectories))
            .Order()
            .Select(file => (file, name: Path.GetRelativePath(root, file).Replace('\\', '/')))
            .Where(it => !it.name.Contains("/obj/"))
            .Select(it => (it.name, File.ReadAllText(it.file)));
        // The game's types must come from the source just read, as a built library has no bodies
        // to follow. So Tarsovin.Engine is not referenced, while a library whose name ends in
        // Protocol is.
        return Compile(files, library => !library.StartsWith("Tarsovin") || library.EndsWith("Protocol"));
    }

    static CSharpCompilation Compile(IEnumerable<(string name, string code)> files, Predicate<string> usesLibrary)
    {
        var trees = files
            .AsParallel()
            .AsOrdered()
            .Select(file => CSharpSyntaxTree.ParseText(file.code, path: file.name));
        var libraries = $"{AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")}"
            .Split(Path.PathSeparator)
            .Where(file => usesLibrary(Path.GetFileNameWithoutExtension(file)));
        return CSharpCompilation.Create(
            "texts",
            [.. trees, CSharpSyntaxTree.ParseText(GlobalUsings + Icons)],
            libraries.Select(file => MetadataReference.CreateFromFile(file))
        );
    }

    static IEnumerable<ISymbol> Members(Compilation code, Type type, params string[] names) =>
        names.SelectMany(name => code.GetTypeByMetadataName($"{type}")?.GetMembers(name) ?? []);

    /// <summary>
    /// The names must be those of methods, and each overload needs a parameter at this index, or
    /// the cast or the index throws.
    /// </summary>
    static IEnumerable<ISymbol> Parameters(Compilation code, Type type, int index, params string[] methods) =>
        Members(code, type, methods).Cast<IMethodSymbol>().Select(method => method.Parameters[index]);

    // What comes out of a collection or a query is what went into this one, not into every one of its kind.
    static bool PassesValuesOn(ISymbol member) =>
        member.DeclaringSyntaxReferences.IsEmpty && !member.ContainingType.Locations.Any(place => place.IsInSource)
        || member.ContainingType.IsGenericType
        || member is IMethodSymbol { IsGenericMethod: true };

    // A text inside one of our own classes is followed through its member, not through the object.
    static bool MayHoldText(ITypeSymbol? type) =>
        type switch
        {
            null or ITypeParameterSymbol or { SpecialType: SpecialType.System_String } => true,
            IArrayTypeSymbol array => MayHoldText(array.ElementType),
            INamedTypeSymbol generic => generic.TypeArguments.Any(MayHoldText),
            _ => false,
        };

    List<Mention> Reaching(IEnumerable<ISymbol> symbols)
    {
        followed.Clear();
        found.Clear();
        foreach (var symbol in symbols)
            Follow(symbol, "");
        // This is a copy, because the next run clears found. A text can occur in it more than
        // once.
        return
        [
            .. found
                .OrderBy(it => it.at.SourceTree?.FilePath, StringComparer.Ordinal)
                .ThenBy(it => it.at.SourceSpan.Start)
                .Select(it => new Mention(it.text, it.at.SourceTree?.FilePath ?? "")),
        ];
    }

    /// <summary>
    /// The recorded path goes in front because it is the outer one: a source with path 1, asked for
    /// path 0, is followed with path 10, the first item of the second item.
    /// </summary>
    void Follow(ISymbol? symbol, string path)
    {
        if (symbol == null || DeadEnds.Contains($"{Home(symbol).ContainingType?.Name}.{symbol.Name}"))
            return;
        foreach (var source in sources.GetValueOrDefault(Home(symbol), []))
            Follow(source.value, source.path + path);
    }

    void Follow(IOperation? value, string path)
    {
        // Unwrapped before the type is tested, because a string passed as an object would fail
        // that test and be dropped.
        if (value is IConversionOperation conversion)
            value = conversion.Operand;
        if (value == null || !MayHoldText(value.Type) || path.Length > DeepestTuple || !followed.Add((value, path)))
            return;
        switch (value)
        {
            // This case must come first, so that a constant such as "a" + "b" is taken whole as ab
            // and does not stop at the binary case. A constant that is no string ends the trail.
            case { ConstantValue: { HasValue: true, Value: var constant } }:
                if (constant is string text)
                    found.Add((text, value.Syntax.GetLocation()));
                break;
            case ITupleOperation tuple when path != "":
                Follow(tuple.Elements.ElementAtOrDefault(path[0] - '0'), path[1..]);
                break;
            // Comes before the next case, which would see a member of a generic type and lose the
            // position. For pair.Item2 a 1 goes in front of the path, and the tuple case turns it
            // into the element at index 1.
            case IFieldReferenceOperation { Field.CorrespondingTupleField: { } item } reference:
                Follow(reference.Instance, int.Parse(item.Name["Item".Length..]) - 1 + path);
                break;
            case IMemberReferenceOperation reference when PassesValuesOn(reference.Member):
                Follow(reference.Instance, path);
                break;
            case IMemberReferenceOperation or ILocalReferenceOperation or IParameterReferenceOperation:
                Follow(SymbolOf(value), path);
                break;
            case IInvocationOperation call:
                FollowCall(call, path);
                break;
            case IDelegateCreationOperation creation:
                Follow(MethodOf(creation), path);
                break;
            // The condition is left out, because its texts only decide and do not flow on; the
            // default case would follow it too.
            case IConditionalOperation choice:
                Follow(choice.WhenTrue, path);
                Follow(choice.WhenFalse, path);
                break;
            case ISwitchExpressionOperation choice:
                foreach (var arm in choice.Arms)
                    Follow(arm.Value, path);
                break;
            case IAssignmentOperation assignment:
                Follow(assignment.Value, path);
                break;
            // Our own objects end the trail, and so do joined texts that are not constant, whose
            // parts are not whole keys. A new list goes to the default case, which follows what is
            // put into it.
            case IObjectCreationOperation { Constructor: { } constructor } when !PassesValuesOn(constructor):
            case IBinaryOperation or IInterpolatedStringOperation or IThrowOperation:
                break;
            default:
                foreach (var part in value.ChildOperations)
                    Follow(part, path);
                break;
        }
    }

    /// <summary>
    /// One of our own methods leads to the values recorded for it, a library or generic one to its
    /// instance and arguments. ToString on an enum with the members Easy and Hard finds both names.
    /// Methods of string end the trail, since they mostly return a changed text.
    /// </summary>
    void FollowCall(IInvocationOperation call, string path)
    {
        var method = call.TargetMethod;
        // What the look-up returns is no longer a key, so its argument is not followed from here.
        if (method is { Name: nameof(Locale.Text), ContainingType.Name: nameof(Locale) })
            return;
        if (method is { Name: nameof(Locale.T), ContainingType.Name: nameof(Locale) })
            Follow(call.Arguments[0], path);
        else if (method.Name == nameof(ToString) && call.Instance?.Type is { TypeKind: TypeKind.Enum } enumeration)
            found.AddRange(enumeration.GetMembers().OfType<IFieldSymbol>().Select(it => (it.Name, it.Locations[0])));
        else if (!PassesValuesOn(method))
            Follow(method, path);
        else if (method.ContainingType.SpecialType != SpecialType.System_String)
            foreach (var part in call.ChildOperations)
                Follow(part, path);
    }
}
