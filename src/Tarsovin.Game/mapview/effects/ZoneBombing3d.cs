/*
 * Plays a particle explosion, at once through Play or later through the inherited PlayWithDelay,
 * which only stores the position and starts the delay timer. Run must be called each frame,
 * because it fires the delayed explosion and pauses the particles while the simulation's speed is
 * zero or less. The end is not timed: the ParticleDeathnote on the emitter calls OnStopped, which
 * clears the running flag.
 */
namespace vantor.game;

/// <summary>The bombing made of particles. Both front ends use <see cref="ZoneBombing2d"/> instead.</summary>
public class ZoneBombing3d : IEffect
{
    public readonly ParticleEmitter system = Instantiate<ParticleEmitter>(EffectTemplates.Airstrike);

    public ZoneBombing3d()
    {
        system.Active = false;
        if (system.Get<ParticleDeathnote>() is { } note)
            note.callback += OnStopped;
        else
            Log.Warning("ParticleDeathnote could not be found on {0}", system);
    }

    public override void Play(Vector3 position, bool raycast = false)
    {
        if (running)
            return;
        running = true;
        Explode(position);
    }

    public override void Run()
    {
        if (!running)
            return;
        if (delayTimer.running)
        {
            if (!delayTimer.Elapsed())
                return;
            // With the timer stopped, later frames skip this branch; otherwise they would start
            // the explosion over and over.
            delayTimer.Stop();
            Explode(delayedPosition.ToVector3());
        }

        if (FoundationSimulator.speed <= 0)
            system.Pause();
        else if (system.IsPaused)
            system.Play();
    }

    public override void SetParent(Node parent) => system.SetParent(parent, keepWorld: true);

    public override void Destroy() => system.Destroy();

    void Explode(Vector3 position)
    {
        system.Active = true;
        system.Position = Utils.GetRaycastWorldPos(position);
        system.Clear();
        system.Play();
    }

    void OnStopped()
    {
        system.Stop();
        system.Active = false;
        running = false;
    }
}
