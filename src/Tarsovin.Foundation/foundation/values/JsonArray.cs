namespace com.vantorstudios.foundation;

/// <summary>Wraps an array so that it can be the root of a JSON record.</summary>
[Serializable]
public class JsonArray<T>
{
    public T[]? array;
}
