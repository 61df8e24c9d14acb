namespace vantor.engine;

/// <summary>The colours and the light of a scene, from the table "moods".</summary>
/// <param name="Haze">
/// The colour of the farthest land. Nearer objects have a colour between this and <paramref name="Shade"/>.
/// </param>
sealed record Mood(Color[] Sky, Color Sun, Color Haze, Color Shade, bool HasStars)
{
    static ArtTable Table => field ??= ArtTable.Load("moods");

    public Color Horizon => Sky[^1];

    public static Mood Named(string name)
    {
        var line = (Table[name] ?? throw new FormatException($"There is no mood '{name}'.")).Head;
        var colors = line.Words.TakeWhile(word => word[0] == '#').Select(Color.Hex).ToArray();
        return new Mood(colors[..3], colors[3], colors[4], colors[5], line.Has("stars"));
    }

    /// <param name="nearness">0 at the horizon, 1 in the foreground.</param>
    public Color At(float nearness) => Color.Lerp(Haze, Shade, nearness);
}
