/*
 * Renders the models with a small software rasteriser and saves them as contact sheets. Write
 * lists the models, Views splits each into the meshes to show, and Draw turns one mesh into a
 * picture: it rotates the vertices by View, scales them with Fit, fills the pixels that Covered
 * finds, and shrinks the result into the cell. A smaller depth is nearer to the viewer.
 */
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Every model, seen from the south-west and above, in the map's north-western sun.</summary>
static class ModelGallery
{
    const int Supersampling = 3;
    const float Ambient = 0.55f;

    static readonly Color Ground = Color.Hex("#A79B6E");
    static readonly Vector3 Sun = Vector3.Normalize(new(-0.5f, 0.35f, -0.8f));
    static readonly Matrix4x4 View = Matrix4x4.CreateRotationZ(0.5f) * Matrix4x4.CreateRotationX(0.9f);

    public static void Write(string folder) =>
        new ContactSheet(6, 5, 300, 220).Save(
            Path.Combine(folder, "models"),
            from path in Resources.List("models").OrderDescending()
            let model = Resources.Find<Model>(path)
            where model != null
            from view in Views(path, model)
            select (view.Name, (Action<SKCanvas, SKRect>)((canvas, cell) => Draw(canvas, cell, view.Mesh)))
        );

    // On the map a model shows its body and one other part. A headquarters model gets its parts stage by stage, so it
    // is shown with all of them.
    static IEnumerable<(string Name, Mesh Mesh)> Views(string path, Model model)
    {
        if (model.Parts.Count == 1 || path.StartsWith("models/headquarters/"))
            return [(path, model.Mesh)];
        // A lookup gives an empty sequence for a key that it lacks, so the parts of a model
        // without a Body are still shown, each alone.
        var parts = model.Parts.ToLookup(part => part.Name == "Body");
        return from part in parts[false]
            select ($"{path}: {part.Name}", Mesh.Combine([part.Mesh, .. parts[true].Select(body => body.Mesh)]));
    }

    static void Draw(SKCanvas canvas, SKRect cell, Mesh mesh)
    {
        // Renders at three times the size each way, 900 by 660 for a cell of 300 by 220, so that
        // shrinking it at the end smooths the edges.
        var (width, height) = ((int)cell.Width * Supersampling, (int)cell.Height * Supersampling);
        var points = Fit([.. mesh.Vertices.Select(vertex => Vector3.Transform(vertex, View))], new(width, height));
        var depths = Enumerable.Repeat(float.MaxValue, width * height).ToArray();
        var pixels = Enumerable.Repeat(Lit(Ground, 1), width * height).ToArray();

        foreach (var corners in mesh.Triangles.Chunk(3))
        {
            // The first corner's normal and colour stand for the whole triangle. A face turned
            // away from the sun keeps the ambient 0.55, and one squarely towards it reaches 1.1,
            // which Lit clamps.
            float sunlight = MathF.Max(0, Vector3.Dot(mesh.Normals[corners[0]], Sun));
            var color = Lit(mesh.Colors[corners[0]], Ambient + 0.55f * sunlight);
            foreach (var (x, y, depth) in Covered(points[corners[0]], points[corners[1]], points[corners[2]]))
                if (depth < depths[y * width + x])
                    (depths[y * width + x], pixels[y * width + x]) = (depth, color);
        }

        using var bitmap = new SKBitmap(width, height) { Pixels = pixels };
        using var image = SKImage.FromBitmap(bitmap);
        canvas.DrawImage(image, cell, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    // Scales the points to the picture, in pixels with y down.
    static Vector3[] Fit(Vector3[] points, Vector2 size)
    {
        // The tighter direction sets the scale, less a tenth for the margin: points 10 wide and 4
        // high in 900 by 660 get 0.9 * min(90, 165) = 81. Depth is centred but not scaled, which
        // keeps its order. Aggregate has no seed, so a mesh needs at least one vertex.
        var (low, high) = (points.Aggregate(Vector3.Min), points.Aggregate(Vector3.Max));
        float scale = 0.9f * MathF.Min(size.X / (high - low).X, size.Y / (high - low).Y);
        return
        [
            .. points.Select(it => (it - (low + high) / 2) * new Vector3(scale, -scale, 1) + new Vector3(size / 2, 0)),
        ];
    }

    /// <summary>
    /// Walks the triangle's bounding box and yields the pixels inside it, with the depth blended
    /// from the three corners. Fit has left a margin around the points, so Draw can index its
    /// arrays without checking x and y.
    /// </summary>
    static IEnumerable<(int X, int Y, float Depth)> Covered(Vector3 a, Vector3 b, Vector3 c)
    {
        static float Area(Vector3 p, Vector3 q, Vector3 r) => Vector3.Cross(q - p, r - p).Z;
        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (int y = (int)low.Y; y <= high.Y; y++)
        for (int x = (int)low.X; x <= high.X; x++)
        {
            var pixel = new Vector3(x, y, 0);
            // Dividing by the signed area of the whole triangle makes all three weights positive
            // inside it whichever way it winds, so faces seen from behind are drawn as well.
            var barycentric = new Vector3(Area(pixel, b, c), Area(a, pixel, c), Area(a, b, pixel)) / Area(a, b, c);
            if (Vector3.GreaterThanOrEqualAll(barycentric, Vector3.Zero))
                yield return (x, y, Vector3.Dot(barycentric, new(a.Z, b.Z, c.Z)));
        }
    }

    static SKColor Lit(Color color, float light) =>
        (SKColor)new SKColorF(color.R * light, color.G * light, color.B * light).Clamp();
}
