namespace Tarsovin.Engine;

public enum ImageFit
{
    /// <summary>Shows the whole picture and keeps its proportions.</summary>
    Contain,

    /// <summary>Fills the frame and keeps the proportions, and clips the rest of the picture.</summary>
    Cover,
    Stretch,

    /// <summary>Stretches all but the picture's border.</summary>
    Sliced,
}

/// <summary>The direction in which a partly filled image or bar is filled.</summary>
public enum FillMode
{
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,
    Clockwise,
    Anticlockwise,
}

/// <summary>
/// A picture, tinted by the colour. Without a size of its own it is as large as the picture.
/// </summary>
public class Image(Picture? picture) : Graphic
{
    public Image()
        : this(null) { }

    public Picture? Picture
    {
        get;
        set
        {
            if (field?.Size != value?.Size && (Width == null || Height == null))
                Invalidate();
            field = value;
        }
    } = picture;

    public ImageFit Fit { get; set; }

    /// <summary>
    /// Which part of a picture that is too high for its frame stays visible, from 0, the top, to 1, the bottom.
    /// </summary>
    public float Focus { get; set; } = 0.5f;

    /// <summary>Whether the picture is drawn. Hiding it affects neither the layout nor the children.</summary>
    public bool Visible { get; set; } = true;

    /// <summary>The fraction of the picture that is drawn.</summary>
    public float FillAmount
    {
        get;
        set => field = Maths.Clamp01(value);
    } = 1;
    public FillMode FillMode { get; set; }

    /// <summary>From 0, the picture's own colours, to 1, greyscale.</summary>
    public float Grey { get; set; }

    /// <summary>The radius of the picture's corners.</summary>
    public float Radius { get; set; }

    internal override bool DrawsInsideRect => true;

    /// <summary>The filled part of a rectangle, for a fill that is not circular.</summary>
    public static Rect Filled(Rect rect, FillMode mode, float amount) =>
        mode switch
        {
            FillMode.FromRight => rect with { X = rect.XMax - rect.Width * amount, Width = rect.Width * amount },
            FillMode.FromBottom => rect with { Height = rect.Height * amount },
            FillMode.FromTop => rect with { Y = rect.YMax - rect.Height * amount, Height = rect.Height * amount },
            _ => rect with { Width = rect.Width * amount },
        };

    /// <summary>
    /// The rectangle of a picture in a frame, according to <see cref="Fit"/>. With <see cref="ImageFit.Cover"/> it may
    /// extend beyond the frame.
    /// </summary>
    public Rect Framed(Picture picture, Rect frame)
    {
        var zoom = frame.Size / picture.Size;
        return Fit switch
        {
            ImageFit.Contain => Rect.Around(frame.Center, picture.Size * MathF.Min(zoom.X, zoom.Y)),
            ImageFit.Cover => Covering(frame, picture.Size * MathF.Max(zoom.X, zoom.Y)),
            _ => frame,
        };
    }

    Rect Covering(Rect frame, Vector2 size) =>
        Rect.Around(frame.Center + new Vector2(0, (Focus - 0.5f) * (size.Y - frame.Height)), size);

    protected override float ContentWidth() =>
        Picture == null ? base.ContentWidth()
        : Height is { } height ? height * Picture.Width / Picture.Height
        : Picture.Width;

    protected override float ContentHeight(float width) =>
        Picture == null ? base.ContentHeight(width)
        : Fit == ImageFit.Sliced ? Picture.Height
        : width * Picture.Height / Picture.Width;

    protected override bool ContentCanShrink(bool horizontally) => true;

    protected internal override void Paint(Painter painter)
    {
        if (!Visible || Picture == null || !(FillAmount > 0))
            return;
        // A picture that fills its frame must also fill the frame's last pixels, or a line of the background shows.
        var frame = Fit == ImageFit.Contain ? Rect : painter.Snap(Rect);
        var area = Framed(Picture, frame);
        var shown = Fit == ImageFit.Cover ? frame : area;
        int? frameClip = Fit == ImageFit.Cover || Radius > 0 ? painter.Clip(shown, Radius) : null;
        int? fillClip = FillAmount < 1 ? ClipToFill(painter, shown) : null;
        if (Fit == ImageFit.Sliced)
            painter.SlicedPicture(Picture, area, ColorOn(painter), Grey);
        else
            painter.Picture(Picture, area, ColorOn(painter), Grey);
        // If there are two clips, unclipping the outer one ends both.
        if ((frameClip ?? fillClip) is { } saved)
            painter.Unclip(saved);
    }

    int ClipToFill(Painter painter, Rect area) =>
        FillMode switch
        {
            FillMode.Clockwise => painter.ClipPie(area, FillAmount),
            FillMode.Anticlockwise => painter.ClipPie(area, FillAmount, from: 1 - FillAmount),
            _ => painter.Clip(Filled(area, FillMode, FillAmount)),
        };
}
