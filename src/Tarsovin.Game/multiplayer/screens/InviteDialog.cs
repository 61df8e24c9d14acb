/*
 * Asks the hub repeatedly for players who can be invited and shows one row for each. Open clears
 * the old list and lets the next frame send a request; the reply reaches Show, which remembers the
 * names in shown and rebuilds the rows. Answers to invitations arrive as an event and rebuild the
 * rows from the remembered names, without a new request.
 */
using Tarsovin.Hub.Protocol;

namespace vantor.menu;

/// <summary>
/// Lists the players on the hub who are not in a lobby with somebody else, with a button to invite each of them.
/// </summary>
public class InviteDialog : Component
{
    const float RefreshSeconds = 2;

    readonly ScrollView list = Theme.Scroll();
    readonly Widget waiting = Stack(Theme.Spinner(64).Anchor(Anchor.Center));
    readonly Widget nobody = Theme.EmptyState(
        MaterialIconKind.AccountSearch,
        "Nobody else is free on this hub. Your friend shows here once they have signed in to it."
    );

    PlayerName[]? shown;
    float askAgainAt;

    public InviteDialog() =>
        Theme
            .Dialog(
                Row(Theme.Heading("Invite a Friend").Grow(), Theme.CloseButton(Close)).AlignMiddle(),
                Stack(list, waiting, nobody).Height(400)
            )
            .Inactive()
            .With(this);

    public void Open()
    {
        Show(null);
        (askAgainAt, Node.Active) = (0, true);
    }

    public void Close() => Node.Active = false;

    protected override void WhenEnabled() => Lobbies.Instance.InvitationAnswered += ShowAnswer;

    protected override void WhenDisabled() => Lobbies.Instance.InvitationAnswered -= ShowAnswer;

    protected override void EachFrame()
    {
        if (Time.Real < askAgainAt)
            return;
        // Holds back a second request while this one is pending. The reply then moves the time to
        // 2 seconds after its arrival, so a slow hub stretches the interval.
        askAgainAt = float.MaxValue;
        Lobbies.Instance.ListInvitablePlayers(players =>
        {
            askAgainAt = Time.Real + RefreshSeconds;
            // A null reply keeps the current rows. While shown is null the comparison yields null,
            // not true, so the first list is displayed even if it is empty. An equal list in the
            // same order leaves the rows alone.
            if (!IsGone && players != null && shown?.SequenceEqual(players) != true)
                Show(players);
        });
    }

    Widget Entry(PlayerName player)
    {
        var state = Lobbies.Instance.Invitations.TryGetValue(player.Id, out var answer)
            ? Theme.Text(Describe(answer)).Bold().Muted()
            : Theme.Text("Invite").Bold().Color(Tone.Accent);
        var avatar = new Image(Avatars.Of(player.Id)).Size(Avatars.SmallSize).Set(image => image.Radius = Theme.Corner);
        var name = Theme.Subheading().Typed().Width(0).Grow().Set(label => label.Text = player.Name);
        return Theme.ListRow(Invite, avatar, name, state).Pad(8, 8, 24, 8);

        void Invite()
        {
            Lobbies.Instance.Invite(player.Id);
            // Changes the label at once; after the next rebuild, Entry takes the text from
            // Invitations.
            state.Muted().English = Describe(null);
        }
    }

    static string Describe(InvitationAnswer? answer) =>
        answer switch
        {
            null => Locale.T("Invitation sent"),
            InvitationAnswer.Playing => Locale.T("In a game. Will see it afterwards."),
            _ => Locale.T("Declined"),
        };

    void ShowAnswer() => Show(shown);

    /// <param name="players">Null until the list has been downloaded.</param>
    void Show(PlayerName[]? players)
    {
        shown = players;
        (waiting.Active, nobody.Active) = (players == null, players is []);
        foreach (var entry in list.GetAllInChildren<Button>(includeInactive: true))
            entry.Inactive().Destroy();
        list.Containing((players ?? []).Select(Entry));
    }
}
