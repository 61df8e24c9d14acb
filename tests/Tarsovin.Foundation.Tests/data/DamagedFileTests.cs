/*
 * Feeds randomly damaged copies of valid files to the code that reads saves, settings, sheets,
 * archives and scenario folders. Each test passes an intact file and a read function to Survives,
 * which damages the bytes anew in each round through Damaged and calls the function. A rejection
 * is either the result false or an exception of a listed type; other exceptions fail the test. The
 * rounds share the random generator, the temporary folder and the lists of logged lines.
 */
using System.Text;
using System.Text.Json;

namespace Tarsovin.Foundation.Tests;

/// <summary>
/// Damaged files either load or report an error. They never crash the program, block it or take much memory.
/// </summary>
public class DamagedFileTests : DataTest
{
    const int Rounds = 2000;
    /// <summary>
    /// 16 &lt;&lt; 20 is 16,777,216 bytes. The limit applies to what a round allocates in total,
    /// including memory that is already free again.
    /// </summary>
    const long MaxBytesPerRead = 16 << 20;

    // The highest number, the highest length of a text, and characters that have a meaning in paths, JSON and sheets.
    static readonly byte[][] Poisons =
    [
        [0xFF, 0xFF, 0xFF, 0x7F],
        [0xFF, 0xFF, 0xFF, 0xFF, 0x07],
        [.. "../"u8],
        [.. "\"\\"u8],
        [.. "null"u8],
        [.. "9e99"u8],
        [0],
    ];

    /// <summary>
    /// The fixed seed gives the same damage in each run, so a failing round can be reproduced.
    /// </summary>
    readonly Random random = new(3);

    /// <summary>
    /// The file must not be empty, because the position has to point at a byte. The input stays
    /// unchanged, as each case builds a new array.
    /// </summary>
    byte[] Damaged(byte[] file)
    {
        int at = random.Next(file.Length);
        var poison = Poisons[random.Next(Poisons.Length)];
        // With 10 bytes and at = 8, case 0 keeps 8 bytes, and case 1 replaces one byte, perhaps by
        // the same value. A poison of 4 bytes gives 12 bytes in case 2 and 14 in case 3. The last
        // case continues at a second random position: from 2 it gives 16 bytes with a repeated
        // part, from 9 it loses one byte.
        return random.Next(5) switch
        {
            0 => file[..at],
            1 => [.. file[..at], (byte)random.Next(256), .. file[(at + 1)..]],
            2 => [.. file[..at], .. poison, .. file.Skip(at + poison.Length)],
            3 => [.. file[..at], .. poison, .. file[at..]],
            _ => [.. file[..at], .. file[random.Next(file.Length)..]],
        };
    }

    /// <param name="read">
    /// Returns whether the file was accepted. Some damaged files must be accepted and some rejected; otherwise, the
    /// damage is too small or too large for a useful test.
    /// </param>
    void Survives(byte[] file, Func<byte[], bool> read, params Type[] failures) =>
        Survives(file, Rounds, read, failures);

    void Survives(byte[] file, int rounds, Func<byte[], bool> read, params Type[] failures)
    {
        Assert.True(read(file));
        int accepted = 0;
        for (int round = 0; round < rounds; round++)
        {
            // The counter covers the whole process, so other threads and the copy made by Damaged
            // count too.
            long before = GC.GetTotalAllocatedBytes();
            try
            {
                accepted += read(Damaged(file)) ? 1 : 0;
            }
            catch (Exception e) when (failures.Any(failure => failure.IsInstanceOfType(e))) { }
            Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, MaxBytesPerRead);
            lines.Clear();
        }
        Assert.InRange(accepted, 1, rounds - 1);
    }

    [Fact]
    public void Saves() =>
        Survives(
            Everything.Filled().ToFile(),
            bytes =>
            {
                errors.Clear();
                using (var load = new LoadContext(bytes))
                    load.Serialize(new Everything());
                return errors.Count == 0;
            },
            typeof(IOException),
            typeof(InvalidDataException),
            typeof(FormatException),
            typeof(JsonException),
            typeof(ArgumentOutOfRangeException)
        );

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Settings_files(bool isDamagedBeforeEncryption)
    {
        const string Text = """{"wins":3,"volume":0.25,"name":"somebody with a long name","scores":[1,2,3]}""";
        var crypt = new CryptFile();
        // With true, the JSON is damaged before encryption, so the damage reaches the parser; with
        // false, the encrypted bytes are damaged. No exception type is listed, so an exception in
        // either case fails the test.
        Survives(
            isDamagedBeforeEncryption ? Encoding.UTF8.GetBytes(Text) : crypt.EncryptData(Text),
            bytes =>
            {
                errors.Clear();
                File.WriteAllBytes(
                    At("settings"),
                    isDamagedBeforeEncryption ? crypt.EncryptData(Encoding.UTF8.GetString(bytes)) : bytes
                );
                // Damage can put the word null in place of a value, but these fields must not
                // become null.
                Assert.True(
                    new Settings(new FileStreamStrategy("settings", folder)) is { name: not null, scores: not null }
                );
                return errors.Count == 0;
            }
        );
    }

    [Fact]
    public void Sheets() =>
        Survives(
            Encoding.UTF8.GetBytes(
                new CSVWriter<TechVariables>(UnusualScenario().initiative.techs).ConvertToString().GetValue()
            ),
            bytes =>
            {
                var sheet = new CSVContainer(Encoding.UTF8.GetString(bytes));
                // All stops at the first row with an error, and it accepts a sheet without rows.
                return Enumerable.Range(0, sheet.Count).All(row => sheet.Load(row, new TechVariables()).Count == 0);
            },
            typeof(FormatException)
        );

    [Fact]
    public void Archives()
    {
        AtomicFile.Write(At("from/meta.json"), [.. "{}"u8]);
        AtomicFile.Write(At("from/images/preview.png"), new byte[500]);
        ZipManager.CreateZipArchive(At("from"), At("a.zip"), includeFolder: false).value?.Dispose();
        // The target is three folders deep, so an entry that climbs up to three levels still lands
        // where Outside sees it.
        string inside = At("deep/down/to");
        Directory.CreateDirectory(inside);
        var outside = Outside();

        Survives(
            File.ReadAllBytes(At("a.zip")),
            bytes =>
            {
                Directory.Delete(inside, recursive: true);
                Directory.CreateDirectory(inside);
                File.WriteAllBytes(At("a.zip"), bytes);
                ZipManager.DecompressZipArchive(At("a.zip"), inside);
                return true;
            },
            typeof(IOException),
            typeof(InvalidDataException)
        );
        Assert.Equal(outside, Outside());

        string[] Outside() =>
            [
                .. Directory
                    .GetFileSystemEntries(folder, "*", SearchOption.AllDirectories)
                    .Where(path => !path.StartsWith(inside + Path.DirectorySeparatorChar))
                    .Order(),
            ];
    }

    [Theory]
    [InlineData("meta.json")]
    [InlineData("overview.json")]
    [InlineData("civilian.json")]
    [InlineData("zones.json")]
    [InlineData("scripts.json")]
    [InlineData("techs.csv")]
    [InlineData("actions.csv")]
    public void Scenario_folders(string name)
    {
        var saved = UnusualScenario();
        Save(saved);
        string file = Path.Combine(saved.path, name);
        Survives(
            File.ReadAllBytes(file),
            rounds: 300,
            bytes =>
            {
                File.WriteAllBytes(file, bytes);
                // No exception type is listed here, so a load without a value is the only
                // permitted rejection.
                if (!Load(saved.path).TryGet(out var scenario))
                    return false;

                var values = RecordsOf(scenario)
                    .SelectMany(record => RecordFields.Of(record.GetType()).Select(field => field.GetValue(record)))
                    .ToList();
                Assert.DoesNotContain(null, values);
                Assert.All(values.OfType<Enum>(), member => Assert.True(Enum.IsDefined(member.GetType(), member)));
                var images = new AttributeBundleGenerator()
                    .GetAllStringValuesFor<ImageUploadAttribute>(scenario)
                    .GetValue();
                Assert.All(images, image => Assert.True(SafePath.StaysInside(image)));
                return true;
            }
        );
        // Neither saving nor loading may leave anything beside the scenario's folder.
        Assert.Equal([saved.path], Directory.GetFileSystemEntries(folder));
    }
}
