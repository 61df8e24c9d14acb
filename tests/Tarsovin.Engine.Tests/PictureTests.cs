using SkiaSharp;

namespace Tarsovin.Engine.Tests;

public class PictureTests
{
    [Theory]
    [InlineData(4096, 1, true)]
    [InlineData(4097, 1, false)]
    [InlineData(1, 20_000, false)]
    public void A_picture_with_too_long_a_side_is_refused(int width, int height, bool isTaken)
    {
        using var pixels = new SKBitmap(width, height);
        using var png = pixels.Encode(SKEncodedImageFormat.Png, 100);

        Assert.Equal(isTaken, Picture.Decode(png.ToArray()) != null);
    }
}
