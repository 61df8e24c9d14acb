namespace vantor.ui;

// These methods take English texts and translate them. Texts that are assigned to Label.Text later must already be
// translated.
public static partial class Theme
{
    /// <summary>The title of a screen.</summary>
    public static Label Title(string? english = null) => Text(english).FontSize(Largest).Bold();

    /// <summary>The title of a dialog, a card or a window.</summary>
    public static Label Heading(string? english = null) => Text(english).FontSize(Larger).Bold();

    public static Label Subheading(string? english = null) => Text(english).FontSize(Large).Bold();

    /// <summary>A single line of text.</summary>
    public static Label Text(string? english = null) => new(english) { FontSize = Body };

    public static Label Paragraph(string? english = null) =>
        Text(english).Wrapped().AlignTop().Set(l => l.LineSpacing = 1.2f);

    /// <summary>Small muted text for labels, dates and hints.</summary>
    public static Label Caption(string? english = null) => Text(english).FontSize(Small).Muted();

    /// <summary>A small heading with wide letter spacing, for a group of items.</summary>
    public static Label Overline(string? english = null) => Caption(english).Bold().Set(l => l.LetterSpacing = 0.8f);

    /// <summary>An important number. Its text is not translated.</summary>
    public static Label Figure(string text = "") => Subheading().Set(l => l.Text = text);

    public static Label Money(string text = "") => Figure(text).Color(Tone.Accent);
}
