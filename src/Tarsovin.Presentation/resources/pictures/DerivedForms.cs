using SkiaSharp;

namespace vantor.engine;

/// <summary>Provides variants of pictures, which are requested by a prefix or a suffix of the path.</summary>
static class DerivedForms
{
    const string DesktopFolder = "PC/";

    // Vector drawings are sharp at any size, so variants for other sizes are the same picture.
    static readonly (string suffix, Func<Picture, Picture> derive)[] forms =
    [
        ("_small", picture => picture),
        ("_large", picture => picture),
        ("_off", picture => Faded(picture, 0.88f)),
        ("_empty", picture => Faded(picture, 0.35f)),
        ("_locked", Locked),
    ];

    public static Picture? Find(string path)
    {
        if (path.StartsWith(DesktopFolder, StringComparison.OrdinalIgnoreCase))
            if (Resources.Find<Picture>(path[DesktopFolder.Length..]) is { } shared)
                return shared;
        foreach (var (suffix, derive) in forms)
            if (path.EndsWith(suffix, StringComparison.OrdinalIgnoreCase))
                return Resources.Find<Picture>(path[..^suffix.Length]) is { } plain ? derive(plain) : null;
        return null;
    }

    static Picture Faded(Picture picture, float opacity) =>
        Picture.Drawn(
            picture.Width,
            picture.Height,
            canvas =>
            {
                using var paint = new SKPaint { Color = Color.White.WithAlpha(opacity).ToSkia() };
                picture.Draw(canvas, SKRect.Create(picture.Width, picture.Height), paint);
            }
        );

    /// <summary>Darkens the picture and removes its colours. Screens add a padlock.</summary>
    static Picture Locked(Picture picture) =>
        Picture.Drawn(
            picture.Width,
            picture.Height,
            canvas =>
            {
                float[] grey = [0.14f, 0.28f, 0.05f, 0, 0];
                using var filter = SKColorFilter.CreateColorMatrix([.. grey, .. grey, .. grey, 0, 0, 0, 1, 0]);
                using var paint = new SKPaint { ColorFilter = filter };
                picture.Draw(canvas, SKRect.Create(picture.Width, picture.Height), paint);
            }
        );
}
