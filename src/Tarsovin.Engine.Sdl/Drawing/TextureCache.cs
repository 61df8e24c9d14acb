using System.Threading.Tasks;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>The pictures that are on the graphics card. Those that go unused for a while are dropped.</summary>
sealed unsafe class TextureCache
{
    const int FramesKept = 1200;

    // Small pictures are icons and patterns, which the player's texture setting should leave legible.
    const int SmallestReduced = 1024;

    sealed class Entry(uint handle, SKSizeI size, bool exact)
    {
        public readonly uint Handle = handle;
        public readonly (SKSizeI Size, bool Exact) Kind = (size, exact);
        public int LastUsed;
    }

    readonly GL gl;
    readonly Dictionary<SKImage, Entry> entries = new(ReferenceEqualityComparer.Instance);
    readonly uint white;
    int reduction;
    int frame;
    (SKImage Image, Task<SKBitmap> Pixels, uint Handle)? ahead;

    // The last map's stays while the menu is shown: some drivers keep its memory anyway, and the next map takes it over.
    SKImage? ground;

    public TextureCache(GL gl)
    {
        this.gl = gl;
        using var pixel = SKImage.FromPixelCopy(new SKImageInfo(1, 1, SKColorType.Rgba8888), [255, 255, 255, 255]);
        white = Upload(pixel, exact: true);
    }

    /// <summary>The texture of a picture at its own size; white for none.</summary>
    public uint Of(Picture? picture) => Of(picture, 1);

    public uint Of(Picture? picture, float scale)
    {
        if (picture == null)
            return white;
        var image = picture.ImageAt((int)(picture.Width * scale), (int)(picture.Height * scale));
        if (!entries.TryGetValue(image, out var entry))
        {
            bool exact = picture is PixelPicture;
            entries[image] = entry = new(Upload(image, exact), SizeOnCard(image), exact);
        }
        entry.LastUsed = frame;
        return entry.Handle;
    }

    /// <summary>
    /// Drops all other pictures, and starts to decode this one on another thread, unless it is on the card already.
    /// </summary>
    public void MakeRoomFor(Picture picture)
    {
        var image = ground = picture.ImageAt(picture.Width, picture.Height);
        if (!entries.ContainsKey(image) && ahead?.Image != image)
            DecodeAhead(image, exact: picture is PixelPicture);
        foreach (var (other, entry) in entries)
            if (other == image)
                entry.LastUsed = frame;
            else
                Drop(other);
    }

    public void BeginFrame()
    {
        frame++;
        bool isResized = reduction != Display.TextureReduction;
        if (isResized)
            ground = null;
        DropUnused(isResized ? 0 : FramesKept);
        reduction = Display.TextureReduction;
    }

    public void DropUnused(int forFrames)
    {
        foreach (var (image, entry) in entries)
            if (image.Handle == 0 || (frame - entry.LastUsed >= forFrames && image != ground))
                Drop(image);
    }

    static SKBitmap PixelsOf(SKImage image, SKSizeI size)
    {
        var layout = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);

        // Scaling would first decode the whole file into a copy of its own.
        using var file = size == image.Info.Size ? image.EncodedData : null;
        using var codec = file == null ? null : SKCodec.Create(file);
        var pixels = NativeHeap.BitmapOf(layout);
        if (
            codec is { EncodedOrigin: SKEncodedOrigin.TopLeft }
            && codec.GetPixels(layout, pixels.GetPixels()) == SKCodecResult.Success
        )
            return pixels;

        using var target = pixels.PeekPixels();
        image.ScalePixels(target, new SKSamplingOptions(SKFilterMode.Linear), SKImageCachingHint.Disallow);
        return pixels;
    }

    void DecodeAhead(SKImage image, bool exact)
    {
        if (ahead is { } unwanted)
        {
            gl.DeleteTexture(unwanted.Handle);
            unwanted.Pixels.ContinueWith(static decoding => decoding.Result.Dispose());
        }
        // Under software GL making the room takes as long as the decoding, so the two go side by side.
        var size = SizeOnCard(image);
        ahead = (image, Task.Run(() => PixelsOf(image, size)), TakeOver(size, exact) ?? Allocate(size, exact));
    }

    // A driver keeps what was drawn last until it draws something else, and two maps' grounds would lie side by side.
    uint? TakeOver(SKSizeI size, bool exact)
    {
        var (image, entry) = entries.FirstOrDefault(it => it.Value.Kind == (size, exact));
        if (entry == null)
            return null;
        entries.Remove(image);
        return entry.Handle;
    }

    void Drop(SKImage image)
    {
        gl.DeleteTexture(entries[image].Handle);
        entries.Remove(image);
    }

    SKSizeI SizeOnCard(SKImage image)
    {
        int halvings = image.Width >= SmallestReduced ? Display.TextureReduction : 0;
        while (Math.Max(image.Width, image.Height) >> halvings > gl.GetInteger(GetPName.MaxTextureSize))
            halvings++;
        return new(Math.Max(image.Width >> halvings, 1), Math.Max(image.Height >> halvings, 1));
    }

    // The filters come first. A driver goes by them in leaving room for mipmaps, and else makes the texture twice.
    uint Allocate(SKSizeI size, bool exact)
    {
        uint handle = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, handle);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureMagFilter, exact ? GLEnum.Nearest : GLEnum.Linear);
        Set(TextureParameterName.TextureMinFilter, exact ? GLEnum.Nearest : GLEnum.LinearMipmapNearest);
        gl.TexImage2D(
            GLEnum.Texture2D,
            0,
            (int)InternalFormat.Rgba8,
            (uint)size.Width,
            (uint)size.Height,
            0,
            GLEnum.Rgba,
            GLEnum.UnsignedByte,
            null
        );
        return handle;
    }

    (SKBitmap Pixels, uint Handle) PixelsAndRoomFor(SKImage image, bool exact)
    {
        if (ahead is { } begun && begun.Image == image)
        {
            ahead = null;
            return (begun.Pixels.Result, begun.Handle);
        }
        var size = SizeOnCard(image);
        return (PixelsOf(image, size), Allocate(size, exact));
    }

    uint Upload(SKImage image, bool exact)
    {
        var (pixels, handle) = PixelsAndRoomFor(image, exact);
        gl.BindTexture(TextureTarget.Texture2D, handle);
        using (pixels)
            gl.TexSubImage2D(
                GLEnum.Texture2D,
                0,
                0,
                0,
                (uint)pixels.Width,
                (uint)pixels.Height,
                GLEnum.Rgba,
                GLEnum.UnsignedByte,
                (void*)pixels.GetPixels()
            );
        if (!exact)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        return handle;
    }

    void Set(TextureParameterName parameter, GLEnum value) =>
        gl.TexParameter(TextureTarget.Texture2D, parameter, (int)value);
}
