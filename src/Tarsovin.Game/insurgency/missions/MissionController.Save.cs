namespace vantor.game;

public partial class MissionController
{
    const int KindsBeforeTheyWereCounted = 4;
    const string DelayChapter = "MissionDelays";

    /// <summary>
    /// Saves the kinds' counters. Running missions are not saved; their people are, wherever they have got to.
    /// </summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("missions");
        int count =
            version >= SerializationVersion.V12 ? context.SerializeCount(missions.Count) : KindsBeforeTheyWereCounted;
        for (int i = 0; i < count; i++)
        {
            string ident = phase == Phase.Saving ? missions[i].ident : "";
            context.Serialize(ref ident);
            var kind = Find(ident);
            if (kind == null)
                Log.Error("Could not (de)serialize mission '{0}', the ident is not found.", ident);
            // Every kind has the same record, so one that never joins the game can read it to keep the stream in step.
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

    public void SerializeComplete(Context context, SerializationVersion version, Phase phase)
    {
        if (phase != Phase.Saving || context.isQuitting)
            return;
        for (int i = active.Count - 1; i >= 0; i--)
            active[i].localmission.UnRelease();
    }

    // The delays are worked out during set-up, when a loaded game does not know its difficulty or its map's rules yet.
    // Older saves do not have this chapter.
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
