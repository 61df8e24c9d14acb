/*
 * Checks that a failed connection is explained by its actual cause, through the command line's
 * register verb and through a direct HubLink. Register runs the verb against an address and
 * returns what it wrote to the error stream, which the tests search for the expected reason.
 */
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Online.Tests;

public sealed class StoreVerbTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>
{
    [Fact]
    public void Publishing_reports_why_no_hub_can_be_reached()
    {
        string address = fixture.Hub.Address;
        Assert.Contains("Nothing answers", Register("127.0.0.1:1"));
        Assert.Contains("not a Tarsovin hub", Register($"{address}/elsewhere"));
        // The hub is reached over plain HTTP elsewhere in the test, so an https address fails
        // while the connection is being secured.
        Assert.Contains("No secure connection", Register($"https://{address}"));
    }

    [Fact]
    public async Task A_proxy_whose_hub_is_down_is_not_taken_for_another_server()
    {
        using var proxy = new TcpListener(IPAddress.Loopback, 0);
        proxy.Start();
        // Runs beside the test without being awaited. Its loop has no exit of its own and ends
        // when disposing of the listener makes the pending accept fail.
        _ = ReplyToAll();
        Assert.Contains("Nothing answers", Register($"{proxy.LocalEndpoint}"));

        // Starts as None so that the final check fails if OnEnded is never called.
        var outcome = HubFault.None;
        var link = new HubLink
        {
            Root = $"http://{proxy.LocalEndpoint}{HubAddress.RootPath}",
            Name = "Mira",
            OnSignedIn = (_, _) => { },
            OnCallback = (_, _) => { },
            OnEnded = fault => outcome = fault,
        };
        await link.Open();
        Assert.Equal(HubFault.NoAnswer, outcome);

        async Task ReplyToAll()
        {
            while (true)
            {
                using var line = await proxy.AcceptTcpClientAsync();
                await line.GetStream().ReadAtLeastAsync(new byte[4096], 1);
                await line.GetStream().WriteAsync("HTTP/1.1 502 Bad Gateway\r\nContent-Length: 0\r\n\r\n"u8.ToArray());
            }
        }
    }

    /// <summary>
    /// Console.Error belongs to the whole process, so it is swapped only for the call and then put
    /// back.
    /// </summary>
    static string Register(string hub)
    {
        var (usual, said) = (Console.Error, new StringWriter());
        Console.SetError(said);
        StoreVerbs.Register().Parse(["--email", "a@example.org", "--name", "Mira", "--hub", hub]).Invoke();
        Console.SetError(usual);
        return said.ToString();
    }
}
