using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>A picture that a camera draws into. It is clear until then, and always without a window.</summary>
public sealed class RenderTexture(int width, int height) : Picture(width, height)
{
    SKImage? image;
    int shownAtFrame = int.MinValue;

    /// <summary>
    /// Whether anything has shown it in the last few frames; if not, there is no need to draw into it.
    /// </summary>
    public bool IsWatched => shownAtFrame > Time.FrameCount - 3;

    /// <summary>What a camera last drew into it; none once anything else has changed it.</summary>
    internal Transcript? Shows { get; set; }

    internal override void Watch() => shownAtFrame = Time.FrameCount;

    public override SKImage ImageAt(int width, int height)
    {
        Watch();
        return image ??= PixelsOf(static _ => { });
    }

    public byte[] EncodePng()
    {
        using var png = ImageAt(Width, Height).Encode();
        return png.ToArray();
    }

    /// <summary>Fills it with a drawing in code, on a canvas with y down.</summary>
    public void Paint(Action<SKCanvas> draw) => Show(PixelsOf(draw));

    /// <summary>Frees its pixels; it is clear again.</summary>
    public void Release() => Show(null);

    /// <summary>It is about to be drawn anew, in place.</summary>
    internal void MarkStale() => MarkChanged();

    internal void Show(SKImage? drawn)
    {
        Shows = null;
        if (image == drawn)
            return;
        image?.Dispose();
        image = drawn;
        MarkChanged();
    }

    SKImage PixelsOf(Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888));
        draw(surface.Canvas);
        return surface.Snapshot();
    }
}
