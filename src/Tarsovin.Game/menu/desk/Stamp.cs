namespace vantor.menu;

/// <summary>
/// A stamped text. It comes down onto the paper while <see cref="Press"/> is called with a progress from 0 to 1.
/// </summary>
public class Stamp : Box
{
    public const string Sound = "audio/ImpactAndTool_mixdown";

    readonly Label word;

    public Stamp(string english, float size)
    {
        word = Theme.Title(english).FontSize(size).Centered().Set(label => label.LetterSpacing = size / 10);
        this.Containing(word).Pad(size * 0.55f, size * 0.25f).Color(Color.Clear).Rounded(Theme.Corner).ClickThrough();
        Angle = 9;
        BorderWidth = size / 9;
        Dye(Theme.InkOnPaper.Bad);
    }

    public void Dye(Color ink) => word.Color = BorderColor = ink;

    public void Press(float progress)
    {
        float fall = Maths.Clamp01(progress * 2.5f);
        Opacity = 0.85f * fall;
        Scale = new(Maths.Lerp(2.2f, 1, fall * fall));
    }

    protected override void PaintOver(Painter painter) =>
        painter.Border(Rect.Inflated(-BorderWidth * 1.6f), BorderColor, BorderWidth / 3, Theme.Corner / 2);
}
