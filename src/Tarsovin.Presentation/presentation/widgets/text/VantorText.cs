/*
 * Shows a text through a `TextNode`. `Draw` splits the text at line breaks, wraps and truncates
 * the lines as configured, and copies the result with size, colour and pivot to the node. It runs
 * once at the start and again when `Text` gets a different value. Changes to the public fields
 * take effect only at the next `Draw`.
 */
namespace vantor.ui;

/// <summary>Text on the map instead of on a canvas.</summary>
public class VantorText : Component
{
    public string text = "Hello from Vantor!";
    public int fontSize = 22;

    /// <summary>Only selects italics. The text is always bold.</summary>
    public TextPreset.FontStyle style = TextPreset.FontStyle.Bold;
    public Color color = Color.Black;
    public Anchor anchor = Anchor.Center;
    public TextPreset.HorizontalWrap horizontalWrap = TextPreset.HorizontalWrap.Overflow;
    public TextPreset.VerticalWrap verticalWrap = TextPreset.VerticalWrap.Overflow;
    public float wrappedWidth = 50;
    public float wrappedHeight = 100;

    /// <summary>Only used to measure lines.</summary>
    readonly Label generator = new() { Weight = FontWeight.Bold };

    public TextNode meshRenderer
    {
        // The first read looks for an existing `TextNode` and adds one only if there is none;
        // later reads return the cached one.
        get => field ??= Get<TextNode>() ?? Node.Add(new TextNode());
        set;
    }

    public void Text(string value)
    {
        if (value == text)
            return;
        text = value;
        Draw();
    }

    public void Draw()
    {
        generator.FontSize = fontSize;
        IEnumerable<string> lines = text.Split('\n');
        if (horizontalWrap == TextPreset.HorizontalWrap.Wrap)
        {
            if (wrappedWidth == 0)
                wrappedWidth = 1;
            lines = lines.SelectMany(Wrap);
        }
        if (verticalWrap == TextPreset.VerticalWrap.Truncate)
            lines = lines.Take((int)(wrappedHeight / generator.Measure("X").Y));

        string block = string.Join('\n', lines);
        bool isItalic = style is TextPreset.FontStyle.Italic or TextPreset.FontStyle.BoldAndItalic;
        meshRenderer.Text = isItalic && block.Length > 0 ? $"<i>{block}</i>" : block;
        meshRenderer.FontSize = fontSize;
        meshRenderer.Color = color;
        meshRenderer.Pivot = anchor.Point();
    }

    protected override void WhenStarted() => Draw();

    bool Fits(string line) => generator.Measure(line).X <= wrappedWidth;

    // Breaks the line after the last word that fits. A word that is too long for a line is broken too.
    IEnumerable<string> Wrap(string line)
    {
        while (line.Length > 1 && !Fits(line))
        {
            // At least one character is taken even if it is too wide, so the loop always advances.
            // The slice below stays in range because the whole line is known not to fit.
            int length = 1;
            while (Fits(line[..(length + 1)]))
                length++;
            // The search includes the character just after the fitting part: "aa bb" with room for
            // two characters breaks at index 2 into "aa" and "bb". A space at index 0 is ignored,
            // since it would yield an empty piece.
            if (line.LastIndexOf(' ', length) is > 0 and var space)
                length = space;
            yield return line[..length];
            line = line[length..].TrimStart(' ');
        }
        yield return line;
    }
}
