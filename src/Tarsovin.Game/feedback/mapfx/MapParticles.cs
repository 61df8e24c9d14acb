namespace vantor.game;

/// <summary>Places particle emitters on the map, and pauses them with the game.</summary>
static class MapParticles
{
    /// <summary>
    /// Places the emitter over a point of the map. The depth is relative to the emitter's parent: negative is above.
    /// </summary>
    public static void PlaceFlat(this ParticleEmitter emitter, Vector3 position, float depth)
    {
        emitter.WorldPosition = position.WithZ(depth);
        emitter.Position = emitter.Position.WithZ(depth);
    }

    /// <summary>Pauses the particles while the game is paused.</summary>
    public static void FollowGameClock(this ParticleEmitter emitter)
    {
        if (FoundationSimulator.speed <= 0)
            emitter.Pause();
        else if (emitter.IsPaused)
            emitter.Play();
    }
}
