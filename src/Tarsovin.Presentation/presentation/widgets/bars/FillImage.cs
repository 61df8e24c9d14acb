namespace vantor.engine;

/// <summary>
/// A fill in the interface. Without pictures it is a plain bar in its two colours, rounded by its radius.
/// </summary>
public class FillImage : Image, IFillObject
{
    public float maxFill = 1;
    public float minFill;

    /// <summary>Looks like the other bars: the filled part is rounded at both ends, and lies on the rest.</summary>
    public bool hasRoundEnd;

    public FillImage() => shading = new FillShading("Vantor/UI/LuxeUIShader", picture => Picture = picture);

    public FillShading shading { get; }

    public float fill
    {
        get => shading.fill;
        set => shading.SetFill(CalculateFill(value));
    }

    public Picture? fromSprite
    {
        get => shading.fromSprite;
        set => shading.SetFromSprite(value);
    }

    public Picture? toSprite
    {
        get => shading.toSprite;
        set => shading.SetToSprite(value);
    }

    public Color fromColor
    {
        get => shading.fromColor;
        set => shading.SetFromColor(value);
    }

    public Color toColor
    {
        get => shading.toColor;
        set => shading.SetToColor(value);
    }

    public Vector2 pivot
    {
        get => shading.pivot;
        set => shading.SetPivot(value);
    }

    public FillType fillType
    {
        get => shading.fillType;
        set => shading.SetFillType(value);
    }

    public bool flip
    {
        get => shading.flip;
        set => shading.SetFlip(value);
    }

    public bool grayscale
    {
        get => shading.grayscale;
        set => shading.SetGrayscale(value);
    }

    public bool areColorsSwapped => shading.areColorsSwapped;

    public float CalculateFill(float v) => Maths.LerpUnclamped(minFill, maxFill, v);

    /// <summary>False when they are already that way round.</summary>
    public bool SwapColors(bool doSwap)
    {
        Log.Debug("Swapped");
        return shading.SwapColors(doSwap);
    }

    public Node GetSceneObject() => this;

    public Node GetTransform() => this;

    public void SetActive(bool beActive) => Active = beActive;

    protected override void Paint(Painter painter)
    {
        if (!Visible)
            return;
        var area = Picture is { } picture && Fit == ImageFit.Contain ? Contained(picture) : Rect;
        float amount = Maths.Clamp01(fill);
        if (hasRoundEnd)
        {
            PaintLook(painter, area, null, fromColor);
            Meter.PaintFill(painter, area, FillMode.FromLeft, amount, toColor * ColorOn(painter));
            return;
        }
        bool hasEmptyLook = fromSprite != null || toSprite == null;

        if (fillType == FillType.Transparency)
        {
            if (hasEmptyLook)
                PaintLook(painter, area, Picture, fromColor.WithAlpha(fromColor.A * (1 - amount)));
            PaintLook(painter, area, toSprite ?? Picture, toColor.WithAlpha(toColor.A * amount));
            return;
        }

        if (hasEmptyLook)
            PaintShare(painter, area, 1 - amount, fromFarEnd: !flip, Picture, fromColor);
        PaintShare(painter, area, amount, fromFarEnd: flip, toSprite ?? Picture, toColor);
    }

    Rect Contained(Picture picture) =>
        Rect.Around(Rect.Center, picture.Size * MathF.Min(Rect.Width / picture.Width, Rect.Height / picture.Height));

    void PaintShare(Painter painter, Rect area, float share, bool fromFarEnd, Picture? picture, Color color)
    {
        if (!(share > 0))
            return;
        int? saved =
            share >= 1
                ? null
                : fillType switch
                {
                    FillType.Radial => painter.ClipPie(
                        Rect.Around(area.Center + pivot * area.Size, area.Size),
                        share,
                        fromFarEnd ? 1 - share : 0
                    ),
                    FillType.Vertical => painter.Clip(
                        Filled(area, fromFarEnd ? FillMode.FromTop : FillMode.FromBottom, share)
                    ),
                    _ => painter.Clip(Filled(area, fromFarEnd ? FillMode.FromRight : FillMode.FromLeft, share)),
                };
        PaintLook(painter, area, picture, color);
        if (saved is { } clip)
            painter.Unclip(clip);
    }

    void PaintLook(Painter painter, Rect area, Picture? picture, Color color)
    {
        color *= ColorOn(painter);
        float grey = grayscale ? 1 : Grey;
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
