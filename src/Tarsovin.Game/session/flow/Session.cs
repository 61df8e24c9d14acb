namespace vantor.game;

/// <summary>What has happened since the program was started.</summary>
public static class Session
{
    // The id of this session for the telemetry. It is not from the game's random generator, because that would change a
    // game with a fixed seed.
    public static readonly long sid = BitConverter.ToInt64(Guid.NewGuid().ToByteArray());

    /// <summary>Advisers that were announced after a game, and that the player has not looked at yet.</summary>
    public static Set<Staff> recent_unviewed_staff => ProgramRun.Current.newAdvisers;

    public static int games_started
    {
        get => ProgramRun.Current.gamesStarted;
        set => ProgramRun.Current.gamesStarted = value;
    }
    public static int games_won
    {
        get => ProgramRun.Current.gamesWon;
        set => ProgramRun.Current.gamesWon = value;
    }
    public static int games_lost
    {
        get => ProgramRun.Current.gamesLost;
        set => ProgramRun.Current.gamesLost = value;
    }
    public static ulong last_versus_opponent
    {
        get => ProgramRun.Current.lastRival;
        set => ProgramRun.Current.lastRival = value;
    }

    public static int elapsed => (int)Time.Real;
}
