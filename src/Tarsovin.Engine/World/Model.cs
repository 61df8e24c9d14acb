/*
 * Turns a line-based text into coloured meshes, one for each named part and one of the whole.
 * Parse sends each line either to a new part or, through AddShape, into the SolidBuilder of the
 * latest part, so the order of lines decides which part owns a shape. Faults in a line travel as
 * FormatException, which Parse tags with the line's number and FromAsset turns into a logged error
 * and null. Build can be called repeatedly, and the nodes it makes share the part meshes.
 */
using System.Globalization;

namespace Tarsovin.Engine;

/// <summary>A few coloured solids in named parts. The text format is in assets/models/README.md.</summary>
public sealed class Model
{
    public const string Extension = ".model";

    Model(Mesh whole, List<(string Name, Mesh Mesh)> parts) => (Mesh, Parts) = (whole, parts);

    /// <summary>All parts in one mesh.</summary>
    public Mesh Mesh { get; }
    public IReadOnlyList<(string Name, Mesh Mesh)> Parts { get; }

    /// <exception cref="FormatException">The text is invalid. The message has the line's number.</exception>
    public static Model Parse(string text)
    {
        // Shapes before the first "part" line go into "Body".
        List<(string Name, SolidBuilder Shapes)> parts = [("Body", new())];
        foreach (var (index, line) in text.Split('\n').Index())
        {
            // Splitting on null means any whitespace, which also drops the '\r' of Windows line
            // ends. A blank or comment-only line gives no words and is skipped.
            string[] words = line.Split("//")[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words is ["part", var name])
                    parts.Add((name, new()));
                else if (words.Length > 0)
                    AddShape(parts[^1].Shapes, words);
            }
            catch (FormatException fault)
            {
                throw new FormatException($"Line {index + 1}: {fault.Message}");
            }
        }

        // Parts without shapes are dropped, such as "Body" when the text opens with a "part" line.
        var meshes = parts
            .Where(part => !part.Shapes.IsEmpty)
            .Select(part => (part.Name, Mesh: part.Shapes.ToMesh()))
            .ToList();
        var whole = new SolidBuilder();
        foreach (var part in meshes)
            whole.AddMesh(Matrix4x4.Identity, part.Mesh, Color.White);
        return new(whole.ToMesh(), meshes);
    }

    /// <summary>Creates a node with a child <see cref="MeshNode"/> for each part, which has the part's name.</summary>
    public Node Build(string name = "Model") =>
        new(name, [.. Parts.Select(part => new MeshNode(part.Name, part.Mesh))]);

    internal static Model? FromAsset(string path)
    {
        if (Resources.FileOf(path, Extension) is not { } file)
            return null;
        try
        {
            return Parse(File.ReadAllText(file));
        }
        catch (FormatException fault)
        {
            EngineLog.Error($"The model '{path}' is broken. {fault.Message}");
            return null;
        }
    }

    static void AddShape(SolidBuilder shapes, string[] words)
    {
        // Kind, colour, three coordinates and three sizes make 8 words; options start at index 8.
        if (words.Length < 8)
            throw new FormatException("a shape needs its kind, a colour, a position and a size.");

        var color = Color.Hex(words[1]);
        var size = new Vector3(Number(words[5]), Number(words[6]), Number(words[7]));
        // A NaN size also fails this comparison.
        if (!Vector3.GreaterThanAll(size, Vector3.Zero))
            throw new FormatException("sizes must be above zero.");

        var options = words[8..].Select(Option).ToDictionary();
        // An option that is not given counts as 0 degrees.
        float Angle(string option) => float.DegreesToRadians(options.GetValueOrDefault(option));
        // The file has heights above the ground, but z points down.
        var place =
            Matrix4x4.CreateRotationY(-Angle("roll"))
            * Matrix4x4.CreateRotationX(Angle("tilt"))
            * Matrix4x4.CreateRotationZ(Angle("turn"))
            * Matrix4x4.CreateTranslation(Number(words[2]), Number(words[3]), -Number(words[4]));
        // Limited to 3 to 64, then cut to a whole number: "sides=2" gives 3 and "sides=6.9" gives
        // 6.
        int sides = (int)Maths.Clamp(options.GetValueOrDefault("sides", 8), 3, 64);

        switch (words[0])
        {
            case "box":
                shapes.AddBox(place, size, new(options.GetValueOrDefault("top", 1)), color);
                break;
            case "prism":
                // Unlike a box, the second factor stays 0 whatever "top" says.
                shapes.AddBox(place, size, new(options.GetValueOrDefault("top", 1), 0), color);
                break;
            case "cone":
                // Differs from a cylinder only in the default of "top", so a cone with "top=1" is
                // a cylinder.
                shapes.AddRound(place, size, options.GetValueOrDefault("top", 0), sides, color);
                break;
            case "cylinder":
                shapes.AddRound(place, size, options.GetValueOrDefault("top", 1), sides, color);
                break;
            default:
                throw new FormatException($"there is no shape '{words[0]}'.");
        }
    }

    /// <summary>
    /// Needs exactly one '=' and a known lower-case name. Options that a shape does not use, such
    /// as "sides" on a box, are accepted without effect.
    /// </summary>
    static (string, float) Option(string word) =>
        word.Split('=') is [("turn" or "tilt" or "roll" or "top" or "sides") and var name, var value]
            ? (name, Number(value))
            : throw new FormatException($"there is no option '{word}'.");

    /// <summary>
    /// The invariant culture keeps "0.5" the same number on systems that write decimals with a
    /// comma.
    /// </summary>
    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
}
