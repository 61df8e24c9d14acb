using System.Text.Json;

namespace com.vantorstudios.foundation;

/// <summary>
/// What the clients of our JSON services share: the request, the reply record and how failures reach the caller.
/// </summary>
public static class VantorServer
{
    [Serializable]
    public class Response
    {
        public string? error;

        /// <summary>The server's own kind of error, or one of ours: "network", "unknown", "exception".</summary>
        public string? type;
        public bool transient;
        public bool ok;

        public bool hasError => !string.IsNullOrEmpty(error);
    }

    public static WebRequest CreatePostRequest<T>(string url, T data)
        where T : notnull => WebRequest.Post(url, Json.ToJson(data), "application/json");

    /// <summary>
    /// Reports a finished request, failed or not. Clear <paramref name="mayLog"/> for a reply that holds a secret.
    /// </summary>
    public static T HandleResponse<T>(WebRequest request, Action<T>? onResult, bool mayLog = true)
        where T : Response, new()
    {
        var response = Read<T>(request, mayLog);
        if (response.ok)
            onResult?.Invoke(response);
        else
            PropagateError(response, onResult);
        return response;
    }

    public static void PropagateError<T>(T response, Action<T>? onResult)
        where T : Response
    {
        if (onResult != null)
            onResult(response);
        else
            Log.Warning("Error of type \"{0}\" occurred: {1}", response.type, response.error);
    }

    static T Read<T>(WebRequest request, bool mayLog)
        where T : Response, new()
    {
        if (request.IsNetworkError || request.Text == "")
            return new()
            {
                type = "network",
                error = Locale.Text("Failed to make server request. Error code received: {0}", request.Status),
            };
        if (mayLog)
            Log.Debug("Server response: {0}", request.Text);
        try
        {
            var response = Json.FromJson<T>(request.Text);
            if (!response.ok && !response.hasError)
                (response.type, response.error) = (
                    "unknown",
                    Locale.Text("Failed to make request, server response not ok but no error was given.")
                );
            return response;
        }
        catch (JsonException exception)
        {
            return new()
            {
                type = "exception",
                error = Locale.Text("Exception occurred while handling server response: {0}", exception),
            };
        }
    }
}
