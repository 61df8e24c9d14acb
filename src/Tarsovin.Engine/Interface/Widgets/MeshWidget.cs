using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// Coloured triangles in the widget's own space, tinted by its colour. Give it a <see cref="Mesh"/>, or derive from it
/// and fill the mesh in <see cref="Build"/>.
/// </summary>
public class MeshWidget : Graphic
{
    static int lastId;

    SKVertices? vertices;
    SKShader? texture;
    (Mesh? Mesh, int Version, Picture? Picture) uploaded;

    // Changes with each upload, so that a frame with new triangles is not mistaken for an unchanged one.
    int id;
    Rect? builtFor;

    public Mesh Mesh { get; set; } = new();

    /// <summary>The texture of the triangles, placed by the mesh's uvs.</summary>
    public Picture? Picture { get; set; }

    /// <summary>Calls <see cref="Build"/> before the widget is drawn next.</summary>
    public void MarkDirty() => builtFor = null;

    /// <summary>
    /// Called before the first drawing, after <see cref="MarkDirty"/> and when the rectangle has changed.
    /// </summary>
    protected virtual void Build(Mesh mesh) { }

    protected internal override void WhenDestroyed() => Release();

    protected internal override void Paint(Painter painter)
    {
        if (builtFor != Rect)
        {
            builtFor = Rect;
            Build(Mesh);
        }
        if (uploaded != (Mesh, Mesh.Version, Picture))
            Upload();
        if (vertices != null)
            painter.Triangles(vertices, texture, id, ColorOn(painter));
    }

    void Upload()
    {
        Release();
        id = ++lastId;
        uploaded = (Mesh, Mesh.Version, Picture);
        if (Mesh.Triangles.Length < 3)
            return;

        // One vertex for each corner, since Skia's indices stop at 65,535.
        var corners = Mesh.Triangles;
        var image = Mesh.Uvs.Length > 0 ? Picture?.ImageAt(Picture.Width, Picture.Height) : null;
        texture = image?.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, Painter.Smooth);
        vertices = SKVertices.CreateCopy(
            SKVertexMode.Triangles,
            Array.ConvertAll(corners, i => new SKPoint(Mesh.Vertices[i].X, -Mesh.Vertices[i].Y)),
            image == null
                ? null
                : Array.ConvertAll(
                    corners,
                    i => new SKPoint(Mesh.Uvs[i].X * image.Width, (1 - Mesh.Uvs[i].Y) * image.Height)
                ),
            Array.ConvertAll(corners, i => i < Mesh.Colors.Length ? Mesh.Colors[i].ToSkia() : SKColors.White)
        );
    }

    void Release()
    {
        vertices?.Dispose();
        texture?.Dispose();
        vertices = null;
        texture = null;
    }
}
