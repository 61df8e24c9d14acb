using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>Lets Skia paint the interface over the world, on the same OpenGL context.</summary>
sealed class InterfaceRenderer : IDisposable
{
    readonly GRGlInterface functions = GRGlInterface.CreateOpenGl(SdlWindow.FindFunction);
    readonly GRContext skia;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    public InterfaceRenderer() =>
        skia =
            GRContext.CreateGl(functions)
            ?? throw new DisplayException("This display's OpenGL cannot draw the interface.");

    public void DrawFrame()
    {
        skia.ResetContext();
        Interface.Paint(SurfaceOfWindow().Canvas);
        skia.Flush();
    }

    /// <summary>Frees the pixels and textures that are kept in case their pictures are drawn again.</summary>
    public void DropKept()
    {
        Picture.ForgetLargeRasters();
        SKGraphics.PurgeResourceCache();
        skia.ResetContext();
        skia.PurgeUnlockedResources(scratchResourcesOnly: false);
    }

    public void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        skia.AbandonContext(releaseResources: true);
        skia.Dispose();
        functions.Dispose();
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
