/*
 * Puts the hub under conditions that ordinary play seldom causes: malformed uploads, killed or
 * frozen processes, lost connections, occupied folders and ports, and repeated password guesses.
 * Tests share the fixture's hub, or start their own LocalHub where they need other limits or have
 * to freeze or stop it. Web requests mostly go through Send, which steps the game until there is
 * an answer, and Reply, which parses it. Tests of matches and searches drive PacketPlayer and
 * HubLink directly and await their tasks. A test that kills the shared hub has to restart it for
 * the next one.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Http;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Online.Tests;

public sealed class HubRobustnessTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>, IDisposable
{
    /// <summary>
    /// The entry that an archive needs at its top level: the same name inside a folder is refused
    /// as not readable.
    /// </summary>
    const string Meta = "meta.json";

    readonly LocalHub hub = fixture.Hub;
    readonly TestGame game = TestGame.Boot();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_invalid_request_is_rejected_with_a_reason_and_no_secret_is_logged_or_stored()
    {
        const string Password = "correct-horse";
        var author = new Publisher(hub.Root);
        author.Register("a@example.org", "Author", Password);
        author.LogIn("a@example.org", Password);
        hub.SignIn("Mira");
        string store = $"{hub.Root}/scenarios?sid={author.User.sessionId}";
        // Uploads go to scenario 7, whose metadata is posted below, so the bad ones are refused
        // for their bytes and not for an unknown scenario.
        WebRequest Upload(byte[] bytes, string type = "data") =>
            WebRequest.PostFile($"{store}&type={type}&steamId=7", "data", bytes);
        Assert.True(Reply(VantorUGC.CreateScenariosPostRequest(store, new() { id = 7, title = "Mine" })).ok);

        (WebRequest request, string says)[] bad =
        [
            (WebRequest.Post(store, "{\"scenarioMetaDataArray\": [{"), "could not be read"),
            (WebRequest.Post(store, "{\"scenarioMetaDataArray\": [null]}"), "one scenario"),
            (WebRequest.Post($"{hub.Root}/challenge/start", "<xml>"), "could not be read"),
            (VantorUGC.CreateScenariosPostRequest(store, new() { id = 8, title = new('x', 101) }), "title"),
            (VantorUGC.CreateScenariosPostRequest(store + "0", new() { id = 8, title = "Theirs" }), "session"),
            (WebRequest.Delete($"{hub.Root}/scenarios?steamId=7"), "session"),
            (Upload(new byte[HubLimits.ArchiveBytes + 9000]), "Too Large"),
            (Upload(new byte[HubLimits.IconBytes + 1], "icon"), "Too Large"),
            (Upload([1, 2, 3]), "zip archive"),
            (Upload(Archives.Of((Meta, 2), ("a", 40_000_000), ("b", 40_000_000))), "too large"),
            (Upload(Archives.Of([(Meta, 2), .. Enumerable.Range(0, 1000).Select(i => ($"{i}", 0L))])), "entries"),
            (Upload(Archives.Of((Meta, 2), ("images/../../x", 2))), "not safe"),
            (Upload(Archives.Of((Meta, 2), ("..\\x", 2))), "not safe"),
            (Upload(Archives.Of((Meta, 2), ("/etc/x", 2))), "not safe"),
            (Upload(Archives.Of((Meta, 2), ("images/con.png", 2))), "not safe"),
            (Upload(Archives.Of((Meta, 2), ("A", 2), ("a/b", 2))), "file and a folder"),
            (Upload(Archives.Of((Meta, 1))), "no readable"),
            (Upload(Archives.Of(("scenario/" + Meta, 2))), "no readable"),
            (new($"{hub.Root}/scenarios?count=many"), "Bad Request"),
            (WebRequest.Post($"{hub.Root}/push/register"), "Not Found"),
        ];
        // Each text is a fragment of the expected error. Two entries of 40,000,000 bytes exceed
        // the unpacked size, and 1,000 empty ones plus the metadata make 1,001 entries. "A" and
        // "a/b" collide because a file and a folder would differ only in case.
        Assert.All(bad, it => Assert.Contains(it.says, Reply(it.request).error));

        // The metadata of scenario 7 was accepted, yet it is not listed until a valid archive has
        // followed: the total goes from 0 to 1.
        Assert.Contains("\"totalResults\":0", Send(new($"{hub.Root}/scenarios?count=5")).Text);
        Assert.True(Reply(Upload(Archives.Of((Meta, 2)))).ok);
        Assert.Contains("\"totalResults\":1", Send(new($"{hub.Root}/scenarios?count=5")).Text);

        // The hub is down while its files are read, so nothing changes during the search. Latin1
        // turns each byte into one character, which lets plain text be found in binary files too.
        hub.Kill();
        string written =
            hub.Log
            + string.Concat(Directory.GetFiles(hub.DataFolder).Select(file => File.ReadAllText(file, Encoding.Latin1)));
        hub.Restart();
        // Proves that the search finds stored text at all; without it, the checks for absent
        // secrets could pass on an empty string.
        Assert.Contains("a@example.org", written);
        Assert.All(
            [Password, author.User.sessionId ?? "", SteamManager.Profile.Identities.Single().Value.Token],
            secret => Assert.DoesNotContain(secret, written)
        );
    }

    [Fact]
    public void A_folder_or_port_that_is_already_in_use_is_named_in_the_error()
    {
        // Serves twice: as a remnant that the restart at the end must delete, and as a file in the
        // place where the second case needs a parent folder.
        string leftover = Path.Combine(hub.DataFolder, "scenarios", "killed.tmp");
        File.WriteAllText(leftover, "half an upload");
        string nowhere = Path.Combine(leftover, "hub");
        string unused = Path.Combine(Application.DataFolder, "hub");
        // Port 0 lets the system pick a free port, so the first two cases can fail only because of
        // the folder. The third has a usable folder and an occupied address.
        foreach (
            var (address, folder, reason) in new[]
            {
                ("127.0.0.1:0", hub.DataFolder, $"A hub is using {hub.DataFolder}"),
                ("127.0.0.1:0", nowhere, nowhere),
                (hub.Address, unused, $"{hub.Address}: address already in use"),
            }
        )
        {
            string program = Path.Combine(AppContext.BaseDirectory, "Tarsovin.Hub.dll");
            var start = new ProcessStartInfo("dotnet", [program, $"--urls=http://{address}", $"--data-dir={folder}"])
            {
                RedirectStandardError = true,
            };
            using var second = Process.Start(start) ?? throw new IOException("It did not start.");
            // Reading to the end returns once the process has closed its error stream, so a long
            // message cannot block it on a full pipe before the wait below.
            Assert.Contains(reason, second.StandardError.ReadToEnd());
            second.WaitForExit();
            Assert.Equal(1, second.ExitCode);
        }

        // The hub that found its address in use must not have created its data folder.
        Assert.False(Directory.Exists(unused));
        hub.Restart();
        Assert.False(File.Exists(leftover));
    }

    [Fact]
    public async Task A_connection_without_signing_in_cannot_do_anything()
    {
        // A plain SignalR client leaves out the signing in that the game's own link performs.
        await using var stranger = new HubConnectionBuilder()
            .WithUrl(hub.Root + HubAddress.ConnectionPath)
            .AddMessagePackProtocol()
            .Build();
        await stranger.StartAsync();
        // Greeting works without an identity. It shows that the connection is sound, so the
        // exception below comes from the call being refused.
        await stranger.InvokeAsync<HubGreeting>(nameof(IHubCalls.Greet));

        await Assert.ThrowsAnyAsync<Exception>(() =>
            stranger.InvokeAsync<BoardPage>(nameof(IHubCalls.DownloadScores), new Board(Boards.Versus), 1, 9)
        );
    }

    [Fact]
    public async Task Nobody_waits_for_the_lobby_of_a_player_who_has_cancelled_the_search_or_left()
    {
        // The hold of 60 seconds is twice the wait of 30 below, so an answer in time cannot come
        // from the hold running out.
        using var own = new LocalHub(searchHoldSeconds: 60);
        using var answered = new SemaphoreSlim(0);
        PacketPlayer[] players = [new(own), new(own), new(own), new(own)];
        var (first, cancelling, leaving, last) = (players[0], players[1], players[2], players[3]);
        // Only the last player's lists are counted, since that player searches behind the three
        // others.
        last.OnCallback = (callback, _) =>
        {
            if (callback.Name == nameof(IHubCallbacks.LobbyListReceived))
                answered.Release();
        };
        foreach (var player in players)
        {
            await player.Link.Open();
            player.Link.Send(calls => calls.RequestLobbyList(1, Array.Empty<LobbyFilter>()));
            // The echo is a round trip after the request, so the hub has received this search
            // before the next player begins. That fixes the order of the four.
            await player.Link.Echo();
        }
        Assert.Equal(0, answered.CurrentCount);

        cancelling.Link.Send(calls => calls.LeaveLobby());
        await cancelling.Link.Echo();
        leaving.Link.Close();
        // The first player goes after the other two, one of whom cancelled and one of whom closed
        // the link. Now nobody is left for the last one to wait for.
        first.Link.Send(calls => calls.LeaveLobby());

        Assert.True(await answered.WaitAsync(TimeSpan.FromSeconds(30)));
        foreach (var player in players)
            player.Link.Close();
    }

    [Fact]
    public void A_hub_that_is_killed_during_writes_keeps_all_data_that_it_has_confirmed()
    {
        // The highest confirmed score for each writer, by link name. The names must differ, as
        // they are also used to find the writers' entries on the board.
        ConcurrentDictionary<string, int> acknowledged = [];
        var writers = Enumerable
            .Range(0, 4)
            .Select(number =>
            {
                var link = new HubLink
                {
                    Root = hub.Root,
                    Name = $"Writer {number}",
                    OnCallback = (_, _) => { },
                };
                link.Open();
                Task last = Task.CompletedTask;
                // The uploads are queued without waiting for each other, so that the hub is busy
                // when it goes down. A null receipt means no confirmation and keeps the previous
                // score.
                foreach (int score in Enumerable.Range(1, 20_000))
                    last = link.Ask(
                        calls => calls.UploadScores([new("scores_opium", score, [])]),
                        receipt =>
                            acknowledged[link.Name] =
                                receipt == null ? acknowledged.GetValueOrDefault(link.Name) : score
                    );
                return last;
            })
            .ToArray();
        // Each of the four writers needs a confirmed score of at least 20 before the restart, so
        // that there is something to lose.
        Assert.True(
            SpinWait.SpinUntil(() => acknowledged.Values.Count(score => score >= 20) == 4, TimeSpan.FromMinutes(2))
        );

        hub.Restart();
        // The remaining questions must be answered too, with null if the link is lost, because
        // only then do the confirmed scores stop changing.
        Assert.True(SpinWait.SpinUntil(() => writers.All(writer => writer.IsCompleted), TimeSpan.FromMinutes(2)));

        BoardEntry[] kept = [];
        hub.SignIn("Mira").DownloadScores(new("scores_opium"), 1, 10, page => kept = page?.Entries ?? []);
        game.PlayFrames(3);
        Assert.Equal(4, kept.Length);
        // If 57 was the last confirmed score, 57 or 58 may be stored: the hub can save 58 and go
        // down before confirming it. With 56, confirmed data would be lost.
        Assert.All(kept, entry => Assert.InRange(entry.Score - acknowledged[entry.Player.Name], 0, 1));
    }

    [Fact]
    public async Task A_hub_stops_at_once_even_if_games_connect_meanwhile()
    {
        using var stopping = new LocalHub();
        var games = Enumerable.Range(0, 4).Select(_ => Task.Run(KeepConnecting)).ToArray();
        // Waits until a game has signed in, so that the hub is stopped under load and not while
        // idle.
        Assert.True(SpinWait.SpinUntil(() => stopping.Log.Contains("is new here"), TimeSpan.FromMinutes(1)));

        // Closing its standard input is what tells the hub to stop.
        stopping.Process.StandardInput.Close();
        Assert.True(stopping.Process.WaitForExit(TimeSpan.FromSeconds(15)));
        await Task.WhenAll(games);

        async Task KeepConnecting()
        {
            // The links are not closed here, so the stopping hub faces open connections as well as
            // new ones. The loop ends with the process.
            while (!stopping.Process.HasExited)
                await new HubLink
                {
                    Root = stopping.Root,
                    Name = "Mira",
                    OnCallback = (_, _) => { },
                }.Open();
        }
    }

    [Fact]
    public async Task Whoever_leaves_a_match_loses_it_unless_the_hub_has_just_stood_still_for_long()
    {
        if (OperatingSystem.IsWindows())
            return;
        // Each case has its own hub because the whole process is frozen. Between 20 and 28 seconds
        // of standstill, the verdict changes from a lost match to a failure of the hub.
        await Task.WhenAll(Leave(secondsAfter: 20, hubFailed: false), Leave(secondsAfter: 28, hubFailed: true));

        static async Task Leave(int secondsAfter, bool hubFailed)
        {
            using var own = new LocalHub();
            var players = await PacketPlayer.CreatePair(own);
            // STOP suspends the process without ending it and CONT lets it go on, so to the hub
            // the time in between has simply vanished.
            Process.Start("kill", ["-STOP", $"{own.Process.Id}"]).WaitForExit();
            await Task.Delay(TimeSpan.FromSeconds(secondsAfter));
            Process.Start("kill", ["-CONT", $"{own.Process.Id}"]).WaitForExit();

            players[0].Link.Close();

            var end = await PacketPlayer.AwaitEnd(own, players[0].Lobby.Result);
            // The seconds stand on both sides so that a failure shows which case it was.
            Assert.Equal((secondsAfter, hubFailed), (secondsAfter, end.HubFailed));
            players[1].Link.Close();
        }
    }

    /// <summary>
    /// The digit in a step is the player's index, and a null loser means that both are told that
    /// the hub failed. Without "wait", the second loss comes before the first is judged; with it,
    /// player 0 has already lost.
    /// </summary>
    [Fact]
    public async Task Nobody_loses_a_match_if_both_connections_are_lost_at_once_but_a_reported_defeat_stands()
    {
        (string story, int? loser)[] cases =
        [
            ("lose0 lose1", null),
            ("lose0 wait lose1", 0),
            ("lose0 leave1", 0),
            ("leave0 lose1", 0),
            ("report0 lose0 lose1", 0),
            ("report1 lose0 lose1", 1),
        ];
        // Six stories, each with the host as player 0 and as player 1, make twelve matches at the
        // same time. The outcome must not depend on who hosts.
        await Task.WhenAll(cases.SelectMany(it => new[] { Play(it, hostIsFirst: true), Play(it, hostIsFirst: false) }));

        async Task Play((string story, int? loser) expected, bool hostIsFirst)
        {
            var players = await PacketPlayer.CreatePair(hub);
            if (!hostIsFirst)
                Array.Reverse(players);
            ulong lobby = players[0].Lobby.Result;
            // The second connections are opened beforehand with the same identities, so that a
            // player can ask right after losing the first one.
            var newLinks = players.Select(ConnectAgain).ToArray();
            await Task.WhenAll(newLinks.Select(link => link.Open()));
            var isAlone = new TaskCompletionSource();
            // Player 1 sees player 0 go. In each story player 0 goes first, so this task is
            // already complete when player 1's own link is closed.
            players[1].OnCallback = (_, arguments) =>
            {
                if (arguments[^1] is MemberChange.Left or MemberChange.Disconnected)
                    isAlone.TrySetResult();
            };

            var ends = new LobbyEnd?[2];
            List<Task> answers = [];
            foreach (string step in expected.story.Split(' '))
            {
                if (step == "wait")
                {
                    // An answer arrives only after the end is stored, so the next loss is certain
                    // to come after the verdict.
                    await Task.WhenAll(answers);
                    continue;
                }
                // Subtracting '0' turns the last character into an index: "report1" gives 1.
                int who = step[^1] - '0';
                var link = players[who].Link;
                if (step.StartsWith("report"))
                    link.Send(calls => calls.ReportDefeat(lobby));
                else if (step.StartsWith("leave"))
                    link.Send(calls => calls.LeaveLobby());
                // Makes sure that the hub has received the report or the leaving before the link
                // is cut, as closing at once could discard it.
                await link.Echo();
                if (step.StartsWith("report"))
                    continue;
                link.Close(atOnce: true);
                await isAlone.Task;
                // The first player asks before the hub has lost the second one.
                answers.Add(AskWhatEnded(who));
            }
            await Task.WhenAll(answers);

            // Both views must agree: if player 0 lost, only player 1 is told that the other lost
            // first. Contradictory answers become -1, which no story expects.
            int? loser = ends switch
            {
                [{ HubFailed: true }, { HubFailed: true }] => null,
                [{ HubFailed: false, OtherLostFirst: false }, { HubFailed: false, OtherLostFirst: true }] => 0,
                [{ HubFailed: false, OtherLostFirst: true }, { HubFailed: false, OtherLostFirst: false }] => 1,
                _ => -1,
            };
            Assert.Equal((expected, hostIsFirst), ((expected.story, loser), hostIsFirst));
            Array.ForEach(newLinks, link => link.Close());

            // There is no answer until the hub has stored the end.
            async Task AskWhatEnded(int who)
            {
                // A null answer leaves the entry empty, and the question is asked again.
                while (ends[who] == null)
                    await newLinks[who].Ask(calls => calls.AskWhatEnded(lobby), end => ends[who] = end);
            }
        }

        HubLink ConnectAgain(PacketPlayer player) =>
            new()
            {
                Root = hub.Root,
                Name = "Packets",
                FindIdentity = _ => player.Identity,
                OnCallback = (_, _) => { },
            };
    }

    [Fact]
    public async Task The_first_answer_tells_a_disconnected_player_how_the_match_ended_and_old_matches_need_no_wait()
    {
        const int Questions = 10;
        var players = await PacketPlayer.CreatePair(hub);
        var isAlone = new TaskCompletionSource();
        players[1].OnCallback = (_, arguments) =>
        {
            if (arguments[^1] is MemberChange.Disconnected)
                isAlone.TrySetResult();
        };
        players[0].Link.Close(atOnce: true);
        // The hub must have noticed the loss before the question, as this test is about the answer
        // after that.
        await isAlone.Task;

        LobbyEnd? end = null;
        // Asked once and without a loop, so the very first answer has to contain the result.
        await Ask();
        Assert.Equal(new LobbyEnd(HubFailed: false, OtherLostFirst: true), end);

        long began = Stopwatch.GetTimestamp();
        for (int i = 0; i < Questions; i++)
            await Ask();
        // Ten questions in at most ten seconds leave one second each on average, which a
        // noticeable wait for each answer would exceed.
        Assert.InRange(Stopwatch.GetElapsedTime(began).TotalSeconds, 0, Questions);
        players[1].Link.Close();

        Task Ask() => players[1].Link.Ask(calls => calls.AskWhatEnded(players[1].Lobby.Result), it => end = it);
    }

    [Fact]
    public void Too_many_login_attempts_from_one_address_are_rejected()
    {
        using var strict = new LocalHub(attemptsPerMinute: 1);
        var guesser = new Publisher(strict.Root);

        // The limit is per minute. A new minute can begin between two of the attempts, but not more than once.
        var answers = Enumerable
            .Range(0, 5)
            .Select(_ => guesser.LogIn("a@example.org", "guess").GetLocalisedError())
            .ToList();

        // The first attempt is still within the limit, so it is judged by its password.
        Assert.Contains("wrong", answers[0]);
        // Five attempts fall into at most two minutes with one allowed in each, so at least three
        // are refused. Which ones depends on when the minute changes.
        Assert.Contains(answers, answer => answer?.Contains("too many attempts") == true);
    }

    [Fact]
    public async Task Wrong_passwords_are_counted_for_each_IPv4_address_and_IPv6_network()
    {
        using var strict = new LocalHub(attemptsPerMinute: 1);
        using var web = new HttpClient();
        foreach (
            var (address, isRefused) in new[]
            {
                ("2001:db8::1", false),
                ("2001:db8::ffff:1", true),
                ("2001:db8:0:1::1", false),
                ("192.0.2.1", false),
                ("::ffff:192.0.2.1", true),
                ("::ffff:192.0.2.2", false),
            }
        )
        {
            // The header lets requests from one machine count as coming from different addresses.
            using var guess = new HttpRequestMessage(HttpMethod.Post, $"{strict.Root}/login")
            {
                Headers = { { "X-Forwarded-For", address } },
                Content = new StringContent("email=a&password=guess"),
            };
            using var answer = await web.SendAsync(guess);
            // 429 is the HTTP status for too many requests.
            Assert.Equal((address, isRefused), (address, (int)answer.StatusCode == 429));
        }
    }

    [Fact]
    public void A_hub_that_is_told_to_stop_while_it_tests_its_addresses_stops()
    {
        if (OperatingSystem.IsWindows())
            return;
        // The test takes a while with so many addresses. When the first answers, it has begun.
        const int First = HubAddress.DefaultPort + 1;
        // The known port comes first so that Answers can tell when the test of addresses has
        // begun. The 500 others use port 0 and cannot collide.
        string urls = string.Join(
            ';',
            Enumerable.Repeat("http://127.0.0.1:0", 500).Prepend($"http://127.0.0.1:{First}")
        );
        string program = Path.Combine(AppContext.BaseDirectory, "Tarsovin.Hub.dll");
        string folder = Path.Combine(Application.DataFolder, "hub");
        using var starting = Process.Start("dotnet", [program, $"--urls={urls}", $"--data-dir={folder}"]);
        Assert.True(SpinWait.SpinUntil(Answers, TimeSpan.FromMinutes(1)));

        Process.Start("kill", [$"{starting.Id}"]).WaitForExit();

        // The result is kept until after Kill, so that a hub that did not stop is not left running
        // when the assertion fails.
        bool hasStopped = starting.WaitForExit(TimeSpan.FromSeconds(15));
        starting.Kill();
        Assert.True(hasStopped);

        // A refused connection only means that the hub is not listening yet, so SpinUntil tries
        // again.
        bool Answers()
        {
            using var line = new TcpClient();
            try
            {
                line.Connect("127.0.0.1", First);
                return true;
            }
            catch (SocketException)
            {
                return false;
            }
        }
    }

    [Fact]
    public void The_ban_list_and_the_number_of_matches_are_updated_by_the_hub()
    {
        // Covers both kinds of line ending, a remark after the number and the largest possible id.
        File.WriteAllText(Path.Combine(hub.DataFolder, "bans.txt"), $"17\r\n{ulong.MaxValue} # cheats\n");
        hub.SignIn("Mira");
        List<string> answers = [];
        foreach (ulong id in new[] { 17UL, 1UL, ulong.MaxValue })
        {
            // Errors go into the same list as the verdicts, so a failed request shows up in the
            // comparison. Id 1 is not on the list and must give False.
            Coroutines.Start(BanListRequestHandler.GetBanStatus(id, banned => answers.Add($"{banned}"), answers.Add));
            game.PlayFrames(3);
        }
        Assert.Equal(["True", "False", "True"], answers);

        var host = ScriptedPeer.Create(hub, "Host").Host(isPublic: true);
        var guest = ScriptedPeer.Create(hub, "Guest").Join(host.Lobbies.Current);
        string Count() => Send(new($"{hub.Root}/mpstats/activegames")).Text;
        // Reports that the hub ignores are answered without an error too, so only Count shows
        // whether one had an effect.
        void Report(string what, ulong match, ulong client) =>
            Assert.Null(
                Send(WebRequest.Post($"{hub.Root}/mpstats/{what}?gameID={match}&clientID={client}&wait=0")).Error
            );

        // Neither counts: match 1 is not the host's lobby, and the guest does not host the other
        // one.
        Report("gamestart", 1, host.Id);
        Report("gamestart", host.Lobbies.Current, guest.Id);
        Assert.Equal("0", Count());
        Report("gamestart", host.Lobbies.Current, host.Id);
        Report("ping", host.Lobbies.Current, host.Id);
        // Client 5 is not the host, so the match goes on and is still counted until the host
        // itself reports the finish.
        Report("finish", host.Lobbies.Current, 5);
        Assert.Equal("1", Count());
        Report("finish", host.Lobbies.Current, host.Id);
        Assert.Equal("0", Count());
    }

    /// <summary>
    /// The request runs as a coroutine and advances only while the game is stepped. It must have a
    /// status or an error within one second, or the test fails here.
    /// </summary>
    WebRequest Send(WebRequest request)
    {
        Coroutines.Start(request.Send());
        Assert.True(game.Host.StepUntil(() => request.Status != 0 || request.Error != null, 1));
        return request;
    }

    /// <summary>
    /// The error callback does nothing because callers read the error from the returned response.
    /// </summary>
    VantorServer.Response Reply(WebRequest request) =>
        VantorServer.HandleResponse<VantorServer.Response>(Send(request), _ => { });
}
