using System.Threading.Tasks;
using static vantor.game.MultiplayerPacketReceiptManager;

namespace Tarsovin.Online.Tests;

/// <summary>
/// A real game in a match on a real hub. The other player is a puppet: it sends the messages that the test tells it to
/// send, and records those that it receives.
/// </summary>
public sealed class TestMatch : IDisposable
{
    readonly Puppet puppet;

    /// <summary>Starts the match. The map is visible, and no messages have been sent.</summary>
    public TestMatch(LocalHub hub, BareMatch kind, bool isHost = true, Action? before = null)
    {
        Game = TestGame.Boot();
        before?.Invoke();
        var (own, other) = (hub.SignIn("Mira"), hub.AddPlayer("Tomas"));
        var (host, guest) = isHost ? (own, other) : (other, own);
        kind.Host(Game.Driver, host);
        guest.Lobbies.JoinLobby(host.Lobbies.Current);
        BareMatch.AwaitBoth(Game.Driver, guest);
        BareMatch.AwaitBoth(Game.Driver, host);
        puppet = other.Node.Attach(new Puppet(other, Lobbies.LocalUser));
        Game.Launch(kind.LaunchIn(own.Lobbies.Current));
    }

    public TestGame Game { get; }
    public WorldController World => Game.World;
    public WorldSimulation Region => World.simulation;
    public MultiplayerController Match => World.Multiplayer ?? throw Unset.Link();
    public MultiplayerInteractor Own => Match.interactor;
    public OpponentWorldInfo Mirror => Match.opponentWorldInfo;

    /// <summary>Whether the puppet answers pings, is always in the same turn, and confirms the host's result.</summary>
    public bool KeepsUp
    {
        set => puppet.KeepsUp = value;
    }

    public static TestMatch Coop(LocalHub hub, bool isHost = true) => new TestMatch(hub, new(true), isHost).Begin();

    public static TestMatch Versus(LocalHub hub, bool isHost = true) => new TestMatch(hub, new(false), isHost).Begin();

    public TestMatch ShakeHands() =>
        Match.network.isHosting
            ? Hear("PlayerArrive", 1ul)
            : HearThat("bothPlayersLoaded", true).Hear("InitialDataFromHost");

    /// <summary>Plays until both headquarters are placed, and the match can end.</summary>
    public TestMatch Begin()
    {
        ShakeHands().Hear("ReceiveReceipt", ReceiptName.MinimapInitialise).HearThat("multiplayerHQPlaced", true);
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
    public TestMatch Hear(string method, params object[] values) =>
        Deliver(new(VantorPacket.Target.Player, method, values));

    /// <summary>Makes the other player send these calls back. It must have received exactly one of each.</summary>
    public void HearBack(params string[] methods)
    {
        foreach (string method in methods)
            Hear(method, [.. Assert.Single(Sent(method)).OfType<object>()]);
    }

    public TestMatch HearThat(string field, object value) => Deliver(VantorPacket.Property(default, field, value));

    /// <summary>
    /// The arguments of all calls with this name that the other player has received since the last time.
    /// </summary>
    public List<object?[]> Sent(string name)
    {
        Game.PlayFrames(3);
        var packets = puppet.Received.FindAll(packet => packet.receiverName == name);
        puppet.Received.RemoveAll(packets.Contains);
        return packets.ConvertAll<object?[]>(it => it.propertyValue is { } value ? [value] : it.methodParameters);
    }

    public TestMatch OtherLeaves()
    {
        puppet.Leave();
        Game.PlayFrames(5);
        return this;
    }

    /// <summary>The other player loses, but the connection dies before this game hears of it.</summary>
    public TestMatch OtherLosesUnheard()
    {
        puppet.ReportDefeat();
        Game.PlayFrames(5);
        return this;
    }

    public void Dispose() => Game.Dispose();

    TestMatch Deliver(VantorPacket packet)
    {
        puppet.Send(packet);
        Game.PlayFrames(6);
        return this;
    }

    sealed class Puppet(HubClient client, ulong player) : Component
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
