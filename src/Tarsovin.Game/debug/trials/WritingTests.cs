/*
 * Runs the whole measurement in WhenStarted, without yielding between passes. Each pass writes and
 * reads the record as JSON and then its numbers as binary, with a separate Bench.Load scope for
 * each of the four steps. What one step reads is what the next one writes, so the same numbers go
 * round through both formats. UnitTestCheck stands apart and tells whether a test framework is
 * loaded.
 */
namespace vantor.game;

/// <summary>Measures how long it takes to write and read a record as JSON and as binary data.</summary>
public class WritingTests : Component
{
    public int passes = 1000;
    public string jsonfilename = "testjson.json";
    public string binFile = "testbin.bin";

    public TestWriting dataToWrite { get; private set; } = new();

    protected override void WhenStarted()
    {
        var (jsonPath, binaryPath) = (
            Path.Combine(Application.DataFolder, jsonfilename),
            Path.Combine(Application.DataFolder, binFile)
        );
        for (int pass = 0; pass < passes; pass++)
        {
            using (Bench.Load.Scoped("JSON Writer"))
                File.WriteAllText(jsonPath, Json.ToJson(dataToWrite));
            using (Bench.Load.Scoped("JSON Loader"))
                dataToWrite = Json.FromJson<TestWriting>(File.ReadAllText(jsonPath));
            // Each integer takes 4 bytes, so 30000 make 120000. OpenWrite does not shorten an
            // existing file, so reading back relies on the count staying the same.
            using (Bench.Load.Scoped("Binary Writer"))
            using (var writer = new BinaryWriter(File.OpenWrite(binaryPath)))
                dataToWrite.data.ForEach(writer.Write);

            // The reader appends, so the list must be empty first or it would double with each
            // pass. This happens outside the timed scopes.
            dataToWrite.data = [];
            using (Bench.Load.Scoped("Binary Loader"))
            using (var reader = new BinaryReader(File.OpenRead(binaryPath)))
                while (reader.BaseStream.Position < reader.BaseStream.Length)
                    dataToWrite.data.Add(reader.ReadInt32());
        }
    }
}

public class TestWriting
{
    public List<int> data = [.. Enumerable.Range(0, 30000).Select(_ => Rand.Int(0, 100))];
}

public static class UnitTestCheck
{
    /// <summary>
    /// Evaluated once, when the class is initialised; a framework loaded after that does not change
    /// the answer.
    /// </summary>
    public static readonly bool IsUnitTest = AppDomain
        .CurrentDomain.GetAssemblies()
        .Any(assembly => assembly.GetName().Name is "xunit.core" or "nunit.framework");
}
