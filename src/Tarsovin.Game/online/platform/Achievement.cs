namespace vantor.engine;

/// <summary>An achievement from the fixed list. Its texts are English translation keys.</summary>
public partial class Achievement
{
    public enum Scope
    {
        AnySinglePlayerGame,

        /// <summary>Cannot be earned in campaigns or challenges.</summary>
        NotInCampaigns,
        Multiplayer,
    }

    // Must not have an initialiser. The table is in another file, whose static fields may be initialised first.
    static List<Achievement>? allAchievements;

    /// <summary>The name that is used in our own code. It is also the name of the field.</summary>
    public readonly string iOSIdent;

    /// <summary>
    /// The name that the platform uses. Achievements of matches are not registered there, and share a placeholder.
    /// </summary>
    public readonly string playIdent;
    public readonly string displayName;
    public readonly string description;
    public readonly int points;

    /// <summary>The index of its bit in the player's completed achievements.</summary>
    public readonly int ordinalValue;
    public readonly bool blockDuringCampaign;

    /// <summary>Whether it can only be earned in a match. The others can only be earned outside matches.</summary>
    public readonly bool multiplayer;

    /// <param name="standaloneDescription">
    /// The description for an edition with only the first five maps. It is not stored.
    /// </param>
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
        playIdent = multiplayer ? Platform.UnregisteredAchievement : $"tarsovin_achieve{bit:D2}";
        GetAll().Add(this);
    }

    public string ident => playIdent;

    public static List<Achievement> GetAll() => allAchievements ??= [];
}
