using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// A compiled shader. Its uniforms, which are its parameters, are set by name for each draw call. One without a value
/// gets the default from the shader's source.
/// </summary>
sealed unsafe class ShaderProgram
{
    public const string MainTexture = "_MainTex";

    sealed class Uniform(string name, int location, UniformType type, Vector4 defaultValue)
    {
        public readonly string Name = name;
        public readonly int Location = location;
        public readonly UniformType Type = type;
        public readonly Vector4 Default = defaultValue;
        public Vector4 Current = defaultValue;
    }

    // A uniform that is a texture. The picture of a map's ground has two: in GLSL it is a struct, with samplers such as
    // "_MainTex.brightness".
    sealed class Sampler(string name)
    {
        readonly string[] path = name.Split('.');

        public string PictureName => path[0];

        public uint TextureOf(in ShaderValues values, TextureCache textures) =>
            (path[^1], values.Picture(PictureName)) switch
            {
                ("brightness", { } ground) => textures.Ground.Load(ground).Brightness,
                ("color", { } ground) => textures.Ground.Load(ground).Color,
                var (_, picture) => textures.Of(picture),
            };
    }

    readonly GL gl;
    readonly uint handle;
    readonly List<Uniform> uniforms = [];
    readonly List<Sampler> samplers = [];
    readonly int model;
    readonly int viewProjection;

    ShaderProgram(GL gl, uint handle)
    {
        this.gl = gl;
        this.handle = handle;
        model = gl.GetUniformLocation(handle, "Model");
        viewProjection = gl.GetUniformLocation(handle, "ViewProjection");

        gl.UseProgram(handle);
        for (uint i = 0; i < gl.GetProgram(handle, ProgramPropertyARB.ActiveUniforms); i++)
        {
            string name = gl.GetActiveUniform(handle, i, out _, out var type);
            int location = gl.GetUniformLocation(handle, name);
            if (type == UniformType.Sampler2D)
            {
                gl.Uniform1(location, samplers.Count);
                samplers.Add(new(name));
            }
            else if (
                type is UniformType.Float or UniformType.FloatVec2 or UniformType.FloatVec3 or UniformType.FloatVec4
            )
            {
                var defaultValue = Vector4.Zero;
                gl.GetUniform(handle, location, (float*)&defaultValue);
                uniforms.Add(new(name, location, type, defaultValue));
            }
        }
    }

    public static ShaderProgram? Compile(GL gl, string name, string source)
    {
        uint program = gl.CreateProgram();
        string errors =
            AddStage(gl, program, ShaderType.VertexShader, "VERTEX", source)
            + AddStage(gl, program, ShaderType.FragmentShader, "FRAGMENT", source);
        gl.LinkProgram(program);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0)
            return new(gl, program);

        EngineLog.Error($"The shader '{name}' does not compile: {errors}{gl.GetProgramInfoLog(program)}");
        gl.DeleteProgram(program);
        return null;
    }

    /// <param name="mainTexture">
    /// The texture for <see cref="MainTexture"/>; null takes the picture from the values.
    /// </param>
    public void Use(
        in View view,
        Matrix4x4 toWorld,
        in ShaderValues values,
        TextureCache textures,
        uint? mainTexture = null
    )
    {
        gl.UseProgram(handle);
        var toScreen = view.ViewProjection;
        gl.UniformMatrix4(model, 1, false, (float*)&toWorld);
        gl.UniformMatrix4(viewProjection, 1, false, (float*)&toScreen);

        foreach (var uniform in uniforms)
        {
            var value = uniform.Name switch
            {
                "Eye" => new(view.Eye, 0),
                // They differ in how often they cause a redraw: see Record.
                "FastAnimationTime" or "SlowAnimationTime" => new(Time.Now, 0, 0, 0),
                _ => values.Value(uniform.Name) ?? uniform.Default,
            };
            if (value != uniform.Current)
                Send(uniform, value);
        }

        for (int unit = 0; unit < samplers.Count; unit++)
        {
            gl.ActiveTexture(TextureUnit.Texture0 + unit);
            uint? given = samplers[unit].PictureName == MainTexture ? mainTexture : null;
            gl.BindTexture(TextureTarget.Texture2D, given ?? samplers[unit].TextureOf(values, textures));
        }
    }

    /// <summary>Records the values that <see cref="Use"/> would set.</summary>
    /// <param name="idleRecording">Receives the time, because a shader that uses it is an idle animation.</param>
    public void Record(in ShaderValues values, DrawRecording recording, DrawRecording idleRecording)
    {
        recording.Write(handle);
        foreach (var uniform in uniforms)
        {
            // Both are the time. While the game's clock runs, FastAnimationTime causes a redraw in every frame, and
            // SlowAnimationTime six times a second. While it is stopped, both do so six times a second.
            if (uniform.Name == "FastAnimationTime")
                idleRecording.Write(Time.Now);
            else if (uniform.Name == "SlowAnimationTime")
                idleRecording.Write(DrawRecording.IdleAnimationStep);
            else
                recording.Write(values.Value(uniform.Name) ?? uniform.Default);
        }
        foreach (var sampler in samplers)
            recording.Write(values.Picture(sampler.PictureName));
    }

    static string AddStage(GL gl, uint program, ShaderType stage, string symbol, string source)
    {
        uint shader = gl.CreateShader(stage);
        gl.ShaderSource(shader, $"#version 330 core\n#define {symbol}\n{source}");
        gl.CompileShader(shader);
        gl.AttachShader(program, shader);
        string errors = gl.GetShaderInfoLog(shader);
        gl.DeleteShader(shader);
        return errors;
    }

    void Send(Uniform uniform, Vector4 value)
    {
        uniform.Current = value;
        switch (uniform.Type)
        {
            case UniformType.Float:
                gl.Uniform1(uniform.Location, value.X);
                break;
            case UniformType.FloatVec2:
                gl.Uniform2(uniform.Location, value.X, value.Y);
                break;
            case UniformType.FloatVec3:
                gl.Uniform3(uniform.Location, value.X, value.Y, value.Z);
                break;
            default:
                gl.Uniform4(uniform.Location, value.X, value.Y, value.Z, value.W);
                break;
        }
    }
}
