namespace vantor.menu;

/// <summary>The paths of the menu's pictures.</summary>
public static class MenuPictures
{
    public const string LockedSuffix = "_locked";

    public static Picture? Map(Launcher? map) =>
        map == null ? null : Resources.Load<Picture>(BakedMap.PreviewOf(map.ident));

    /// <summary>Mirrors a picture horizontally, because some games mirror their map.</summary>
    public static void Mirror(this Image picture, bool isMirrored) => picture.Scale = new(isMirrored ? -1 : 1, 1, 1);

    public static string PolaroidOf(Staff adviser) => $"PC/polaroids/T_Polaroid_Advisor_{adviser.name}";
}
