using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>The pictures that are on the graphics card. One leaves it with its pixels.</summary>
sealed unsafe class TextureCache
{
    // Small pictures are icons and patterns, which the player's texture setting should leave legible.
    const int SmallestReduced = 1024;

    readonly GL gl;
    readonly Dictionary<SKImage, uint> entries = new(ReferenceEqualityComparer.Instance);
    readonly uint white;
    int reduction;

    public TextureCache(GL gl)
    {
        this.gl = gl;
        Ground = new(gl);
        using var pixel = SKImage.FromPixelCopy(new SKImageInfo(1, 1, SKColorType.Rgba8888), [255, 255, 255, 255]);
        white = Upload(pixel, exact: true);
    }

    public GroundTexture Ground { get; }

    /// <summary>The texture of a picture at its own size; white for none.</summary>
    public uint Of(Picture? picture) => Of(picture, 1);

    public uint Of(Picture? picture, float scale)
    {
        if (picture == null)
            return white;
        var image = picture.ImageAt((int)(picture.Width * scale), (int)(picture.Height * scale));
        if (!entries.TryGetValue(image, out uint texture))
            entries[image] = texture = Upload(image, exact: picture is PixelPicture);
        return texture;
    }

    public void BeginFrame()
    {
        Drop(onlyDisposed: reduction == Display.TextureReduction);
        reduction = Display.TextureReduction;
    }

    /// <summary>Drops all but the ground.</summary>
    public void Clear() => Drop(onlyDisposed: false);

    void Drop(bool onlyDisposed)
    {
        foreach (var (image, texture) in entries)
            if (!onlyDisposed || image.Handle == 0)
            {
                gl.DeleteTexture(texture);
                entries.Remove(image);
            }
    }

    public static SKBitmap PixelsOf(SKImage image, SKSizeI size)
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

    /// <summary>What a picture is reduced to by the player's texture setting, and by what the card can hold.</summary>
    public static SKSizeI SizeOnCard(GL gl, SKImage image)
    {
        int halvings = image.Width >= SmallestReduced ? Display.TextureReduction : 0;
        while (Math.Max(image.Width, image.Height) >> halvings > gl.GetInteger(GetPName.MaxTextureSize))
            halvings++;
        return new(Math.Max(image.Width >> halvings, 1), Math.Max(image.Height >> halvings, 1));
    }

    // The filters come first. A driver goes by them in leaving room for mipmaps, and else makes the texture twice.
    public static uint Allocate(GL gl, InternalFormat format, SKSizeI size, GLEnum reducing)
    {
        void Set(TextureParameterName parameter, GLEnum value) =>
            gl.TexParameter(TextureTarget.Texture2D, parameter, (int)value);

        uint handle = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, handle);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureMagFilter, reducing == GLEnum.Nearest ? GLEnum.Nearest : GLEnum.Linear);
        Set(TextureParameterName.TextureMinFilter, reducing);
        gl.TexImage2D(
            GLEnum.Texture2D,
            0,
            (int)format,
            (uint)size.Width,
            (uint)size.Height,
            0,
            GLEnum.Rgba,
            GLEnum.UnsignedByte,
            null
        );
        return handle;
    }

    uint Upload(SKImage image, bool exact)
    {
        var size = SizeOnCard(gl, image);
        using var pixels = PixelsOf(image, size);
        uint handle = Allocate(gl, InternalFormat.Rgba8, size, exact ? GLEnum.Nearest : GLEnum.LinearMipmapNearest);
        gl.TexSubImage2D(
            GLEnum.Texture2D,
            0,
            0,
            0,
            (uint)size.Width,
            (uint)size.Height,
            GLEnum.Rgba,
            GLEnum.UnsignedByte,
            (void*)pixels.GetPixels()
        );
        if (!exact)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        return handle;
    }
}
