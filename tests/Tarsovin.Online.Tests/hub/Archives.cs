using System.IO.Compression;

namespace Tarsovin.Online.Tests;

static class Archives
{
    /// <summary>
    /// A zip archive with files of the given lengths. Each file is an empty JSON object that is padded with spaces.
    /// </summary>
    public static byte[] Of(params (string name, long length)[] files)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            foreach (var (name, length) in files)
            {
                var bytes = new byte[length];
                Array.Fill(bytes, (byte)' ');
                "{}"u8.TryCopyTo(bytes);
                using var entry = archive.CreateEntry(name, CompressionLevel.Fastest).Open();
                entry.Write(bytes);
            }
        }
        return packed.ToArray();
    }
}
