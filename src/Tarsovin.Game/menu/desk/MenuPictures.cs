namespace vantor.menu;

/// <summary>Finds the pictures of regions and advisers, and mirrors pictures.</summary>
public static class MenuPictures
{
    /// <summary>Added to the path of a region's picture while the region is locked.</summary>
    public const string LockedSuffix = "_locked";

    public static Picture? Map(Launcher? map) =>
        map == null ? null : Resources.Load<Picture>(BakedMap.PreviewOf(map.ident));

    /// <summary>Mirrors a picture horizontally, because some games mirror their map.</summary>
    public static void Mirror(this Image picture, bool isMirrored) => picture.Scale = new(isMirrored ? -1 : 1, 1, 1);

    public static string PolaroidOf(Staff adviser) => $"PC/polaroids/T_Polaroid_Advisor_{adviser.name}";
}
