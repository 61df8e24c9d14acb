namespace vantor.engine;

/// <summary>
/// A progress bar, ring or timer in the interface. Without pictures, it is a plain bar with two colours, and its
/// corners are rounded by its radius.
/// </summary>
public class FillImage : Image, IFillObject
{
    public float minFill { get; set; }
    public float maxFill { get; set; } = 1;

    /// <summary>
    /// Whether it is drawn as a plain bar like a <see cref="Meter"/>: the filled part is rounded at both ends, and lies
    /// over the empty part. Such a bar is always filled from the left.
    /// </summary>
    public bool hasRoundEnd;

    public FillImage() => shading = new FillShading("Vantor/UI/LuxeUIShader", picture => Picture = picture);

    public FillShading shading { get; }

    /// <summary>Returns whether the two colours have changed places.</summary>
    public bool SwapColors(bool doSwap)
    {
        Log.Debug("Swapped");
        return shading.SwapColors(doSwap);
    }

    public Node GetSceneObject() => this;

    protected override void Paint(Painter painter)
    {
        if (!Visible)
            return;
        var area = Picture is { } picture && Fit == ImageFit.Contain ? Contained(picture) : Rect;
        float amount = Maths.Clamp01(shading.fill);
        if (hasRoundEnd)
        {
            PaintLook(painter, area, null, shading.fromColor);
            Meter.PaintFill(painter, area, FillMode.FromLeft, amount, shading.toColor * ColorOn(painter));
            return;
        }
        bool drawsEmptyPart = shading.fromSprite != null || shading.toSprite == null;

        if (shading.fillType == FillType.Transparency)
        {
            if (drawsEmptyPart)
                PaintLook(painter, area, Picture, shading.fromColor.WithAlpha(shading.fromColor.A * (1 - amount)));
            PaintLook(
                painter,
                area,
                shading.toSprite ?? Picture,
                shading.toColor.WithAlpha(shading.toColor.A * amount)
            );
            return;
        }

        if (drawsEmptyPart)
            PaintPart(painter, area, 1 - amount, fromFarEnd: !shading.flip, Picture, shading.fromColor);
        PaintPart(painter, area, amount, fromFarEnd: shading.flip, shading.toSprite ?? Picture, shading.toColor);
    }

    Rect Contained(Picture picture) =>
        Rect.Around(Rect.Center, picture.Size * MathF.Min(Rect.Width / picture.Width, Rect.Height / picture.Height));

    void PaintPart(Painter painter, Rect area, float fraction, bool fromFarEnd, Picture? picture, Color color)
    {
        if (!(fraction > 0))
            return;
        int? saved =
            fraction >= 1
                ? null
                : shading.fillType switch
                {
                    FillType.Radial => painter.ClipPie(
                        Rect.Around(area.Center + shading.pivot * area.Size, area.Size),
                        fraction,
                        fromFarEnd ? 1 - fraction : 0
                    ),
                    FillType.Vertical => painter.Clip(
                        Filled(area, fromFarEnd ? FillMode.FromTop : FillMode.FromBottom, fraction)
                    ),
                    _ => painter.Clip(Filled(area, fromFarEnd ? FillMode.FromRight : FillMode.FromLeft, fraction)),
                };
        PaintLook(painter, area, picture, color);
        if (saved is { } clip)
            painter.Unclip(clip);
    }

    void PaintLook(Painter painter, Rect area, Picture? picture, Color color)
    {
        color *= ColorOn(painter);
        float grey = shading.grayscale ? 1 : Grey;
        if (picture == null)
            painter.Box(
                area,
                Color.Lerp(color, new(color.Luminance, color.Luminance, color.Luminance, color.A), grey),
                Radius
            );
        else if (Fit == ImageFit.Sliced)
            painter.SlicedPicture(picture, area, color, grey);
        else
            painter.Picture(picture, area, color, grey);
    }
}
