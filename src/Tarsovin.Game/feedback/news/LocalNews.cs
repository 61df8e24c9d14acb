namespace vantor.game;

/// <summary>
/// The news of one zone. The game must not add any: saves do not store how many there are, so only an empty list can be
/// loaded.
/// </summary>
public class LocalNews : Serializable
{
    public NewsEntry[] newsItems = [];

    public void Add(string headline, NewsEntry.Priority priority, int gameturn) =>
        Add(new NewsEntry(headline, priority, gameturn));

    public void Add(NewsEntry entry) => newsItems = [.. newsItems, entry];

    public void Serialize(Context context, SerializationVersion version, Phase phase) => context.Serialize(newsItems);
}
