namespace Tarsovin.Hub.Protocol;

/// <summary>One ranking. A challenge has one for each seed; for the others the seed is 0.</summary>
public sealed record Board(string Name, int Seed = 0);

/// <summary>
/// Details: the governor and the seed for a challenge; the high and low half of the partner's id for co-op.
/// </summary>
public sealed record BoardScore(string Name, int Score, int[] Details);

/// <summary>The partner is set on a co-op board, if the hub knows them and has not banned them.</summary>
public sealed record BoardEntry(int Rank, PlayerName Player, int Score, int[] Details, PlayerName? Partner = null);

public sealed record BoardPage(int Total, BoardEntry[] Entries);

/// <summary>The names of all boards, and the rules that both the hub and the game's local record follow.</summary>
public static class Boards
{
    public const string Versus = "MULTIPLAYER_VERSUS";

    /// <summary>Normal, then Brutal.</summary>
    public static readonly string[] Challenges = ["CHALLENGE_NORMAL", "CHALLENGE_BRUTAL"];

    /// <summary>The boards for co-op, by difficulty.</summary>
    public static readonly string[] Coop =
    [
        "MULTIPLAYER_COOP_CASUAL",
        "MULTIPLAYER_COOP_NORMAL",
        "MULTIPLAYER_COOP_BRUTAL",
        "MULTIPLAYER_COOP_MEGA_BRUTAL",
    ];

    public static readonly string[] Regions =
    [
        "scores_floodplains",
        "scores_khost",
        "scores_herat",
        "scores_badghis",
        "scores_nangahar",
        "scores_asadabad",
        "scores_azuredam",
        "scores_opium",
        "scores_blackgold",
    ];

    public static bool Exists(string name) => name == Versus || Regions.Contains(name) || DetailCount(name) > 0;

    public static int DetailCount(string name) => Challenges.Contains(name) || Coop.Contains(name) ? 2 : 0;

    /// <summary>The versus rank can fall, so its board keeps the latest score. The others keep the best.</summary>
    public static bool KeepsLatest(string name) => name == Versus;

    public static Board Of(BoardScore score) =>
        new(score.Name, Challenges.Contains(score.Name) && score.Details is [_, var seed] ? seed : 0);

    public static int[] PartnerDetails(ulong partner) => [(int)(partner >> 32), (int)partner];

    public static ulong PartnerIn(int[] details) =>
        details is [var high, var low] ? (ulong)(uint)high << 32 | (uint)low : 0;
}
