using Pregame = vantor.engine.DozorMultiplayerController;

namespace Tarsovin.Tools;

/// <summary>
/// A second player on the hub without a game, who sends only what a test or a tour tells it to. It runs in the frames
/// of the real game, so it is much cheaper than <see cref="TwoPlayers"/>, and can also send what no real game would.
/// </summary>
public sealed class ScriptedPeer : Component
{
    const int FramesPerReply = 8;

    ScriptedPeer(HubClient client) => Client = client;

    public HubClient Client { get; }
    public Lobbies Lobbies => Client.Lobbies;
    public ulong Id => Client.LocalId;
    public List<VantorPacket> Received { get; } = [];
    public IReadOnlyList<ulong> Members => Lobbies.GetLobbyMembers(Lobbies.Current);
    public SteamNetworkEncryptor Cipher => new(Lobbies.Current, Lobbies.GetLobbyOwner(Lobbies.Current));

    bool IsHost => Lobbies.GetLobbyOwner(Lobbies.Current) == Id;

    public static ScriptedPeer Create(LocalHub hub, string name)
    {
        var client = hub.AddPlayer(name);
        return client.Node.Attach(new ScriptedPeer(client));
    }

    public ScriptedPeer Host(bool isPublic, Action<DovrexLobbyData>? configure = null)
    {
        Do(() => Lobbies.CreateLobby(isPublic));
        var data = new DovrexLobbyData
        {
            lobbyID = $"{Lobbies.Current}",
            gameVersion = SteamLobbyManager.lobbyVersionFilter,
            isPrivate = !isPublic,
        };
        configure?.Invoke(data);
        foreach (var (key, value) in data.GetLobbyData())
            Lobbies.SetLobbyData(Lobbies.Current, key, value);
        return AwaitReplies();
    }

    public ScriptedPeer Join(ulong lobby) => Do(() => Lobbies.JoinLobby(lobby));

    public ScriptedPeer Leave() => Do(Lobbies.LeaveLobby);

    /// <summary>
    /// Sends the choices that a game sends when it enters a lobby, so that the other player can continue.
    /// </summary>
    public ScriptedPeer Introduce(bool isCoop, int rank = TrackedStats.DEFAULT_VERSUS_RANK)
    {
        Send(nameof(CoopCampaignManager.ReceiveNoCampaignData));
        Send(nameof(Pregame.RecieveOpponentAnimalIcon), Animal.tiger.ComputeIndex());
        Send(nameof(Pregame.RecieveOpponentDifficulty), Difficulty.Brutal, 1, rank);
        Send(nameof(VersusManager.ReceiveOpponentVersusRank), rank);
        if (isCoop)
            Send(nameof(Pregame.RecieveOpponentName), IsHost, "Harvest");
        else
            Send(nameof(Pregame.RecieveOpponentNameVersus), "Iron Harvest");
        var staff = new DynBitSet(Staff.Categories.Take(4).Select(category => category.First().ordinal));
        Send(nameof(Pregame.RecieveOpponentStaff), Pregame.AsBits(staff));
        return IsHost
            ? Send(nameof(Pregame.MapSelectionsUpdated), 0, 1).Send(nameof(Pregame.GovernorSelectionsUpdated), 0, 1)
            : this;
    }

    public ScriptedPeer Say(string line)
    {
        TextWatch.WrittenByPlayers.Add(line);
        return Send(nameof(ChatWindowManager.ChatMessageRecieve), Id, 0, new[] { line });
    }

    public ScriptedPeer Send(string method, params object[] values) =>
        Do(() => Post(Cipher.Encrypt(new VantorPacket(VantorPacket.Target.Player, method, values).contents)));

    /// <summary>Sends these bytes unchanged, at the end of the next frame.</summary>
    public void Post(byte[] message) => Lobbies.SendP2PPacket(Members.Single(member => member != Id), message);

    /// <summary>Calls a function, and waits for the replies to what it has sent.</summary>
    public ScriptedPeer Do(Action action)
    {
        action();
        return AwaitReplies();
    }

    /// <summary>Runs frames until the hub and the game have replied.</summary>
    public ScriptedPeer AwaitReplies()
    {
        for (int frame = 0; frame < FramesPerReply; frame++)
        {
            Tarsovin.Engine.Host.Current?.Step();
            Client.Echo().Wait();
            SteamManager.Hub.Echo().Wait();
        }
        return this;
    }

    protected override void EachFrame()
    {
        Lobbies.RunCallbacks();
        while (Lobbies.ReadP2PPacket(out var message, out ulong sender))
            if (Cipher.Decrypt(message) is { } plain)
                Received.Add(new(plain, sender));
    }
}
