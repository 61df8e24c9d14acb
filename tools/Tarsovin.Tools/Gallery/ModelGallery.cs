using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Every model, seen from the south-east and above. It is drawn here, so it needs no window.</summary>
static class ModelGallery
{
    static readonly Matrix4x4 View = Matrix4x4.CreateRotationZ(-0.5f) * Matrix4x4.CreateRotationX(0.95f);
    static readonly Vector3 Sun = Vector3.Normalize(new(-0.5f, -0.3f, -0.8f));

    public static void Write(string folder) =>
        new ContactSheet(8, 5, 220, 180).Save(
            Path.Combine(folder, "models"),
            from path in Resources.List("models")
            let model = Resources.Find<Model>(path)
            where model != null
            select (path["models/".Length..], (Action<SKCanvas, SKRect>)((canvas, cell) => Draw(canvas, cell, model.Mesh)))
        );

    static void Draw(SKCanvas canvas, SKRect cell, Mesh mesh)
    {
        var seen = Array.ConvertAll(mesh.Vertices, vertex => Vector3.Transform(vertex, View));
        var (low, high) = (seen.Aggregate(Vector3.Min), seen.Aggregate(Vector3.Max));
        var scale = 0.9f * MathF.Min(cell.Width / (high.X - low.X), cell.Height / (high.Y - low.Y));
        var middle = (low + high) / 2;

        using var picture = new SKBitmap((int)cell.Width, (int)cell.Height);
        picture.Erase(new SKColor(0x8C, 0x8A, 0x5E));
        var depths = new float[picture.Width, picture.Height];
        foreach (var corners in mesh.Triangles.Chunk(3))
        {
            var light = 0.55f + 0.5f * MathF.Max(0, Vector3.Dot(mesh.Normals[corners[0]], Sun));
            var colour = (mesh.Colors[corners[0]] * light).WithAlpha(1).ToSkia();
            Fill(picture, depths, Array.ConvertAll(corners, OnPicture), colour);
        }
        canvas.DrawBitmap(picture, cell.Location, SKSamplingOptions.Default);

        // z is how much nearer than the farthest point, so that an untouched pixel is behind everything.
        Vector3 OnPicture(int corner) =>
            new(
                cell.Width / 2 + scale * (seen[corner].X - middle.X),
                cell.Height / 2 - scale * (seen[corner].Y - middle.Y),
                1 + high.Z - seen[corner].Z
            );
    }

    static void Fill(SKBitmap picture, float[,] nearest, Vector3[] corners, SKColor colour)
    {
        var (a, b, c) = (corners[0], corners[1], corners[2]);
        var (low, high) = (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
        var area = Area(a, b, c);
        for (var y = (int)low.Y; y <= high.Y; y++)
        for (var x = (int)low.X; x <= high.X; x++)
        {
            var at = new Vector3(x, y, 0);
            var shares = new Vector3(Area(at, b, c), Area(a, at, c), Area(a, b, at)) / area;
            var nearness = Vector3.Dot(shares, new(a.Z, b.Z, c.Z));
            if (shares is { X: >= 0, Y: >= 0, Z: >= 0 } && nearness > nearest[x, y])
            {
                nearest[x, y] = nearness;
                picture.SetPixel(x, y, colour);
            }
        }
    }

    static float Area(Vector3 a, Vector3 b, Vector3 c) => Vector3.Cross(b - a, c - a).Z;
}
