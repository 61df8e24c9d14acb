using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// A picture that is set pixel by pixel, such as a lookup table for a shader. (0, 0) is at the bottom left. Changes
/// take effect after <see cref="Apply"/>.
/// </summary>
public sealed class PixelPicture(int width, int height) : Picture(width, height)
{
    readonly SKColor[] pixels = new SKColor[width * height];
    SKImage? image;

    public Color this[int x, int y]
    {
        set => pixels[IndexOf(x, y)] = value.ToSkia();
    }

    public void Apply()
    {
        MarkChanged();
        image?.Dispose();
        image = null;
    }

    public override SKImage ImageAt(int width, int height) => image ??= CopyPixels();

    SKImage CopyPixels()
    {
        var alpha = Array.TrueForAll(pixels, pixel => pixel.Alpha == 255) ? SKAlphaType.Opaque : SKAlphaType.Unpremul;
        return SKImage.FromPixelCopy(
            new SKImageInfo(Width, Height, SKColorType.Bgra8888, alpha),
            System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan())
        );
    }

    int IndexOf(int x, int y) => (Height - 1 - y) * Width + x;
}
