namespace vantor.ui;

/// <summary>
/// The badge of a token: a disc in the colour of its side with a white icon and a cream border, and a progress ring
/// around the disc.
/// </summary>
public class TokenBadge : Graphic
{
    public TokenBadge(Picture? glyph = null)
    {
        IsLeftToRight = true;
        Ring = Add(
            new Gauge
            {
                FillAmount = 0,
                ShowsTrack = false,
                Thickness = 0.07f,
            }.Color(Theme.Gold)
        );
        Glyph = Add(new Image(glyph));
        Ring.Anchor(new(-0.12f), new Vector2(1.12f));
        Glyph.Anchor(new(0.21f), new Vector2(0.79f));
    }

    public Image Glyph { get; }
    public Gauge Ring { get; }

    /// <summary>Whether the badge is a diamond, as for insurgents.</summary>
    public bool IsDiamond { get; set; }

    protected override bool Covers(Vector2 point) => Vector2.Distance(point, Rect.Center) <= Rect.Width / 2;

    protected override void Paint(Painter painter)
    {
        float radius = MathF.Min(Rect.Width, Rect.Height) / 2;
        PaintFace(painter, Rect.Center - new Vector2(0, radius * 0.09f), radius * 1.04f, Color.Black.WithAlpha(0.3f));
        PaintFace(painter, Rect.Center, radius, Theme.Cream);
        PaintFace(painter, Rect.Center, radius * 0.89f, ColorOn(painter));
    }

    void PaintFace(Painter painter, Vector2 center, float radius, Color color)
    {
        if (!IsDiamond)
        {
            painter.Circle(center, radius, color);
            return;
        }
        var (across, up) = (new Vector2(radius * 1.2f, 0), new Vector2(0, radius * 1.2f));
        painter.Polygon([center + up, center + across, center - up, center - across], color);
    }
}
