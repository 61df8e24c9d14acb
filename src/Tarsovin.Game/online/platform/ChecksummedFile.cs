using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace vantor.engine;

/// <summary>
/// Stores a record as JSON in the data folder, with a backup copy. The first line is a checksum of the rest, because
/// damaged data can still be valid JSON.
/// </summary>
/// <param name="shape">
/// The keys and value types that a file must contain if it was written before there was a checksum.
/// </param>
sealed class ChecksummedFile<T>(string name, params (string key, JsonValueKind kind)[] shape)
    where T : class, new()
{
    string BackupName => name + BaseGameSettings.SpareSuffix;

    /// <summary>
    /// Reads the record. If the file is damaged, keeps it under another name, restores the backup and tells the player.
    /// </summary>
    public T Read()
    {
        if (!File.Exists(PathOf(name)))
            return (File.Exists(PathOf(BackupName)) ? TryRead(BackupName) : null) ?? new();
        if (TryRead(name) is { } record)
            return record;

        var spare = TryRead(BackupName);
        ProgressAlerts.ReportDamage(restored: spare != null);
        record = spare ?? new();
        if (App.BackUpUnreadableFile(name))
            Write(record);
        return record;
    }

    public bool Write(T record)
    {
        var bytes = Encoding.UTF8.GetBytes(Checksum.AddTo(Json.ToJson(record, pretty: true)));
        try
        {
            AtomicFile.Write(PathOf(name), bytes);
            AtomicFile.Write(PathOf(BackupName), bytes);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, "Could not write {0}", name);
            ProgressAlerts.ReportWriteFailure();
            return false;
        }
    }

    static string PathOf(string file) => Path.Combine(Application.DataFolder, file);

    T? TryRead(string file)
    {
        try
        {
            string text = File.ReadAllText(PathOf(file));
            return IsIntact(text)
                ? Json.FromJson<T>(text)
                : throw new JsonException("The checksum or the structure is wrong.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning("Could not read {0}: {1}", file, exception.Message);
            return null;
        }
    }

    bool IsIntact(string text)
    {
        if (Checksum.IsRight(text) is { } isRight)
            return isRight;

        using var document = JsonDocument.Parse(text);
        return document.RootElement is { ValueKind: JsonValueKind.Object } root
            && shape.All(part => root.TryGetProperty(part.key, out var value) && value.ValueKind == part.kind);
    }
}

/// <summary>A checksum on the first line of a JSON object. Readers that do not know it take it for one more value.</summary>
static class Checksum
{
    const string Opening = "{\"checksum\": \"";
    const string Closing = "\",";

    public static string AddTo(string json)
    {
        // Without the opening brace, which is in the first line.
        string body = json[1..];
        return FirstLine(body) + body;
    }

    /// <summary>Returns null if the text has no checksum.</summary>
    public static bool? IsRight(string text)
    {
        if (!text.StartsWith(Opening, StringComparison.Ordinal))
            return null;
        // The line end belongs to the rest, and may be that of Windows.
        int end = text.IndexOf(Closing, StringComparison.Ordinal) + Closing.Length;
        return text[..end] == FirstLine(text[end..]);
    }

    static string FirstLine(string body) =>
        $"{Opening}{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(body)), 0, 8)}{Closing}";
}
