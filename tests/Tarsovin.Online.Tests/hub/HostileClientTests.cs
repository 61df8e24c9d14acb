using System.Diagnostics;
using System.IO.Compression;
using System.Net;
using System.Net.Http;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Online.Tests;

// Inside the namespace, because the game also has a type named Task.
using System.Threading.Tasks;

/// <summary>
/// Hostile clients attack a real hub. In nearly all tests it has the normal rate limits, and two other players continue
/// their match meanwhile.
/// </summary>
public sealed class HostileClientTests(HostileClientTests.Fixture fixture) : IClassFixture<HostileClientTests.Fixture>
{
    static readonly TimeSpan AWhile = TimeSpan.FromSeconds(2);

    readonly LocalHub hub = fixture.Hub;

    [Fact]
    public async Task A_player_who_sends_too_many_packets_is_disconnected_and_a_slow_opponent_is_not()
    {
        await using var match = await MatchUnderWay.Begin(hub);
        await using var rude = await HostileClient.SignIn(hub.Root);
        await rude.Send(nameof(IHubCalls.CreateLobby), 1, false);
        ulong lobby = await rude.Lobby;
        var victim = new PacketPlayer(hub, "Victim") { OnCallback = (_, _) => Thread.Sleep(300) };
        await victim.Link.Open();
        await rude.Send(nameof(IHubCalls.InviteToLobby), victim.Id);
        await rude.Ask<PlayerName[]>(nameof(IHubCalls.ListInvitablePlayers));
        victim.Link.Send(calls => calls.JoinLobby(1, lobby));
        await victim.Lobby;

        var packets = Enumerable.Repeat(new byte[HubLimits.PacketBytes], 100).ToArray();
        await rude.Repeat(4 * HubBudget.MaxThrottling, nameof(IHubCalls.SendPackets), lobby, packets);

        Assert.True(rude.IsCutOff);
        Assert.InRange(victim.PacketsReceived, 100, long.MaxValue);
        victim.OnCallback = (_, _) => { };
        await victim.Link.Echo();
        Assert.False(victim.HasLostHub);
    }

    [Fact]
    public async Task A_partner_who_reads_very_slowly_does_not_delay_the_other_player_for_long()
    {
        // This hub has higher rate limits, so that the network buffers are soon full.
        using var own = new LocalHub();
        var left = new TaskCompletionSource();
        var player = new PacketPlayer(own)
        {
            OnCallback = (callback, arguments) =>
            {
                if (callback.Name == nameof(IHubCallbacks.MemberChanged) && arguments[^1] is MemberChange.Disconnected)
                    left.TrySetResult();
            },
        };
        await player.Link.Open();
        ulong lobby = await player.Host();
        using var partner = await RawLine.SignIn(own.Root);
        await partner.Say(nameof(IHubCalls.JoinLobby), $"1,{lobby}");
        await partner.Read();
        int[] frame = [.. Enumerable.Repeat(100, 50)];
        for (int i = 0; i < 10_000; i++)
            player.Send(frame);

        var time = Stopwatch.StartNew();
        for (; !left.Task.IsCompleted && time.Elapsed < HubLimits.Timeout; await Task.Delay(1000))
            await partner.Read();

        await player.Link.Echo().WaitAsync(AWhile);
        Assert.Equal((true, false), (left.Task.IsCompleted, player.HasLostHub));
        player.Link.Close();
    }

    [Fact]
    public async Task Invalid_messages_also_count_towards_the_rate_limit()
    {
        await using var match = await MatchUnderWay.Begin(hub);
        using var rude = await RawLine.SignIn(hub.Root);
        using var enough = new CancellationTokenSource(4 * HubBudget.MaxThrottling);
        string pings = string.Concat(Enumerable.Repeat("""{"type":6}""" + RawLine.End, 5000));

        await Assert.ThrowsAsync<WebSocketException>(async () =>
        {
            while (true)
                await rude.Write(pings, enough.Token);
        });
    }

    [Fact]
    public async Task Repeated_invitations_are_delivered_only_once()
    {
        await using var match = await MatchUnderWay.Begin(hub);
        int invitations = 0;
        var invited = new PacketPlayer(hub, "Invited")
        {
            OnCallback = (callback, _) => invitations += callback.Name == nameof(IHubCallbacks.Invited) ? 1 : 0,
        };
        await invited.Link.Open();
        await using var rude = await HostileClient.SignIn(hub.Root);
        await rude.Send(nameof(IHubCalls.CreateLobby), 1, false);

        await rude.Repeat(AWhile, nameof(IHubCalls.InviteToLobby), invited.Id);
        await invited.Link.Echo();

        Assert.Equal((1, false), (invitations, invited.HasLostHub));
    }

    [Fact]
    public async Task Players_who_never_read_their_replies_do_not_fill_the_hubs_memory()
    {
        await using var match = await MatchUnderWay.Begin(hub);
        var keys = Enumerable
            .Range(10, HubLimits.LobbyKeys)
            .ToDictionary(key => $"{key}", _ => new string('x', HubLimits.LobbyTextLength));
        List<HostileClient> hosts = [];
        for (int i = 0; i < 30; i++)
        {
            hosts.Add(await HostileClient.SignIn(hub.Root));
            await hosts[i].Send(nameof(IHubCalls.CreateLobby), 1, true);
            await hosts[i].Send(nameof(IHubCalls.SetLobbyData), await hosts[i].Lobby, keys);
        }

        await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => AskWithoutReading()));

        Assert.InRange(MemoryMb(), 0, 300);
        foreach (var host in hosts)
            await host.DisposeAsync();
    }

    [Fact]
    public async Task Many_connections_and_identities_can_delay_a_quick_match_only_once()
    {
        await using var match = await MatchUnderWay.Begin(hub);
        LobbyFilter[] nobodys = [new("gameMode", "chess", LobbyComparison.Equal)];
        var identity = new Identity(0, "");
        List<HostileClient> crowd = [];
        for (int i = 0; i < 15; i++)
        {
            crowd.Add(await HostileClient.SignIn(hub.Root, i % 2 == 0 ? null : identity));
            identity = crowd[i].Identity;
        }
        var answered = new TaskCompletionSource();
        var searcher = new PacketPlayer(hub, "Searcher")
        {
            OnCallback = (callback, _) =>
            {
                if (callback.Name == nameof(IHubCallbacks.LobbyListReceived))
                    answered.TrySetResult();
            },
        };
        await searcher.Link.Open();

        foreach (var rude in crowd)
            await rude.Send(nameof(IHubCalls.RequestLobbyList), 1, nobodys);
        searcher.Link.Send(calls => calls.RequestLobbyList(1, nobodys));

        await answered.Task.WaitAsync(TimeSpan.FromSeconds(8));
        foreach (var rude in crowd)
            await rude.DisposeAsync();
    }

    [Fact]
    public async Task A_banned_player_can_enter_no_lobby_and_store_nothing()
    {
        await using var match = await MatchUnderWay.Begin(hub);
        await using var banned = await HostileClient.SignIn(hub.Root);
        await using var host = await HostileClient.SignIn(hub.Root);
        await host.Send(nameof(IHubCalls.CreateLobby), 1, true);
        ulong lobby = await host.Lobby;
        await host.Send(nameof(IHubCalls.SetLobbyData), lobby, new Dictionary<string, string> { ["a"] = "b" });
        File.WriteAllText(Path.Combine(hub.DataFolder, "bans.txt"), $"{banned.Identity.Id} # rude");

        await banned.Send(nameof(IHubCalls.JoinLobby), 1, lobby);
        Assert.Equal(0UL, await banned.Lobby);
        await using var again = await HostileClient.SignIn(hub.Root, banned.Identity);
        await again.Send(nameof(IHubCalls.CreateLobby), 1, true);
        Assert.False(await Upload(again, new BoardScore("scores_khost", 9, [])));
        Assert.False(again.Lobby.IsCompleted);
        Assert.Null(await banned.Ask<SlotReceipt?>(nameof(IHubCalls.WriteSlot), new CloudSlot(0, [1, 2, 3])));
        await banned.Send(nameof(IHubCalls.StoreStats), new Dictionary<string, int> { ["versus_rank"] = 3000 });
        var stored = await banned.Ask<PlayerStats>(nameof(IHubCalls.RequestUserStats), banned.Identity.Id);
        Assert.Empty(stored.Statistics);
    }

    [Fact]
    public async Task Scores_are_accepted_only_for_past_weeks_and_with_partners_who_played()
    {
        await using var match = await MatchUnderWay.Begin(hub);
        await using var rude = await HostileClient.SignIn(hub.Root);
        int thisWeek = ChallengeWeeks.SeedAt(DateTime.UtcNow);
        string normal = Boards.Challenges[0];
        int Ago(int weeks) => thisWeek - ChallengeWeeks.SeedsPerWeek * weeks;
        Task<BoardPage> Read(Board board) => rude.Ask<BoardPage>(nameof(IHubCalls.DownloadScores), board, 1, 100);

        Assert.True(await Upload(rude, new BoardScore(normal, 5, [0, thisWeek])));
        foreach (int invented in new[] { thisWeek + 1, thisWeek + ChallengeWeeks.SeedsPerWeek, -100, 7 })
            Assert.False(await Upload(rude, new BoardScore(normal, 5, [0, invented])));
        for (int age = 1; age < 300; age += 100)
            await Upload(
                rude,
                [.. Enumerable.Range(age, 100).Select(weeks => new BoardScore(normal, 5, [0, Ago(weeks)]))]
            );
        Assert.Equal(1, (await Read(new(normal, thisWeek))).Total);
        // The hub keeps only a player's latest 100 challenges.
        Assert.Equal(0, (await Read(new(normal, Ago(weeks: 200)))).Total);

        string coop = Boards.Coop[0];
        await Upload(rude, new BoardScore(coop, 5, Boards.PartnerDetails(match.Players[0].Id)));
        Assert.Null(Assert.Single((await Read(new(coop))).Entries).Partner);
    }

    [Fact]
    public async Task Twelve_large_simultaneous_uploads_need_little_memory()
    {
        await using var match = await MatchUnderWay.Begin(hub);
        var noise = new byte[HubLimits.ArchiveBytes - (1 << 20)];
        new Random(1).NextBytes(noise);
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, bytes) in new[] { ("meta.json", "{}"u8.ToArray()), ("images/noise", noise) })
            {
                using var entry = archive.CreateEntry(name, CompressionLevel.NoCompression).Open();
                entry.Write(bytes);
            }

        using var web = new HttpClient();
        async Task<JsonNode> Post(string path, HttpContent body) =>
            JsonNode.Parse(await (await web.PostAsync(hub.Root + path, body)).Content.ReadAsStringAsync())
            ?? throw new IOException("An empty reply");
        async Task Publish(int number)
        {
            string form = $"email={number}@example.org&username=Author{number}&password=12345678";
            string sid = $"{(await Post("/register", new StringContent(form)))["sid"]}";
            string draft = $$"""{"scenarioMetaDataArray": [{"id": {{number}}, "title": "Noise"}]}""";
            await Post($"/scenarios?sid={sid}", new StringContent(draft));
            using var upload = new MultipartFormDataContent
            {
                { new ByteArrayContent(packed.GetBuffer(), 0, (int)packed.Length), "data", "data" },
            };
            var reply = await Post($"/scenarios?type=data&sid={sid}&steamId={number}", upload);
            Assert.Equal("", $"{reply["error"]}");
        }
        await Task.WhenAll(Enumerable.Range(1, 12).Select(Publish));

        Assert.InRange(MemoryMb(), 0, 300);
        Assert.Empty(Directory.GetFiles(hub.DataFolder, "*.tmp", SearchOption.AllDirectories));
    }

    [Theory]
    [InlineData(nameof(IHubCalls.UploadScores), "Too many scores")]
    [InlineData("NoSuchCall", "no such call")]
    public async Task Invalid_calls_have_a_rate_limit_and_cause_only_two_lines_in_the_log(string call, string complaint)
    {
        using var own = new LocalHub(rateLimitFactor: 1);
        await using (await MatchUnderWay.Begin(own))
        await using (var rude = await HostileClient.SignIn(own.Root))
            await rude.Repeat(AWhile, call, [null]);

        own.Process.StandardInput.Close();
        own.Process.WaitForExit();
        Assert.Matches($@"{complaint}.*\([0-9]{{2,3}} more times", own.Log.ReplaceLineEndings(" "));
        Assert.InRange(own.Log.Split('\n').Count(line => line.Contains("hub method")), 1, 2);
    }

    [Fact]
    public async Task Too_many_web_requests_are_rejected_before_they_need_many_resources()
    {
        using var own = new LocalHub(rateLimitFactor: 1);
        await using var match = await MatchUnderWay.Begin(own);
        using var web = new HttpClient();
        int refused = 0;

        await Parallel.ForAsync(
            0,
            2 * HubBudget.WebRequests.Burst,
            async (_, closing) =>
            {
                using var reply = await web.GetAsync($"{own.Root}/scenarios?search=a", closing);
                if (reply.StatusCode == HttpStatusCode.TooManyRequests)
                    Interlocked.Increment(ref refused);
            }
        );

        Assert.InRange(refused, 1, HubBudget.WebRequests.Burst);
    }

    static async Task<bool> Upload(HostileClient guest, params BoardScore[] scores) =>
        (await guest.Ask<Receipt>(nameof(IHubCalls.UploadScores), [scores])).Accepted;

    long MemoryMb()
    {
        hub.Process.Refresh();
        return hub.Process.PeakWorkingSet64 >> 20;
    }

    async Task AskWithoutReading()
    {
        using var line = await RawLine.SignIn(hub.Root);
        using var enough = new CancellationTokenSource(AWhile);
        try
        {
            while (true)
                await line.Say(nameof(IHubCalls.RequestLobbyList), "1,[]", times: 100, enough.Token);
        }
        catch (Exception fault) when (fault is OperationCanceledException or WebSocketException)
        {
            // The time is up, or the hub has closed the connection.
        }
    }

    /// <summary>Unlike the framework's client, this one receives data only when told to.</summary>
    sealed class RawLine : IDisposable
    {
        public const char End = '\u001e';

        readonly ClientWebSocket line = new();
        readonly byte[] buffer = new byte[4096];

        public static async Task<RawLine> SignIn(string root)
        {
            var player = new RawLine();
            var address = new UriBuilder(root + HubAddress.ConnectionPath) { Scheme = "ws" }.Uri;
            await player.line.ConnectAsync(address, default);
            await player.Write("""{"protocol":"json","version":1}""" + End, default);
            await player.Say(nameof(IHubCalls.SignIn), "null,\"Deaf\"");
            return player;
        }

        public Task Say(string call, string arguments, int times = 1, CancellationToken enough = default)
        {
            string text = $$"""{"type":1,"target":"{{call}}","arguments":[{{arguments}}]}""" + End;
            return Write(string.Concat(Enumerable.Repeat(text, times)), enough);
        }

        public Task Read() => line.ReceiveAsync(buffer, default);

        public void Dispose() => line.Dispose();

        public Task Write(string text, CancellationToken enough) =>
            line.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, enough);
    }

    public sealed class Fixture : IDisposable
    {
        public LocalHub Hub { get; } = new(rateLimitFactor: 1);

        public void Dispose() => Hub.Dispose();
    }

    /// <summary>
    /// Two players at four times the normal speed. At the end, the test fails if they noticed a problem.
    /// </summary>
    sealed class MatchUnderWay : IAsyncDisposable
    {
        const int FramesASecond = 15;

        /// <summary>
        /// After five seconds without a message, the game reports that the other player does not respond.
        /// </summary>
        static readonly TimeSpan MaxWait = TimeSpan.FromSeconds(2);

        static readonly int[] frame = [.. Enumerable.Repeat(140, 50)];

        readonly CancellationTokenSource ending = new();
        readonly Task playing;

        MatchUnderWay(PacketPlayer[] players)
        {
            Players = players;
            playing = Task.Run(Play);
        }

        public PacketPlayer[] Players { get; }

        public static async Task<MatchUnderWay> Begin(LocalHub hub) => new(await PacketPlayer.CreatePair(hub));

        public async ValueTask DisposeAsync()
        {
            await ending.CancelAsync();
            await playing;
            // The second round makes sure that each player has received what the other one sent last.
            foreach (var player in Players.Concat(Players))
                await player.Link.Echo();
            foreach (var (player, other) in Players.Zip(Players.Reverse()))
            {
                Assert.False(player.HasLostHub || player.ReceivedOutOfOrder);
                Assert.Equal(other.PacketsSent, player.PacketsReceived);
                Assert.InRange(player.RelayMs.Max(), 0, MaxWait.TotalMilliseconds);
                player.Link.Close();
            }
        }

        async Task Play()
        {
            while (!ending.IsCancellationRequested)
            {
                foreach (var player in Players)
                    player.Send(frame);
                await Task.Delay(1000 / FramesASecond);
            }
        }
    }
}
