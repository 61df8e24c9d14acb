/*
 * Builds the colour of a point as a stack of blends, each laid over the result of the last, so
 * their order decides what covers what. Land works without light, though slope and hollows from
 * the Sunlight choose between soil, rock and snow. The caller multiplies its result by the light
 * and hands it to WithWater, which lights the water itself; water must therefore not be lit again.
 * MapCanvas.Recolor calls both methods from several threads at once, so they may only read the
 * fields.
 */
namespace Tarsovin.Tools;

/// <summary>The colour of the bare ground and of the water at any point.</summary>
sealed class GroundColors(Landscape land, LandCover cover, Sunlight light)
{
    const int Snow = 0xE4E8EE;
    const int Shingle = 0xDDD0A8;
    const int Salt = 0xEEE6D4;
    const int Tar = 0x2A2226;
    const int Ash = 0x54484A;

    readonly Climate climate = land.Source.Climate;
    readonly Noise noise = new Noise(land.Source.Seed).Layer(90);

    /// <summary>The colour of soil, rock and snow, without light.</summary>
    public Vector3 Land(Vector2 point)
    {
        float mottle = noise.Fractal(point, 17, 4);
        float height = land.Relief.Height.At(point);
        float slope = light.SlopeAt(point).Length();
        float hollow = light.HollowAt(point);
        float sand = cover.Sand.At(point);

        // Moisture picks the place in the climate's list of ground colours, and hollows count as
        // wetter. Moisture 0.5, mottle 0.2 and hollow 0.5 without sand give 0.5 + 0.02 + 0.08 =
        // 0.6. Full sand cancels both shifts.
        var color = Rgb.Along(climate.Ground, cover.Moisture.At(point) + (0.1f * mottle + 0.16f * hollow) * (1 - sand));
        color = color.Mix(Rgb.Of(climate.Leaves[0]) * 0.85f, 0.6f * cover.Forest.At(point));

        if (sand > 0)
            color = color.Mix(
                climate.Rock[0],
                0.5f * sand * BakeMath.SmoothStep(-0.1f, 0.55f, noise.Layer(7).Fractal(point, 190, 4) + 0.15f * mottle)
            );

        float rugged = land.Relief.Ruggedness.At(point);
        // Sand takes away the share of the slope, so that steep dunes do not turn to rock. Height
        // alone adds 0.5 at 45 units.
        float bare = 0.6f * slope * (1 - sand) + 0.3f * rugged + height / 90 - 0.16f * hollow + 0.09f * mottle;
        color = color.Mix(
            Rock(point, height, hollow, mottle),
            BakeMath.SmoothStep(0.26f, 0.66f, bare) * (1 - 0.6f * cover.Forest.At(point))
        );
        // Hollows hold snow and steep slopes shed it: a hollow of 1 lowers the snow line by 7
        // units, a slope of 1.5 raises it by 5.
        color = color.Mix(
            Snow,
            BakeMath.SmoothStep(-2, 2.5f, height - climate.SnowLine + 4 * mottle + 7 * hollow - 5 * (slope - 0.5f))
        );

        // The ground between houses has the colour of some of their roofs.
        color = color.Mix(
            climate.Roofs[2],
            0.62f * BakeMath.SmoothStep(0, 0.4f, cover.BuiltUp.At(point) * (1 + 0.6f * mottle))
        );
        float beach = 2.5f + 6 * MathF.Max(0, noise.Layer(1).At(point, 46));
        // The edges are in falling order, so the blend shrinks away from the water. A beach of 2.5
        // is at full strength up to 1 unit from the shore and gone at 2.5.
        color = color.Mix(Shingle, 0.85f * BakeMath.SmoothStep(beach, beach * 0.4f, land.Water.Shore.At(point)));
        foreach (var landmark in land.Source.Landmarks)
            color = Stain(color, landmark, point, mottle);
        return color * (1 + 0.035f * (1 - sand) * noise.Layer(2).At(point, 2.2f));
    }

    /// <summary>Lays the water over the lit ground.</summary>
    public Vector3 WithWater(Vector2 point, Vector3 ground)
    {
        float shore = land.Water.Shore.At(point);
        // The darkening of the bank below also starts at 2, so this early return leaves no seam.
        if (shore > 2)
            return ground;
        // The shore distance is negative in the water. Without noise, 9 units out gives 1 - 1/e,
        // or about 0.63 of the way from the shallow to the deep colour.
        float depth = 1 - MathF.Exp(MathF.Min(shore, 0) / 9 * (1 + 0.35f * noise.Layer(3).Fractal(point, 30, 2)));
        var water =
            Rgb.Of(climate.Shallows).Mix(climate.Deeps, depth) * (1 - 0.16f * BakeMath.SmoothStep(14, 60, -shore));
        water *=
            (1 + 0.035f * noise.Layer(4).Fractal(point * new Vector2(0.45f, 1), 3.2f, 2))
            * (0.4f + 0.6f * light.OnLevelSurface(point));
        water = water.Mix(Vector3.One, 0.3f * BakeMath.SmoothStep(-1.7f, -0.4f, shore));
        return (ground * (1 - 0.2f * BakeMath.SmoothStep(2, 0.3f, shore))).Mix(
            water,
            BakeMath.SmoothStep(0.4f, -0.4f, shore)
        );
    }

    Vector3 Rock(Vector2 point, float height, float hollow, float mottle)
    {
        var rock = Rgb.Along(climate.Rock, height / climate.Peaks * 1.15f - 0.12f - 0.14f * hollow + 0.08f * mottle);
        float strata = noise.Layer(5).At(new Vector2(height + 0.7f * mottle, point.X / 160), 2.2f);
        return rock * (1 + (0.04f + 0.13f * climate.Terraces) * strata);
    }

    Vector3 Stain(Vector3 color, Landmark landmark, Vector2 point, float mottle)
    {
        // Spares most points the costly warp. The limit lies beyond the widest stain below, which
        // ends at 1.3 radii, to leave room for the warped edge.
        if (Vector2.Distance(point, landmark.Position) > 1.7f * landmark.Radius)
            return color;
        var warped = noise.Layer(6).Warp(point, landmark.Radius * 0.9f, landmark.Radius * 0.42f, 4);
        float along = Vector2.Distance(warped, landmark.Position) / landmark.Radius + 0.05f * mottle;
        return landmark.Kind switch
        {
            LandmarkKind.SaltPan => color
                .Mix(0xCDB08C, 0.6f * BakeMath.SmoothStep(1.2f, 0.95f, along))
                .Mix(
                    Rgb.Of(Salt) * (0.9f + 0.1f * BakeMath.SmoothStep(0, 0.12f, MathF.Abs(noise.At(point, 8)))),
                    BakeMath.SmoothStep(0.95f, 0.75f, along)
                ),
            LandmarkKind.OilSeep => color
                .Mix(0x7C5834, 0.65f * BakeMath.SmoothStep(1.3f, 0.6f, along))
                .Mix(Rgb.Of(Tar).Mix(0x484468, Maths.Clamp01(mottle)), BakeMath.SmoothStep(0.62f, 0.54f, along)),
            _ => color.Mix(Rgb.Of(Ash) * (1.25f + 0.2f * mottle), 0.6f * BakeMath.SmoothStep(0.85f, 0.3f, along)),
        };
    }
}
