namespace com.vantorstudios.foundation;

/// <summary>The versions of the save format. New saves use <see cref="V39"/>.</summary>
public enum SerializationVersion
{
    V0 = 0,
    V1 = 1,
    V2 = 2,
    V3 = 3,
    V4 = 4,
    V5 = 5,
    V6 = 6,
    V7 = 7,
    V8 = 8,
    V9 = 9,
    V10 = 10,
    V11 = 11,
    V12 = 12,
    V13 = 13,
    V14 = 14,
    V15 = 15,
    V16 = 16,
    V17_MOBILE = 17,
    V18 = 18,
    V20 = 20,
    V21 = 21,
    V22 = 22,
    V25 = 25,
    V26 = 26,
    V27 = 27,
    V28 = 28,
    V29 = 29,
    V30 = 30,
    V31 = 31,
    V32 = 32,
    V33 = 33,
    V34 = 34,
    V35 = 35,
    V36 = 36,
    V38 = 38,
    V39 = 39,

    /// <summary>No save is written with this version.</summary>
    v999 = 999,
}

/// <summary>The first version of the save format that contains the field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SerializeVersionAttribute(SerializationVersion version) : Attribute
{
    public readonly SerializationVersion version = version;
}
