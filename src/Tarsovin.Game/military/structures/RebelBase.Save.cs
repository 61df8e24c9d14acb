namespace vantor.game;

public partial class RebelBase
{
    const string GrowthChapter = "RebelBaseGrowth";

    /// <summary>Set while the base is loaded, so that its discovery is not announced again.</summary>
    bool isReadingRecord;

    /// <summary>
    /// Saves or loads the values that are not part of the bases' records. Older saves do not have this chapter.
    /// </summary>
    public static void SerializeGrowth(Context context, WorldTokens tokens)
    {
        bool isSaving = context.phase == Phase.Saving;
        var bases = tokens.GetTokens<RebelBase>(camp => isSaving ? camp.IsSerializable : camp.wasLoaded);
        if (!context.OptionalChapter(GrowthChapter, isNeeded: bases.Count > 0))
            return;
        foreach (var camp in bases)
        {
            context.Serialize(ref camp.turns_active);
            context.Serialize(ref camp.level);
            context.Serialize(ref camp.spawn_reach);
            context.Serialize(ref camp.never_used);
            context.Serialize(ref camp.isCountedDestroyed);
            context.Serialize(camp.undiscoveredTimer);
        }
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        isReadingRecord = phase == Phase.Loading;
        base.Serialize(context, version, phase);
        isReadingRecord = false;
        if (version >= SerializationVersion.V15)
            context.Serialize(ref healing_delay);
    }
}
