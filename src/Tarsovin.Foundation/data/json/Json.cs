using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace com.vantorstudios.foundation;

/// <summary>
/// Converts plain objects to and from JSON, for saves, settings, scenarios and web replies. Includes the public
/// writable fields and those marked <see cref="SavedAttribute"/>, but not those marked
/// <see cref="NonSerializedAttribute"/>. A field whose type is a class is included only if that class is marked
/// <see cref="SerializableAttribute"/>. Of .NET's collections, only arrays and lists are included.
/// </summary>
public static class Json
{
    static readonly JsonDocumentOptions ReadOptions = new() { AllowTrailingCommas = true };

    public static string ToJson(object record, bool pretty = false)
    {
        using var text = new MemoryStream();
        var options = new JsonWriterOptions
        {
            Indented = pretty,
            IndentSize = 4,
            NewLine = "\n",
            MaxDepth = 64,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        };
        using (var writer = new Utf8JsonWriter(text, options))
            JsonRecordWriter.WriteRecord(writer, record, record.GetType());
        return Encoding.UTF8.GetString(text.ToArray());
    }

    /// <summary>
    /// Creates an object and fills it from the text. Throws <see cref="JsonException"/> if the text is not a JSON
    /// object.
    /// </summary>
    public static T FromJson<T>(string json)
    {
        var record = JsonContract.Create(typeof(T));
        FromJsonOverwrite(json, record);
        return (T)record;
    }

    /// <summary>
    /// Overwrites the fields that the text contains, and leaves the others unchanged. Ignores unknown keys and values
    /// of the wrong type. Throws <see cref="JsonException"/> if the text is not a JSON object, before any field is
    /// changed.
    /// </summary>
    public static void FromJsonOverwrite(string json, object record)
    {
        // Skip the byte-order mark of some editors, and the NUL characters that decryption leaves at the end.
        using var document = JsonDocument.Parse(json.AsMemory().TrimStart('\uFEFF').TrimEnd('\0'), ReadOptions);
        if (document.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException("The text is not a JSON object.");
        JsonRecordReader.Overwrite(document.RootElement, record);
    }
}

/// <summary>Includes a non-public field in the object's <see cref="Json"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SavedAttribute : Attribute;
