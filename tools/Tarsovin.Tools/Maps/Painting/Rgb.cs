using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Colours as vectors of red, green and blue from 0 to 1, for mixing and lighting.</summary>
static class Rgb
{
    public static Vector3 Of(int rgb) => new Vector3((rgb >> 16) & 255, (rgb >> 8) & 255, rgb & 255) / 255;

    /// <summary>Interpolates in a list of colours: 0 is the first one, and 1 the last.</summary>
    public static Vector3 Along(int[] colors, float fraction)
    {
        float place = Maths.Clamp01(fraction) * (colors.Length - 1);
        int before = Math.Min((int)place, colors.Length - 2);
        return Vector3.Lerp(Of(colors[before]), Of(colors[before + 1]), place - before);
    }

    public static Vector3 Mix(this Vector3 color, Vector3 other, float fraction) =>
        Vector3.Lerp(color, other, fraction);

    public static Vector3 Mix(this Vector3 color, int other, float fraction) =>
        Vector3.Lerp(color, Of(other), fraction);

    public static SKColor ToSkia(this Vector3 color, float alpha = 1)
    {
        color = Vector3.Clamp(color, Vector3.Zero, Vector3.One) * 255 + new Vector3(0.5f);
        return new SKColor((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)(alpha * 255));
    }
}
