namespace vantor.engine;

public partial class GameCamera2d
{
    const float MinGlideSpeed = 0.01f;
    const float ZoomPerNotch = 0.87f;

    /// <summary>The last position of the finger, or of the point between two fingers, in pixels.</summary>
    public Vector2 anchor;

    // The first and the second finger on the map
    public TouchEvent? a;
    public TouchEvent? b;

    /// <summary>The fraction of the finger's speed with which the map glides on after its release.</summary>
    public float panSpeed = 0.9f;

    /// <summary>The fraction of its momentum that a gliding map keeps per frame.</summary>
    public float panDecay = 0.9f;

    /// <summary>In world units per frame.</summary>
    public Vector2 panMomentum;

    /// <summary>The distances that the finger has recently moved over the map, per frame.</summary>
    readonly TimeSeries displacements = new(10, 0.15f);
    int lastPinchFrame;

    public Vector2 GetAnchor() =>
        a == null ? Vector2.Zero
        : b == null ? a.raw.Position
        : (a.raw.Position + b.raw.Position) / 2;

    public override Outcome TouchBegin(TouchEvent touch)
    {
        if (a == null)
            a = touch;
        else if (b == null)
            b = touch;
        else
            return Outcome.Ignored;

        anchor = GetAnchor();
        panMomentum = Vector2.Zero;
        displacements.Clear();
        return Outcome.Claim;
    }

    public override Outcome TouchMove(TouchEvent touch)
    {
        displacements.Add(ToWorld(touch.raw.Delta) - ToWorld(Vector2.Zero), Time.Now);
        if (a?.raw.FingerId == touch.raw.FingerId)
            a = touch;
        else if (b?.raw.FingerId == touch.raw.FingerId)
            b = touch;

        var middle = GetAnchor();

        // Not ||, because a pinch also pans.
        if (Pinch(middle) | Pan(middle))
            InvokeChangeListeners();
        return Outcome.Claim;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        if (a?.raw.FingerId == touch.raw.FingerId)
            a = null;
        if (b?.raw.FingerId == touch.raw.FingerId)
            b = null;
        if (a == null)
            (a, b) = (b, null);
        if (a != null || touch.phase == TouchPhase.Canceled)
            displacements.Clear();
        anchor = GetAnchor();

        if (!enableMapPan || displacements.Count == 0)
            return;
        panMomentum = -displacements.Get(Time.Now) * panSpeed;
        displacements.Clear();
    }

    bool Pinch(Vector2 middle)
    {
        // If both fingers move, each has an event, but the first one already zooms for both.
        if (a == null || b == null || !enableMapZoom || lastPinchFrame == Time.FrameCount)
            return false;
        lastPinchFrame = Time.FrameCount;
        var (first, second) = (InThisFrame(a.raw), InThisFrame(b.raw));
        float before = Vector2.Distance(ToWorld(first.Position - first.Delta), ToWorld(second.Position - second.Delta));
        float closing = before - Vector2.Distance(ToWorld(first.Position), ToWorld(second.Position));
        if (closing == 0)
            return false;

        ZoomAbout(middle, cam.OrthographicSize + closing);
        return true;
    }

    // A finger that rests has no events, so its last one is out of date.
    static Touch InThisFrame(Touch finger) =>
        Input.Touches.FirstOrDefault(touch => touch.FingerId == finger.FingerId, finger);

    void FollowWheel()
    {
        // invertScrolling is normally -1, so turning the wheel away from the user zooms in.
        float notches = -Input.Wheel.Y * App.sharedSettings.invertScrolling;
        if (notches == 0 || !enableMapZoom || Interface.IsPointerOver)
            return;

        ZoomAbout(Input.Pointer, cam.OrthographicSize * MathF.Pow(ZoomPerNotch, notches));
        InvokeChangeListeners();
    }

    void ZoomAbout(Vector2 pixel, float size)
    {
        interactionGeneration++;
        var held = ToWorld(pixel);
        cam.OrthographicSize = Maths.Clamp(size, minZoom, maxZoom);
        Translate(held - ToWorld(pixel));
    }

    bool Pan(Vector2 middle)
    {
        var from = anchor;
        anchor = middle;
        if (from.IsNear(middle) || !enableMapPan)
            return false;
        interactionGeneration++;
        Translate(ToWorld(from) - ToWorld(middle));
        return true;
    }

    void Glide()
    {
        if (MathF.Abs(panMomentum.X) <= MinGlideSpeed && MathF.Abs(panMomentum.Y) <= MinGlideSpeed)
            return;
        Translate(panMomentum);
        panMomentum *= panDecay;
        InvokeChangeListeners();
    }
}
