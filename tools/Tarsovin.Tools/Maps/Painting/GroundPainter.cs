/*
 * Paints the large ground picture in passes whose order matters. Whatever is drawn before the
 * second Recolor, such as fields, streams and road beds, gets its light and water from that pass;
 * whatever comes after it must bring its own light. DimSurroundings runs last, so that it also
 * greys the houses and trees outside the region. The painters share one MapCanvas and draw on it
 * one after the other.
 */
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Paints the picture of the ground: first what lies flat, then the light, then what stands on it.</summary>
static class GroundPainter
{
    const int Width = 4096;
    const int Height = 2304;

    public static SKBitmap Paint(MapBaker baker)
    {
        var picture = MapCanvas.Blank(Width, Height);
        using var mapCanvas = new MapCanvas(picture, BakedMap.GroundSize.X);
        // The size of a pixel in map units, which gives the light one cell of relief for each
        // pixel.
        var light = new Sunlight(baker.Land, baker.Cover, BakedMap.GroundSize.X / Width);
        var colors = new GroundColors(baker.Land, baker.Cover, light);
        var scenery = new SceneryPainter(mapCanvas, light, baker.Land.Source.Seed);
        var landmarks = new LandmarkPainter(mapCanvas, baker.Land, baker.Cover);

        mapCanvas.Recolor((point, _) => colors.Land(point));
        baker.Scenery.Plots.ForEach(scenery.Plot);
        baker.Scenery.Blocks.ForEach(scenery.Block);
        PaintStreams(mapCanvas, baker.Land, baker.Cover);
        PaintRoadBeds(mapCanvas, baker.Roads);

        // Multiplies the colours already in the picture, so running it twice would darken the
        // ground twice. Water covers the streams and road beds that run into it.
        mapCanvas.Recolor((point, color) => colors.WithWater(point, color * light.At(point)));

        landmarks.Paint();
        baker.Roads.Bridges.ForEach(scenery.Bridge);
        scenery.Houses(baker.Scenery.Houses);
        scenery.Trees(baker.Scenery.Trees);
        DimSurroundings(mapCanvas, baker.Map.Outline, baker.Land.Relief);
        return picture;
    }

    static void PaintStreams(MapCanvas mapCanvas, Landscape land, LandCover cover)
    {
        var climate = land.Source.Climate;
        var bed = climate.IsArid ? Rgb.Of(0xF4E2B8) : Rgb.Of(climate.Shallows).Mix(climate.Deeps, 0.45f);
        foreach (var run in land.Streams.Runs)
        {
            // A catchment of 10000 gives 0.75 + 100 / 110, or about 1.66 units. The cap of 2.3 is
            // reached near 29000.
            float widest = MathF.Min(2.3f, 0.75f + MathF.Sqrt(run.Catchment) / 110);
            for (int i = 1; i < run.Line.Length; i++)
            {
                var point = run.Line[i];
                // Fades the stream in over its first 24 points, and out in sand and between
                // houses, where it is gone once the built-up share reaches 0.3.
                float strength =
                    BakeMath.SmoothStep(0, 24, i)
                    * (1 - cover.Sand.At(point))
                    * BakeMath.SmoothStep(0.3f, 0.1f, cover.BuiltUp.At(point));
                // Each piece is a stroke of its own, because width and opacity change along the
                // run. The width grows from about 0.35 of the widest to nearly all of it.
                mapCanvas.Stroke(
                    run.Line[(i - 1)..(i + 1)],
                    widest * (0.35f + 0.65f * i / run.Line.Length),
                    bed.ToSkia(0.75f * strength)
                );
            }
        }
    }

    static void PaintRoadBeds(MapCanvas mapCanvas, RoadPlanner roads)
    {
        // Paint all verges first. Otherwise, the end of each road would be visible as a seam on the next one.
        var coats = new[] { (2.2f, Rgb.Of(0x80683E).ToSkia(0.4f)), (0, Rgb.Of(0xDCC898).ToSkia()) };
        foreach (var (margin, color) in coats)
        foreach (var road in roads.All)
            mapCanvas.Stroke(Polyline.Curve(road.Points, 5), PreviewPainter.WidthOf(road.Kind) + margin, color);
    }

    /// <summary>
    /// Paints the land around the region dark and grey, and in the region's shadow, so that the region stands out.
    /// </summary>
    static void DimSurroundings(MapCanvas mapCanvas, Vector2[] outline, Relief relief)
    {
        using var mask = MapCanvas.Blank(Width, Height);
        mask.Erase(SKColors.Black);
        using (var stencil = new MapCanvas(mask, BakedMap.GroundSize.X))
            stencil.Fill(outline, SKColors.White);
        var inside = new Surface(BakedMap.GroundSize.X / Width);
        // Rows of the picture run from the top down, those of the surface from the bottom up,
        // hence the flip. Each pixel has four bytes; the mask is black and white, so reading the
        // first is enough. Smoothed edges give values between 0 and 1.
        inside.ForEach(
            (x, y) => inside.Cells[y * Width + x] = mask.GetPixelSpan()[((Height - 1 - y) * Width + x) * 4] / 255f
        );
        var shadow = Surface.Of(Surface.Coarse, inside.At).Blurred(12);
        // Does not darken impassable ridges in the middle of the region. Otherwise, they would look like chasms.
        var amidst = shadow.Blurred(70);
        // Keeps the picture's own colour within 8 units of a wall, fading out by 24, but only
        // where the widely blurred region shows that the point has much of the region around it.
        var lit = Surface.Of(
            Surface.Coarse,
            point => BakeMath.SmoothStep(24, 8, relief.ToWall(point)) * BakeMath.SmoothStep(0.16f, 0.42f, amidst[point])
        );
        var desk = Rgb.Of(Convert.ToInt32(BakedMap.DeskColour[1..], 16));

        mapCanvas.Recolor(
            (point, color) =>
            {
                // Pixels on the outline are only partly inside and go on, to be mixed by their
                // share at the end. That keeps the edge smooth.
                if (inside[point] >= 1)
                    return color;
                var grey =
                    new Vector3(Vector3.Dot(color, new Vector3(0.3f, 0.55f, 0.15f))) * new Vector3(1.03f, 1, 0.97f);
                // Looks back against the fall of shadows, which moves the region's shadow to the
                // south-east.
                var dim = grey.Mix(color, 0.14f) * 0.46f * (1 - 0.75f * shadow.At(point - Sunlight.ShadowFall * 5));
                var margin = BakedMap.GroundSize / 2 - Vector2.Abs(point);
                // Fades into the desk colour towards the picture's edge: only desk within 4 units
                // of it, none of it from 190 units at the sides and 130 at the top and bottom.
                return desk.Mix(dim, BakeMath.SmoothStep(4, 190, margin.X) * BakeMath.SmoothStep(4, 130, margin.Y))
                    .Mix(color, MathF.Max(inside[point], lit.At(point)));
            }
        );
    }
}
