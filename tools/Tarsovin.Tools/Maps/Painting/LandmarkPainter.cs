namespace Tarsovin.Tools;

/// <summary>Paints what only some maps have: a dam, lava and cave mouths.</summary>
sealed class LandmarkPainter(Easel easel, Landscape land, LandCover cover)
{
    readonly Random dice = new(land.Source.Seed);

    public void Paint()
    {
        if (land.Water.Dam is var (from, to))
            Dam(from, to);
        foreach (var volcano in land.Source.Landmarks.Where(landmark => landmark.Kind == LandmarkKind.Volcano))
            Lava(volcano);
        if (land.Source.Climate.HasCaves)
            CaveMouths();
    }

    void Dam(Vector2 from, Vector2 to)
    {
        var upstream = -Ease.LeftOf(Vector2.Normalize(to - from));
        var middle = (from + to) / 2;
        Vector2[] Arch(float bow) => Polyline.Curve([from, middle + upstream * bow, to], 12);
        Vector2[] face = [.. Arch(7), .. Enumerable.Reverse(Arch(-15))];

        easel.Stroke([middle - upstream * 14, middle - upstream * 34], 13, Pigment.Of(0xFFFFFF).ToSkia(0.75f), 3);
        easel.Fill([.. face.Select(point => point + Sunlight.ShadowFall * 6)], Pigment.Of(0x14202C).ToSkia(0.35f));
        easel.Fill(face, Pigment.Of(0xB8B4AC).ToSkia());
        foreach (var (top, foot) in Arch(7).Zip(Arch(-15)).Where((_, rib) => rib % 2 == 0))
            easel.Stroke([top, foot], 0.9f, Pigment.Of(0x84807C).ToSkia());
        easel.Stroke([middle + upstream * 3, middle - upstream * 15], 7, Pigment.Of(0xDCF2FA).ToSkia());
        easel.Stroke(Arch(7), 6.5f, Pigment.Of(0x78746E).ToSkia());
        easel.Stroke(Arch(7), 4.5f, Pigment.Of(0xF2EEE4).ToSkia());
    }

    void Lava(Landmark volcano)
    {
        var flows = Enumerable
            .Range(0, (int)(volcano.Radius / 56))
            .Select(flow => Flow(volcano, flow % 4 * 1.6f + dice.Between(0, 0.7f)))
            .ToList();
        foreach (var flow in flows)
        {
            easel.Stroke(flow, 12, Pigment.Of(0x201A1C).ToSkia(0.75f), 2);
            easel.Stroke(flow[..(flow.Length * 3 / 4)], 9, Pigment.Of(0xE8400C).ToSkia(0.5f), 4);
        }
        int[] heat = [0xFFD24C, 0xFF8418, 0xE03C0C, 0x5C1C14];
        foreach (var flow in flows)
            for (int i = flow.Length - 1; i > 0; i--)
                easel.Stroke(
                    flow[(i - 1)..(i + 1)],
                    dice.Between(1.8f, 3.6f),
                    Pigment.Along(heat, 0.15f + 0.85f * i / flow.Length).ToSkia()
                );

        float pool = volcano.Radius * 0.052f;
        easel.Stroke(
            [volcano.Position, volcano.Position + Vector2.One],
            pool * 2.4f,
            Pigment.Of(0xF0500C).ToSkia(0.7f),
            pool * 0.6f
        );
        for (int blob = 0; blob < 240; blob++)
            easel.Dot(
                volcano.Position + dice.Within(pool * (1 - blob / 420f)),
                pool * dice.Between(0.07f, 0.17f),
                Pigment.Along(heat, dice.Between(0.6f, 0.95f) - blob / 400f).ToSkia()
            );
    }

    /// <summary>Runs downhill from the crater's lip until it cools, or nears water or a road.</summary>
    Vector2[] Flow(Landmark volcano, float bearing)
    {
        var heading = Ease.Heading(bearing);
        var line = new List<Vector2> { volcano.Position + heading * volcano.Radius * 0.165f };
        int steps = (int)(volcano.Radius * dice.Between(0.14f, 0.34f));
        while (
            line.Count < 8
            || (line.Count < steps && land.Water.Shore.At(line[^1]) > 10 && cover.RoadDistance.At(line[^1]) > 22)
        )
        {
            var outward = Vector2.Normalize(line[^1] - volcano.Position);
            heading = Vector2.Normalize(
                heading + 0.3f * outward - 3 * land.Relief.Height.SlopeAt(line[^1]) + dice.Within(0.7f)
            );
            line.Add(line[^1] + heading * 2);
        }
        return [.. line];
    }

    /// <summary>Only on slopes that face south, towards the camera.</summary>
    void CaveMouths()
    {
        var spots = new Raster<bool>(54);
        foreach (int cell in spots.Indices)
        {
            var spot = spots.CentreOf(cell) + dice.Within(20);
            var slope = land.Relief.Broad.SlopeAt(spot);
            if (slope.Length() < 0.3f || slope.Y < 0.15f)
                continue;
            var uphill = Vector2.Normalize(slope + Vector2.UnitY);
            float size = dice.Between(4, 6.5f);
            Vector2[] Mouth(float radius) =>
                [
                    .. Enumerable
                        .Range(0, 9)
                        .Select(i => Ease.Heading(i * MathF.PI / 8))
                        .Select(rim => spot + (Ease.LeftOf(uphill) * rim.X + uphill * rim.Y * 1.15f) * radius),
                ];
            easel.Stroke([spot, spot - uphill * size * 1.2f], size * 1.5f, Pigment.Of(0xB4A894).ToSkia(0.55f), 1.2f);
            easel.Fill(Mouth(size + 1.3f), Pigment.Of(0xA09A94).ToSkia());
            easel.Fill(Mouth(size), Pigment.Of(0x0C0A0E).ToSkia());
        }
    }
}
