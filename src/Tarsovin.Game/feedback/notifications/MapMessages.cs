namespace vantor.game;

/// <summary>How the desktop's two layers of rising messages lie over the map.</summary>
static class MapMessages
{
    /// <summary>A canvas over the tokens' handles and under the HUD, which the pointer passes through.</summary>
    public static Node Layer(Component owner) => owner.Node.Add(Theme.Canvas(Theme.Order.MapPins + 1).ClickThrough());

    public static void Pin(Widget message, Vector3 mapPoint, float rise, GameCamera camera)
    {
        var pixel = ScreenSpace.sharedInstance?.WorldToScreenSpace(mapPoint) ?? camera.cam.WorldToScreen(mapPoint);
        message.MoveToScreen(new Vector2(pixel.X, pixel.Y + rise * Interface.Scale));
    }
}
