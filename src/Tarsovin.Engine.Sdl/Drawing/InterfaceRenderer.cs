using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>Draws the interface over the world with Skia, in the same OpenGL context.</summary>
sealed class InterfaceRenderer : IDisposable
{
    const long MaxTextureBytes = 56 << 20;

    // The limit of Skia's cache of decoded images. It can be tiny, because the textures of these images are cached too.
    const long MaxDecodedBytes = 1 << 20;

    readonly GRGlInterface functions = GRGlInterface.CreateOpenGl(SdlWindow.FindFunction);
    readonly GRContext skia;
    GRBackendRenderTarget? window;
    SKSurface? surface;

    public InterfaceRenderer()
    {
        skia = GRContext.CreateGl(functions);
        if (skia == null)
        {
            SDL_Quit(); // Closes the window, which would otherwise stay open behind the error message.
            throw new DisplayException("This display's OpenGL cannot draw the interface.");
        }
        skia.SetResourceCacheLimit(MaxTextureBytes);
        SKGraphics.SetResourceCacheTotalByteLimit(MaxDecodedBytes);
    }

    public void DrawFrame()
    {
        skia.ResetContext();
        Interface.Paint(SurfaceOfWindow().Canvas);
        skia.Flush();
    }

    /// <summary>Deletes Skia's cached textures, including those of pictures that may be drawn again.</summary>
    public void ForgetScene()
    {
        skia.ResetContext();
        skia.PurgeUnlockedResources(scratchResourcesOnly: false);
    }

    /// <summary>Wraps a texture as a Skia image, without a copy: the image changes with the texture.</summary>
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
        window?.Dispose();
        skia.AbandonContext(releaseResources: true);
        skia.Dispose();
        functions.Dispose();
    }

    SKSurface SurfaceOfWindow()
    {
        if (surface != null && (window?.Width, window?.Height) == (Display.Width, Display.Height))
            return surface;
        surface?.Dispose();
        window?.Dispose();
        window = new(
            Display.Width,
            Display.Height,
            sampleCount: 0,
            SdlWindow.StencilBits,
            new GRGlFramebufferInfo(0, (uint)InternalFormat.Rgba8)
        );
        return surface = SKSurface.Create(skia, window, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }
}
