/*
 * Checks how the game finds a hub and keeps its player's identity there: typed addresses and names
 * are normalised, a saved identity is looked up again, and signing in, losing the hub and
 * reconnecting are played through. The pure cases call HubAddress, PlayerName and HubProfile
 * directly. The others sign in through the LocalHub that the class fixture shares between tests,
 * then advance the game with PlayFrames or StepUntil so that answers can arrive. xUnit creates the
 * class anew for each case, so each boots and disposes its own game.
 */
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Online.Tests;

public sealed class HubConnectionTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>, IDisposable
{
    readonly LocalHub hub = fixture.Hub;
    readonly TestGame game = TestGame.Boot();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A bare host gets http, port 5170 and the path, an explicit port stays, and https gets no
    /// port. A path that already ends in /tarsovin is not extended twice.
    /// </summary>
    [Theory]
    [InlineData(" den ", "http://den:5170/tarsovin")]
    [InlineData("10.0.0.2:99", "http://10.0.0.2:99/tarsovin")]
    [InlineData("https://tarsovin/", "https://tarsovin/tarsovin")]
    [InlineData("https://example.org/games/tarsovin/", "https://example.org/games/tarsovin")]
    [InlineData("file:///etc", null)]
    [InlineData("two words", null)]
    [InlineData("den:port", null)]
    public void An_address_that_a_player_types_is_converted_to_a_URL(string typed, string? root) =>
        Assert.Equal(root, HubAddress.ToRoot(typed));

    [Theory]
    [InlineData(" Mira  of\tthe <b>{hills} ", "Mira of the bhills")]
    [InlineData("Mi\u200Bra\u202E\u3164\uFE0F", "Mira")]
    [InlineData("\u2800\u00AD\uD83D", "Player")]
    [InlineData("Zoë 山田 🦊", "Zoë 山田 🦊")]
    public void A_name_loses_its_markup_and_invisible_characters(string typed, string shown) =>
        Assert.Equal(shown, PlayerName.Tidy(typed));

    [Fact]
    public void A_player_keeps_the_identity_after_restarting_the_game_and_after_losing_the_hub()
    {
        ulong id = hub.SignIn("Mira").LocalId;
        Assert.NotEqual(0UL, id);
        Assert.NotEqual(id, hub.AddPlayer("Other").LocalId);
        if (!OperatingSystem.IsWindows())
            Assert.All(
                Directory.GetFiles(Application.DataFolder, HubProfile.FileName + "*"),
                file => Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file))
            );

        // Enough frames to finish the synchronisation that follows signing in. Otherwise it would connect again after
        // the loss.
        game.Restart().PlayFrames(10);
        Assert.Equal((true, id), (SteamManager.Hub.IsConnected, SteamManager.Hub.LocalId));

        hub.Restart();
        // Set inside the callback, so it shows the fault at the moment of the answer. Starting
        // from None, it also proves that the callback ran.
        var faultWhenAnswered = HubFault.None;
        SteamManager.Hub.Ask(calls => calls.Greet(), _ => faultWhenAnswered = SteamManager.Hub.Fault);
        game.PlayFrames(3);
        Assert.Equal(HubFault.Lost, faultWhenAnswered);
        Assert.False(SteamManager.Hub.IsConnected);
        Assert.Equal(id, hub.SignIn("Mira").LocalId);
    }

    [Fact]
    public void A_player_who_waits_in_the_menu_is_back_on_the_hub_once_it_has_restarted()
    {
        hub.SignIn("Mira");
        new MenuPlayer(game.Host).OpenMenu();
        hub.Restart();
        // The loss must be seen first, or the next wait would succeed at once on the old
        // connection.
        Assert.True(game.Host.StepUntil(() => !SteamManager.Hub.IsConnected, seconds: 5));
        Assert.True(game.Host.StepUntil(() => SteamManager.Hub.IsConnected, seconds: 30));

        var friend = hub.AddPlayer("Tomas");
        PlayerName[] free = [];
        friend.Lobbies.ListInvitablePlayers(players => free = players ?? []);
        game.PlayFrames(3);
        Assert.Equal(["Mira"], free.Select(player => player.Name));
    }

    [Theory]
    [InlineData("http://den:5170", "https://den", "")]
    [InlineData("http://127.0.0.1:5170", "http://localhost:80", "")]
    [InlineData("http://den:5170", "http://lair:5170", "another machine could pretend to be the hub")]
    [InlineData("https://den", "http://den:5170", "anyone on the way could read it")]
    public void A_saved_identity_is_used_at_another_address_of_the_hub_only_if_that_is_secure(
        string from,
        string to,
        string whyNot
    )
    {
        Dictionary<string, Identity> known = new() { [$"{from}/tarsovin#ab"] = new(7, "secret") };

        // An empty whyNot means that the identity must be found. The next check changes only the
        // part after #, which must match even where the address is acceptable.
        Assert.Equal(whyNot == "", HubProfile.Find(known, $"{to}/tarsovin#ab") != null);
        Assert.Null(HubProfile.Find(known, $"{to}/tarsovin#cd"));
    }

    [Fact]
    public void A_wrong_token_is_refused()
    {
        // The link is closed so that Connect below has to present the altered token.
        hub.SignIn("Mira").Close();
        var (key, identity) = SteamManager.Profile.Identities.Single();
        SteamManager.Profile.Identities[key] = identity with { Token = "guess" };

        HubFault? outcome = null;
        SteamManager.Hub.Connect(fault => outcome = fault);
        game.PlayFrames(3);

        Assert.Equal(HubFault.WrongToken, outcome);
        Assert.DoesNotContain(identity.Token, hub.Log);
    }
}
