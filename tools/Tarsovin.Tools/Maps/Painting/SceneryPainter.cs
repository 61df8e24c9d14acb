/*
 * Draws scenery as flat shapes, with offsets along the fall of shadows to suggest height. Plot and
 * Block are for the time before the ground is lit and use plain colours, while Bridge, Houses and
 * Trees come after it and paint their own shadows. Houses and trees also take their light from the
 * Sunlight. All random variation comes from one seeded sequence, so the order of calls and of the
 * items in the lists affects how each one looks.
 */
using SkiaSharp;

namespace Tarsovin.Tools;

/// <summary>Paints fields, houses, trees and bridges as seen from above.</summary>
sealed class SceneryPainter(MapCanvas mapCanvas, Sunlight light, int seed)
{
    static readonly Vector3 Shadow = Rgb.Of(0x14202C);
    /// <summary>
    /// The direction on the picture towards the sun, of length 1: up and to the left, opposite to
    /// the shadows.
    /// </summary>
    static readonly Vector2 Sunward = -Vector2.Normalize(Sunlight.ShadowFall);

    readonly Random random = new(seed);

    public void Plot(Scenery.Plot plot)
    {
        var corners = Scenery.Corners(plot.Position, plot.Size, plot.Angle);
        var crop = Rgb.Of(plot.Colour) * random.Between(0.92f, 1.06f);
        mapCanvas.Stroke(Polyline.Closed(corners), 1.1f, Rgb.Of(0x4C602C).ToSkia(0.3f));
        mapCanvas.Fill(corners, crop.ToSkia(random.Between(0.5f, 0.8f)));

        // Both edges start at the first corner. The swap makes the furrows run along the longer
        // one, with their starting points spread over the shorter.
        var (side, furrow) = (corners[1] - corners[0], corners[3] - corners[0]);
        if (side.Length() > furrow.Length())
            (side, furrow) = (furrow, side);
        var earth = (crop * 0.66f).ToSkia(random.Between(0.12f, 0.42f));
        // Leaves out the first and last points, which lie on the edges of the field. Each furrow
        // stops 4% short of both ends.
        foreach (var start in Polyline.Resample([corners[0], corners[0] + side], random.Between(1.9f, 2.7f))[1..^1])
            mapCanvas.Stroke([start + furrow * 0.04f, start + furrow * 0.96f], 0.7f, earth);
    }

    public void Block(Scenery.Plot block)
    {
        // Grows the block by 1.1 units on each side.
        var corners = Scenery.Corners(block.Position, block.Size + new Vector2(2.2f), block.Angle);
        mapCanvas.Fill(corners, (Rgb.Of(block.Colour) * 0.8f).ToSkia(0.6f));
        mapCanvas.Stroke(Polyline.Closed(corners), 1.5f, Rgb.Of(0x8C8478).ToSkia(0.7f));
    }

    public void Bridge(BakedBridge bridge)
    {
        // A tarmac bridge is 5 + 2.5 = 7.5 units wide. The deck drawn last is 2 narrower, which
        // leaves a pale parapet of 1 unit on each side.
        float width = PreviewPainter.WidthOf(bridge.Kind) + 2.5f;
        var fall = Sunlight.ShadowFall * 3;
        mapCanvas.Stroke([bridge.From + fall, bridge.To + fall], width, Shadow.ToSkia(0.4f));
        mapCanvas.Stroke([bridge.From, bridge.To], width, Rgb.Of(0xF0E6D0).ToSkia());
        mapCanvas.Stroke([bridge.From, bridge.To], width - 2, Rgb.Of(0xB4A484).ToSkia());
    }

    public void Houses(List<BakedHouse> houses)
    {
        // All shadows come before the first house, so none falls on a roof.
        foreach (var house in houses)
            Extrude(house, Sunlight.ShadowFall * house.Height * 0.8f, Shadow.ToSkia(0.17f));
        // Lower houses first, so that a taller one covers its neighbours where they overlap.
        foreach (var house in houses.OrderBy(house => house.Height))
        {
            var roof = Rgb.Of(house.Colour) * light.OnLevelSurface(house.Position);
            // The walls reach equally far for every house, whatever its height; only the shadow
            // grows with it.
            Extrude(house, Sunlight.ShadowFall * 1.1f, (roof * new Vector3(0.55f, 0.52f, 0.54f)).ToSkia());
            mapCanvas.Fill(Scenery.Corners(house.Position, house.Size, house.Angle), (roof * 1.03f).ToSkia());
            // A darker, smaller roof on the bright one leaves a rim of 0.7 units.
            mapCanvas.Fill(
                Scenery.Corners(house.Position, house.Size - new Vector2(1.4f), house.Angle),
                (roof * 0.92f).ToSkia()
            );
            // The random number is drawn only for houses higher than 5, so a change of this limit
            // shifts all later random choices.
            if (house.Height > 5 && random.NextSingle() < 0.14f)
                Dome(house.Position, MathF.Min(house.Size.X, house.Size.Y) * 0.4f, Rgb.Of(0x3CA8B4));
        }
    }

    public void Trees(List<BakedTree> trees)
    {
        // The shadows of all trees lie beneath every crown. Each is a thick stroke from the trunk,
        // longer for larger trees.
        foreach (var tree in trees)
            mapCanvas.Stroke(
                [tree.Position, tree.Position + Sunlight.ShadowFall * tree.Radius * 1.2f],
                tree.Radius * 1.8f,
                Shadow.ToSkia(0.32f)
            );
        // From the south-east, so that a tree covers the one that it shades.
        foreach (var tree in trees.OrderBy(tree => tree.Position.X - tree.Position.Y).Reverse())
        {
            // Applies 85% of the ground's light, so crowns on dark slopes stay a little brighter
            // than the ground.
            var leaves =
                Rgb.Of(tree.Colour) * random.Between(0.92f, 1.1f) * Vector3.One.Mix(light.At(tree.Position), 0.85f);
            if (tree.Kind == BakedTreeKind.Palm)
                Fronds(tree, leaves);
            else if (tree.Kind == BakedTreeKind.Conifer)
                Spire(tree, leaves);
            else
                Canopy(tree, leaves);
        }
    }

    /// <summary>Paints a house's shadow or walls, which extend from its outline by <paramref name="reach"/>.</summary>
    void Extrude(BakedHouse house, Vector2 reach, SKColor color)
    {
        // Three copies at a third, two thirds and all of the reach. Where all overlap, a shadow of
        // opacity 0.17 adds up to 1 - 0.83³, about 0.43, and it thins out towards its tip.
        for (int step = 1; step <= 3; step++)
            mapCanvas.Fill(Scenery.Corners(house.Position + reach * step / 3, house.Size, house.Angle), color);
    }

    void Canopy(BakedTree tree, Vector3 leaves)
    {
        for (int lobe = 0; lobe < 2; lobe++)
            Dome(tree.Position + random.Within(tree.Radius * 0.6f), tree.Radius * 0.66f, leaves * 0.94f);
        Dome(tree.Position, tree.Radius * 0.82f, leaves);
    }

    /// <summary>
    /// Three discs, each smaller, brighter and nearer to the sun, give a round look. The inner ones
    /// stay within the first: 0.2 + 0.78 and 0.42 + 0.42 are both below 1.
    /// </summary>
    void Dome(Vector2 middle, float radius, Vector3 color)
    {
        mapCanvas.Dot(middle, radius, (color * new Vector3(0.66f, 0.72f, 0.8f)).ToSkia());
        mapCanvas.Dot(middle + Sunward * radius * 0.2f, radius * 0.78f, color.ToSkia());
        mapCanvas.Dot(
            middle + Sunward * radius * 0.42f,
            radius * 0.42f,
            (color * new Vector3(1.28f, 1.2f, 1.1f)).ToSkia(0.85f)
        );
    }

    /// <summary>A cone of facets, each lit by the way it faces.</summary>
    void Spire(BakedTree tree, Vector3 leaves)
    {
        const int facets = 7;
        float turn = random.Between(0, MathF.Tau);
        mapCanvas.Dot(tree.Position, tree.Radius * 0.85f, (leaves * 0.8f).ToSkia());
        for (int facet = 0; facet < facets; facet++)
        {
            // Takes fractions too: facet + 0.5 is the direction in which the facet faces, and
            // whole numbers are its corners.
            Vector2 Rim(float place) => BakeMath.Heading(turn + place * MathF.Tau / facets);
            // Ranges from 0.6 for a facet turned away from the sun to 1.56 for one that faces it.
            float lit = 1.08f + 0.48f * Vector2.Dot(Rim(facet + 0.5f), Sunward);
            mapCanvas.Fill(
                [tree.Position, tree.Position + Rim(facet) * tree.Radius, tree.Position + Rim(facet + 1) * tree.Radius],
                (leaves * lit).ToSkia()
            );
        }
    }

    void Fronds(BakedTree tree, Vector3 leaves)
    {
        const int fronds = 7;
        // A random turn for each palm, so that their fronds do not line up.
        float turn = random.Between(0, MathF.Tau);
        for (int frond = 0; frond < fronds; frond++)
        {
            var way = BakeMath.Heading(turn + frond * MathF.Tau / fronds);
            // Fronds on the sunny side are brighter, up to 1.4 times the leaf colour against 0.8
            // on the far side.
            mapCanvas.Stroke(
                [tree.Position, tree.Position + way * tree.Radius * 0.9f],
                tree.Radius * 0.42f,
                (leaves * (1.1f + 0.3f * Vector2.Dot(way, Sunward))).ToSkia()
            );
        }
    }
}
