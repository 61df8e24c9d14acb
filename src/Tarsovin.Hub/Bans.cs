namespace Tarsovin.Hub;

/// <summary>
/// Whom and what the hub's owner has shut out. A line of the file is "player", "author" or "scenario" and an id. What
/// follows is a note, so a whole line of the listing does too. The file is read each time, so an edit shows at once.
/// </summary>
public sealed class Bans(string folder, ILogger log)
{
    public const string FileName = "bans.txt";
    public const string Player = "player";
    public const string Author = "author";
    public const string Scenario = "scenario";

    readonly string path = Path.Combine(folder, FileName);
    string known = "";

    public bool Include(ulong player) => Include(Player, player);

    public bool Include(string kind, ulong id) => Of(kind).Contains(id);

    public IEnumerable<ulong> Of(string kind) => Lines.Select(Parse).Where(it => it.kind == kind).Select(it => it.id);

    /// <summary>Those that hold more than a note.</summary>
    public IEnumerable<string> Lines =>
        Read().Split('\n').Select(line => line.Split('#')[0].Trim()).Where(line => line != "");

    /// <summary>A number alone is a player. The kind is empty for a line that names nobody.</summary>
    public static (string kind, ulong id) Parse(string line) =>
        line.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries) switch
        {
            [var number] when ulong.TryParse(number, out ulong id) => (Player, id),
            [var kind and (Player or Author or Scenario), var number, ..] when ulong.TryParse(number, out ulong id) => (
                kind,
                id
            ),
            _ => ("", 0),
        };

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
