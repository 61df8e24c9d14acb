using System.Threading;
using System.Threading.Tasks;
using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>Anything that the interface or a sprite can show. Pixels are made only when it is first drawn.</summary>
public abstract class Picture(int width, int height)
{
    /// <summary>Ends the name of an asset's half-size copy, if it has one. Thumbnails are read from that.</summary>
    public const string HalfSuffix = "_half";

    const int LongestSide = 4096;
    const int IconSide = 24;
    static int editions;

    protected static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public string Name { get; set; } = "";
    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;
    public Vector2 Size => new(Width, Height);

    /// <summary>A number that no other picture has, and that changes whenever this one's pixels do.</summary>
    internal int Edition { get; private set; } = Interlocked.Increment(ref editions);

    /// <summary>Somebody looks at it in this frame, even if that looks like the last one and is not drawn.</summary>
    internal virtual void Watch() { }

    /// <summary>
    /// The edges that a nine-slice keeps unstretched, in the picture's pixels: left, bottom, right, top.
    /// </summary>
    public Vector4 Border { get; set; }

    public static Picture FromImage(SKImage image) => new RasterPicture(image);

    /// <summary>
    /// Reads the head of a PNG, JPEG or WebP file. Null when it is none of these, or over 4,096 pixels a side: a small
    /// file can stand for gigabytes of pixels.
    /// </summary>
    public static Picture? Decode(byte[] bytes)
    {
        var image = bytes.Length > 0 ? SKImage.FromEncodedData(bytes) : null;
        if (image is { Width: <= LongestSide, Height: <= LongestSide })
            return FromImage(image);
        image?.Dispose();
        return null;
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

    /// <summary>The pixels to use at about this size. The picture keeps them: do not dispose.</summary>
    public abstract SKImage ImageAt(int width, int height);

    public virtual void Draw(SKCanvas canvas, SKRect area, SKPaint? paint = null)
    {
        var matrix = canvas.TotalMatrix;
        float width = area.Width * new Vector2(matrix.ScaleX, matrix.SkewY).Length();
        float height = area.Height * new Vector2(matrix.SkewX, matrix.ScaleY).Length();
        canvas.DrawImage(ImageAt(Maths.CeilToInt(width), Maths.CeilToInt(height)), area, Smooth, paint);
    }

    /// <summary>Has another thread draw it at its own size, for a screen that is about to show it.</summary>
    public virtual void DrawAhead() { }

    public override string ToString() => Name;

    protected void MarkChanged() => Edition = Interlocked.Increment(ref editions);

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
        const int LongestSmallOne = 512;

        readonly Dictionary<int, Raster> reduced = [];

        public Picture? Half { get; set; }

        // A thumbnail does without the megabytes of the whole picture.
        public override SKImage ImageAt(int width, int height)
        {
            if (Half != null && Half.Width >= width && Half.Height >= height)
                return Half.ImageAt(width, height);
            int halvings = 0;
            while (
                Math.Max(Width, Height) >> halvings > LongestSmallOne
                && Width >> (halvings + 1) >= width
                && Height >> (halvings + 1) >= height
            )
                halvings++;
            return halvings == 0 ? image : (reduced.GetValueOrDefault(halvings) ?? Reduce(halvings)).Show();
        }

        Raster Reduce(int halvings)
        {
            var info = new SKImageInfo(Width >> halvings, Height >> halvings, SKColorType.Rgba8888);
            using var surface = SKSurface.Create(info);
            surface.Canvas.DrawImage(image, info.Rect, Smooth);
            return reduced[halvings] = Raster.Keep(surface.Snapshot(), () => reduced.Remove(halvings));
        }
    }

    sealed class VectorPicture(int width, int height, Action<SKCanvas> draw) : Picture(width, height)
    {
        const int StepsPerDoubling = 3;

        readonly Dictionary<int, Raster> rasters = [];
        Task<SKImage>? ahead;

        public override void DrawAhead() => ahead ??= Task.Run(() => Rasterise(1));

        // Sizes come in steps, so that a picture that pulses is not rasterised again every frame.
        public override SKImage ImageAt(int width, int height)
        {
            float wanted = MathF.Max(MathF.Max(width, 1f) / Width, (float)height / Height);
            float scale = MathF.Min(wanted, (float)LongestSide / Math.Max(Width, Height));
            int step = Maths.CeilToInt(MathF.Log2(scale) * StepsPerDoubling - 0.01f);
            return (rasters.GetValueOrDefault(step) ?? Make(step)).Show();
        }

        Raster Make(int step)
        {
            var image = step == 0 ? ahead?.Result : null;
            ahead = null;
            image ??= Rasterise(MathF.Pow(2, (float)step / StepsPerDoubling));
            return rasters[step] = Raster.Keep(image, () => rasters.Remove(step));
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
