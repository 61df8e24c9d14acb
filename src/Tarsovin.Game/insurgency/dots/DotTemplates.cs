/*
 * Builds the nodes and widgets behind the template names, wiring each component to its sprite. The
 * diamond and disc pictures are drawn by Rimmed, which layers shapes from Paint, and are kept
 * after their first use, so dots of a kind share one picture. The two bursts differ in where they
 * are shown, on the map or on the screen, but take their duration and shard movement from the same
 * constant and ShardOffset.
 */
using SkiaSharp;

namespace vantor.game;

/// <summary>
/// The templates of the dots: red diamonds for insurgents, small discs for patrols, and smaller dots for traffic.
/// </summary>
static class DotTemplates
{
    public const string PersonDot = "prefabs/Dot";

    const float DiamondSize = 17;
    const float PatrolSize = 9;
    const float BurstSeconds = 0.5f;

    static Picture Diamond => field ??= Rimmed(Theme.Insurgent, isDiamond: true);

    static Picture NationalPatrol => field ??= Rimmed(Theme.National, isDiamond: false);

    static Picture CoalitionPatrol => field ??= Rimmed(Theme.Coalition, isDiamond: false);

    [Template(PersonDot)]
    static Node Person()
    {
        var sprite = new SpriteNode("Sprite", Diamond)
        {
            Size = new Vector2(DiamondSize),
            Order = 1,
            MaxViewFraction = 0.08f,
        };
        sprite.FacingPivot = sprite;
        var dot = new Dot { sprite = sprite };
        return new Node("Dot", sprite).With(dot).With(new DotMarker(dot));
    }

    [Template("prefabs/DumbDot")]
    static Node Patrol()
    {
        var sprite = new SpriteNode("Sprite") { Size = new Vector2(PatrolSize), Order = 1 };
        var states = TokenKit.States(sprite, ("nat", NationalPatrol), ("int", CoalitionPatrol));
        var dot = new DumbDot { stateSprite = states };
        var node = new Node("DumbDot", sprite).With(dot);
        // On touch devices nothing adjusts the size, so a patrol stays at PatrolSize there.
        return FrontEnd.IsTouch ? node : node.With(new EveryFrame(FitToView));

        // A patrol is smaller when zoomed in, and shrinks further where it would walk over a model.
        void FitToView()
        {
            if (dot.zone is not { } zone)
                return;
            // The zoom factor runs from 0.55 at zoom 0 to 1 at zoom 1. At 0.5 it is 0.775, which
            // makes the size 9 * 0.775 = 6.975 before models are considered.
            float size = PatrolSize * Maths.Lerp(0.55f, 1, zone.world.gameCamera.GetZoom());
            sprite.Size = new Vector2(size * ModelStand.ScaleNearModels(zone, node.WorldPosition.XY()));
        }
    }

    [Template("PC/prefabs/CityDot3d")]
    static Node Traffic()
    {
        var sprite = new SpriteNode("Sprite", BasicPictures.SoftDot) { Size = new Vector2(3), Color = Theme.Cream };
        return new Node("CityDot", sprite).With(new CityDot { sprite = sprite });
    }

    [Template("RebelDotSplit")]
    static Node MapBurst()
    {
        SpriteNode[] shards = [.. Enumerable.Range(0, 4).Select(_ => new SpriteNode("Shard", Diamond) { Order = 1 })];
        return new Node("RebelDotSplit", shards).With(
            new Animator().State(
                "RebelDotDestroy",
                BurstSeconds,
                t =>
                {
                    for (int i = 0; i < shards.Length; i++)
                    {
                        // Position, size and colour follow from t alone, with nothing carried over
                        // between frames. At t = 1 the shard is fully transparent.
                        shards[i].Position = ShardOffset(i, t);
                        shards[i].Size = new Vector2(DiamondSize / 2);
                        shards[i].Color = Color.White.WithAlpha(1 - t);
                    }
                }
            )
        );
    }

    [Template("PC/RebelDotSplit3d")]
    static Node ScreenBurst()
    {
        Image[] shards =
        [
            .. Enumerable.Range(0, 4).Select(_ => new Image(Diamond).Size(DiamondSize / 2).Anchor(Anchor.Center)),
        ];
        var burst = new Widget(shards).Size(DiamondSize).ClickThrough();
        var animator = new Animator().State(
            "RebelDotDestroy3d",
            BurstSeconds,
            t =>
            {
                // Fading the parent fades the four shards together, whereas the map burst has to
                // fade each sprite by itself.
                burst.Opacity = 1 - t;
                for (int i = 0; i < shards.Length; i++)
                    shards[i].Position = ShardOffset(i, t);
            }
        );
        // The screen space object must get the same animator that is attached to the widget, or it
        // would control one that moves nothing here.
        return burst.With(animator).With(new ScreenSpaceObject { animator = animator });
    }

    // The diamond breaks into four quarters, which fly apart and slow down.
    static Vector3 ShardOffset(int shard, float t)
    {
        // Each shard is a quarter turn further: 0 goes along +x, 1 along +y, 2 along -x and 3
        // along -y, towards the corners of the diamond.
        var (sin, cos) = MathF.SinCos(shard * MathF.PI / 2);
        // The distance is 17 * 0.25 = 4.25 at t = 0, 14.45 at t = 0.5 and 17.85 at t = 1. The term
        // t * (2 - t) flattens towards the end, which gives the slowing down.
        return new Vector3(cos, sin, 0) * DiamondSize * (0.25f + 0.8f * t * (2 - t));
    }

    static Picture Rimmed(Color face, bool isDiamond) =>
        Picture.Drawn(
            64,
            64,
            canvas =>
            {
                // Moving the origin to the middle must come before the rotation, so that the shape
                // turns about its own centre, where Paint draws it.
                canvas.Translate(32, 32);
                canvas.RotateDegrees(45);
                // Painted from back to front, so each smaller shape leaves a rim of the one below.
                // A half side of 23 puts the diamond's corners about 32.5 from the centre, and
                // their rounding brings them back to about 31.7, just within the 32 available.
                Paint(canvas, isDiamond ? 23 : 22, Theme.Desk.WithAlpha(isDiamond ? 0.95f : 0.3f), isDiamond);
                Paint(canvas, 19.5f, Theme.Cream, isDiamond);
                Paint(canvas, 15, face, isDiamond);
            }
        );

    // A disc goes through the corners that the square would have.
    static void Paint(SKCanvas canvas, float halfSide, Color color, bool isSquare)
    {
        using var paint = new SKPaint { IsAntialias = true, ColorF = new SKColorF(color.R, color.G, color.B, color.A) };
        if (isSquare)
            canvas.DrawRoundRect(-halfSide, -halfSide, 2 * halfSide, 2 * halfSide, 2, 2, paint);
        else
            canvas.DrawCircle(0, 0, halfSide * 1.4f, paint);
    }
}
