/*
 * Sends a scenario to the store, or deletes it there, in coroutines that report through a
 * callback. An upload first obtains a session token, then posts the record, then sends the packed
 * folder, and last the icon. The token from the first step is passed on to the later requests.
 * With onlyMeta, the upload ends after the record. Problems with the icon are only logged, while
 * errors found in the earlier steps go to the callback.
 */
using System.Collections;
using Tarsovin.Hub.Protocol;

namespace vantor.game;

// The addresses in this file contain the session id, so they must not be logged.
public partial class VantorUGC
{
    /// <summary>
    /// Subclasses can override this to supply another kind of token. This one is complete when
    /// constructed: it holds the session parameter, or an error if the user is null or not logged
    /// in. Yielding it therefore sends no request.
    /// </summary>
    public virtual GetSessionTokenParameter GetSessionTokenForRequest() => new GetVantorSessionTokenParameter(user);

    /// <param name="path">The scenario's folder.</param>
    /// <param name="iconPath">
    /// A picture file, or empty. If there is a problem with it, the scenario is published without it.
    /// </param>
    public void PublishOrUpdateScenario(
        string path,
        string iconPath,
        ScenarioServerMeta meta,
        OnScenarioUpdated? onResult,
        bool onlyMeta = false
    ) => Coroutines.Start(UploadScenario(path, iconPath, meta, onResult, onlyMeta));

    public virtual void DeleteScenario(string publishId, OnScenarioDeleted? onResult) =>
        Coroutines.Start(DeleteScenarioAsync(publishId, onResult));

    public static WebRequest CreateScenariosPostRequest(string url, ScenarioServerMeta meta) =>
        VantorServer.CreatePostRequest(url, new PostScenarioParameters { scenarioMetaDataArray = [meta] });

    /// <summary>
    /// Binds the id to the callback, so that code which knows only an Error can still report which
    /// scenario it concerns. A null callback is ignored.
    /// </summary>
    public static Action<Error> HandleOnDelete(string publishId, OnScenarioDeleted? onDeleted) =>
        result => onDeleted?.Invoke(publishId, result);

    public IEnumerator UploadScenario(
        string path,
        string iconPath,
        ScenarioServerMeta meta,
        OnScenarioUpdated? onResult,
        bool onlyMeta
    )
    {
        var session = GetSessionTokenForRequest();
        yield return session;
        if (!session.token.TryGet(out var token))
        {
            PropagateError("Failed to upload scenario data: " + session.token.GetLocalisedError(), onResult);
            yield break;
        }

        // The record goes first because the later file requests carry only its id, not its
        // contents.
        var request = CreateScenariosPostRequest($"{rootURL}/scenarios?{token}", meta);
        yield return request.Send();
        if (MetadataUploadError(request) is { } error)
            PropagateError(error, onResult);
        else if (onlyMeta)
            onResult?.Invoke(meta);
        else
            yield return UploadArchive(path, iconPath, meta, token, onResult);
    }

    /// <summary>
    /// Ends with onResult and the record even if the icon is missing, unreadable or refused,
    /// because the scenario's files have been accepted by then.
    /// </summary>
    public IEnumerator UploadScenarioIcon(
        string iconPath,
        ScenarioServerMeta meta,
        string authToken,
        OnScenarioUpdated? onResult
    )
    {
        // The length pattern rejects null, for a missing or unreadable file, and an empty file
        // alike.
        if (ReadIcon(iconPath) is { Length: > 0 } icon)
        {
            Log.Debug("Uploading scenario icon at {0}", iconPath);
            var request = FileRequest("icon", authToken, meta, icon);
            yield return request.Send();
            Log.Debug("Server response: {0}", request.Text);
            var reply = Parse<VantorServer.Response>(request.Text);
            if (!reply.TryGet(out var response))
                Log.Warning("Failed to convert server response due to exception: {0}", reply.GetLocalisedError());
            else if (response.hasError)
                Log.Warning("Failed to upload scenario icon to server: {0}", response.error);
        }
        else
            Log.Warning("Failed to get scenario icon for upload to Vantor server.");
        onResult?.Invoke(meta);
    }

    public IEnumerator DeleteScenarioAsync(string publishId, OnScenarioDeleted? onResult)
    {
        var onDeleted = HandleOnDelete(publishId, onResult);
        var session = GetSessionTokenForRequest();
        yield return session;
        if (!session.token.TryGet(out var token))
        {
            PropagateError("Failed to delete scenario: " + session.token.GetLocalisedError(), onDeleted);
            yield break;
        }

        var request = WebRequest.Delete($"{rootURL}/scenarios?{token}&steamId={Utils.EscapeUrlParameters(publishId)}");
        Log.Debug("Sending request to DELETE scenario on server with Steam Workshop item id {0}", publishId);
        yield return request.Send();
        VantorServer.HandleResponse<VantorServer.Response>(
            request,
            response => onDeleted(response.hasError ? new(response.error) : Error.none)
        );
    }

    /// <summary>
    /// Returns null only if the reply can be parsed and its ok is true. The order of the tests
    /// matters: ok is checked before hasError, and a reply with neither still counts as a failure,
    /// with the last message.
    /// </summary>
    static string? MetadataUploadError(WebRequest request)
    {
        if (request.Error != null)
            return "Failed to make request. Error code received: " + request.Status;
        Log.Debug("Server response: {0}", request.Text);
        var reply = Parse<VantorServer.Response>(request.Text);
        return !reply.TryGet(out var response) ? reply.GetLocalisedError()
            : response.ok ? null
            : response.hasError ? $"Server response has error of type {response.type}: {response.error}"
            : "Failed to upload scenario data, server did not update any scenarios but no error was given.";
    }

    static Error<byte[]> Pack(string path, string zip)
    {
        const string NotPacked = "Failed to compress scenario into a zip file for upload to the Vantor server.";
        try
        {
            Directory.CreateDirectory(TemporaryFolder);
            // Delete the archive of an earlier upload, so that it is not sent instead of the current files.
            if (
                !DeleteArchive(zip)
                || !ZipManager.CreateZipArchive(path, zip, includeFolder: false).TryGet(out var archive)
            )
                return new(error: NotPacked);
            // Release the archive before its file is read back, as the file may be open or
            // incomplete until then.
            archive.Dispose();
            return File.ReadAllBytes(zip);
        }
        catch (Exception exception) when (IsFileFault(exception))
        {
            // If the zip exists, the failure is reported as one of reading it; otherwise as one of
            // packing.
            return new(
                error: File.Exists(zip) ? $"Failed to read scenario zip file, exception: {exception}" : NotPacked
            );
        }
    }

    static byte[]? ReadIcon(string iconPath)
    {
        try
        {
            return File.Exists(iconPath) ? File.ReadAllBytes(iconPath) : null;
        }
        catch (Exception exception) when (IsFileFault(exception))
        {
            Log.Warning("Failed to load scenario icon at {0} due to exception: {1}", iconPath, exception);
            return null;
        }
    }

    IEnumerator UploadArchive(
        string path,
        string iconPath,
        ScenarioServerMeta meta,
        string token,
        OnScenarioUpdated? onResult
    )
    {
        // The trailing separator is trimmed because GetFileName returns an empty string for a path
        // that ends in one. For example, "maps/cave/" gives "tmpZip-cave.zip".
        string zip = Path.Combine(
            TemporaryFolder,
            $"tmpZip-{Path.GetFileName(Path.TrimEndingDirectorySeparator(path))}.zip"
        );
        var packed = Pack(path, zip);
        if (!packed.TryGet(out var bytes))
        {
            PropagateError(packed.GetLocalisedError(), onResult);
            yield break;
        }
        // An archive of exactly the limit is accepted. The shift by 20 divides by 1,048,576 and
        // drops the fraction, so 5,767,168 bytes (5.5 MB) are shown as 5 MB. The record has
        // already been posted when this check stops the upload.
        if (bytes.Length > HubLimits.ArchiveBytes)
        {
            DeleteArchive(zip);
            PropagateError(
                $"The scenario takes {bytes.Length >> 20} MB when packed, and a hub accepts up to {HubLimits.ArchiveBytes >> 20} MB.",
                onResult
            );
            yield break;
        }

        Log.Debug("Uploading scenario zip data at {0}", zip);
        var request = FileRequest("data", token, meta, bytes);
        yield return request.Send();
        // The bytes are in memory, so the file can go whatever the reply says.
        DeleteArchive(zip);
        VantorServer.HandleResponse<VantorServer.Response>(
            request,
            response =>
            {
                // A lambda cannot yield, so the icon is sent in a coroutine of its own, which
                // takes over the duty to call onResult. UploadScenario can finish before the icon
                // has been sent.
                if (response.hasError)
                    PropagateError(response.error, onResult);
                else if (!string.IsNullOrEmpty(iconPath))
                    Coroutines.Start(UploadScenarioIcon(iconPath, meta, token, onResult));
                else
                    onResult?.Invoke(meta);
            }
        );
    }

    /// <summary>
    /// The token brings its own parameter name: type "icon", token "sid=123" and id 7 give
    /// "?type=icon&amp;sid=123&amp;steamId=7". The id is the publisher's own meta.id, not uniqId.
    /// Both kinds of file pass "data" to PostFile, so only the type in the address tells them
    /// apart.
    /// </summary>
    WebRequest FileRequest(string type, string token, ScenarioServerMeta meta, byte[] bytes) =>
        WebRequest.PostFile($"{rootURL}/scenarios?type={type}&{token}&steamId={meta.id}", "data", bytes);
}
