namespace Tarsovin.Engine;

/// <summary>
/// A column that scrolls if its children do not fit. Children, gap and padding work like those of any other column. If
/// its arrangement is set to a row, it scrolls sideways.
/// </summary>
public class ScrollView : Widget, IDragHandler, IWheelHandler
{
    const float Gutter = 16;
    const float ThumbWidth = 6;
    const float EndFade = 48;
    const float GlideRate = 14;
    const float FlingSeconds = 0.2f;

    float offset;
    float range;
    float target;
    float flingSpeed;
    bool holdsThumb;

    public ScrollView(params IEnumerable<Node> children)
        : base(children)
    {
        Arrangement = Arrangement.Column;
        Masks = true;
    }

    public event Action? Scrolled;

    /// <summary>Canvas units for each notch of the wheel. A negative value reverses the direction.</summary>
    public float WheelStep { get; set; } = 96;
    public bool ShowsBar
    {
        get;
        set => Change(ref field, value);
    } = true;
    public bool IsHorizontal => Arrangement == Arrangement.Row;

    /// <summary>The distance that the content is scrolled by, in canvas units.</summary>
    public float Offset
    {
        get => MathF.Min(offset, Range);
        set => MoveTo(target = Maths.Clamp(value, 0, Range));
    }

    /// <summary>The largest offset; 0 if the whole content fits.</summary>
    public float Range
    {
        get
        {
            EnsureLayout();
            return range;
        }
    }

    /// <summary>The position from 0, the start of the content, to 1, its end.</summary>
    public float Fraction
    {
        get => Range > 0 ? Offset / Range : 0;
        set => Offset = value * Range;
    }

    // Shows that the content continues. Without this, it looks cut off.
    protected internal override float FadeAtEnd => IsHorizontal ? 0 : MathF.Min(EndFade, 4 * (range - offset));

    protected float ViewLength => IsHorizontal ? Rect.Width : Rect.Height;
    Rect BarGutter =>
        InReadingOrder(
            IsHorizontal ? Rect with { Height = Gutter } : Rect with { X = Rect.XMax - Gutter, Width = Gutter }
        );
    float ThumbLength => MathF.Max(40, ViewLength * ViewLength / (ViewLength + range));

    /// <summary>Scrolls smoothly to an offset.</summary>
    public void GlideTo(float to) => target = Maths.Clamp(to, 0, Range);

    /// <summary>Scrolls just far enough to make a widget in the content visible.</summary>
    public void Reveal(Widget inside)
    {
        float start = OffsetOf(inside);
        float length = IsHorizontal ? inside.Size.X + Padding.Horizontal : inside.Size.Y + Padding.Vertical;
        Offset = MathF.Min(start, MathF.Max(Offset, start + length - ViewLength));
    }

    /// <summary>The offset at which a widget in the content is at the start of the view.</summary>
    public float OffsetOf(Widget inside)
    {
        var (min, max) = (inside.ToScreen(inside.Rect.Min), inside.ToScreen(inside.Rect.Max));
        var place = InReadingOrder(Rect.FromCorners(FromScreen(min), FromScreen(max)));
        return Offset + (IsHorizontal ? place.X - Rect.X - Padding.Left : Rect.YMax - Padding.Top - place.YMax);
    }

    public virtual bool TakesWheel(PointerEvent pointer) => Range > 0;

    public virtual void OnScroll(PointerEvent pointer) => GlideTo(target - NotchesBack(pointer) * WheelStep);

    public bool TakesDrag(PointerEvent pointer)
    {
        var moved = Vector2.Abs(pointer.Position - pointer.PressPosition);
        return Range > 0 && moved.X > moved.Y == IsHorizontal;
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        holdsThumb = ShowsBar && BarGutter.Contains(FromScreen(pointer.PressPosition));
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        var moved = FromScreen(pointer.Position) - FromScreen(pointer.Position - pointer.Delta);
        float forward =
            !IsHorizontal ? moved.Y
            : IsMirrored ? moved.X
            : -moved.X;
        Offset += holdsThumb ? -forward * Range / MathF.Max(1, ViewLength - ThumbLength) : forward;
        flingSpeed = holdsThumb ? 0 : forward / MathF.Max(Time.UnscaledDelta, 0.001f);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        GlideTo(offset + flingSpeed * FlingSeconds);
        flingSpeed = 0;
        holdsThumb = false;
    }

    protected internal override void LateFrame()
    {
        float closing = 1 - MathF.Exp(-GlideRate * Time.UnscaledDelta);
        flingSpeed *= 1 - closing;
        if (offset != target)
            MoveTo(MathF.Abs(target - offset) < 0.5f ? target : Maths.Lerp(offset, target, closing));
    }

    /// <summary>
    /// Call this after the content has become longer at its start. Unless the view is at the start, what it shows stays
    /// in place.
    /// </summary>
    protected void StayInPlace(float addedLength)
    {
        if (target <= 0)
            return;
        target += addedLength;
        MoveTo(offset + addedLength);
    }

    /// <summary>How far the wheel was turned towards the start.</summary>
    protected float NotchesBack(PointerEvent pointer) =>
        pointer.Wheel.Y + (IsHorizontal && IsMirrored ? pointer.Wheel.X : -pointer.Wheel.X);

    protected override bool ContentCanShrink(bool horizontally) =>
        horizontally == IsHorizontal || base.ContentCanShrink(horizontally);

    protected sealed override void Arrange(Rect area)
    {
        float length = LengthOfContent(area);
        if (ShowsBar && length > (IsHorizontal ? area.Width : area.Height) + 0.5f)
        {
            var bar = IsHorizontal
                ? new Insets(0, 0, 0, MathF.Max(0, Gutter - Padding.Bottom))
                : new Insets(0, 0, MathF.Max(0, Gutter - Padding.Right), 0);
            length = LengthOfContent(area = bar.Shrink(area));
        }
        float overflow = length - (IsHorizontal ? area.Width : area.Height);
        range = overflow > 0.5f ? overflow : 0;
        offset = MathF.Min(offset, range);
        target = MathF.Min(target, range);
        ArrangeContent(
            IsHorizontal
                ? area with
                {
                    X = area.X - offset,
                    Width = area.Width + range,
                }
                : area with
                {
                    Y = area.Y + offset - range,
                    Height = area.Height + range,
                }
        );
    }

    /// <summary>The content's length in the direction of scrolling, for a view of this size.</summary>
    protected virtual float LengthOfContent(Rect view) => IsHorizontal ? ContentWidth() : ContentHeight(view.Width);

    /// <summary>
    /// Lays out the children in the rectangle of the whole content, which is already moved by the offset.
    /// </summary>
    protected virtual void ArrangeContent(Rect content) => base.Arrange(content);

    protected internal override void PaintOver(Painter painter)
    {
        if (!ShowsBar || range <= 0)
            return;
        float along = Fraction * (ViewLength - ThumbLength);
        var track = IsHorizontal
            ? Rect with
            {
                Y = Rect.Y + 2,
                Height = ThumbWidth,
            }
            : Rect with
            {
                X = Rect.XMax - ThumbWidth - 2,
                Width = ThumbWidth,
            };
        var thumb = IsHorizontal
            ? track with
            {
                X = track.X + along,
                Width = ThumbLength,
            }
            : track with
            {
                Y = track.YMax - along - ThumbLength,
                Height = ThumbLength,
            };
        painter.Box(InReadingOrder(track), painter.Ink.Track.WithAlpha(0.5f), ThumbWidth);
        painter.Box(
            InReadingOrder(thumb),
            holdsThumb ? painter.Ink.Accent : painter.Ink.Muted.WithAlpha(0.7f),
            ThumbWidth
        );
    }

    void MoveTo(float to)
    {
        if (Change(ref offset, to))
            Scrolled?.Invoke();
    }
}
