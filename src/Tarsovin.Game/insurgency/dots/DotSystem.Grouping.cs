namespace vantor.game;

public partial class DotSystem
{
    const int MergeAttemptsPerTurn = 9;

    /// <summary>
    /// Creates a dot in the zone. The caller must set its number of people and add it to the zone's list.
    /// </summary>
    public Dot CreateDot(ZoneController zone, int poptype)
    {
        var dot = Templates.Build(rebelPrefab)?.Get<Dot>() ?? throw Unset.Link();
        dot.dotSystem = this;
        Node.Add(dot.Node);
        dot.InitWithZone(zone, poptype);
        dot.SetColor(ColorOf(poptype));
        dot.Node.Name = $"Dot-{poptype}";
        return dot;
    }

    /// <summary>Moves people from a dot to a new one. Returns null if there are none to move.</summary>
    public Dot? Split(ZoneController zone, Dot dot, int give)
    {
        if (give < 1)
            return null;
        dot.num_persons -= give;
        if (dot.num_persons < 0)
            Log.Warning("num_persons went negative after giving away '{0}' dots.", give);
        var offshoot = AppendDot(zone, dot.poptype, give);
        dot.OnSplit(dot, offshoot);
        offshoot.OnSplit(dot, offshoot);
        return offshoot;
    }

    /// <summary>Splits a dot into two random parts, neither of which is empty.</summary>
    public Dot? Split(ZoneController zone, Dot dot)
    {
        if (dot.num_persons < 2)
        {
            Log.Warning("Can't split a dot with only one person inside.");
            return null;
        }
        // The clamp keeps both parts from being empty. With avoidEmptyBuckets, the game's random numbers would change.
        int secondPart = Utils.DistributeRandom(2, dot.num_persons, avoidEmptyBuckets: false)[1];
        return Split(zone, dot, Maths.Clamp(secondPart, 1, dot.num_persons - 1));
    }

    public void Merge(ZoneController zone, Dot recipient, Dot removed)
    {
        if (recipient == removed)
        {
            Log.Warning("Merging a dot into itself.");
            return;
        }
        recipient.OnMerge(recipient, removed);
        removed.OnMerge(recipient, removed);
        recipient.num_persons += removed.num_persons;
        removed.num_persons = 0;
        removed.DissipateAndDestroyFade();
        perzone[zone.index].dots[recipient.poptype].Remove(removed);
    }

    static Color ColorOf(int poptype)
    {
        if (poptype is rebel_pop or army_pop)
            return poptype == army_pop ? CustomColors.ArmyDot : CustomColors.RebelDot;
        Log.Warning("Created dot with population type {0}. Only population types 0 or 1 are well defined.", poptype);
        return Colors.Hotpink;
    }

    Dot AppendDot(ZoneController zone, int poptype, int persons)
    {
        var dot = CreateDot(zone, poptype);
        dot.num_persons = persons;
        perzone[zone.index].dots[poptype].Add(dot);
        return dot;
    }

    // At random times, splits dots with too many people, and brings the number of dots closer to three to five, or to
    // fewer in a very small zone.
    void Regroup(ZoneController zone, int type)
    {
        if (!Rand.Default.Chance(0.1f))
            return;
        int most = Rand.Int(3, 6);
        int wantedDots = Math.Min(most, Maths.RoundToInt(zone.simulation.relative_zone_size * (most + 10)));
        if (!SplitLargeDots(zone, type, wantedDots))
            MergeSmallDots(zone, type, wantedDots);
    }

    bool SplitLargeDots(ZoneController zone, int type, int wantedDots)
    {
        var dots = perzone[zone.index].dots[type];
        float personsPerDot = MathF.Ceiling(Get(zone, type) / (float)wantedDots);
        int countBefore = dots.Count;
        for (int i = 0; i < countBefore; i++)
        {
            if (dots.Count < wantedDots && dots[i].num_persons > personsPerDot)
                Split(zone, dots[i]);
            if (dots[i].num_persons > max_persons)
                Split(zone, dots[i]);
        }
        return dots.Count > countBefore;
    }

    void MergeSmallDots(ZoneController zone, int type, int wantedDots)
    {
        var dots = perzone[zone.index].dots[type];
        for (int attempts = 0; dots.Count >= 3 && dots.Count > wantedDots; attempts++)
        {
            if (attempts == MergeAttemptsPerTurn)
            {
                Log.Once("Had to merge (try) more than 10 dots. Giving up for this simulation step.");
                return;
            }

            var smallest = dots.Aggregate((best, dot) => dot.num_persons < best.num_persons ? dot : best);
            dots.RemoveSwap(smallest);
            var recipient = dots[Rand.Int(0, dots.Count)];
            if (smallest.num_persons + recipient.num_persons < max_persons)
                Merge(zone, recipient, smallest);
            else
                dots.Add(smallest);
        }
    }
}
