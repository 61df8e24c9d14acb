namespace vantor.game;

/// <summary>
/// Tells the engine where the ground is, and the shaders where the sun is and how much detail is wanted.
/// </summary>
public sealed class MapAtmosphere(Relief relief, GameCamera camera) : Component
{
    const float GrainBelowZoom = 0.45f;

    static readonly Vector3 Sun = new(-0.48f, 0.52f, -0.706f);

    // The component stands on the map's root, which a mirrored game flips, and the ground picture's light with it.
    float Mirror => Node.Scale.X;

    protected override void WhenCreated() => Ground.Relief = DepthAt;

    protected override void LateFrame() =>
        ShaderMaterial
            .Globals.Set("_Sun", Sun.WithX(Sun.X * Mirror))
            .Set("_CloseUp", Maths.InverseLerp(GrainBelowZoom, 0, camera.GetZoom()))
            .Set("_ShadowQuality", Display.ShadowQuality);

    protected override void WhenDestroyed()
    {
        if (Ground.Relief == DepthAt)
            Ground.Relief = null;
        ShaderMaterial.Globals.Set("_Sun", Sun);
    }

    float DepthAt(Vector2 point) => relief.DepthAt(point.WithX(point.X * Mirror));
}
