using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Draws quads, which are flat four-sided pictures, in batches: consecutive ones with the same material and picture are
/// drawn in one call.
/// </summary>
sealed class QuadBatch(GL gl, TextureCache textures) : IQuadSink
{
    const float MaxRasterScale = 8;

    static readonly Vector2[] Corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];

    readonly VertexBuffer buffer = new(gl);
    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];
    View view;
    Vector2 viewportSize;
    ShaderProgram? program;
    ShaderMaterial? material;
    uint texture;

    /// <param name="viewportSize">In pixels.</param>
    public void Begin(in View view, Vector2 viewportSize) => (this.view, this.viewportSize) = (view, viewportSize);

    public void Use(ShaderProgram nextProgram, ShaderMaterial? nextMaterial)
    {
        if (nextProgram != program || nextMaterial != material)
            Flush();
        program = nextProgram;
        material = nextMaterial;
    }

    public void Add(in Quad quad)
    {
        // Skip quads outside the view. When the camera is close, their pictures would be rasterised at a large size for
        // nothing.
        if (!IsInView(quad))
            return;
        uint nextTexture = textures.Of(quad.Picture, RasterScale(quad));
        if (nextTexture != texture)
            Flush();
        texture = nextTexture;

        int first = vertices.Count;
        foreach (var uv in Corners)
            vertices.Add(new(CornerOf(quad, uv), uv, quad.Color, -Vector3.UnitZ, new(quad.Fill, 0)));
        indices.AddRange(first, first + 1, first + 2, first, first + 2, first + 3);
    }

    public void Flush()
    {
        if (vertices.Count == 0 || program == null)
            return;
        program.Use(view, Matrix4x4.Identity, new(null, material), textures, texture);
        buffer.Fill(CollectionsMarshal.AsSpan(vertices), CollectionsMarshal.AsSpan(indices), BufferUsageARB.StreamDraw);
        buffer.Draw();
        vertices.Clear();
        indices.Clear();
    }

    static Vector3 CornerOf(in Quad quad, Vector2 uv) => quad.Corner + quad.Right * uv.X + quad.Up * uv.Y;

    bool IsInView(in Quad quad)
    {
        int sidesOutside = ~0;
        foreach (var uv in Corners)
            sidesOutside &= View.SidesOutside(Vector4.Transform(CornerOf(quad, uv), view.ViewProjection));
        return sidesOutside == 0;
    }

    // The scale at which to rasterise the picture: its scale on the screen, rounded up to a power of two from 1 to
    // MaxRasterScale.
    float RasterScale(in Quad quad)
    {
        if (quad.Picture == null)
            return 1;
        float scale = Vector2.Distance(OnScreen(quad.Corner), OnScreen(quad.Corner + quad.Right)) / quad.Picture.Width;
        return scale > 1 ? MathF.Min(MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale))), MaxRasterScale) : 1;
    }

    // In pixels from the centre of the viewport. Dividing by W makes distant things smaller.
    Vector2 OnScreen(Vector3 point)
    {
        var clip = Vector4.Transform(point, view.ViewProjection);
        return new Vector2(clip.X, clip.Y) / clip.W * viewportSize / 2;
    }
}
