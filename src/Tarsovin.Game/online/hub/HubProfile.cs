using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The address of the player's hub, the player's name, and their identities on all hubs that they have used. The file
/// and its backup copy contain secrets, so only their owner can read them.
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
    [JsonRequired]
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
        // Without the file, the player is a new one. The backup copy is only for damage.
        if (!File.Exists(path))
            return new() { path = path };
        if (TryRead(path) is { } profile)
            return profile;

        var spare = TryRead(path + BaseGameSettings.SpareSuffix);
        ProgressAlerts.ReportDamage(restored: spare != null);
        profile = spare ?? new();
        profile.path = path;
        if (App.BackUpUnreadableFile(FileName))
            profile.Save();
        return profile;
    }

    static HubProfile? TryRead(string path)
    {
        try
        {
            string text = File.ReadAllText(path);
            var profile = Checksum.IsRight(text) == false ? null : JsonSerializer.Deserialize<HubProfile>(text, format);
            profile?.path = path;
            return profile;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning("Could not read {0}: {1}", Path.GetFileName(path), exception.Message);
            return null;
        }
    }

    static bool IsSame(Uri known, Uri hub) =>
        known.Fragment == hub.Fragment
        && (known.IsLoopback ? hub.IsLoopback : known.Host == hub.Host)
        && (known.Scheme == hub.Scheme || hub.Scheme == Uri.UriSchemeHttps);

    public void Save()
    {
        var bytes = Encoding.UTF8.GetBytes(Checksum.AddTo(JsonSerializer.Serialize(this, format)));
        try
        {
            foreach (string name in (string[])[path, path + BaseGameSettings.SpareSuffix])
            {
                using var file = new AtomicFile(name);
                if (!OperatingSystem.IsWindows())
                    File.SetUnixFileMode(file.Contents.SafeFileHandle, UnixFileMode.UserRead | UnixFileMode.UserWrite);
                file.Contents.Write(bytes);
                file.Commit();
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, "Could not write {0}", FileName);
            ProgressAlerts.ReportWriteFailure();
        }
    }
}
