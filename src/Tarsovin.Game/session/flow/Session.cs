namespace vantor.game;

/// <summary>What lives for one run of the program and is never saved.</summary>
public static class Session
{
    // Not drawn from the shared generator: whether a hit was ever sent must not change how a seeded game plays.
    public static readonly long sid = BitConverter.ToInt64(Guid.NewGuid().ToByteArray());

    /// <summary>Advisers that were announced after a game and have not been looked at yet.</summary>
    public static readonly Set<Staff> recent_unviewed_staff = new();

    public static int games_started;
    public static int games_won;
    public static int games_lost;
    public static ulong last_versus_opponent;

    public static int elapsed => (int)Time.Real;

    public static void Reset()
    {
        games_started = games_won = games_lost = 0;
        last_versus_opponent = 0;
        recent_unviewed_staff.Clear();
    }
}
