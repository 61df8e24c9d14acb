namespace Tarsovin.Engine;

/// <summary>A picture in the world, drawn over everything solid.</summary>
public class SpriteNode : QuadVisual
{
    public SpriteNode(string name = "Sprite", Picture? picture = null)
        : base(name) => Picture = picture;

    public Picture? Picture { get; set; }
    public Color Color { get; set; } = Color.White;

    /// <summary>The size in local units; null for one unit per pixel.</summary>
    public Vector2? Size { get; set; }

    /// <summary>
    /// The point of the picture that is at the node's position, as fractions from its bottom left corner.
    /// </summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>The fraction that is drawn, clockwise from the top.</summary>
    public float Fill { get; set; } = 1;
    public bool FlipX { get; set; }

    /// <summary>
    /// Whether it is drawn on the <see cref="Ground"/>, so that its own z only affects the sorting. Turn this off for
    /// things in the air.
    /// </summary>
    public bool Draped { get; set; } = true;

    /// <summary>
    /// The node about which the sprite turns to face each camera: itself or a parent. If null, it stays in its own
    /// plane.
    /// </summary>
    public Node? FacingPivot { get; set; }

    /// <summary>
    /// The largest fraction of the view's height that it may cover. Needs a <see cref="FacingPivot"/>.
    /// </summary>
    public float MaxViewFraction { get; set; } = float.PositiveInfinity;

    public Vector2 DrawnSize => Size ?? (Picture == null ? Vector2.Zero : new(Picture.Width, Picture.Height));

    /// <summary>Its bounding box in world space, before it is turned to a camera or moved onto the ground.</summary>
    public Bounds WorldBounds
    {
        get
        {
            var (corner, right, up) = Span();
            return new(corner + (right + up) / 2, Vector3.Abs(right) + Vector3.Abs(up));
        }
    }

    protected internal override void Draw(IQuadSink quads, Camera camera)
    {
        if (Picture == null || Color.A <= 0 || Fill <= 0)
            return;
        var (corner, right, up) = Span();
        if (FacingPivot is { WorldPosition: var pivot })
        {
            float scale = MathF.Min(1, MaxViewFraction * 2 * camera.HalfHeightAt(pivot) / up.Length());
            var turn = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(camera.WorldRotation);
            corner = pivot + Vector3.Transform(corner - pivot, turn);
            (right, up) = (Vector3.Transform(right, turn), Vector3.Transform(up, turn));
        }
        if (Draped)
            corner += Ground.Drape(WorldPosition) - WorldPosition;
        quads.Add(new(Picture, corner, right, up, Color) { Fill = Fill });
    }

    (Vector3 corner, Vector3 right, Vector3 up) Span()
    {
        var matrix = WorldMatrix;
        var size = DrawnSize;
        var right = Vector3.TransformNormal(new(FlipX ? -size.X : size.X, 0, 0), matrix);
        var up = Vector3.TransformNormal(new(0, size.Y, 0), matrix);
        return (matrix.Translation - right * Pivot.X - up * Pivot.Y, right, up);
    }
}
