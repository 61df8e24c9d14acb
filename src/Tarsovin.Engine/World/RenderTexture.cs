using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// A picture that a camera or <see cref="Paint"/> draws into. It is transparent before that. In a headless run, cameras
/// draw nothing.
/// </summary>
public sealed class RenderTexture(int width, int height) : Picture(width, height)
{
    SKImage? image;
    int lastVisibleFrame = int.MinValue;

    /// <summary>
    /// Whether it was visible in the last few frames. If not, there is no need to draw into it.
    /// </summary>
    public bool IsOnScreen => lastVisibleFrame > Time.FrameCount - 3;

    /// <summary>The recording of the camera picture that it shows; null if it shows something else.</summary>
    internal DrawRecording? LastRecording { get; set; }

    internal override void MarkVisible() => lastVisibleFrame = Time.FrameCount;

    public override SKImage ImageAt(int width, int height)
    {
        MarkVisible();
        return image ??= PixelsOf(static _ => { });
    }

    public byte[] EncodePng()
    {
        using var png = ImageAt(Width, Height).Encode();
        return png.ToArray();
    }

    /// <summary>Fills it with a drawing in code, on a canvas with y down.</summary>
    public void Paint(Action<SKCanvas> draw) => Show(PixelsOf(draw));

    /// <summary>Frees its pixels, and makes it transparent again.</summary>
    public void Release() => Show(null);

    /// <summary>
    /// Call this when a camera is going to draw into the current image, so that its viewers are redrawn.
    /// </summary>
    internal void MarkStale() => MarkChanged();

    internal void Show(SKImage? drawn)
    {
        LastRecording = null;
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
