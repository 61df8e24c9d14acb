namespace vantor.menu;

/// <summary>The pictures that the menus ask for.</summary>
public static class MenuPictures
{
    public const string LockedSuffix = "_locked";

    public static Picture? Map(Launcher? map) =>
        map == null ? null : Resources.Load<Picture>(BakedMap.PreviewOf(map.ident));

    /// <summary>Turns a picture round, as some games do with their map.</summary>
    public static void Mirror(this Image picture, bool isMirrored) => picture.Scale = new(isMirrored ? -1 : 1, 1, 1);

    public static string PolaroidOf(Staff adviser) => $"PC/polaroids/T_Polaroid_Advisor_{adviser.name}";
}
