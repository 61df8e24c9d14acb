namespace com.vantorstudios.foundation;

/// <summary>An object that can be saved. The same method saves and loads it, depending on the phase.</summary>
public interface Serializable
{
    void Serialize(Context context, SerializationVersion version, Phase phase);
}

/// <summary>An object that is notified when the whole file has been saved or loaded.</summary>
public interface ISerializeCompleted
{
    void SerializeComplete(Context context, SerializationVersion version, Phase phase);
}

/// <summary>Whether a <see cref="Context"/> saves or loads.</summary>
public enum Phase
{
    Loading = 0,
    Saving = 1,
}
