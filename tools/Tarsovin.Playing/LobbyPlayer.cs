namespace Tarsovin.Playing;

/// <summary>
/// Goes through the multiplayer menus by clicks, from the home screen to the start of a match. The other player is in
/// another process, so each step waits for what it needs of them.
/// </summary>
/// <param name="patience">Seconds of the host's clock for which a step waits.</param>
public sealed class LobbyPlayer(Host host, float patience = 120)
{
    readonly MenuPlayer player = new(host);

    public DoZOR3d Menu => player.Menu;
    public DozorMultiplayerController Multiplayer => Menu.multiplayer;

    /// <summary>Opens the page for co-op or versus from the home screen. A hub must be set.</summary>
    public LobbyPlayer Choose(bool coop) => Click("Multiplayer", coop ? "Co-Op" : "Versus");

    /// <summary>Returns once the player is in a lobby: somebody else's, or their own, which is then listed.</summary>
    public LobbyPlayer QuickMatch() =>
        Click("Quick Match").Await("a lobby", () => Multiplayer.lobby.currentLobbyID != 0);

    /// <summary>Opens a private lobby, and invites the player of that name into it.</summary>
    public LobbyPlayer Invite(string name) => Click("Play with a Friend", "Invite a Friend", name);

    public LobbyPlayer AcceptInvitation() => Click("Accept");

    public LobbyPlayer AwaitOtherPlayer() =>
        Await("the other player", () => Scenes.Find<MPGameSetup>() is { nextButton.IsInteractable: true });

    /// <summary>
    /// Sets the difficulty. In versus this only works in a private lobby, and chooses the nearest tier.
    /// </summary>
    public LobbyPlayer SetDifficulty(int difficulty)
    {
        while (Multiplayer.localPlayerDetails.difficulty is var own && own != difficulty)
            Click(own < difficulty ? "Harder" : "Easier");
        return this;
    }

    /// <summary>Votes to go on, and waits for the other player's vote.</summary>
    public LobbyPlayer Next() => AwaitOtherPlayer().Click("Next").Await("the regions", () => Menu.multiMapSetup.isOpen);

    /// <summary>
    /// Chooses a governor. In co-op, this has no effect if the other player has already chosen the same.
    /// </summary>
    public LobbyPlayer PickGovernor(int index) => Click(Menu.multiMapSetup.governorSelectPanels[index].button);

    public LobbyPlayer PickRegion(int index) => Click(Menu.multiMapSetup.mapSelectPanels[index].button);

    public LobbyPlayer Say(string line)
    {
        TextWatch.WrittenByPlayers.Add(line);
        if (Menu.chatWindow.hidden)
            Click("Chat");
        Click(Menu.chatWindow.input);
        host.Type(line);
        player.Press(Key.Return);
        return Click("Chat");
    }

    /// <summary>Gets ready, and returns the launch record when the match starts, before it has loaded.</summary>
    public LaunchData Ready()
    {
        var menu = Menu;
        Click("Ready").Await("the start", () => menu.launcher.isMultiplayer);
        return menu.launcher;
    }

    /// <summary>Clicks each as soon as it can be clicked.</summary>
    public LobbyPlayer Click(params string[] captions)
    {
        foreach (string caption in captions)
        {
            Await($"'{caption}'", () => MenuPlayer.Find(caption) is { IsInteractable: true });
            player.Click(caption);
        }
        return this;
    }

    public LobbyPlayer Click(Widget control)
    {
        Await(control.Path, () => control.IsLive && control.IsInteractable && MenuPlayer.TryReveal(control));
        player.Click(control);
        return this;
    }

    public LobbyPlayer Await(string what, Func<bool> condition) =>
        host.StepUntil(condition, patience)
            ? this
            : throw new TimeoutException($"Waited {patience} s in vain for {what}.");
}
