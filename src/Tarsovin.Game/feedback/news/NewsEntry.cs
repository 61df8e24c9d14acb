namespace vantor.game;

/// <summary>
/// One news item. Its title is usually translated already. A turn of -1 is replaced by the current turn when it is
/// posted.
/// </summary>
public class NewsEntry(string title, NewsEntry.Priority priority = NewsEntry.Priority.Low, int gameturn = -1)
    : Serializable
{
    public enum Priority
    {
        Low,
        Medium,
        High,

        /// <summary>News from the wider world, which has nothing to do with the game.</summary>
        Real,
    }

    public int gameturn = gameturn;

    public string title { get; set; } = title;

    public Priority priority { get; set; } = priority;

    public Color GetTextColourForPriority() =>
        priority switch
        {
            Priority.Low => CustomColors.NewsTextLowPriority,
            Priority.Medium => CustomColors.NewsTextMediumPriority,
            Priority.High => CustomColors.NewsTextHighPriority,
            Priority.Real => CustomColors.NewsTextRealPriority,
            _ => LowTextInstead(priority),
        };

    public Color GetBackgroundColourForPriority() =>
        priority switch
        {
            Priority.Low => CustomColors.NewsBackgroundLowPriority,
            Priority.Medium => CustomColors.NewsBackroundMediumPriority,
            Priority.High => CustomColors.NewsBackgroundHighPriority,
            Priority.Real => CustomColors.NewsBackgroundRealPriority,
            _ => LowBackgroundInstead(priority),
        };

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        string text = title;
        int level = (int)priority;
        context.Serialize(ref text).Serialize(ref level).Serialize(ref gameturn);
        title = text;
        priority = (Priority)level;
    }

    internal static Color LowTextInstead(Priority unknown)
    {
        Log.Warning("No text color configured for news '{0}' priority. Using low instead.", unknown);
        return CustomColors.NewsTextLowPriority;
    }

    internal static Color LowBackgroundInstead(Priority unknown)
    {
        Log.Warning("No background color configured for news '{0}' priority. Using low instead.", unknown);
        return CustomColors.NewsBackgroundLowPriority;
    }

    /// <summary>Items of every priority, for testing the ticker and the list.</summary>
    internal static IEnumerable<NewsEntry> Samples() =>
        Enumerable
            .Range(0, 20)
            .Select(i => new NewsEntry($"Sample news item {i + 1}", (Priority)(i % 4), Simulator.gameturn));
}
