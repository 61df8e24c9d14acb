namespace vantor.game;

/// <summary>
/// Provides the engine with the height of the ground, and the shaders with the sun's direction and the level of detail.
/// </summary>
public sealed class MapAtmosphere(Relief relief, GameCamera camera) : Component
{
    const float DetailBelowZoom = 0.45f;

    static readonly Vector3 Sun = new(-0.48f, 0.52f, -0.706f);

    // -1 if the game's map is mirrored. The light in the ground's picture is mirrored then, so the sun must be too.
    float Mirror => Node.Scale.X;

    protected override void WhenCreated() => Ground.Relief = DepthAt;

    protected override void LateFrame() =>
        ShaderMaterial
            .Globals.Set("_Sun", Sun.WithX(Sun.X * Mirror))
            .Set("_CloseUp", Maths.InverseLerp(DetailBelowZoom, 0, camera.GetZoom()))
            .Set("_ShadowQuality", Display.ShadowQuality);

    protected override void WhenDestroyed()
    {
        if (Ground.Relief == DepthAt)
            Ground.Relief = null;
        ShaderMaterial.Globals.Set("_Sun", Sun);
    }

    float DepthAt(Vector2 point) => relief.DepthAt(point.WithX(point.X * Mirror));
}
