using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>
/// Every English text that the game may look up: in its code, its sheets, its scenarios and its booklets.
/// </summary>
static partial class GameTexts
{
    static readonly string[] TextColumns =
    [
        "title",
        "description",
        "name",
        "short_name",
        "flavour",
        "event_progress_title",
        "event_progress_text",
        "news_title_success",
        "news_title_destroyed",
        nameof(ZoneVariables.real_zone_name),
    ];

    static readonly string[] ScenarioKeys =
    [
        "title",
        "description",
        "first_popup_title",
        "first_popup_description",
        "custom_gov_name",
        "custom_map_name",
        nameof(ZoneVariables.real_zone_name),
    ];

    /// <summary>One for each key, with the first file that has it.</summary>
    public static IReadOnlyList<Mention> All =>
        field ??= [
            .. TextFlow
                .OfTheGame.Keys.Concat(InventedRegions())
                .Concat(InAssets())
                .Where(it => HasWords(it.Name) && !NeverShown().IsMatch(it.File))
                .DistinctBy(it => new NormalizedString(it.Name)),
        ];

    // TextFlow also finds idents and paths that are in the same table as texts.
    static bool HasWords(string text) =>
        Placeholders.Pattern().Replace(text, "").Any(char.IsLetter) && !IdentOrPath().IsMatch(text);

    // Campaigns and challenges name a region by two words, and translate them together.
    static IEnumerable<Mention> InventedRegions() =>
        from map in Launcher.All
        from left in map.campaign_left_name
        from right in map.campaign_right_name
        select new Mention($"{left} {right}", $"invented names for {map.region_name}");

    static IEnumerable<Mention> InAssets() =>
        from file in Directory
            .GetFiles(AssetFolder.Path, "*", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
        let name = Path.GetRelativePath(AssetFolder.Path, file).Replace('\\', '/')
        from text in TextsOf(name, file)
        select new Mention(text, name);

    static IEnumerable<string> TextsOf(string name, string file) =>
        (name.Split('/')[0], Path.GetExtension(name)) switch
        {
            ("generated" or "officialscenarios", ".csv") when file != TranslationFile.Path => InSheet(
                File.ReadAllText(file)
            ),
            ("officialscenarios", ".json") => InRecord(JsonNode.Parse(File.ReadAllText(file))),
            // Of the licences, only our own headings are translated.
            ("text", ".txt") when name == "text/licences.txt" => Booklet
                .Parse(File.ReadAllText(file))
                .Select(section => section.title)
                .Where(title => title.StartsWith("Software")),
            ("text", ".txt") => Booklet
                .Parse(File.ReadAllText(file))
                .SelectMany(section => section.paragraphs.Prepend(section.title)),
            _ => [],
        };

    // A sheet may have a line of remarks above its header.
    static IEnumerable<string> InSheet(string csv)
    {
        var rows = new CSVContainer(csv.Replace("\\n", "\n"), parseCol: false).csv;
        int header = rows.FindIndex(0, Math.Min(2, rows.Count), row => row.Intersect(TextColumns).Any());
        return header < 0
            ? []
            : rows.Skip(header + 1)
                .SelectMany(row => row.Zip(rows[header]).Where(cell => TextColumns.Contains(cell.Second)))
                .Select(cell => cell.First ?? "");
    }

    static IEnumerable<string> InRecord(JsonNode? node) =>
        node switch
        {
            JsonArray items => items.SelectMany(InRecord),
            JsonObject members => members.SelectMany(member => InRecord(member.Value)),
            JsonValue { Parent: JsonObject } value when ScenarioKeys.Contains(value.GetPropertyName()) => [$"{value}"],
            _ => [],
        };

    // Source files whose texts are never shown: the options of scenario settings, because there is no editor for them,
    // and the names of nodes that can be switched off.
    [GeneratedRegex("/scenarios/(attributes|options)/(?!ScenarioCategory)|/PerfToggles")]
    private static partial Regex NeverShown();

    [GeneratedRegex(@"^(\S*_\S*|[\w-]+/[\w/ -]*[a-z]/[\w/ -]*|[a-z][\w-]*/\S+|[a-z]+[A-Z]\w*)$")]
    private static partial Regex IdentOrPath();
}
