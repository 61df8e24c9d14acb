/*
 * Shrinks the finished ground picture into a small preview, then strokes highways and zone borders
 * over it in map units. The image is placed at the same scale as the MapCanvas that follows, or
 * the lines would not lie on the ground they belong to. WidthOf also sets the widths of road beds
 * and bridges in the other painters.
 */
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Paints the picture of a map that the menus show: its ground, with highways and borders drawn in.</summary>
static class PreviewPainter
{
    static readonly Vector3 Cream = Rgb.Of(0xFFF7E6);
    static readonly Vector3 Ink = Rgb.Of(0x3F2A17);

    public static float WidthOf(BakedRoadKind road) =>
        road switch
        {
            BakedRoadKind.Tarmac => 5,
            BakedRoadKind.Road => 3.2f,
            _ => 1.8f,
        };

    public static SKBitmap Paint(BakedMap map, SKBitmap ground)
    {
        var preview = MapCanvas.Blank(1280, 720);
        using (var canvas = new SKCanvas(preview))
        using (var image = SKImage.FromBitmap(ground))
        {
            // The ground may span more than the map. At 1.5 times its width it becomes 1920 pixels
            // wide and starts at -320, so the overhang is cut off evenly.
            var size = BakedMap.GroundSize * preview.Width / BakedMap.Size.X;
            var place = SKRect.Create((preview.Width - size.X) / 2, (preview.Height - size.Y) / 2, size.X, size.Y);
            canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        }

        using var mapCanvas = new MapCanvas(preview, BakedMap.Size.X);
        var highways = map.Zones.SelectMany(zone => zone.Roads).Where(road => road.Kind == BakedRoadKind.Tarmac);
        foreach (var road in highways)
            mapCanvas.Stroke(Polyline.Curve(road.Points, 5), WidthOf(road.Kind), Rgb.Of(0x57534F).ToSkia());
        // Takes a link only from the zone with the lower index, so that a border listed by both
        // neighbours is not painted twice, which would darken its translucent edge.
        var borders = map.Zones.SelectMany(
            (zone, index) => zone.Neighbours.Where(link => link.Zone > index && link.Border.Length > 0)
        );
        foreach (var border in borders.Select(link => link.Border).Append(Polyline.Closed(map.Outline)))
        {
            mapCanvas.Stroke(border, 5, Ink.ToSkia(0.3f));
            mapCanvas.Stroke(border, 2, Cream.ToSkia(0.9f));
        }
        return preview;
    }
}
