namespace vantor.menu;

/// <summary>Shows a score from 0 to 1 as five stars. A star is lit even if the score covers only part of it.</summary>
public class StarRating : Widget
{
    const int Stars = 5;

    readonly Image[] stars;

    public StarRating(float size)
    {
        stars = [.. Enumerable.Range(0, Stars).Select(_ => Theme.Icon(MaterialIconKind.Star, size))];
        this.Containing(stars).AsRow().AlignMiddle();
    }

    public int Lit { get; private set; }

    public void Show(float score)
    {
        Lit = Maths.Clamp(Maths.CeilToInt(score * Stars), 0, Stars);
        foreach (var (i, star) in stars.Index())
            (star.Picture, star.Color) =
                i < Lit
                    ? (Theme.Glyph(MaterialIconKind.Star), Theme.Gold)
                    : (Theme.Glyph(MaterialIconKind.StarOutline), Theme.Sand);
    }
}
