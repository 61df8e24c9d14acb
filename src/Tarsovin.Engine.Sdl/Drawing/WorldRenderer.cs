using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>Renders what each camera sees, into its render texture or into the window.</summary>
sealed unsafe class WorldRenderer : IDisposable
{
    const int TextureUnits = 8;

    readonly GL gl;
    readonly InterfaceRenderer interfaceRenderer;
    readonly TextureCache textures;
    readonly MeshCache meshes;
    readonly CameraPass pass;
    readonly List<Camera> cameras = [];
    readonly List<(Camera Camera, RenderTexture Texture)> offscreenCameras = [];
    readonly Dictionary<RenderTexture, RenderTextureBuffer> textureBuffers = [];
    readonly ConditionalWeakTable<Camera, DrawRecording> offscreenRecordings = [];
    readonly TerrainCache terrain;
    FrameBuffer? multisampled;
    (int Width, int Height, int Samples) multisampledFor;
    int unchangedMeshes;

    public WorldRenderer(GL gl, InterfaceRenderer interfaceRenderer)
    {
        this.gl = gl;
        this.interfaceRenderer = interfaceRenderer;
        textures = new(gl);
        meshes = new(gl);
        pass = new(gl, textures, meshes);
        terrain = new(gl);
    }

    /// <summary>
    /// Frees what is cached for the last scene. The ground texture stays, and <see cref="Record"/> frees the buffers of
    /// render textures that are no longer visible.
    /// </summary>
    public void ForgetScene()
    {
        cameras.Clear();
        offscreenCameras.Clear();
        terrain.Clear();
        multisampled?.Dispose();
        multisampled = null;
        multisampledFor = default;
        meshes.Clear();
        textures.Clear();
    }

    public GroundTexture Ground => textures.Ground;

    /// <summary>Records everything that <see cref="DrawFrame"/> would draw, without drawing it.</summary>
    public void Record(DrawRecording recording, DrawRecording idleRecording)
    {
        FindCameras();
        DeleteUnusedBuffers();
        recording.Write(Display.Size).Write(Display.AntiAliasing).Write(Display.TextureReduction);
        // Mark the textures that will change. The widgets that show them are recorded later, and then count as changed.
        foreach (var (camera, texture) in offscreenCameras)
            if (texture.IsOnScreen && !RecordAndCompare(texture, camera))
                texture.MarkStale();
        unchangedMeshes = 0;
        for (int i = 0; i < cameras.Count; i++)
        {
            int unchanged = pass.Record(cameras[i], recording, idleRecording);
            if (i == 0)
                unchangedMeshes = unchanged;
        }
    }

    /// <summary>
    /// Draws the frame that <see cref="Record"/> has recorded: first into the render textures that are visible, then
    /// into the window.
    /// </summary>
    public void DrawFrame()
    {
        // Check again: a render texture becomes visible when a widget that shows it is recorded, and the interface is
        // recorded after the world.
        foreach (var (camera, texture) in offscreenCameras)
            if (texture.IsOnScreen && !RecordAndCompare(texture, camera))
                Update(texture, camera);
        textures.DeleteOutdated();
        ResetGlState();
        var buffer = cameras.Count > 0 ? MultisampledBuffer() : null;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer?.Handle ?? 0);
        // A viewport is measured in fractions of the window.
        bool firstCameraClearsAll = cameras is [{ Background: not null, Viewport: { Width: >= 1, Height: >= 1 } }, ..];
        if (!firstCameraClearsAll)
            Clear(Color.Black);
        terrain.Begin(buffer, unchangedMeshes);
        for (int i = 0; i < cameras.Count; i++)
            pass.Draw(cameras[i], i == 0 ? terrain : null);
        buffer?.CopyColorTo(0);
    }

    /// <summary>
    /// Draws a single picture for <see cref="Camera.Render"/>. It is copied to main memory, so that it can be shown
    /// after the camera has been turned off.
    /// </summary>
    public void DrawOnce(Camera camera)
    {
        if (camera.Target is not { } texture)
            return;
        ResetGlState();
        // Creating the buffer also binds it, so everything below is drawn into it.
        using var buffer = new FrameBuffer(gl, texture.Width, texture.Height, samples: 0);
        Clear(Color.Clear);
        pass.Draw(camera);
        texture.Show(Read(texture.Width, texture.Height, SKAlphaType.Premul));
    }

    public SKImage ReadWindow()
    {
        ResetGlState();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        return Read(Display.Width, Display.Height, SKAlphaType.Opaque);
    }

    // Records what the camera sees. Returns whether the texture already shows exactly this, drawn by this camera.
    bool RecordAndCompare(RenderTexture texture, Camera camera)
    {
        var recording = offscreenRecordings.GetOrCreateValue(camera);
        recording.Begin();
        pass.Record(camera, recording, recording);
        return recording.IsUnchanged && ReferenceEquals(texture.LastRecording, recording);
    }

    void Update(RenderTexture texture, Camera camera)
    {
        ResetGlState();
        if (!textureBuffers.TryGetValue(texture, out var buffer))
            textureBuffers[texture] = buffer = new(gl, texture.Width, texture.Height, interfaceRenderer);
        buffer.Draw(() =>
        {
            Clear(Color.Clear);
            pass.Draw(camera);
        });
        texture.Show(buffer.Image);
        texture.LastRecording = offscreenRecordings.GetOrCreateValue(camera);
        texture.LastRecording.MarkDrawn();
    }

    void DeleteUnusedBuffers()
    {
        foreach (var (texture, buffer) in textureBuffers)
        {
            if (!buffer.IsReplaced && texture.IsOnScreen)
                continue;
            if (!buffer.IsReplaced)
                texture.Release();
            buffer.Dispose();
            textureBuffers.Remove(texture);
        }
    }

    public void Dispose()
    {
        foreach (var (texture, buffer) in textureBuffers)
        {
            texture.Release();
            buffer.Dispose();
        }
    }

    void FindCameras()
    {
        cameras.Clear();
        offscreenCameras.Clear();
        for (int i = 0; i < Camera.Live.Count; i++)
            if (Camera.Live[i] is { LayerMask: not 0 } camera)
                if (camera.Target is { } texture)
                    offscreenCameras.Add((camera, texture));
                else
                    cameras.Add(camera);
    }

    // Returns null if anti-aliasing is off, or if the driver would use more samples than the player chose. A software
    // rasteriser rounds 2 up to 4, which doubles the frame time.
    FrameBuffer? MultisampledBuffer()
    {
        var wanted = (Display.Width, Display.Height, Display.AntiAliasing);
        if (multisampledFor == wanted)
            return multisampled;
        multisampledFor = wanted;
        multisampled?.Dispose();
        bool isSupported = wanted.AntiAliasing > 1 && ActualSamples(wanted.AntiAliasing) <= wanted.AntiAliasing;
        return multisampled = isSupported ? new(gl, wanted.Width, wanted.Height, wanted.AntiAliasing) : null;
    }

    int ActualSamples(int requested)
    {
        using var trial = new FrameBuffer(gl, 1, 1, requested);
        return trial.Samples;
    }

    void Clear(Color color)
    {
        gl.ClearColor(color.R, color.G, color.B, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    // Skia uses the same OpenGL context, and may have changed any of this.
    void ResetGlState()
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

        // OpenGL's first row is the bottom one.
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
