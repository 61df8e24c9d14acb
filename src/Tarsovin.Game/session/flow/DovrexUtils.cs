/*
 * Turns game data into texts, numbers and links, and passes requests on to the cloud, the mail
 * program and the native sharing functions. Player-written names and chat messages both go through
 * Sanitize, which removes characters before it cuts to a length. Sharing to a named network tries
 * the native call first, and falls back through OfferAlternatives to ShareGeneric. The class keeps
 * no changing state, so its methods need no set-up among themselves.
 */
using System.Runtime.InteropServices;

namespace vantor.game;

/// <summary>Helpers that the menus, the HUD and the code for saves share.</summary>
public static class DovrexUtils
{
    public const string UnsafeInNames = "{}<>\u200B";

    /// <summary>
    /// The keys must equal the names of the HexBackground.Type members, because GetHexState looks
    /// styles up by ToString. A style without an entry adds no suffix.
    /// </summary>
    static readonly Dictionary<string, string> hexSuffixes = new()
    {
        ["BlueHex"] = "Blue",
        ["HalfHex"] = "Half",
        ["governor_hex"] = "Gov",
        ["governor_hex_blue"] = "BlueGov",
        ["governor_hex_blue_half"] = "HalfGov",
        ["Red"] = "Rebel",
        ["BrownHex"] = "Brown",
        ["GreyHex"] = "Grey",
        ["HazardHex"] = "Hazard",
        ["OrangeHex"] = "Orange",
        ["PinkHex"] = "Pink",
        ["PurpleHex"] = "Purple",
        ["YellowHex"] = "Yellow",
        ["UltramarineHex"] = "Ultramarine",
    };

    public static string GetBuildLetters() => "Go";

    /// <summary>
    /// With build 12 and debug letters "X", the text after the version reads "(12Go) - X - V39".
    /// Without letters, the " - X" part is left out.
    /// </summary>
    public static string GetAppVersion()
    {
        string debug = FeatureToggles.GetDebugLetters() is { Length: > 0 } letters ? " - " + letters : "";
        return $"{NativeTools.GetVersion()} ({NativeTools.GetBuild()}{GetBuildLetters()}){debug} - V{Constants.DovrexVersion}";
    }

    public static string GetOsVersion() => Environment.OSVersion.Version.Major.ToString();

    /// <summary>
    /// Removes zero-width spaces, and the characters that would be read as markup or as a symbol such as {zone}.
    /// </summary>
    public static string SanitizeRemoveChars(string text) =>
        string.Concat(text.Where(letter => !UnsafeInNames.Contains(letter)));

    /// <summary>
    /// Trimming comes after the cut to 17 characters, so a name can end up shorter than the limit.
    /// Without doTrim, spaces at either end stay and count towards it.
    /// </summary>
    public static string SanitizeOperationName(string text, bool doTrim)
    {
        string name = Sanitize(text, Constants.OperationCharacterLimit);
        return doTrim ? name.Trim() : name;
    }

    public static string SanitizeChatMessage(string text) => Sanitize(text, Constants.ChatCharacterLimit).Trim();

    public static string GetHexState(HexBackground.Type style, string state) => GetHexState(style.ToString(), state);

    /// <summary>
    /// The state comes first: style "BlueHex" with state "Idle" gives "IdleBlue", and an unknown
    /// style gives "Idle".
    /// </summary>
    public static string GetHexState(string style, string state) => state + hexSuffixes.GetValueOrDefault(style, "");

    public static FileStreamStrategy GetSaveLocationFileStrategy(string fileName) =>
        new(fileName, Constants.SaveLocation);

    public static void RunOnMainThread(Action action) => MainThread.Post(action);

    public static void SyncCloudData(
        Dictionary<string, long> longs,
        Dictionary<string, double> doubles,
        Dictionary<string, string> strings
    )
    {
        const bool IsInitialSync = false;
        foreach (var (key, value) in longs)
            NativeCloud.SetCloudLongValue(key, value);
        foreach (var (key, value) in doubles)
            NativeCloud.SetCloudDoubleValue(key, value);
        foreach (var (key, value) in strings)
            NativeCloud.SetCloudStringValue(key, value);
        // Completion is reported after all three sets of values have been handed over, and is
        // marked as not being the initial sync.
        NativeCloud.OnCloudSyncComplete(IsInitialSync);
    }

    /// <summary>Empties a fraction of a row of images, one after the other, starting with the last.</summary>
    public static void FillOfFills(IReadOnlyList<IFillObject> fills, float percentage)
    {
        // Measured in whole images: 4 fills at 0.375 give 1.5 emptied. The last image then gets 1
        // - 1.5, clamped to 0, the one before it 2 - 1.5 = 0.5, and the first two are clamped to
        // 1.
        float emptied = fills.Count * percentage;
        for (int i = 0; i < fills.Count; i++)
            fills[fills.Count - 1 - i].fill = Maths.Clamp01(i + 1 - emptied);
    }

    /// <summary>Ignores the segment that closes each outline.</summary>
    public static bool OutlineIntersect(SvgPolygon first, SvgPolygon second) =>
        Segments(first)
            .Any(a => Segments(second).Any(b => Utils.LineSegmentIntersection(a.from, a.to, b.from, b.to) != null));

    /// <summary>
    /// Only the first road of the zone's best type counts. If no road matches, level is null, and
    /// the null fallbacks below turn that into tier 0.
    /// </summary>
    public static float GetRoadUpgradeTier(ZoneController? zone)
    {
        if (zone == null)
        {
            Log.Warning("Zone parameter passthrough null in GetRoadUpgradeTier");
            return 0;
        }

        // A road counts as upgraded from level 2 on. For a trail, the repair is the first upgrade.
        int? level = zone.roads.FirstOrDefault(road => road.roadType == zone.BestRoad)?.roadLevel;
        switch (zone.BestRoad)
        {
            case RoadType.Tarmac or RoadType.Road:
                // The subtraction binds tighter than ??, so a null level falls back to 0. Level 3
                // gives tier 2, and levels 1 and 0 both give 0.
                return Math.Max(0, level - 1 ?? 0);
            case RoadType.Trail:
                bool isRepaired = zone.actions.history.Any(entry => entry.action.ident == "dirt_tracks_repaired");
                // Until the repair is in the zone's history, the trail's level is ignored. After
                // it, level 0 gives tier 1 and level 1 gives tier 2.
                return isRepaired ? level + 1 ?? 0 : 0;
            default:
                Log.Warning("No valid road tag in zone '{0}' to assess", zone.simulation.real_zone_name);
                return 0;
        }
    }

    public static void OpenEmail(string recipient, string title)
    {
        var device = RuntimeInformation.OSArchitecture;
        string system = RuntimeInformation.OSDescription.Replace("iOS ", "");
        // Holds spaces and free text, so it must be escaped before it goes into the mailto query.
        string subject = $"{Constants.AppName} - {title} - {GetAppVersion()}, {device} {system}";
        Utils.OpenUrl($"mailto:{recipient}?subject={Utils.EscapeUrlParameters(subject)}");
    }

    /// <summary>
    /// Without launch data, this logs an error and returns the text "Error" instead of a link,
    /// never null.
    /// </summary>
    public static string GetShareUrl(LaunchData? launch, string message)
    {
        if (launch == null)
        {
            Log.Error("End game launch data is not initialised!");
            return "Error";
        }
        return $"{Addresses.ShareRootURL}/tarsovin/share/generic?title={Utils.EscapeUrlParameters(Constants.AppName)}"
            + $"&description={Utils.EscapeUrlParameters(message)}"
            + $"&region={Utils.EscapeUrlParameters(launch.meta.ident.ToLowerInvariant())}";
    }

    public static void FacebookShare(string message, string link) =>
        OfferAlternatives(
            NativeTools.FacebookShare(message, link),
            "Facebook Sharing",
            "Facebook is not installed :( would you like to see more options?",
            message,
            link
        );

    public static void TwitterShare(string message, string link) =>
        OfferAlternatives(
            NativeTools.TwitterShare(message, link),
            "Twitter Sharing",
            "Twitter is not installed :( would you like to see more options?",
            message,
            link
        );

    public static void ShareGeneric(string message, string link) => NativeTools.GenericShare(message, link);

    /// <summary>
    /// The native share has already been tried when this runs, since its result is an argument.
    /// Only the result for a missing app opens the question; others end silently. Title and
    /// question must arrive in English, because they are translated here.
    /// </summary>
    static void OfferAlternatives(int shareResult, string title, string question, string message, string link)
    {
        const int AppIsMissing = 1;
        if (shareResult == AppIsMissing)
            MenuPopup.Show(
                Locale.Text(title),
                Locale.Text(question),
                Locale.Text("No"),
                Locale.Text("Sure"),
                null,
                _ => ShareGeneric(message, link)
            );
    }

    /// <summary>
    /// The limit applies to what is left after removal, so removed characters use up none of it:
    /// "{Dawn}" with limit 4 gives "Dawn".
    /// </summary>
    static string Sanitize(string text, int limit) => string.Concat(SanitizeRemoveChars(text).Take(limit));

    /// <summary>
    /// Adds the polygon's position to its points, so that two polygons can be compared in the same
    /// space. Pairing each point with the next gives n - 1 segments for n points, and none for
    /// fewer than two.
    /// </summary>
    static IEnumerable<(Vector2 from, Vector2 to)> Segments(SvgPolygon polygon)
    {
        var points = polygon.coordinates.Select(point => point + polygon.position).ToArray();
        return points.Zip(points.Skip(1));
    }
}
