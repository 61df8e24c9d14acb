using System.Collections;

namespace vantor.engine;

/// <summary>
/// The layers that effects are added to. Also runs and destroys the effects that are started by FireAndForget.
/// </summary>
public class EffectSystem : Component
{
    public List<Node> roots = [];

    public Node GetRoot(string name)
    {
        if (roots.Find(root => root.Exists() && root.Name == name) is { } found)
            return found;
        Log.Debug("Could not find root gameobject '{0}' from EffectSystem.", name);
        return Node;
    }

    /// <summary>Plays particles that the caller must run and destroy.</summary>
    public EffectParticle Play(string resource, float x, float y, Node layer, bool raycast = false) =>
        Play(resource, x, y, 0, layer, raycast);

    /// <param name="raycast">Whether to place the particles over the map, instead of at <paramref name="z"/>.</param>
    public EffectParticle Play(string resource, float x, float y, float z, Node layer, bool raycast = false)
    {
        var effect = new EffectParticle(resource, layer);
        effect.Play(new Vector3(x, y, z), raycast);
        return effect;
    }

    public void FireAndForget(IEffect effect, Vector3 position, bool raycast = false)
    {
        effect.Play(position, raycast);
        StartRoutine(IFireAndForget(effect));
    }

    public void FireAndForget(string resource, string animation, Vector3 position, Node layer, bool raycast = false) =>
        FireAndForget(new EffectAnimation(resource, animation, layer), position, raycast);

    public void FireAndForget(string resource, Vector3 position, Node layer, bool raycast = false) =>
        FireAndForget(new EffectParticle(resource, layer), position, raycast);

    public IEnumerator IFireAndForget(IEffect? effect)
    {
        while (effect is { running: true })
        {
            effect.Run();
            yield return null;
        }
        effect?.Destroy();
    }
}

public class EffectSystem2d : EffectSystem;

public class EffectSystem3d : EffectSystem;
