namespace vantor.menu;

/// <summary>Five stars, of which any that a score from 0 to 1 reaches into is lit.</summary>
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
