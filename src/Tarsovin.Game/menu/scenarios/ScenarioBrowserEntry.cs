namespace vantor.menu;

/// <summary>One scenario in the list of a scenario browser.</summary>
public class ScenarioBrowserEntry(
    ulong publishID,
    string path,
    string author,
    string title,
    string description,
    string lastEdit,
    Picture? preview,
    float score,
    int vote,
    string tags,
    MetaVariables.OfficialScenario officialScenario
)
{
    /// <summary>The uniqId that the hub has given it; 0 if the scenario does not come from the store.</summary>
    public ulong publishID = publishID;

    /// <summary>
    /// A folder on the disk, or the resource folder of an official scenario. May be empty until a shared scenario is
    /// installed.
    /// </summary>
    public string path = path;
    public string author = author;
    public string title = title;
    public string description = description;
    public string lastEdit = lastEdit;

    /// <summary>The fraction of positive votes, from 0 to 1.</summary>
    public float score = score;

    /// <summary>The player's own vote: 1, -1, or 0 if there is none.</summary>
    public int vote = vote;
    public string tags = tags;
    public Picture? preview = preview;
    public MetaVariables.OfficialScenario officialScenario = officialScenario;

    public ScenarioBrowserEntry(
        ulong publishID,
        string path,
        string author,
        string title,
        string description,
        string lastEdit,
        byte[]? preview,
        float score,
        int vote,
        string tags,
        MetaVariables.OfficialScenario officialScenario
    )
        : this(
            publishID,
            path,
            author,
            title,
            description,
            lastEdit,
            Decode(preview),
            score,
            vote,
            tags,
            officialScenario
        ) { }

    /// <summary>Slow for large pictures, so call it on another thread.</summary>
    public static Picture? Decode(byte[]? bytes) => bytes is { Length: > 0 } ? Picture.DecodeThumbnail(bytes) : null;
}
