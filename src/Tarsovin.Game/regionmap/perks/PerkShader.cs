using SkiaSharp;

namespace vantor.ui;

/// <summary>
/// The steps that produce a perk's picture. Each reads the material's current values. The pictures are rasterised when
/// they are first shown.
/// </summary>
static class PerkShader
{
    public const string Name = "UIPerkShader";

    /// <summary>
    /// How strongly a picture is tinted in the colour of its perk. With more, dark colours would be illegible on a
    /// panel.
    /// </summary>
    const float TintStrength = 0.35f;

    public static readonly ShaderMaterial Default = new(Name);

    /// <summary>Fills the picture's silhouette with the material's "blend" colour.</summary>
    public static Picture ColorShift(Picture source, ShaderMaterial material)
    {
        var color = material.GetColor(PerkIconProcessor.blendProp).ToSkia();
        return Filtered(source, paint => paint.ColorFilter = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn));
    }

    /// <summary>
    /// Blurs along the material's "direction". Its "radius" is in pixels of a picture that is "width" pixels wide.
    /// </summary>
    public static Picture Blur(Picture source, ShaderMaterial material)
    {
        float pixel = source.Width / material.GetFloat(PerkIconProcessor.widthProp);
        var reach = material.GetVector(PerkIconProcessor.directionProp) * pixel;
        reach *= material.GetFloat(PerkIconProcessor.radiusProp);
        return Filtered(source, paint => paint.ImageFilter = SKImageFilter.CreateBlur(reach.X, reach.Y));
    }

    /// <summary>
    /// Draws the source over its glow. The glow has the colour "tint" and the opacity "alphaMultiplier". If "blendit"
    /// is set, the source is tinted with "blend".
    /// </summary>
    public static Picture Combine(Picture source, Picture? glow, ShaderMaterial material)
    {
        var blend = material.GetColor(PerkIconProcessor.blendProp);
        var wash = blend.WithAlpha(blend.A * TintStrength * material.GetFloat(PerkIconProcessor.blendIt)).ToSkia();
        var halo = material
            .GetColor(PerkIconProcessor.tintProp)
            .WithAlpha(material.GetFloat(PerkIconProcessor.alphaBlend));
        return Picture.Drawn(
            source.Width,
            source.Height,
            canvas =>
            {
                if (glow != null)
                    Draw(
                        canvas,
                        glow,
                        paint => paint.ColorFilter = SKColorFilter.CreateBlendMode(halo.ToSkia(), SKBlendMode.SrcIn)
                    );
                Draw(
                    canvas,
                    source,
                    paint => paint.ColorFilter = SKColorFilter.CreateBlendMode(wash, SKBlendMode.SrcATop)
                );
            }
        );
    }

    static Picture Filtered(Picture source, Action<SKPaint> setUp) =>
        Picture.Drawn(source.Width, source.Height, canvas => Draw(canvas, source, setUp));

    static void Draw(SKCanvas canvas, Picture picture, Action<SKPaint> setUp)
    {
        using var paint = new SKPaint();
        setUp(paint);
        picture.Draw(canvas, SKRect.Create(picture.Width, picture.Height), paint);
    }
}
