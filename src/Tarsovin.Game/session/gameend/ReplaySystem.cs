namespace vantor.game;

/// <summary>
/// The recent history of every zone, for the zone window's graph and for explaining the region's change in stability.
/// </summary>
public partial class ReplaySystem(WorldController world) : ISimulateQ3, Serializable
{
    /// <summary>
    /// The number of turns that the graph shows. Older ones are dropped, so that saves do not grow with the length of
    /// the game.
    /// </summary>
    public const int TurnsKept = 40;

    public readonly List<Record> history = [];
    public readonly List<GameTurn> gameturnHistory = [];

    int lastRecordingGameturn = -1;

    public static Record? CreateInstance(RecordType type, int gameturn)
    {
        Record? record = type switch
        {
            RecordType.Turn => new GameTurn(gameturn),
            RecordType.Initiative => new Initiative(gameturn),
            _ => null,
        };
        if (record == null)
            Log.Error("Cannot create a record instance for type '{0}'.", type);
        return record;
    }

    /// <summary>Keeps only the state of each turn, because nothing reads the other records.</summary>
    public void AddRecord(Record record)
    {
        if (record is not GameTurn snapshot)
            return;
        Keep(snapshot);
        if (gameturnHistory.Count <= TurnsKept)
            return;
        history.Remove(gameturnHistory[0]);
        gameturnHistory.RemoveAt(0);
    }

    public void SimulateQ3(WorldSimulation global, WorldController _)
    {
        if (global.gameturn == lastRecordingGameturn)
            return;
        lastRecordingGameturn = global.gameturn;
        AddRecord(new GameTurn(global.gameturn, world));
    }

    /// <summary>Returns one value for each of the latest turns, the oldest first.</summary>
    public T[] GetTurnData<T>(int maxRows, Func<GameTurn, T> valueOf) =>
        [.. gameturnHistory.TakeLast(maxRows).Select(valueOf)];

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (version < SerializationVersion.V6)
            return;
        context.Chapter("ReplaySystem");
        int count = context.SerializeCount(history.Count);
        if (phase == Phase.Loading)
        {
            ReadRecords(context, count);
            return;
        }
        foreach (var record in history)
        {
            context.Write((int)record.type);
            context.Write(record.gameturn);
            context.Serialize(record);
        }
    }

    void ReadRecords(Context context, int count)
    {
        for (int i = 0; i < count; i++)
        {
            var type = (RecordType)context.ReadInt();
            if (CreateInstance(type, context.ReadInt()) is not { } record)
            {
                Log.Error("Cannot restore ReplaySystem data. Cannot create instance for {0}", type);
                return;
            }
            context.Serialize(record);
            Keep(record);
        }
    }

    void Keep(Record record)
    {
        history.Add(record);
        if (record is GameTurn snapshot)
            gameturnHistory.Add(snapshot);
    }
}
