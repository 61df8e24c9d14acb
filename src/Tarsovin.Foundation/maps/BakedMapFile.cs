using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace com.vantorstudios.foundation;

/// <summary>Reads and writes a <see cref="BakedMap"/> as gzipped JSON. Use <c>zcat</c> to view it.</summary>
public static partial class BakedMapFile
{
    static readonly JsonSerializerOptions Options = new()
    {
        TypeInfoResolver = Contract.Default,
        IgnoreReadOnlyProperties = true,
        Converters = { new PointConverter() },
    };

    public static BakedMap Read(byte[] bytes)
    {
        using var json = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        return JsonSerializer.Deserialize<BakedMap>(json, Options)
            ?? throw new InvalidDataException("The map is empty.");
    }

    public static byte[] Write(BakedMap map)
    {
        var bytes = new MemoryStream();
        using (var json = new GZipStream(bytes, CompressionLevel.SmallestSize))
            JsonSerializer.Serialize(json, map, Options);
        return bytes.ToArray();
    }

    // Generates the types' metadata at build time. Collecting it by reflection would take longer than reading the map.
    [JsonSerializable(typeof(BakedMap))]
    [JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
    sealed partial class Contract : JsonSerializerContext;

    /// <summary>Writes a vector as [x, y].</summary>
    sealed class PointConverter : JsonConverter<Vector2>
    {
        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            reader.Read();
            float x = reader.GetSingle();
            reader.Read();
            float y = reader.GetSingle();
            reader.Read();
            return new Vector2(x, y);
        }

        public override void Write(Utf8JsonWriter writer, Vector2 point, JsonSerializerOptions options)
        {
            writer.WriteStartArray();
            writer.WriteNumberValue(point.X);
            writer.WriteNumberValue(point.Y);
            writer.WriteEndArray();
        }
    }
}
