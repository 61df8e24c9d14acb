namespace vantor.game;

/// <summary>Helpers for the desktop's two kinds of messages that rise from the map.</summary>
static class MapMessages
{
    /// <summary>Adds a canvas above the map's markers and below the HUD. It ignores the pointer.</summary>
    public static Node Layer(Component owner) => owner.Node.Add(Theme.Canvas(Theme.Order.MapPins + 1).ClickThrough());

    public static void Pin(Widget message, Vector3 mapPoint, float rise, GameCamera camera)
    {
        var pixel = ScreenSpace.sharedInstance?.WorldToScreenSpace(mapPoint) ?? camera.cam.WorldToScreen(mapPoint);
        message.MoveToScreen(new Vector2(pixel.X, pixel.Y + rise * Interface.Scale));
    }
}
