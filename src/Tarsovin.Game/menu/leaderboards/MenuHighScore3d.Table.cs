/*
 * Brings the visible leaderboard in line with the current tab, filters, page and lines. ReloadGui
 * is the way in: it stores the new state, updates filters and headers, refills the list and then
 * sets the notices and page controls. It loads no scores itself, so lines, totalLines and
 * pageIndex must be up to date before it is called.
 */
namespace vantor.menu;

// The filters, the table and the page controls below it.
public partial class MenuHighScore3d
{
    public enum State
    {
        Downloading,
        Listed,
        Empty,
        Failed,
    }

    public State state;

    public void ReloadGui(State next)
    {
        state = next;
        ShowFilters();
        ShowHeaders();
        list.Show(lines, ListHighScoreItem3d.Height, listItem, Fill);
        downloadingWheel.Node.Active = state == State.Downloading;
        (emptyNotice.Active, failedNotice.Active) = (state == State.Empty, state == State.Failed);
        failure.Text = state == State.Failed ? SteamManager.Hub.Fault.Explain() : "";
        // The ranks come from the entries themselves, so the second page of 60 scores reads "26 to
        // 50 of 60". The check for an empty list guards lines[0] and lines[^1], which would throw.
        results.Text =
            lines.Count == 0
                ? ""
                : Locale.Text(
                    "{0} to {1} of {2}",
                    Locale.Number(lines[0].Rank),
                    Locale.Number(lines[^1].Rank),
                    Locale.Number(totalLines)
                );
        (previousButton.Interactable, nextButton.Interactable) = (pageIndex > 0, HasNextPage);
    }

    /// <summary>
    /// A null companion selects the overload that hides that column. ShowPlayer comes on top in
    /// both cases, since neither overload sets the avatar or background.
    /// </summary>
    static void Fill(ListHighScoreItem3d row, Line line)
    {
        if (line.Companion == null)
            row.InitWith(line.Rank, line.Player.Name, line.Score);
        else
            row.InitWith(line.Rank, line.Player.Name, line.Companion, line.Score);
        row.ShowPlayer(line.Player.Id, line.IsOwn);
    }

    void ShowFilters()
    {
        // Only these two tabs depend on a region. They show its picture, and the others show an
        // emblem in the same place.
        bool isByMap = shownTab is BoardTab.Main or BoardTab.Speedrun;
        mapDropFilterParent.Active = isByMap;
        challengeDropdownRoot.Active = shownTab == BoardTab.Challenge;
        multiplayerModeDropdownRoot.Active = shownTab == BoardTab.Multiplayer;
        // Speed runs are read locally, so a choice between global and friends would have no effect
        // on them.
        rankingDropdownRoot.Active = shownTab != BoardTab.Speedrun && SteamManager.Initialized;
        mapPicture.Active = isByMap;
        mapPicture.Picture = isByMap ? Resources.Load<Picture>(Map.preview_image_computer) : null;
        emblem.Picture = isByMap
            ? null
            : Theme.Glyph(
                shownTab == BoardTab.Challenge ? MaterialIconKind.Trophy
                : IsCoop ? MaterialIconKind.Handshake
                : MaterialIconKind.SwordCross
            );
        emblem.Active = !isByMap;
        // The co-op case has to precede the last one, which covers versus.
        about.English = shownTab switch
        {
            BoardTab.Main => Locale.T("Each player's best score in this region."),
            BoardTab.Speedrun => Locale.T("Your own fastest wins on Normal, with each governor."),
            BoardTab.Challenge => Locale.T("Each player's best win in this week's challenge."),
            _ when IsCoop => Locale.T("Each player's best co-op win."),
            _ => Locale.T("Each player's current versus rating."),
        };
        hubHint.Active = !SteamManager.Initialized;
    }

    void ShowHeaders()
    {
        // Depends on the loaded lines, not on the tab, so the header is also hidden while a
        // download has left the list empty.
        governorHeader.Active = lines.Any(line => line.Companion != null);
        governorHeader.English = IsCoop ? Locale.T("Partner") : Locale.T("Governor");
        scoreColumnHeader.English =
            shownTab == BoardTab.Speedrun ? Locale.T("Turns")
            : shownTab == BoardTab.Multiplayer && !IsCoop ? Locale.T("Rating")
            : Locale.T("Score");
    }
}
