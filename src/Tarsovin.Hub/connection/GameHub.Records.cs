using Microsoft.AspNetCore.SignalR;

namespace Tarsovin.Hub;

public partial class GameHub
{
    public Task StoreStats(Dictionary<string, int> statistics)
    {
        Service<Players>().StoreStats(Caller.Id, statistics ?? []);
        return Task.CompletedTask;
    }

    public Task<PlayerStats?> RequestUserStats(ulong player) => Task.FromResult(Service<Players>().StatsOf(player));

    public Task<Board?> FindBoard(string name) => Task.FromResult(Boards.Exists(name) ? new Board(name) : null);

    // The scores of a banned player are stored, but shown on no board until the ban is lifted.
    public Task<Receipt> UploadScores(BoardScore[] scores) =>
        scores is { Length: <= HubLimits.ScoresInACall }
            ? Task.FromResult(
                new Receipt(Service<Scores>().Add(Caller.Id, scores) && !Service<Bans>().Include(Caller.Id))
            )
            : throw new HubException("Too many scores.");

    public Task<BoardPage?> DownloadScores(Board board, int first, int last) =>
        Task.FromResult(board != null && Boards.Exists(board.Name) ? Service<Scores>().Read(board, first, last) : null);

    public Task<CloudSlot> ReadSlot() => Task.FromResult(Service<Slots>().Read(Caller.Id));

    public Task<SlotReceipt> WriteSlot(CloudSlot slot) =>
        slot is { Bytes.Length: <= HubLimits.SlotBytes }
            ? Task.FromResult(Service<Slots>().Write(Caller.Id, slot))
            : throw new HubException("That is too much for a slot.");

    public Task<Vote?> GetVote(long scenario) => Task.FromResult(Service<Scenarios>().VoteOf(Caller.Id, scenario));

    public Task<Vote?> SetVote(long scenario, Vote vote)
    {
        Service<Scenarios>().SetVote(Caller.Id, scenario, vote?.Value ?? 0);
        return GetVote(scenario);
    }
}
