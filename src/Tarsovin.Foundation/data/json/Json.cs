using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace com.vantorstudios.foundation;

/// <summary>
/// The JSON form of a plain record, shared by saves, settings, scenarios and web replies. It holds the public writable
/// fields and those marked <see cref="SavedAttribute"/>, less those marked <see cref="NonSerializedAttribute"/>.
/// A field of a class type is held only if that class is marked <see cref="SerializableAttribute"/>.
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
    /// A new record filled from the text. Throws <see cref="JsonException"/> unless that is a JSON object.
    /// </summary>
    public static T FromJson<T>(string json)
    {
        var record = JsonContract.Create(typeof(T));
        FromJsonOverwrite(json, record);
        return (T)record;
    }

    /// <summary>
    /// Replaces the fields that the text names and leaves the others. Unknown keys and values of the wrong kind are
    /// ignored. Throws <see cref="JsonException"/>, before changing anything, unless the text is a JSON object.
    /// </summary>
    public static void FromJsonOverwrite(string json, object record)
    {
        // Editors put a byte-order mark in front, and deciphering leaves its padding behind.
        using var document = JsonDocument.Parse(json.AsMemory().TrimStart('\uFEFF').TrimEnd('\0'), ReadOptions);
        if (document.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException("The text is not a JSON object.");
        JsonRecordReader.Overwrite(document.RootElement, record);
    }
}

/// <summary>Puts a non-public field into its record's <see cref="Json"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SavedAttribute : Attribute;

/// <summary>A record that checks or rebuilds its state once <see cref="Json"/> has filled its fields.</summary>
public interface IJsonLoaded
{
    void AfterJsonLoaded();
}
