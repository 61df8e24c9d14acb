namespace vantor.game;

// The zone's hexes are coloured in three patches whose sizes show its stability and its insecurity.
public partial class ZoneController
{
    const int NeutralPatch = 1;
    const int MaxHexMoves = 1000;

    readonly List<Hex>[] hexpop =
    [
        [],
        [],
        [],
    ];
    Hex[]? _hexesInside;
    Hex[] _hexesOutside = [];
    int hexIndexMajority = -1;

    /// <summary>The hexes whose centres lie inside the outline.</summary>
    public Hex[] hexes => _hexesInside ?? SetupHexes();

    // Runs when the zone starts or, because a loaded game places things before that, on first use.
    Hex[] SetupHexes()
    {
        if (_hexesInside != null)
            return _hexesInside;

        var all = _lattice?.GetHexes(this) ?? [];
        _hexesInside = all.Filter(hex => hex.isInsideZone);
        _hexesOutside = all.Filter(hex => !hex.isInsideZone);
        hexIndexMajority = NeutralPatch;
        hexpop[NeutralPatch].AddRange(_hexesInside);
        foreach (var hex in all)
            Paint(hex, NeutralPatch);
        return _hexesInside;
    }

    /// <summary>Recolours hexes until the sizes of the three patches are right.</summary>
    public void HexPopulation()
    {
        float stable = grayScale ? 0f : simulation.stability;
        float insecure = grayScale ? 0f : 1f - simulation.security_level_perc;
        var (counts, majority) = ShareOutHexes(hexes.Length, stable, insecure);

        if (majority != hexIndexMajority)
        {
            hexIndexMajority = majority;
            foreach (var hex in _hexesOutside)
                Paint(hex, majority);
        }

        int[] needs = [counts[0] - hexpop[0].Count, counts[1] - hexpop[1].Count, counts[2] - hexpop[2].Count];
        int[] order = [0, 1, 2];
        int moves = 0;
        for (; moves < MaxHexMoves && needs is not [0, 0, 0]; moves++)
            MoveOneHex(order.Shuffle(), needs);
        if (moves == MaxHexMoves)
            Log.Warning("Could not resolve hex population mapping. Timeout expired.");
    }

    /// <summary>
    /// The sizes of the stable, neutral and insecure patches. The largest one gets the rounding difference.
    /// </summary>
    internal static (int[] counts, int majority) ShareOutHexes(int total, float stable, float insecure)
    {
        ReadOnlySpan<float> shares =
        [
            Maths.Clamp01(stable),
            Maths.Clamp01(1f - stable - insecure),
            Maths.Clamp01(insecure),
        ];
        float sum = shares[0] + shares[1] + shares[2];
        int[] counts = new int[shares.Length];
        for (int patch = 0; patch < counts.Length; patch++)
            counts[patch] = Maths.FloorToInt(shares[patch] / sum * total);
        int majority = Utils.ArgMax(counts[0], counts[1], counts[2]);
        counts[majority] += total - (counts[0] + counts[1] + counts[2]);
        return (counts, majority);
    }

    // Moves a hex to the first patch in this order that needs one.
    void MoveOneHex(int[] order, int[] needs)
    {
        int target = Array.Find(order, patch => needs[patch] > 0);
        foreach (var patch in hexpop)
            patch.Shuffle();

        (Hex hex, int patch, float score)? best = null;
        for (int patch = 0; patch < hexpop.Length; patch++)
        {
            if (needs[patch] >= 0)
                continue;
            foreach (var hex in hexpop[patch])
                if (RollWeightOfChange(hex, target) is var score && (best == null || score > best.Value.score))
                    best = (hex, patch, score);
        }
        if (best is not var (winner, source, _))
            return;

        hexpop[source].Remove(winner);
        winner.prevPopIndex = winner.popIndex;
        Paint(winner, target);
        hexpop[target].Add(winner);
        needs[target] -= 1;
        needs[source] += 1;
    }

    // The weight for changing a hex to another patch. Patches prefer to grow at their edges and across borders, but
    // sometimes a new one starts elsewhere.
    float RollWeightOfChange(Hex hex, int target)
    {
        float attraction = 0f;
        float crowding = 0f;
        int matches = 0;
        foreach (var other in hex.Touching)
        {
            if (other.zone == null)
                crowding += 1f;
            else if (other.popIndex == hex.popIndex)
                crowding += 0.8f;
            if (other.popIndex == target || other.popIndex == -1)
            {
                attraction += 2f;
                matches++;
            }
            if (other.zone != this && other.popIndex == target)
                attraction += 4f;
        }

        // Rand.Int(1, 2) is always 1, but the game's later random numbers depend on this draw.
        if (matches >= 1)
            attraction += Rand.Int(1, 2) + (matches == 2).ToInt();
        else if (Utils.Chance(0.1005f))
            attraction += 10f;
        return attraction - crowding;
    }

    void Paint(Hex hex, int patch)
    {
        hex.popIndex = patch;
        hex.SetColor(lattice.hexColors[patch]);
    }
}
