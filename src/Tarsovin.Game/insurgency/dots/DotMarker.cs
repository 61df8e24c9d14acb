namespace vantor.game;

/// <summary>Scales a dot's diamond with the zoom, and moves it away from whatever covers it.</summary>
sealed class DotMarker(Dot dot) : Component
{
    // Smaller than the diamond's real radius, so its corners may slip under neighbouring marks.
    const float RadiusPerSize = 0.4f;

    Vector2 aside;

    public bool IsSeen => dot.sprite.Color.A > 0;

    /// <summary>The diamond's area if it did not have to move aside.</summary>
    public CoveredCircle CoveredCircle =>
        new(Node.Position.XY(), RadiusPerSize * dot.sprite.DrawnSize.X * dot.sprite.Scale.X);

    public void MoveTo(Vector2 spot) => aside = spot - Node.Position.XY();

    protected override void LateFrame()
    {
        // Up close, a diamond must not cover the models beside it. From afar, a single insurgent must still be visible.
        float forZoom = Maths.Lerp(0.4f, 1, dot.dotSystem.world.gameCamera.GetZoom());
        dot.sprite.Size =
            forZoom * Theme.DesktopOrTouch(27, 31) * new Vector2(1 / dot.dotSystem.world.gameCamera.Widening, 1);
        dot.sprite.Position = Vector3.Lerp(dot.sprite.Position, aside.ToVector3(), MathF.Min(1, 8 * Time.Delta));
    }
}
