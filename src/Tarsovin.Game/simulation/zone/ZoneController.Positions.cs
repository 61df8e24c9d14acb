namespace vantor.game;

public partial class ZoneController
{
    const int PositionTries = 10;
    const int TraversableHexTries = 100;

    // The score of a hex that is dry, inside the zone, away from its border and below the top rows.
    const int GoodGround = 11000;

    public bool Contains(Vector2 point) => polygon.Contains(point);

    public bool Contains(Hex hex) => Contains(hex.position);

    /// <summary>A point on good ground, away from other tokens.</summary>
    /// <param name="topClearance">How many rows of hexes to avoid at the top, which the HUD covers.</param>
    public Vector2 RandomPosition(int topClearance)
    {
        var tried = new Extrema<Hex>();
        // The weight of the last hex that was the best or the worst so far, and the token nearest to it.
        int extremeWeight = 0;
        Token? rival = null;
        float squaredGap = 0f;

        for (int attempt = 0; attempt < PositionTries && hexes.Length > 0; attempt++)
        {
            var hex = hexes.Random();
            var best = tried.maximaData.LastOrDefault();
            int weight = GroundWeight(hex, topClearance, best);
            var point = hex.position + Rand.Vector(0f, lattice.radius);

            (var nearest, squaredGap) = NearestToken(point);
            if (
                nearest != null
                && (rival == null || (best != null && squaredGap > rival.position.SqrDistance(best.position)))
            )
                weight += Maths.FloorToInt(Maths.Clamp(squaredGap / 100f, 1f, 999f));

            float minGap = 4f * lattice.radius;
            if ((weight >= GoodGround && tokens.Count == 0) || (weight > GoodGround && squaredGap > minGap * minGap))
                return point;

            if (tried.Consider(weight, hex))
            {
                extremeWeight = weight;
                rival = nearest ?? rival;
            }
        }

        Log.Verbose("Couldn't generate an optimal random position after {0} tries in {1}", PositionTries, this);
        if (tried.maximaData is not [.., var resort])
        {
            Log.Warning(
                "Using shrunk.RandomPoint() as there are no observed hexes in the hextrema - this is indicative of a bug."
            );
            return shrunk.RandomPoint();
        }

        var offset = squaredGap < 400f ? Rand.Vector(20f, 40f) * RandomSigns() : Vector2.Zero;
        Log.Verbose("RESORT Best weight: {0}. In water: {1}", extremeWeight, resort.terrain == Hex.Terrain.Water);
        return resort.position + offset;
    }

    int GroundWeight(Hex hex, int topClearance, Hex? bestSoFar)
    {
        int weight = 0;
        if (hex.row < lattice.numhexes.height - topClearance)
            weight = 6000;
        else if (hex.row < bestSoFar?.row)
            weight = 1000;

        if (hex.terrain is not (Hex.Terrain.Water or Hex.Terrain.Unknown))
            weight += 3000;
        if (hex.isInsideZone)
            weight += 1000;
        if (!hex.isBorder)
            weight += 1000;
        return weight;
    }

    (Token? token, float squaredDistance) NearestToken(Vector2 point)
    {
        (Token? token, float squaredDistance) nearest = (null, 0f);
        foreach (var token in tokens)
        {
            if (!token.Exists())
                continue;
            float squaredDistance = token.position.SqrDistance(point);
            if (nearest.token == null || squaredDistance < nearest.squaredDistance)
                nearest = (token, squaredDistance);
        }
        return nearest;
    }

    // Uses a random source of its own, so that the game's sequence of random numbers does not change.
    static Vector2 RandomSigns()
    {
        var source = new Rand();
        return new Vector2(source.RandomSign(), source.RandomSign());
    }

    /// <summary>
    /// A random dry hex. If a hundred attempts find none, returns the last one tried, and null only for a zone without
    /// hexes.
    /// </summary>
    public Hex? RandomTraversableHex(bool avoidBorder)
    {
        Hex? hex = null;
        for (int draw = 0; draw < TraversableHexTries && hexes.Length > 0; draw++)
        {
            hex = hexes.Random();
            if (hex.terrain != Hex.Terrain.Water && hex.isInsideZone && !(avoidBorder && hex.isBorder))
                break;
        }
        return hex;
    }

    /// <summary>A known insurgent base if there is one, else any free point.</summary>
    public Vector3 GetAirstrikePosition()
    {
        var camp = simulation.has_rebel_base ? tokens.GetToken<RebelBase>() : null;
        return (camp is { discovered: true } ? camp.position : RandomPosition(8)).ToVector3(0f);
    }

    /// <summary>Returns the point, moved so that a circle around it does not cross the outline.</summary>
    /// <param name="shifted">The centre of the circle, before it is moved.</param>
    /// <param name="dospam">Whether to draw debug lines.</param>
    public Vector2 GetSafePosition(Vector2 shifted, float radius, bool dospam)
    {
        const string Layer = "circ";
        if (dospam)
        {
            DebugLines.Clear(Layer);
            DebugLines.DrawCircle(Layer, shifted, radius);
        }

        var crossings = new List<Vector2>();
        var outline = polygon.coordinates;
        for (int k = 0; k < outline.Length; k++)
        {
            var edge = new LineSegment(outline[k], outline[Utils.Wrap(k - 1, outline.Length)]);
            var found = Utils.CircleLinesegment(shifted - polygon.position, radius, edge);
            crossings.AddRange(found.Select(point => point + polygon.position));
            if (dospam && found.Length > 0)
                DebugLines.DrawLine(Layer, edge.a + polygon.position, edge.b + polygon.position);
        }

        int pairs = crossings.Count / 2;
        if (pairs == 0)
            return shifted;

        var push = Vector2.Zero;
        for (int pair = 0; pair < pairs; pair++)
        {
            var (a, b) = (crossings[2 * pair], crossings[2 * pair + 1]);
            push += PushOffChord(shifted, radius, a, b);
            if (!dospam)
                continue;
            DebugLines.DrawText(Layer, "0", a);
            DebugLines.DrawText(Layer, "1", b);
        }

        var safe = shifted + push / pairs;
        if (dospam)
            DebugLines.DrawArrow(Layer, shifted, safe);
        return safe;
    }

    // How to move the circle so that it only touches the line from a to b. If its centre is outside the zone, this
    // moves it across the line.
    static Vector2 PushOffChord(Vector2 centre, float radius, Vector2 a, Vector2 b)
    {
        var away = centre - (a + b) / 2f;
        var direction = away.Normalized();
        var push = (radius - away.Length()) * direction;
        bool isOutside = Utils.Cross(direction, a - b) < 0f;
        return isOutside ? push - 2f * radius * direction : push;
    }
}
