using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The address of the player's hub, the player's name, and their identities on all hubs that they have used. The file
/// contains secrets, so only its owner can read it.
/// </summary>
public sealed class HubProfile
{
    public const string FileName = "hub.json";

    static readonly JsonSerializerOptions format = new(JsonSerializerDefaults.Web)
    {
        WriteIndented = true,
        RespectNullableAnnotations = true,
    };

    string path = "";

    /// <summary>The address as the player has typed it. Empty before the first sign-in and after signing out.</summary>
    public string Address { get; set; } = "";

    // The default name does not use the game's random generator, because two players may have the same seed.
    public string Name
    {
        get;
        set => field = PlayerName.Tidy(value);
    } = $"Player{RandomNumberGenerator.GetInt32(1000, 10_000)}";

    /// <summary>The keys contain the hub's address and id, so that a token is never sent to another hub.</summary>
    public Dictionary<string, Identity> Identities { get; set; } = [];

    /// <summary>
    /// Finds the player's identity on a hub. It also remains valid if the hub's port changes, or if the hub starts to
    /// use TLS. But an identity that was received over TLS is never sent without it.
    /// </summary>
    public static Identity? Find(Dictionary<string, Identity> identities, string key) =>
        identities.GetValueOrDefault(key) ?? identities.FirstOrDefault(it => IsSame(new(it.Key), new(key))).Value;

    /// <summary>
    /// The address from the environment variable TARSOVIN_SERVER_URL, which replaces the saved one. Empty if the
    /// variable is not set.
    /// </summary>
    public static string ForcedAddress => Addresses.Setting("SERVER_URL");

    [JsonIgnore]
    public string AddressInUse => ForcedAddress is { Length: > 0 } forced ? forced : Address;

    /// <summary>Empty if no hub is set, or if its address is not valid.</summary>
    [JsonIgnore]
    public string Root => AddressInUse is { Length: > 0 } address ? HubAddress.ToRoot(address) ?? "" : "";

    public static HubProfile Read(string folder)
    {
        string path = Path.Combine(folder, FileName);
        HubProfile? profile = null;
        try
        {
            if (File.Exists(path))
                profile = JsonSerializer.Deserialize<HubProfile>(File.ReadAllBytes(path), format);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning("Could not read {0}, so a new one is created: {1}", FileName, exception.Message);
            App.BackUpUnreadableFile(FileName);
        }
        profile ??= new();
        profile.path = path;
        return profile;
    }

    static bool IsSame(Uri known, Uri hub) =>
        known.Fragment == hub.Fragment
        && (known.IsLoopback ? hub.IsLoopback : known.Host == hub.Host)
        && (known.Scheme == hub.Scheme || hub.Scheme == Uri.UriSchemeHttps);

    public void Save()
    {
        try
        {
            using var file = new AtomicFile(path);
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(file.Contents.SafeFileHandle, UnixFileMode.UserRead | UnixFileMode.UserWrite);
            JsonSerializer.Serialize(file.Contents, this, format);
            file.Commit();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, "Could not write {0}", FileName);
            ProgressAlerts.ReportWriteFailure();
        }
    }
}
