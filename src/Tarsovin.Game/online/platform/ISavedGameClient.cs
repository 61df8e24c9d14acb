namespace vantor.engine;

public enum SavedGameStatus
{
    Success = 1,
    TimeoutError = -1,
    InternalError = -2,
    AuthenticationError = -3,
    BadInputError = -4,
}

/// <summary>Named save slots in a platform's cloud. Callbacks may run on any thread.</summary>
public interface ISavedGameClient
{
    /// <summary>Called with both versions of a slot. It must call <c>resolve</c> with the merged data.</summary>
    public delegate void Conflict(byte[] original, byte[] unmerged, Action<byte[]> resolve);

    /// <param name="networkOnly">Whether to ignore a copy of the slot that the platform has cached.</param>
    void Open(string slot, bool networkOnly, Conflict onConflict, Action<SavedGameStatus> onOpened);
    void Read(string slot, Action<SavedGameStatus, byte[]> onRead);
    void Commit(string slot, byte[] data, Action<SavedGameStatus> onCommitted);
}
