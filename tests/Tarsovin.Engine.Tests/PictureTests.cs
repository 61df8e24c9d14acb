/*
 * Checks the size limits of decoded pictures with images that are encoded to PNG in memory, so
 * neither files nor a host are needed.
 */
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

    [Theory]
    [InlineData(4096, 3072, 1024, 768)]
    [InlineData(1, 4096, 1, 1024)]
    [InlineData(640, 288, 640, 288)]
    public void A_thumbnail_is_a_copy_with_at_most_1024_pixels_on_its_longer_side(
        int width,
        int height,
        int shownWidth,
        int shownHeight
    )
    {
        using var pixels = new SKBitmap(width, height);
        pixels.Erase(SKColors.Crimson);
        using var png = pixels.Encode(SKEncodedImageFormat.Png, 100);

        var thumbnail = Picture.DecodeThumbnail(png.ToArray());

        Assert.Equal(new Vector2(shownWidth, shownHeight), thumbnail?.Size);
        using var shown = SKBitmap.FromImage(thumbnail?.ImageAt(shownWidth, shownHeight));
        // Scaling may shift the colour slightly, so a deviation of 5 is accepted.
        Assert.InRange(shown.GetPixel(0, 0).Red, SKColors.Crimson.Red - 5, SKColors.Crimson.Red + 5);
    }

    /// <summary>
    /// Empty and unreadable contents must both give null and not an exception.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("no picture")]
    public void A_file_that_is_not_a_picture_has_no_thumbnail(string contents) =>
        Assert.Null(Picture.DecodeThumbnail(System.Text.Encoding.UTF8.GetBytes(contents)));
}
