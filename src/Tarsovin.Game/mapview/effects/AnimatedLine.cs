namespace vantor.engine;

/// <summary>A textured line with a pulse that moves along it at intervals. It stops while the game is paused.</summary>
public abstract class AnimatedLine : Component
{
    public EasingMode easingMode = EasingMode.Linear;

    /// <summary>Seconds between two pulses.</summary>
    public float interval = 3;

    /// <summary>A pulse takes 1 / speed seconds to move along the line.</summary>
    public float speed = 1;

    /// <summary>The line is as wide as this picture.</summary>
    public required Picture texture;
    public Color color = Color.White;
    public Vector2 from;
    public Vector2 to;

    /// <summary>The number of times that the texture's pattern is repeated along the line.</summary>
    public float norm = 1;
    public Interpolator<float>? interpolator;
    public Timer? timer;

    /// <summary>A material that no other line uses.</summary>
    protected abstract ShaderMaterial material { get; }

    public void InitWithPosition(Vector2 from, Vector2 to)
    {
        this.from = from;
        this.to = to;
        SetupLine();
    }

    public virtual void SetColor(Color color)
    {
        if (color == this.color)
            return;
        this.color = color;
        material.Set("_Color", color);
    }

    public abstract void SetupLine();

    [MemberNotNull(nameof(timer), nameof(interpolator))]
    public void SetupTimers()
    {
        timer = new Timer(interval, TimerType.RealTime, autostart: false);
        interpolator = new(0, 1, speed, easingMode);
    }

    protected override void WhenCreated() => SetupTimers();

    protected override void EachFrame()
    {
        if (interpolator == null || timer == null)
        {
            Log.Debug("for reasons unknown to Torwick, Awake() was not called. Calling manually now.");
            SetupTimers();
        }
        if (interpolator.Interpolate(FoundationSimulator.realTime))
        {
            material.Set("_Offset", interpolator.current * (norm + 1) - 1);
            if (interpolator.current >= 1)
                timer.Restart();
        }
        if (!timer.Elapsed())
            return;
        timer.Stop();
        interpolator.Goto(0);
        interpolator.FadeIn();
    }

    protected void ShowLine(float textureLength)
    {
        norm = Vector2.Distance(from, to) / textureLength;
        material.Set("_Texture", texture).Set("_Norm", norm).Set("_Color", color);
    }
}

/// <summary>The line as a quad on the map. Its mesh node uses the "line" shader.</summary>
public class AnimatedLine2d : AnimatedLine
{
    public Mesh? mesh;

    public MeshNode meshRenderer
    {
        get => field ??= Need<MeshNode>();
        set;
    }

    public MeshNode meshFilter => meshRenderer;

    protected override ShaderMaterial material => meshRenderer.OwnMaterial;

    public override void SetupLine()
    {
        var side = -texture.Width / 2f * (to - from).Normalized().Perpendicular();
        meshFilter.Mesh = mesh = new Mesh
        {
            Vertices = [new(from + side, 0), new(from - side, 0), new(to - side, 0), new(to + side, 0)],
            Triangles = [0, 1, 2, 2, 3, 0],
            Uvs = [new(1, 0), new(0, 0), new(0, 1), new(1, 1)],
        };
        ShowLine(texture.Height);
    }
}

/// <summary>The line as an arrow in the interface.</summary>
public class AnimatedLine3d : AnimatedLine
{
    ShaderMaterial? ownMaterial;

    public UIArrow arrow
    {
        get => field ??= Need<UIArrow>();
        set;
    }

    protected override ShaderMaterial material
    {
        get
        {
            if (ownMaterial == null || arrow.material != ownMaterial)
                arrow.material = ownMaterial = arrow.material?.Copy() ?? new ShaderMaterial("line");
            return ownMaterial;
        }
    }

    public override void SetupLine()
    {
        arrow.thickness = texture.Width / 2f;
        // In the interface, the pattern is as long as it is wide, whatever the texture's height.
        ShowLine(texture.Width);
    }
}
