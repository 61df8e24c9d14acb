using System.Buffers.Binary;

namespace vantor.game;

/// <summary>
/// One message between two players: a call of a method, a new value for a field, or nothing. The constructor encodes or
/// decodes it.
/// </summary>
public sealed partial class VantorPacket
{
    /// <summary>
    /// The largest size of a packet, including the trailer with its hash. Sender and receiver must use the same value.
    /// </summary>
    public const int MaxSize = 4096;
    const int TrailerSize = 4;

    public enum PacketType
    {
        EMPTY,
        METHOD,
        PROPERTY,
    }

    public enum Target
    {
        Host,

        /// <summary>Both players, including the sender.</summary>
        AllPlayers,

        /// <summary>The other player.</summary>
        Player,
    }

    public enum DataType
    {
        INTEGER,
        STRING,
        FLOAT,
        BOOL,
        VECTOR3,
        VECTOR2,
        BYTES,
        ARRAY,
        ULONG,
        ZONE_METADATA,
        SOLDIER_TOKEN,
        RECEIPT,
        TOKEN_METADATA,
        AUTHORITY_LOSS_METADATA,
    }

    public readonly Target target;

    /// <summary>The sender of a received packet, as reported by the hub.</summary>
    public readonly ulong sender;

    byte[] bufferContents = [];
    int contentsByteCount;

    public VantorPacket(Target target)
    {
        this.target = target;
        EncodePacket();
    }

    public VantorPacket(Target target, string method, object[] parameters)
    {
        (this.target, type, receiverName, methodParameters) = (target, PacketType.METHOD, method, parameters);
        EncodePacket();
    }

    VantorPacket(string field, object value, Target target)
    {
        (this.target, type, receiverName, propertyValue) = (target, PacketType.PROPERTY, field, value);
        methodParameters = [value];
        EncodePacket();
    }

    public VantorPacket(byte[] received, ulong sender = 0)
    {
        this.sender = sender;
        DecodePacket(received);
    }

    public PacketType type { get; private set; }
    public string receiverName { get; private set; } = "";
    public object[] methodParameters { get; private set; } = [];
    public object? propertyValue { get; private set; }
    public byte[] contents { get; private set; } = [];

    /// <summary>
    /// False if a received packet cannot be decoded, or if its hash is wrong. One that is too large, or has only a
    /// trailer, counts as an empty packet, which is valid.
    /// </summary>
    public bool isValid { get; private set; } = true;

    /// <summary>Not a constructor, because it would be ambiguous if the value is an array.</summary>
    public static VantorPacket Property(Target target, string field, object value) => new(field, value, target);

    /// <summary>The FNV-1a hash of the content and the four bytes of the trailer, which are still 0.</summary>
    int GenerateContentsHash()
    {
        uint hash = 2166136261;
        foreach (byte next in contents)
            hash = (hash ^ next) * 16777619;
        return (int)hash;
    }

    void EncodePacket()
    {
        bufferContents = new byte[MaxSize - TrailerSize];
        Next(1)[0] = (byte)type;
        try
        {
            if (type != PacketType.EMPTY)
            {
                Encode(receiverName);
                Encode(methodParameters.Length);
                Array.ForEach(methodParameters, Encode);
            }
        }
        catch (InvalidDataException exception)
        {
            Log.Exception(exception, "Exception while encoding packet for method or property {0}", receiverName);
            throw;
        }
        TakeContents();
        BinaryPrimitives.WriteInt32BigEndian(contents.AsSpan(contentsByteCount), GenerateContentsHash());
        contentsByteCount += TrailerSize;
    }

    void DecodePacket(byte[] received)
    {
        if (received.Length > MaxSize)
        {
            Log.Error(
                "Received packet size was larger than expected. Will not unpack. Expected {0}, received {1}",
                MaxSize,
                received.Length
            );
            return;
        }
        if (received.Length == TrailerSize)
            return;
        try
        {
            bufferContents = received[..Math.Max(received.Length - TrailerSize, 0)];
            type = (PacketType)Next(1)[0];
            if (type is PacketType.METHOD or PacketType.PROPERTY)
                DecodeCall();
            TakeContents();
            if (type != PacketType.EMPTY)
                VerifyPacketHash(received, contentsByteCount);
        }
        catch (InvalidDataException exception)
        {
            isValid = false;
            Log.Exception(exception, "Tried to decoded packet but failed.");
        }
    }

    void DecodeCall()
    {
        SkipTag();
        receiverName = DecodeRawString();
        SkipTag();
        if (type == PacketType.METHOD)
            methodParameters = DecodeValues(DecodeRawCount());
        else
        {
            DecodeRawInt(); // The number of values, which is 1.
            propertyValue = Decode();
        }
    }

    // The encryption adds zeros, so the trailer follows the content and is not at the end of the data.
    void VerifyPacketHash(byte[] received, int position)
    {
        int expected = GenerateContentsHash();
        int trailer = BinaryPrimitives.ReadInt32BigEndian(received.AsSpan(position));
        isValid = expected == trailer;
        if (!isValid)
            Log.Error("Unexpected hash code in message: expected {0}, received {1}", expected, trailer);
    }

    void TakeContents()
    {
        contents = new byte[contentsByteCount + TrailerSize];
        bufferContents.AsSpan(0, contentsByteCount).CopyTo(contents);
        bufferContents = [];
    }

    /// <summary>
    /// Returns the next bytes of the buffer, for reading or writing. <see cref="contentsByteCount"/> is the position.
    /// </summary>
    Span<byte> Next(int count)
    {
        if (count > bufferContents.Length - contentsByteCount)
            throw new InvalidDataException($"The packet has no room for {count} more bytes.");
        contentsByteCount += count;
        return bufferContents.AsSpan(contentsByteCount - count, count);
    }
}
