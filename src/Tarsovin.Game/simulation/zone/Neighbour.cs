namespace vantor.game;

/// <summary>A zone's link to one adjacent zone: how easily it is crossed, and where the border runs.</summary>
public partial class Neighbour : Stretchable
{
    public enum TerrainWeight
    {
        None = 0,
        HeavySlope = 10,
        MediumSlope = 50,
        Mountain = 70,
        Bridge = 80,
        Normal = 100,
    }

    public enum RoadWeight
    {
        None = 0,
        Trail = 10,
        Road = 50,
        Tarmac = 100,
    }

    public ZoneController zone;
    public TerrainWeight connectionTerrain = TerrainWeight.Normal;
    public RoadWeight connectionRoad = RoadWeight.Road;

    /// <summary>Whether roads of the two zones meet. Set when the level starts, by the road network.</summary>
    public bool hasRoadConnection;
    public float border_length;

    /// <summary>The shared border, along the owning zone's outline, in world coordinates.</summary>
    public LineSegment[] edges = [];

    /// <summary>The terrain's part of <see cref="weight"/>. The other part is the road's.</summary>
    public float computedWeight = 1f;

    Vector2? midpoint;
    Hex? rendezVousCache;

    /// <summary>A link whose border is already known, as in a baked map.</summary>
    public Neighbour(ZoneController to, LineSegment[] edges)
    {
        zone = to;
        this.edges = edges;
        MeasureBorder();
    }

    /// <summary>A link whose border is found from the two outlines.</summary>
    public Neighbour(ZoneController from, ZoneController to)
    {
        zone = to;
        RecomputeSharedBorder(from, 5f);
    }

    /// <summary>The ease of crossing, up to 1. It is 0 if there is water without a bridge between the zones.</summary>
    public float weight
    {
        get
        {
            if (connectionTerrain == TerrainWeight.None)
                return 0f;
            // Maps store a road as 50, but it counts as 65.
            int road = connectionRoad == RoadWeight.Road ? 65 : (int)connectionRoad;
            return (computedWeight + road * 0.01f) * 0.5f;
        }
    }

    /// <summary>Whether people can cross here: the two zones meet on land or by a bridge.</summary>
    public bool IsConnected => weight > 0f;

    [return: NotNullIfNotNull(nameof(neighbour))]
    public static implicit operator ZoneController?(Neighbour? neighbour) => neighbour?.zone;

    public void RecomputeSharedBorder(ZoneController from, float maxDivergence)
    {
        var border = SvgPolygon.SharedBorder(from.polygon, zone.polygon, maxDivergence, spam: false);
        border_length = border.edgeLength;
        edges = border.linesegments;
    }

    public bool SyncReciprical(Neighbour? reciprocal)
    {
        if (reciprocal == null)
            return false;
        reciprocal.connectionTerrain = connectionTerrain;
        reciprocal.connectionRoad = connectionRoad;
        return true;
    }

    /// <summary>The same link as the other zone sees it.</summary>
    public Neighbour? FindReciprocal(ZoneController origin) => zone.FindNeighbour(origin);

    public Vector2 ComputeMidPoint(ZoneController origin) =>
        midpoint ??= edges.Length > 0 ? HalfWayAlongBorder() : HalfWayAcrossGap(origin);

    /// <summary>The dry hex of the owning zone that lies nearest to the middle of the border.</summary>
    public Hex? GetRendezVousHex(ZoneController origin)
    {
        var middle = ComputeMidPoint(origin);
        return rendezVousCache ??= origin
            .hexes.Where(hex => hex.terrain != Hex.Terrain.Water)
            .MinBy(hex => hex.position.SqrDistance(middle));
    }

    public Vector2 NearestPointOnBorder(Vector2 point)
    {
        if (edges.Length > 0)
            return edges.Select(edge => edge.Nearest(point)).MinBy(nearest => nearest.SqrDistance(point));
        Log.Error("Cannot NearestPointOnBorder. There are no edges.");
        return Vector2.Zero;
    }

    public void Stretch(Vector2 stretch)
    {
        edges = edges.Map(edge => new LineSegment(edge.a * stretch, edge.b * stretch));
        MeasureBorder();
    }

    void MeasureBorder()
    {
        border_length = 0f;
        foreach (var edge in edges)
            border_length += Vector2.Distance(edge.a, edge.b);
    }

    Vector2 HalfWayAlongBorder()
    {
        float rest = border_length * 0.5f;
        foreach (var edge in edges)
        {
            float length = Vector2.Distance(edge.a, edge.b);
            if (rest <= length)
                return length > 0f ? edge.a + (edge.b - edge.a) * (rest / length) : edge.a;
            rest -= length;
        }

        Log.Warning(
            "Could not compute ComputeMidPoint() - couldn't find middle of segments. Returning (start+endpoint)/2"
        );
        return (edges[0].a + edges[^1].b) / 2f;
    }

    Vector2 HalfWayAcrossGap(ZoneController origin)
    {
        Log.Info(
            "Zones {0} and {1} do not share a physical border. Cannot determine MidPoint. Returning alternative point.",
            zone,
            origin
        );
        return (origin.polygon.NearestPointOnBorder(zone.position) + zone.polygon.NearestPointOnBorder(origin.position))
            / 2f;
    }
}
