using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>An image to draw into instead of the window, with colour, depth and stencil buffers.</summary>
sealed class FrameBuffer : IDisposable
{
    const ClearBufferMask AllBuffers =
        ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;

    readonly GL gl;
    readonly uint color;
    readonly uint depth;

    /// <summary>Creates the buffer and binds it.</summary>
    /// <param name="samples">For anti-aliasing: how many colours to store for each pixel. 0 stores one.</param>
    /// <param name="texture">
    /// The texture to render the colour into, which the caller keeps ownership of. If null, the colour has a buffer of
    /// its own.
    /// </param>
    public FrameBuffer(GL gl, int width, int height, int samples, uint? texture = null)
    {
        this.gl = gl;
        Width = width;
        Height = height;
        Handle = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Handle);
        uint supportedSamples = (uint)Math.Min(samples, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        const FramebufferAttachment Color = FramebufferAttachment.ColorAttachment0;
        if (texture is { } given)
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, Color, TextureTarget.Texture2D, given, 0);
        else
            color = Attach(InternalFormat.Rgba8, Color, supportedSamples);
        depth = Attach(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment, supportedSamples);
        Samples = gl.GetInteger(GetPName.Samples);
    }

    public uint Handle { get; }
    public int Width { get; }
    public int Height { get; }

    /// <summary>The actual number of samples: the driver may round the requested one up, and has a maximum.</summary>
    public int Samples { get; }

    /// <summary>
    /// Copies the colour into another frame buffer, with the mean of each pixel's samples, and binds that buffer.
    /// </summary>
    public void CopyColorTo(uint other) => Copy(Handle, other, ClearBufferMask.ColorBufferBit);

    /// <summary>Copies all buffers from a frame buffer of the same size, and leaves that one bound.</summary>
    public void CopyAllFrom(uint other)
    {
        Copy(other, Handle, AllBuffers);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, other);
    }

    /// <summary>Copies all buffers into a frame buffer of the same size, and binds that one.</summary>
    public void CopyAllTo(uint other) => Copy(Handle, other, AllBuffers);

    void Copy(uint from, uint to, ClearBufferMask buffers)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, buffers, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, to);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(Handle);
        gl.DeleteRenderbuffer(color);
        gl.DeleteRenderbuffer(depth);
    }

    uint Attach(InternalFormat format, FramebufferAttachment attachment, uint samples)
    {
        uint buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }
}
