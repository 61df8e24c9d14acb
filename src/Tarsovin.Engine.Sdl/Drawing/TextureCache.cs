using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>The pictures that are on the graphics card. Those that go unused for a while are dropped.</summary>
sealed unsafe class TextureCache
{
    const int FramesKept = 1200;

    // Small pictures are icons and patterns, which the player's texture setting should leave legible.
    const int SmallestReduced = 1024;

    sealed class Entry(uint handle)
    {
        public readonly uint Handle = handle;
        public int LastUsed;
    }

    readonly GL gl;
    readonly Dictionary<SKImage, Entry> entries = new(ReferenceEqualityComparer.Instance);
    readonly uint white;
    int reduction;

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
        using var decoded = picture.TakeDecoded();
        if (!entries.TryGetValue(image, out var entry))
            entries[image] = entry = new(Upload(image, exact: picture is PixelPicture, decoded));
        entry.LastUsed = Time.FrameCount;
        return entry.Handle;
    }

    public void DropUnused()
    {
        bool dropAll = reduction != Display.TextureReduction;
        reduction = Display.TextureReduction;
        foreach (var (image, entry) in entries)
        {
            if (!dropAll && image.Handle != 0 && Time.FrameCount - entry.LastUsed < FramesKept)
                continue;
            gl.DeleteTexture(entry.Handle);
            entries.Remove(image);
        }
    }

    uint Upload(SKImage image, bool exact, SKBitmap? decoded = null)
    {
        int halvings = image.Width >= SmallestReduced ? reduction : 0;
        while (Math.Max(image.Width, image.Height) >> halvings > gl.GetInteger(GetPName.MaxTextureSize))
            halvings++;
        int width = Math.Max(image.Width >> halvings, 1);
        int height = Math.Max(image.Height >> halvings, 1);
        using var pixels = decoded?.Width == width ? decoded : Picture.PixelsOf(image, width, height);

        uint handle = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, handle);
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba8,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            (void*)pixels.GetPixels()
        );
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureMagFilter, exact ? GLEnum.Nearest : GLEnum.Linear);
        Set(TextureParameterName.TextureMinFilter, exact ? GLEnum.Nearest : GLEnum.LinearMipmapNearest);
        if (!exact)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        return handle;
    }

    void Set(TextureParameterName parameter, GLEnum value) =>
        gl.TexParameter(TextureTarget.Texture2D, parameter, (int)value);
}
