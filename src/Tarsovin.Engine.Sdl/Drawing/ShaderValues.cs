namespace Tarsovin.Engine.Sdl;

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
