namespace vantor.ui;

/// <summary>
/// A straight line from the widget's origin to a point of the map or the screen. It follows the camera.
/// </summary>
public class UIArrow : MeshWidget
{
    public GameCamera? camera;

    /// <summary>Half the shaft's width.</summary>
    public float thickness = 8;
    public float trimStart;
    public float trimEnd;
    public Vector3 pointAt;

    /// <summary>If false, <see cref="pointAt"/> is in screen pixels.</summary>
    public bool pointInWorldSpace = true;

    /// <summary>A child widget that is moved to the end of the arrow.</summary>
    public Image? arrowhead;
    public bool rotateArrowhead = true;

    /// <summary>Degrees to add to the head's angle if its picture does not point to the right.</summary>
    public float arrowRotation;

    /// <summary>The arrow's end in the widget's own space.</summary>
    public Vector2 localPosition;

    /// <summary>The arrow's end in screen pixels.</summary>
    public Vector2 absolutePosition;

    /// <summary>
    /// The material of an <see cref="AnimatedLine"/>, with its pattern and the position of its pulse.
    /// </summary>
    public ShaderMaterial? material;

    public Vector2 start => WorldPosition.XY();
    public Vector2 end => absolutePosition;
    public float length => Vector2.Distance(start, end);

    /// <summary>In radians.</summary>
    public float angle => MathF.Atan2(end.Y - start.Y, end.X - start.X);

    /// <summary>The corners of the shaft in the widget's own space: two at its start, then two at its end.</summary>
    public Vector2[] Shaft
    {
        get
        {
            var along = localPosition.Normalized();
            var across = new Vector2(along.Y, -along.X) * thickness;
            var (from, to) = (along * trimStart, localPosition - along * trimEnd);
            return [from + across, from - across, to - across, to + across];
        }
    }

    public void Init(GameCamera? camera, ShaderMaterial? material)
    {
        this.camera = camera;
        if (camera != null && !camera.HasChangeListener(OnCameraChange))
            camera.AddChangeListener(OnCameraChange);
        this.material = material ?? this.material;
    }

    public void PointAt(Vector2 position) => PointAt(position.ToVector3());

    public void PointAt(Vector3 position)
    {
        pointAt = position;
        UpdatePosition();
    }

    public void OnCameraChange(GameCamera camera) => UpdatePosition();

    public void UpdatePosition()
    {
        absolutePosition = (pointInWorldSpace ? ScreenSpace.PixelOf(pointAt) : pointAt).XY();
        localPosition = FromScreen(absolutePosition);
        arrowhead?.At(localPosition.X, localPosition.Y);
        if (rotateArrowhead)
            arrowhead?.Angle = arrowRotation + float.RadiansToDegrees(MathF.Atan2(localPosition.Y, localPosition.X));
        material?.Set("_Color", Color);
        MarkDirty();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        Init(camera, null);
        UpdatePosition();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        camera?.RemoveChangeListener(OnCameraChange);
    }

    protected override void Build(Mesh mesh)
    {
        mesh.Vertices = [.. Shaft.Select(corner => corner.ToVector3())];
        mesh.Uvs = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        mesh.Triangles = [0, 1, 2, 2, 3, 0];
    }

    // Drawn as a shape if there is no pattern, because the edges of a mesh are not antialiased.
    protected override void Paint(Painter painter)
    {
        if (Picture == null)
            painter.Polygon(Shaft, ColorOn(painter));
        else
            base.Paint(painter);
    }
}
