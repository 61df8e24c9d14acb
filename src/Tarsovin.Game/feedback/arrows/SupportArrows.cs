namespace vantor.game;

/// <summary>
/// A pool of arrows. Callers request theirs again every turn; arrows that nobody has requested fade out.
/// </summary>
public class SupportArrows : Component, ISimulateQ0
{
    public class Bundle(string hash, SupportArrow arrow)
    {
        public readonly string hash = hash;
        public readonly SupportArrow arrow = arrow;

        /// <summary>The turn, as counted by the pool, in which the arrow was last requested.</summary>
        public int generation = -1;

        public void Destroy() => arrow.DissipateAndDestroy();
    }

    public readonly List<Bundle> arrows = [];
    public int generation;

    /// <summary>
    /// Shows an arrow for the key. Reuses one that has not been requested yet this turn, or creates it.
    /// </summary>
    public SupportArrow ShowArrow(
        string key,
        Color color,
        Vector3 from,
        Vector3 to,
        Vector2? fromOffset = null,
        Vector2? toOffset = null
    )
    {
        var bundle = arrows.Find(it => it.hash == key && it.generation != generation);
        if (bundle == null)
        {
            var made = Templates.Require<SupportArrow>(SupportArrow.Template, Node);
            arrows.Add(bundle = new Bundle(key, made));
        }
        bundle.generation = generation;
        bundle.arrow.Show(color, Color.White, from, to, fromOffset, toOffset);
        bundle.arrow.UpdatePosition();
        return bundle.arrow;
    }

    public int RemoveArrow(string key) => RemoveArrows(bundle => bundle.hash == key);

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        RemoveArrows(bundle => bundle.generation != generation);
        generation++;
    }

    int RemoveArrows(Predicate<Bundle> mustGo)
    {
        int before = arrows.Count;
        for (int i = arrows.Count - 1; i >= 0; i--)
        {
            if (!mustGo(arrows[i]))
                continue;
            arrows[i].Destroy();
            arrows[i] = arrows[^1];
            arrows.RemoveAt(arrows.Count - 1);
        }
        return before - arrows.Count;
    }
}
