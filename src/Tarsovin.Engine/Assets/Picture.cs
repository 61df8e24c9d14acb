using System.Threading;
using System.Threading.Tasks;
using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// Anything that the interface or a sprite can show. Files are decoded, and drawings rasterised, only when necessary.
/// </summary>
public abstract class Picture(int width, int height)
{
    /// <summary>
    /// Some assets have a half-size copy, whose name ends in this. It is used where the picture is drawn small.
    /// </summary>
    public const string HalfSuffix = "_half";

    const int MaxSide = 4096;
    const int MaxThumbnailSide = 1024;
    const int ThumbnailQuality = 90;
    const int IconSide = 24;
    static int versions;

    protected static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public string Name { get; set; } = "";
    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;
    public Vector2 Size => new(Width, Height);

    /// <summary>
    /// Changes whenever the pixels do. No two pictures have the same version, so it also identifies the picture.
    /// </summary>
    internal int Version { get; private set; } = Interlocked.Increment(ref versions);

    /// <summary>Called in every frame in which the picture is visible, even if that frame is not redrawn.</summary>
    internal virtual void MarkVisible() { }

    /// <summary>
    /// The edges that a nine-slice keeps unstretched, in the picture's pixels: left, bottom, right, top.
    /// </summary>
    public Vector4 Border { get; set; }

    public static Picture FromImage(SKImage image) => new RasterPicture(image);

    /// <summary>
    /// Reads the header of a picture file, such as PNG, JPEG or WebP. Returns null if the file is not a picture, or has
    /// a side of more than 4,096 pixels, because a small file can decode to gigabytes.
    /// </summary>
    public static Picture? Decode(byte[] bytes)
    {
        var image = bytes.Length > 0 ? SKImage.FromEncodedData(bytes) : null;
        if (image is { Width: <= MaxSide, Height: <= MaxSide })
            return FromImage(image);
        image?.Dispose();
        return null;
    }

    /// <summary>
    /// Like <see cref="Decode"/>, but reduces a large picture to 1,024 pixels on its longer side. This takes a while,
    /// so call it on another thread.
    /// </summary>
    public static Picture? DecodeThumbnail(byte[] bytes)
    {
        if (Decode(bytes) is not { } whole)
            return null;
        float scale = (float)MaxThumbnailSide / Math.Max(whole.Width, whole.Height);
        if (scale >= 1)
            return whole;

        // Nobody else has this picture, so its image can be disposed of.
        using var image = whole.ImageAt(whole.Width, whole.Height);
        using var reduced = new SKBitmap(
            Maths.CeilToInt(whole.Width * scale),
            Maths.CeilToInt(whole.Height * scale),
            SKColorType.Rgba8888,
            image.AlphaType
        );
        if (!image.ScalePixels(reduced.PeekPixels(), Smooth, SKImageCachingHint.Disallow))
            return null;
        using var file = reduced.Encode(
            image.AlphaType == SKAlphaType.Opaque ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Webp,
            ThumbnailQuality
        );
        return FromImage(SKImage.FromEncodedData(file));
    }

    /// <summary>A drawing in code, on a canvas of the given size with y down. It stays crisp at any size.</summary>
    public static Picture Drawn(int width, int height, Action<SKCanvas> draw) => new VectorPicture(width, height, draw);

    /// <summary>A white icon, to be tinted, from SVG path data on a grid of 24.</summary>
    public static Picture Icon(Func<string> outline) =>
        Drawn(
            IconSide,
            IconSide,
            canvas =>
            {
                using var path = SKPath.ParseSvgPathData(outline());
                using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
                canvas.DrawPath(path, white);
            }
        );

    /// <summary>An image for drawing at about this size. The picture owns it: do not dispose it.</summary>
    public abstract SKImage ImageAt(int width, int height);

    public virtual void Draw(SKCanvas canvas, SKRect area, SKPaint? paint = null)
    {
        var matrix = canvas.TotalMatrix;
        float width = area.Width * new Vector2(matrix.ScaleX, matrix.SkewY).Length();
        float height = area.Height * new Vector2(matrix.SkewX, matrix.ScaleY).Length();
        canvas.DrawImage(ImageAt(Maths.CeilToInt(width), Maths.CeilToInt(height)), area, Smooth, paint);
    }

    /// <summary>
    /// If this is a drawing, starts to rasterise it at its own size on another thread, for a screen that will show it
    /// soon.
    /// </summary>
    public virtual void Prerender() { }

    public override string ToString() => Name;

    protected void MarkChanged() => Version = Interlocked.Increment(ref versions);

    internal static Picture? FromAsset(string path)
    {
        if (Resources.FileOf(path, ".png", ".jpg", ".webp") is not { } file)
            return null;
        if (Decode(File.ReadAllBytes(file)) is not RasterPicture picture)
            return null;
        (picture.Name, picture.Half) = (path, FromAsset(path + HalfSuffix));
        return picture;
    }

    sealed class RasterPicture(SKImage image) : Picture(image.Width, image.Height)
    {
        const int MaxUnreducedSide = 512;

        readonly Dictionary<int, Raster> reduced = [];

        public Picture? Half { get; set; }

        public override SKImage ImageAt(int width, int height)
        {
            // For a thumbnail, decode the half-size file and not the megabytes of the whole picture.
            if (Half != null && Half.Width >= width && Half.Height >= height)
                return Half.ImageAt(width, height);
            int halvings = 0;
            while (
                Math.Max(Width, Height) >> halvings > MaxUnreducedSide
                && Width >> (halvings + 1) >= width
                && Height >> (halvings + 1) >= height
            )
                halvings++;
            return halvings == 0 ? image : (reduced.GetValueOrDefault(halvings) ?? Reduce(halvings)).Use();
        }

        Raster Reduce(int halvings)
        {
            var info = new SKImageInfo(Width >> halvings, Height >> halvings, SKColorType.Rgba8888);
            using var surface = SKSurface.Create(info);
            surface.Canvas.DrawImage(image, info.Rect, Smooth);
            return reduced[halvings] = Raster.AddToCache(surface.Snapshot(), () => reduced.Remove(halvings));
        }
    }

    sealed class VectorPicture(int width, int height, Action<SKCanvas> draw) : Picture(width, height)
    {
        const int StepsPerDoubling = 3;
        const float RoundingError = 0.01f;

        readonly Dictionary<int, Raster> rasters = [];
        Task<SKImage>? prerendered;

        public override void Prerender() => prerendered ??= Task.Run(() => Rasterise(1));

        // Round the size up to the next of a few steps. Otherwise a pulsing picture would be rasterised every frame.
        public override SKImage ImageAt(int width, int height)
        {
            float wanted = MathF.Max(MathF.Max(width, 1f) / Width, (float)height / Height);
            float scale = MathF.Min(wanted, (float)MaxSide / Math.Max(Width, Height));
            int step = Maths.CeilToInt(MathF.Log2(scale) * StepsPerDoubling - RoundingError);
            return (rasters.GetValueOrDefault(step) ?? Make(step)).Use();
        }

        Raster Make(int step)
        {
            var image = step == 0 ? prerendered?.Result : null;
            prerendered = null;
            image ??= Rasterise(MathF.Pow(2, (float)step / StepsPerDoubling));
            return rasters[step] = Raster.AddToCache(image, () => rasters.Remove(step));
        }

        SKImage Rasterise(float scale)
        {
            var info = new SKImageInfo(
                Maths.CeilToInt(Width * scale),
                Maths.CeilToInt(Height * scale),
                SKColorType.Rgba8888
            );
            using var surface = SKSurface.Create(info);
            surface.Canvas.Scale((float)info.Width / Width, (float)info.Height / Height);
            draw(surface.Canvas);
            return surface.Snapshot();
        }
    }
}
