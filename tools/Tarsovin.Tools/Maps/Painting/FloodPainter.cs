using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>
/// Paints how deep a flood stands, for a shader to colour: mid-grey at the water's edge, lighter where it is deeper.
/// </summary>
static class FloodPainter
{
    public static SKBitmap Paint(Floodwater flood)
    {
        var picture = MapCanvas.Blank(1152, 648);
        using var mapCanvas = new MapCanvas(picture, BakedMap.GroundSize.X);
        mapCanvas.Recolor((point, _) => new Vector3(0.5f + 0.5f * flood.DepthAt(point) / Floodwater.Rise));
        return picture;
    }
}
