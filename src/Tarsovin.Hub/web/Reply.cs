namespace Tarsovin.Hub;

/// <summary>What every answer of the store and the accounts begins with.</summary>
public record Reply(bool Ok = true, string Error = "", string Type = "", bool Transient = false)
{
    public static readonly Reply Done = new();
}
