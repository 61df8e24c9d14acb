/*
 * Gives a local hub something to show: scenarios published through real accounts, scores uploaded
 * under made-up names, and a news file written straight into the hub's data folder. The text comes
 * from fixed word lists picked by index, so titles, authors and places do not change between runs.
 * AddScenarios works through Publisher, which throws unless a host is running.
 */
using Tarsovin.Hub.Protocol;
using Tongue = com.vantorstudios.foundation.sources.Language.Type;

namespace Tarsovin.Tools;

/// <summary>Fills a hub's store with variations of the sample scenario, its boards with rivals, and its news.</summary>
public static class SampleHubContent
{
    /// <summary>
    /// TitleOf pairs these ten words with the twelve nouns. The pairs would repeat after 60, so
    /// index / 60 moves the noun on by one: index 0 gives "The Lean Year" and index 60 "The Lean
    /// Harvest". Changing either list's length breaks that step.
    /// </summary>
    static readonly string[] Adjectives =
    [
        "Lean",
        "Bitter",
        "Long",
        "Silent",
        "Burning",
        "Last",
        "Golden",
        "Broken",
        "Hidden",
        "Hungry",
    ];
    static readonly string[] Nouns =
    [
        "Year",
        "Harvest",
        "Winter",
        "Pass",
        "River",
        "Bazaar",
        "Frontier",
        "Orchard",
        "Bridge",
        "Truce",
        "Caravan",
        "Well",
    ];
    static readonly string[] Authors = ["Mira", "Tomas", "Noor", "Ilya"];
    /// <summary>
    /// Six by ten words make 60 names, and the hash mixes them in an order that is the same in each
    /// run.
    /// </summary>
    static readonly string[] Rivals =
    [
        .. from first in new[] { "Amber", "Quiet", "Lucky", "Iron", "Dusty", "Northern" }
        from second in new[]
        {
            "Heron",
            "Surveyor",
            "Fox",
            "Lantern",
            "Envoy",
            "Mule",
            "Quartermaster",
            "Poplar",
            "Kite",
            "Well",
        }
        orderby StableHash.Of(first + second)
        select $"{first} {second}",
    ];

    /// <summary>One of 120 different titles.</summary>
    public static string TitleOf(int index) =>
        $"The {Adjectives[index % Adjectives.Length]} {Nouns[(index + index / 60) % Nouns.Length]}";

    /// <summary>Every third is science fiction, and every fourth is in French.</summary>
    /// <param name="pictures">Built-in pictures, which are used in turn.</param>
    public static void AddScenarios(this LocalHub hub, int count, params string[] pictures)
    {
        var authors = Array.ConvertAll(Authors, name => Publisher.SignUp(hub.Root, name));
        string folder = ScenarioPlayer.AddLocalSample("draft");
        for (int i = 0; i < count; i++)
        {
            var meta = new MetaVariables
            {
                title = TitleOf(i),
                description =
                    "The donors have gone home and the insurgents have not. Stabilise the valley on half a budget.",
                preview = pictures is [] ? "none.png" : pictures[i % pictures.Length],
                category = i % 3 == 0 ? ScenarioCategory.Type.SciFi : ScenarioCategory.Type.RealWorld,
                scenario_language = i % 4 == 0 ? Tongue.French : Tongue.English,
                hasCivilianLab = true,
            };
            foreach (string text in new[] { meta.title, meta.description, Authors[i % authors.Length] })
                TextWatch.WrittenByPlayers.Add(text);
            ScenarioVariables.Run(meta.Save(folder));
            // Publish has left its id here in the previous round. Without this deletion it would
            // update that one record instead of adding another.
            File.Delete(Path.Combine(folder, PublishItem.filename));
            if (authors[i % authors.Length].Publish(folder) is var result && result.HasError())
                throw new IOException(result.GetLocalisedError());
        }
        Directory.Delete(folder, recursive: true);
    }

    public static void AddScores(this LocalHub hub, int weekSeed)
    {
        ulong partner = 0;
        // Places start at 1, so the first rival is left out.
        foreach (var (place, name) in Rivals.Index().Skip(1))
        {
            // Falls faster with each place: 30,562 at place 1 and 1,736 at place 59. It would drop
            // below zero from place 63, which limits how many names Rivals can hold.
            int score = 31_000 - 437 * place - place * place;
            // Each upload's result becomes the partner in the next rival's co-op entry; the first
            // has 0.
            partner = hub.UploadScores(
                name,
                new(Launcher.FloodPlains.HighScoreIdent, score, []),
                new(Boards.Challenges[0], score / 2, [place % Partner.All.Length, weekSeed]),
                new(Boards.Coop[Difficulty.Normal], 60_000 - score, Boards.PartnerDetails(partner))
            );
        }
    }

    public static void AddNews(this LocalHub hub) =>
        File.WriteAllText(
            Path.Combine(hub.DataFolder, "news.json"),
            """{"scrollers": [{"scrollbar": "Co-op evening this Friday at eight: bring a friend."}]}"""
        );
}
