namespace vantor.engine;

/// <summary>One entry of the fixed catalogue. Its texts are English keys.</summary>
public partial class Achievement
{
    public enum Scope
    {
        AnySinglePlayerGame,
        NotInCampaigns,
        Multiplayer,
    }

    // No initialiser: the table, in its own file, may be built before one would run.
    static List<Achievement>? allAchievements;

    /// <summary>Our own ident, which is also the name of the entry's field.</summary>
    public readonly string iOSIdent;

    /// <summary>What the platform knows it by.</summary>
    public readonly string playIdent;
    public readonly string displayName;
    public readonly string description;
    public readonly int points;

    /// <summary>Its bit among the player's completed achievements.</summary>
    public readonly int ordinalValue;
    public readonly bool blockDuringCampaign;

    /// <summary>Earned only in a multiplayer game, as the others are only outside one.</summary>
    public readonly bool multiplayer;

    /// <param name="standaloneDescription">For an edition with the first five maps only. It is not kept.</param>
    Achievement(
        int bit,
        string name,
        int points,
        string title,
        string description,
        Scope scope = Scope.AnySinglePlayerGame,
        string? standaloneDescription = null
    )
    {
        ordinalValue = bit;
        iOSIdent = name;
        this.points = points;
        displayName = Locale.AchievementsTitle(title);
        this.description = Locale.AchievementDescription(description);
        blockDuringCampaign = scope != Scope.AnySinglePlayerGame;
        multiplayer = scope == Scope.Multiplayer;
        playIdent = multiplayer ? "PLACEHOLDER" : $"tarsovin_achieve{bit:D2}";
        GetAll().Add(this);
    }

    public string ident => playIdent;

    public static List<Achievement> GetAll() => allAchievements ??= [];
}
