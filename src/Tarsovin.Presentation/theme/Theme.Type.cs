namespace vantor.ui;

// A text given here is English and is shown translated. What code sets later through Text is shown as it stands.
public static partial class Theme
{
    /// <summary>The name of a whole screen.</summary>
    public static Label Title(string? english = null) => Text(english).FontSize(Largest).Bold();

    /// <summary>The name of a dialog, a card or a window.</summary>
    public static Label Heading(string? english = null) => Text(english).FontSize(Larger).Bold();

    public static Label Subheading(string? english = null) => Text(english).FontSize(Large).Bold();

    /// <summary>One line.</summary>
    public static Label Text(string? english = null) => new(english) { FontSize = Body };

    public static Label Paragraph(string? english = null) =>
        Text(english).Wrapped().AlignTop().Set(l => l.LineSpacing = 1.2f);

    /// <summary>Small and muted: what a figure means, a date, a hint.</summary>
    public static Label Caption(string? english = null) => Text(english).FontSize(Small).Muted();

    /// <summary>A small, spaced-out name over a group of things.</summary>
    public static Label Overline(string? english = null) => Caption(english).Bold().Set(l => l.LetterSpacing = 0.8f);

    /// <summary>A number that matters. It is not translated.</summary>
    public static Label Figure(string text = "") => Subheading().Set(l => l.Text = text);

    public static Label Money(string text = "") => Figure(text).Color(Tone.Accent);
}
