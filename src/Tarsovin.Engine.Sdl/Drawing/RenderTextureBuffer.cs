using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// The texture that a camera renders into for a <see cref="RenderTexture"/>. The interface shows it without a copy.
/// </summary>
sealed class RenderTextureBuffer : IDisposable
{
    readonly GL gl;
    readonly uint texture;
    readonly FrameBuffer buffer;

    public RenderTextureBuffer(GL gl, int width, int height, InterfaceRenderer interfaceRenderer)
    {
        this.gl = gl;
        texture = TextureCache.Allocate(gl, InternalFormat.Rgba8, new(width, height), GLEnum.LinearMipmapLinear);
        buffer = new FrameBuffer(gl, width, height, samples: 0, texture);
        Image = interfaceRenderer.ImageOf(texture, width, height);
    }

    public SKImage Image { get; }

    /// <summary>
    /// Whether the <see cref="RenderTexture"/> shows another image now. It has then disposed of <see cref="Image"/>.
    /// </summary>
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
