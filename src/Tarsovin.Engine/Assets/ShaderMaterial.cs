/*
 * Keeps a shader's parameters in two dictionaries, one of vectors and one of pictures. Numbers,
 * flags and colours are widened to a Vector4 when set and narrowed again when read, so the type a
 * value was set with is not remembered. Each Set returns the material itself, so calls can be
 * chained.
 */
namespace Tarsovin.Engine;

/// <summary>The name of a shader, and values for its uniforms by name. A keyword is a value of 0 or 1.</summary>
public sealed class ShaderMaterial(string shader)
{
    readonly Dictionary<string, Vector4> values = [];
    readonly Dictionary<string, Picture?> pictures = [];

    /// <summary>Values for all shaders. A material can override them.</summary>
    public static ShaderMaterial Globals { get; } = new("");

    public string Shader { get; set; } = shader;
    /// <summary>
    /// A live view that shows later changes, but not the pictures.
    /// </summary>
    public IReadOnlyDictionary<string, Vector4> Values => values;

    public ShaderMaterial Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public ShaderMaterial Set(string name, bool value) => Set(name, value ? 1f : 0f);

    public ShaderMaterial Set(string name, Vector2 value) => Set(name, new Vector4(value, 0, 0));

    public ShaderMaterial Set(string name, Vector3 value) => Set(name, new Vector4(value, 0));

    public ShaderMaterial Set(string name, Color value) => Set(name, value.ToVector4());

    public ShaderMaterial Set(string name, Vector4 value)
    {
        values[name] = value;
        return this;
    }

    public ShaderMaterial Set(string name, Picture? picture)
    {
        // Null is stored too: Has is then true although GetPicture returns null.
        pictures[name] = picture;
        return this;
    }

    public bool Has(string name) => values.ContainsKey(name) || pictures.ContainsKey(name);

    public Vector4 GetVector(string name) => values.GetValueOrDefault(name);

    public float GetFloat(string name) => GetVector(name).X;

    /// <summary>
    /// Off if never set or set to false, whereas Has tells these two apart.
    /// </summary>
    public bool IsOn(string keyword) => GetFloat(keyword) != 0;

    /// <summary>
    /// A missing colour is white, while GetVector gives zeros.
    /// </summary>
    public Color GetColor(string name) =>
        values.TryGetValue(name, out var value) ? new(value.X, value.Y, value.Z, value.W) : Color.White;

    public Picture? GetPicture(string name) => pictures.GetValueOrDefault(name);

    /// <summary>
    /// Later Set calls on either material leave the other unchanged, but both refer to the same
    /// Picture objects.
    /// </summary>
    public ShaderMaterial Copy()
    {
        var copy = new ShaderMaterial(Shader);
        foreach (var (name, value) in values)
            copy.values[name] = value;
        foreach (var (name, picture) in pictures)
            copy.pictures[name] = picture;
        return copy;
    }
}
