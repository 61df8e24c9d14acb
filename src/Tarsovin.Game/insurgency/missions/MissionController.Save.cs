namespace vantor.game;

public partial class MissionController
{
    const int MissionKindsInOldSaves = 4;
    const string DelayChapter = "MissionDelays";

    /// <summary>
    /// Saves the counters of each kind of mission. Running missions are not saved, but their people are, in their
    /// current zones.
    /// </summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("missions");
        int count =
            version >= SerializationVersion.V12 ? context.SerializeCount(missions.Count) : MissionKindsInOldSaves;
        for (int i = 0; i < count; i++)
        {
            string ident = phase == Phase.Saving ? missions[i].ident : "";
            context.Serialize(ref ident);
            var kind = Find(ident);
            if (kind == null)
                Log.Error("Could not (de)serialize mission '{0}', the ident is not found.", ident);
            // All kinds have the same format, so this reads the data of an unknown kind, to continue at the right
            // position.
            context.Serialize(kind ?? new LongDistanceAttack(-1, ident));
        }
        SerializeDelays(context, phase);

        if (phase != Phase.Saving)
            return;
        for (int i = active.Count - 1; i >= 0; i--)
        {
            if (context.isQuitting)
                AbandonOnQuit(i);
            else
                active[i].localmission.ReleaseButDontDrop();
        }
    }

    /// <summary>
    /// While a game is saved, the people of running missions count as present in their zones. This method ends that.
    /// </summary>
    public void SerializeComplete(Context context, SerializationVersion version, Phase phase)
    {
        if (phase != Phase.Saving || context.isQuitting)
            return;
        for (int i = active.Count - 1; i >= 0; i--)
            active[i].localmission.UnRelease();
    }

    // Saved, because the delays depend on the difficulty and the map's rules, which a loaded game does not know yet
    // during set-up. Older saves do not have this chapter.
    void SerializeDelays(Context context, Phase phase)
    {
        if (!context.OptionalChapter(DelayChapter))
            return;
        foreach (var mission in missions)
        {
            context.Serialize(ref mission.delay_between_starting);
            mission.isDelayFromSave |= phase == Phase.Loading;
        }
    }

    void AbandonOnQuit(int index)
    {
        var local = active[index].localmission;
        Log.Info("Aborting mission '{0}'", local.mission.ident);
        local.DropAllDotsWhereTheyAre();
        local.Abort(Mission.AbortReason.SaveQuit);
        DoAbortLogic(index);
    }
}
