namespace com.vantorstudios.foundation;

/// <summary>Wraps an array, because a JSON file must contain an object.</summary>
[Serializable]
public class JsonArray<T>
{
    public T[]? array;
}
