/*
 * Draws a dam, lava flows and cave mouths on ground that is already lit, so the colours here are
 * final and no light is applied. Paint calls the parts in a fixed order, and Lava has Flow trace
 * the line of each stream before it paints any. Lava, Flow and CaveMouths draw from one random
 * sequence seeded by the map. One more or one less random number therefore changes everything
 * drawn after it.
 */
namespace Tarsovin.Tools;

/// <summary>Paints what only some maps have: a dam, lava and caves.</summary>
sealed class LandmarkPainter(MapCanvas mapCanvas, Landscape land, LandCover cover)
{
    readonly Random random = new(land.Source.Seed);

    public void Paint()
    {
        if (land.Water.Dam is (var from, var to))
            Dam(from, to);
        foreach (var volcano in land.Source.Landmarks.Where(landmark => landmark.Kind == LandmarkKind.Volcano))
            Lava(volcano);
        if (land.Source.Climate.HasCaves)
            CaveMouths();
    }

    void Dam(Vector2 from, Vector2 to)
    {
        // Depends on the order of the dam's ends: swapping them would turn the arch and the spray
        // to the other side.
        var upstream = -BakeMath.LeftOf(Vector2.Normalize(to - from));
        var middle = (from + to) / 2;
        Vector2[] Arch(float bow) => Polyline.Curve([from, middle + upstream * bow, to], 12);
        // The crest bows upstream by 7 and the foot downstream by 15. One of them is reversed, so
        // that the ring runs out along one and back along the other without crossing itself.
        Vector2[] face = [.. Arch(7), .. Enumerable.Reverse(Arch(-15))];

        mapCanvas.Stroke([middle - upstream * 14, middle - upstream * 34], 13, Rgb.Of(0xFFFFFF).ToSkia(0.75f), 3);
        mapCanvas.Fill([.. face.Select(point => point + Sunlight.ShadowFall * 6)], Rgb.Of(0x14202C).ToSkia(0.35f));
        mapCanvas.Fill(face, Rgb.Of(0xB8B4AC).ToSkia());
        // Pairs points of the same index on crest and foot, and draws a rib at every second pair.
        foreach (var (top, foot) in Arch(7).Zip(Arch(-15)).Where((_, rib) => rib % 2 == 0))
            mapCanvas.Stroke([top, foot], 0.9f, Rgb.Of(0x84807C).ToSkia());
        mapCanvas.Stroke([middle + upstream * 3, middle - upstream * 15], 7, Rgb.Of(0xDCF2FA).ToSkia());
        mapCanvas.Stroke(Arch(7), 6.5f, Rgb.Of(0x78746E).ToSkia());
        mapCanvas.Stroke(Arch(7), 4.5f, Rgb.Of(0xF2EEE4).ToSkia());
    }

    void Lava(Landmark volcano)
    {
        // One flow for every 56 units of radius: 224 gives four, less than 56 none. The bearings
        // lie about a quarter turn apart, with up to 0.7 radians of chance. The list is needed
        // because the flows are walked twice; a lazy query would trace new random lines the second
        // time, and the lava would miss its crust.
        var flows = Enumerable
            .Range(0, (int)(volcano.Radius / 56))
            .Select(flow => Flow(volcano, flow % 4 * 1.6f + random.Between(0, 0.7f)))
            .ToList();
        foreach (var flow in flows)
        {
            mapCanvas.Stroke(flow, 12, Rgb.Of(0x201A1C).ToSkia(0.75f), 2);
            mapCanvas.Stroke(flow[..(flow.Length * 3 / 4)], 9, Rgb.Of(0xE8400C).ToSkia(0.5f), 4);
        }
        int[] heat = [0xFFD24C, 0xFF8418, 0xE03C0C, 0x5C1C14];
        // Paints from the cool end back to the crater, so that hotter pieces overlap cooler ones.
        foreach (var flow in flows)
            for (int i = flow.Length - 1; i > 0; i--)
                mapCanvas.Stroke(
                    flow[(i - 1)..(i + 1)],
                    random.Between(1.8f, 3.6f),
                    Rgb.Along(heat, 0.15f + 0.85f * i / flow.Length).ToSkia()
                );

        float pool = volcano.Radius * 0.052f;
        // A very short blurred stroke with round ends serves as a glowing disc, since Dot cannot
        // blur.
        mapCanvas.Stroke(
            [volcano.Position, volcano.Position + Vector2.One],
            pool * 2.4f,
            Rgb.Of(0xF0500C).ToSkia(0.7f),
            pool * 0.6f
        );
        // Early blobs are dark and spread over the whole pool. Later ones are brighter and keep to
        // the middle, down to 0.43 of its radius, so the crust stays at the rim.
        for (int blob = 0; blob < 240; blob++)
            mapCanvas.Dot(
                volcano.Position + random.Within(pool * (1 - blob / 420f)),
                pool * random.Between(0.07f, 0.17f),
                Rgb.Along(heat, random.Between(0.6f, 0.95f) - blob / 400f).ToSkia()
            );
    }

    /// <summary>Runs downhill from the crater's lip until it cools, or nears water or a road.</summary>
    Vector2[] Flow(Landmark volcano, float bearing)
    {
        var heading = BakeMath.Heading(bearing);
        var line = new List<Vector2> { volcano.Position + heading * volcano.Radius * 0.165f };
        int steps = (int)(volcano.Radius * random.Between(0.14f, 0.34f));
        // The first 8 points are laid even beside water or a road, so each flow has pieces to
        // paint. A radius of 200 allows about 28 to 68 points, 2 units apart.
        while (
            line.Count < 8
            || (line.Count < steps && land.Water.Shore.At(line[^1]) > 10 && cover.RoadDistance.At(line[^1]) > 22)
        )
        {
            var outward = Vector2.Normalize(line[^1] - volcano.Position);
            // Keeps some of the last direction for smooth bends, while the negative slope pulls
            // downhill and the outward part leads away from the crater on flat ground.
            heading = Vector2.Normalize(
                heading + 0.3f * outward - 3 * land.Relief.Height.SlopeAt(line[^1]) + random.Within(0.7f)
            );
            line.Add(line[^1] + heading * 2);
        }
        return [.. line];
    }

    /// <summary>Paints caves on slopes that face south, towards the camera.</summary>
    void CaveMouths()
    {
        var spots = new Raster<bool>(54);
        foreach (int cell in spots.Indices)
        {
            var spot = spots.CentreOf(cell) + random.Within(20);
            var slope = land.Relief.Broad.SlopeAt(spot);
            // The slope points uphill, so a positive Y means that the ground rises to the north
            // and faces south.
            if (slope.Length() < 0.3f || slope.Y < 0.15f)
                continue;
            // Adding north turns the mouth further towards the south: a slope of (0.3, 0.15)
            // becomes (0.3, 1.15) before it is normalized.
            var uphill = Vector2.Normalize(slope + Vector2.UnitY);
            float size = random.Between(4, 6.5f);
            // Nine points make a half circle, stretched uphill by 1.15. Fill closes it with a
            // straight sill.
            Vector2[] Mouth(float radius) =>
                [
                    .. Enumerable
                        .Range(0, 9)
                        .Select(i => BakeMath.Heading(i * MathF.PI / 8))
                        .Select(rim => spot + (BakeMath.LeftOf(uphill) * rim.X + uphill * rim.Y * 1.15f) * radius),
                ];
            mapCanvas.Stroke([spot, spot - uphill * size * 1.2f], size * 1.5f, Rgb.Of(0xB4A894).ToSkia(0.55f), 1.2f);
            mapCanvas.Fill(Mouth(size + 1.3f), Rgb.Of(0xA09A94).ToSkia());
            mapCanvas.Fill(Mouth(size), Rgb.Of(0x0C0A0E).ToSkia());
        }
    }
}
