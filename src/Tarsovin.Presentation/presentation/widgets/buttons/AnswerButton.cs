namespace vantor.ui;

/// <summary>
/// A button that can appear, or change its meaning, while the player is clicking or dragging. To avoid accidental
/// clicks, it ignores a press just after such a change, and a press that becomes a drag.
/// </summary>
public class AnswerButton(params IEnumerable<Node> children) : Button(children)
{
    /// <summary>A faster click was meant for something else.</summary>
    public const float DelaySeconds = 0.6f;

    // Larger than the accidental movement of a finger or a mouse during a click.
    const float MaxDragThresholds = 4;

    float enabledFrom;
    bool isPressValid;

    /// <summary>
    /// Call it when a window opens by itself. All clicks of the first moment are ignored, because they were meant for
    /// what was there before.
    /// </summary>
    public static void DelayClicks() => Input.IgnorePresses(DelaySeconds);

    /// <summary>
    /// Call it when the button appears or its meaning has changed. The button then ignores presses for a moment.
    /// </summary>
    public void RestartDelay() => enabledFrom = Time.Real + DelaySeconds;

    public override void OnPointerDown(PointerEvent pointer)
    {
        isPressValid = Time.Real >= enabledFrom;
        if (isPressValid)
            base.OnPointerDown(pointer);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        float moved = Vector2.Distance(pointer.PressPosition, pointer.Position);
        if (isPressValid && moved < MaxDragThresholds * Interface.DragThreshold)
            base.OnPointerClick(pointer);
    }
}
