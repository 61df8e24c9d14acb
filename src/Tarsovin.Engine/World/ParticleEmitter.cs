namespace Tarsovin.Engine;

/// <summary>
/// Emits particles: a burst when it starts to play, then a steady rate for its duration. Playing, pausing, stopping and
/// clearing also apply to the emitters below it in the tree.
/// </summary>
public class ParticleEmitter(string name = "Particles") : QuadVisual(name)
{
    struct Particle
    {
        public Vector3 Position;
        public Vector3 Velocity;
        public float Age;
        public float Life;
        public float Angle;
        public float SizeFactor;
    }

    readonly List<Particle> particles = [];

    // A generator of its own. The number of particles depends on the frame rate, and must not change the game's random
    // numbers.
    readonly Random random = new(StableHash.Of(name));
    bool started;
    bool emitting;
    bool burstDone;
    float clock;
    float dueParticles;

    /// <summary>The picture of a particle; null for a soft round dot.</summary>
    public Picture? Picture { get; set; }

    /// <summary>The number of particles in the burst.</summary>
    public int Burst { get; set; }

    /// <summary>Particles per second.</summary>
    public float Rate { get; set; }

    /// <summary>In seconds, like <see cref="Duration"/> and <see cref="Lifetime"/>.</summary>
    public float Delay { get; set; }
    public float Duration { get; set; }
    public bool Loop { get; set; }
    public bool PlayAtStart { get; set; }
    public float Lifetime { get; set; } = 1;

    /// <summary>
    /// The radius of the disc that particles start in. They fly outwards in the node's plane at <see cref="Speed"/>.
    /// </summary>
    public float Radius { get; set; }
    public float Speed { get; set; }

    /// <summary>A velocity that all particles share, such as wind or rising.</summary>
    public Vector3 Drift { get; set; }

    /// <summary>The rate at which a particle's own speed decays: after a second, exp(-Drag) of it is left.</summary>
    public float Drag { get; set; }

    /// <summary>
    /// How far life, speed and size vary at random: with 0.3, they are up to 30 % below their values. Unless this is 0,
    /// angles are random too.
    /// </summary>
    public float Variety { get; set; }
    public float StartSize { get; set; } = 16;
    public float EndSize { get; set; } = 16;
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White.WithAlpha(0);

    public bool IsPaused { get; private set; }
    public bool IsPlaying => started && !IsPaused;
    public int Count => particles.Count;

    /// <summary>Whether it, or an emitter under it, still emits or has particles.</summary>
    public bool IsAlive => Family.Any(static emitter => emitter.emitting || emitter.particles.Count > 0);

    /// <summary>Raised when this emitter has finished and its last particle has died.</summary>
    public event Action? Stopped;

    ParticleEmitter[] Family => field ??= [.. GetAllInChildren<ParticleEmitter>(includeInactive: true)];

    /// <summary>Starts from the beginning, or continues after a pause.</summary>
    public void Play()
    {
        foreach (var emitter in Family)
        {
            if (!emitter.IsPaused && !emitter.emitting)
            {
                emitter.started = true;
                emitter.emitting = true;
                emitter.burstDone = false;
                emitter.clock = -emitter.Delay;
            }
            emitter.IsPaused = false;
        }
    }

    public void Pause()
    {
        foreach (var emitter in Family)
            emitter.IsPaused = true;
    }

    /// <summary>Stops emitting. Existing particles live on.</summary>
    public void Stop()
    {
        foreach (var emitter in Family)
            (emitter.emitting, emitter.IsPaused) = (false, false);
    }

    public void Clear()
    {
        foreach (var emitter in Family)
            emitter.particles.Clear();
    }

    protected internal override void WhenStarted()
    {
        if (PlayAtStart)
            Play();
    }

    protected internal override void EachFrame()
    {
        if (!IsPlaying)
            return;
        Age(Time.Delta);
        if (emitting)
            Emit(Time.Delta);
        if (emitting || particles.Count > 0)
            return;
        started = false;
        Stopped?.Invoke();
    }

    protected internal override void Draw(IQuadSink quads, Camera camera)
    {
        var matrix = WorldMatrix;
        matrix.Translation = Ground.Drape(matrix.Translation);
        foreach (var particle in particles)
        {
            float t = particle.Age / particle.Life;
            float size = particle.SizeFactor * Maths.Lerp(StartSize, EndSize, t * (2 - t));
            var (sin, cos) = MathF.SinCos(particle.Angle);
            var right = Vector3.TransformNormal(new Vector3(cos, sin, 0) * size, matrix);
            var up = Vector3.TransformNormal(new Vector3(-sin, cos, 0) * size, matrix);
            var corner = Vector3.Transform(particle.Position, matrix) - (right + up) / 2;
            quads.Add(new(Picture ?? BasicPictures.SoftDot, corner, right, up, Color.Lerp(StartColor, EndColor, t)));
        }
    }

    void Age(float seconds)
    {
        float kept = MathF.Exp(-Drag * seconds);
        foreach (ref var particle in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(particles))
        {
            particle.Age += seconds;
            particle.Velocity *= kept;
            particle.Position += (particle.Velocity + Drift) * seconds;
        }
        particles.RemoveAll(static particle => particle.Age >= particle.Life);
    }

    void Emit(float seconds)
    {
        clock += seconds;
        if (clock < 0)
            return;
        dueParticles += Rate * seconds + (burstDone ? 0 : Burst);
        burstDone = true;
        for (; dueParticles >= 1; dueParticles--)
            particles.Add(NewParticle());
        if (clock >= Duration)
        {
            emitting = Loop;
            burstDone = false;
            clock = 0;
        }
    }

    Particle NewParticle()
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var outwards = new Vector3(cos, sin, 0);
        return new Particle
        {
            Position = outwards * Radius * MathF.Sqrt(random.NextSingle()),
            Velocity = outwards * Speed * RandomFactor(),
            Life = Lifetime * RandomFactor(),
            SizeFactor = RandomFactor(),
            Angle = Variety > 0 ? random.NextSingle() * MathF.Tau : 0,
        };
    }

    float RandomFactor() => 1 - Variety * random.NextSingle();
}
