namespace com.vantorstudios.foundation;

/// <summary>
/// Symbols such as {zone}, which texts can contain, and their values. They are added with
/// <see cref="Locale.AddSymbolSet"/>, and removed when the set is disposed.
/// </summary>
public class SymbolSet(Dictionary<string, Func<string?>> symbols) : IDisposable
{
    public Dictionary<string, Func<string?>> symbols { get; } = symbols;

    public void Dispose()
    {
        Log.Info("Deleting symbol set");
        Locale.RemoveSymbolSet(this);
    }
}
