using System.Text;
using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// A file in assets/shaders. Each combination of its variants is a program, which is compiled when it is first needed.
/// For example, the line "#pragma variant CLOSE _CloseUp" defines CLOSE while the value _CloseUp is not 0. If a line
/// names several values, one of them is enough.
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
    /// The program with the variants that these values turn on. Null if the file is missing or does not compile, which
    /// is logged once.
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
