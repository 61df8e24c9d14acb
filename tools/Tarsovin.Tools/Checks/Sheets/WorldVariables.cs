namespace Tarsovin.Tools;

/// <summary>Tells the world's variables that some rule reads from those that are only stored, set or shown.</summary>
sealed class WorldVariables(IReadOnlyList<GameSource> sources)
{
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

    /// <summary>Those that a rule reads, but that start out false or nought and that no rule ever changes.</summary>
    public IEnumerable<string> Switches()
    {
        // A flag that is passed by reference is being answered and put out.
        HashSet<string> changed =
        [
            .. Words(@"\b[a-z]\w+\b(?= ([-+*/|&]|\?\?)?=(?![=>]|\s*false\b)|\+\+|--)"),
            .. Words(@"(?<=(\+\+|--)(\w+\.)*)\b[a-z]\w+\b"),
            .. Words(@"(?<=\bref (\w+\.)*)\b[a-z]\w+\b").Where(name => TypeOf(name) != typeof(bool)),
        ];
        return sources
            .Where(file => file.Name.EndsWith("WorldSimulation.Fields.cs"))
            .SelectMany(file => file.Matches(@"(?<=\bpublic (bool|int|float) )\w+(?=;)"))
            .Where(name => IsRead(name) && !changed.Contains(name));
    }

    /// <summary>What is wrong with a sheet's changing these variables, which must be of one of the types.</summary>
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
