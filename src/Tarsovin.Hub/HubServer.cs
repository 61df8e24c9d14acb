/*
 * Assembles the web server that games and browsers reach, with a SignalR endpoint and plain HTTP
 * routes under one root path. CheckAddresses binds the configured URLs with a throwaway server,
 * while Build puts together the real one and returns it without starting it. Middleware handles a
 * request in the order in which Build adds it, so moving a line there changes behaviour. The
 * services are singletons, so each has one instance for the whole server.
 */
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging.Console;

namespace Tarsovin.Hub;

/// <summary>Builds the server: its services, limits and routes.</summary>
static class HubServer
{
    const int SmallBodyBytes = 64 * 1024;

    /// <summary>Fails if a port is taken, before the hub creates anything in the data folder.</summary>
    public static async Task CheckAddresses(HubSettings settings)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrel().UseUrls(settings.Urls);
        // The host uses the last lifetime registered, so this replaces the default one, which
        // would catch Ctrl+C during the trial.
        builder.Services.AddSingleton<IHostLifetime, WithoutSignals>();
        await using var trial = builder.Build();
        // A taken port makes this call throw. Disposal at the end of the method releases the
        // ports, so that the real server can bind them.
        await trial.StartAsync();
    }

    public static WebApplication Build(HubSettings settings)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder
            .WebHost.UseKestrel(web =>
            {
                // Applies to every HTTP request by default, so a route that accepts more than
                // 65,536 bytes must raise the limit for its own request before reading the body.
                web.Limits.MaxRequestBodySize = SmallBodyBytes;
                web.ConfigureEndpointDefaults(connections => connections.Use(ThrottledTransport.Wrap));
            })
            .UseUrls(settings.Urls);
        AddLog(builder.Logging);
        AddServices(builder.Services.AddSingleton(settings), settings);
        AddConnections(builder.Services);

        var hub = builder.Build();
        hub.Services.GetRequiredService<Moderation>(); // Starts to apply bans.
        // The default options trust these headers only from a proxy on this machine.
        hub.UseForwardedHeaders(
            new()
            {
                ForwardedHeaders =
                    ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto | ForwardedHeaders.XForwardedHost,
            }
        );
        hub.Use(Refusal.ReplyToFailures);
        // The forwarded headers have already replaced RemoteIpAddress by now. Otherwise everybody
        // behind a proxy would count as one address.
        hub.UseRateLimiter();
        var root = hub.MapGroup(HubAddress.RootPath);
        // ThrottleBytes precedes UseHub, so it wraps the connection before SignalR reads from it.
        root.MapConnections(
            HubAddress.ConnectionPath,
            new() { Transports = HttpTransportType.WebSockets },
            connections =>
                connections.Use(hub.Services.GetRequiredService<ThrottlingFilter>().ThrottleBytes).UseHub<GameHub>()
        );
        hub.Services.GetRequiredService<NoticeRoutes>().Map(root);
        hub.Services.GetRequiredService<MatchRoutes>().Map(root);
        hub.Services.GetRequiredService<AccountRoutes>().Map(root);
        hub.Services.GetRequiredService<StoreRoutes>().Map(root);
        hub.Services.GetRequiredService<DataFolder>().KeepPrivate();
        return hub;
    }

    /// <summary>
    /// The longest matching category prefix wins: a warning from
    /// Microsoft.AspNetCore.Hosting.Diagnostics is dropped, though the shorter "Microsoft" rule
    /// would let it through.
    /// </summary>
    static void AddLog(ILoggingBuilder log) =>
        log.AddConsole(console => console.FormatterName = HubLog.FormatName)
            .AddConsoleFormatter<HubLog, ConsoleFormatterOptions>()
            .AddFilter("Microsoft", LogLevel.Warning)
            // The request log prints query strings, and those hold session ids.
            .AddFilter("Microsoft.AspNetCore.Hosting", LogLevel.None)
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);

    static void AddServices(IServiceCollection services, HubSettings settings)
    {
        services.AddRoutingCore();
        // Games that reconnect while the hub is stopping would otherwise delay that for 30 seconds.
        services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(0.5));
        services.AddRateLimiter(limits =>
        {
            limits.GlobalLimiter = RateLimits.ForWebRequests(settings);
            // The middleware would otherwise answer 503, which blames the server instead of the
            // caller's pace.
            limits.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
        });
        services.AddSingleton<AttemptLimiter>();
        services.AddSingleton<RateLimits>();
        // Needs a factory because the container cannot supply the plain string for the folder.
        services.AddSingleton(hub => new Bans(settings.DataFolder, hub.GetRequiredService<ILogger<Bans>>()));
        services.AddSingleton<ThrottlingFilter>();
        services.AddSingleton(_ => new DataFolder(settings.DataFolder));
        services.AddSingleton<Database>();
        services.AddSingleton<Players>();
        services.AddSingleton<Scores>();
        services.AddSingleton<Slots>();
        services.AddSingleton<Peers>();
        services.AddSingleton<Lobbies>();
        services.AddSingleton<Accounts>();
        services.AddSingleton<Scenarios>();
        services.AddSingleton<Moderation>();
        services.AddSingleton<Uploads>();
        services.AddSingleton<AccountRoutes>();
        services.AddSingleton<StoreRoutes>();
        services.AddSingleton<NoticeRoutes>();
        services.AddSingleton<MatchRoutes>();
    }

    // The protocols are added after AddSignalR has added its own: of several with one name, the last is used.
    static void AddConnections(IServiceCollection services) =>
        services
            .AddSignalR(options =>
            {
                // A larger message closes the connection. A full SendPackets call holds 200 × 4112
                // = 822,400 bytes of packets and must fit within these 1,048,576, so check this
                // before raising either packet limit.
                options.MaximumReceiveMessageSize = HubLimits.MessageBytes;
                options.HandshakeTimeout = options.ClientTimeoutInterval = HubLimits.Timeout;
                // Governs only the hub's own pings. The game must send its own often enough to
                // stay within the 30 seconds above.
                options.KeepAliveInterval = HubLimits.KeepAlive;
                // Resolves to the registered singleton, the same instance whose ThrottleBytes
                // wraps the connection. Unregistered, the filter would be created anew for each
                // call.
                options.AddFilter<ThrottlingFilter>();
            })
            .Services.AddSingleton<IHubProtocol>(new FilteredProtocol(new JsonHubProtocol()))
            .AddSingleton<IHubProtocol>(new FilteredProtocol(new MessagePackHubProtocol()));

    /// <summary>Leaves Ctrl+C and kill to the runtime, which ends the program.</summary>
    sealed class WithoutSignals : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
