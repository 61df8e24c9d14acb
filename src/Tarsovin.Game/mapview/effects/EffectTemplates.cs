/*
 * Builds the effects' nodes in code, each registered by its Template attribute under the name it
 * is created by. Ripples, the bubble pop and the airstrike consist of particle emitters, which
 * Effect joins under the first one. The explosion and the smoke plume are sprites moved by an
 * Animator, whose Pose function sets every sprite anew from the time t. The poses are written for
 * a t that goes from 0 to 1 and keep no state between calls.
 */
namespace vantor.game;

/// <summary>The templates of the map's explosions, smoke and ripples.</summary>
static class EffectTemplates
{
    /// <summary>
    /// Serves as the template's name and as the name of its root node.
    /// </summary>
    public const string Explosion = "Explosion";
    public const string SmokePlume = "SmokePlume";
    public const string Airstrike = "PC/prefabs/particles/AirstrikeExplosion3d";
    const string Ripples = "prefabs/Particles/";
    const float RippleSeconds = 1.4f;

    static readonly Color Flash = Color.Hex("#FFF3C4");
    static readonly Color Flame = Color.Hex("#FF8A24");
    static readonly Color Ash = Color.Hex("#B8AE9F");
    static readonly Color Soot = Color.Hex("#2E2926");

    [Template(Ripples + "IntelPlusRipple")]
    static Node Intel() => Ripple("#50D2E2", 300, rings: 3);

    [Template(Ripples + "StableRipple")]
    static Node Stable() => Ripple("#7BE34F", 300, rings: 3);

    [Template(Ripples + "ImproveRipple")]
    static Node Improve() => Ripple("#C9F5A6", 90, rings: 1);

    [Template(Ripples + "WorsenRipple")]
    static Node Worsen() => Ripple("#E8667C", 90, rings: 1);

    [Template(Ripples + "ConvoyRipple")]
    static Node Convoy() => Ripple("#E8B64C", 110);

    [Template(Ripples + "TankCollectRipple")]
    static Node Tank() => Ripple("#8FD8F5", 150);

    [Template(Ripples + "SpecialistRuralRipple")]
    static Node Rural() => Ripple("#F2A94E", 150);

    [Template(Ripples + "SpecialistRemoteRipple")]
    static Node Remote() => Ripple("#F0E29B", 150);

    [Template(Ripples + "SpecialistUrbanRipple")]
    static Node Urban() => Ripple("#F29AA6", 150);

    [Template("PC/prefabs/particles/PingRipple")]
    static Node Ping() => Ripple("#FFE066", 340, rings: 4);

    [Template("PC/prefabs/particles/MultiplayerBubblePop3d")]
    static Node BubblePop() => Effect(Ring(Color.White, 110, delay: 0), Sparks(Color.Hex("#FFE9A8")));

    [Template(Airstrike)]
    static Node AirstrikeExplosion() =>
        Effect(
            new ParticleEmitter("Smoke")
            {
                Picture = EffectPictures.Billow,
                Rate = 9,
                Duration = 2,
                Lifetime = 3,
                Radius = 12,
                Drift = new(6, 14, -16),
                Variety = 0.3f,
                StartSize = 24,
                EndSize = 70,
                StartColor = Soot.WithAlpha(0.75f),
                EndColor = Color.Grey.WithAlpha(0),
            },
            new ParticleEmitter("Fireball")
            {
                Picture = EffectPictures.Blast,
                Burst = 5,
                Lifetime = 0.9f,
                Speed = 90,
                Drag = 3.5f,
                Variety = 0.5f,
                StartSize = 30,
                EndSize = 60,
                EndColor = Flame.WithAlpha(0),
            },
            Ring(Flash, 170, delay: 0),
            Sparks(Flame)
        );

    [Template(Explosion)]
    static Node ExplosionSprites()
    {
        // Makes separate nodes, since Pose moves each of them on its own, but they share one
        // picture.
        SpriteNode[] Several(int count, string name, Picture picture) =>
            [.. Enumerable.Range(0, count).Select(_ => new SpriteNode(name, picture))];

        var shock = new SpriteNode("Shock", BasicPictures.Ring);
        var dust = Several(8, "Dust", EffectPictures.Billow);
        var embers = Several(11, "Ember", EffectPictures.Streak);
        var blast = new SpriteNode("Blast", EffectPictures.Blast);
        return new Node(Explosion, [shock, .. dust, .. embers, blast]).With(
            new Animator().State("ExplosionTest01", 1.2f, Pose)
        );

        void Pose(float t)
        {
            float spread = Ease.Out(t);
            // The ring fades as it grows: at a spread of 0.5 it has size 75 and alpha 0.4.
            shock.Size = new(20 + 110 * spread);
            shock.Color = Flash.WithAlpha(0.8f * (1 - spread));

            // The blast expands fast, flickers, and disappears in its own dust.
            blast.Size = new(78 * Ease.Out(7 * t) * (1 - Ease.In(t)) * (1 + 0.07f * MathF.Sin(50 * t)));
            blast.Angle = 25 * t;
            for (int i = 0; i < dust.Length; i++)
            {
                // Steps of the golden angle scatter the puffs without visible rows, at final
                // distances of 19, 25 and 31. The shift by 14 * t is added after the rotation, so
                // that all the puffs drift the same way.
                dust[i].Position = (
                    new Vector2((19 + i % 3 * 6) * spread, 0).Rotated(i * Maths.GoldenAngle) + new Vector2(0, 14 * t)
                ).ToVector3();
                dust[i].Size = new(12 + 20 * spread);
                // Odd puffs are 0.4 further towards ash, so the cloud is mottled. The square root
                // runs ahead of t, being 0.5 when t is 0.25, which makes the puffs appear quickly
                // and fade slowly.
                dust[i].Color = Color.Lerp(Soot, Ash, t + i % 2 * 0.4f).WithAlpha(0.85f * Ease.Bump(MathF.Sqrt(t)));
            }
            for (int i = 0; i < embers.Length; i++)
            {
                // The picture's head points to the right, so using the same angle for the sprite
                // and its direction makes each ember fly head first.
                embers[i].Angle = i * Maths.GoldenAngle;
                var outwards = new Vector2((40 + i % 4 * 8) * spread, 0).Rotated(embers[i].Angle);
                // The shift grows with the square of t, like a fall, and goes against the dust's
                // drift.
                embers[i].Position = (outwards - new Vector2(0, 12 * t * t)).ToVector3();
                embers[i].Size = new Vector2(24, 3.6f) * (1 - 0.7f * t);
                // The alpha stays at 1 until t is 0.75, then drops to 0 over the last quarter.
                embers[i].Color = Color.Lerp(Flash, Flame, 1.4f * t).WithAlpha(MathF.Min(1, 4 * (1 - t)));
            }
        }
    }

    // The parent sprite draws nothing. Effects fade its colour, and the puffs copy it.
    [Template(SmokePlume)]
    static Node SmokeSprites()
    {
        const int Puffs = 9;
        var plume = new SpriteNode(SmokePlume) { Color = Soot.WithAlpha(0.95f) };
        // The puffs start out clear because Pose gives them their colours.
        var puffs = Enumerable
            .Range(0, Puffs)
            .Select(_ => plume.Add(new SpriteNode("Puff", EffectPictures.Billow) { Color = Color.Clear }))
            .ToArray();
        return plume.With(new Animator { DefaultState = "SmokePlumeTest01" }.Looping("SmokePlumeTest01", 3, Pose));

        void Pose(float t)
        {
            for (int i = 0; i < Puffs; i++)
            {
                // Each puff is a ninth of the way ahead of the one before, which keeps the whole
                // height filled: at t = 0.5, puff 6 has wrapped round to about 0.17. Since t = 0
                // and t = 1 give the same values, the loop has no seam.
                float risen = Maths.Repeat(t + (float)i / Puffs, 1);
                // The sideways drift grows with the square of the height, 5.5 halfway and 22 at
                // the end, so the plume bends. The sine gives each puff a fixed offset of up to 3.
                puffs[i].Position = new(22 * risen * risen + 3 * MathF.Sin(i * 2.4f), 70 * risen - 40, 0);
                puffs[i].Size = new(9 + 30 * risen);
                // WithAlpha replaces the alpha that comes out of Lerp, so the parent's alpha has
                // to be multiplied in for the puffs to fade with it.
                puffs[i].Color = Color
                    .Lerp(plume.Color, Ash, 0.15f + risen)
                    .WithAlpha(plume.Color.A * Ease.Bump(MathF.Sqrt(risen)));
            }
        }
    }

    /// <summary>
    /// The rings start 0.3 seconds apart: with 3 rings, the last starts at 0.6 and ends at 2
    /// seconds. There must be at least one ring, as Effect takes the first emitter as its root.
    /// </summary>
    static Node Ripple(string color, float width, int rings = 2) =>
        Effect([.. Enumerable.Range(0, rings).Select(ring => Ring(Color.Hex(color), width, delay: 0.3f * ring))]);

    /// <summary>
    /// A single particle that grows from a tenth of the width to the full width. Its end colour
    /// differs only in alpha, so it fades without changing hue.
    /// </summary>
    static ParticleEmitter Ring(Color color, float width, float delay) =>
        new("Ring")
        {
            Picture = BasicPictures.Ring,
            Burst = 1,
            Delay = delay,
            Duration = RippleSeconds,
            Lifetime = RippleSeconds,
            StartSize = width / 10,
            EndSize = width,
            StartColor = color.WithAlpha(0.9f),
            EndColor = color.WithAlpha(0),
        };

    static ParticleEmitter Sparks(Color color) =>
        new("Sparks")
        {
            Burst = 18,
            Lifetime = 0.8f,
            Speed = 190,
            Drag = 3,
            Variety = 0.6f,
            StartSize = 10,
            EndSize = 3,
            StartColor = color,
            EndColor = color.WithAlpha(0),
        };

    /// <summary>Attaches the other emitters to the first, which reports when all have stopped.</summary>
    static Node Effect(params ParticleEmitter[] emitters)
    {
        // The note sits on the first emitter, which is also the node that is returned. Each
        // emitter, the first included, gets a subject that points to this note, so none is left
        // out of the count.
        var note = emitters[0].Attach(new ParticleDeathnote());
        foreach (var emitter in emitters)
            emitter.Attach(new ParticleDeathnoteSubject { observer = note, system = emitter });
        // Skips the first emitter, which would otherwise be added to itself.
        foreach (var emitter in emitters.Skip(1))
            emitters[0].Add(emitter);
        return emitters[0];
    }
}
