namespace Tarsovin.Hub;

/// <summary>
/// Whether a request has succeeded, and otherwise why not. Replies that only return data do not have these fields.
/// </summary>
/// <param name="Error">The reason, in words for the player.</param>
/// <param name="Type">The kind of error, such as "not_found".</param>
/// <param name="Transient">Whether the same request may succeed later.</param>
public record Reply(bool Ok = true, string Error = "", string Type = "", bool Transient = false)
{
    public static readonly Reply Done = new();
}
