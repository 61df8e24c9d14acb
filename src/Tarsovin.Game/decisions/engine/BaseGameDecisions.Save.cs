namespace vantor.game;

public abstract partial class BaseGameDecisions
{
    /// <summary>Saves the counters and the open decisions. The scripts must be registered before loading.</summary>
    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("GameDecisions");
        int activeCount = context.SerializeCount(decisions.Count);
        int pendingCount = context.SerializeCount(decisionsPendingTrigger.Count);
        bool isBlocked = blockDecisions;
        context.Serialize(ref isBlocked);
        blockDecisions = isBlocked;
        if (version >= SerializationVersion.V3)
        {
            context.Serialize(ref numDecisionsMade);
            context.Serialize(mutex_last_fired);
        }

        if (phase == Phase.Saving)
        {
            WriteRecords(context);
            WriteEngagements(context);
        }
        else
        {
            ReadRecords(context, activeCount, FindOrActivate);
            ReadRecords(context, pendingCount, FindPending);
            ReadEngagements(context);
        }
    }

    void WriteRecords(Context context)
    {
        foreach (var record in decisions.Concat(decisionsPendingTrigger))
        {
            context.Write(record.ident);
            context.Serialize(record);
        }
    }

    void WriteEngagements(Context context)
    {
        context.Write(engaged.Count);
        foreach (var engagement in engaged)
        {
            if (engagement.context != null && !engagement.decision.meta.do_not_serialize)
            {
                Log.Error(
                    "Serializing engaged event '{0}' with a context. This is not supported. You must set do_not_serialize to true.",
                    engagement.decision.ident
                );
            }
            context.Write(engagement.decision.ident);
            context.Write(engagement.zone?.ident ?? Token.NoZoneIdent);
            context.Write(engagement.engagedtime);
        }
    }

    static void ReadRecords(Context context, int count, Func<string, Decision?> find)
    {
        for (int i = 0; i < count; i++)
        {
            string ident = context.ReadString();
            // An unknown decision's record must be read too, to get to the next one.
            context.Serialize(find(ident) ?? new Decision(ident, () => null, new DovrexDecisionAttribute()));
        }
    }

    Decision? FindPending(string ident) => decisionsPendingTrigger.FirstOrDefault(waiting => waiting.ident == ident);

    Decision? FindOrActivate(string ident)
    {
        if (Find(ident) is { } active)
            return active;
        if (FindPending(ident) is not { } waiting)
        {
            Log.Warning("Could not deserialize gameEvent '{0}', it does not exist.", ident);
            return null;
        }

        Log.Info("Hoisting pending decision '{0}' to non-pending.", ident);
        Activate(waiting);
        return waiting;
    }

    void ReadEngagements(Context context)
    {
        for (int left = context.SerializeCount(0); left > 0; left--)
        {
            string ident = context.ReadString();
            string zoneIdent = context.ReadString();
            int turn = context.ReadInt();
            if (Find(ident) is { } found)
                Restore(found, SavedZone(zoneIdent), turn);
            else
                Log.Error("Cannot find decision ident '{0}'. Skipping it.", ident);
        }
        ProcessEngaged();
    }

    ZoneController? SavedZone(string ident)
    {
        if (ident == Token.NoZoneIdent)
            return null;
        if (world.FindZone(ident) is { } found)
            return found;

        Log.Debug("Could not find zone '{0}' - using some other one instead. Fingers crossed.", ident);
        return HeadquartersZone ?? world.zones[0];
    }

    void Restore(Decision saved, ZoneController? place, int turn)
    {
        try
        {
            if (saved.meta.do_not_serialize)
                Log.Info(
                    "Not loading decision '{0}' in zone '{1}'. It's marked as do_not_serialize.",
                    saved.ident,
                    place
                );
            else
                Engage(new EngagedDecision(saved, place) { isRestored = true }, turn);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Decison loading error: {0}", exception.Message);
            MenuPopup.Show(
                world.gameView.Node,
                Locale.Text("Error during loading"),
                Locale.Text("The system was not able to restore decision '{0}'.", saved.ident)
            );
        }
    }
}
