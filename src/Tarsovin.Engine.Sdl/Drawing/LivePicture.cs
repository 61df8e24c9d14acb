using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>A texture that a camera keeps drawing into, and that the interface shows without a copy.</summary>
sealed class LivePicture : IDisposable
{
    readonly GL gl;
    readonly uint texture;
    readonly FrameBuffer buffer;

    public LivePicture(GL gl, int width, int height, InterfaceRenderer viewer)
    {
        this.gl = gl;
        texture = TextureCache.Allocate(gl, InternalFormat.Rgba8, new(width, height), GLEnum.LinearMipmapLinear);
        buffer = new FrameBuffer(gl, width, height, 0, texture);
        Image = viewer.ImageOf(texture, width, height);
    }

    public SKImage Image { get; }

    /// <summary>Whether its <see cref="RenderTexture"/> shows something else by now.</summary>
    public bool IsReplaced => Image.Handle == 0;

    public void Draw(Action draw)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer.Handle);
        draw();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    public void Dispose()
    {
        Image.Dispose();
        buffer.Dispose();
        gl.DeleteTexture(texture);
    }
}
