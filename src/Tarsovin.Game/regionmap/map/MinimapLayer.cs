using SkiaSharp;

namespace vantor.ui;

/// <summary>Draws the parts of one feature of the region map, in order. A shading profile can colour them.</summary>
public class MinimapLayer : MeshWidget
{
    /// <summary>
    /// The fraction of spare rows at each end of the gradient's picture. Without them, the ends would mix, because the
    /// texture repeats.
    /// </summary>
    const float FadeMargin = 0.125f;
    const int FadeRows = 128;

    /// <summary>The elements from <see cref="Count"/> on are null.</summary>
    public MinimapBundle?[]? renderData;

    /// <summary>Only for layers whose parts belong to zones.</summary>
    public ShadingProfile? shadingProfile;
    public float rimWidth = 2;

    Color[]? colorsBuilt;
    bool mustRebuild;

    public MinimapLayer() => this.Size(0).At(0, 0);

    public int Count { get; private set; }

    public Picture? mainTexture
    {
        get => Picture;
        set => Picture = value;
    }

    public float alpha
    {
        get => Opacity;
        set => Opacity = value;
    }

    /// <summary>
    /// For bands along an outline: they are transparent up to this fraction of their width, and then fade in up to the
    /// outline.
    /// </summary>
    public float? GradientStart
    {
        get;
        set => (field, Picture, mustRebuild) = (value, value is { } start ? FadeFrom(start) : null, true);
    }

    public IEnumerable<MinimapBundle> Pieces => renderData?.OfType<MinimapBundle>() ?? [];

    public void Init(int size)
    {
        renderData = new MinimapBundle?[size];
        Count = 0;
        mustRebuild = true;
    }

    public void Clear()
    {
        renderData = null;
        Count = 0;
        mustRebuild = true;
    }

    public void Add(MinimapBundle bundle)
    {
        renderData ??= new MinimapBundle?[1];
        if (Count < renderData.Length)
            renderData[Count] = bundle;
        else
            renderData = Utils.ArrayPush(renderData, bundle);
        Count++;
        mustRebuild = true;
    }

    public void Draw() => MarkDirty();

    /// <summary>Rebuilds the mesh, unless neither the parts nor their colours have changed.</summary>
    public void Populate(Mesh mesh)
    {
        var slots = renderData ?? [];
        var colors = shadingProfile?.Shading(slots);
        if (!mustRebuild && colors.AsSpan().SequenceEqual(colorsBuilt))
            return;
        colorsBuilt = colors;
        mustRebuild = false;

        List<int> triangles = [];
        int corners = 0;
        foreach (var (slot, piece) in slots.Index())
        {
            if (piece == null)
            {
                Log.Once("MinimapBundle is null, or has null vertices.");
                continue;
            }
            if (colors != null)
                foreach (ref var vertex in piece.verts.AsSpan())
                    vertex.Color = colors[slot];
            int offset = corners;
            triangles.AddRange(piece.tris.Select(corner => corner + offset));
            corners += piece.verts.Length;
        }

        mesh.Vertices = OfEach(vertex => vertex.Position);
        mesh.Colors = OfEach(vertex => vertex.Color);
        mesh.Uvs = OfEach(UvOf);
        mesh.Triangles = [.. triangles];

        T[] OfEach<T>(Func<MinimapVertex, T> part)
        {
            var parts = new T[corners];
            int at = 0;
            foreach (var piece in Pieces)
            foreach (var vertex in piece.verts)
                parts[at++] = part(vertex);
            return parts;
        }
    }

    protected override void Build(Mesh mesh) => Populate(mesh);

    protected override void PaintOver(Painter painter)
    {
        foreach (var piece in Pieces)
        foreach (var rim in piece.Rims)
            painter.Polyline(rim, piece.verts[0].Color * ColorOn(painter), rimWidth, closed: true);
    }

    static Picture FadeFrom(float start) =>
        Picture.Drawn(
            4,
            FadeRows,
            canvas =>
            {
                SKPoint RowAt(float fraction) => new(0, FadeRows * Maths.Lerp(1 - FadeMargin, FadeMargin, fraction));

                using var paint = new SKPaint();
                paint.Shader = SKShader.CreateLinearGradient(
                    RowAt(start),
                    RowAt(1),
                    [SKColors.White.WithAlpha(0), SKColors.White],
                    SKShaderTileMode.Clamp
                );
                canvas.DrawPaint(paint);
            }
        );

    // A triangle is not drawn if its texture coordinates enclose no area. So x varies too, although only y matters.
    Vector2 UvOf(MinimapVertex vertex) =>
        GradientStart == null
            ? vertex.Uv
            : new Vector2(
                (vertex.Position.X + vertex.Position.Y * 0.61f) / 64,
                Maths.Lerp(FadeMargin, 1 - FadeMargin, vertex.RibbonUv.Y)
            );
}
