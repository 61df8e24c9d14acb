namespace com.vantorstudios.foundation;

/// <summary>An object that is kept in a save. One body both writes and reads it.</summary>
public interface Serializable
{
    void Serialize(Context context, SerializationVersion version, Phase phase);
}

/// <summary>A saved object that wants to hear when the whole file is done.</summary>
public interface ISerializeCompleted
{
    void SerializeComplete(Context context, SerializationVersion version, Phase phase);
}

/// <summary>The direction of a <see cref="Context"/>.</summary>
public enum Phase
{
    Loading = 0,
    Saving = 1,
}
