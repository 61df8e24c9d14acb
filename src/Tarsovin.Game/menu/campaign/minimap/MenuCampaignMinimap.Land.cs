/*
 * Paints the land of the campaign's map: the desk, a shadow around each province, then each
 * province filled with its stage's map. PaintLand sets up map units with the origin in the middle,
 * and PaintProvince and ShapeOf rely on that.
 */
using SkiaSharp;

namespace vantor.menu;

// The picture of each province is taken from the middle of its stage's map. It is grey until the stage can be played.
public partial class MenuCampaignMinimap
{
    static readonly Vector2 StageMapSize = MapSize * 0.9f;

    void PaintLand(SKCanvas canvas, List<(Gauntlet stage, MenuMinimapZone zone)> provinces)
    {
        canvas.Scale(rt.Width / MapSize.X);
        DeskPicture.Shared.Draw(canvas, SKRect.Create(MapSize.X, MapSize.Y));
        canvas.Translate(MapSize.X / 2, MapSize.Y / 2);

        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Outer, 18);
        using var shadow = new SKPaint { Color = SKColors.Black, MaskFilter = blur };
        // All shadows come before the first province, so that no shadow darkens a neighbour's
        // picture.
        foreach (var (_, zone) in provinces)
        {
            using var shape = ShapeOf(zone);
            canvas.DrawPath(shape, shadow);
        }
        foreach (var (stage, zone) in provinces)
            PaintProvince(canvas, stage, zone);
    }

    static void PaintProvince(SKCanvas canvas, Gauntlet stage, MenuMinimapZone zone)
    {
        using var shape = ShapeOf(zone);
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.Save();
        canvas.Translate(shape.Bounds.MidX, shape.Bounds.MidY);
        canvas.Scale(stage.flip_map ? -1 : 1, 1);
        MenuPictures
            .Map(stage.launcher)
            ?.Draw(canvas, SKRect.Create(-StageMapSize.X / 2, -StageMapSize.Y / 2, StageMapSize.X, StageMapSize.Y));
        // Undoes the move and the mirroring but keeps the clip, so the colours below fill this
        // province only.
        canvas.Restore();
        if (zone.isLocked)
        {
            // Grey has no saturation, so this removes the colour and keeps the brightness. The
            // next line darkens the result.
            canvas.DrawColor(SKColors.Gray, SKBlendMode.Saturation);
            canvas.DrawColor(Theme.Dark.WithAlpha(0.55f).ToSkia(), SKBlendMode.SrcOver);
        }
        canvas.Restore();
    }

    static SKPath ShapeOf(MenuMinimapZone zone)
    {
        using var path = new SKPathBuilder();
        // Polygons have Y pointing up, the canvas down. A corner at (-720, 310) is drawn at y =
        // -310, above the middle.
        path.AddPoly(Array.ConvertAll(zone.svgPolygon.coordinates, point => new SKPoint(point.X, -point.Y)));
        return path.Detach();
    }
}
