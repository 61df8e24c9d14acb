namespace Tarsovin.Tools;

/// <summary>
/// Finds out which of the region's variables the game reads, instead of only declaring or setting them, or showing them
/// in the developers' windows.
/// </summary>
sealed class WorldVariables(IReadOnlyList<GameSource> sources)
{
    const string DeclaredWithoutValue = @"(?<=\bpublic (bool|int|float) )\w+(?=;)";

    // "x = 2" and "x += y", but neither "x = false" nor "x == y" nor "x => y"
    const string Assigned = @"\b[a-z]\w+\b(?= ([-+*/|&]|\?\?)?=(?![=>]|\s*false\b))";
    const string Counted = @"\b[a-z]\w+\b(?=\+\+|--)|(?<=(\+\+|--)(\w+\.)*)\b[a-z]\w+\b";
    const string ByReference = @"(?<=\bref (\w+\.)*)\b[a-z]\w+\b";

    readonly List<GameSource> rules =
    [
        .. sources.Where(file =>
            file.Name.StartsWith("Tarsovin.Game/")
            && !file.Name.EndsWith(".Fields.cs")
            && !file.Name.Contains("debug", StringComparison.OrdinalIgnoreCase)
        ),
    ];

    HashSet<string> Read => field ??= Words(@"\b[a-z]+(_\w+)+\b(?! [-+*/|]?= )");

    public static Type? TypeOf(string name) => typeof(WorldSimulation).GetField(name)?.FieldType;

    public bool IsRead(string name) => Read.Contains(name);

    /// <summary>
    /// The variables that the game reads, but that start as false or 0 and that its code never changes.
    /// </summary>
    public IEnumerable<string> Switches()
    {
        // Passing a bool by reference does not count as a change: the callee only reads it and resets it to false.
        HashSet<string> changed =
        [
            .. Words(Assigned),
            .. Words(Counted),
            .. Words(ByReference).Where(name => TypeOf(name) != typeof(bool)),
        ];
        return sources
            .Where(file => file.Name.EndsWith("WorldSimulation.Fields.cs"))
            .SelectMany(file => file.Matches(DeclaredWithoutValue))
            .Where(name => IsRead(name) && !changed.Contains(name));
    }

    /// <summary>Checks the variables that a sheet changes. They must have one of the types.</summary>
    public IEnumerable<string> FaultsOf(IEnumerable<string> names, params Type[] types)
    {
        foreach (string name in names)
            if (!types.Contains(TypeOf(name)))
                yield return $"names the unknown {(types[0] == typeof(bool) ? "flag" : "number")} '{name}'";
            else if (!IsRead(name))
                yield return $"changes '{name}', which no rule reads";
    }

    HashSet<string> Words([StringSyntax("Regex")] string pattern) =>
        [.. rules.SelectMany(file => file.Matches(pattern))];
}
