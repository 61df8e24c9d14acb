using SkiaSharp;

namespace vantor.game;

/// <summary>Scenery: an eagle that circles. The centre of the circle slowly moves over a remote zone.</summary>
public sealed class Eagle : AutonomousAgent
{
    const int PerMap = 3;
    const float Wingspan = 25;
    const float Altitude = 30;
    const float CircleRadius = 24;
    const float SecondsPerCircle = 16;

    // An SVG path of 64 by 64, flying upwards. The bent wings and the long tail are recognisable even at 20 pixels.
    const string Outline =
        "M32 11Q35 12 35 17L36 22Q42 14 49 14Q58 17 63 33Q54 26 47 27Q41 28 37 35L41 51Q32 55 23 51L27 35"
        + "Q23 28 17 27Q10 26 1 33Q6 17 15 14Q22 14 28 22L29 17Q29 12 32 11Z";

    static readonly SKColor Plumage = SKColor.Parse("#35291F");
    static readonly SKColor Sunlit = SKColor.Parse("#B9A88C");
    static readonly Vector2 ShadowFall = new(7, -7);

    readonly WorldController world;
    readonly int number;
    readonly SpriteNode bird = new("Bird", Silhouette) { Draped = false };
    readonly SpriteNode shadow = new("Shadow", Silhouette) { Color = Theme.Desk.WithAlpha(0.3f) };
    float turn;

    Eagle(WorldController world, int number)
    {
        (this.world, this.number, turn) = (world, number, number);
        RandomSource = new Rand(number);
        (minIdleSpeed, maxIdleSpeed) = (1.5f, 3);
        bird.Visible = shadow.Visible = false;
        bird.Size = shadow.Size = new Vector2(Wingspan);
        new Node("Eagle", shadow, bird).With(this);
    }

    static Picture Silhouette => field ??= Picture.Drawn(64, 64, Draw);

    /// <summary>A map's eagles. They choose their zones once the world has been built.</summary>
    public static Node CreateAll(WorldController world) =>
        new("Eagles", [.. Enumerable.Range(0, PerMap).Select(number => new Eagle(world, number).Node)]);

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
        // This turns the picture's right side outwards. The head is at the top, so the eagle flies along the circle.
        bird.Angle = shadow.Angle = Utils.SetFacing(outwards);
    }

    static void Draw(SKCanvas canvas)
    {
        using var path = SKPath.ParseSvgPathData(Outline);
        using var paint = new SKPaint { IsAntialias = true, Color = Plumage };
        canvas.DrawPath(path, paint);
        paint.Color = Sunlit;
        canvas.DrawCircle(32, 14, 2, paint);
        canvas.ClipRect(new SKRect(0, 47, 64, 64));
        canvas.DrawPath(path, paint);
    }

    bool TakeOff()
    {
        var wilds = world.zones.Where(zone => zone.core_zone_type == CoreZoneType.Remote).ToList();
        currentZone = wilds.Count >= PerMap ? wilds[number * wilds.Count / PerMap] : wilds.ElementAtOrDefault(number);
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
