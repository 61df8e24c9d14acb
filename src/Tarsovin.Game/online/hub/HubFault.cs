using System.Net.Http;
using System.Net.WebSockets;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>Why there is no connection to a hub.</summary>
public enum HubFault
{
    None,
    NoHubSet,
    UnknownHost,
    NoAnswer,
    BadCertificate,
    NotAHub,
    OtherVersion,
    WrongToken,
    TooManyAttempts,
    Lost,
}

public static class HubFaults
{
    /// <summary>Returns a translated error message.</summary>
    public static string Explain(this HubFault fault) =>
        fault switch
        {
            HubFault.None => "",
            HubFault.NoHubSet => Locale.Text("You are not signed in to a hub."),
            HubFault.UnknownHost => Locale.Text("No computer has that name. Check the spelling of the address."),
            HubFault.NoAnswer => Locale.Text(
                "Nothing answers at that address. Check that the hub is running, and that the port is right."
            ),
            HubFault.BadCertificate => Locale.Text(
                "No secure connection could be made. The hub's certificate is missing or is not trusted."
            ),
            HubFault.NotAHub => Locale.Text("Something answers at that address, but it is not a Tarsovin hub."),
            HubFault.OtherVersion => Locale.Text("That hub is for another version of the game."),
            HubFault.WrongToken => Locale.Text("The hub did not accept the identity that is stored on this computer."),
            HubFault.TooManyAttempts => Locale.Text(
                "There have been too many attempts from your address. Try again in a minute."
            ),
            _ => Locale.Text("The connection to the hub was lost."),
        };

    public static HubFault From(SignInResult result) =>
        result switch
        {
            SignInResult.Accepted => HubFault.None,
            SignInResult.WrongToken => HubFault.WrongToken,
            _ => HubFault.TooManyAttempts,
        };

    /// <summary>Determines the reason from the exception of a failed connection.</summary>
    public static HubFault From(Exception? exception) =>
        exception switch
        {
            // None of the exceptions in the chain is known, so something that is not a hub has answered.
            null => HubFault.NotAHub,
            OperationCanceledException or TimeoutException => HubFault.NoAnswer,
            // The exception contains the status code only as text.
            WebSocketException { Message: var reason } when reason.Contains("'429'") => HubFault.TooManyAttempts,
            // A proxy answers, but the hub behind it does not.
            WebSocketException { Message: var reason } when reason.Contains("'50") => HubFault.NoAnswer,
            HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError } => HubFault.UnknownHost,
            HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError } => HubFault.NoAnswer,
            HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } =>
                HubFault.BadCertificate,
            _ => From(exception.InnerException),
        };
}
