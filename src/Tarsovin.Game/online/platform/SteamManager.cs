using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>The way to the hub's services. Everything that would call them first asks <see cref="Initialized"/>.</summary>
public class SteamManager
{
    public static readonly SteamManager sharedInstance = new();

    /// <summary>True when a hub is set, even if it is down.</summary>
    public static bool Initialized => Profile.Root != "";
    public static SteamWorkshop Workshop => ProgramRun.Current.workshop;

    public static HubProfile Profile => ProgramRun.Current.profile ??= HubProfile.Read(Application.DataFolder);

    /// <summary>The game's one connection. It outlives scenes.</summary>
    public static HubClient Hub => hub.Exists() ? hub : ProgramRun.Current.hub = CreateClient();

    static HubClient? hub => ProgramRun.Current.hub;

    /// <summary>The player as their own rows show them. The id is 0 until a hub has let them in.</summary>
    public static PlayerName LocalPlayer => new(hub?.LocalId ?? 0, Profile.Name);

    /// <summary>Empty for a player of whom no hub has told us.</summary>
    public static string NameOf(ulong player) => player == 0 ? "" : hub?.NameOf(player) ?? "";

    /// <summary>
    /// Connects in the background, if a hub is set and we are not connected to it. One that has refused our identity
    /// would do so again, and count each attempt against everybody at our address.
    /// </summary>
    public static void Connect()
    {
        if (Initialized && Hub.Fault != HubFault.WrongToken)
            Hub.Connect();
    }

    /// <summary>Before a match, since the player may have played on another computer meanwhile.</summary>
    public static void CatchUp(Action onDone)
    {
        if (Initialized && Hub.Fault != HubFault.WrongToken)
            Hub.Connect(fault =>
            {
                if (fault == HubFault.None)
                    Platform.CatchUp(onDone);
            });
    }

    public static void Disconnect() => hub?.Close();

    /// <summary>The identity is kept, for the next visit to that hub.</summary>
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
        client.Connected += () => Platform.CatchUp();
        client.Connected += new SteamStatSync().Sync;
        client.Connected += VersusStake.Settle;
        return client;
    }
}
