using SkiaSharp;

namespace vantor.ui;

/// <summary>
/// The passes that finish a perk's picture. Each takes the material's values as they are now, and answers a picture
/// that is rasterised only if it is ever shown.
/// </summary>
static class PerkShader
{
    public const string Name = "UIPerkShader";

    /// <summary>
    /// How far a picture is drawn towards its perk's colour. Any more and the dark ones vanish on a panel.
    /// </summary>
    const float TintStrength = 0.35f;

    public static readonly ShaderMaterial Default = new(Name);

    /// <summary>The picture's silhouette in the colour "blend".</summary>
    public static Picture ColorShift(Picture source, ShaderMaterial material)
    {
        var color = material.GetColor(PerkIconProcessor.blendProp).ToSkia();
        return Filtered(source, paint => paint.ColorFilter = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn));
    }

    /// <summary>Smears the picture along "direction", by "radius" pixels of a picture "width" wide.</summary>
    public static Picture Blur(Picture source, ShaderMaterial material)
    {
        float pixel = source.Width / material.GetFloat(PerkIconProcessor.widthProp);
        var reach = material.GetVector(PerkIconProcessor.directionProp) * pixel;
        reach *= material.GetFloat(PerkIconProcessor.radiusProp);
        return Filtered(source, paint => paint.ImageFilter = SKImageFilter.CreateBlur(reach.X, reach.Y));
    }

    /// <summary>
    /// The source, coloured by "blend" if "blendit" is set, over its glow in "tint" at "alphaMultiplier".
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
