using System.Text.RegularExpressions;
using SkiaSharp;
using Topten.RichTextKit;

namespace Tarsovin.Engine;

/// <summary>A text with all the properties that its glyphs depend on.</summary>
/// <param name="InVisualOrder">
/// Whether the characters are already in the order in which they are shown, from left to right.
/// </param>
readonly record struct TextSpec(
    string Text,
    float Size,
    FontWeight Weight = FontWeight.Regular,
    bool Italic = false,
    bool RichText = true,
    bool InVisualOrder = false,
    float LineSpacing = 1,
    float LetterSpacing = 0
);

/// <summary>A text that has been broken into lines and shaped into glyphs.</summary>
sealed partial class ShapedText : IDisposable
{
    const string ForceLeftToRight = "\u202D";

    /// <summary>
    /// The replacement for a match of <see cref="LatinEdge"/>. It keeps the sign beside the Latin word.
    /// </summary>
    const string MarkedAsLatin = "\u200E$0\u200E";

    /// <summary>
    /// The replacement for a match of <see cref="Number"/>: from left to right, with the dollar sign before the digits.
    /// </summary>
    const string IsolatedNumber = "\u2066$1$2$4$3$5\u2069";

    // A style must have a colour. This one, which no markup uses, stands for the label's own colour.
    static readonly SKColor OwnColor = new(1, 2, 3, 0);

    // The typeface's line height as a multiple of its size.
    const float RelativeLineHeight = 1.172f;

    // Holds the result of the last call of Compose.
    static readonly TextBlock Block = new() { FontMapper = Fonts.Mapper };
    static readonly Dictionary<(SKTypeface, float), SKFont> SizedFonts = [];

    static int lastId;

    /// <summary>Unique for each instance.</summary>
    public int Id { get; } = ++lastId;
    public List<(SKTextBlob Glyphs, Color? Color)> Runs { get; } = [];
    public Vector2 Size { get; }

    /// <param name="alignment">From 0, aligned left, to 1, aligned right.</param>
    public ShapedText(in TextSpec spec, float scale = 1, float? width = null, float? height = null, float alignment = 0)
    {
        Compose(spec, scale, width, height);
        Size = ComposedSize(spec, scale);
        using var builder = new SKTextBlobBuilder();
        foreach (var line in Block.Lines)
        foreach (var run in line.Runs)
        {
            if (run.RunKind == FontRunKind.TrailingWhitespace || run.Glyphs.Length == 0)
                continue;
            var shift = new SKPoint((Size.X - line.Width) * alignment, 0);
            var places = run.GlyphPositions.ToArray().Select(place => place + shift).ToArray();
            builder.AddPositionedRun(run.Glyphs.AsSpan(), Font(run.Typeface, run.Style.FontSize), places);
            if (builder.Build() is { } glyphs)
                Runs.Add((glyphs, MarkedColor(run.Style.TextColor)));
        }
    }

    /// <summary>The size of the text. It ends in an ellipsis where it exceeds <paramref name="height"/>.</summary>
    public static Vector2 Measure(in TextSpec spec, float scale = 1, float? width = null, float? height = null)
    {
        Compose(spec, scale, width, height);
        return ComposedSize(spec, scale);
    }

    static Vector2 ComposedSize(in TextSpec spec, float scale)
    {
        float widest = 0f;
        foreach (var line in Block.Lines)
            widest = MathF.Max(widest, line.Width);
        return new(widest, Block.LineCount == 0 ? LineHeight(spec) * scale : Block.MeasuredHeight);
    }

    public static float LineHeight(in TextSpec spec) =>
        spec.Size * RelativeLineHeight * spec.LineSpacing * Fonts.LineSpacing;

    /// <summary>The top of the caret before a character, measured from the text's top left corner, y down.</summary>
    public static Vector2 CaretAt(in TextSpec spec, float? width, int index)
    {
        // Add a space, because the layout has no caret position after the last character or on an empty last line.
        Compose(spec with { Text = spec.Text + " " }, 1, width, null);
        var caret = Block.GetCaretInfo(new CaretPosition(spec.Text[..index].EnumerateRunes().Count()));
        return caret.IsNone ? Vector2.Zero : new(caret.CaretXCoord, Block.Lines[caret.LineIndex].YCoord);
    }

    /// <summary>The index of the caret position nearest to a point, measured as in <see cref="CaretAt"/>.</summary>
    public static int IndexAt(in TextSpec spec, float? width, Vector2 point)
    {
        Compose(spec with { Text = spec.Text + " " }, 1, width, null);
        int closest = Math.Clamp(Block.HitTest(point.X, point.Y).ClosestCodePointIndex, 0, Block.Length - 1);
        return spec.Text.EnumerateRunes().Take(closest).Sum(rune => rune.Utf16SequenceLength);
    }

    public void Dispose()
    {
        foreach (var run in Runs)
            run.Glyphs.Dispose();
        Runs.Clear();
    }

    static void Compose(in TextSpec spec, float scale, float? width, float? height)
    {
        Block.Clear();
        Block.BaseDirection = DirectionOf(spec);
        Block.Alignment = TextAlignment.Left;
        Block.MaxWidth = width is { } limit ? MathF.Max(limit, 1) : null;
        Block.MaxHeight = height;
        // Add direction marks only to rich text. A text field turns that off, because they would shift its caret.
        string source =
            spec.RichText && Block.BaseDirection == TextDirection.RTL
                ? LatinEdge().Replace(spec.Text, MarkedAsLatin)
                : spec.Text;
        var spans = spec.RichText ? Markup.Parse(source) : [new(source, Bold: false, Italic: false, null, null)];
        string lead = spec.InVisualOrder ? ForceLeftToRight : "";
        foreach (var span in spans)
        {
            string text =
                spec.InVisualOrder ? lead + span.Text.Replace("\n", "\n" + ForceLeftToRight)
                : spec.RichText && Widget.ReadsRightToLeft ? Number().Replace(span.Text, IsolatedNumber)
                : span.Text;
            lead = "";
            Block.AddText(text.Replace("\r", "").Replace("\t", "    "), StyleOf(spec, span, scale));
        }
        Block.Layout();
    }

    // In a right-to-left language, every text with Arabic script runs from right to left, even if it begins with a
    // number or a Latin name. Texts without Arabic script, such as "-5%", do not.
    static TextDirection DirectionOf(in TextSpec spec) =>
        spec.InVisualOrder ? TextDirection.LTR
        : Widget.ReadsRightToLeft && spec.Text.AsSpan().ContainsAnyInRange('\u0600', '\u06FF') ? TextDirection.RTL
        : TextDirection.Auto;

    // Beside Arabic script, the Unicode bidirectional algorithm would move minus and percent signs to the other side.
    [GeneratedRegex(@"((?<!\d)[+-])?(\$)?(\d+(?:[.,:/]\d+)*)(\$)?(%)?")]
    private static partial Regex Number();

    // The signs at the ends of "#tag", "NAME_" and "/a/path/", but not those of markup.
    [GeneratedRegex("(?<![<=])[#/](?=[A-Za-z])|(?<=[A-Za-z])[/_]")]
    private static partial Regex LatinEdge();

    static Style StyleOf(in TextSpec spec, MarkupSpan span, float scale) =>
        new()
        {
            FontSize = MathF.Max(1, MathF.Round((span.Size ?? spec.Size) * scale * 4) / 4),
            FontWeight = (int)(span.Bold ? FontWeight.Bold : spec.Weight),
            FontItalic = span.Italic || spec.Italic,
            LineHeight = spec.LineSpacing * Fonts.LineSpacing,
            // Extra space would tear the joined letters of Arabic script apart.
            LetterSpacing = Widget.ReadsRightToLeft ? 0 : spec.LetterSpacing * scale,
            TextColor = span.Color is { } color ? color.ToSkia() : OwnColor,
        };

    static Color? MarkedColor(SKColor color) =>
        color == OwnColor ? null : Color.Rgb(color.Red, color.Green, color.Blue, color.Alpha);

    static SKFont Font(SKTypeface face, float size)
    {
        if (!SizedFonts.TryGetValue((face, size), out var font))
            SizedFonts[(face, size)] = font = new SKFont(face, size)
            {
                Subpixel = true,
                LinearMetrics = true,
                Hinting = SKFontHinting.None,
                Edging = SKFontEdging.Antialias,
            };
        return font;
    }
}
