using SkiaSharp;

namespace vantor.game;

/// <summary>Scenery: an eagle that circles in a thermal, while the thermal wanders over a remote zone.</summary>
public sealed class Eagle : AutonomousAgent
{
    const int PerMap = 3;
    const float Wingspan = 22;
    const float Altitude = 30;
    const float CircleRadius = 24;
    const float SecondsPerCircle = 16;

    // Flying upwards in a square of 64: head, a wing with three fingers, the tail, and the other wing.
    const string Outline =
        "M32 19Q35 20 35 26Q46 21 55 25L63 29L57 30L62 33L55 33L58 37Q46 38 35 36L38 46Q32 49 26 46"
        + "L29 36Q18 38 6 37L9 33L2 33L7 30L1 29L9 25Q18 21 29 26Q29 20 32 19Z";

    static readonly SKColor Plumage = SKColor.Parse("#35291F");
    static readonly SKColor Sunlit = SKColor.Parse("#B9A88C");
    static readonly Vector2 ShadowFall = new(7, -7);

    readonly WorldController world;
    readonly int rank;
    readonly SpriteNode bird = new("Bird", Silhouette) { Draped = false };
    readonly SpriteNode shadow = new("Shadow", Silhouette) { Color = Theme.Desk.WithAlpha(0.3f) };
    float turn;

    Eagle(WorldController world, int rank)
    {
        (this.world, this.rank, turn) = (world, rank, rank);
        Dice = new Rand(rank);
        (minIdleSpeed, maxIdleSpeed) = (1.5f, 3);
        bird.Visible = shadow.Visible = false;
        bird.Size = shadow.Size = new Vector2(Wingspan);
        new Node("Eagle", shadow, bird).With(this);
    }

    static Picture Silhouette => field ??= Picture.Drawn(64, 64, Draw);

    /// <summary>A map's eagles. They find their zones once the world is built.</summary>
    public static Node Eyrie(WorldController world) =>
        new("Eagles", [.. Enumerable.Range(0, PerMap).Select(rank => new Eagle(world, rank).Node)]);

    protected override void EachFrame()
    {
        if (currentZone == null && !(world.IsBuilt && TakeOff()))
            return;
        base.EachFrame();
        turn += MathF.Tau * Simulator.deltaTime / SecondsPerCircle;
        var outwards = new Vector2(MathF.Cos(turn), MathF.Sin(turn));
        var spot = Node.WorldPosition.XY() + CircleRadius * outwards;
        bird.WorldPosition = Ground.Drape(spot.ToVector3(0)) - Altitude * Vector3.UnitZ;
        shadow.WorldPosition = (spot + ShadowFall).ToVector3(0);
        bird.Angle = shadow.Angle = Utils.SetFacing(outwards);
    }

    static void Draw(SKCanvas canvas)
    {
        using var path = SKPath.ParseSvgPathData(Outline);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Color = Sunlit,
            StrokeWidth = 2,
        };
        paint.Style = SKPaintStyle.StrokeAndFill;
        paint.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, paint);

        // The head and the tail stay pale.
        canvas.ClipRect(new SKRect(0, 20, 64, 41));
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, Plumage);
        canvas.DrawPath(path, paint);
        paint.Color = Sunlit;
        canvas.DrawCircle(32, 22.5f, 3, paint);
    }

    bool TakeOff()
    {
        var wilds = world.zones.Where(zone => zone.core_zone_type == CoreZoneType.Remote).ToList();
        currentZone = wilds.Count >= PerMap ? wilds[rank * wilds.Count / PerMap] : wilds.ElementAtOrDefault(rank);
        if (currentZone == null)
        {
            Enabled = false;
            return false;
        }
        Node.WorldPosition = currentZone.position.ToVector3(0);
        bird.Visible = shadow.Visible = true;
        GetRandomDirection();
        return true;
    }
}
