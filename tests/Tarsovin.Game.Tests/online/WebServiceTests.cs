/*
 * Runs the game's web requests against a loopback TCP server and checks what callers hear after
 * good, failed and broken replies. Serve starts the listener, points an environment variable at it
 * and answers from a background task, which queues the path of each request. Meanwhile the test
 * thread steps the game through Await or PlayFrames, because the requests run as coroutines. Serve
 * has to come before the code that looks up the address, and Dispose clears both variables because
 * they belong to the whole process.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.Tasks;
using WebRequest = com.vantorstudios.foundation.WebRequest;

namespace Tarsovin.Game.Tests;

public sealed class WebServiceTests : IDisposable
{
    readonly TestGame game = TestGame.Boot();
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly ConcurrentQueue<string> requests = [];

    public void Dispose()
    {
        Environment.SetEnvironmentVariable("TARSOVIN_SERVER_URL", null);
        Environment.SetEnvironmentVariable("TARSOVIN_TELEMETRY_URL", null);
        server.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// The type in a JSON reply counts even with status 500. A 200 without a body is "network", a
    /// body that yields no response object is "exception", and a refusal without a type is
    /// "unknown".
    /// </summary>
    [Theory]
    [InlineData(200, """{"ok":true,"surplus":1}""", null)]
    [InlineData(200, "", "network")]
    [InlineData(500, """{"ok":false,"error":"Full","type":"store"}""", "store")]
    [InlineData(404, "<html>", "exception")]
    [InlineData(200, "null", "exception")]
    [InlineData(200, """{"ok":false}""", "unknown")]
    public void Every_reply_is_passed_to_the_caller_with_the_type_of_its_error(int status, string body, string? type)
    {
        var request = VantorServer.CreatePostRequest(Serve("SERVER_URL", status, body), new SeedMessage());
        Coroutines.Start(request.Send());
        // With a status other than 200 the wait also lasts until Error is set, so that
        // HandleResponse does not get a half-finished request.
        Await(() => request.Status != 0 && (status == 200 || request.Error != null));
        VantorServer.Response? heard = null;

        VantorServer.HandleResponse<VantorServer.Response>(request, reply => heard = reply);

        // If the callback never ran, heard?.ok is null, which equals neither true nor false, so a
        // swallowed reply fails here too.
        Assert.Equal((type == null, type), (heard?.ok, heard?.type));
    }

    [Theory]
    [InlineData(200, """{"ban":"true"}""", "True")]
    [InlineData(200, """{"ban":"True"}""", "False")]
    [InlineData(200, "<html>", "The reply could not be read.")]
    [InlineData(503, "{}", "HTTP 503 X")]
    public void A_ban_check_is_always_answered_once(int status, string body, string answer)
    {
        Serve("SERVER_URL", status, body);
        // Both callbacks write to this list, so a second answer from either of them would show.
        List<string> heard = [];

        Coroutines.Start(BanListRequestHandler.GetBanStatus(7, banned => heard.Add($"{banned}"), heard.Add));
        game.PlayFrames(5);

        Assert.Equal([answer], heard);
    }

    [Fact]
    public void A_message_is_downloaded_once_for_all_listeners()
    {
        Serve("SERVER_URL", 200, "12\n");
        List<int> heard = [];
        DownloadGamesInProgress.SubscribeSuccessCallback(message => heard.Add(message.numGames));
        // The negated number tells the listeners apart: each must be called once, in the order of
        // subscription.
        DownloadGamesInProgress.SubscribeSuccessCallback(message => heard.Add(-message.numGames));

        DownloadGamesInProgress.sharedInstance.BeginDownload();
        DownloadGamesInProgress.sharedInstance.BeginDownload();
        Await(() => heard.Count > 0);

        Assert.Equal([12, -12], heard);
        Assert.Equal("/tarsovin/mpstats/activegames", Assert.Single(requests));
    }

    [Fact]
    public void Without_an_address_a_download_fails_at_once_and_quietly()
    {
        bool failed = false;
        DownloadGamesInProgress.SubscribeFailCallback(_ => failed = true);

        DownloadGamesInProgress.sharedInstance.BeginDownload(minimumDelaySeconds: 5);
        game.PlayFrames(5);

        Assert.True(failed);
    }

    [Fact]
    public void An_analytics_request_is_sent_only_to_a_configured_server_and_its_text_cannot_add_parameters()
    {
        // No address is set yet, so this event has to be dropped. If it were kept and sent later,
        // its path could appear in the queue beside the expected one.
        Analytics.Kibana("unheard");
        game.PlayFrames(2);
        Serve("TELEMETRY_URL", 200, "");

        Analytics.Kibana("gamewon", ["a b", "c&d=e"], [7]);
        Await(() => !requests.IsEmpty);

        // Separates the parameters from the checksum, which covers the parameters alone and not
        // the path.
        var hit = Assert.Single(requests)["/1/peace?".Length..].Split("&cs=");
        Assert.StartsWith("e=gamewon&ed=0&uid=", hit[0]);
        Assert.EndsWith("&d1=a%20b&d2=c%26d%3de&f1=7", hit[0], StringComparison.OrdinalIgnoreCase);
        Assert.Equal($"{Utils.QuickChecksum(hit[0])}", hit[1]);
    }

    [Fact]
    public void A_reply_that_stops_halfway_fails()
    {
        server.Start();
        Task.Run(async () =>
        {
            using var client = await server.AcceptTcpClientAsync();
            // Promises 20 bytes, sends 4 and keeps the connection open, so it is the limit of 0.1
            // seconds on silence that ends the request.
            await client.GetStream().WriteAsync("HTTP/1.1 200 X\r\nContent-Length: 20\r\n\r\nhalf"u8.ToArray());
            await client.GetStream().CopyToAsync(Stream.Null);
        });
        var request = new WebRequest($"http://{server.LocalEndpoint}") { MaxSilence = TimeSpan.FromSeconds(0.1) };

        Coroutines.Start(request.Send());
        Await(() => request.Error != null);

        Assert.True(request.IsNetworkError);
        Assert.Empty(request.Bytes);
    }

    void Await(Func<bool> condition) => Assert.True(game.Host.StepUntil(condition));

    string Serve(string setting, int status, string body)
    {
        server.Start();
        string address = $"http://{server.LocalEndpoint}";
        Environment.SetEnvironmentVariable("TARSOVIN_" + setting, address);
        Task.Run(async () =>
        {
            while (true)
            {
                using var client = await server.AcceptTcpClientAsync();
                var request = new byte[8192];
                int length = await client.GetStream().ReadAsync(request);
                // The path is the second word of a request line such as "GET /path HTTP/1.1".
                requests.Enqueue(Encoding.UTF8.GetString(request, 0, length).Split(' ')[1]);
                // Content-Length is counted in characters here, which equals the bytes only as
                // long as the bodies are ASCII.
                await client
                    .GetStream()
                    .WriteAsync(
                        Encoding.UTF8.GetBytes(
                            $"HTTP/1.1 {status} X\r\nConnection: close\r\nContent-Length: {body.Length}\r\n\r\n{body}"
                        )
                    );
                // Holds the connection until the client closes it; only then is the next client
                // accepted.
                await client.GetStream().CopyToAsync(Stream.Null);
            }
        });
        return address;
    }
}
