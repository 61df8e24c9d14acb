namespace Tarsovin.Hub.Protocol;

/// <summary>
/// The seeds of the weekly challenges. The Normal challenge has a multiple of 100, and the Brutal one the next number.
/// </summary>
public static class ChallengeWeeks
{
    public const int SeedsPerWeek = 100;
    const int DaysInWeek = 7;

    /// <summary>The last reset before the year 2000, from which weeks are counted.</summary>
    static readonly DateTime First = new(1999, 12, 29, 12, 0, 0, DateTimeKind.Utc);

    public static int SeedAt(DateTime moment) => SeedsPerWeek * ((moment - First).Days / DaysInWeek);

    /// <summary>
    /// Whether the challenge with that index in <see cref="Boards.Challenges"/> has begun with that seed.
    /// </summary>
    public static bool HasBegun(int challenge, int seed, DateTime now) =>
        seed >= 0 && seed % SeedsPerWeek == challenge && seed <= SeedAt(now) + challenge;
}
