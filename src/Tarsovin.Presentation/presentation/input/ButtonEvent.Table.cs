/*
 * Defines the game's keyboard shortcuts with their default keys, and the numbers that identify
 * them in the settings file. Each shortcut is a static field made by one of three helpers, which
 * choose its category and add it to a shared table. ApplyStoredBindings later walks that table,
 * finds each shortcut's stored keys by its number and puts them into the same objects. A new
 * shortcut therefore needs an unused number and a field made through a helper.
 */
namespace vantor.engine;

public partial class ButtonEvent
{
    /// <summary>
    /// Must stay above the shortcuts. Static fields are initialised in the order in which they are
    /// written, and each shortcut below adds itself to this list while it is being created.
    /// </summary>
    static readonly List<ButtonEvent> Table = [];

    // Several shortcuts can use the same key. Pressing it triggers all that have a listener.
    // csharpier-ignore-start
    public static readonly ButtonEvent command_window = OpensWindow(Ident.command_window, Locale.T("Operation Screen"), Locale.T("Opens the Command Window"), Key.Q);
    public static readonly ButtonEvent region_window = OpensWindow(Ident.region_window, Locale.T("Region Screen"), Locale.T("Opens the Region Window"), Key.E);
    public static readonly ButtonEvent zone_overview = OpensWindow(Ident.zone_overview, Locale.T("Zone Overview"), Locale.T("Opens the Zone Overview Window"), Key.R);
    public static readonly ButtonEvent stats_window = OpensWindow(Ident.stats_window, Locale.T("Stats Screen"), Locale.T("Opens the Statistics Window"), Key.F);
    public static readonly ButtonEvent multiplayer_window = OpensWindow(Ident.multiplayer_window, Locale.T("Satellite Uplink Window"), Locale.T("Opens the Satellite Uplink Window"), Key.T);
    /// <summary>
    /// Has the same two keys as camera_right, in reverse order, so D and the right arrow each
    /// trigger both where both have listeners. With the default keys, CanUse reports this one for
    /// D, as an alternative key, because it comes first in the list.
    /// </summary>
    public static readonly ButtonEvent next_zone = OnMap(Ident.next_zone, Locale.T("Next Navigation"), Locale.T("Navigates to the Next Zone"), Key.RightArrow, Key.D);
    public static readonly ButtonEvent previous_zone = OnMap(Ident.previous_zone, Locale.T("Previous Navigation"), Locale.T("Navigates to the Previous Zone"), Key.LeftArrow, Key.A);
    public static readonly ButtonEvent camera_forward = OnMap(Ident.camera_forward, Locale.T("Camera Forward"), Locale.T("Moves the camera forward"), Key.W, Key.UpArrow);
    /// <summary>
    /// Shares its keys with previous_zone in the same way.
    /// </summary>
    public static readonly ButtonEvent camera_left = OnMap(Ident.camera_left, Locale.T("Camera Left"), Locale.T("Moves the camera left"), Key.A, Key.LeftArrow);
    public static readonly ButtonEvent camera_back = OnMap(Ident.camera_back, Locale.T("Camera Back"), Locale.T("Moves the camera back"), Key.S, Key.DownArrow);
    public static readonly ButtonEvent camera_right = OnMap(Ident.camera_right, Locale.T("Camera Right"), Locale.T("Moves the camera right"), Key.D, Key.RightArrow);
    /// <summary>
    /// Without an alternative, the second key is Key.None.
    /// </summary>
    public static readonly ButtonEvent camera_zoom_in = OnMap(Ident.camera_zoom_in, Locale.T("Camera Zoom In"), Locale.T("Zooms the camera in"), Key.KeypadPlus);
    public static readonly ButtonEvent camera_zoom_out = OnMap(Ident.camera_zoom_out, Locale.T("Camera Zoom Out"), Locale.T("Zooms the camera out"), Key.KeypadMinus);
    /// <summary>
    /// The field and its number have different names. Logs show "news_reader", because ToString
    /// returns the name of the number.
    /// </summary>
    public static readonly ButtonEvent open_news = OnMap(Ident.news_reader, Locale.T("News Reader"), Locale.T("Opens the news reader"), Key.Tab);
    /// <summary>
    /// The false is only kept in the remap field. Assign does not look at it, so this key can be
    /// changed like the others.
    /// </summary>
    public static readonly ButtonEvent chat_interact = OnMap(Ident.chat_interact, Locale.T("Multiplayer Chat"), Locale.T("Send Message/Start Typing"), Key.Return, remap: false);
    public static readonly ButtonEvent pause_time = OnMap(Ident.pause_time, Locale.T("Pause"), Locale.T("Pauses the time"), Key.Space);
    /// <summary>
    /// The digits 1 to 3 are used again by the menu tabs below, which are in the other category.
    /// CanUse does not compare categories, so it reports this shortcut as the conflict for Alpha1.
    /// </summary>
    public static readonly ButtonEvent normal_time = OnMap(Ident.normal_time, Locale.T("Speed 1"), Locale.T("Normal Simulation Speed"), Key.Alpha1);
    public static readonly ButtonEvent fast_time = OnMap(Ident.fast_time, Locale.T("Speed 2"), Locale.T("Faster Simulation Speed"), Key.Alpha2);
    public static readonly ButtonEvent fastest_time = OnMap(Ident.fastest_time, Locale.T("Speed 3"), Locale.T("Fastest Simulation Speed"), Key.Alpha3);
    public static readonly ButtonEvent ability_1 = OnMap(Ident.ability_1, Locale.T("Ability One"), Locale.T("Ability One"), Key.Z);
    public static readonly ButtonEvent ability_2 = OnMap(Ident.ability_2, Locale.T("Ability Two"), Locale.T("Ability Two"), Key.X);
    public static readonly ButtonEvent ability_3 = OnMap(Ident.ability_3, Locale.T("Ability Three"), Locale.T("Ability Three"), Key.C);
    public static readonly ButtonEvent back_button = OnMap(Ident.back_button, Locale.T("Back Button"), Locale.T("Navigates back"), Key.Escape);
    public static readonly ButtonEvent tab_overview = InMenu(Ident.tab_overview, Locale.T("Overview Tab"), Locale.T("Tabs the overview screen"), Key.Alpha1);
    public static readonly ButtonEvent tab_civ = InMenu(Ident.tab_civ, Locale.T("Civilian Tab"), Locale.T("Tabs the civilian screen"), Key.Alpha2);
    public static readonly ButtonEvent tab_gov = InMenu(Ident.tab_gov, Locale.T("Governor Tab"), Locale.T("Tabs the government screen"), Key.Alpha3);
    public static readonly ButtonEvent tab_milit = InMenu(Ident.tab_milit, Locale.T("Military Tab"), Locale.T("Tabs the military screen"), Key.Alpha4);
    public static readonly ButtonEvent tab_multi = InMenu(Ident.tab_multi, Locale.T("Multiplayer Tab"), Locale.T("Tabs the multiplayer screen"), Key.Alpha5);
    /// <summary>
    /// The filter tabs start again at 1 and overlap with the five screen tabs above. Their keys do
    /// not follow the order of the lines: 1 is stability, 2 security, 3 accessibility and 4
    /// population.
    /// </summary>
    public static readonly ButtonEvent tab_stability = InMenu(Ident.tab_stability, Locale.T("Stability Tab"), Locale.T("Tabs the stability filter"), Key.Alpha1);
    public static readonly ButtonEvent tab_population_support = InMenu(Ident.tab_population_support, Locale.T("Population Tab"), Locale.T("Tabs the population filter"), Key.Alpha4);
    public static readonly ButtonEvent tab_security = InMenu(Ident.tab_security, Locale.T("Insurgent Activity Tab"), Locale.T("Tabs the insurgent activity filter"), Key.Alpha2);
    public static readonly ButtonEvent tab_terrain = InMenu(Ident.tab_terrain, Locale.T("Terrain Tab"), Locale.T("Tabs the terrain filter"), Key.Alpha5);
    public static readonly ButtonEvent tab_road = InMenu(Ident.tab_road, Locale.T("Road Levels Tab"), Locale.T("Tabs the roads filter"), Key.Alpha6);
    public static readonly ButtonEvent tab_population_level = InMenu(Ident.tab_population_level, Locale.T("Zones Tab"), Locale.T("Tabs the zones filter"), Key.Alpha7);
    public static readonly ButtonEvent tab_accessibility = InMenu(Ident.tab_accessibility, Locale.T("Accessibility Tab"), Locale.T("Tabs the accessibility filter"), Key.Alpha3);
    /// <summary>
    /// The right arrow also belongs to next_zone and camera_right, which are map shortcuts.
    /// </summary>
    public static readonly ButtonEvent leaderboard_next = InMenu(Ident.leaderboard_next, Locale.T("Leaderboard Next"), Locale.T("Navigates to the next leaderboard page"), Key.RightArrow);
    public static readonly ButtonEvent leaderboard_previous = InMenu(Ident.leaderboard_previous, Locale.T("Leaderboard Previous"), Locale.T("Navigates to the previous leaderboard page"), Key.LeftArrow);
    // csharpier-ignore-end

    /// <summary>The numbers are stored in the settings file.</summary>
    public enum Ident
    {
        /// <summary>
        /// The value of a shortcut made by the parameterless constructor. No shortcut in the table
        /// uses it, so a stored entry with this number is matched to none and is dropped by
        /// ApplyStoredBindings.
        /// </summary>
        none = 0,
        command_window = 1,
        region_window = 2,
        camera_forward = 3,
        camera_left = 4,
        camera_back = 5,
        camera_right = 6,
        camera_zoom_in = 7,
        camera_zoom_out = 8,
        back_button = 9,
        tab_civ = 10,
        tab_gov = 11,
        tab_milit = 12,
        zone_overview = 13,
        stats_window = 14,
        pause_time = 15,
        normal_time = 16,
        fast_time = 17,
        fastest_time = 18,
        news_reader = 19,
        ability_1 = 20,
        ability_2 = 21,
        ability_3 = 22,
        next_zone = 23,
        previous_zone = 24,
        tab_overview = 25,
        tab_stability = 26,
        tab_population_support = 27,
        tab_security = 28,
        tab_terrain = 29,
        tab_road = 30,
        tab_population_level = 31,
        leaderboard_next = 32,
        leaderboard_previous = 33,
        /// <summary>
        /// The number 34 has no name. Closing the gap would detach stored keys from their
        /// shortcuts: with this one at 34, an entry saved under 35 would no longer be found, and
        /// the default key would return.
        /// </summary>
        tab_accessibility = 35,
        multiplayer_window = 36,
        tab_multi = 37,
        /// <summary>
        /// The highest number in use. Numbers must be unique, because the stored keys are looked up
        /// by the first entry that matches.
        /// </summary>
        chat_interact = 38,
    }

    /// <summary>
    /// Makes a map shortcut that also names the menu category as a dependency. It has no
    /// alternative key.
    /// </summary>
    static ButtonEvent OpensWindow(Ident ident, string name, string description, Key key) =>
        Listed(new(ident, name, description, key, Category.MainMapShortcuts, [Category.MenuShortcuts], remap: true));

    /// <summary>
    /// Makes a map shortcut, optionally with a second default key. Key.None means that there is no
    /// second key.
    /// </summary>
    static ButtonEvent OnMap(
        Ident ident,
        string name,
        string description,
        Key key,
        Key alternative = Key.None,
        bool remap = true
    ) => Listed(new(ident, name, description, key, Category.MainMapShortcuts, null, remap, alternative));

    /// <summary>
    /// Makes a menu shortcut with one key. The constructor's defaults apply to the rest: no
    /// dependencies, no alternative and remap false.
    /// </summary>
    static ButtonEvent InMenu(Ident ident, string name, string description, Key key) =>
        Listed(new(ident, name, description, key, Category.MenuShortcuts));

    /// <summary>
    /// Returns the same object that it adds, so when ApplyStoredBindings changes the keys of a
    /// table entry, the static field shows them too.
    /// </summary>
    static ButtonEvent Listed(ButtonEvent binding)
    {
        // The order of the fields becomes the order of the player's list once the stored keys are
        // applied, and so decides which of several conflicts CanUse reports.
        Table.Add(binding);
        return binding;
    }
}
