namespace vantor.game;

/// <summary>The store of players' scenarios.</summary>
// TODO: browsing, voting and publishing come with the web services.
public static class VantorUGC
{
    public class ScenarioServerMeta
    {
        public string? title;
        public string? description;
        public string? dateUpdated;
        public string? author;
        public string[]? tags;
    }
}
