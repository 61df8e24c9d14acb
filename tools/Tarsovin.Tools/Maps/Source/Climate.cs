/*
 * Holds the look and relief of a map as plain settings, and a table of ready-made sets that are
 * found by name. Each property starts with a general default, and an entry in the table states
 * just what differs from it, so changing a default also changes the entries that leave it out. An
 * array given by an entry replaces the default array whole; nothing is merged. The entries are
 * built once, when the type is initialised, and a lookup hands out the shared instance. Properties
 * can't be reassigned after construction, but array elements can, and such a write would show in
 * every map that uses that climate.
 */
namespace Tarsovin.Tools;

/// <summary>The colours and landforms that give a map its character. Colours are 0xRRGGBB.</summary>
public sealed record Climate
{
    /// <summary>The terrain at the headquarters.</summary>
    public BakedFloor Floor { get; init; } = BakedFloor.Grass;

    /// <summary>Open ground from driest to wettest.</summary>
    public int[] Ground { get; init; } = [0xE6C88A, 0xCDB672, 0xA9B058, 0x7FA446, 0x56873A];

    /// <summary>Steep ground from the lowest to the highest.</summary>
    public int[] Rock { get; init; } = [0xB4935E, 0x9A7F60, 0xA89C8C];
    /// <summary>
    /// The number of colours varies: seven here, eight in Meadow, five in steppe. Code that picks
    /// one must go by the array's own length.
    /// </summary>
    public int[] Crops { get; init; } = [0x6E9F3C, 0x8DB446, 0xA9C254, 0xC8C464, 0xDDBE58, 0xE6CF7A, 0xB08E56];
    /// <summary>
    /// Varies in length too, from three colours in basalt to six in woodland.
    /// </summary>
    public int[] Leaves { get; init; } = [0x3A6E36, 0x467C36, 0x568A3A, 0x70983E];
    /// <summary>
    /// No entry in the table overrides these, so a change here reaches all the named climates.
    /// </summary>
    public int[] Roofs { get; init; } = [0xF4EAD2, 0xE6D2AA, 0xD9BC8E, 0xFBF6E8, 0xC47A52];
    /// <summary>
    /// Packed as the summary says: 0x6CC4D0 is red 108, green 196, blue 208. Entries override this
    /// together with Deeps, which is darker in all three channels in each pair.
    /// </summary>
    public int Shallows { get; init; } = 0x6CC4D0;
    public int Deeps { get; init; } = 0x2B86B8;
    /// <summary>
    /// Independent of IsArid: setting one does not set the other, so desert and erg state both the
    /// palm and the flag.
    /// </summary>
    public BakedTreeKind Tree { get; init; } = BakedTreeKind.Broadleaf;

    /// <summary>Height above which snow lies.</summary>
    public float SnowLine { get; init; } = 41;

    /// <summary>Height of the hills between the mountains.</summary>
    public float Hills { get; init; } = 9;

    /// <summary>Height of the peaks in mountain zones.</summary>
    public float Peaks { get; init; } = 46;

    /// <summary>How far slopes are cut into steps and mesas, 0 to 1.</summary>
    public float Terraces { get; init; }

    /// <summary>Height of the dunes in desert zones.</summary>
    public float Dunes { get; init; } = 1.5f;

    /// <summary>How much open country is wooded, 0 to 1.</summary>
    public float Woods { get; init; } = 0.3f;

    /// <summary>Streams are dry beds, palms line the fields, and no conifers grow in the hills.</summary>
    public bool IsArid { get; init; }

    /// <summary>The slopes are riddled with cave mouths.</summary>
    public bool HasCaves { get; init; }

    /// <summary>
    /// Differs from a bare new Climate() in its crops and in hills of 10 instead of 9. A MapSource
    /// starts with this instance until another is assigned.
    /// </summary>
    public static readonly Climate Meadow = new()
    {
        Crops = [0xA88CBC, 0x7CA844, 0x9DBB4C, 0xBCC45C, 0xEBCB62, 0xF0C040, 0xECA830, 0xC09450],
        Hills = 10,
    };

    /// <summary>
    /// Must stay below Meadow: static fields are initialised in the order they are written, and
    /// above it the "meadow" entry would store null. Keys match exactly, including case, and a
    /// repeated key would silently replace the earlier entry. Each has five ground and three rock
    /// colours. A snow line of 99 lies far above the entry's peaks, such as 34 in desert, while
    /// poppy's 40 lies below its peaks of 50.
    /// </summary>
    static readonly Dictionary<string, Climate> ByName = new()
    {
        ["meadow"] = Meadow,
        ["alpine"] = new()
        {
            Ground = [0xDCC490, 0xBDB078, 0x98A660, 0x6F9A4C, 0x4C7E40],
            Rock = [0xA08C68, 0x857C72, 0x9C9A9C],
            Leaves = [0x2C6238, 0x38703A, 0x26563A, 0x4A7E3C],
            Tree = BakedTreeKind.Conifer,
            SnowLine = 39,
            Hills = 12,
            Floor = BakedFloor.Stone,
        },
        ["desert"] = new()
        {
            Ground = [0xEBBF84, 0xD9AE78, 0xBFAA68, 0x8AA24C, 0x5A8A3E],
            Rock = [0xD29A64, 0xB8744A, 0xD2A070],
            Tree = BakedTreeKind.Palm,
            SnowLine = 99,
            Peaks = 34,
            Terraces = 0.6f,
            Dunes = 2,
            Woods = 0.12f,
            IsArid = true,
            Floor = BakedFloor.Sand,
        },
        ["woodland"] = new()
        {
            Ground = [0xDCCC90, 0xC4C078, 0xACBC68, 0x8CB058, 0x5C8C44],
            Rock = [0x94905A, 0x8C8468, 0xB4AE98],
            Leaves = [0x2F6A38, 0x3F7A36, 0x568E3C, 0x78A446, 0x90B050, 0xA8B458],
            SnowLine = 99,
            Peaks = 36,
            Hills = 19,
            Woods = 0.24f,
            Shallows = 0x74C8B8,
            Deeps = 0x2C8C9C,
        },
        ["steppe"] = new()
        {
            Ground = [0xE6D2A0, 0xDABF7C, 0xCDB266, 0xB4A858, 0x6E8444],
            Rock = [0xA88C66, 0x80726A, 0x968E92],
            Crops = [0xE2C264, 0xD2A64C, 0xB4B058, 0xEAD48C, 0xA8804E],
            Leaves = [0x2E5A3C, 0x3A6840, 0x28503A, 0x44703E, 0xD09A30],
            Tree = BakedTreeKind.Conifer,
            SnowLine = 38,
            Peaks = 52,
            Hills = 11,
            Woods = 0.15f,
            Shallows = 0x7CB8D0,
            Deeps = 0x2E6CA4,
        },
        ["basalt"] = new()
        {
            Ground = [0xB8A484, 0x9C9270, 0x8C9464, 0x749454, 0x527E48],
            Rock = [0x867A68, 0x645E5C, 0x807A7A],
            Leaves = [0x346C38, 0x447C3A, 0x2A5C36],
            SnowLine = 99,
            Peaks = 48,
            Terraces = 0.55f,
            Woods = 0.22f,
            HasCaves = true,
            Shallows = 0x7CD0CC,
            Deeps = 0x2A94A8,
            Floor = BakedFloor.Stone,
        },
        ["limestone"] = new()
        {
            Ground = [0xEAD8AC, 0xD4C48E, 0xB2B46C, 0x84A650, 0x588A44],
            Rock = [0xCAB088, 0xB49C80, 0xDED2BC],
            SnowLine = 99,
            Terraces = 0.35f,
            Hills = 13,
            Woods = 0.22f,
            Shallows = 0x54D4E4,
            Deeps = 0x1478CC,
            Floor = BakedFloor.Stone,
        },
        ["poppy"] = new()
        {
            Ground = [0xD8B88C, 0xBCA878, 0x9CA864, 0x78A056, 0x52884C],
            Rock = [0xAC8C6C, 0x94746A, 0xA8948E],
            Crops = [0xF0DCD0, 0x9CC058, 0x5E9A40, 0x7CB048, 0x8CB850, 0xF09CB4, 0xE47090, 0xD85868],
            SnowLine = 40,
            Peaks = 50,
            Shallows = 0x88D4C8,
            Deeps = 0x349CAC,
        },
        ["erg"] = new()
        {
            Ground = [0xEEC474, 0xE2BC7C, 0xC8B070, 0x8CA44C, 0x568A3C],
            Rock = [0xCCA064, 0xA87C50, 0x907058],
            Tree = BakedTreeKind.Palm,
            SnowLine = 99,
            Peaks = 30,
            Hills = 7,
            Terraces = 0.4f,
            Dunes = 4,
            Woods = 0.06f,
            IsArid = true,
            Shallows = 0x60D8C8,
            Deeps = 0x1C94AC,
            Floor = BakedFloor.Sand,
        },
        ["volcanic"] = new()
        {
            Ground = [0x8C827A, 0x98886C, 0x889454, 0x68964A, 0x3A7438],
            Rock = [0x8C6850, 0x745448, 0x6C5C58],
            Crops = [0x74A840, 0x94B84C, 0x548C38, 0xC4AC50, 0x7C5840],
            Leaves = [0x2C6C34, 0x3C8034, 0x245C34, 0x58903A],
            SnowLine = 99,
            Peaks = 32,
            Dunes = 0,
            Woods = 0.35f,
            Shallows = 0x70D0C0,
            Deeps = 0x1E7C94,
            Floor = BakedFloor.Stone,
        },
    };

    /// <summary>
    /// Gives null for a name that is not in the table, so the caller must check before assigning
    /// the result to a map; a null name throws.
    /// </summary>
    public static Climate? Named(string name) => ByName.GetValueOrDefault(name);
}
