namespace com.vantorstudios.foundation;

/// <summary>Symbols that were added with <see cref="Locale.AddSymbolSet"/>. Disposing the set removes them.</summary>
public class SymbolSet(Dictionary<string, Func<string?>> symbols) : IDisposable
{
    public Dictionary<string, Func<string?>> symbols { get; } = symbols;

    public void Dispose()
    {
        Log.Info("Deleting symbol set");
        Locale.RemoveSymbolSet(this);
    }
}
