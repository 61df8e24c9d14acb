namespace vantor.ui;

/// <summary>
/// A button that can come up under a pointer in use. It takes no click whose press began before it had stood for a
/// moment, nor one that went on to be a drag.
/// </summary>
public class AnswerButton(params IEnumerable<Node> children) : Button(children)
{
    /// <summary>In seconds. Whoever clicks sooner had something else in mind.</summary>
    public const float Moment = 0.6f;

    // A finger rolls and a hand slips, but neither as far as this.
    const float MaxDragThresholds = 4;

    float standsFrom;
    bool isMeant;

    /// <summary>The button now says something else, which takes a moment to see.</summary>
    public void Renew() => standsFrom = Time.Real + Moment;

    public override void OnPointerDown(PointerEvent pointer)
    {
        isMeant = Time.Real >= standsFrom;
        if (isMeant)
            base.OnPointerDown(pointer);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        float moved = Vector2.Distance(pointer.PressPosition, pointer.Position);
        if (isMeant && moved < MaxDragThresholds * Interface.DragThreshold)
            base.OnPointerClick(pointer);
    }
}
