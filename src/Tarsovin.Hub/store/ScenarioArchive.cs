using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Tarsovin.Hub;

/// <summary>
/// Checks an upload and packs it again, so that nothing but plain files with plain names reaches a player. An upload
/// has the scenario's files at its top; a download has them in a folder "scenario".
/// </summary>
static class ScenarioArchive
{
    const int MostEntries = 1000;
    const int MostUnpackedBytes = 64 * 1024 * 1024;
    const int LongestName = 160;
    const int MostMetaBytes = 256 * 1024;
    const string MetaFile = "meta.json";
    const string PublishersNote = "publish.json";

    public static byte[] Repack(byte[] upload)
    {
        try
        {
            using var source = new ZipArchive(new MemoryStream(upload), ZipArchiveMode.Read, false, Encoding.UTF8);
            var files = FilesIn(source);
            CheckMeta(files.GetValueOrDefault(MetaFile));
            return Pack(files);
        }
        catch (Exception fault)
            when (fault is InvalidDataException or NotSupportedException or IOException or ArgumentException)
        {
            throw Bad("It cannot be read as a zip archive.");
        }
    }

    static Dictionary<string, ZipArchiveEntry> FilesIn(ZipArchive source)
    {
        if (source.Entries.Count > MostEntries)
            throw Bad($"It has more than {MostEntries} entries.");
        Dictionary<string, ZipArchiveEntry> files = [];
        HashSet<string> seen = new(StringComparer.OrdinalIgnoreCase);
        foreach (var entry in source.Entries.Where(entry => entry.FullName != "./"))
        {
            string name = entry.FullName.Replace('\\', '/');
            if (name.Length > LongestName || !name.TrimEnd('/').Split('/').All(IsPlain) || !seen.Add(name))
                throw Bad("The name of an entry is not safe, or comes twice.");
            if (!name.EndsWith('/') && name != PublishersNote)
                files[name] = entry;
        }
        return files;
    }

    // On every system: Windows drops the dots and spaces that end a name, and a colon starts a drive or a stream.
    static bool IsPlain(string step) =>
        step is not ("" or [.., '.' or ' ']) && !step.Any(it => char.IsControl(it) || ":*?\"<>|".Contains(it));

    static void CheckMeta(ZipArchiveEntry? meta)
    {
        try
        {
            using var text = new MemoryStream();
            if (meta != null)
                Copy(meta, text, MostMetaBytes);
            text.Position = 0;
            using var json = JsonDocument.Parse(text, new() { AllowTrailingCommas = true });
            if (json.RootElement.ValueKind != JsonValueKind.Object)
                throw new JsonException();
        }
        catch (JsonException)
        {
            throw Bad($"It has no readable {MetaFile}.");
        }
    }

    static byte[] Pack(Dictionary<string, ZipArchiveEntry> files)
    {
        using var packed = new MemoryStream();
        using (var target = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            long room = MostUnpackedBytes;
            foreach (var (name, entry) in files)
            {
                using var copy = target.CreateEntry("scenario/" + name).Open();
                room -= Copy(entry, copy, room);
            }
        }
        var archive = packed.ToArray();
        return archive.Length <= HubLimits.ArchiveBytes ? archive : throw Bad("It is too large.");
    }

    // Counted as they come, since the length that an entry states may be a lie.
    static long Copy(ZipArchiveEntry entry, Stream target, long room)
    {
        using var contents = entry.Open();
        var buffer = new byte[16 * 1024];
        long total = 0;
        while (contents.Read(buffer) is > 0 and var count)
        {
            if (Math.Max(total += count, entry.Length) > room)
                throw Bad("It is too large once unpacked.");
            target.Write(buffer, 0, count);
        }
        return total;
    }

    static Refusal Bad(string reason) => new("archive", "The archive was refused. " + reason);
}
