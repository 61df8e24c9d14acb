/*
 * Turns a pointer position into a number and draws it as a knob on a track. A press or drag sets
 * Fraction, which sets Value, which snaps and clamps the number in SetWithoutNotify and raises
 * Changed if the result differs. OnDrag and Paint must use the same inset of KnobRadius at both
 * ends, or the knob would not follow the pointer.
 */
namespace Tarsovin.Engine;

/// <summary>A slider for a number between <see cref="Min"/> and <see cref="Max"/>.</summary>
public class Slider : Control, IDragHandler
{
    float current;

    public Slider() => FlipsWithLanguage = true;

    /// <summary>Raised once for each change, from the pointer or from code.</summary>
    public event Action<float>? Changed;

    public float KnobRadius { get; set; } = 12;
    public float Min { get; set; }
    public float Max { get; set; } = 1;

    /// <summary>The distance between allowed values, counted from <see cref="Min"/>; 0 allows any value.</summary>
    public float Step { get; set; }

    public float Value
    {
        // Clamped again on reading, because Min and Max can change after the number was stored.
        get => Maths.Clamp(current, Min, Max);
        set
        {
            float before = Value;
            SetWithoutNotify(value);
            if (Value != before)
                Changed?.Invoke(Value);
        }
    }

    /// <summary>The value as a fraction of the range, from 0 to 1.</summary>
    public float Fraction
    {
        get => Maths.InverseLerp(Min, Max, Value);
        set => Value = Maths.Lerp(Min, Max, value);
    }

    float TrackHeight => KnobRadius * 2 / 3;

    /// <summary>
    /// Snaps to steps from Min, then clamps. With Min 1, Max 10 and Step 2, 6.2 is 2.6 steps,
    /// rounds to 3 and gives 7. With Min 0, Max 11 and Step 4, 11 rounds to 12 and is clamped back
    /// to 11.
    /// </summary>
    public void SetWithoutNotify(float value) =>
        current = Maths.Clamp(Step > 0 ? Min + MathF.Round((value - Min) / Step) * Step : value, Min, Max);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        // A press alone moves the knob there, without waiting for a drag.
        OnDrag(pointer);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        MakeSound();
    }

    /// <summary>
    /// For a rectangle from 0 to 224 and a radius of 12, the knob's centre travels from 12 to 212,
    /// so a pointer at 62 gives 0.25.
    /// </summary>
    public void OnDrag(PointerEvent pointer) =>
        Fraction = Maths.InverseLerp(Rect.X + KnobRadius, Rect.XMax - KnobRadius, FromScreen(pointer.Position).X);

    protected override float ContentWidth() => 240;

    protected override float ContentHeight(float width) => 40;

    protected override bool ContentCanShrink(bool horizontally) => horizontally;

    /// <summary>
    /// Does not call the base method, so the halo around the knob replaces the hover highlight of
    /// Control.
    /// </summary>
    protected internal override void Paint(Painter painter)
    {
        var track = Rect.Around(Rect.Center, new(Rect.Width, TrackHeight));
        var knob = new Vector2(Maths.Lerp(track.X + KnobRadius, track.XMax - KnobRadius, Fraction), track.Center.Y);
        painter.Box(track, painter.Ink.Track, TrackHeight);
        painter.Box(track with { Width = knob.X - track.X }, painter.Ink.Accent, TrackHeight);
        if ((IsHovered || IsPressed) && IsInteractable)
            painter.Circle(
                knob,
                KnobRadius + (IsPressed ? 8 : 6),
                painter.Ink.Accent.WithAlpha(IsPressed ? 0.4f : 0.25f)
            );
        painter.Circle(knob, KnobRadius, painter.Ink.Text);
    }
}
