/*
 * Collects picture paths from three sources, namely the game's code, the generated sheets and the
 * game's tables, each paired with the place that names it. Faults reports the paths that Resources
 * does not have, and then tries to draw each entry of the art tables. Code is searched by the
 * shape of its strings and by the arguments of calls known to take pictures, some of which are
 * found by reflection.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that every picture that the code or a sheet names exists, and that those in the art tables can be drawn.
/// </summary>
public sealed partial class PictureCheck : ICheck
{
    /// <summary>
    /// In the methods of these types, the parameters "icon", "image" and "popupIcon" are picture paths.
    /// </summary>
    static readonly Type[] PictureTakers =
    [
        typeof(GameDecisions),
        typeof(GameEvents),
        typeof(GameView),
        typeof(EventPopup),
        typeof(MenuPopup),
        typeof(MenuHome3d),
        typeof(Notifications),
        typeof(WorldSimulation),
        typeof(WorldController2d),
    ];

    public IEnumerable<string> Faults()
    {
        Artwork.Install();
        // The place is part of what Distinct compares, so a path missing from two files is
        // reported for both, but only once for each.
        var missing =
            from use in NamedBy(GameSource.All).Concat(NamedBySheets()).Concat(NamedByTables()).Distinct()
            where !Resources.Has<Picture>(use.path)
            select $"{use.place}: there is no picture '{use.path}'.";
        return [.. missing, .. Undrawable()];
    }

    public static IEnumerable<(string place, string path)> NamedBy(IEnumerable<GameSource> sources)
    {
        (string pattern, int index)[] calls =
        [
            ("Load<Picture>", 0),
            (@"Theme\.Picture", 0),
            .. CallsThatTakePictures(),
        ];
        // A string that starts with a known picture folder counts wherever it stands. A bare word
        // could mean anything, so it counts only as an argument of one of the calls above.
        return from source in sources
            from path in source
                .Literals()
                .Where(literal => PicturePath().IsMatch(literal))
                .Concat(
                    calls
                        .SelectMany(call => source.Arguments(call.pattern, call.index))
                        .Where(word => BareName().IsMatch(word))
                )
            select (source.Name, path);
    }

    /// <summary>
    /// Parameters are recognised by name, so renaming one takes its calls out of the check. Public
    /// static methods are looked for with their type in front, the others by name alone. Distinct
    /// merges overloads that take the picture at the same position.
    /// </summary>
    static IEnumerable<(string pattern, int index)> CallsThatTakePictures() =>
        (
            from type in PictureTakers
            from method in type.GetMethods(
                BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static
            )
            from parameter in method.GetParameters()
            where parameter.ParameterType == typeof(string) && parameter.Name is "icon" or "image" or "popupIcon"
            select (
                method.IsStatic && method.IsPublic ? $@"{type.Name}\.{method.Name}" : Regex.Escape(method.Name),
                parameter.Position
            )
        ).Distinct();

    static IEnumerable<(string place, string path)> NamedBySheets() =>
        from sheet in Directory.GetFiles(AssetFolder.File("generated"), "*.csv").Order()
        from Match cell in SheetPicture().Matches(File.ReadAllText(sheet))
        select (Path.GetFileName(sheet), cell.Value);

    /// <summary>The paths that are in the game's tables, or that it puts together from them.</summary>
    static IEnumerable<(string place, string path)> NamedByTables() =>
        [
            .. Launcher.All.Select(map => ("Launcher", map.preview_image)),
            .. Animal.All.Select(animal => ("Animal", animal.image)),
            .. Insignia.All.Select(path => ("Insignia", path)),
            .. Partner
                .All.SelectMany(partner => new[] { partner.sprite, "events/" + partner.sprite, partner.polaroid })
                .Select(path => ("Partner", path)),
            .. Staff
                .All.SelectMany(adviser => new[] { adviser.image, MenuPictures.PolaroidOf(adviser) })
                .Select(path => ("Staff", path)),
        ];

    static IEnumerable<string> Undrawable()
    {
        foreach (var (name, table, _) in Artwork.Tables)
        foreach (var entry in table.Entries)
            if (WhyUndrawable(entry.Name) is { } reason)
                yield return $"pictures/{name}: '{entry.Name}': {reason}";
    }

    /// <summary>
    /// Returns null if the picture can be drawn. Only format and argument errors become a reason;
    /// any other exception ends the check.
    /// </summary>
    static string? WhyUndrawable(string path)
    {
        try
        {
            return Resources.Find<Picture>(path)?.ImageAt(32, 32) == null ? "it leads to no picture." : null;
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            return e.Message;
        }
    }

    /// <summary>
    /// The name must end in a letter or digit, which leaves out prefixes that code completes later:
    /// "icons/tank_1" matches, "icons/tank_" and "icons/" do not.
    /// </summary>
    [GeneratedRegex(
        @"^((PC/)?(tech(icons|icons_shared|overlays)|buildings|BuildingIcons|polaroids|computer|staff|governors|events|icons|notification icons|categoryicons|difficulty|hexpreviews|ui|menu)/[\w -]*[^\W_]|aa_uitoken_\w+|[\w/]+_preview)$"
    )]
    private static partial Regex PicturePath();

    [GeneratedRegex(@"^[a-z][\w/]*$")]
    private static partial Regex BareName();

    /// <summary>
    /// Has no anchors, since it searches the text of a whole sheet: "techicons/drone,3" yields
    /// "techicons/drone".
    /// </summary>
    [GeneratedRegex(@"\btech(icons|overlays)/[\w-]+")]
    private static partial Regex SheetPicture();
}
