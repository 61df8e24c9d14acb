namespace vantor.ui;

/// <summary>
/// A button with the shape of a polygon. It is clicked when the touch ends, even if that is outside of the button.
/// </summary>
public class VantorPolygonButton : EventHandler
{
    public required PolygonCollider col;
    public Widget? rect;
    public Image? graphic;
    public Picture? pressed;
    public Picture? idle;
    public bool hasTouch;

    public event Action? onClick;

    /// <param name="points">Coordinates relative to the collider.</param>
    public void SetPath(Vector2[] points) => col.Points = points;

    public override Outcome TouchBegin(TouchEvent touch)
    {
        if (hasTouch)
        {
            Log.Debug("{0} = alaread got one", touch.raw.FingerId);
            return Outcome.Claim;
        }
        hasTouch = true;
        Show(pressed);
        Log.Debug("{0} = down", touch.raw.FingerId);
        return Outcome.Claim;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        if (!hasTouch)
            return;
        hasTouch = false;
        Log.Debug("{0} = end", touch.raw.FingerId);
        Show(idle);
        onClick?.Invoke();
    }

    protected override void WhenCreated() => idle ??= graphic?.Picture;

    void Show(Picture? picture)
    {
        if (picture != null)
            graphic?.Picture = picture;
    }
}
