using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarsovin.Playing;

public enum PlayMode
{
    Single,

    /// <summary>A game is a whole campaign, whose maps are chosen at random.</summary>
    Campaign,

    /// <summary>The seed is the week's number, and the difficulty picks one of that week's two.</summary>
    Challenge,

    // A game is a match of two processes, in regions that their lobby offers.
    Coop,
    Versus,
}

public enum Strategy
{
    /// <summary>Plays like a thoughtful beginner.</summary>
    Sensible,

    /// <summary>Only places the headquarters, and answers overdue decisions.</summary>
    Idle,

    /// <summary>Plays like an expert, for the difficulties Brutal and Mega Brutal.</summary>
    Careful,

    /// <summary>Chooses initiatives and answers at random, to find content that the others never reach.</summary>
    Curious,
}

/// <summary>One game for the computer to play.</summary>
public sealed record GamePlan(Launcher Map, int Seed)
{
    public PlayMode Mode { get; init; }

    /// <summary>
    /// See <see cref="AutomaticGame.LoadScenario"/>. Its own region and governor override the plan's.
    /// </summary>
    public string? Scenario { get; init; }
    public Partner Governor { get; init; } = Partner.Default;
    public int Difficulty { get; init; } = vantor.game.Difficulty.Normal;
    public Strategy Strategy { get; init; }

    /// <summary>The advisers in an ordinary game or a scenario.</summary>
    public IReadOnlyList<Staff> Advisers { get; init; } = [];
    public bool IsTouch { get; init; }
    public int LastTurn { get; init; } = 2000;

    /// <summary>The seconds by which each message of a match is delayed.</summary>
    public float Delay { get; init; }

    /// <summary>The seconds for which the connection of a match is interrupted, once.</summary>
    public float Cut { get; init; }

    /// <summary>Saves and reloads after this many turns; 0 never does.</summary>
    public int ReloadEvery { get; init; }

    /// <summary>Receives a line for each action of the player, and about the state of the region.</summary>
    public TextWriter? Diary { get; init; }

    /// <summary>Whether the report lists the decisions and events that occurred.</summary>
    public bool ListsScripts { get; init; }

    /// <summary>Whether the report counts the sounds that played.</summary>
    public bool CountsSounds { get; init; }
}

/// <summary>The outcome of a game. The result is "won", "lost" or "unfinished".</summary>
public sealed record GameReport(
    string Map,
    int Zones,
    int Difficulty,
    string Governor,
    int Seed,
    string Result,
    int Turns,
    float Stability,
    float Reputation,
    int Initiatives,
    int Decisions,
    int Events,
    int Warnings,
    int Errors,
    string StateHash,
    double Seconds
)
{
    static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    };

    public int? StagesWon { get; init; }
    public string? Scenario { get; init; }
    public IReadOnlyList<string>? Scripts { get; init; }
    public IReadOnlyDictionary<string, SoundTally>? Sounds { get; init; }

    // Only for a match: the player's number, 0 or 1, and how often each action of the other player took effect here.
    // The counts include a few other events, such as a lost connection.
    public int? Player { get; init; }
    public IReadOnlyDictionary<string, int>? Exchanges { get; init; }

    public static GameReport FromJson(string line) =>
        JsonSerializer.Deserialize<GameReport>(line, Format) ?? throw new JsonException(line);

    public string ToJson() => JsonSerializer.Serialize(this, Format);
}
