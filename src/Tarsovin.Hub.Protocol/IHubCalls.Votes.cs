namespace Tarsovin.Hub.Protocol;

// Votes for scenarios, which are identified by their uniqId. Both calls return null if the store does not have the
// scenario.
public partial interface IHubCalls
{
    Task<Vote?> GetVote(long scenario);

    /// <summary>Returns the vote as it is stored; null also if the player is banned.</summary>
    Task<Vote?> SetVote(long scenario, Vote vote);
}

/// <summary>A vote for a scenario: 1 for up, -1 for down and 0 for none.</summary>
public sealed record Vote(int Value);

// The limits of the scenario store.
public static partial class HubLimits
{
    public const int ScenariosInAPage = 50;
    public const int ArchiveBytes = 16 * 1024 * 1024;
    public const int IconBytes = 2 * 1024 * 1024;
}
