namespace vantor.game;

/// <summary>
/// Converts points of the map for saves. The touch front end stretches the map to the shape of the window, but saves
/// contain unstretched points, so that they can be loaded in any window. Points of a flipped map stay flipped.
/// </summary>
public static class SavedPoints
{
    extension(WorldController world)
    {
        public Vector2 ToSavedPoint(Vector2 point) => point / Vector2.Abs(world.gameCamera.stretch);

        public Vector2 FromSavedPoint(Vector2 point) => point * Vector2.Abs(world.gameCamera.stretch);

        /// <summary>Saves or loads a point of the map, depending on the context's phase.</summary>
        public void SerializePoint(Context context, ref Vector2 point)
        {
            var saved = world.ToSavedPoint(point);
            context.Serialize(ref saved);
            if (context.phase == Phase.Loading)
                point = world.FromSavedPoint(saved);
        }
    }
}
