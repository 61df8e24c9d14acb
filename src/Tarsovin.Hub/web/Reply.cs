namespace Tarsovin.Hub;

/// <summary>
/// Whether a request has succeeded, and otherwise why not. Replies that only return data do not have these fields.
/// </summary>
public record Reply(bool Ok = true, string Error = "", string Type = "", bool Transient = false)
{
    public static readonly Reply Done = new();
}
