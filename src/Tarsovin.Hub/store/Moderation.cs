using Microsoft.Data.Sqlite;

namespace Tarsovin.Hub;

/// <summary>Takes out of the store what bans.txt shuts out, as the hub starts and within a second of each edit.</summary>
sealed class Moderation : IAsyncDisposable
{
    static readonly TimeSpan betweenLooks = TimeSpan.FromSeconds(1);

    readonly Bans bans;
    readonly Scenarios scenarios;
    readonly ILogger<Moderation> log;
    readonly Timer timer;
    string[] enforced = [];

    public Moderation(Bans bans, Scenarios scenarios, ILogger<Moderation> log)
    {
        (this.bans, this.scenarios, this.log) = (bans, scenarios, log);
        Look();
        timer = new(_ => Look(), null, betweenLooks, betweenLooks);
    }

    public ValueTask DisposeAsync() => timer.DisposeAsync();

    void Look()
    {
        string[] lines = [.. bans.Lines];
        if (lines.SequenceEqual(enforced))
            return;
        try
        {
            foreach (string title in scenarios.TakeDown())
                log.LogInformation("Taken down, with its files: {Title}", title);
            foreach (string line in lines.Except(enforced))
                if (Bans.Parse(line).kind == "")
                    log.LogWarning("bans.txt has a line that shuts out nobody: {Line}", line);
                else
                    log.LogInformation("Shut out: {Line}", line);
            foreach (string line in enforced.Except(lines))
                log.LogInformation("No longer shut out: {Line}", line);
            enforced = lines;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or SqliteException)
        {
            log.LogWarning("A scenario could not be taken down yet: {Reason}", fault.Message);
        }
    }
}
