using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>Caches the textures of pictures. A texture is deleted once its image has been disposed of.</summary>
sealed unsafe class TextureCache
{
    // The player's texture setting leaves smaller pictures alone. They are icons and patterns, which would become
    // illegible.
    const int MinReducedWidth = 1024;

    readonly GL gl;
    readonly Dictionary<SKImage, uint> entries = new(ReferenceEqualityComparer.Instance);
    readonly uint white;
    int reduction;

    public TextureCache(GL gl)
    {
        this.gl = gl;
        Ground = new(gl);
        using var pixel = SKImage.FromPixelCopy(new SKImageInfo(1, 1, SKColorType.Rgba8888), [255, 255, 255, 255]);
        white = Upload(pixel, smooth: false);
    }

    public GroundTexture Ground { get; }

    /// <summary>The texture of a picture at its own size; a white one for null.</summary>
    public uint Of(Picture? picture) => Of(picture, 1);

    public uint Of(Picture? picture, float scale)
    {
        if (picture == null)
            return white;
        var image = picture.ImageAt((int)(picture.Width * scale), (int)(picture.Height * scale));
        if (!entries.TryGetValue(image, out uint texture))
            entries[image] = texture = Upload(image, smooth: picture is not PixelPicture);
        return texture;
    }

    /// <summary>
    /// Deletes the textures of images that were disposed of, or all if the player has changed the texture setting.
    /// </summary>
    public void DeleteOutdated()
    {
        Delete(onlyDisposed: reduction == Display.TextureReduction);
        reduction = Display.TextureReduction;
    }

    /// <summary>Deletes the textures of all pictures except the ground.</summary>
    public void Clear() => Delete(onlyDisposed: false);

    void Delete(bool onlyDisposed)
    {
        foreach (var (image, texture) in entries)
            if (!onlyDisposed || image.Handle == 0)
            {
                gl.DeleteTexture(texture);
                entries.Remove(image);
            }
    }

    public static SKBitmap Decode(SKImage image, SKSizeI size)
    {
        var layout = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);

        // Without scaling, decode straight into the bitmap. ScalePixels would first decode the whole file into a
        // temporary copy.
        using var file = size == image.Info.Size ? image.EncodedData : null;
        using var codec = file == null ? null : SKCodec.Create(file);
        var pixels = new SKBitmap(layout);
        if (
            codec is { EncodedOrigin: SKEncodedOrigin.TopLeft }
            && codec.GetPixels(layout, pixels.GetPixels()) == SKCodecResult.Success
        )
            return pixels;

        using var scaled = pixels.PeekPixels();
        image.ScalePixels(scaled, new SKSamplingOptions(SKFilterMode.Linear), SKImageCachingHint.Disallow);
        return pixels;
    }

    /// <summary>
    /// The size of an image's texture, as limited by the player's texture setting and by the graphics card.
    /// </summary>
    public static SKSizeI TextureSizeOf(GL gl, SKImage image)
    {
        int halvings = image.Width >= MinReducedWidth ? Display.TextureReduction : 0;
        while (Math.Max(image.Width, image.Height) >> halvings > gl.GetInteger(GetPName.MaxTextureSize))
            halvings++;
        return new(Math.Max(image.Width >> halvings, 1), Math.Max(image.Height >> halvings, 1));
    }

    // Leaves the new texture bound. Sets the filters before it allocates the memory: drivers use them to decide whether
    // to reserve memory for mipmaps, and would otherwise allocate the texture twice.
    public static uint Allocate(GL gl, InternalFormat format, SKSizeI size, GLEnum minFilter)
    {
        void Set(TextureParameterName parameter, GLEnum value) =>
            gl.TexParameter(TextureTarget.Texture2D, parameter, (int)value);

        uint handle = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, handle);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureMagFilter, minFilter == GLEnum.Nearest ? GLEnum.Nearest : GLEnum.Linear);
        Set(TextureParameterName.TextureMinFilter, minFilter);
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

    public static void UploadLevel(GL gl, int level, InternalFormat format, GLEnum layout, SKBitmap pixels) =>
        gl.TexImage2D(
            GLEnum.Texture2D,
            level,
            (int)format,
            (uint)pixels.Width,
            (uint)pixels.Height,
            0,
            layout,
            GLEnum.UnsignedByte,
            (void*)pixels.GetPixels()
        );

    uint Upload(SKImage image, bool smooth)
    {
        var size = TextureSizeOf(gl, image);
        using var pixels = Decode(image, size);
        uint handle = Allocate(gl, InternalFormat.Rgba8, size, smooth ? GLEnum.LinearMipmapNearest : GLEnum.Nearest);
        UploadLevel(gl, 0, InternalFormat.Rgba8, GLEnum.Rgba, pixels);
        if (smooth)
            UploadMipmaps(pixels, level: 1);
        return handle;
    }

    // Mipmaps are smaller copies of a texture, for drawing it at a distance. With GenerateMipmap, a software driver
    // would first compile a shader, which takes longer than all of this.
    void UploadMipmaps(SKBitmap larger, int level)
    {
        if (larger is { Width: 1, Height: 1 })
            return;
        var size = new SKSizeI(Math.Max(larger.Width / 2, 1), Math.Max(larger.Height / 2, 1));
        using var pixels = larger.Resize(size, new SKSamplingOptions(SKFilterMode.Linear));
        UploadLevel(gl, level, InternalFormat.Rgba8, GLEnum.Rgba, pixels);
        UploadMipmaps(pixels, level + 1);
    }
}
