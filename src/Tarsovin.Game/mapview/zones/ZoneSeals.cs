using SkiaSharp;

namespace vantor.game;

/// <summary>The seals that show a zone's status. None is round, so that they are not confused with tokens.</summary>
static class ZoneSeals
{
    const int Side = 96;

    public static readonly Picture Stable = Seal(
        MaterialIconKind.Shield,
        MaterialIconKind.ShieldCheck,
        Color.Hex("#17500B"),
        Color.White
    );

    public static readonly Picture Attacked = Seal(
        MaterialIconKind.Triangle,
        MaterialIconKind.Alert,
        Theme.Desk,
        Color.Hex("#FFE15A")
    );

    public static readonly Picture Lost = Seal(
        MaterialIconKind.Octagon,
        MaterialIconKind.CloseOctagon,
        Theme.Cream,
        Theme.Desk
    );

    // The backing is visible around the face, and through the sign that is cut out of it.
    static Picture Seal(MaterialIconKind backing, MaterialIconKind face, Color backingColor, Color faceColor) =>
        Picture.Drawn(
            Side,
            Side,
            canvas =>
            {
                using var outline = Shapes.Of(backing.ToString()).Fitted(SKRect.Create(11, 11, 74, 74));
                using var rim = Shapes.Stroke(outline, 15);
                using var front = Shapes.Of(face.ToString()).Fitted(SKRect.Create(11, 11, 74, 74));
                canvas.Fill(rim, backingColor);
                canvas.Fill(outline, backingColor);
                canvas.Fill(front, faceColor);
            }
        );
}
