/*
 * Answers the games' calls about statistics, scores, slots and votes by handing them to the
 * services that keep the data. The arguments come from the game, so several methods allow for null
 * or for too much data first. After statistics or a slot have changed, NotifyOtherComputers tells
 * the player's other connections.
 */
using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

// Nothing that a banned player sends is stored. Once the ban is lifted, their game sends everything but votes again.
public partial class GameHub
{
    public Task StoreStats(Dictionary<string, int> statistics)
    {
        if (CallerIsBanned)
            return Task.CompletedTask;
        if (Service<Players>().StoreStats(Caller.Id, statistics ?? []))
            NotifyOtherComputers();
        return Task.CompletedTask;
    }

    public Task<PlayerStats?> RequestUserStats(ulong player) => Task.FromResult(Service<Players>().StatsOf(player));

    public Task<Board?> FindBoard(string name) => Task.FromResult(Boards.Exists(name) ? new Board(name) : null);

    /// <summary>
    /// A null array fails the pattern too, so it is refused like one that is too long. For a banned
    /// player Add is not called, and the receipt carries false.
    /// </summary>
    public Task<Receipt> UploadScores(BoardScore[] scores) =>
        scores is { Length: <= HubLimits.ScoresInACall }
            ? Task.FromResult(new Receipt(!CallerIsBanned && Service<Scores>().Add(Caller.Id, scores)))
            : throw new HubException("Too many scores.");

    public Task<BoardPage?> DownloadScores(Board board, int first, int last) =>
        Task.FromResult(board != null && Boards.Exists(board.Name) ? Service<Scores>().Read(board, first, last) : null);

    public Task<CloudSlot> ReadSlot() => Task.FromResult(Service<Slots>().Read(Caller.Id));

    public Task<SlotReceipt?> WriteSlot(CloudSlot slot)
    {
        // A null slot, or one with null Bytes, does not match either and is refused here.
        if (slot is not { Bytes.Length: <= HubLimits.SlotBytes })
            throw new HubException("That is too much for a slot.");
        var receipt = CallerIsBanned ? null : Service<Slots>().Write(Caller.Id, slot);
        // The version stays the same if the slot already had these bytes.
        if (receipt is { Written: true } && receipt.Slot.Version != slot.Version)
            NotifyOtherComputers();
        return Task.FromResult(receipt);
    }

    public Task<Vote?> GetVote(long scenario) => Task.FromResult(Service<Scenarios>().VoteOf(Caller.Id, scenario));

    public Task<Vote?> SetVote(long scenario, Vote vote)
    {
        if (CallerIsBanned)
            return Task.FromResult<Vote?>(null);
        // A missing vote is stored as 0. The reply is then read back from the service.
        Service<Scenarios>().SetVote(Caller.Id, scenario, vote?.Value ?? 0);
        return GetVote(scenario);
    }

    /// <summary>
    /// Skips a connection whose backlog is full instead of waiting for it, so that game is not told
    /// of this change.
    /// </summary>
    void NotifyOtherComputers()
    {
        foreach (var peer in Service<Peers>().All.Where(it => it.Id == Caller.Id && it != Caller))
            if (peer.Notifications.HasRoom)
                peer.Notify(game => game.StatsChanged());
    }
}
