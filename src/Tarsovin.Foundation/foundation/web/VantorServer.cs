using System.Text.Json;

namespace com.vantorstudios.foundation;

/// <summary>
/// Common code for clients of JSON web services: sending requests, parsing replies and reporting errors.
/// </summary>
public static class VantorServer
{
    [Serializable]
    public class Response
    {
        public string? error;

        /// <summary>The type of the error: one from the server, or "network", "unknown" or "exception".</summary>
        public string? type;

        /// <summary>Whether the error is temporary, according to the server. Not used.</summary>
        public bool transient;
        public bool ok;

        public bool hasError => !string.IsNullOrEmpty(error);
    }

    public static WebRequest CreatePostRequest<T>(string url, T data)
        where T : notnull => WebRequest.Post(url, Json.ToJson(data), "application/json");

    /// <summary>
    /// Parses the reply of a finished request and passes it to the callback, even if the request failed. Set
    /// <paramref name="mayLog"/> to false if the reply contains a secret.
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
