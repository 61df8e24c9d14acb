namespace com.vantorstudios.foundation;

/// <summary>The handle of symbols pushed with <see cref="Locale.AddSymbolSet"/>. Disposing it withdraws them.</summary>
public class SymbolSet(Dictionary<string, Func<string?>> symbols) : IDisposable
{
    public Dictionary<string, Func<string?>> symbols { get; } = symbols;

    public void Dispose()
    {
        Log.Info("Deleting symbol set");
        Locale.RemoveSymbolSet(this);
    }
}
