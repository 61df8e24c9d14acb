namespace vantor.menu;

/// <summary>The pictures that the menus ask for.</summary>
public static class MenuPictures
{
    public const string LockedSuffix = "_locked";

    /// <summary>A map's preview serves for its picture on the computer screen, where there is none of its own.</summary>
    public static Picture? Find(string path) =>
        Resources.Find<Picture>(path)
        ?? Map(
            Array.Find(
                Launcher.All,
                map =>
                    path.Contains(map.preview_image_computer)
                    || path.EndsWith("_" + map.ident, StringComparison.OrdinalIgnoreCase)
            )
        );

    public static Picture? Map(Launcher? map) =>
        map == null ? null : Resources.Load<Picture>($"maps/baked/{map.ident.ToLowerInvariant()}/preview");

    public static string PolaroidOf(Staff adviser) => $"PC/polaroids/T_Polaroid_Advisor_{adviser.name}";

    /// <summary>Somebody's likeness, or the outline of a person if there is none.</summary>
    public static Picture Portrait(string path) =>
        Resources.Find<Picture>(path) ?? Theme.Glyph(MaterialIconKind.Account);
}
