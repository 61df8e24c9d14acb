using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Tarsovin.Hub;

static class Program
{
    static async Task<int> Main(string[] args)
    {
        if (args is ["--help" or "-h"])
        {
            Console.WriteLine(HubSettings.Usage);
            return 0;
        }
        try
        {
            await using var hub = HubServer.Build(args);
            await hub.StartAsync();
            var settings = hub.Services.GetRequiredService<HubSettings>();
            Console.WriteLine($"The hub is running, and keeps its data in {settings.DataFolder}");
            foreach (string url in hub.Urls)
                Announce(new Uri(url));
            if (settings.StopsWithInput)
                new Thread(() => StopWhenInputEnds(hub)) { IsBackground = true }.Start();
            await hub.WaitForShutdownAsync();
            return 0;
        }
        catch (Exception fault)
            when (fault
                    is IOException
                        or UnauthorizedAccessException
                        or SocketException
                        or SqliteException
                        or FormatException
                        or InvalidOperationException
            )
        {
            Console.Error.WriteLine($"The hub could not start: {fault.Message}\n{HubSettings.Usage}");
            return 1;
        }
    }

    static void Announce(Uri url)
    {
        string scheme = url.Scheme == "http" ? "" : url.Scheme + "://";
        foreach (string host in url.Host is "0.0.0.0" or "[::]" ? OwnAddresses() : [url.Host])
            Console.WriteLine($"{HubAddress.Announcement}{scheme}{host}:{url.Port}");
        if (url.IsLoopback)
            Console.WriteLine($"Only this computer can reach it. For others, add --urls http://0.0.0.0:{url.Port}");
    }

    static IEnumerable<string> OwnAddresses() =>
        NetworkInterface
            .GetAllNetworkInterfaces()
            .Where(adapter => adapter.OperationalStatus == OperationalStatus.Up)
            .SelectMany(adapter => adapter.GetIPProperties().UnicastAddresses, (_, unicast) => unicast.Address)
            .Where(address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address))
            .Select(address => address.ToString())
            .DefaultIfEmpty("localhost");

    static void StopWhenInputEnds(WebApplication hub)
    {
        Console.OpenStandardInput().CopyTo(Stream.Null);
        hub.Lifetime.StopApplication();
    }
}
