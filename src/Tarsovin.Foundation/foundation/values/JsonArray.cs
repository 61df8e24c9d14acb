namespace com.vantorstudios.foundation;

/// <summary>Wraps an array for <see cref="Json"/>, which reads and writes only objects.</summary>
[Serializable]
public class JsonArray<T>
{
    public T[]? array;
}
