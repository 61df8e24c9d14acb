using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The player's hub, their name, and who they are on each hub that they have visited. It holds secrets, so only its
/// owner can read the file.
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

    /// <summary>As the player typed it. Empty when signed out.</summary>
    public string Address { get; set; } = "";

    // Not from the game's generator: two players with one seed are still two players.
    public string Name
    {
        get;
        set => field = PlayerName.Tidy(value);
    } = $"Player{RandomNumberGenerator.GetInt32(1000, 10_000)}";

    /// <summary>By the hub's root and id, so that a token is never shown to another hub.</summary>
    public Dictionary<string, Identity> Identities { get; set; } = [];

    /// <summary>
    /// Who we are on a hub. It stays the same one on its machine if its port changes or it begins to use TLS, but what
    /// it was told over TLS is never sent without.
    /// </summary>
    public static Identity? Find(Dictionary<string, Identity> identities, string hub) =>
        identities.GetValueOrDefault(hub) ?? identities.FirstOrDefault(it => IsSame(new(it.Key), new(hub))).Value;

    /// <summary>The address that the environment puts in place of the stored one, or empty.</summary>
    public static string ForcedAddress => Addresses.Setting("SERVER_URL");

    [JsonIgnore]
    public string AddressInUse => ForcedAddress is { Length: > 0 } forced ? forced : Address;

    /// <summary>Empty when no hub is set.</summary>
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
            Log.Warning("Could not read {0}, starting afresh: {1}", FileName, exception.Message);
            App.KeepSavedGameAside(FileName);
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
