using System.Collections;
using System.Globalization;
using System.Threading;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace vantor.game;

// A scenario is downloaded to custom_scenarios/scenario_<uniqId>. Its files are in the folder "scenario" inside that.
public partial class VantorUGC
{
    public const string DownloadPrefix = "scenario_";
    const string DownloadFailed = "Failed to download scenario from Vantor Server";
    const int NotFound = 404;

    /// <summary>
    /// The error if the scenario has been removed from the store. Callers compare their result with it.
    /// </summary>
    public static readonly Error<string> NotInStore = new(error: "The store no longer has this scenario.");

    // A cancelled download may still be unpacking its files when the next one starts.
    static readonly Lock installing = new();

    /// <summary>The folder for all downloads.</summary>
    public static string Root => Path.GetFullPath(Application.DataFolder + scenariosPath);

    // In the data folder, so that unpacked files can be moved into place with a single operation.
    static string TemporaryFolder => Path.Combine(Application.DataFolder, "cache");

    public static string DownloadOf(ulong id) => Path.Combine(Root, DownloadPrefix + id);

    /// <summary>The folder from which a downloaded scenario is loaded.</summary>
    public static string FolderOf(ulong id) => Path.Combine(DownloadOf(id), "scenario");

    public bool IsInstalled(string path) => Directory.Exists(path);

    /// <summary>
    /// Downloads a scenario. An existing version is only replaced after the new one has been unpacked completely.
    /// </summary>
    public IEnumerator DownloadScenario(string uniqueID, OnScenarioDownloaded? onComplete)
    {
        if (!ulong.TryParse(uniqueID, NumberStyles.None, CultureInfo.InvariantCulture, out ulong id))
        {
            PropagateError(DownloadFailed, onComplete);
            yield break;
        }
        var request = VantorServer.CreatePostRequest($"{rootURL}/scenarios_download?id={id}", new object());
        Log.Debug("Requesting {0}", request.Url);
        yield return request.Send();
        if (request.Status == NotFound)
        {
            onComplete?.Invoke(NotInStore);
            yield break;
        }

        string? url = ReadReply<ScenarioDownloadRequestMeta>(request).GetValue()?.downloadUrl;
        var archive = new WebRequest(url ?? "") { MaxReplyBytes = HubLimits.ArchiveBytes };
        yield return archive.Send();
        if (archive.Error != null)
        {
            PropagateError(DownloadFailed, onComplete);
            yield break;
        }

        var (temporary, destination) = (TemporaryFolder + scenariosPath, DownloadOf(id));
        var install = Task.Run(() => Install(archive.Bytes, Path.Combine(temporary, $"{id}.zip"), destination));
        PendingWork.Track(install);
        yield return Wait.Until(() => install.IsCompleted);
        if (install.Result.HasError())
            PropagateError(install.Result.GetLocalisedError(), onComplete);
        else
            onComplete?.Invoke(new(value: uniqueID));
    }

    public static EResult ResultOf(Error<string> download) =>
        download == NotInStore ? EResult.FileNotFound
        : download.HasError() ? EResult.Fail
        : EResult.OK;

    public bool DeleteDownloadedScenario(ulong id)
    {
        if (!Directory.Exists(Root))
            return false;
        try
        {
            Log.Debug("Deleting {0}", DownloadOf(id));
            if (!Directory.Exists(DownloadOf(id)))
                return false;
            Directory.Delete(DownloadOf(id), recursive: true);
            return true;
        }
        catch (Exception exception) when (IsFileFault(exception))
        {
            Log.Error("Failed to delete scenario with ID {0}", id);
            return false;
        }
    }

    static Error Install(byte[] archive, string zip, string destination)
    {
        string? temporary = Path.GetDirectoryName(zip);
        lock (installing)
        {
            try
            {
                AtomicFile.Write(zip, archive);
            }
            catch (Exception exception) when (IsFileFault(exception))
            {
                return new($"Failed to write to temp scenario path {temporary}, exception: {exception}");
            }
            try
            {
                ZipManager.ReplaceFromZipArchive(zip, destination);
                return Error.none;
            }
            catch (Exception exception)
            {
                return new($"Failed to decompress temporary scenario zip file at {temporary}, exception: {exception}");
            }
            finally
            {
                DeleteArchive(zip);
            }
        }
    }

    static bool DeleteArchive(string zip)
    {
        try
        {
            File.Delete(zip);
            return true;
        }
        catch (Exception exception) when (IsFileFault(exception))
        {
            Log.Error("Failed to delete temporary zip file at {0}, exception: {1}", zip, exception);
            return false;
        }
    }
}
