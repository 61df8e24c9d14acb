namespace vantor.game;

public abstract partial class BaseGameEvents
{
    /// <summary>
    /// Activates the events that wait for a string, and returns how many. They fire in quarter 1, like all active
    /// events, once their conditions are met.
    /// </summary>
    /// <remarks>Each string only works once in a game, unless <see cref="UnTrigger"/> re-arms it.</remarks>
    public int Trigger(string str, ZoneController? applicableZone = null, object? context = null)
    {
        string trigger = str.ToLowerInvariant();
        if (triggers.Contains(trigger))
            return 0;
        triggers.Add(trigger);

        var released = eventsPendingTrigger.Where(waiting => waiting.meta.trigger == trigger).ToList();
        foreach (var waiting in released)
        {
            waiting.zone = applicableZone;
            waiting.context = context;
            Activate(waiting);
        }

        if (released.Count > 0)
        {
            Log.Debug(
                applicableZone == null
                    ? "Enabling {0} event(s) for trigger '{1}' without any zone as context."
                    : "Enabling {0} event(s) for trigger '{1}' in {2}",
                released.Count,
                trigger,
                applicableZone
            );
        }
        return released.Count;
    }

    /// <summary>
    /// Re-arms a triggered event, so that it can be triggered and fire again. Returns false, and changes nothing, if it
    /// has been triggered but has not fired yet.
    /// </summary>
    public bool UnTrigger(string str)
    {
        string trigger = str.ToLowerInvariant();
        if (events.Find(active => active.meta.trigger == trigger) is not { } bundle)
            return true;
        if (bundle.numfired < 1)
            return false;

        bundle.numfired--;
        events.Remove(bundle);
        eventsPendingTrigger.AddLast(bundle);
        triggers.Remove(trigger);
        return true;
    }

    void Activate(Bundle waiting)
    {
        eventsPendingTrigger.Remove(waiting);
        events.Add(waiting);
    }
}
