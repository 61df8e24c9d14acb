namespace Tarsovin.Hub;

/// <summary>The fields that every reply of the store and of the accounts has.</summary>
public record Reply(bool Ok = true, string Error = "", string Type = "", bool Transient = false)
{
    public static readonly Reply Done = new();
}
