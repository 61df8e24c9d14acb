/*
 * Runs Apply once in the constructor and then on a timer. Each run advances the lobbies and
 * disconnects waiting banned players; only if the ban lines differ from those in "enforced" does
 * it also take scenarios down and report the changes. That field is the memory between runs.
 */
using Microsoft.Data.Sqlite;

namespace Tarsovin.Hub;

/// <summary>
/// Applies bans.txt to existing lobbies and scenarios, at the start and within a second of each edit.
/// </summary>
sealed class Moderation : IAsyncDisposable
{
    static readonly TimeSpan interval = TimeSpan.FromSeconds(1);

    readonly Bans bans;
    readonly Database database;
    readonly Scenarios scenarios;
    readonly Lobbies lobbies;
    readonly ILogger<Moderation> log;
    readonly Timer timer;
    /// <summary>
    /// The lines that were last applied in full. It starts empty, so the first run treats each line
    /// as new.
    /// </summary>
    string[] enforced = [];

    public Moderation(Bans bans, Database database, Scenarios scenarios, Lobbies lobbies, ILogger<Moderation> log)
    {
        (this.bans, this.database, this.scenarios, this.lobbies, this.log) = (bans, database, scenarios, lobbies, log);
        Apply();
        timer = new(_ => Apply(), null, interval, interval);
    }

    /// <summary>
    /// Waits for a running Apply to finish, so none is still at work afterwards.
    /// </summary>
    public ValueTask DisposeAsync() => timer.DisposeAsync();

    void Apply()
    {
        lobbies.Tick(interval);
        // Even if the file has not changed, because a banned player's match may have ended.
        lobbies.DisconnectWaiting([.. bans.Of(Bans.Player)]);
        string[] lines = [.. bans.Lines];
        if (lines.SequenceEqual(enforced))
            return;
        try
        {
            foreach (string title in scenarios.TakeDown())
                log.LogInformation("Taken down, with its files: {Title}", title);
            Report(lines);
            // Set only after both steps have succeeded. If a file is locked, for example, the old
            // value stays and the next run tries again.
            enforced = lines;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or SqliteException)
        {
            log.LogWarning("A scenario could not be taken down yet: {Reason}", fault.Message);
        }
    }

    void Report(string[] lines)
    {
        var known = database.Run(Listing.Read);
        foreach (string line in lines.Except(enforced).Where(line => !known.ContainsKey(Bans.Parse(line))))
            log.LogWarning(
                Bans.Parse(line).kind == ""
                    ? "bans.txt has a line that is not player, author or scenario and a number: {Line}"
                    : "bans.txt has a line that names nobody and nothing on this hub: {Line}",
                line
            );

        // Compares parsed entries, not text, so a line that is rewritten but parses to the same
        // entry is reported neither as added nor as removed.
        var (before, now) = (enforced.Select(Bans.Parse).ToHashSet(), lines.Select(Bans.Parse).ToHashSet());
        foreach (var entry in now.Except(before).Where(known.ContainsKey))
            log.LogInformation(HubLog.ByOwner, "Shut out: {Whom}", known[entry]);
        foreach (var entry in before.Except(now).Where(known.ContainsKey))
            log.LogInformation(HubLog.ByOwner, "No longer shut out: {Whom}", known[entry]);
    }
}
