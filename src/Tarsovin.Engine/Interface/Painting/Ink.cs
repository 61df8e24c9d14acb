namespace Tarsovin.Engine;

/// <summary>
/// The purpose of a colour. Which colour it is depends on the <see cref="Ink"/> of the surface underneath.
/// </summary>
public enum Tone
{
    Text,
    Muted,
    Accent,
    Good,
    Bad,
    Surface,
    Raised,
    Track,
    Line,
}

/// <summary>A palette of colours that are legible on one surface. The children of a widget inherit its ink.</summary>
public sealed record Ink
{
    /// <summary>The ink of widgets that neither set nor inherit one, and of tooltips and drop-down lists.</summary>
    public static Ink Default { get; set; } = new();

    public Color Text { get; init; } = new(1, 1, 1, 1);
    public Color Muted { get; init; } = new(0.7f, 0.7f, 0.7f, 1);
    public Color Accent { get; init; } = new(1, 0.8f, 0.2f, 1);
    public Color Good { get; init; } = new(0.4f, 0.9f, 0.4f, 1);
    public Color Bad { get; init; } = new(1, 0.4f, 0.4f, 1);
    public Color Surface { get; init; } = new(0.1f, 0.1f, 0.1f, 1);
    public Color Raised { get; init; } = new(0.2f, 0.2f, 0.2f, 1);
    public Color Track { get; init; } = new(0.3f, 0.3f, 0.3f, 1);
    public Color Line { get; init; } = new(1, 1, 1, 0.15f);

    public Color this[Tone tone] =>
        tone switch
        {
            Tone.Muted => Muted,
            Tone.Accent => Accent,
            Tone.Good => Good,
            Tone.Bad => Bad,
            Tone.Surface => Surface,
            Tone.Raised => Raised,
            Tone.Track => Track,
            Tone.Line => Line,
            _ => Text,
        };

    /// <summary>
    /// Replaces the pure colours of markup, such as #00FF00, with tones that are legible on this surface.
    /// </summary>
    public Color Adapt(Color marked) =>
        (marked.R, marked.G, marked.B) switch
        {
            (0, 1, 0) => Good.WithAlpha(marked.A),
            (1, 0, 0) => Bad.WithAlpha(marked.A),
            (1, 1, 0) => Accent.WithAlpha(marked.A),
            (1, 1, 1) => Text.WithAlpha(marked.A),
            _ => marked,
        };
}
