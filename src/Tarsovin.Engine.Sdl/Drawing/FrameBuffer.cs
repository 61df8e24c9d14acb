using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>Colour and depth to draw into, off the screen.</summary>
sealed class FrameBuffer : IDisposable
{
    const ClearBufferMask Everything =
        ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;

    readonly GL gl;
    readonly uint color;
    readonly uint depth;

    /// <param name="texture">Takes the colour, and stays its maker's; without one there is a buffer for it.</param>
    public FrameBuffer(GL gl, int width, int height, int samples, uint? texture = null)
    {
        this.gl = gl;
        Width = width;
        Height = height;
        Handle = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Handle);
        uint granted = (uint)Math.Min(samples, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        const FramebufferAttachment Color = FramebufferAttachment.ColorAttachment0;
        if (texture is { } given)
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, Color, TextureTarget.Texture2D, given, 0);
        else
            color = Attach(InternalFormat.Rgba8, Color, granted);
        depth = Attach(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment, granted);
        Samples = gl.GetInteger(GetPName.Samples);
    }

    public uint Handle { get; }
    public int Width { get; }
    public int Height { get; }

    /// <summary>A driver may round the number of samples up.</summary>
    public int Samples { get; }

    /// <summary>Copies the colour, blending its samples, and leaves the other buffer bound.</summary>
    public void CopyTo(uint other) => Copy(Handle, other, ClearBufferMask.ColorBufferBit);

    /// <summary>Takes all that another buffer of the same size holds, and leaves that one bound.</summary>
    public void Keep(uint other)
    {
        Copy(other, Handle, Everything);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, other);
    }

    /// <summary>Gives back what <see cref="Keep"/> took.</summary>
    public void Restore(uint other) => Copy(Handle, other, Everything);

    void Copy(uint from, uint to, ClearBufferMask what)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, what, BlitFramebufferFilter.Nearest);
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
        uint store = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, store);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, store);
        return store;
    }
}
