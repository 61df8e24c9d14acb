namespace vantor.game;

/// <summary>The ripple of a district that has changed. Its owner keeps it for the next change.</summary>
public abstract class UrbanProgress : IEffect;

public class UrbanProgress2d : UrbanProgress
{
    const float Depth = -6;

    public readonly ParticleEmitter particleSystem;
    public readonly Timer clock;
    public float duration;

    public UrbanProgress2d(Node parent, int dir)
    {
        string path = dir < 1 ? "prefabs/Particles/WorsenRipple" : "prefabs/Particles/ImproveRipple";
        particleSystem = Instantiate<ParticleEmitter>(path, parent);
        particleSystem.WorldPosition = new Vector3(0, 0, Depth);
        particleSystem.Active = false;
        clock = new Timer(duration, TimerType.RealTime, autostart: false);
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (running)
            return;
        running = particleSystem.Active = true;
        particleSystem.PlaceFlat(position, Depth);
        particleSystem.Clear();
        particleSystem.Play();

        // A burst emits all its particles at once, so its duration is 0. It lasts as long as its particles.
        clock.Restart(MathF.Max(particleSystem.Duration, particleSystem.Lifetime), remainPausedIfPaused: false);
    }

    public override void Run()
    {
        if (!running)
            return;
        particleSystem.FollowGameClock();
        if (!clock.Elapsed())
            return;
        particleSystem.Stop();
        running = particleSystem.Active = false;
    }
}

/// <summary>A ripple that shows nothing. Not used: the desktop has the same ripples as the touch front end.</summary>
public class UrbanProgress3d : UrbanProgress;
