namespace vantor.game;

public abstract partial class BaseGameEvents
{
    const string TimesChapter = "GameEventTimes";

    /// <summary>Saves the counters, zones and used triggers. The scripts must be registered before loading.</summary>
    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("GameEvents");
        context.Serialize(ref turnsSinceLastEvent);
        int activeCount = context.SerializeCount(events.Count);
        int pendingCount = context.SerializeCount(eventsPendingTrigger.Count);
        if (version >= SerializationVersion.V3)
            context.Serialize(ref numEventsFired);

        if (phase == Phase.Saving)
        {
            WriteEntries(context);
        }
        else
        {
            TakeBackTriggers();
            ReadEntries(
                context,
                activeCount,
                FindOrActivate,
                "Could not deserialize gameEvent '{0}', it does not exist."
            );
            ReadEntries(
                context,
                pendingCount,
                FindAndRequeue,
                "Could not deserialize pendingEvent '{0}', it does not exist."
            );
        }
        context.Serialize(triggers);
        SerializeTimes(context);
    }

    // Saves when each event last fired, which is not part of its record. Older saves do not have this chapter.
    void SerializeTimes(Context context)
    {
        List<Bundle> known = [.. events, .. eventsPendingTrigger];
        var fired = known.FindAll(bundle => bundle.lastfired >= 0);
        if (!context.OptionalChapter(TimesChapter, isNeeded: fired.Count > 0))
            return;
        for (int i = 0, count = context.SerializeCount(fired.Count); i < count; i++)
        {
            var (ident, turn) = context.phase == Phase.Saving ? (fired[i].ident, fired[i].lastfired) : ("", 0);
            context.Serialize(ref ident).Serialize(ref turn);
            if (context.phase == Phase.Loading)
                known.Find(bundle => bundle.ident == ident)?.lastfired = turn;
        }
    }

    // Resets the triggers that the loading itself has fired. The saved game had already handled those events.
    void TakeBackTriggers()
    {
        foreach (var early in events.FindAll(active => active.hasTrigger))
        {
            events.Remove(early);
            eventsPendingTrigger.AddLast(early);
        }
        triggers.Clear();
    }

    void WriteEntries(Context context)
    {
        foreach (var bundle in events.Concat(eventsPendingTrigger))
        {
            context.Write(bundle.ident);
            context.Serialize(bundle);
            context.Write(bundle.zone?.ident ?? Token.NoZoneIdent);
        }
    }

    void ReadEntries(Context context, int count, Func<string, Bundle?> find, string unknownWarning)
    {
        for (int i = 0; i < count; i++)
        {
            string ident = context.ReadString();
            if (find(ident) is not { } bundle)
            {
                Log.Warning(unknownWarning, ident);
                bundle = new Bundle("dummy", () => null, new DovrexEventAttribute());
            }
            context.Serialize(bundle);
            bundle.zone = world.FindZone(context.ReadString());
        }
    }

    Bundle? FindPending(string ident) => eventsPendingTrigger.FirstOrDefault(waiting => waiting.ident == ident);

    // Restores the saved order of the queue. It differs from the order in which the scripts were registered if an event
    // was re-armed, because that moves the event to the end.
    Bundle? FindAndRequeue(string ident)
    {
        if (FindPending(ident) is not { } waiting)
            return null;
        eventsPendingTrigger.Remove(waiting);
        eventsPendingTrigger.AddLast(waiting);
        return waiting;
    }

    Bundle? FindOrActivate(string ident)
    {
        if (Find(ident) is { } active)
            return active;
        if (FindPending(ident) is not { } waiting)
            return null;

        Log.Info("Hoisting pendingEvent '{0}' to non-pending.", ident);
        Activate(waiting);
        return waiting;
    }
}
