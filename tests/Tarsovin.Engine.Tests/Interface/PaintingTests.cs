/*
 * Checks shapes by rendering them and sampling single pixels of the screenshot. The tests show a
 * graphic in the centre of the screen and pass offsets from there to IsLit, which treats a bright
 * red channel as painted.
 */
using SkiaSharp;

namespace Tarsovin.Engine.Tests;

public class PaintingTests : InterfaceTest
{
    static readonly Vector2 Middle = new(960, 540);

    /// <summary>
    /// Lets a test paint with a lambda, which gets the painter and the centre of the widget as its
    /// origin.
    /// </summary>
    sealed class Drawing(Action<Painter, Vector2> draw) : Graphic
    {
        protected internal override void Paint(Painter painter) => draw(painter, Rect.Center);
    }

    [Theory]
    [InlineData(FillMode.Clockwise, 0.3f, "**......")]
    [InlineData(FillMode.Clockwise, 0.7f, "******..")]
    [InlineData(FillMode.Anticlockwise, 0.3f, "......**")]
    [InlineData(FillMode.Anticlockwise, 0.7f, "..******")]
    public void A_radial_image_is_filled_from_the_top(FillMode mode, float amount, string eighths)
    {
        var white = Picture.Drawn(8, 8, canvas => canvas.Clear(SKColors.White));
        Show(new Image(white) { FillMode = mode, FillAmount = amount }.Size(200));
        using var shown = Screenshot();

        // Samples the middle of each eighth, clockwise from the top, 60 pixels from the centre. An
        // amount of 0.3 reaches the samples at 0.0625 and 0.1875 but not the one at 0.3125.
        Assert.Equal(
            eighths,
            string.Concat(
                Enumerable
                    .Range(0, 8)
                    .Select(i => MathF.SinCos((i + 0.5f) / 8 * MathF.Tau))
                    .Select(way => IsLit(shown, 60 * new Vector2(way.Sin, way.Cos)) ? '*' : '.')
            )
        );
    }

    [Fact]
    public void A_dashed_line_continues_around_corners()
    {
        // The second of the three dashes goes around the corner.
        Show(
            new Drawing(
                (painter, middle) =>
                    painter.Dashes(
                        [middle, middle + new Vector2(80, 0), middle + new Vector2(80, 80)],
                        Color.White,
                        10,
                        30
                    )
            ).Size(200)
        );
        using var shown = Screenshot();

        // Measured along the line, the samples lie at 15, 50, 75 and then at 90, 110 and 150, as
        // the corner is at 80. Those at 75 and 90 belong to the same dash.
        Assert.Equal([true, false, true], new[] { 15f, 50, 75 }.Select(x => IsLit(shown, new(x, 0))));
        Assert.Equal([true, false, true], new[] { 10f, 30, 70 }.Select(y => IsLit(shown, new(80, y))));
    }

    static bool IsLit(SKBitmap shown, Vector2 fromMiddle)
    {
        // Offsets have y pointing up but bitmap rows run down, so y is subtracted from the screen
        // height.
        var at = Middle + fromMiddle;
        return shown.GetPixel((int)at.X, Display.Height - (int)at.Y).Red > 128;
    }
}
