namespace vantor.game;

/// <summary>A zone's own news. Its record holds no count, so only an empty list survives a save.</summary>
public class LocalNews : Serializable
{
    public NewsEntry[] newsItems = [];

    public void Add(string headline, NewsEntry.Priority priority, int gameturn) =>
        Add(new NewsEntry(headline, priority, gameturn));

    public void Add(NewsEntry entry) => newsItems = [.. newsItems, entry];

    public void Serialize(Context context, SerializationVersion version, Phase phase) => context.Serialize(newsItems);
}
