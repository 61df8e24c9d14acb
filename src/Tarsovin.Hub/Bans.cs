namespace Tarsovin.Hub;

/// <summary>Whom the hub's owner has shut out. The file is read each time, so an edit shows at once.</summary>
public sealed class Bans(HubSettings settings, ILogger<Bans> log)
{
    readonly string path = Path.Combine(settings.DataFolder, "bans.txt");
    string known = "";

    /// <summary>One id a line; what follows a # is a note.</summary>
    public bool Include(ulong player) => Read().Split('\n').Any(line => line.Split('#')[0].Trim() == $"{player}");

    // An editor may have the file open, and nobody should slip in meanwhile.
    string Read()
    {
        try
        {
            return known = File.Exists(path) ? File.ReadAllText(path) : "";
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            log.LogWarning("bans.txt cannot be read: {Reason}", fault.Message);
            return known;
        }
    }
}
