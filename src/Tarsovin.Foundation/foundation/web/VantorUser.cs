using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>
/// An account in the scenario store. Results are passed to callbacks on the main thread. Passwords are not stored.
/// </summary>
public class VantorUser(string rootURL)
{
    public readonly string rootURL = rootURL;

    /// <summary>For the caller to set, because logging in does not. Logging out clears it.</summary>
    public string? email;

    /// <summary>The name from the server; null if logged out.</summary>
    public string? username;
    public int userId;
    public string? sessionId;

    [MemberNotNullWhen(true, nameof(sessionId))]
    public bool isLoggedIn => sessionId != null;

    public static void HandleResult(VantorServer.Response response, Action<Error>? onResult) =>
        onResult?.Invoke(Succeeded(response) ? Error.none : new Error(response.error));

    /// <summary>Creates an account, but does not log in.</summary>
    public void Register(string email, string username, string password, Action<Error>? onResult) =>
        Exchange<LoginOrRegisterResponse>(
            Form(
                "/register",
                new()
                {
                    ["email"] = email,
                    ["username"] = username,
                    ["password"] = password,
                }
            ),
            response => HandleResult(response, onResult)
        );

    public void Login(string email, string password, Action<Error>? onResult) =>
        Exchange<LoginOrRegisterResponse>(
            Form("/login", new() { ["email"] = email, ["password"] = password }),
            response =>
            {
                if (TakeSession(response, "Failed to login user! Server responded with error of type \"{0}\": {1}"))
                    Remember(sessionId, email);
                HandleResult(response, onResult);
            }
        );

    public void ExtendSession(Action<Error>? onResult)
    {
        if (!isLoggedIn)
        {
            onResult?.Invoke(new Error(Locale.Text("User session invalid, please login again.")));
            return;
        }
        Exchange<LoginOrRegisterResponse>(
            Form("/login", new() { ["token"] = sessionId }),
            response =>
            {
                TakeSession(
                    response,
                    "Failed to extend user session! Server responded with error of type \"{0}\": {1}"
                );
                HandleResult(response, onResult);
            }
        );
    }

    /// <summary>Deletes the session on this computer, even if the server reports an error.</summary>
    public void Logout(Action<Error>? onResult)
    {
        if (!isLoggedIn)
        {
            onResult?.Invoke(Error.none);
            return;
        }
        Exchange<VantorServer.Response>(
            WebRequest.Post($"{rootURL}/logout?sid={Utils.EscapeUrlParameters(sessionId)}"),
            response =>
            {
                email = username = sessionId = null;
                Remember(null, null);
                HandleResult(response, onResult);
            }
        );
    }

    public void ResetPassword(string email, Action<Error>? onResult) =>
        Exchange<ForgotPasswordResponse>(
            new($"{rootURL}/forgot?email={Utils.EscapeUrlParameters(email)}"),
            response => HandleResult(response, onResult)
        );

    public void ResendConfirmation(string email) =>
        Exchange<VantorServer.Response>(
            WebRequest.Post($"{rootURL}/reconfirm?email={Utils.EscapeUrlParameters(email)}"),
            null
        );

    static bool Succeeded(VantorServer.Response response) => response is { ok: true, hasError: false };

    static void Remember(string? sessionId, string? email)
    {
        var settings = FoundationServices.sharedInstance.GetUserSettings();
        (settings.sessionId, settings.email) = (sessionId, email);
    }

    // Replies are not logged, because they can contain the session id.
    static void Exchange<T>(WebRequest request, Action<T>? onResponse)
        where T : VantorServer.Response, new()
    {
        Coroutines.Start(Run());

        IEnumerator Run()
        {
            yield return request.Send();
            VantorServer.HandleResponse(request, onResponse, mayLog: false);
        }
    }

    // The server expects a URL-encoded form, but with this content type.
    WebRequest Form(string path, Dictionary<string, string> fields) =>
        WebRequest.PostForm(rootURL + path, fields, "application/json");

    bool TakeSession(LoginOrRegisterResponse response, string warning)
    {
        if (Succeeded(response))
            (username, userId, sessionId) = (response.username, response.uid, response.sid);
        else
            Log.Warning(warning, response.type, response.error);
        return Succeeded(response);
    }

    /// <summary>The part of an account that is saved in the settings. It does not include the password.</summary>
    [Serializable]
    public class Settings
    {
        public string? sessionId;
        public string? email;
    }

    [Serializable]
    public class LoginOrRegisterResponse : VantorServer.Response
    {
        public string? username;
        public int uid;
        public string? sid;
    }

    [Serializable]
    public class ForgotPasswordResponse : VantorServer.Response
    {
        public string? message;
    }
}
