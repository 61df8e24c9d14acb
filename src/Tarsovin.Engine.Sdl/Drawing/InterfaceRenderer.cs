using System.Diagnostics;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>Lets Skia paint the interface over the world, on the same OpenGL context.</summary>
sealed class InterfaceRenderer : IDisposable
{
    const long MostTextureBytes = 56 << 20;
    const long MostDecodedBytes = 1 << 20;
    const long MostGlyphBytes = 1 << 20;
    const long TextureBytesWorthSweeping = 32 << 20;
    const int FramesKept = 300;

    // Nearly all that an evening of play uses. A software rasteriser takes up to a megabyte for each.
    const int MostPrograms = 56;

    readonly GRGlInterface functions = GRGlInterface.CreateOpenGl(SdlWindow.FindFunction);
    readonly GRContext skia;
    GRBackendRenderTarget? target;
    SKSurface? surface;
    long drawnAt;
    int drawnAtFrame;
    long sweptAt = Stopwatch.GetTimestamp();
    int sweptAtFrame;

    public InterfaceRenderer()
    {
        skia =
            GRContext.CreateGl(functions, new GRContextOptions { RuntimeProgramCacheSize = MostPrograms })
            ?? throw new DisplayException("This display's OpenGL cannot draw the interface.");
        skia.SetResourceCacheLimit(MostTextureBytes);
        SKGraphics.SetResourceCacheTotalByteLimit(MostDecodedBytes);
        SKGraphics.SetFontCacheLimit(MostGlyphBytes);
        Raster.CopyToCard = image => image.ToTextureImage(skia);
    }

    public void DrawFrame()
    {
        (drawnAt, drawnAtFrame) = (Stopwatch.GetTimestamp(), Time.FrameCount);
        skia.ResetContext();
        Interface.Paint(SurfaceOfWindow().Canvas);
        skia.Flush();
        if (drawnAtFrame - sweptAtFrame >= FramesKept)
            DropForgotten();
    }

    /// <summary>What a texture holds, at any time. OpenGL's rows run upwards.</summary>
    public SKImage ImageOf(uint texture, int width, int height) =>
        SKImage.FromTexture(
            skia,
            new GRBackendTexture(
                width,
                height,
                mipmapped: true,
                new GRGlTextureInfo((uint)GLEnum.Texture2D, texture, (uint)InternalFormat.Rgba8)
            ),
            GRSurfaceOrigin.BottomLeft,
            SKColorType.Rgba8888,
            SKAlphaType.Premul
        );

    /// <summary>Frees what the last frame did not need: large pixels, and textures.</summary>
    public void DropUnused()
    {
        Raster.DropLarge(drawnAtFrame);
        SKGraphics.PurgeResourceCache();
        skia.ResetContext();
        skia.PurgeUnusedResources((long)Stopwatch.GetElapsedTime(drawnAt).TotalMilliseconds);
        skia.PurgeUnlockedResources(scratchResourcesOnly: true);
    }

    /// <summary>Frees the pixels and textures that are kept in case their pictures are drawn again.</summary>
    public void DropKept()
    {
        Raster.DropLarge(int.MaxValue);
        SKGraphics.PurgeResourceCache();
        skia.ResetContext();
        skia.PurgeUnlockedResources(scratchResourcesOnly: false);
    }

    public void Dispose()
    {
        Raster.CopyToCard = null;
        DropKept();
        surface?.Dispose();
        target?.Dispose();
        skia.AbandonContext(releaseResources: true);
        skia.Dispose();
        functions.Dispose();
    }

    // Left to itself Skia fills all the room it is given before it drops what a closed window has shown.
    void DropForgotten()
    {
        skia.GetResourceCacheUsage(out _, out long bytes);
        if (bytes >= TextureBytesWorthSweeping)
        {
            Raster.DropLarge(sweptAtFrame);
            skia.PurgeUnusedResources((long)Stopwatch.GetElapsedTime(sweptAt, drawnAt).TotalMilliseconds);
            NativeHeap.GiveBackFreedMemory();
        }
        (sweptAt, sweptAtFrame) = (drawnAt, drawnAtFrame);
    }

    SKSurface SurfaceOfWindow()
    {
        if (surface != null && (target?.Width, target?.Height) == (Display.Width, Display.Height))
            return surface;
        surface?.Dispose();
        target?.Dispose();
        target = new(
            Display.Width,
            Display.Height,
            0,
            SdlWindow.StencilBits,
            new GRGlFramebufferInfo(0, (uint)InternalFormat.Rgba8)
        );
        return surface = SKSurface.Create(skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }
}
