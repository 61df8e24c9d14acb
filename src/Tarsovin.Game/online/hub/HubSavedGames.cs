using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The player's single save slot on the hub. If it has changed since this computer last read it, writing to it is a
/// conflict.
/// </summary>
public sealed class HubSavedGames(HubClient hub) : ISavedGameClient
{
    /// <summary>How often an upload is merged and tried again before it fails.</summary>
    const int MaxConflicts = 200;

    ISavedGameClient.Conflict? onConflict;
    long mergedVersion;

    public void Open(
        string slot,
        bool networkOnly,
        ISavedGameClient.Conflict onConflict,
        Action<SavedGameStatus> onOpened
    )
    {
        this.onConflict = onConflict;
        hub.Connect(fault => onOpened(fault == HubFault.None ? SavedGameStatus.Success : Failure));
    }

    public void Read(string slot, Action<SavedGameStatus, byte[]> onRead) =>
        hub.Ask(
            calls => calls.ReadSlot(),
            read =>
            {
                onRead(read == null ? Failure : SavedGameStatus.Success, read?.Bytes ?? []);
                // Set this only after the caller has merged the data. Otherwise, another upload could replace this
                // version without containing its values.
                if (read != null)
                    DovrexUtils.RunOnMainThread(() => mergedVersion = read.Version);
            }
        );

    public void Commit(string slot, byte[] data, Action<SavedGameStatus> onCommitted) =>
        Write(new(mergedVersion, data), MaxConflicts, onCommitted);

    SavedGameStatus Failure =>
        hub.Fault switch
        {
            HubFault.None => SavedGameStatus.BadInputError,
            HubFault.WrongToken or HubFault.TooManyAttempts => SavedGameStatus.AuthenticationError,
            HubFault.NoAnswer or HubFault.UnknownHost or HubFault.Lost => SavedGameStatus.TimeoutError,
            _ => SavedGameStatus.InternalError,
        };

    void Write(CloudSlot ours, int conflictsLeft, Action<SavedGameStatus> onCommitted) =>
        hub.Ask(
            calls => calls.WriteSlot(ours),
            receipt =>
            {
                if (receipt == null)
                    onCommitted(Failure);
                else if (receipt.Written)
                    onCommitted(SavedGameStatus.Success);
                else if (onConflict == null || conflictsLeft == 0)
                    onCommitted(SavedGameStatus.InternalError);
                else
                    onConflict(
                        receipt.Slot.Bytes,
                        ours.Bytes,
                        merged => Write(new(receipt.Slot.Version, merged), conflictsLeft - 1, onCommitted)
                    );
            }
        );
}
