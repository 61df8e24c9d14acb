using System.Text.RegularExpressions;

namespace Tarsovin.Engine;

/// <summary>
/// Text with markup. If there is too little room, it wraps, then shrinks (each only if allowed), and then ends in an
/// ellipsis.
/// </summary>
public partial class Label : Graphic
{
    const float ShrinkStep = 0.05f;

    /// <summary>How far the text may exceed its room, because of rounding errors.</summary>
    const float Tolerance = 0.5f;

    TextSpec spec = new("", 20);
    Vector2? naturalSize;
    float? widestWord;
    (float Width, float Height)? wrappedSize;
    ShapedText? shaped;
    (Vector2 Room, Align Align) shapedFor;
    int translatedAt;

    public Label()
        : this(null) { }

    /// <param name="english">A fixed text, which is shown translated.</param>
    public Label(string? english)
    {
        Tone = Tone.Text;
        if (english != null)
            English = english;
    }

    /// <summary>Turns the <see cref="English"/> of a label into what it shows. The game sets this.</summary>
    public static Func<Label, string, string> Translate
    {
        get;
        set
        {
            field = value;
            RetranslateAll();
        }
    } = (_, english) => english;

    /// <summary>1 if text is read from left to right, otherwise -1. A ticker moves the other way.</summary>
    public static int ReadingDirection => ReadsRightToLeft ? -1 : 1;

    /// <summary>
    /// Counts changes of language, so that a label outside the active canvases is translated when it is next shown.
    /// </summary>
    static int Edition { get; set; }

    /// <summary>The text that is shown. Setting it clears <see cref="English"/>.</summary>
    [AllowNull]
    public virtual string Text
    {
        get => spec.Text;
        set
        {
            English = null;
            Restyle(spec with { Text = value ?? "" });
        }
    }

    /// <summary>A fixed text that is shown translated, now and after every change of language.</summary>
    public string? English
    {
        get;
        set
        {
            field = value;
            Retranslate();
        }
    }

    public float FontSize
    {
        get => spec.Size;
        set => Restyle(spec with { Size = value });
    }
    public FontWeight Weight
    {
        get => spec.Weight;
        set => Restyle(spec with { Weight = value });
    }
    public bool Italic
    {
        get => spec.Italic;
        set => Restyle(spec with { Italic = value });
    }
    public bool RichText
    {
        get => spec.RichText;
        set => Restyle(spec with { RichText = value });
    }
    public float LineSpacing
    {
        get => spec.LineSpacing;
        set => Restyle(spec with { LineSpacing = value });
    }
    public float LetterSpacing
    {
        get => spec.LetterSpacing;
        set => Restyle(spec with { LetterSpacing = value });
    }

    /// <summary>
    /// Whether the characters are already in visual order, from left to right, so that they must not be reordered.
    /// </summary>
    public bool InVisualOrder
    {
        get => spec.InVisualOrder;
        set => Restyle(spec with { InVisualOrder = value });
    }

    public bool Wraps
    {
        get;
        set => ClearCacheIf(Change(ref field, value));
    }
    public bool ShrinksToFit
    {
        get;
        set => ClearCacheIf(Change(ref field, value));
    } = true;

    /// <summary>The smallest factor by which the text may shrink.</summary>
    public float MinScale
    {
        get;
        set => ClearCacheIf(Change(ref field, value));
    } = 0.7f;
    public Color? Outline { get; set; }

    public float LineHeight => ShapedText.LineHeight(spec);

    /// <summary>The size that the text is drawn at, after any shrinking.</summary>
    public float FittedFontSize => FontSize * FittingScale(Room);

    internal override bool DrawsInsideRect => true;
    float AlignmentFraction => IsMirrored ? 1 - AlignX.Fraction(0) : AlignX.Fraction(0);
    float WidestWord =>
        widestWord ??= LongWord().Matches(spec.Text).Select(word => Measure(word.Value).X).DefaultIfEmpty().Max();
    Vector2 NaturalSize => naturalSize ??= ShapedText.Measure(spec);
    Vector2 Room => Size - new Vector2(Padding.Horizontal, Padding.Vertical);

    /// <summary>Makes every label translate its <see cref="English"/> again.</summary>
    public static void RetranslateAll()
    {
        Edition++;
        foreach (var canvas in Interface.Canvases.ToArray())
            RetranslateUnder(canvas);
    }

    /// <summary>The size of another text in this label's font, on one line.</summary>
    public Vector2 Measure(string text) => ShapedText.Measure(spec with { Text = text });

    /// <summary>A label of a derived class with the same text, font and alignment.</summary>
    public T As<T>()
        where T : Label, new()
    {
        var copy = new T
        {
            Wraps = Wraps,
            AlignX = AlignX,
            AlignY = AlignY,
            Tone = Tone,
            Outline = Outline,
        };
        copy.Restyle(spec with { Text = English ?? Text });
        return copy;
    }

    protected internal override void WhenEnabled()
    {
        if (translatedAt != Edition)
            Retranslate();
    }

    protected internal override void WhenDestroyed() => ClearCacheIf(true);

    protected override float ContentWidth() => MathF.Ceiling(NaturalSize.X);

    protected override float ContentHeight(float width)
    {
        // Without the tolerance, a text that just fits on one line would get room for two.
        width += Tolerance;
        if (!Wraps || width >= NaturalSize.X)
            return MathF.Ceiling(NaturalSize.Y);
        if (wrappedSize is not { } known || known.Width != width)
            wrappedSize = known = (width, ShapedText.Measure(spec, 1, width).Y);
        return MathF.Ceiling(known.Height);
    }

    protected override bool ContentCanShrink(bool horizontally) => horizontally || (Wraps && ShrinksToFit);

    /// <summary>Whether the text is cut off with an ellipsis, because even shrinking is not enough.</summary>
    public bool IsCutShort =>
        Padding.Shrink(Rect).Size is var room && spec.Text.Length > 0 && !Fits(FittingScale(room), room);

    protected internal override void Paint(Painter painter)
    {
        if (spec.Text.Length == 0)
            return;
        var text = Shaped();
        var area = InReadingOrder(Padding.Shrink(Rect));
        var spare = area.Size - text.Size;
        var topLeft = new Vector2(area.X + spare.X * AlignmentFraction, area.YMax - spare.Y * AlignY.Fraction(0.5f));
        painter.Text(text, topLeft, ColorOn(painter), Outline);
    }

    static void RetranslateUnder(Node node)
    {
        (node as Widget)?.Invalidate();
        (node as Label)?.Retranslate();
        foreach (var child in node.Children)
            RetranslateUnder(child);
    }

    void Retranslate()
    {
        ClearCacheIf(Change(ref translatedAt, Edition));
        if (English == null)
            return;
        string text = English.Length > 0 ? Translate(this, English) : "";
        Restyle(spec with { Text = text });
    }

    ShapedText Shaped()
    {
        var room = Room;
        if (shaped != null && shapedFor == (room, AlignX))
            return shaped;
        shaped?.Dispose();
        shapedFor = (room, AlignX);
        return shaped = Shape(room);
    }

    ShapedText Shape(Vector2 room)
    {
        float scale = FittingScale(room);
        if (Fits(scale, room))
            return new(spec, scale, Wraps ? room.X + Tolerance : null, null, AlignmentFraction);
        float firstLine = ShapedText.Measure(spec with { Text = spec.Text.Split('\n')[0] }, scale).Y;
        float height = Wraps ? MathF.Max(room.Y, firstLine) : ShapedText.Measure(spec, scale).Y;
        return new(spec, scale, room.X + Tolerance, height + Tolerance, AlignmentFraction);
    }

    float FittingScale(Vector2 room)
    {
        float scale = 1f;
        float smallest = Interface.IsForFingers ? MathF.Max(MinScale, Interface.MinTextSize / FontSize) : MinScale;
        while (ShrinksToFit && scale > smallest + 0.001f && (!Fits(scale, room) || BreaksAWord(scale, room)))
            scale = MathF.Max(scale - ShrinkStep, smallest);
        return scale;
    }

    // The text shrinks rather than break a long word in two.
    bool BreaksAWord(float scale, Vector2 room) =>
        Wraps && NaturalSize.X * scale > room.X && WidestWord * scale > room.X;

    bool Fits(float scale, Vector2 room)
    {
        if (scale == 1 && NaturalSize.X <= room.X + Tolerance && (!Wraps || NaturalSize.Y <= room.Y + Tolerance))
            return true;
        return Wraps
            ? ShapedText.Measure(spec, scale, room.X + Tolerance).Y <= room.Y + Tolerance
            : ShapedText.Measure(spec, scale).X <= room.X + Tolerance;
    }

    void Restyle(TextSpec wanted) => ClearCacheIf(Change(ref spec, wanted));

    void ClearCacheIf(bool changed)
    {
        if (!changed)
            return;
        naturalSize = null;
        widestWord = null;
        wrappedSize = null;
        shaped?.Dispose();
        shaped = null;
    }

    [GeneratedRegex(@"[\p{Lu}\p{Ll}]{8,}")]
    private static partial Regex LongWord();
}
