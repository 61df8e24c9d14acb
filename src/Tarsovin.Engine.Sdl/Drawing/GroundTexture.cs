using System.Threading.Tasks;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// The texture of the current map's ground, by far the largest of all. Like a JPEG, it stores the brightness at full
/// resolution and the colour at half, which takes a third of the memory. Shaders sample it with a function from
/// <c>ground-picture.glsl</c>.
/// </summary>
sealed unsafe class GroundTexture(GL gl)
{
    sealed record Planes(List<SKBitmap> Brightness, SKBitmap Color);

    SKImage? image;
    SKSizeI size;
    Task<Planes>? decoding;

    public uint Brightness { get; private set; }

    /// <summary>
    /// Two chroma channels: red minus blue, and green minus the mean of both. They need no mipmaps, because from a
    /// distance only the brightness would flicker.
    /// </summary>
    public uint Color { get; private set; }

    /// <summary>
    /// Deletes the previous picture's textures, and starts to decode this picture on another thread. Does nothing if this
    /// has been done already.
    /// </summary>
    public void Prepare(Picture picture)
    {
        var next = picture.ImageAt(picture.Width, picture.Height);
        var allowed = TextureCache.TextureSizeOf(gl, next);
        var textureSize = new SKSizeI(Even(allowed.Width), Even(allowed.Height));
        if (next == image && textureSize == size)
            return;
        Delete();
        decoding = StartDecoding(next, textureSize);
        (image, size) = (next, textureSize);
    }

    /// <summary>Uploads the picture if it is not in the textures yet, waiting until it is decoded.</summary>
    public GroundTexture Load(Picture picture)
    {
        Prepare(picture);
        if (decoding == null)
            return this;
        var planes = decoding.Result;
        decoding = null;
        AllocateTextures();
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.BindTexture(TextureTarget.Texture2D, Brightness);
        for (int level = 0; level < planes.Brightness.Count; level++)
            TextureCache.UploadLevel(gl, level, InternalFormat.R8, GLEnum.Red, planes.Brightness[level]);
        gl.BindTexture(TextureTarget.Texture2D, Color);
        TextureCache.UploadLevel(gl, 0, InternalFormat.RG8, GLEnum.RG, planes.Color);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        Free(planes);
        return this;
    }

    public void Delete()
    {
        DiscardDecoding();
        gl.DeleteTexture(Brightness);
        gl.DeleteTexture(Color);
        (Brightness, Color, image) = (0, 0, null);
    }

    void DiscardDecoding()
    {
        decoding?.ContinueWith(static unwanted => Free(unwanted.Result));
        decoding = null;
    }

    // A separate method, because its lambda allocates a closure. In Prepare, that would happen in every frame, even if
    // there is nothing to decode.
    static Task<Planes> StartDecoding(SKImage image, SKSizeI size) => Task.Run(() => Decode(image, size));

    static void Free(Planes planes)
    {
        planes.Brightness.ForEach(static level => level.Dispose());
        planes.Color.Dispose();
    }

    static int Even(int length) => Math.Max(length / 2 * 2, 2);

    static Planes Decode(SKImage image, SKSizeI size)
    {
        using var pixels = TextureCache.Decode(image, size);
        var brightness = new SKBitmap(size.Width, size.Height, SKColorType.Alpha8, SKAlphaType.Premul);
        var (width, height) = (size.Width / 2, size.Height / 2);
        var color = new SKBitmap(width, height, SKColorType.Rg88, SKAlphaType.Premul);
        Parallel.For(
            0,
            height,
            y =>
            {
                byte* upper = Row(pixels, 2 * y);
                byte* lower = Row(pixels, 2 * y + 1);
                WriteBrightness(upper, Row(brightness, 2 * y), size.Width);
                WriteBrightness(lower, Row(brightness, 2 * y + 1), size.Width);
                WriteColor(upper, lower, Row(color, y), width);
            }
        );

        List<SKBitmap> levels = [brightness];
        while (levels[^1] is { Width: > 1 } or { Height: > 1 })
            levels.Add(Halved(levels[^1]));
        return new(levels, color);
    }

    static SKBitmap Halved(SKBitmap larger)
    {
        var (width, height) = (Math.Max(larger.Width / 2, 1), Math.Max(larger.Height / 2, 1));
        // The offsets of the neighbouring pixels; 0 if there is only one column or row.
        var (nextColumn, nextRow) = (Math.Min(larger.Width - 1, 1), Math.Min(larger.Height - 1, 1));
        var smaller = new SKBitmap(width, height, SKColorType.Alpha8, SKAlphaType.Premul);
        Parallel.For(
            0,
            height,
            y => WriteMeans(Row(larger, 2 * y), Row(larger, 2 * y + nextRow), nextColumn, Row(smaller, y), width)
        );
        return smaller;
    }

    static byte* Row(SKBitmap plane, int y) => (byte*)plane.GetAddress(0, y);

    static void WriteMeans(byte* upper, byte* lower, int nextColumn, byte* means, int width)
    {
        for (int x = 0; x < width; x++, upper += 2, lower += 2)
            means[x] = (byte)((upper[0] + upper[nextColumn] + lower[0] + lower[nextColumn] + 2) >> 2);
    }

    // The mean of red, green and blue, in which green counts twice. Adding 2 rounds the result.
    static void WriteBrightness(byte* pixels, byte* brightness, int width)
    {
        for (int x = 0; x < width; x++, pixels += 4)
            brightness[x] = (byte)((pixels[0] + 2 * pixels[1] + pixels[2] + 2) >> 2);
    }

    // Averages 2 × 2 pixels. Stores half of each difference, plus Zero because it can be negative.
    static void WriteColor(byte* upper, byte* lower, byte* color, int width)
    {
        const int Zero = 128;
        for (int x = 0; x < width; x++, upper += 8, lower += 8, color += 2)
        {
            int red = upper[0] + upper[4] + lower[0] + lower[4];
            int green = upper[1] + upper[5] + lower[1] + lower[5];
            int blue = upper[2] + upper[6] + lower[2] + lower[6];
            color[0] = (byte)Math.Min(((red - blue + 4) >> 3) + Zero, 255);
            color[1] = (byte)Math.Min(((2 * green - red - blue + 8) >> 4) + Zero, 255);
        }
    }

    void AllocateTextures()
    {
        var half = new SKSizeI(size.Width / 2, size.Height / 2);
        Brightness = TextureCache.Allocate(gl, InternalFormat.R8, size, GLEnum.LinearMipmapNearest);
        Color = TextureCache.Allocate(gl, InternalFormat.RG8, half, GLEnum.Linear);
    }
}
