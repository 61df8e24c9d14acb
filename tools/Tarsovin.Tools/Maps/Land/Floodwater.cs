using Clipper2Lib;

namespace Tarsovin.Tools;

/// <summary>The water that a broken dam leaves standing in the low ground along its rivers.</summary>
public sealed class Floodwater(Landscape land, (Vector2 From, Vector2 To) dam)
{
    /// <summary>How far the water stands above the river's own level.</summary>
    public const float Rise = 3;

    const float MaxShoreDistance = 150;
    const float BlockSize = 24;
    const float BorderWidth = 2;

    /// <summary>The depth of the flood; negative where the ground stays dry.</summary>
    public float DepthAt(Vector2 point)
    {
        float breach = BreachAt(point);

        // Lakes do not rise.
        if (land.Water.Bodies[land.Water.NearestBody[point]].Flow == Vector2.Zero)
            return breach;
        float shore = MathF.Max(0, land.Water.Shore.At(point)) / MaxShoreDistance;
        float ground = land.Relief.Height.At(point) - land.Water.Level.At(point);
        return MathF.Max(breach, Rise * (1 - shore * shore) - ground);
    }

    /// <summary>
    /// The flooded area along each stretch of river, as a coarse outline. Land belongs to the nearest stretch, so the
    /// outlines do not overlap.
    /// </summary>
    public Vector2[][] OutlinesAlong(Vector2[][] rivers, Vector2[] region)
    {
        var blocks = Array.ConvertAll(rivers, _ => new PathsD());
        var half = new Vector2(BlockSize / 2);
        for (var corner = -BakedMap.Size / 2; corner.Y < BakedMap.Size.Y / 2; corner.Y += BlockSize)
        for (corner.X = -BakedMap.Size.X / 2; corner.X < BakedMap.Size.X / 2; corner.X += BlockSize)
        {
            if (!HasWater(corner))
                continue;
            var middle = corner + half;
            var nearest = Array.ConvertAll(rivers, river => Polyline.Nearest(river, middle).Distance);
            var end = corner + 2 * half;
            blocks[Array.IndexOf(nearest, nearest.Min())].Add(new RectD(corner.X, corner.Y, end.X, end.Y).AsPath());
        }
        PathsD inner = [Polyline.ToPath(Polyline.Offset(region, -BorderWidth))];
        return Array.ConvertAll(
            blocks,
            own => Polyline.Largest(Clipper.Intersect(Clipper.Union(own, FillRule.NonZero), inner, FillRule.NonZero))
        );
    }

    // The flood covers the dam in the ground's picture, except for its ends.
    float BreachAt(Vector2 point)
    {
        const float halfWidth = 15;
        const float bank = 4;
        Vector2[] gap = [Vector2.Lerp(dam.From, dam.To, 0.3f), Vector2.Lerp(dam.From, dam.To, 0.7f)];
        return Rise * MathF.Min(1, (halfWidth - Polyline.Nearest(gap, point).Distance) / bank);
    }

    bool HasWater(Vector2 corner)
    {
        for (float y = 0; y <= BlockSize; y += Surface.Coarse)
        for (float x = 0; x <= BlockSize; x += Surface.Coarse)
            if (DepthAt(corner + new Vector2(x, y)) > 0)
                return true;
        return false;
    }
}
