namespace vantor.engine;

/// <summary>The desktop store's client. Everything that would call it first asks <see cref="Initialized"/>.</summary>
public class SteamManager
{
    public static readonly SteamManager sharedInstance = new();

    // TODO: start the client, and add its workshop, along with multiplayer and the scenario browser.
    public static bool Initialized { get; private set; }
    public static SteamWorkshop Workshop => throw new NotImplementedException(); // TODO: comes with the web services.

    public static T? GetLaunchHandler<T>()
        where T : SteamLaunch => Initialized ? Scenes.Find<T>() : null;

    public static void HandleNewLaunchQuery() => GetLaunchHandler<SteamLaunch>()?.HandleQuery();
}
