/*
 * Saves and loads a zone's completed actions, its sectors' needs, its active concern and its
 * history. Serialize serves both directions: most fields pass through the same calls either way,
 * and only history entries split into a writer and a reader. The order of the calls is the format,
 * so writer and reader must stay in step, and values added later are guarded by version.
 */
namespace vantor.game;

// Running projects are saved by ZoneActions, together with their builders.
public partial class LocalActions
{
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (version >= SerializationVersion.V4)
            SerializePriorities(context, version);
        context.Serialize(completed).Serialize(destroyed_previously).Serialize(families);

        int count = context.SerializeCount(history.Count);
        for (int i = 0; i < count; i++)
        {
            if (phase == Phase.Saving)
                WriteHistoryEntry(context, version, history[i]);
            else
                ReadHistoryEntry(context, version);
        }
    }

    void SerializePriorities(Context context, SerializationVersion version)
    {
        context.Serialize(priority_none).Serialize(priority_jobs).Serialize(priority_water);
        context.Serialize(priority_education).Serialize(priority_health);
        context.Serialize(priority_telecom).Serialize(priority_electric);

        // The concern is stored as its sector and looked up again, so active_priority refers to a
        // record of this zone. A number outside the array falls back to priority_none.
        var concern = active_priority.type;
        context.SerializeEnum(ref concern, ignoreCase: true);
        var match = GetPriorityByType(concern);
        if (match is null)
            Log.Error("active_priority == null after serialising. Tried to use type: {0}", (int)concern);
        active_priority = match ?? priority_none;

        if (version < SerializationVersion.V9)
            return;
        context.Serialize(priority_minor_road).Serialize(priority_main_road);
        context.Serialize(priority_highway).Serialize(priority_security);
    }

    static void WriteHistoryEntry(
        Context context,
        SerializationVersion version,
        (int turn, ZoneAction action, bool completed, bool forced) entry
    )
    {
        context.Write(entry.action.ident);
        context.Write(entry.turn);
        context.Write(entry.completed);
        if (version >= SerializationVersion.V4)
            context.Write(entry.forced);
    }

    void ReadHistoryEntry(Context context, SerializationVersion version)
    {
        string ident = context.ReadString();
        int turn = context.ReadInt();
        bool isCompleted = context.ReadBool();
        // The version is tested first, so nothing is read from older saves and the entry counts as
        // not forced.
        bool wasForced = version >= SerializationVersion.V4 && context.ReadBool();

        // The whole entry has been read by now, so dropping an unknown action does not shift the
        // next one.
        if (zone.world.zoneactions.FindOrNull(ident) is { } action)
            history.Add((turn, action, isCompleted, wasForced));
        else
            Log.Warning("Could not find action ident '{0}' during deserialize.", ident);
    }
}
