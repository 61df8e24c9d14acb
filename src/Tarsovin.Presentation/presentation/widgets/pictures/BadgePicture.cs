using SkiaSharp;

namespace vantor.ui;

/// <summary>Draws a token's badge as one picture, so that a <see cref="StateSprite"/> can show it.</summary>
public static class BadgePicture
{
    static readonly Dictionary<(Picture, Color), Picture> Made = [];

    public static Picture Of(MaterialIconKind glyph, Color plate) => Of(Theme.Glyph(glyph), plate);

    public static Picture Of(Picture glyph, Color plate)
    {
        if (!Made.TryGetValue((glyph, plate), out var picture))
            Made[(glyph, plate)] = picture = Picture.Drawn(64, 64, canvas => Draw(canvas, glyph, plate));
        return picture;
    }

    /// <summary>Gives an image one state for each member of an enum, with the member's name.</summary>
    public static StateSprite States<T>(Image target, Func<T, Picture?> pictureOf)
        where T : struct, Enum =>
        new(target)
        {
            images =
            [
                .. Enum.GetValues<T>().Select(value => new StateSprite.Bundle(value.ToString(), pictureOf(value))),
            ],
        };

    static void Draw(SKCanvas canvas, Picture glyph, Color plate)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Theme.Cream.ToSkia() };
        canvas.DrawCircle(32, 32, 31, paint);
        paint.Color = plate.ToSkia();
        canvas.DrawCircle(32, 32, 28, paint);
        glyph.Draw(canvas, SKRect.Create(13, 13, 38, 38));
    }
}
