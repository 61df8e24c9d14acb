namespace Tarsovin.Engine;

/// <summary>
/// Looks along its own z axis and draws the world into the window, or into its <see cref="Target"/>. Screen points are
/// pixels from the bottom left, viewport points run from 0 to 1, and the z of both is the distance in front of the
/// camera.
/// </summary>
public class Camera(string name = "Camera") : Node(name)
{
    public const string MainTag = "MainCamera";

    static readonly List<Camera> live = [];
    float? fixedAspect;

    /// <summary>The live camera tagged <see cref="MainTag"/>.</summary>
    public static Camera? Main => live.Find(static camera => camera.Tag == MainTag);

    internal static IReadOnlyList<Camera> Live => live;

    /// <summary>The host's function that draws a camera into its target; null in a headless run.</summary>
    internal static Action<Camera>? Renderer { get; set; }

    public bool Orthographic { get; set; }

    /// <summary>Half the height of the visible area of an orthographic camera, in world units.</summary>
    public float OrthographicSize { get; set; } = 540;

    /// <summary>The vertical field of view of a perspective camera, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public float Near { get; set; } = 1;
    public float Far { get; set; } = 10000;

    /// <summary>The colour that it clears to. If null, it draws over the picture of earlier cameras.</summary>
    public Color? Background { get; set; } = Color.Black;

    /// <summary>The layers that it draws, with a bit for each.</summary>
    public int LayerMask { get; set; } = ~0;

    /// <summary>The part of the window or target that it draws into, from 0 to 1.</summary>
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);
    public RenderTexture? Target { get; set; }

    /// <summary>Width divided by height. It is the viewport's until it is set.</summary>
    public float Aspect
    {
        get => fixedAspect ?? PixelRect.Width / MathF.Max(PixelRect.Height, 1);
        set => fixedAspect = value;
    }

    public Rect PixelRect
    {
        get
        {
            float width = Target?.Width ?? Display.Width;
            float height = Target?.Height ?? Display.Height;
            return new(Viewport.X * width, Viewport.Y * height, Viewport.Width * width, Viewport.Height * height);
        }
    }

    /// <summary>Transforms world space to OpenGL's clip space.</summary>
    public Matrix4x4 ViewProjection =>
        Matrix4x4.CreateTranslation(-WorldPosition)
        * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(WorldRotation))
        * Projection();

    public void ResetAspect() => fixedAspect = null;

    /// <summary>Draws into <see cref="Target"/> now.</summary>
    public void Render()
    {
        if (Target != null)
            Renderer?.Invoke(this);
    }

    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point - WorldPosition, Quaternion.Conjugate(WorldRotation));
        var half = HalfViewAt(seen.Z);
        return new(0.5f + 0.5f * seen.X / half.X, 0.5f + 0.5f * seen.Y / half.Y, seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var across = (2 * point.XY() - Vector2.One) * HalfViewAt(point.Z);
        return WorldPosition + Vector3.Transform(new Vector3(across, point.Z), WorldRotation);
    }

    public Vector3 WorldToScreen(Vector3 point)
    {
        var at = WorldToViewport(point);
        var area = PixelRect;
        return new(area.X + at.X * area.Width, area.Y + at.Y * area.Height, at.Z);
    }

    public Vector3 ScreenToWorld(Vector3 point)
    {
        var area = PixelRect;
        return ViewportToWorld(new((point.X - area.X) / area.Width, (point.Y - area.Y) / area.Height, point.Z));
    }

    /// <summary>The ray from the near plane through a pixel.</summary>
    public Ray ScreenToRay(Vector2 point)
    {
        var origin = ScreenToWorld(new(point, Near));
        return new(origin, (ScreenToWorld(new(point, Far)) - origin).Normalized());
    }

    /// <summary>Half the height of the visible area, in world units, at the distance of a point.</summary>
    public float HalfHeightAt(Vector3 point) => HalfViewAt(WorldToViewport(point).Z).Y;

    protected internal sealed override void WhenEnabled() => live.Add(this);

    protected internal sealed override void WhenDisabled() => live.Remove(this);

    Vector2 HalfViewAt(float depth)
    {
        float height = Orthographic ? OrthographicSize : depth * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
        return new(height * Aspect, height);
    }

    Matrix4x4 Projection()
    {
        var half = HalfViewAt(1);
        var projection = new Matrix4x4 { M11 = 1 / half.X, M22 = 1 / half.Y };
        if (Orthographic)
        {
            projection.M33 = 2 / (Far - Near);
            projection.M43 = (Far + Near) / (Near - Far);
            projection.M44 = 1;
        }
        else
        {
            projection.M33 = (Far + Near) / (Far - Near);
            projection.M43 = 2 * Far * Near / (Near - Far);
            projection.M34 = 1;
        }
        return projection;
    }
}
