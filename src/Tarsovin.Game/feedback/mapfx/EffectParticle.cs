/*
 * Instantiates an inactive particle emitter, which Play places and starts. Run keeps it in step
 * with the game clock and ends it once no particles live.
 */
namespace vantor.game;

/// <summary>Plays a particle effect once.</summary>
public class EffectParticle : IEffect
{
    public readonly ParticleEmitter system;

    public EffectParticle(string resource, Node parent)
    {
        system = Instantiate<ParticleEmitter>(resource, parent);
        system.WorldPosition = new Vector3(0, 0, -6);
        // Keeps the part after the last slash: "prefabs/Particles/StableRipple" becomes
        // "StableRipple". Without a slash, the whole name remains.
        system.Name = resource[(resource.LastIndexOf('/') + 1)..];
        system.Active = false;
        // The callback is a second way to end the effect, besides the check in Run.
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
        // Removes particles left from an earlier run, since the emitter can be played again.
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
