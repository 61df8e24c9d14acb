namespace Tarsovin.Hub;

/// <summary>The fields of a record that its author sets. The hub sets the others itself, whatever is sent.</summary>
/// <param name="Id">A random number that the author's tool has chosen, and by which it names the scenario.</param>
/// <param name="Visibility">0 if the store lists the scenario; 1 or 2 if it is hidden.</param>
public sealed record ScenarioDraft(ulong Id, string? Title, string? Description, string?[]? Tags, int Visibility)
{
    const int MaxTitleLength = 100;
    const int MaxDescriptionLength = 8000;
    const int MaxTags = 12;
    const int MaxTagLength = 50;

    public void Check()
    {
        string? fault =
            Id == 0 ? "A scenario needs an id."
            : PlainText.Tidy(Title) == "" || Title?.Length > MaxTitleLength
                ? $"A title has 1 to {MaxTitleLength} characters."
            : Description is { Length: > MaxDescriptionLength }
                ? $"A description has up to {MaxDescriptionLength} characters."
            : Tags is { Length: > MaxTags }
            || (Tags ?? []).Any(tag => tag is not { Length: > 0 and <= MaxTagLength } || tag.Contains(','))
                ? $"A scenario has up to {MaxTags} tags, each of 1 to {MaxTagLength} characters and without a comma."
            : Visibility is < 0 or > 2 ? "That is no visibility."
            : null;
        if (fault != null)
            throw new Refusal("invalid", fault);
    }
}

/// <summary>A scenario as the store lists it. The last three fields are always 0.</summary>
/// <param name="Id">The id that the author's tool has chosen; see <see cref="ScenarioDraft"/>.</param>
/// <param name="UniqId">The hub's own id for the scenario, which URLs and votes use.</param>
public sealed record ScenarioRecord(
    string Author,
    string DateUpdated,
    string Description,
    string IconUrl,
    ulong Id,
    long UniqId,
    float Score,
    int VoteUps,
    int VoteDowns,
    string[] Tags,
    string Title,
    int NumDownloaded,
    int Visibility = 0,
    int Hidden = 0,
    int NumPlayed = 0
);

public sealed record ScenarioQuery(
    int Count = HubLimits.ScenariosInAPage,
    int From = 0,
    string Search = "",
    string Tab = "",
    string Category = ""
);
