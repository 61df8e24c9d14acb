using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>Access to the services of our own hub. Check <see cref="Initialized"/> before using them.</summary>
public class SteamManager
{
    public static readonly SteamManager sharedInstance = new();

    /// <summary>Whether a hub is set, even if it cannot be reached.</summary>
    public static bool Initialized => Profile.Root != "";
    public static SteamWorkshop Workshop => ProgramRun.Current.workshop;

    public static HubProfile Profile => ProgramRun.Current.profile ??= HubProfile.Read(Application.DataFolder);

    /// <summary>The game's only connection. It is not part of a scene.</summary>
    public static HubClient Hub => hub.Exists() ? hub : ProgramRun.Current.hub = CreateClient();

    static HubClient? hub => ProgramRun.Current.hub;

    /// <summary>The player, for their own rows in tables. The id is 0 before the first sign-in to a hub.</summary>
    public static PlayerName LocalPlayer => new(hub?.LocalId ?? 0, Profile.Name);

    /// <summary>Returns an empty string for players whose names the hub has not sent.</summary>
    public static string NameOf(ulong player) => player == 0 ? "" : hub?.NameOf(player) ?? "";

    /// <summary>
    /// Connects in the background, if a hub is set and there is no connection. Does not try again if the hub has
    /// refused the player's identity: the hub would refuse it again, and limits the attempts from each network
    /// address.
    /// </summary>
    public static void Connect()
    {
        if (Initialized && Hub.Fault != HubFault.WrongToken)
            Hub.Connect();
    }

    public static void Disconnect() => hub?.Close();

    /// <summary>Keeps the player's identity for the next time on this hub.</summary>
    public static void SignOut()
    {
        Profile.Address = "";
        Profile.Save();
        Disconnect();
    }

    public static T? GetLaunchHandler<T>()
        where T : SteamLaunch => Initialized ? Scenes.Find<T>() : null;

    public static void HandleNewLaunchQuery() => GetLaunchHandler<SteamLaunch>()?.HandleQuery();

    static HubClient CreateClient()
    {
        var client = HubClient.Create(Profile);
        client.Connected += Platform.SyncWithHub;
        client.Connected += new SteamStatSync().Sync;
        return client;
    }
}
