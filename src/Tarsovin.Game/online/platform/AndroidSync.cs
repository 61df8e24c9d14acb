/*
 * Keeps the local statistics and one cloud slot in step, in two passes over the same object. The
 * first pass opens the slot, reads it and merges it into the tables of NativeCloud; the second
 * opens it again and commits those tables as JSON. The download pass starts the upload whether it
 * succeeded or not, while a failed upload ends the sync. If the platform reports two conflicting
 * copies on opening, both are merged and the result is handed back. Work after opening, reading
 * and committing is passed to the main thread.
 */
using System.Text.Json;

namespace vantor.engine;

/// <summary>
/// Downloads the statistics from the cloud, merges them into the local ones and uploads the result. Every platform uses
/// this, not only Android.
/// </summary>
public sealed class AndroidSync
{
    const string DownloadFailed = "Unable to open game data for download. Error details: {0}";
    const string UploadFailed = "Unable to open game data for upload. Error details: {0}";

    /// <summary>
    /// With these options a missing or null table throws a JsonException, which Decode turns into
    /// null. Otherwise the loops in DeserializeAndSyncByte could meet a null dictionary.
    /// </summary>
    static readonly JsonSerializerOptions slotFormat = new()
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    public static bool displayPopups
    {
        get => ProgramRun.Current.showsSyncPopups;
        set => ProgramRun.Current.showsSyncPopups = value;
    }

    /// <summary>
    /// The parameter names are the JSON keys in the slot. After a rename, slots written before
    /// would lack a required key and be treated as empty.
    /// </summary>
    public sealed record CloudDataStruct(
        Dictionary<string, long> cloudLong,
        Dictionary<string, double> cloudDouble,
        Dictionary<string, string> cloudString
    );

    /// <summary>
    /// Taken once at the start, so both passes behave alike even if displayPopups changes in
    /// between.
    /// </summary>
    readonly bool showsPopups;

    AndroidSync(bool showsPopups) => this.showsPopups = showsPopups;

    /// <summary>
    /// Call this with false first. It then continues with the upload, even if the download has failed.
    /// </summary>
    public static void SyncGameFile(bool upload) => new AndroidSync(displayPopups).Sync(upload);

    /// <summary>
    /// Failures are still logged and sent to Analytics; only the popups are left out.
    /// </summary>
    public static void SyncInBackground() => new AndroidSync(showsPopups: false).Sync(upload: false);

    /// <summary>
    /// Merges what another computer has uploaded. Uploads nothing, because the two computers would then notify each
    /// other for ever.
    /// </summary>
    public static void Download() =>
        Platform.SavedGames?.Read(Constants.SaveGameName, (_, data) => DeserializeAndSyncByte(data));

    void Sync(bool upload)
    {
        // Without a client there is no second pass either: the sync ends here.
        if (Platform.SavedGames is not { } client)
        {
            ShowError(Locale.Text("Game data could not be synced correctly. Ensure you are signed in and try again."));
            return;
        }

        // Only the download insists on the network; the upload pass may open the slot without it.
        client.Open(
            Constants.SaveGameName,
            networkOnly: !upload,
            (original, unmerged, resolve) =>
                OnMainThread(
                    upload ? "Calling HandleConflict from Upload" : "Calling HandleConflict from Download",
                    () => HandleConflict(original, unmerged, resolve)
                ),
            status =>
            {
                if (upload)
                    OnMainThread("Calling PrepareForUpload", () => PrepareForUpload(status, client));
                else
                    OnMainThread("Calling PrepareForDownload", () => PrepareForDownload(status, client));
            }
        );
    }

    public static byte[] SerializeNativeCloud() =>
        JsonSerializer.SerializeToUtf8Bytes(
            new CloudDataStruct(NativeCloud.cloudLong, NativeCloud.cloudDouble, NativeCloud.cloudString),
            slotFormat
        );

    /// <summary>
    /// Merges downloaded data into the statistics. Data that cannot be read is treated like an empty slot.
    /// </summary>
    public static CloudDataStruct DeserializeAndSyncByte(byte[]? data)
    {
        // Null, zero-length and malformed data all end here with three empty tables, so callers
        // never get null and the statistics stay as they are.
        if (Decode(data) is not { } slot)
        {
            Log.Info("DeserializeAndSyncByte called with null or empty Byte, deserialization failed!");
            return new([], [], []);
        }
        foreach (var (key, value) in slot.cloudLong)
            NativeCloud.OnCloudSyncSetLong(key, value);
        foreach (var (key, value) in slot.cloudDouble)
            NativeCloud.OnCloudSyncSetDouble(key, value);
        // The serializer does not check for null inside a dictionary, so a null string can arrive
        // despite the options and is replaced here.
        foreach (var (key, value) in slot.cloudString)
            NativeCloud.OnCloudSyncSetString(key, value ?? "");
        // Called once, after all three tables have been passed on.
        NativeCloud.OnCloudSyncComplete(false);
        return slot;
    }

    static CloudDataStruct? Decode(byte[]? data)
    {
        try
        {
            return data is { Length: > 0 } ? JsonSerializer.Deserialize<CloudDataStruct>(data, slotFormat) : null;
        }
        catch (JsonException exception)
        {
            Log.Error("Failed to Deserialize data into cloudData, Exception {0}", exception.Message);
            return null;
        }
    }

    /// <summary>
    /// The order matters: both copies must be merged before serializing, or the resolved slot would
    /// lack what only one of them held. A copy that cannot be decoded adds nothing, and the other
    /// still counts.
    /// </summary>
    static void HandleConflict(byte[] original, byte[] unmerged, Action<byte[]> resolve)
    {
        Log.Debug("Conflict has occured during Sync process, attempting to resolve!");
        DeserializeAndSyncByte(original);
        DeserializeAndSyncByte(unmerged);
        resolve(SerializeNativeCloud());
    }

    void PrepareForDownload(SavedGameStatus status, ISavedGameClient client)
    {
        if (status == SavedGameStatus.Success)
        {
            client.Read(
                Constants.SaveGameName,
                (result, data) => OnMainThread("SyncLoadedGame called", () => SyncLoadedGame(result, data))
            );
            return;
        }
        Fail(status, "Unable to open game data for download: {0}", "Android_PrepareForDownload_Fail", DownloadFailed);
        // The early return above keeps this to the failed case. After a successful opening,
        // SyncLoadedGame starts the upload instead, so it starts once.
        Sync(upload: true);
    }

    void SyncLoadedGame(SavedGameStatus status, byte[] data)
    {
        if (status == SavedGameStatus.Success)
        {
            Log.Debug("Loaded {0} bytes of game data", data.Length);
            DeserializeAndSyncByte(data);
        }
        else
            Fail(status, "Error loading data: {0}", "Android_SyncLoadedGame_Fail", DownloadFailed);
        // Runs after the merge, so that the upload contains what was just downloaded.
        Sync(upload: true);
    }

    void PrepareForUpload(SavedGameStatus status, ISavedGameClient client)
    {
        if (status != SavedGameStatus.Success)
        {
            // Nothing is committed or retried, but the data merged by the first pass stays in the
            // local statistics.
            Fail(status, "Unable to open game data for upload: {0}", "Android_PrepareForUpload_Fail", UploadFailed);
            return;
        }
        Log.Debug("Preparing data upload...");
        // Fill the tables for the upload. Saving the settings does this too, but merging an empty slot saves nothing.
        App.sharedSettings.PreSave();
        client.Commit(
            Constants.SaveGameName,
            SerializeNativeCloud(),
            result => OnMainThread("SyncSaveGame called!", () => SyncSaveGame(result))
        );
    }

    void SyncSaveGame(SavedGameStatus status)
    {
        if (status == SavedGameStatus.Success)
        {
            Show(
                Locale.Text("Sync Game Data Success"),
                Locale.Text("Game data has been successfully downloaded, synced and re-uploaded.")
            );
            Log.Debug("Saved the game data to {0}", Constants.SaveGameName);
            return;
        }
        Show(
            Locale.Text("Sync Game Data Failure"),
            Locale.Text(
                "The sync process has failed. Please check that you are signed in to a hub and are connected to the internet. Error details: {0}",
                status
            )
        );
        Fail(status, "Error saving game: {0}", "Android_SyncSaveGame_Fail", UploadFailed);
    }

    /// <summary>
    /// Both logLine and message contain {0}, which the status fills. The message is also a
    /// translation key, so it is passed to Locale.Text unformatted.
    /// </summary>
    void Fail(SavedGameStatus status, string logLine, string hit, string message)
    {
        Log.Info(logLine, status);
        Analytics.Kibana(hit, [status.ToString()]);
        ShowError(Locale.Text(message, status));
    }

    void ShowError(string message) => Show(Locale.Text("Game Services Error"), message);

    void Show(string title, string message)
    {
        if (showsPopups)
            MenuPopup.Show(title, message);
    }

    /// <summary>
    /// The step is logged at once on the calling thread, before the action is handed over, so the
    /// log shows a callback even if its action has not run yet.
    /// </summary>
    static void OnMainThread(string step, Action action)
    {
        Log.Debug("AndroidSync: {0}", step);
        DovrexUtils.RunOnMainThread(action);
    }
}
