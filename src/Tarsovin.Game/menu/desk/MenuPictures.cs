namespace vantor.menu;

/// <summary>The pictures that the menus ask for.</summary>
public static class MenuPictures
{
    public const string LockedSuffix = "_locked";

    public static Picture? Map(Launcher? map) =>
        map == null ? null : Resources.Load<Picture>(BakedMap.PreviewOf(map.ident));

    public static string PolaroidOf(Staff adviser) => $"PC/polaroids/T_Polaroid_Advisor_{adviser.name}";
}
