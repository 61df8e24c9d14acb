/*
 * Supplies the tests on files with a temporary folder, helpers that wait for asynchronous work,
 * and sample data. Load and Save start work that reports through a callback, and Await flushes the
 * pending work to get the result. UnusualScenario fills the records listed by RecordsOf with
 * values from UnusualValue, so that a value lost or altered on the way to a file and back shows
 * up. Settings and Everything play the same part for settings files and binary saves.
 */
using System.Globalization;

namespace Tarsovin.Foundation.Tests;

/// <summary>Provides a temporary folder, and sample data for scenarios, settings and saves.</summary>
public abstract class DataTest : HostedTest
{
    protected readonly string folder = Directory.CreateTempSubdirectory("tarsovin-data-").FullName;

    /// <summary>
    /// The base class cleans up while the folder still exists; the folder is deleted after that.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    protected string At(string name) => Path.Combine(folder, name);

    protected void AssertLogged(string text) => Assert.Contains(lines, line => line.Contains(text));

    /// <summary>
    /// The callback adds to a list instead of setting a variable, so Assert.Single fails both when
    /// it is not called by the end of the flush and when it is called twice.
    /// </summary>
    protected static T Await<T>(Action<Action<T>> start)
    {
        List<T> results = [];
        start(results.Add);
        PendingWork.Flush();
        return Assert.Single(results);
    }

    protected static Error<Scenario> Load(string directory) =>
        Await<Error<Scenario>>(done => new ScenarioLoader("").Load(directory, done));

    protected static List<Error> Save(Scenario scenario) =>
        Await<List<Error>>(done => new ScenarioSaver(scenario).Save(scenario.path, done));

    /// <summary>
    /// The work must finish before it returns: a lazy sequence would be evaluated after the
    /// previous culture is back.
    /// </summary>
    protected static T InCulture<T>(string name, Func<T> work)
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo(name);
        try
        {
            return work();
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    /// <summary>
    /// A scenario in which nearly every field differs from its default and from its initial value in the editor.
    /// </summary>
    protected Scenario UnusualScenario(string name = "scenario")
    {
        var scenario = Scenario.CreateNew(name, folder);
        // The lists are filled before RecordsOf is called below, since only records that exist by
        // then get unusual values.
        scenario.overview.perks = [new(), new()];
        scenario.zone.zones = [new(), new()];
        scenario.initiative.techs = [new(), new()];
        scenario.initiative.actions = [new(), new()];
        // The number rises with each field, so equal types get different values and swapped fields
        // are noticed. The first field gets 1001: an int becomes -1001, a float 143 and
        // gov_support_perc 1/1001. A long also has bit 40 set and so exceeds 32 bits.
        int serial = 1000;
        foreach (var record in RecordsOf(scenario))
        {
            new AttributeBundleGenerator().AssignInitialValues(record);
            foreach (var field in RecordFields.PublicOf(record.GetType()).Where(field => !field.IsInitOnly))
            {
                // A null means that there is no unusual value for the type, and the field keeps
                // its initial value. Texts contain quotes, a comma, a line break and backslashes,
                // which a writer of JSON or sheets has to escape.
                if (UnusualValue(field.Name, field.FieldType, field.GetValue(record), ++serial) is { } value)
                    field.SetValue(record, value);
            }
        }
        // This and the following assignments come after the loop, which would overwrite them.
        scenario.meta.officialScenario = MetaVariables.OfficialScenario.None;
        // This value depends on two other fields, to which the loop gives unrelated numbers.
        // UnusualValue keeps minimum_time_to_do positive, so the divisor is not zero.
        scenario.initiative.actions.ForEach(action =>
            action.max_build_points = action.cost_to_build / action.minimum_time_to_do
        );
        scenario.events = new SCPath { filename = "/events.json", hash = Scenario.ComputeChecksum("{}") };
        scenario.meta.preview = "icon.png";
        // The preview refers to this image by name, so the file has to exist.
        AtomicFile.Write(Path.Combine(scenario.GetImagesDirectory(), "icon.png"), [1]);
        return scenario;
    }

    /// <summary>
    /// Each group comes directly before its own records. The sequence is lazy and reads the
    /// scenario anew on each enumeration.
    /// </summary>
    protected static IEnumerable<object> RecordsOf(Scenario scenario) =>
        scenario
            .GetAllVariables(includeMetaVariables: true)
            .SelectMany(group => group.GetSubVariables().Prepend(group));

    // The fields that are named here have a limited range.
    static object? UnusualValue(string name, Type type, object? current, int serial) =>
        current switch
        {
            bool flag => !flag,
            int => name is "minimum_time_to_do" or "initial_population" ? serial : -serial,
            long => 1L << 40 | (uint)serial,
            float when name == "gov_support_perc" => 1f / serial,
            float => serial / 7f,
            string when name.Contains("Choice") => $"tech{serial}",
            string => $"İ \"{serial}\",\n\\n\\",
            Enum => Enum.GetValues(type).Cast<object>().Last(),
            string[] => new[] { $"a{serial}", "b\\" },
            _ when type == typeof(SpecialOutcome.Type[]) => new[]
            {
                SpecialOutcome.Type.InsurgentUnlock,
                SpecialOutcome.Type.TCTank,
            },
            _ when type == typeof(CoreZoneType[]) => new[] { CoreZoneType.Remote, (CoreZoneType)(serial % 2) },
            _ => null,
        };

    /// <summary>
    /// Without a crypt argument, the default key applies. The initial values differ from those the
    /// tests store, which shows whether a file was really loaded.
    /// </summary>
    protected sealed class Settings(FileStrategy file, CryptFile? crypt = null)
        : BaseGameSettings(file, crypt ?? new CryptFile())
    {
        public int wins;
        public float volume = 0.5f;
        public string name = "nobody";
        public List<int> scores = [];
    }

    /// <summary>An object with a value of each type that can be saved.</summary>
    protected sealed class Everything : Serializable
    {
        public byte tiny;
        public short small;
        public int number;
        public long big;
        public ulong unsigned;
        public float real;
        public string text = "";
        public bool flag;
        public Vector2 point;
        public Vector3 place;
        public Color color;
        public Size size;
        public CoreZoneType kind;
        public List<float> reals = [];
        public List<Vector2> points = [];
        public byte[] bytes = [];
        public short[] smalls = [];
        public int[] numbers = [];
        public float[] weights = [];
        public Set<string> names = new();
        public DateTime when;
        public TimeSpan span;
        public Guid id;
        public LineSegment segment = new();
        public LuaDecisionOption record = new();

        /// <summary>
        /// The values differ from those of a new object, so a field that is not restored is
        /// noticed. The extremes of long and ulong and the non-ASCII text would reveal a narrowing
        /// or a wrong encoding.
        /// </summary>
        public static Everything Filled() =>
            new()
            {
                tiny = 200,
                small = -3,
                number = 7,
                big = long.MinValue,
                unsigned = ulong.MaxValue,
                real = 1.5f,
                text = "İıß",
                flag = true,
                point = new(1, 2),
                place = new(1, 2, 3),
                color = new(0.1f, 0.2f, 0.3f, 0.4f),
                size = new(4, 5),
                kind = CoreZoneType.Remote,
                reals = [1, 2.5f],
                points = [new(3, 4)],
                bytes = [9, 8],
                smalls = [-1],
                numbers = [5, 6],
                weights = [0.25f],
                names = new("a", "b"),
                when = new(2009, 10, 1),
                span = TimeSpan.FromDays(5),
                id = new("00112233-4455-6677-8899-aabbccddeeff"),
                segment = new(new(1, 1), new(2, 2)),
                record = new() { title = "t" },
            };

        public byte[] ToFile()
        {
            using var save = new SaveContext(SerializationVersion.V39);
            save.Serialize(this);
            return save.ToBytes();
        }

        /// <summary>
        /// The same method saves and loads, so the order of the calls is the order in the file, and
        /// a new field needs just one call here. Values passed by ref can be replaced on loading;
        /// the lists and the set are filled in place.
        /// </summary>
        public void Serialize(Context context, SerializationVersion version, Phase phase)
        {
            context.Chapter("Values");
            context
                .Serialize(ref tiny)
                .Serialize(ref small)
                .Serialize(ref number)
                .Serialize(ref big)
                .Serialize(ref unsigned);
            context
                .Serialize(ref real)
                .Serialize(ref text)
                .Serialize(ref flag)
                .Serialize(ref point)
                .Serialize(ref place);
            context.Serialize(ref color).Serialize(ref size).SerializeEnum(ref kind);
            context.Chapter("Lists");
            context
                .Serialize(reals)
                .Serialize(points)
                .Serialize(ref bytes)
                .Serialize(ref smalls)
                .Serialize(ref numbers);
            context.Serialize(ref weights).Serialize(names).Serialize(ref when).Serialize(ref span).Serialize(ref id);
            context.SerializeNullable(segment).Serialize(record.GetType(), record);
        }
    }
}
