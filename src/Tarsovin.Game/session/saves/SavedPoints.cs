namespace vantor.game;

/// <summary>
/// The touch front end stretches the map to the window's shape. A save holds its points unstretched, so that it loads
/// in a window of any other.
/// </summary>
public static class SavedPoints
{
    static Vector2 Stretch => Vector2.Abs(App.GetWorld()?.gameCamera.stretch ?? Vector2.One);

    public static Vector2 ToSave(Vector2 point) => point / Stretch;

    public static Vector2 FromSave(Vector2 point) => point * Stretch;

    public static void SerializeOnMap(this Context context, ref Vector2 point)
    {
        var saved = ToSave(point);
        context.Serialize(ref saved);
        if (context.phase == Phase.Loading)
            point = FromSave(saved);
    }
}
