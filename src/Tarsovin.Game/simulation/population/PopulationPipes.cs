namespace vantor.game;

/// <summary>
/// Moves people between groups. Amounts may be fractions, but only whole persons move: the remainder is added to the
/// next move between the same two groups.
/// </summary>
public sealed class PopulationPipes : ISimulateQ0
{
    public sealed class Pipe
    {
        /// <summary>
        /// The remainder that has not been moved yet. Moves in both directions add to it: if half a person is to move
        /// one way, and then half a person back, the second move takes a whole person.
        /// </summary>
        public float fraction;
    }

    /// <summary>
    /// The changes since the last <see cref="SimulateQ0"/>, except for populations of type <c>Unknown</c>.
    /// </summary>
    public readonly List<PopulationEvent> events = [];

    // Row i holds the pipes to the ids below i, so that each pair has exactly one.
    public readonly Pipe[][] pipes;
    public int lastIndex = -1;

    public PopulationPipes(int count)
    {
        pipes = new Pipe[count][];
        for (int row = 0; row < count; row++)
        {
            pipes[row] = new Pipe[row + 1];
            for (int slot = 0; slot < row; slot++)
                pipes[row][slot] = new Pipe();
        }
        Log.Verbose("Created population pipes instance with {0} pipes.", count * (count - 1) / 2);
    }

    public int GenerateNextId()
    {
        if (++lastIndex < pipes.Length)
            return lastIndex;
        Log.Error(
            "Cannot generate more population pipe IDs. Maximum count of {0} exceeded. Consider increasing the hardcoded number to the constructor of PopulationPipes",
            pipes.Length
        );
        return pipes.Length - 1;
    }

    public Pipe GetPipe(Population from, Population to) =>
        pipes[Math.Max(from.pipeid, to.pipeid)][Math.Min(from.pipeid, to.pipeid)];

    /// <summary>
    /// Returns how many whole persons could not be moved, because there were too few. They are not moved later either.
    /// </summary>
    public float Move(Population from, Population to, float amount)
    {
        if (!IsSoundMove(from, to, amount))
            return 0f;

        var pipe = GetPipe(from, to);
        pipe.fraction += amount;
        int whole = (int)pipe.fraction;
        if (whole == 0)
            return 0f;
        pipe.fraction -= whole;

        int moved = whole > 0 ? Math.Min(whole, from.persons) : Math.Max(whole, -to.persons);
        from.persons -= moved;
        to.persons += moved;
        if (from.persons < 0 || to.persons < 0)
        {
            Log.Error("Population dropped below zero. This needs fixing. For now, the negative values are reset to 0.");
            from.persons = Math.Max(from.persons, 0);
            to.persons = Math.Max(to.persons, 0);
        }

        if (moved >= 0)
            AddEvent(from, to, moved);
        else
            AddEvent(to, from, -moved);
        return Math.Abs((long)whole) - Math.Abs(moved);
    }

    public void AddEvent(Population? source, Population? destination, int amount)
    {
        if (source?.type != PopulationType.Unknown && destination?.type != PopulationType.Unknown)
            events.Add(new PopulationEvent(source, destination, amount));
    }

    public void SimulateQ0(WorldSimulation global, WorldController world) => events.Clear();

    static bool IsSoundMove(Population from, Population to, float amount)
    {
        if (!float.IsFinite(amount))
            Log.Error(
                "Attempting to move {0} population from {1} to {2}, types: {3} -> {4}",
                amount,
                from.zone,
                to.zone,
                from.type,
                to.type
            );
        else if (from.type == to.type && from.zone == to.zone && from.type != PopulationType.Unknown)
            Log.Warning("Moving population type '{0}' within zone '{1}'. That's odd.", from.type, from.zone.ident);
        else if (from.pipeid == to.pipeid)
            Log.Warning("Moving from pipeid {0} to pipeid {0} - that's the same pipe.", from.pipeid);
        else
            return true;
        return false;
    }
}
