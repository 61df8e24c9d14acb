using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>Lets Skia paint the interface over the world, on the same OpenGL context.</summary>
sealed class InterfaceRenderer : IDisposable
{
    const long MostTextureBytes = 56 << 20;

    // Pictures keep their pixels themselves.
    const long MostDecodedBytes = 1 << 20;

    readonly GRGlInterface functions = GRGlInterface.CreateOpenGl(SdlWindow.FindFunction);
    readonly GRContext skia;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    public InterfaceRenderer()
    {
        skia =
            GRContext.CreateGl(functions)
            ?? throw new DisplayException("This display's OpenGL cannot draw the interface.");
        skia.SetResourceCacheLimit(MostTextureBytes);
        SKGraphics.SetResourceCacheTotalByteLimit(MostDecodedBytes);
    }

    public void DrawFrame()
    {
        skia.ResetContext();
        Interface.Paint(SurfaceOfWindow().Canvas);
        skia.Flush();
    }

    /// <summary>Frees the textures that are kept in case their pictures are drawn again.</summary>
    public void ForgetScene()
    {
        skia.ResetContext();
        skia.PurgeUnlockedResources(scratchResourcesOnly: false);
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
