/*
 * Keeps an editable string with a caret and a selection, both stored as indices into it, and
 * paints them. Text changes go through SetWithoutNotify, which keeps the indices in range and
 * drops the shaped text; the next Paint shapes it again and discards the measured caret positions.
 * Focus and Blur hand over the keyboard through Interface.Focused and Input.IsTyping, so one field
 * has it at a time. Pointer presses and drags become indices in IndexUnder and end in MoveCaret.
 */
namespace Tarsovin.Engine;

/// <summary>A text field with one line or several.</summary>
public partial class TextField : Control, IDragHandler
{
    const float BlinkSeconds = 1;
    const float RefusalSeconds = 0.5f;

    string text = "";
    int caret;
    int selectionStart;
    float caretMovedAt;

    // The last time that a typed or pasted character was rejected. The border is then red for a moment.
    float refusedAt = float.NegativeInfinity;
    Vector2 scrolled;
    ShapedText? shaped;
    (TextSpec Spec, float? Width) shapedFor;

    // Where the caret and the start of the selection are drawn; null if that must be measured again.
    (int Caret, int Start, float Width, Vector2 CaretAt, Vector2 StartAt)? caretPositions;

    public TextField()
    {
        Add(Placeholder = new Label().Muted());
        this.Pad(16, 8);
    }

    /// <summary>Raised once for each change, from the keyboard or from code.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised by the return key, unless the field has several lines.</summary>
    public event Action<string>? Submitted;

    /// <summary>Raised by the escape key, which also takes the focus away.</summary>
    public event Action? Cancelled;

    /// <summary>Raised when the field loses the focus.</summary>
    public event Action<string>? EditEnded;

    /// <summary>Shown while the field is empty.</summary>
    public Label Placeholder { get; }
    public float FontSize
    {
        get => Placeholder.FontSize;
        set => Placeholder.FontSize = value;
    }

    /// <summary>The maximum length in characters; 0 for no limit.</summary>
    public int MaxLength { get; set; }
    public bool IsReadOnly { get; set; }

    /// <summary>Characters that cannot be typed or pasted.</summary>
    public string ForbiddenCharacters { get; set; } = "";

    public bool IsFocused => Interface.Focused == this;

    public bool IsMultiline
    {
        get;
        set
        {
            field = value;
            Placeholder.Wraps = value;
            Placeholder.AlignY = value ? Align.Start : Align.Center;
        }
    }

    [AllowNull]
    public string Text
    {
        get => text;
        set
        {
            // Compared after cleaning and shortening: assigning "a\tb" to a field that holds "a b"
            // raises nothing.
            string before = text;
            SetWithoutNotify(value ?? "");
            if (text != before)
                Changed?.Invoke(text);
        }
    }

    TextSpec Spec => new(text, FontSize, RichText: false);
    Rect Inside => Padding.Shrink(Rect);
    bool IsRefusing => Time.Real - refusedAt < RefusalSeconds;
    float? WrapWidth => IsMultiline ? Inside.Width : null;
    float LineHeight => ShapedText.LineHeight(new("", FontSize));

    // In a right-to-left language, a line that does not fill the field is aligned right.
    float Indent => IsMirrored && !IsMultiline ? MathF.Max(0, Inside.Width - ShapedText.Measure(Spec).X) : 0;

    Vector2 TextTopLeft =>
        new(Inside.X - scrolled.X + Indent, IsMultiline ? Inside.YMax + scrolled.Y : Inside.Center.Y + LineHeight / 2);

    public void SetWithoutNotify(string value)
    {
        // Cleaned before it is cut, so removed carriage returns do not count towards MaxLength.
        value = value.Replace("\r", "").Replace('\t', ' ');
        text = MaxLength > 0 ? Truncated(value, MaxLength) : value;
        caret = Math.Min(caret, text.Length);
        selectionStart = Math.Min(selectionStart, text.Length);
        Placeholder.Opacity = text.Length == 0 ? 1 : 0;
        // Paint does not compare the text itself, so without this reset it would go on drawing the
        // old one.
        shaped?.Dispose();
        shaped = null;
    }

    public void Focus()
    {
        if (IsFocused || !IsLive)
            return;
        // Must come before the assignment below: Blur clears Interface.Focused and IsTyping, and
        // does nothing for a field that is no longer the focused one.
        Interface.Focused?.Blur();
        Interface.Focused = this;
        Input.IsTyping = true;
        MoveCaret(text.Length, extend: false);
    }

    public void Blur()
    {
        if (!IsFocused)
            return;
        Interface.Focused = null;
        Input.IsTyping = false;
        // An unfocused field shows the start of its text. Forgetting the caret positions makes the
        // next focus scroll to the caret again, even if it has not moved.
        scrolled = Vector2.Zero;
        caretPositions = null;
        EditEnded?.Invoke(text);
    }

    public void SelectAll() => (selectionStart, caret) = (0, text.Length);

    public override void OnPointerDown(PointerEvent pointer)
    {
        // Focus puts the caret at the end, so it must run first. A shift-click at index 2 of an
        // unfocused five-character field thus selects 2 to 5.
        Focus();
        MoveCaret(IndexUnder(pointer), Input.Shift);
    }

    public void OnDrag(PointerEvent pointer) => MoveCaret(IndexUnder(pointer), extend: true);

    protected internal override void WhenDisabled() => Blur();

    protected override float ContentWidth() => 280;

    protected override float ContentHeight(float width) => LineHeight * (IsMultiline ? 5 : 1);

    protected internal override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (shaped == null || shapedFor.Width != WrapWidth || shapedFor.Spec.Size != FontSize)
        {
            shaped?.Dispose();
            (shaped, shapedFor, caretPositions) = (new(Spec, 1, WrapWidth), (Spec, WrapWidth), null);
        }
        if (IsFocused)
            painter.Border(Rect, IsRefusing ? painter.Ink.Bad : painter.Ink.Accent, 2, Radius);
        int saved = painter.Clip(Inside.Inflated(2));
        // Comes before the text, which must cover the selection and whose position uses the
        // scrolling updated here.
        if (IsFocused)
            PaintCaretAndSelection(painter);
        painter.Text(shaped, TextTopLeft, painter.Ink.Text);
        painter.Unclip(saved);
    }

    void PaintCaretAndSelection(Painter painter)
    {
        if (
            caretPositions is not { } known
            || (known.Caret, known.Start, known.Width) != (caret, selectionStart, Inside.Width)
        )
        {
            caretPositions = known = (caret, selectionStart, Inside.Width, PlaceOf(caret), PlaceOf(selectionStart));
            var furthest = known.CaretAt + new Vector2(0, LineHeight) - Inside.Size;
            // Scrolls no more than the caret needs. In a width of 200, a caret at 260 scrolls to
            // 60; moving it back to 100 leaves 60, and moving it to 40 scrolls to 40.
            scrolled = Vector2.Max(Vector2.Zero, Vector2.Min(Vector2.Max(scrolled, furthest), known.CaretAt));
        }
        var (from, to) = caret < selectionStart ? (known.CaretAt, known.StartAt) : (known.StartAt, known.CaretAt);
        for (float y = from.Y; y < to.Y + 1; y += LineHeight)
        {
            float left = y == from.Y ? from.X : 0;
            float right = y > to.Y - LineHeight / 2 ? to.X : Inside.Width;
            painter.Box(
                OnLine(MathF.Min(left, right), y, MathF.Abs(right - left)),
                painter.Ink.Accent.WithAlpha(0.35f)
            );
        }
        // Visible for the first half of each period, counted from the last move, so a caret that
        // has just moved shows at once.
        if ((Time.Real - caretMovedAt) % BlinkSeconds < BlinkSeconds / 2)
            painter.Box(OnLine(known.CaretAt.X, known.CaretAt.Y, 2), painter.Ink.Accent);
    }

    /// <summary>
    /// Text positions count downwards but a Rect starts at its bottom edge, hence the subtraction
    /// of a further line.
    /// </summary>
    Rect OnLine(float x, float down, float width) =>
        new(TextTopLeft.X + x, TextTopLeft.Y - down - LineHeight, width, LineHeight);

    Vector2 PlaceOf(int index) => ShapedText.CaretAt(Spec, WrapWidth, index);

    int IndexUnder(PointerEvent pointer)
    {
        var point = (FromScreen(pointer.Position) - TextTopLeft) * new Vector2(1, -1);
        // With a single line the height is ignored, so a drag above or below the field still
        // selects by x.
        return ShapedText.IndexAt(Spec, WrapWidth, IsMultiline ? point : point.WithY(LineHeight / 2));
    }

    void MoveCaret(int to, bool extend)
    {
        caret = Math.Clamp(to, 0, text.Length);
        caretMovedAt = Time.Real;
        if (!extend)
            selectionStart = caret;
    }
}
