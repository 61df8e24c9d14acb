using System.Text;
using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>When and how a shader's pixels meet the picture. The layers are drawn in this order.</summary>
enum DrawLayer
{
    /// <summary>Opaque; hides what is behind it.</summary>
    Solid,

    /// <summary>Blended, and hidden by solids in front of it.</summary>
    Decal,

    /// <summary>Blended over everything.</summary>
    Overlay,
}

/// <summary>A file of assets/shaders, with the programs that have been compiled from it.</summary>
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

    public DrawLayer Layer { get; private set; }

    /// <summary>The program that these values call for; none, and logged once, when it does not compile.</summary>
    public ShaderProgram? ProgramFor(in ShaderValues values)
    {
        int wanted = 0;
        for (int i = 0; i < variants.Count; i++)
        {
            foreach (string trigger in variants[i].Triggers)
            {
                if (values.Value(trigger) is { X: not 0 })
                    wanted |= 1 << i;
            }
        }
        if (!programs.TryGetValue(wanted, out var program))
            programs[wanted] = program = Compile(wanted);
        return program;
    }

    ShaderProgram? Compile(int wanted)
    {
        var defines = variants
            .Where((_, i) => (wanted & (1 << i)) != 0)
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
                case ["#pragma", "layer", var layer]:
                    Layer = Enum.Parse<DrawLayer>(layer, ignoreCase: true);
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

/// <summary>Where a draw's values come from: the node, else its material, else the global ones.</summary>
readonly record struct ShaderValues(ShaderMaterial? Own, ShaderMaterial? Shared)
{
    public Vector4? Value(string name) => In(Own, name) ?? In(Shared, name) ?? In(ShaderMaterial.Globals, name);

    public Picture? Picture(string name) =>
        Own?.GetPicture(name) ?? Shared?.GetPicture(name) ?? ShaderMaterial.Globals.GetPicture(name);

    static Vector4? In(ShaderMaterial? material, string name) =>
        material != null && material.Values.TryGetValue(name, out var value) ? value : null;
}
