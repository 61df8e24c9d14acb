using System.Threading.Tasks;
using static vantor.game.MultiplayerPacketReceiptManager;

namespace Tarsovin.Match.Tests;

/// <summary>
/// A real game in a match on a real hub. The other player has no game: it sends the messages that the test tells it to
/// send, and records those that it receives.
/// </summary>
public sealed class TestMatch : IDisposable
{
    readonly RemotePlayer remote;

    /// <summary>Starts the match. The map is visible, and no messages have been sent.</summary>
    public TestMatch(
        LocalHub hub,
        BareMatch kind,
        bool isHost = true,
        Action? before = null,
        Action<LaunchData>? configure = null
    )
    {
        Game = TestGame.Boot();
        before?.Invoke();
        var (own, other) = (hub.SignIn("Mira"), hub.AddPlayer("Tomas"));
        var (host, guest) = isHost ? (own, other) : (other, own);
        kind.Host(Game.Driver, host);
        guest.Lobbies.JoinLobby(host.Lobbies.Current);
        BareMatch.AwaitBoth(Game.Driver, guest);
        BareMatch.AwaitBoth(Game.Driver, host);
        remote = other.Node.Attach(new RemotePlayer(other, Lobbies.LocalUser));
        var launch = kind.LaunchIn(own.Lobbies.Current);
        configure?.Invoke(launch);
        Game.Launch(launch);
    }

    public TestGame Game { get; }
    public WorldController World => Game.World;
    public WorldSimulation Region => World.simulation;
    public MultiplayerController Match => World.Multiplayer ?? throw Unset.Link();
    public MultiplayerInteractor Own => Match.interactor;
    public OpponentWorldInfo OtherRegion => Match.opponentWorldInfo;

    /// <summary>Whether the other player answers pings, stays in step, and confirms the host's result.</summary>
    public bool KeepsUp
    {
        set => remote.KeepsUp = value;
    }

    public static TestMatch Coop(LocalHub hub, bool isHost = true) => new TestMatch(hub, new(true), isHost).Begin();

    public static TestMatch Versus(LocalHub hub, bool isHost = true) => new TestMatch(hub, new(false), isHost).Begin();

    public TestMatch ShakeHands() =>
        Match.network.isHosting
            ? OtherCalls("PlayerArrive", 1ul)
            : OtherSets("bothPlayersLoaded", true).OtherCalls("InitialDataFromHost");

    /// <summary>Plays until both headquarters are placed, and the match can end.</summary>
    public TestMatch Begin()
    {
        ShakeHands().OtherCalls("ReceiveReceipt", ReceiptName.MinimapInitialise).OtherSets("multiplayerHQPlaced", true);
        Game.Driver.PlaceHeadquarters();
        return PlayTurns(2);
    }

    public TestMatch PlayTurns(int turns)
    {
        int last = Game.Turn + turns;
        Game.PlayUntil(() => Game.Turn >= last || World.IsGameOver, seconds: 4 * turns + 4);
        return this;
    }

    public TestMatch PlaySeconds(float seconds)
    {
        Game.PlayFrames((int)(60 * seconds));
        return this;
    }

    /// <summary>
    /// Makes the other player call a receiver, and waits until the call and the replies to it have arrived.
    /// </summary>
    public TestMatch OtherCalls(string method, params object[] values) =>
        Deliver(new(VantorPacket.Target.Player, method, values));

    /// <summary>Makes the other player send these calls back. It must have received exactly one of each.</summary>
    public void OtherReturns(params string[] methods)
    {
        foreach (string method in methods)
            OtherCalls(method, [.. Assert.Single(Sent(method)).OfType<object>()]);
    }

    public TestMatch OtherSets(string field, object value) => Deliver(VantorPacket.Property(default, field, value));

    /// <summary>
    /// The arguments of all calls with this name, or the values of the field with this name, that the other player has
    /// received since the last time.
    /// </summary>
    public List<object?[]> Sent(string name)
    {
        Game.PlayFrames(3);
        var packets = remote.Received.FindAll(packet => packet.receiverName == name);
        remote.Received.RemoveAll(packets.Contains);
        return packets.ConvertAll<object?[]>(it => it.propertyValue is { } value ? [value] : it.methodParameters);
    }

    public TestMatch OtherLeaves()
    {
        remote.Leave();
        Game.PlayFrames(5);
        return this;
    }

    /// <summary>The other player loses, but the connection fails before this game is told.</summary>
    public TestMatch OtherLosesUnheard()
    {
        remote.ReportDefeat();
        Game.PlayFrames(5);
        return this;
    }

    public void Dispose() => Game.Dispose();

    TestMatch Deliver(VantorPacket packet)
    {
        remote.Send(packet);
        Game.PlayFrames(6);
        return this;
    }

    sealed class RemotePlayer(HubClient client, ulong player) : Component
    {
        readonly SteamNetworkEncryptor cipher = new(
            client.Lobbies.Current,
            client.Lobbies.GetLobbyOwner(client.Lobbies.Current)
        );

        float lastSpoke;

        public List<VantorPacket> Received { get; } = [];
        public bool KeepsUp { get; set; } = true;

        public void Send(VantorPacket packet)
        {
            lastSpoke = Time.Real;
            client.Lobbies.SendP2PPacket(player, cipher.Encrypt(packet.contents));
        }

        public void Leave()
        {
            lastSpoke = Time.Real;
            client.Lobbies.LeaveLobby();
        }

        public void ReportDefeat() => client.Send(hub => hub.ReportDefeat(client.Lobbies.Current));

        protected override void EachFrame()
        {
            AwaitRelay();
            client.Lobbies.RunCallbacks();
            while (client.Lobbies.ReadP2PPacket(out var message, out _))
            {
                var packet = new VantorPacket(cipher.Decrypt(message) ?? []);
                Received.Add(packet);
                if (KeepsUp && packet is { receiverName: "opponentTurn", propertyValue: int turn })
                    Send(VantorPacket.Property(default, "opponentTurn", turn + 1));
                else if (KeepsUp && packet.receiverName == "SendReturnPing")
                    Send(new(default, "Ping", [true]));
                else if (KeepsUp && packet.receiverName is "coopFinalAuthority" or "ForceVersusWinLose")
                    Send(new(default, "VerdictConfirmed", []));
            }
        }

        // Waits until the hub has echoed a message of both, so that it has relayed everything that they sent before.
        void AwaitRelay()
        {
            var own = SteamManager.Hub;
            float lastSent = App.GetWorld()?.Multiplayer is { IsInMatch: true } match
                ? match.network.LastSentToPeer
                : 0;
            if (Time.Real - MathF.Max(lastSent, lastSpoke) < 0.04f)
                Task.WaitAll(client.Echo(), own.Echo());
        }
    }
}
