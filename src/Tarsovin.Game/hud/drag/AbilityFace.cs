/*
 * Draws its circles once as static pictures and stacks them into a widget whose size depends on
 * the front end, desktop or touch. The constructor publishes the ring, plate, glyph and animator,
 * so that an owner such as AbilityButton can colour them and chain further animation states.
 * Motion goes through Pose, which the animator's states call with a scale and an opacity.
 */
using SkiaSharp;

namespace vantor.ui;

/// <summary>
/// The look of an ability's button: an icon on a disc, with a ring that fills up during the cooldown.
/// </summary>
public class AbilityFace : Widget
{
    public const string IdleState = "AAIdle";
    public const string CooldownEndState = "AACooldownEnd";

    const float DimmedAlpha = 0.3f;

    /// <summary>
    /// A null stroke gives a filled disc.
    /// </summary>
    public static readonly Picture Disc = Circle(radius: 64, stroke: null);

    /// <summary>
    /// A stroke straddles its radius, so 61 with a width of 6 ends at 64, exactly the edge of the
    /// 128-wide picture.
    /// </summary>
    static readonly Picture Rim = Circle(radius: 61, stroke: 6);
    static readonly Picture Ring = Circle(radius: 59, stroke: 9);

    public AbilityFace()
    {
        Fill = new FillImage
        {
            fillType = FillType.Radial,
            fromSprite = Ring,
            toSprite = Ring,
            fromColor = Theme.Track,
            toColor = Theme.Gold,
        };
        Plate = new Image(Disc);
        Glyph = new Image();
        this.Size(Theme.DesktopOrTouch(72, 112))
            .Containing(
                Fill.Fill(),
                Plate.Fill(Theme.DesktopOrTouch(9, 14)),
                new Image(Rim).Color(Theme.Cream).Fill(Theme.DesktopOrTouch(8, 12)),
                Glyph.Fill(Theme.DesktopOrTouch(20, 31))
            );
        Animator = Attach(new Animator())
            .State(IdleState, 0.01f, _ => Pose(1, 1))
            .State(CooldownEndState, 0.5f, t => Pose(1 + 0.25f * MathF.Sin(t * MathF.PI), 1));
    }

    public FillImage Fill { get; }
    public Image Plate { get; }
    public Image Glyph { get; }
    public Animator Animator { get; }

    /// <summary>Fades an icon and its ring between full and reduced opacity.</summary>
    public static Fader DimmingFader(Fader.IFadeAdapter glyph, FillImage fill) =>
        new(DimmedAlpha, glyph, new Fader.FadeImage(fill)) { maxAlpha = 1, minAlpha = DimmedAlpha };

    public void Pose(float scale, float opacity) => (Scale, Opacity) = (new Vector3(scale, scale, 1), opacity);

    static Picture Circle(float radius, float? stroke) =>
        Picture.Drawn(
            128,
            128,
            canvas =>
            {
                // White, so that the widget showing the picture decides its colour.
                using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
                paint.IsStroke = stroke != null;
                paint.StrokeWidth = stroke ?? 0;
                canvas.DrawCircle(64, 64, radius, paint);
            }
        );
}
