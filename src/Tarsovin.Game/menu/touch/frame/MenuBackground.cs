using SkiaSharp;

namespace vantor.menu;

/// <summary>
/// A region's map behind the touch menu. It is bright on the home screen, and moves and darkens on the others.
/// </summary>
public class MenuBackground : Widget
{
    const float Overhang = 96;
    const float MaxShade = 0.62f;

    static readonly Picture DarkGradient = Picture.Drawn(256, 4, DrawDarkGradient);

    /// <summary>The old picture during a fade.</summary>
    public readonly Image picture = Theme.Picture().Cover().Fill();
    public readonly Image backgroundTo = Theme.Picture().Cover().Fill().Inactive();

    readonly Widget land;
    readonly Box shade = new Box().Color(Color.Clear).Fill();

    public MenuBackground()
    {
        land = Stack(picture, backgroundTo).Fill(-Overhang);
        this.Containing(land, new Image(DarkGradient) { Fit = ImageFit.Stretch }.Fill(), shade)
            .Named("Background")
            .Fill()
            .CatchingPointer();
    }

    public void SetOffset(Vector2 offset)
    {
        // 1 on the home screen, and 0 on all others
        float homeward = Maths.InverseLerp(DoZOR.backgroundCenter.X, DoZOR.backgroundRight.X, offset.X);
        land.Position = new(Maths.Lerp(-Overhang, Overhang, homeward), 0, 0);
        shade.Color = Theme.Desk.WithAlpha(MaxShade * (1 - homeward));
    }

    public void SetFade(float progress)
    {
        backgroundTo.Opacity = progress;
        (picture.Active, backgroundTo.Active) = (progress < 1, progress > 0);
    }

    static void DrawDarkGradient(SKCanvas canvas)
    {
        float[] alphas = [0.96f, 0.9f, 0.2f, 0.06f];
        using var gradient = SKShader.CreateLinearGradient(
            new(0, 0),
            new(256, 0),
            [.. alphas.Select(alpha => Theme.Desk.WithAlpha(alpha).ToSkia())],
            [0, 0.36f, 0.62f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = gradient };
        canvas.DrawPaint(paint);
    }
}
