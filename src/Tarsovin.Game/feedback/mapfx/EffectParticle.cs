namespace vantor.game;

/// <summary>A particle template, played once.</summary>
public class EffectParticle : IEffect
{
    public readonly ParticleEmitter system;

    public EffectParticle(string resource, Node parent)
    {
        system = Instantiate<ParticleEmitter>(resource, parent);
        system.WorldPosition = new Vector3(0, 0, -6);
        system.Name = resource[(resource.LastIndexOf('/') + 1)..];
        system.Active = false;
        if (system.Get<ParticleDeathnote>() is { } note)
            note.callback += End;
        else
            Log.Warning("ParticleDeathnote could not be found on {0}", system);
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (running)
            return;
        running = system.Active = true;
        if (raycast)
            system.PlaceFlat(position, -10);
        else
            system.WorldPosition = position;
        system.Clear();
        system.Play();
    }

    public override void Run()
    {
        if (!running)
            return;
        system.FollowGameClock();
        if (!system.IsAlive)
            End();
    }

    public override void Destroy() => system.Destroy();

    void End()
    {
        system.Stop();
        running = system.Active = false;
    }
}

/// <summary>An animator template that plays one state once.</summary>
public class EffectAnimation : IEffect
{
    public readonly Animator animator;
    public readonly AnimatorHelper helper;
    public readonly string animation;

    public EffectAnimation(string resource, string animation, Node parent)
    {
        this.animation = animation;
        animator = Instantiate<Animator>(resource, parent);
        animator.Node.WorldPosition = new Vector3(0, 0, -6);
        helper = new AnimatorHelper(animator);
        helper.OnStateFinished += (_, _) => running = false;
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (helper.IsPlaying(animation))
            return;
        animator.Node.WorldPosition = position.WithZ(-10);
        running = true;
        helper.Play(animation);
    }

    public override void Destroy() => animator.Node.Destroy();
}

static class MapParticles
{
    /// <summary>Over a point of the map, at a depth that counts from the emitter's parent.</summary>
    public static void PlaceFlat(this ParticleEmitter emitter, Vector3 position, float depth)
    {
        emitter.WorldPosition = position.WithZ(depth);
        emitter.Position = emitter.Position.WithZ(depth);
    }

    /// <summary>Holds the particles still while the game is paused.</summary>
    public static void FollowGameClock(this ParticleEmitter emitter)
    {
        if (FoundationSimulator.speed <= 0)
            emitter.Pause();
        else if (emitter.IsPaused)
            emitter.Play();
    }
}
