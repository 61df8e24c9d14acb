namespace vantor.game;

/// <summary>
/// A widget whose children are positioned in units of the flat map. They keep their size on the screen when the camera
/// zooms.
/// </summary>
sealed class MapSpace(GameCamera camera) : Widget
{
    public static MapSpace Under(Node owner, GameCamera camera) =>
        owner.Add(Theme.Canvas(Theme.Order.MapPins).ClickThrough()).Add(new MapSpace(camera).Size(0).At(0, 0));

    protected override void LateFrame()
    {
        var perMapUnit = Interface.Size.Y / (2 * camera.cam.OrthographicSize) * new Vector2(camera.Widening, 1);
        Position = (-camera.cam.Position.XY() * perMapUnit).ToVector3();
        Scale = new(perMapUnit, 1);
        for (int i = 0; i < Children.Count; i++)
            Children[i].Scale = Vector3.One / Scale;
    }
}
