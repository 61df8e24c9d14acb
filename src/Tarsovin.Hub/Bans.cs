namespace Tarsovin.Hub;

/// <summary>
/// The list of banned players, authors and scenarios. Each line is "player", "author" or "scenario" and an id. The rest
/// of the line is ignored, so lines can be copied from the output of the "list" command. The file is read on every
/// check, so edits apply at once.
/// </summary>
public sealed class Bans(string folder, ILogger log)
{
    public const string FileName = "bans.txt";
    public const string Player = "player";
    public const string Author = "author";
    public const string Scenario = "scenario";

    readonly string path = Path.Combine(folder, FileName);
    string? lastText;

    public bool Contains(ulong player) => Contains(Player, player);

    public bool Contains(string kind, ulong id) => Of(kind).Contains(id);

    public IEnumerable<ulong> Of(string kind) => Lines.Select(Parse).Where(it => it.kind == kind).Select(it => it.id);

    /// <summary>The lines without their comments, and without those that are then empty.</summary>
    public IEnumerable<string> Lines =>
        Read().Split('\n').Select(line => line.Split('#')[0].Trim()).Where(line => line != "");

    /// <summary>Parses a line. A number alone is a player. The kind is empty if the line is invalid.</summary>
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

    // While an editor has the file open, it may be unreadable. The last text then still applies. If there is none yet,
    // this throws, so that a hub does not start with every ban lifted.
    string Read()
    {
        try
        {
            return lastText = Path.Exists(path) ? File.ReadAllText(path) : "";
        }
        catch (Exception fault) when (lastText != null && fault is IOException or UnauthorizedAccessException)
        {
            log.LogWarning("bans.txt cannot be read: {Reason}", fault.Message);
            return lastText;
        }
    }
}
