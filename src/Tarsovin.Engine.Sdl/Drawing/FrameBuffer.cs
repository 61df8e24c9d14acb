using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>Colour and depth to draw into, off the screen.</summary>
sealed class FrameBuffer : IDisposable
{
    readonly GL gl;
    readonly uint color;
    readonly uint depth;

    public FrameBuffer(GL gl, int width, int height, int samples)
    {
        this.gl = gl;
        Width = width;
        Height = height;
        Handle = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Handle);
        uint granted = (uint)Math.Min(samples, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        color = Attach(InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0, granted);
        depth = Attach(InternalFormat.DepthComponent24, FramebufferAttachment.DepthAttachment, granted);
        Samples = gl.GetInteger(GetPName.Samples);
    }

    public uint Handle { get; }
    public int Width { get; }
    public int Height { get; }

    /// <summary>A driver may round the number of samples up.</summary>
    public int Samples { get; }

    /// <summary>Copies the colour, blending its samples, and leaves the other buffer bound.</summary>
    public void CopyTo(uint other)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Handle);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other);
        gl.BlitFramebuffer(
            0,
            0,
            Width,
            Height,
            0,
            0,
            Width,
            Height,
            ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Nearest
        );
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, other);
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
