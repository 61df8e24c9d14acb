using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>Draws what one camera sees into the bound frame buffer.</summary>
sealed class CameraPass(GL gl, TextureCache textures, MeshCache meshes)
{
    readonly record struct Item(Visual Visual, ShaderFile Shader, float WorldZ) : IComparable<Item>
    {
        public int CompareTo(Item other) => SortKey.CompareTo(other.SortKey);

        // Lower things come first, so that translucent ones cover what is below them. The Z axis points down.
        (int, int, float, long) SortKey => ((int)Shader.BlendMode, Visual.Order, -WorldZ, Visual.Sequence);
    }

    // Flush once after this many triangles, so that a software rasteriser starts to work while we submit the rest of
    // the terrain.
    const int TrianglesBeforeFlush = 7000;

    readonly QuadBatch quads = new(gl, textures);
    readonly Dictionary<string, ShaderFile> shaders = [];
    readonly List<Item> items = [];

    /// <param name="cache">Keeps the picture of the terrain between frames; null draws everything.</param>
    public void Draw(Camera camera, TerrainCache? cache = null)
    {
        var view = new View(camera.ViewProjection, camera.WorldPosition);
        int first = cache?.Restore() ?? 0;
        SetViewport(camera, clear: first == 0);
        CollectVisible(camera, view);
        quads.Begin(view, camera.PixelRect.Size);

        BlendMode? blendMode = null;
        int triangles = 0;
        for (int i = first; i < items.Count; i++)
        {
            cache?.SaveIfComplete(drawn: i);
            var (visual, shader, _) = items[i];
            if (shader.BlendMode != blendMode)
            {
                Submit();
                SetBlendMode(shader.BlendMode);
            }
            blendMode = shader.BlendMode;

            try
            {
                var values = new ShaderValues((visual as MeshNode)?.OverridesIfAny, visual.Material);
                if (shader.ProgramFor(values) is not { } program)
                    continue;
                if (visual is QuadVisual quad)
                {
                    quads.Use(program, visual.Material);
                    quad.Draw(quads, camera);
                }
                else if (visual is MeshNode { Mesh: { } mesh })
                {
                    quads.Flush();
                    program.Use(view, visual.WorldMatrix, values, textures);
                    meshes.Of(mesh).Draw();
                    int trianglesBefore = triangles;
                    triangles += mesh.Triangles.Length / 3;
                    if (trianglesBefore < TrianglesBeforeFlush && triangles >= TrianglesBeforeFlush)
                        gl.Flush();
                }
            }
            catch (Exception exception)
            {
                visual.LeaveOut(exception);
            }
        }
        cache?.SaveIfComplete(drawn: items.Count);
        Submit();
        items.Clear();
    }

    /// <summary>
    /// Records everything that <see cref="Draw"/> would draw, without drawing it. Returns how many meshes at the start
    /// of the drawing order, before the first quad, are the same as in the last drawn frame.
    /// </summary>
    /// <param name="idleRecording">
    /// Receives the quads that are <see cref="QuadVisual.IsIdleAnimation"/>, and the time for shaders that use it.
    /// </param>
    public int Record(Camera camera, DrawRecording recording, DrawRecording idleRecording)
    {
        var view = new View(camera.ViewProjection, camera.WorldPosition);
        recording
            .Write(view.ViewProjection)
            .Write(view.Eye)
            .Write(camera.PixelRect)
            .Write(camera.Background ?? Color.Clear);
        CollectVisible(camera, view);
        var (quadRecorder, idleQuadRecorder) = (new QuadRecorder(recording), new QuadRecorder(idleRecording));
        int unchangedMeshes = 0;
        for (int i = 0; i < items.Count; i++)
        {
            var (visual, shader, _) = items[i];
            try
            {
                var values = new ShaderValues((visual as MeshNode)?.OverridesIfAny, visual.Material);
                if (shader.ProgramFor(values) is not { } program)
                    continue;
                bool isIdle = visual is QuadVisual { IsIdleAnimation: true };
                program.Record(values, isIdle ? idleRecording : recording, idleRecording);
                if (visual is QuadVisual quad)
                    quad.Draw(isIdle ? idleQuadRecorder : quadRecorder, camera);
                else if (visual is MeshNode { Mesh: { } mesh })
                    recording.Write(visual.WorldMatrix).Write(mesh.Version);

                bool isUnchanged = recording.IsUnchangedSoFar && idleRecording.IsUnchangedSoFar;
                if (visual is MeshNode && isUnchanged && unchangedMeshes == i)
                    unchangedMeshes++;
            }
            catch (Exception exception)
            {
                visual.LeaveOut(exception);
            }
        }
        items.Clear();
        return unchangedMeshes;
    }

    static bool IsInView(MeshNode node, in View view)
    {
        if (node.Mesh is not { Triangles.Length: > 0 } mesh)
            return false;
        if (
            float.IsFinite(node.MaxViewHalfHeight)
            && view.HalfHeightAt(node.ToWorld(mesh.Bounds.Center)) > node.MaxViewHalfHeight
        )
            return false;

        var toClip = node.WorldMatrix * view.ViewProjection;
        var (center, extents) = (mesh.Bounds.Center, mesh.Bounds.Extents);
        int sidesOutside = ~0;
        // The three bits of i choose one of the eight corners of the mesh's bounding box.
        for (int i = 0; i < 8; i++)
        {
            var corner = center + extents * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1);
            sidesOutside &= View.SidesOutside(Vector4.Transform(corner, toClip));
        }
        if (sidesOutside != 0)
            return false;
        if (node.MakeWhenInView is not { } make)
            return true;

        (node.Mesh, node.MakeWhenInView) = (make(), null);
        return IsInView(node, view);
    }

    void SetViewport(Camera camera, bool clear)
    {
        var area = camera.PixelRect;
        gl.Viewport((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        if (!clear)
            return;
        gl.Scissor((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        gl.Enable(EnableCap.ScissorTest);
        gl.DepthMask(true);
        var buffers = ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        if (camera.Background is { } color)
        {
            // Colours in the frame buffer are multiplied by their alpha.
            gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
            buffers |= ClearBufferMask.ColorBufferBit;
        }
        gl.Clear(buffers);
        gl.Disable(EnableCap.ScissorTest);
    }

    void CollectVisible(Camera camera, in View view)
    {
        for (int i = 0; i < Visual.Live.Count; i++)
        {
            var visual = Visual.Live[i];
            if (!visual.Visible || (camera.LayerMask & (1 << visual.Layer)) == 0)
                continue;
            try
            {
                if (visual is MeshNode mesh && !IsInView(mesh, view))
                    continue;
            }
            catch (Exception exception)
            {
                visual.LeaveOut(exception);
                i--; // The last one has taken its place in the list.
                continue;
            }
            if (!shaders.TryGetValue(visual.Shader, out var shader))
                shaders[visual.Shader] = shader = new ShaderFile(gl, visual.Shader);
            items.Add(new(visual, shader, visual.WorldPosition.Z));
        }
        items.Sort();
    }

    // Lets the GPU start on everything so far, while we prepare what comes next.
    void Submit()
    {
        quads.Flush();
        gl.Flush();
    }

    void SetBlendMode(BlendMode mode)
    {
        Switch(EnableCap.Blend, mode != BlendMode.Solid);
        Switch(EnableCap.DepthTest, mode != BlendMode.Overlay);
        gl.DepthMask(mode == BlendMode.Solid);
    }

    void Switch(EnableCap capability, bool on)
    {
        if (on)
            gl.Enable(capability);
        else
            gl.Disable(capability);
    }

    sealed class QuadRecorder(DrawRecording recording) : IQuadSink
    {
        public void Add(in Quad quad) =>
            recording
                .Write(quad.Picture)
                .Write(quad.Corner)
                .Write(quad.Right)
                .Write(quad.Up)
                .Write(quad.Color)
                .Write(quad.Fill);
    }
}
