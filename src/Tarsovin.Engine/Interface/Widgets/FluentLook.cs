namespace Tarsovin.Engine;

/// <summary>Chainable setters for the appearance of graphics.</summary>
public static class FluentLook
{
    extension<T>(T graphic)
        where T : Graphic
    {
        public T Color(Color color) => graphic.Set(g => g.Color = color);

        /// <summary>A colour that depends on the surface underneath.</summary>
        public T Color(Tone tone) => graphic.Set(g => g.Tone = tone);

        public T Muted() => graphic.Color(Tone.Muted);
    }

    public static T Bold<T>(this T label)
        where T : Label => label.Set(l => l.Weight = FontWeight.Bold);

    public static T Italic<T>(this T label)
        where T : Label => label.Set(l => l.Italic = true);

    public static T FontSize<T>(this T label, float size)
        where T : Label => label.Set(l => l.FontSize = size);

    public static T Wrapped<T>(this T label)
        where T : Label => label.Set(l => l.Wraps = true);

    /// <summary>Shows the text without translating it.</summary>
    public static T Verbatim<T>(this T label)
        where T : Label => label.Set(l => l.Text = l.English ?? l.Text);

    /// <summary>Gives the text a dark outline, so that it is legible over a picture.</summary>
    public static T Outlined<T>(this T label)
        where T : Label => label.Set(l => l.Outline = new(0, 0, 0, 0.7f));

    public static T Rounded<T>(this T box, float radius = float.PositiveInfinity)
        where T : Box => box.Set(b => b.Radius = radius);

    public static T Border<T>(this T box, Color color, float width = 1)
        where T : Box => box.Set(b => (b.BorderColor, b.BorderWidth) = (color, width));

    public static T Shadowed<T>(this T box)
        where T : Box => box.Set(b => b.Shadow = true);

    /// <summary>Fills the widget with the picture, and clips what does not fit.</summary>
    public static T Cover<T>(this T image)
        where T : Image => image.Set(i => i.Fit = ImageFit.Cover);
}
