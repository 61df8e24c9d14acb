/*
 * Converts the items of a packet to bytes and back. Encode writes a tag and then the data through
 * an EncodeRaw overload, and Decode reads the tag and picks the matching reader. All bytes pass
 * through Next, which moves the shared position contentsByteCount, so items must be read in the
 * order in which they were written. Next throws InvalidDataException if the buffer has no room:
 * EncodePacket logs and rethrows it, while DecodePacket marks the packet as invalid. A new type
 * needs a DataType, a case in Encode and an arm in Decode.
 */
using System.Buffers.Binary;
using System.Text;
using ReceiptName = vantor.game.MultiplayerPacketReceiptManager.ReceiptName;

namespace vantor.game;

// Each value is a byte for its type, followed by the data in little-endian order. The length of an array or of bytes
// also begins with the byte for its type, INTEGER. That of a string does not.
public sealed partial class VantorPacket
{
    void Encode(object? value)
    {
        switch (value)
        {
            case int number:
                Tag(DataType.INTEGER).EncodeRaw(number);
                break;
            case string text:
                Tag(DataType.STRING).EncodeRaw(text);
                break;
            case float number:
                Tag(DataType.FLOAT).EncodeRaw(number);
                break;
            case bool flag:
                Tag(DataType.BOOL).EncodeRaw(flag);
                break;
            case Vector2 vector:
                Tag(DataType.VECTOR2).EncodeRaw(vector.X).EncodeRaw(vector.Y);
                break;
            case Vector3 vector:
                Tag(DataType.VECTOR3).EncodeRaw(vector.X).EncodeRaw(vector.Y).EncodeRaw(vector.Z);
                break;
            case ulong id:
                BinaryPrimitives.WriteUInt64LittleEndian(Tag(DataType.ULONG).Next(8), id);
                break;
            // A byte[] is also an Array, so this case must come before that one, which would pass
            // on single bytes, for which there is no case. The length goes through Encode and so
            // gets its own tag: three bytes become 6, 0, 3, 0, 0, 0 and the data, 9 bytes in all.
            case byte[] bytes:
                Tag(DataType.BYTES).Encode(bytes.Length);
                bytes.CopyTo(Next(bytes.Length));
                break;
            case Array values:
                Tag(DataType.ARRAY).Encode(values.Length);
                // Each element carries its own tag, so an array may mix types and hold other
                // arrays.
                foreach (object? element in values)
                    Encode(element);
                break;
            case MultiplayerZoneMetadata zone:
                Tag(DataType.ZONE_METADATA).EncodeRaw(zone);
                break;
            case MultiplayerMinimap.SoldierToken soldier:
                Tag(DataType.SOLDIER_TOKEN).EncodeRaw(soldier);
                break;
            case ReceiptName receipt:
                Tag(DataType.RECEIPT).EncodeRaw((int)receipt);
                break;
            case MultiplayerTokenMetadata token:
                Tag(DataType.TOKEN_METADATA).EncodeRaw(token);
                break;
            case AuthorityLossMetadata loss:
                Tag(DataType.AUTHORITY_LOSS_METADATA).EncodeRaw(loss);
                break;
            default:
                throw new InvalidDataException($"A packet cannot carry {value?.GetType().Name ?? "a missing value"}.");
        }
    }

    /// <summary>
    /// Arrays lose their element type: an int[] with 1 and 2 comes back as an object[] with two
    /// boxed ints, which cannot be cast to int[].
    /// </summary>
    object Decode() =>
        (DataType)Next(1)[0] switch
        {
            DataType.INTEGER => DecodeRawInt(),
            DataType.STRING => DecodeRawString(),
            DataType.FLOAT => DecodeRawFloat(),
            DataType.BOOL => DecodeRawBool(),
            DataType.VECTOR3 => new Vector3(DecodeRawFloat(), DecodeRawFloat(), DecodeRawFloat()),
            DataType.VECTOR2 => new Vector2(DecodeRawFloat(), DecodeRawFloat()),
            DataType.BYTES => Next(SkipTag().DecodeRawCount()).ToArray(),
            DataType.ARRAY => DecodeValues(SkipTag().DecodeRawCount()),
            DataType.ULONG => BinaryPrimitives.ReadUInt64LittleEndian(Next(8)),
            DataType.ZONE_METADATA => DecodeRawZone(),
            DataType.SOLDIER_TOKEN => DecodeRawSoldier(),
            DataType.RECEIPT => (ReceiptName)DecodeRawInt(),
            DataType.TOKEN_METADATA => DecodeRawToken(),
            DataType.AUTHORITY_LOSS_METADATA => DecodeRawLoss(),
            var unknown => throw new InvalidDataException($"No item has the tag {unknown}."),
        };

    object[] DecodeValues(int count)
    {
        var values = new object[count];
        for (int i = 0; i < count; i++)
            values[i] = Decode();
        return values;
    }

    VantorPacket Tag(DataType tag)
    {
        Next(1)[0] = (byte)tag;
        return this;
    }

    VantorPacket SkipTag()
    {
        Next(1);
        return this;
    }

    VantorPacket EncodeRaw(int number)
    {
        BinaryPrimitives.WriteInt32LittleEndian(Next(4), number);
        return this;
    }

    /// <summary>
    /// The bits are sent unchanged: 1.0 is 0x3F800000, which gives the bytes 0, 0, 128, 63.
    /// </summary>
    VantorPacket EncodeRaw(float number) => EncodeRaw(BitConverter.SingleToInt32Bits(number));

    VantorPacket EncodeRaw(bool flag)
    {
        Next(1)[0] = (byte)(flag ? 1 : 0);
        return this;
    }

    VantorPacket EncodeRaw(string? text)
    {
        // Counts UTF-8 bytes, not characters: "é" counts as 2.
        int length = Encoding.UTF8.GetByteCount(text ?? throw new InvalidDataException("A text is missing."));
        // EncodeRaw(length) runs before Next(length), so the length precedes the text.
        Encoding.UTF8.GetBytes(text, EncodeRaw(length).Next(length));
        return this;
    }

    int DecodeRawInt() => BinaryPrimitives.ReadInt32LittleEndian(Next(4));

    float DecodeRawFloat() => BitConverter.Int32BitsToSingle(DecodeRawInt());

    bool DecodeRawBool() => Next(1)[0] != 0;

    string DecodeRawString() => Encoding.UTF8.GetString(Next(DecodeRawCount()));

    /// <summary>
    /// Every element takes at least one byte, so a valid count is never larger than the number of remaining bytes.
    /// </summary>
    int DecodeRawCount()
    {
        int count = DecodeRawInt();
        // The position is already past the count here. If it is 10 in a buffer of 20 bytes, a
        // count of 10 passes and 11 throws. Adding the count to the position instead could
        // overflow for a huge count.
        return count >= 0 && count <= bufferContents.Length - contentsByteCount
            ? count
            : throw new InvalidDataException($"The count {count} does not fit the packet.");
    }
}
