using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>Draws what one camera sees into the bound frame buffer.</summary>
sealed class CameraPass(GL gl, TextureCache textures, MeshCache meshes)
{
    readonly record struct Item(Visual Visual, ShaderFile Shader, float Depth) : IComparable<Item>
    {
        public int CompareTo(Item other) => SortKey.CompareTo(other.SortKey);

        (int, int, float, long) SortKey => ((int)Shader.Layer, Visual.Order, -Depth, Visual.Sequence);
    }

    // A software rasteriser idles until it is handed work, and sending all the ground takes a good part of a frame.
    const int TrianglesOfAHeadStart = 7000;

    readonly QuadBatch quads = new(gl, textures);
    readonly Dictionary<string, ShaderFile> shaders = [];
    readonly List<Item> items = [];
    readonly List<int> starts = [];

    /// <param name="backdrop">What it may take as already drawn, or keep for the next frames.</param>
    public void Draw(Camera camera, Backdrop? backdrop = null)
    {
        var view = new View(camera.ViewProjection, camera.WorldPosition);
        int first = backdrop?.Restore() ?? 0;
        ClearViewport(camera, keeps: first > 0);
        Gather(camera, view);
        quads.Begin(view, camera.PixelRect.Size);

        DrawLayer? layer = null;
        int triangles = 0;
        for (int i = first; i < items.Count; i++)
        {
            if (backdrop?.WantsToKeep(i) ?? false)
            {
                quads.Flush();
                backdrop.Keep(i);
            }
            var (visual, shader, _) = items[i];
            if (shader.Layer != layer)
                Enter(shader.Layer);
            layer = shader.Layer;

            var values = new ShaderValues((visual as MeshNode)?.OverridesIfAny, visual.Material);
            if (shader.ProgramFor(values) is not { } program)
                continue;
            if (visual is QuadVisual flat)
            {
                quads.Use(program, visual.Material);
                flat.Draw(quads, camera);
            }
            else if (visual is MeshNode { Mesh: { } mesh })
            {
                quads.Flush();
                program.Use(view, visual.WorldMatrix, values, textures);
                meshes.Of(mesh).Draw();
                int sent = triangles;
                triangles += mesh.Triangles.Length / 3;
                if (sent < TrianglesOfAHeadStart && triangles >= TrianglesOfAHeadStart)
                    gl.Flush();
            }
        }
        Enter(DrawLayer.Overlay);
        items.Clear();
    }

    /// <summary>
    /// Writes down all that <see cref="Draw"/> would draw, and answers how many meshes, from the first thing on, are as
    /// they were when last drawn.
    /// </summary>
    /// <param name="idling">Takes what only <see cref="QuadVisual.Idles"/>, and the time of shaders that have a clock.</param>
    public int Describe(Camera camera, Transcript transcript, Transcript idling)
    {
        var view = new View(camera.ViewProjection, camera.WorldPosition);
        transcript
            .Write(view.ViewProjection)
            .Write(view.Eye)
            .Write(camera.PixelRect)
            .Write(camera.Background ?? Color.Clear);
        Gather(camera, view);
        var (quadList, idleQuads) = (new QuadList(transcript), new QuadList(idling));
        bool isAllMeshes = true;
        foreach (var (visual, shader, _) in items)
        {
            if (isAllMeshes &= visual is MeshNode)
                starts.Add(transcript.Length);
            var values = new ShaderValues((visual as MeshNode)?.OverridesIfAny, visual.Material);
            if (shader.ProgramFor(values) is not { } program)
                continue;
            bool idles = visual is QuadVisual { Idles: true };
            program.Describe(values, idles ? idling : transcript, idling);
            isAllMeshes &= !program.HasClock;
            if (visual is QuadVisual flat)
                flat.Draw(idles ? idleQuads : quadList, camera);
            else if (visual is MeshNode { Mesh: { } mesh })
                transcript.Write(visual.WorldMatrix).Write(mesh.Version);
        }
        items.Clear();
        int repeated = transcript.RepeatedLength;
        int steady = starts.FindLastIndex(start => start <= repeated);
        starts.Clear();
        return Math.Max(steady, 0);
    }

    static bool IsInView(MeshNode node, in View view)
    {
        if (node.Mesh is not { Triangles.Length: > 0 } mesh)
            return false;
        if (float.IsFinite(node.WidestView) && view.SizeAt(node.ToWorld(mesh.Bounds.Center)) > node.WidestView)
            return false;

        var toClip = node.WorldMatrix * view.ViewProjection;
        var (centre, extents) = (mesh.Bounds.Center, mesh.Bounds.Extents);
        int beyond = ~0;
        for (int i = 0; i < 8; i++)
        {
            var corner = centre + extents * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1);
            beyond &= View.SidesPassed(Vector4.Transform(corner, toClip));
        }
        return beyond == 0;
    }

    void ClearViewport(Camera camera, bool keeps)
    {
        var area = camera.PixelRect;
        gl.Viewport((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        if (keeps)
            return;
        gl.Scissor((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
        gl.Enable(EnableCap.ScissorTest);
        gl.DepthMask(true);
        var buffers = ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        if (camera.Background is { } color)
        {
            gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
            buffers |= ClearBufferMask.ColorBufferBit;
        }
        gl.Clear(buffers);
        gl.Disable(EnableCap.ScissorTest);
    }

    void Gather(Camera camera, in View view)
    {
        for (int i = 0; i < Visual.Live.Count; i++)
        {
            var visual = Visual.Live[i];
            if (!visual.Visible || (camera.LayerMask & (1 << visual.Layer)) == 0)
                continue;
            if (visual is MeshNode mesh && !IsInView(mesh, view))
                continue;
            if (!shaders.TryGetValue(visual.Shader, out var shader))
                shaders[visual.Shader] = shader = new ShaderFile(gl, visual.Shader);
            items.Add(new(visual, shader, visual.WorldPosition.Z));
        }
        items.Sort();
    }

    void Enter(DrawLayer layer)
    {
        quads.Flush();
        // The layers so far can be filled in while the next one is being sent.
        gl.Flush();
        Switch(EnableCap.Blend, layer != DrawLayer.Solid);
        Switch(EnableCap.DepthTest, layer != DrawLayer.Overlay);
        gl.DepthMask(layer == DrawLayer.Solid);
    }

    void Switch(EnableCap capability, bool on)
    {
        if (on)
            gl.Enable(capability);
        else
            gl.Disable(capability);
    }

    sealed class QuadList(Transcript transcript) : IQuadSink
    {
        public void Add(in Quad quad) =>
            transcript
                .Write(quad.Picture)
                .Write(quad.Corner)
                .Write(quad.Right)
                .Write(quad.Up)
                .Write(quad.Color)
                .Write(quad.Fill);
    }
}
