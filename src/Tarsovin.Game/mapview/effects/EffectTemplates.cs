namespace vantor.game;

/// <summary>The looks of the map's explosions, smoke and ripples.</summary>
static class EffectTemplates
{
    public const string Explosion = "Explosion";
    public const string SmokePlume = "SmokePlume";
    public const string Airstrike = "PC/prefabs/particles/AirstrikeExplosion3d";
    const string Ripples = "prefabs/Particles/";
    const float RippleSeconds = 1.4f;

    static readonly Color Flash = Color.Hex("#FFF3C4");
    static readonly Color Flame = Color.Hex("#FF8A24");
    static readonly Color Ember = Color.Hex("#B5321A");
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
                Burst = 14,
                Lifetime = 0.9f,
                Speed = 90,
                Drag = 3.5f,
                Variety = 0.5f,
                StartSize = 30,
                EndSize = 60,
                StartColor = Color.Lerp(Flash, Flame, 0.35f),
                EndColor = Flame.WithAlpha(0),
            },
            Ring(Flash, 170, delay: 0),
            Sparks(Flame)
        );

    [Template(Explosion)]
    static Node ExplosionSprites()
    {
        const int Billows = 14;
        var shock = new SpriteNode("Shock", BasicPictures.Ring);
        var billows = Enumerable
            .Range(0, Billows)
            .Select(_ => new SpriteNode("Billow", EffectPictures.Billow))
            .ToArray();
        var flash = new SpriteNode("Flash", EffectPictures.Star);
        return new Node(Explosion, [shock, .. billows, flash]).With(
            new Animator().State("ExplosionTest01", 1.2f, Pose)
        );

        void Pose(float t)
        {
            float spread = Ease.Out(t);
            shock.Size = new(20 + 130 * spread);
            shock.Color = Flash.WithAlpha(0.8f * (1 - spread));
            flash.Size = new(50 + 70 * spread);
            flash.Color = Flash.WithAlpha(Maths.Clamp01(2 - 9 * t));
            for (int i = 0; i < Billows; i++)
            {
                // The outer billows cool first, and the last ones, drawn over them, stay a hot core.
                float core = (float)i / Billows;
                var heat = Heat(t * (1.5f - core) + 0.55f * (1 - core));
                var outwards = new Vector2(26 * MathF.Sqrt(1 - core), 0).Rotated(i * 137.5f);
                billows[i].Position = (outwards * spread + new Vector2(0, 10 * t)).ToVector3();
                billows[i].Size = new(13 + 18 * spread);
                billows[i].Color = heat.WithAlpha(MathF.Min(1, 2.2f * (1 - t)));
            }
        }
    }

    // The plume's own sprite draws nothing: its colour, which the effect fades, is the puffs'.
    [Template(SmokePlume)]
    static Node SmokeSprites()
    {
        const int Puffs = 9;
        var plume = new SpriteNode(SmokePlume) { Color = Soot.WithAlpha(0.95f) };
        var puffs = Enumerable
            .Range(0, Puffs)
            .Select(_ => plume.Add(new SpriteNode("Puff", EffectPictures.Billow) { Color = Color.Clear }))
            .ToArray();
        return plume.With(new Animator { DefaultState = "SmokePlumeTest01" }.Looping("SmokePlumeTest01", 3, Pose));

        void Pose(float t)
        {
            for (int i = 0; i < Puffs; i++)
            {
                float risen = Maths.Repeat(t + (float)i / Puffs, 1);
                puffs[i].Position = new(22 * risen * risen + 3 * MathF.Sin(i * 2.4f), 70 * risen - 40, 0);
                puffs[i].Size = new(14 + 32 * risen);
                puffs[i].Color = Color
                    .Lerp(plume.Color, Color.Grey, risen)
                    .WithAlpha(plume.Color.A * Ease.Bump(MathF.Sqrt(risen)));
            }
        }
    }

    static Color Heat(float cooled) =>
        cooled < 0.35f ? Color.Lerp(Flash, Flame, cooled / 0.35f)
        : cooled < 0.65f ? Color.Lerp(Flame, Ember, (cooled - 0.35f) / 0.3f)
        : Color.Lerp(Ember, Soot, (cooled - 0.65f) / 0.2f);

    static Node Ripple(string color, float width, int rings = 2) =>
        Effect([.. Enumerable.Range(0, rings).Select(ring => Ring(Color.Hex(color), width, delay: 0.3f * ring))]);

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

    /// <summary>Hangs the emitters under the first, which reports when they have all stopped.</summary>
    static Node Effect(params ParticleEmitter[] emitters)
    {
        var note = emitters[0].Attach(new ParticleDeathnote());
        foreach (var emitter in emitters)
            emitter.Attach(new ParticleDeathnoteSubject { observer = note, system = emitter });
        foreach (var emitter in emitters.Skip(1))
            emitters[0].Add(emitter);
        return emitters[0];
    }
}
