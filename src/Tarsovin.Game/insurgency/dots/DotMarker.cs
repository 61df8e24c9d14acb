namespace vantor.game;

/// <summary>Sizes a dot's diamond for the view, and shifts it from under whatever else is drawn there.</summary>
sealed class DotMarker(Dot dot) : Component
{
    // The diamond's corners may tuck in a little.
    const float RadiusPerSize = 0.4f;

    Vector2 aside;

    public bool IsSeen => dot.sprite.Color.A > 0;

    /// <summary>Where it would be, if nothing were in its way.</summary>
    public Footprint Footprint => new(Node.Position.XY(), RadiusPerSize * dot.sprite.DrawnSize.X * dot.sprite.Scale.X);

    public void StepTo(Vector2 spot) => aside = spot - Node.Position.XY();

    protected override void LateFrame()
    {
        // Up close a diamond must not cover the models beside it, and from afar a lone insurgent must still be seen.
        float forZoom = Maths.Lerp(0.4f, 1, dot.dotSystem.world.gameCamera.GetZoom());
        float forGroup = Theme.Sized(54, 62) / MathF.Pow(Math.Max(dot.num_persons, 1), 0.36f);
        dot.sprite.Size = forZoom * forGroup * new Vector2(1 / dot.dotSystem.world.gameCamera.Widening, 1);
        dot.sprite.Position = Vector3.Lerp(dot.sprite.Position, aside.ToVector3(), MathF.Min(1, 8 * Time.Delta));
    }
}
