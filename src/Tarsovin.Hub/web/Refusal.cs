using System.Text.Json;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Extensions.DependencyInjection;

namespace Tarsovin.Hub;

/// <summary>Thrown to refuse a web request. The message is for the player, and never repeats what they sent.</summary>
public sealed class Refusal(string type, string message) : Exception(message)
{
    public string Type => type;

    /// <summary>200 even for most errors, because the clients read the message only from successful replies.</summary>
    public int Status { get; init; } = StatusCodes.Status200OK;
    public bool IsTransient { get; init; }

    public static Refusal NotFound(string message) =>
        new("not_found", message) { Status = StatusCodes.Status404NotFound };

    /// <summary>Middleware that turns every failure into a reply with its reason.</summary>
    public static async Task ReplyToFailures(HttpContext exchange, RequestDelegate next)
    {
        Refusal? refusal;
        try
        {
            await next(exchange);
            refusal = exchange.Response.StatusCode >= 400 ? WithStatus(exchange.Response.StatusCode) : null;
        }
        catch (ConnectionResetException)
        {
            // The web server notices the reset a moment later. Until then, it would read on and log errors.
            await Task.Delay(HubLimits.Timeout, exchange.RequestAborted);
            return;
        }
        catch (Exception fault) when (!exchange.Response.HasStarted && !exchange.RequestAborted.IsCancellationRequested)
        {
            refusal = For(fault, exchange);
        }
        if (refusal == null || exchange.Response.HasStarted)
            return;
        exchange.Response.StatusCode = refusal.Status;
        await exchange.Response.WriteAsJsonAsync(new Reply(false, refusal.Message, refusal.Type, refusal.IsTransient));
    }

    static Refusal For(Exception fault, HttpContext exchange)
    {
        switch (fault)
        {
            case Refusal refusal:
                return refusal;
            case BadHttpRequestException bad:
                return WithStatus(bad.StatusCode);
            case JsonException or InvalidDataException or EndOfStreamException:
                return new("invalid", "The request could not be read.") { Status = StatusCodes.Status400BadRequest };
            default:
                exchange
                    .RequestServices.GetRequiredService<ILogger<Refusal>>()
                    .LogError(fault, "{Route} failed", exchange.GetEndpoint()?.DisplayName);
                return WithStatus(StatusCodes.Status500InternalServerError);
        }
    }

    static Refusal WithStatus(int status) =>
        new("http", ReasonPhrases.GetReasonPhrase(status) + ".")
        {
            Status = status,
            IsTransient = status is StatusCodes.Status429TooManyRequests or >= 500,
        };
}
