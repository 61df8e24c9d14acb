namespace Tarsovin.Tools;

/// <summary>Tells the world's variables that some rule reads from those that are only stored, set or shown.</summary>
sealed class WorldVariables(IReadOnlyList<GameSource> sources)
{
    readonly HashSet<string> read =
    [
        .. from file in sources
        where
            file.Name.StartsWith("Tarsovin.Game/")
            && !file.Name.EndsWith(".Fields.cs")
            && !file.Name.Contains("debug", StringComparison.OrdinalIgnoreCase)
        from word in file.Matches(@"\b[a-z]+(_\w+)+\b(?! [-+*/|]?= )")
        select word,
    ];

    public static Type? TypeOf(string name) => typeof(WorldSimulation).GetField(name)?.FieldType;

    public bool IsRead(string name) => read.Contains(name);

    /// <summary>What is wrong with a sheet's changing these variables, which must be of one of the types.</summary>
    public IEnumerable<string> FaultsOf(IEnumerable<string> names, params Type[] types)
    {
        foreach (string name in names)
            if (!types.Contains(TypeOf(name)))
                yield return $"names the unknown {(types[0] == typeof(bool) ? "flag" : "number")} '{name}'";
            else if (!IsRead(name))
                yield return $"changes '{name}', which no rule reads";
    }
}
