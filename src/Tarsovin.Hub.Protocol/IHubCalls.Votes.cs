namespace Tarsovin.Hub.Protocol;

// A scenario is named by its uniqId. Both return null for one that is not in the store.
public partial interface IHubCalls
{
    Task<Vote?> GetVote(long scenario);

    /// <summary>Null also for a banned player.</summary>
    Task<Vote?> SetVote(long scenario, Vote vote);
}

/// <summary>1 for up, -1 for down and 0 for none.</summary>
public sealed record Vote(int Value);

public static partial class HubLimits
{
    public const int ScenariosInAPage = 50;
    public const int ArchiveBytes = 16 * 1024 * 1024;
    public const int IconBytes = 2 * 1024 * 1024;
}
