using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>Renders what each camera sees, into its render texture or into the window.</summary>
sealed unsafe class WorldRenderer : IDisposable
{
    const int TextureUnits = 8;

    readonly GL gl;
    readonly InterfaceRenderer overlay;
    readonly TextureCache textures;
    readonly MeshCache meshes;
    readonly CameraPass pass;
    readonly List<Camera> cameras = [];
    readonly List<(Camera Camera, RenderTexture Texture)> offscreenCameras = [];
    readonly Dictionary<RenderTexture, RenderTarget> targets = [];
    readonly ConditionalWeakTable<Camera, DrawRecording> offscreenRecordings = [];
    readonly StaticLayerCache staticLayer;
    FrameBuffer? multisampled;
    (int Width, int Height, int Samples) multisampledFor;
    int unchangedMeshes;

    public WorldRenderer(GL gl, InterfaceRenderer overlay)
    {
        this.gl = gl;
        this.overlay = overlay;
        textures = new(gl);
        meshes = new(gl);
        pass = new(gl, textures, meshes);
        staticLayer = new(gl);
    }

    /// <summary>Frees everything that is cached for the last scene except the ground texture.</summary>
    public void ForgetScene()
    {
        cameras.Clear();
        offscreenCameras.Clear();
        staticLayer.Clear();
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
        DeleteUnusedTargets();
        recording.Write(Display.Size).Write(Display.AntiAliasing).Write(Display.TextureReduction);
        foreach (var (camera, texture) in offscreenCameras)
            if (texture.IsOnScreen && !IsUpToDate(texture, camera))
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
        foreach (var (camera, texture) in offscreenCameras)
            if (texture.IsOnScreen && !IsUpToDate(texture, camera))
                Update(texture, camera);
        textures.BeginFrame();
        ResetGlState();
        var buffer = cameras.Count > 0 ? MultisampledBuffer() : null;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer?.Handle ?? 0);
        if (cameras is not [{ Background: not null, Viewport: { Width: >= 1, Height: >= 1 } }, ..])
            Clear(Color.Black);
        staticLayer.Begin(buffer, unchangedMeshes);
        for (int i = 0; i < cameras.Count; i++)
            pass.Draw(cameras[i], i == 0 ? staticLayer : null);
        buffer?.CopyColorTo(0);
    }

    /// <summary>Renders one picture into a camera's target. It remains when the camera is turned off.</summary>
    public void DrawToTarget(Camera camera)
    {
        if (camera.Target is not { } texture)
            return;
        ResetGlState();
        using var buffer = new FrameBuffer(gl, texture.Width, texture.Height, 0);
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

    bool IsUpToDate(RenderTexture texture, Camera camera)
    {
        var recording = offscreenRecordings.GetOrCreateValue(camera);
        recording.Begin();
        pass.Record(camera, recording, recording);
        return recording.IsUnchanged && texture.Content == recording;
    }

    void Update(RenderTexture texture, Camera camera)
    {
        ResetGlState();
        if (!targets.TryGetValue(texture, out var target))
            targets[texture] = target = new(gl, texture.Width, texture.Height, overlay);
        target.Draw(() =>
        {
            Clear(Color.Clear);
            pass.Draw(camera);
        });
        texture.Show(target.Image);
        texture.Content = offscreenRecordings.GetOrCreateValue(camera);
        texture.Content.MarkDrawn();
    }

    void DeleteUnusedTargets()
    {
        foreach (var (texture, target) in targets)
        {
            if (!target.IsReplaced && texture.IsOnScreen)
                continue;
            if (!target.IsReplaced)
                texture.Release();
            target.Dispose();
            targets.Remove(texture);
        }
    }

    public void Dispose()
    {
        foreach (var (texture, target) in targets)
        {
            texture.Release();
            target.Dispose();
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

    // Returns null if the driver would use more samples than the player chose. A software rasteriser rounds 2 up to 4,
    // which doubles the frame time.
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
