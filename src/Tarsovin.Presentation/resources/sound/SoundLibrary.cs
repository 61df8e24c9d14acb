namespace vantor.engine;

/// <summary>
/// Provides the resources in "audio/" from the recipes in assets/audio. An effect is rendered when it is first played,
/// and music while it plays.
/// </summary>
public static class SoundLibrary
{
    public const string MusicFolder = "audio/music/";
    public const string MenuMusic = MusicFolder + "menu";

    /// <summary>
    /// Before a piece begins, only a continuous low note is heard for this time, in seconds. The music is faded in
    /// meanwhile, and the game may still be loading.
    /// </summary>
    public const float MusicLeadIn = 1.5f;

    static readonly Lazy<Dictionary<string, SoundClip>> clips = new(ReadRecipes);

    public static IEnumerable<SoundClip> All => clips.Value.Values;

    public static void Register() => Resources.Provide(Find);

    static SoundClip? Find(string path) => clips.Value.GetValueOrDefault(path);

    static Dictionary<string, SoundClip> ReadRecipes()
    {
        var effects = RecipeLine.Blocks(Text("effects"), "sound").Select(lines => new SoundEffect(lines).ToClip());

        string music = Text("music");
        var phrases = RecipeLine.Blocks(music, "phrase").ToDictionary(lines => lines[0].Word(1), Phrase.Parse);
        var pieces = RecipeLine.Blocks(music, "piece").Select(lines => new MusicPiece(lines, phrases).ToClip());

        return effects.Concat(pieces).ToDictionary(clip => clip.Name, StringComparer.OrdinalIgnoreCase);
    }

    static string Text(string name) => Resources.Text($"audio/{name}", ".txt") ?? "";
}
