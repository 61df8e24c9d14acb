/*
 * Copies values from parsed JSON into the fields of an existing object. Overwrite matches property
 * names to members, and ReadValue converts each JSON value to the field's type by way of ReadList,
 * ReadColor, ReadScalar or, for nested objects, Overwrite again. A null result means a misfit, not
 * a JSON null, so one bad value leaves its field as it was and the rest of the object still loads.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace com.vantorstudios.foundation;

/// <summary>Fills an object from JSON. See <see cref="JsonContract"/> for its fields.</summary>
static class JsonRecordReader
{
    public static void Overwrite(JsonElement json, object record)
    {
        var members = JsonContract.MembersOf(record.GetType());
        foreach (var property in json.EnumerateObject())
        {
            // Unknown keys are skipped. A field whose key is absent is not visited, so it keeps
            // its value.
            if (!members.TryGetValue(property.Name, out var member))
                continue;
            var field = member.Field;
            // The current value goes along so that a nested object keeps the fields its JSON
            // leaves out.
            if (ReadValue(property.Value, field.FieldType, field.GetValue(record)) is { } value)
                field.SetValue(record, value);
            else if (property.Value.ValueKind == JsonValueKind.Null && member.AllowsNull)
                field.SetValue(record, null);
        }
    }

    /// <returns>Null if the JSON value does not fit the type.</returns>
    static object? ReadValue(JsonElement json, Type type, object? current)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (JsonContract.ElementOf(type) is { } elementType)
            return json.ValueKind == JsonValueKind.Array ? ReadList(json, type, elementType) : null;
        if (type.IsPrimitive || type.IsEnum || type == typeof(string))
            return TextOf(json) is { } text ? ReadScalar(text, type) : null;
        if (json.ValueKind != JsonValueKind.Object)
            return null;
        // Must come before the general object case, because the JSON keys are those of JsonColor.
        if (type == typeof(Color))
            return ReadColor(json, current as Color? ?? default);

        // For a struct, this is a boxed copy, so the change takes effect only when the caller
        // stores the returned object.
        var record = current ?? JsonContract.Create(type);
        Overwrite(json, record);
        return record;
    }

    static object ReadList(JsonElement json, Type type, Type elementType)
    {
        // The result has one element per JSON element and replaces the old list; nothing is merged
        // with it.
        var elements = Array.CreateInstance(elementType, json.GetArrayLength());
        int index = 0;
        foreach (var element in json.EnumerateArray())
            elements.SetValue(ReadValue(element, elementType, null) ?? Blank(elementType), index++);
        if (type.IsArray)
            return elements;

        // Filled from the array, not directly from the JSON, because the array has already turned
        // a null for a value type into that type's default.
        var list = (IList)JsonContract.Create(type);
        foreach (var element in elements)
            list.Add(element);
        return list;
    }

    // The value for a list element that is null or does not fit. Dropping the element would shift the positions of the
    // others.
    static object? Blank(Type type)
    {
        if (type == typeof(string))
            return "";
        if (type.IsValueType)
            return null; // Array.SetValue then stores the type's default value.
        return type.IsArray ? Array.CreateInstanceFromArrayType(type, 0) : JsonContract.Create(type);
    }

    static Color ReadColor(JsonElement json, Color current)
    {
        // Starts from the current channels, so {"r":1} over (0, 0, 0, 1) gives (1, 0, 0, 1).
        var channels = new JsonColor(current);
        Overwrite(json, channels);
        return new Color(channels.r, channels.g, channels.b, channels.a);
    }

    // Reads numbers and booleans from their text, because some servers put them in quotes.
    static string? TextOf(JsonElement json) =>
        json.ValueKind switch
        {
            JsonValueKind.String => json.GetString(),
            JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False => json.GetRawText(),
            _ => null,
        };

    static object? ReadScalar(string text, Type type)
    {
        var culture = CultureInfo.InvariantCulture;
        if (type == typeof(string))
            return text;
        if (type == typeof(float))
            return float.TryParse(text, NumberStyles.Float, culture, out var single) ? single : null;
        if (type == typeof(double))
            return double.TryParse(text, NumberStyles.Float, culture, out var precise) ? precise : null;
        // Text that is not "true" or "false" falls through to the number path, where 1 becomes
        // true and 0 false.
        if (type == typeof(bool) && bool.TryParse(text, out var flag))
            return flag;
        // Fractions are cut toward zero: "2.9" gives 2 and "-2.9" gives -2. An enum is read by
        // number, so a member name does not parse and yields null.
        return decimal.TryParse(text, NumberStyles.Float, culture, out var number)
            ? ToWhole(decimal.Truncate(number), type)
            : null;
    }

    static object? ToWhole(decimal number, Type type)
    {
        // A number outside the type's range, such as 300 for a byte, overflows and counts as a
        // misfit.
        try
        {
            if (type == typeof(char))
                return (char)number;
            var whole = Convert.ChangeType(number, Type.GetTypeCode(type), CultureInfo.InvariantCulture);
            // The type code of an enum is that of its underlying type, so the number must still be
            // turned into the enum for SetValue.
            return type.IsEnum ? Enum.ToObject(type, whole) : whole;
        }
        catch (OverflowException)
        {
            return null;
        }
    }
}
