namespace vantor.engine;

/// <summary>Added to the root of a particle effect. Reports when all of its emitters have stopped.</summary>
public class ParticleDeathnote : Component
{
    public delegate void DeathNote();

    public DeathNote? callback;
    public int subjects;

    /// <summary>Never reset: once all have stopped, every further stop is reported.</summary>
    public int deathcount;

    public void RegisterSubject(ParticleDeathnoteSubject subject) => subjects++;

    public void NotifyComplete(ParticleDeathnoteSubject subject)
    {
        if (++deathcount >= subjects)
            callback?.Invoke();
    }
}

/// <summary>Reports one emitter's stops to its effect's <see cref="ParticleDeathnote"/>.</summary>
public class ParticleDeathnoteSubject : Component
{
    public ParticleDeathnote? observer;
    public required ParticleEmitter system;

    protected override void WhenCreated()
    {
        observer?.RegisterSubject(this);
        system.Stopped += () => observer?.NotifyComplete(this);
    }
}
