using System.Text;
using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>How a shader's output is blended and depth-tested. Things are drawn in this order.</summary>
enum BlendMode
{
    /// <summary>Opaque. Writes to the depth buffer.</summary>
    Solid,

    /// <summary>Translucent. Hidden by solid things in front of it.</summary>
    Decal,

    /// <summary>Translucent. Drawn over everything.</summary>
    Overlay,
}

/// <summary>
/// A file in assets/shaders, with a compiled program for each combination of its variants. A line such as
/// "#pragma variant CLOSE _CloseUp" defines CLOSE while the value _CloseUp is set.
/// </summary>
sealed class ShaderFile
{
    readonly GL gl;
    readonly string name;
    readonly StringBuilder body = new();
    readonly List<(string Symbol, string[] Triggers)> variants = [];
    readonly Dictionary<int, ShaderProgram?> programs = [];

    public ShaderFile(GL gl, string name)
    {
        this.gl = gl;
        this.name = name;
        Read(name);
    }

    public BlendMode BlendMode { get; private set; }

    /// <summary>
    /// The program with the variants that these values turn on. If it does not compile, this logs the error once and
    /// returns null.
    /// </summary>
    public ShaderProgram? ProgramFor(in ShaderValues values)
    {
        int enabled = 0;
        for (int i = 0; i < variants.Count; i++)
        {
            foreach (string trigger in variants[i].Triggers)
            {
                if (values.Value(trigger) is { X: not 0 })
                    enabled |= 1 << i;
            }
        }
        if (!programs.TryGetValue(enabled, out var program))
            programs[enabled] = program = Compile(enabled);
        return program;
    }

    ShaderProgram? Compile(int enabled)
    {
        var defines = variants
            .Where((_, i) => (enabled & (1 << i)) != 0)
            .Select(variant => $"#define {variant.Symbol}\n");
        return body.Length == 0 ? null : ShaderProgram.Compile(gl, name, string.Concat(defines) + body);
    }

    void Read(string file)
    {
        if (Resources.Text($"shaders/{file}", ".glsl") is not { } text)
            return;
        foreach (string line in text.Split('\n'))
        {
            switch (line.Trim().Split(' '))
            {
                case ["#include", var other]:
                    Read(other.Trim('"'));
                    break;
                case ["#pragma", "blend", var mode]:
                    BlendMode = Enum.Parse<BlendMode>(mode, ignoreCase: true);
                    break;
                case ["#pragma", "variant", var symbol, .. var triggers]:
                    variants.Add((symbol, triggers));
                    break;
                default:
                    body.AppendLine(line);
                    break;
            }
        }
    }
}

/// <summary>
/// The values for one draw call. Each is looked up in the node's overrides, then in its material, then in the globals.
/// </summary>
readonly record struct ShaderValues(ShaderMaterial? Overrides, ShaderMaterial? Material)
{
    public Vector4? Value(string name) => In(Overrides, name) ?? In(Material, name) ?? In(ShaderMaterial.Globals, name);

    public Picture? Picture(string name) =>
        Overrides?.GetPicture(name) ?? Material?.GetPicture(name) ?? ShaderMaterial.Globals.GetPicture(name);

    static Vector4? In(ShaderMaterial? material, string name) =>
        material != null && material.Values.TryGetValue(name, out var value) ? value : null;
}
