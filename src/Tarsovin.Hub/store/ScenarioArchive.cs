using System.IO.Compression;
using System.IO.Hashing;
using System.Text;
using System.Text.Json;

namespace Tarsovin.Hub;

/// <summary>
/// Checks an upload and packs it again, so that nothing but plain files with plain names reaches a player. An upload
/// has the scenario's files at its top; a download has them in a folder "scenario".
/// </summary>
static class ScenarioArchive
{
    const int MaxEntries = 1000;
    const int MaxUnpackedBytes = 64 * 1024 * 1024;
    const int MaxNameLength = 160;
    const int MaxMetaBytes = 256 * 1024;
    const string MetaFile = "meta.json";

    /// <summary>Links the author's folder to the scenario in the store. Players do not get it.</summary>
    const string PublishFile = "publish.json";

    static readonly HashSet<string> Devices = new(
        ["CON", "PRN", "AUX", "NUL", .. "0123456789".SelectMany(it => new[] { $"COM{it}", $"LPT{it}" })],
        StringComparer.OrdinalIgnoreCase
    );

    public static void Repack(Stream upload, Stream target)
    {
        try
        {
            using var source = new ZipArchive(upload, ZipArchiveMode.Read, leaveOpen: true, Encoding.UTF8);
            var files = FilesIn(source);
            CheckMeta(files.GetValueOrDefault(MetaFile));
            Pack(files, target);
        }
        catch (Exception fault)
            when (fault is InvalidDataException or NotSupportedException or EndOfStreamException or ArgumentException)
        {
            throw Bad("It cannot be read as a zip archive.");
        }
    }

    /// <summary>
    /// Whether every file in the archive still matches its checksum, which the framework does not compare.
    /// </summary>
    public static bool IsSound(string path)
    {
        try
        {
            using var archive = ZipFile.OpenRead(path);
            foreach (var entry in archive.Entries)
            {
                var sum = new Crc32();
                using var contents = entry.Open();
                sum.Append(contents);
                if (sum.GetCurrentHashAsUInt32() != entry.Crc32)
                    return false;
            }
            return true;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    static Dictionary<string, ZipArchiveEntry> FilesIn(ZipArchive source)
    {
        if (source.Entries.Count > MaxEntries)
            throw Bad($"It has more than {MaxEntries} entries.");
        Dictionary<string, ZipArchiveEntry> files = [];
        HashSet<string> names = new(StringComparer.OrdinalIgnoreCase);
        HashSet<string> folders = new(StringComparer.OrdinalIgnoreCase);
        foreach (var entry in source.Entries.Where(entry => entry.FullName != "./"))
        {
            string name = entry.FullName.Replace('\\', '/');
            if (name.Length > MaxNameLength || !name.TrimEnd('/').Split('/').All(IsPlain))
                throw Bad("The name of an entry is not safe.");
            for (int end = name.IndexOf('/'); end >= 0; end = name.IndexOf('/', end + 1))
                folders.Add(name[..end]);
            if (name.EndsWith('/'))
                continue;
            if (!names.Add(name))
                throw Bad("Two of its files have the same name.");
            if (name != PublishFile)
                files[name] = entry;
        }
        return names.Overlaps(folders) ? throw Bad("A file and a folder in it have the same name.") : files;
    }

    // Safe on every system: Windows drops dots and spaces at the end of a name, a colon starts a drive or a stream, and
    // some names are devices, whatever their extension.
    static bool IsPlain(string segment) =>
        segment is not ("" or [.., '.' or ' '])
        && !segment.Any(it => char.IsControl(it) || ":*?\"<>|".Contains(it))
        && !Devices.Contains(segment.Split('.')[0].TrimEnd());

    static void CheckMeta(ZipArchiveEntry? meta)
    {
        try
        {
            using var text = new MemoryStream();
            if (meta != null)
                Copy(meta, text, MaxMetaBytes);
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

    static void Pack(Dictionary<string, ZipArchiveEntry> files, Stream target)
    {
        using (var packed = new ZipArchive(target, ZipArchiveMode.Create, leaveOpen: true))
        {
            long room = MaxUnpackedBytes;
            foreach (var (name, entry) in files)
            {
                using var copy = packed.CreateEntry("scenario/" + name).Open();
                room -= Copy(entry, copy, room);
            }
        }
        if (target.Length > HubLimits.ArchiveBytes)
            throw Bad("It is too large.");
    }

    // Counts the bytes that are unpacked, because the length in the entry may be false.
    static long Copy(ZipArchiveEntry entry, Stream target, long room)
    {
        using var contents = entry.Open();
        var buffer = new byte[16 * 1024];
        long total = 0;
        while (contents.Read(buffer) is > 0 and var count)
        {
            total += count;
            if (Math.Max(total, entry.Length) > room)
                throw Bad("It is too large once unpacked.");
            target.Write(buffer, 0, count);
        }
        return total;
    }

    static Refusal Bad(string reason) => new("archive", "The archive was refused. " + reason);
}
