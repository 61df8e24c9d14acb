/*
 * Writes an object's fields as JSON by mutual recursion: WriteRecord emits one property per
 * member, and WriteValue picks the JSON form of each value, returning to WriteRecord for nested
 * objects. Members come from the declared type, not the runtime type. The forms match what
 * JsonRecordReader accepts.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace com.vantorstudios.foundation;

/// <summary>Writes an object as JSON. See <see cref="JsonContract"/> for its fields.</summary>
static class JsonRecordWriter
{
    public static void WriteRecord(Utf8JsonWriter writer, object record, Type type)
    {
        writer.WriteStartObject();
        foreach (var (key, member) in JsonContract.MembersOf(type))
        {
            writer.WritePropertyName(key);
            WriteValue(writer, member.Field.GetValue(record), member.Field.FieldType);
        }
        writer.WriteEndObject();
    }

    static void WriteValue(Utf8JsonWriter writer, object? value, Type type)
    {
        // The order matters: string, bool, char and the floating-point types are IConvertible too,
        // and must be caught before that general case.
        switch (value)
        {
            case null:
                writer.WriteNullValue();
                break;
            case string text:
                writer.WriteStringValue(text);
                break;
            case bool flag:
                writer.WriteBooleanValue(flag);
                break;
            case float number when float.IsFinite(number):
                writer.WriteNumberValue(number);
                break;
            case double number when double.IsFinite(number):
                writer.WriteNumberValue(number);
                break;
            // NaN and infinity are not valid JSON numbers, so they are written as strings.
            case float or double:
                // Yields text such as "NaN", which ReadScalar parses back from a quoted string.
                writer.WriteStringValue(Convert.ToString(value, CultureInfo.InvariantCulture));
                break;
            case char letter:
                // Stored as its character code, so 'A' becomes 65, which ToWhole casts back.
                writer.WriteNumberValue(letter);
                break;
            case IConvertible whole:
                // Covers integers and enums; an enum is written as its underlying number.
                writer.WriteNumberValue(whole.ToDecimal(CultureInfo.InvariantCulture));
                break;
            case Color color:
                WriteRecord(writer, new JsonColor(color), typeof(JsonColor));
                break;
            case IList list when JsonContract.ElementOf(type) is { } elementType:
                writer.WriteStartArray();
                foreach (var element in list)
                    WriteValue(writer, element, elementType);
                writer.WriteEndArray();
                break;
            default:
                // The boxed value of a nullable struct is the struct itself, so its members must
                // be looked up on the underlying type.
                WriteRecord(writer, value, Nullable.GetUnderlyingType(type) ?? type);
                break;
        }
    }
}

/// <summary>A colour with the key names that are used in files.</summary>
sealed class JsonColor(Color color)
{
    /// <summary>
    /// Mutable, because ReadColor lets Overwrite fill these fields before it builds the colour from
    /// them.
    /// </summary>
    public float r = color.R;
    public float g = color.G;
    public float b = color.B;
    public float a = color.A;
}
