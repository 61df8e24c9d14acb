/*
 * Holds a colour as four floats and converts it to and from hex text, bytes, HSV and Skia's colour
 * type. The constructor and the operators do not clamp, so intermediate results may lie outside
 * 0..1, as the difference inside Lerp does. Channels are clamped only when ToByte turns them into
 * bytes, which ToSkia, ToHex and ToString all rely on.
 */
using System.Globalization;
using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>A colour with red, green, blue and alpha from 0 to 1. The alpha is not premultiplied.</summary>
public record struct Color
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);
    public static readonly Color Grey = new(0.5f, 0.5f, 0.5f);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Blue = new(0, 0, 1);
    public static readonly Color Yellow = new(1, 0.92f, 0.016f);
    public static readonly Color Cyan = new(0, 1, 1);
    public static readonly Color Magenta = new(1, 0, 1);

    public float R;
    public float G;
    public float B;
    public float A;

    public Color(float r, float g, float b, float a = 1)
    {
        R = r;
        G = g;
        B = b;
        A = a;
    }

    /// <summary>
    /// A weighted sum of the channels that ignores alpha; the weights add up to 1, so white gives
    /// 1.
    /// </summary>
    public readonly float Luminance => 0.299f * R + 0.587f * G + 0.114f * B;

    public static Color Rgb(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads "#rgb", "#rgba", "#rrggbb" or "#rrggbbaa", with or without the hash.</summary>
    public static Color Hex(string text) =>
        TryParseHex(text, out var color) ? color : throw new FormatException($"'{text}' is not a colour.");

    /// <summary>
    /// On false the colour may still hold leftover bits, so callers must check the result first.
    /// For example, "#f80" becomes "ff8800", then "ff8800ff", and gives 255, 136, 0, 255.
    /// </summary>
    public static bool TryParseHex(string text, out Color color)
    {
        string digits = text.TrimStart('#');
        if (digits.Length is 3 or 4)
            digits = string.Concat(digits.Select(digit => $"{digit}{digit}"));
        if (digits.Length == 6)
            digits += "ff";
        // Eight digits fill the 32 bits exactly, with red in the highest byte and alpha in the
        // lowest.
        bool isNumber = uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out var bits);
        color = Rgb((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits);
        return isNumber && digits.Length == 8;
    }

    /// <summary>Hue, saturation and value, each from 0 to 1.</summary>
    public static Color Hsv(float hue, float saturation, float value)
    {
        // Skia takes degrees and percentages. The hue wraps round, so -0.25 becomes 0.75, or 270
        // degrees. The result passes through bytes, so its channels are multiples of 1/255.
        var color = SKColor.FromHsv(Maths.Repeat(hue, 1) * 360, saturation * 100, value * 100);
        return Rgb(color.Red, color.Green, color.Blue);
    }

    /// <summary>Clamps <paramref name="t"/> to 0..1.</summary>
    public static Color Lerp(Color from, Color to, float t) => from + (to - from) * Maths.Clamp01(t);

    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);

    public static Color operator -(Color a, Color b) => new(a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// Scales alpha too; WithAlpha changes the opacity alone.
    /// </summary>
    public static Color operator *(Color a, float by) => new(a.R * by, a.G * by, a.B * by, a.A * by);

    public readonly Color WithAlpha(float alpha) => new(R, G, B, alpha);

    public readonly Vector4 ToVector4() => new(R, G, B, A);

    public readonly SKColor ToSkia() => new(ToByte(R), ToByte(G), ToByte(B), ToByte(A));

    /// <summary>"RRGGBB" or "RRGGBBAA", without a hash.</summary>
    public readonly string ToHex(bool withAlpha = false) =>
        $"{ToByte(R):X2}{ToByte(G):X2}{ToByte(B):X2}" + (withAlpha ? $"{ToByte(A):X2}" : "");

    public override readonly string ToString() => "#" + ToHex(withAlpha: true);

    /// <summary>
    /// Clamps before scaling, because a cast of a number above 255 would wrap round. 0.5 gives
    /// 127.5, which rounds to 128.
    /// </summary>
    static byte ToByte(float channel) => (byte)Maths.RoundToInt(Maths.Clamp01(channel) * 255);
}
