/*
 * Holds the four tabs of the settings and builds the rows of the general, audio and key tabs. The
 * cards are created once, when the class is first used, and the constructor links each row to its
 * card so that a row can reach its neighbours. Rows read their state through getters and write it
 * through apply actions, which look up App.sharedSettings when they run. IsDirty and
 * RevertAllFields then work on a card as a whole.
 */
namespace vantor.ui;

/// <summary>
/// One tab of the settings: an ordered list of rows. The four cards are static, so they are shared by all scenes.
/// </summary>
public partial class SettingsCard
{
    // The trailing space is intended: "General" is already a translation key, for the military rank.
    public static readonly SettingsCard general = new("General ", GeneralRows());
    /// <summary>
    /// Needs no apply button because its sliders are built with applyOnChange.
    /// </summary>
    public static readonly SettingsCard audio = new("Audio", AudioRows(), hideApplyButton: true);
    public static readonly SettingsCard video = new("Video", VideoRows());
    public static readonly SettingsCard keys = new("Keys", KeyRows());

    /// <summary>
    /// Must stay below the four cards: static fields are initialised in textual order, so higher up
    /// the list would be filled with nulls.
    /// </summary>
    static readonly List<SettingsCard> allCards = [general, audio, video, keys];

    public readonly string ident;
    public readonly bool hideApplyButton;
    /// <summary>
    /// The order matters for the video card, whose preset row has to come first.
    /// </summary>
    public readonly FieldBundle[] fields;

    /// <summary>
    /// Takes over the rows by setting their card. A row given to two cards would point to the later
    /// one, so build new rows for each card.
    /// </summary>
    public SettingsCard(string ident, FieldBundle[] fields, bool hideApplyButton = false)
    {
        this.ident = ident;
        this.fields = fields;
        this.hideApplyButton = hideApplyButton;
        foreach (var row in fields)
            row.card = this;
    }

    /// <summary>
    /// Raised once all rows have been reverted, before the settings are saved. The cards are
    /// static, so a listener that does not unsubscribe is kept alive by them.
    /// </summary>
    public event Action? onRevertComplete;

    static GameSettings Settings => App.sharedSettings;

    /// <summary>
    /// Returns the shared list itself, so a caller that changes it changes it for everyone.
    /// </summary>
    public static List<SettingsCard> GetAll() => allCards;

    public static void Logging(string format, params object?[] args) => Log.Debug(format, args);

    /// <summary>
    /// The second binding of a key is not an entry in fields, so it is checked through its main
    /// row. A row without one fails the pattern and counts only by itself.
    /// </summary>
    public bool IsDirty() =>
        fields.Any(row => row.IsDirty() || (row is KeyBindBundle { alternative: { } second } && second.IsDirty()));

    public void RevertAllFields()
    {
        foreach (var row in fields)
            row.Revert();
        onRevertComplete?.Invoke();
        Settings.Save();
    }

    static string OnOff(bool isOn) => isOn ? "on" : "off";

    /// <summary>
    /// Runs while the class is being initialised, so FoundationServices.sharedInstance must exist
    /// before SettingsCard is first used.
    /// </summary>
    static FieldBundle[] GeneralRows()
    {
        var languages = FoundationServices.sharedInstance.GetAvailableLanguages();
        return
        [
            new CarouselBundle(
                "Tips",
                "tips",
                "Level of tips enabled in the game. Every tip is shown at least once.",
                [Locale.T("All"), Locale.T("Recommended"), Locale.T("Off")],
                () => Settings.tipTier,
                row => Settings.tipTier = Maths.Clamp(row.value, 0, 2),
                () => 0
            ),
            new DropDownBundle<string>(
                "Language",
                "language",
                "Select a language to play the game with.",
                [.. languages.Select(language => language.ReadableName)],
                () => Locale.GetLanguageIndex(Locale.CurrentLanguage),
                row =>
                {
                    Logging("Language is being set to {0}", languages[row.value].englishname);
                    // The row's index points into the list that also supplied the names, so
                    // Locale.GetLanguageIndex has to count in the same order.
                    Locale.SwitchLanguage(languages[row.value]);
                },
                () => Locale.GetLanguageIndex(FoundationServices.sharedInstance.GetPreferedDeviceLanguage())
            ),
            new ToggleBundle(
                "Invert Scrolling",
                "invert_scrolling",
                "Invert Scrolling.",
                () => Settings.invertScrolling == 1,
                row =>
                {
                    Logging("Invert Scrolling {0}.", OnOff(row.value));
                    Settings.invertScrolling = row.value ? 1 : -1;
                },
                () => false
            ),
        ];
    }

    static FieldBundle[] AudioRows() =>
        [
            Volume(
                "Master Volume",
                "master_vol",
                "Master volume level.",
                () => ref Settings.audio.MasterVolume,
                () => ref Settings.audio.MasterVol
            ),
            Volume(
                "Audio Effects",
                "audio_fx",
                "Audio effects volume level.",
                () => ref Settings.audio.SFXVolume,
                () => ref Settings.audio.SFXVol
            ),
            Volume(
                "Background Music",
                "bck_music",
                "Background music volume level.",
                () => ref Settings.audio.MusicVolume,
                () => ref Settings.audio.MusicVol
            ),
        ];

    /// <summary>
    /// Returns a reference to a field, which Func cannot do, so that one lambda serves both to read
    /// a setting and to assign it.
    /// </summary>
    delegate ref T Stored<T>();

    // The touch front end has switches in place of the sliders. What was switched off there is at 0 here.
    static SliderBundle Volume(string name, string ident, string tooltip, Stored<float> volume, Stored<bool> isOn) =>
        new(
            name,
            ident,
            tooltip,
            () => isOn() ? volume() : 0,
            row =>
            {
                // The volume and its switch are written together. Moving a slider from 0 to 0.4
                // stores 0.4 and switches the sound on; moving it back to 0 switches it off.
                volume() = row.value;
                isOn() = row.value > 0;
                // Interface sounds have no row and follow the effects. This comes after the switch
                // is set, so that it copies the new state.
                Settings.audio.UIVol = Settings.audio.SFXVol;
                SoundController.sharedInstance.ApplySettings(Settings.audio);
            },
            () => 1
        )
        {
            applyOnChange = true,
        };

    /// <summary>
    /// The rows appear in the order of this array, one for each binding.
    /// </summary>
    static FieldBundle[] KeyRows()
    {
        ButtonEvent[] bindings =
        [
            ButtonEvent.back_button,
            ButtonEvent.camera_forward,
            ButtonEvent.camera_left,
            ButtonEvent.camera_right,
            ButtonEvent.camera_back,
            ButtonEvent.camera_zoom_in,
            ButtonEvent.camera_zoom_out,
            ButtonEvent.tab_civ,
            ButtonEvent.tab_gov,
            ButtonEvent.tab_milit,
            ButtonEvent.tab_multi,
            ButtonEvent.command_window,
            ButtonEvent.region_window,
            ButtonEvent.zone_overview,
            ButtonEvent.stats_window,
            ButtonEvent.pause_time,
            ButtonEvent.normal_time,
            ButtonEvent.fast_time,
            ButtonEvent.fastest_time,
            ButtonEvent.next_zone,
            ButtonEvent.previous_zone,
            ButtonEvent.tab_overview,
            ButtonEvent.tab_stability,
            ButtonEvent.tab_population_support,
            ButtonEvent.tab_security,
            ButtonEvent.tab_terrain,
            ButtonEvent.tab_road,
            ButtonEvent.tab_population_level,
            ButtonEvent.tab_accessibility,
        ];
        return [.. bindings.Select(binding => new KeyBindBundle(binding))];
    }
}
