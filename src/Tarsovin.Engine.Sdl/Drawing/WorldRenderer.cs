using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>Has every camera draw, into its render texture or into the window.</summary>
sealed unsafe class WorldRenderer : IDisposable
{
    const int TextureUnits = 8;

    readonly GL gl;
    readonly InterfaceRenderer overlay;
    readonly TextureCache textures;
    readonly MeshCache meshes;
    readonly CameraPass pass;
    readonly List<Camera> cameras = [];
    readonly List<(Camera Camera, RenderTexture Texture)> insets = [];
    readonly Dictionary<RenderTexture, LivePicture> livePictures = [];
    readonly ConditionalWeakTable<Camera, Transcript> transcripts = [];
    readonly Backdrop backdrop;
    FrameBuffer? multisampled;
    (int Width, int Height, int Samples) multisampledFor;
    int steadyThings;

    public WorldRenderer(GL gl, InterfaceRenderer overlay)
    {
        this.gl = gl;
        this.overlay = overlay;
        textures = new(gl);
        meshes = new(gl);
        pass = new(gl, textures, meshes);
        backdrop = new Backdrop(gl);
    }

    /// <summary>Holds on to nothing of the scene that it has drawn, but for its ground.</summary>
    public void ForgetScene()
    {
        cameras.Clear();
        insets.Clear();
        backdrop.Drop();
        multisampled?.Dispose();
        multisampled = null;
        multisampledFor = default;
        meshes.Clear();
        textures.Clear();
    }

    public GroundTexture Ground => textures.Ground;

    /// <summary>Writes down all that <see cref="DrawFrame"/> would draw.</summary>
    public void Describe(Transcript transcript, Transcript idling)
    {
        ListCameras();
        DropUnwatched();
        transcript.Write(Display.Size).Write(Display.AntiAliasing).Write(Display.TextureReduction);
        foreach (var (camera, texture) in insets)
            if (texture.IsWatched && !IsUpToDate(texture, camera))
                texture.MarkStale();
        steadyThings = 0;
        for (int i = 0; i < cameras.Count; i++)
        {
            int steady = pass.Describe(cameras[i], transcript, idling);
            if (i == 0)
                steadyThings = steady;
        }
    }

    /// <summary>
    /// Draws what <see cref="Describe"/> has found: first into the render textures that somebody looks at, then into the
    /// window.
    /// </summary>
    public void DrawFrame()
    {
        foreach (var (camera, texture) in insets)
            if (texture.IsWatched && !IsUpToDate(texture, camera))
                Update(texture, camera);
        textures.BeginFrame();
        TakeContextBack();
        var smoothed = cameras.Count > 0 ? MultisampledBuffer() : null;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, smoothed?.Handle ?? 0);
        if (cameras is not [{ Background: not null, Viewport: { Width: >= 1, Height: >= 1 } }, ..])
            Clear(Color.Black);
        backdrop.Begin(smoothed, steadyThings);
        for (int i = 0; i < cameras.Count; i++)
            pass.Draw(cameras[i], i == 0 ? backdrop : null);
        smoothed?.CopyTo(0);
    }

    /// <summary>Has a camera take a single picture, which stays when the camera is off.</summary>
    public void DrawToTarget(Camera camera)
    {
        if (camera.Target is not { } texture)
            return;
        TakeContextBack();
        using var buffer = new FrameBuffer(gl, texture.Width, texture.Height, 0);
        Clear(Color.Clear);
        pass.Draw(camera);
        texture.Show(Read(texture.Width, texture.Height, SKAlphaType.Premul));
    }

    public SKImage ReadWindow()
    {
        TakeContextBack();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        return Read(Display.Width, Display.Height, SKAlphaType.Opaque);
    }

    bool IsUpToDate(RenderTexture texture, Camera camera)
    {
        var transcript = transcripts.GetOrCreateValue(camera);
        transcript.Begin();
        pass.Describe(camera, transcript, transcript);
        return transcript.IsRepeated && texture.Shows == transcript;
    }

    void Update(RenderTexture texture, Camera camera)
    {
        TakeContextBack();
        if (!livePictures.TryGetValue(texture, out var picture))
            livePictures[texture] = picture = new(gl, texture.Width, texture.Height, overlay);
        picture.Draw(() =>
        {
            Clear(Color.Clear);
            pass.Draw(camera);
        });
        texture.Show(picture.Image);
        texture.Shows = transcripts.GetOrCreateValue(camera);
        texture.Shows.MarkDrawn();
    }

    void DropUnwatched()
    {
        foreach (var (texture, picture) in livePictures)
        {
            if (!picture.IsReplaced && texture.IsWatched)
                continue;
            if (!picture.IsReplaced)
                texture.Release();
            picture.Dispose();
            livePictures.Remove(texture);
        }
    }

    public void Dispose()
    {
        foreach (var (texture, picture) in livePictures)
        {
            texture.Release();
            picture.Dispose();
        }
    }

    void ListCameras()
    {
        cameras.Clear();
        insets.Clear();
        for (int i = 0; i < Camera.Live.Count; i++)
            if (Camera.Live[i] is { LayerMask: not 0 } camera)
                if (camera.Target is { } texture)
                    insets.Add((camera, texture));
                else
                    cameras.Add(camera);
    }

    // Never more samples than the player asked for: a software rasteriser makes four of two, at twice the frame time.
    FrameBuffer? MultisampledBuffer()
    {
        var wanted = (Display.Width, Display.Height, Display.AntiAliasing);
        if (multisampledFor == wanted)
            return multisampled;
        multisampledFor = wanted;
        multisampled?.Dispose();
        bool isOnOffer = wanted.AntiAliasing > 1 && SamplesGranted(wanted.AntiAliasing) <= wanted.AntiAliasing;
        return multisampled = isOnOffer ? new(gl, wanted.Width, wanted.Height, wanted.AntiAliasing) : null;
    }

    int SamplesGranted(int asked)
    {
        using var trial = new FrameBuffer(gl, 1, 1, asked);
        return trial.Samples;
    }

    void Clear(Color color)
    {
        gl.ClearColor(color.R, color.G, color.B, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    // Skia shares the context, and leaves it however suits it.
    void TakeContextBack()
    {
        gl.Disable(EnableCap.ScissorTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.FramebufferSrgb);
        gl.Enable(EnableCap.Multisample);
        gl.ColorMask(true, true, true, true);
        gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.BindBuffer(BufferTargetARB.PixelUnpackBuffer, 0);
        gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 4);
        for (uint unit = 0; unit < TextureUnits; unit++)
            gl.BindSampler(unit, 0);
    }

    SKImage Read(int width, int height, SKAlphaType alpha)
    {
        using var pixels = new SKBitmap(width, height, SKColorType.Rgba8888, alpha);
        gl.ReadPixels(
            0,
            0,
            (uint)width,
            (uint)height,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            (void*)pixels.GetPixels()
        );

        // OpenGL's rows run upwards.
        var bytes = pixels.GetPixelSpan();
        Span<byte> spare = stackalloc byte[pixels.RowBytes];
        for (int row = 0; row < height / 2; row++)
        {
            var top = bytes.Slice(row * spare.Length, spare.Length);
            var bottom = bytes.Slice((height - 1 - row) * spare.Length, spare.Length);
            top.CopyTo(spare);
            bottom.CopyTo(top);
            spare.CopyTo(bottom);
        }
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }
}
