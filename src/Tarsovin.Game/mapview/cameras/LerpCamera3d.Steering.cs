namespace vantor.engine;

public partial class LerpCamera3d
{
    const float ScreenEdge = 0.02f;

    // Many of these values are only defaults, which OverviewFraming replaces.

    /// <summary>The limits of the zoom target. They are a little beyond the presets, which are at 0 and 1.</summary>
    public float zoomDetailLimit = -0.05f;
    public float zoomOverviewLimit = 1.25f;

    /// <summary>The seconds without input after which a zoom beyond a preset returns to it.</summary>
    public float zoomClampTimerDetail = 0.25f;
    public float zoomClampTimerOverview = 0.25f;
    public float zoomClampTimer;

    /// <summary>How far each notch of the wheel moves the zoom target.</summary>
    public float zoomInSpeed = 23;
    public float zoomOutSpeed = 23;
    public float zoomSpring = 10;

    /// <summary>Added to the wheel's input in each frame while a zoom key is held.</summary>
    public float keyboardZoomSpeed = 0.25f;

    /// <summary>An offset for drags. The game leaves it at zero.</summary>
    public Vector2 panGoal;

    /// <summary>The fraction of its momentum that a pan keeps per second.</summary>
    public float panDecay = 0.95f;

    /// <summary>The factor from the momentum to the movement per second.</summary>
    public float panSpeed = 10;
    public Vector2 panMomentum;
    public float keyboardPanSpeed = 0.5f;
    public float hotcornerPanSpeed = 0.5f;
    public float hotCornerDelay = 0.25f;
    public float hotCornerTimer = 0.25f;

    /// <summary>The point of the map that is being dragged.</summary>
    public Vector2 trackMouseAnchor;
    public bool trackMouse;

    public ButtonEvents? buttonEvents;
    readonly Counter keyboardPanningActive = new(0, "camera_keys_panning");
    readonly Counter keyboardZoomActive = new(0, "camera_keys_zoom");

    public override void SetupButtonEvents(ButtonEvents buttonEvents)
    {
        this.buttonEvents = buttonEvents;
        CountWhileHeld(ButtonEvent.camera_forward, keyboardPanningActive);
        CountWhileHeld(ButtonEvent.camera_left, keyboardPanningActive);
        CountWhileHeld(ButtonEvent.camera_back, keyboardPanningActive);
        CountWhileHeld(ButtonEvent.camera_right, keyboardPanningActive);
        CountWhileHeld(ButtonEvent.camera_zoom_in, keyboardZoomActive);
        CountWhileHeld(ButtonEvent.camera_zoom_out, keyboardZoomActive);

        void CountWhileHeld(ButtonEvent binding, Counter held)
        {
            buttonEvents.RegisterKeyDown(binding, _ => Handled(() => held.Retain()));
            buttonEvents.RegisterKeyUp(binding, _ => Handled(() => held.Release()));
        }

        static bool Handled(Action action)
        {
            action();
            return true;
        }
    }

    public override Outcome TouchBegin(TouchEvent touch)
    {
        if (!enableMapPan)
            return Outcome.Ignored;
        trackMouse = RayCast(out var point);
        trackMouseAnchor = point.XY();
        return trackMouse ? Outcome.Claim : Outcome.Ignored;
    }

    public override Outcome TouchMove(TouchEvent touch) => trackMouse && enableMapPan ? Outcome.Claim : Outcome.Ignored;

    public override void TouchEnd(TouchEvent touch) => trackMouse = false;

    /// <summary>Finds the point of the map under the mouse, in units of <see cref="MapScale.Desktop"/>.</summary>
    public bool RayCast(out Vector3 point)
    {
        var hit = cam.ScreenToRay(Input.Pointer).AtDepth(0);
        point = (hit ?? Vector3.Zero) / MapScale.Desktop;
        return hit != null;
    }

    /// <summary>
    /// Despite its name, returns true if the pointer is over a widget that blocks the wheel and the screen's edges.
    /// </summary>
    public bool AllowCameraInteraction() =>
        Interface.WidgetUnder() is { } widget && widget.GetInParents<AllowCameraInteraction>() == null;

    public float GetKeyboardZoomDirection() => Held(ButtonEvent.camera_zoom_out) - Held(ButtonEvent.camera_zoom_in);

    public bool GetKeyboardPanDirection(out Vector2 dir)
    {
        dir = Vector2.Zero;
        if (!keyboardPanningActive.IsRetained)
            return false;
        dir.X = Held(ButtonEvent.camera_right) - Held(ButtonEvent.camera_left);
        dir.Y = Held(ButtonEvent.camera_forward) - Held(ButtonEvent.camera_back);
        return true;
    }

    /// <summary>
    /// Returns true once the pointer has been at a screen edge for <see cref="hotCornerDelay"/>. The direction's length
    /// then grows to its full value over the same time again.
    /// </summary>
    public bool GetHotCornerPanDirection(out Vector2 dir)
    {
        dir = Input.PointerIsInside
            ? new(EdgeOf(Input.Pointer.X, Display.Width), EdgeOf(Input.Pointer.Y, Display.Height))
            : Vector2.Zero;
        if (dir == Vector2.Zero)
        {
            hotCornerTimer = hotCornerDelay;
            return false;
        }
        hotCornerTimer -= Time.Delta;
        if (hotCornerTimer >= 0)
            return false;
        dir *= Maths.Clamp01(-hotCornerTimer / hotCornerDelay);
        return true;
    }

    static float EdgeOf(float pixel, float extent) =>
        pixel > (1 - ScreenEdge) * extent && (1 - ScreenEdge) * pixel <= extent ? 1
        : pixel >= -ScreenEdge * extent && pixel < ScreenEdge * extent ? -1
        : 0;

    float Held(ButtonEvent binding) => buttonEvents != null && buttonEvents.IsPressed(binding) ? 1 : 0;

    void HandleInput()
    {
        bool hasPointer = Application.IsFocused && !AllowCameraInteraction();
        Vector2? underMouse = null;
        bool zoomed = enableMapZoom && StepZoom(hasPointer, out underMouse);
        bool panned = enableMapPan && StepPan(hasPointer, underMouse);
        if (!zoomed && !panned)
            return;
        ApplyView();
        interactionGeneration++;
        InvokeChangeListeners();
    }

    bool StepZoom(bool hasPointer, out Vector2? underMouse)
    {
        // invertScrolling is normally -1, so turning the wheel away from the user zooms in.
        float axis = hasPointer ? Input.Wheel.Y * App.sharedSettings.invertScrolling : 0;
        if (Application.IsFocused && keyboardZoomActive.IsRetained)
            axis += GetKeyboardZoomDirection() * keyboardZoomSpeed;
        zoomTarget = Maths.Clamp(
            zoomTarget + axis * (axis > 0 ? zoomOutSpeed : zoomInSpeed),
            zoomDetailLimit,
            zoomOverviewLimit
        );
        TimeOvershoot(axis);

        underMouse = null;
        if (MathF.Abs(zoomTarget - zoom) <= 0.01f)
            return false;

        underMouse = RayCast(out var before) ? before.XY() : null;
        // Limited, because in a long frame the zoom would jump beyond its target.
        zoom += (zoomTarget - zoom) * MathF.Min(zoomSpring * Time.Delta, 1);
        ApplyView();
        if (!trackMouse && underMouse != null && RayCast(out var after))
            MovePan(before.XY() - after.XY());
        return true;
    }

    void TimeOvershoot(float axis)
    {
        if (zoom is >= 0 and <= 1)
            return;
        if (zoomClampTimer == 0)
            zoomClampTimer = zoom > 1 ? zoomClampTimerOverview : zoomClampTimerDetail;
        else if (axis == 0)
            zoomClampTimer -= Time.Delta;
        if (zoomClampTimer <= 0)
            (zoomClampTimer, zoomTarget) = (0, Maths.Clamp01(zoomTarget));
    }

    bool StepPan(bool hasPointer, Vector2? underMouse)
    {
        float seconds = Time.Delta;
        if (trackMouse)
        {
            RayCast(out var point);
            panMomentum = trackMouseAnchor - panGoal - (underMouse ?? point.XY());
            MovePan(panMomentum * MathF.Min(panSpeed * seconds, 1));
            return true;
        }

        if (Application.IsFocused && GetKeyboardPanDirection(out var keys))
            panMomentum = keys * keyboardPanSpeed;
        else if (hasPointer && GetHotCornerPanDirection(out var edge))
            panMomentum = edge * hotcornerPanSpeed;
        else if (panMomentum.LengthSquared() > 0.01f)
            panMomentum *= MathF.Pow(panDecay, seconds);
        else
            return false;
        MovePan(panMomentum * panSpeed * seconds);
        return true;
    }

    void MovePan(Vector2 step) => pan = ClampPan(pan.X + step.X, pan.Y + step.Y);
}
