namespace vantor.engine;

/// <summary>
/// The languages, translations and interface sounds for all screens. In programs without the game, such as the widget
/// gallery, the settings are not saved.
/// </summary>
public class ScreenServices : FoundationServices
{
    /// <summary>The column with English texts that differ from their key.</summary>
    public const string ProofreadEnglish = "en-proofread";

    const string TranslationSheetPath = "localization - Tarsovin.xlsx$default";

    readonly VantorUser.Settings userSettings = new();
    readonly AudioSettings audioSettings = new();
    string language = "";

    static ScreenServices()
    {
        Resources.Provide(MasterMixer.Provide);
        Artwork.Install();
        Theme.ClickSound = SoundController.ClickByDefault;
        Interface.TooltipFontSize = () => Theme.Body;
        Label.Translate = (label, english) =>
        {
            label.InVisualOrder = false;
            return Locale.Text(english);
        };
        Locale.LanguageSwitched += () =>
        {
            Label.RetranslateAll();
            foreach (var text in Scenes.FindAll<LocalizedText>(includeInactive: true))
                text.ReLocalise();
        };
    }

    public ScreenServices()
        : base(isInitialised: true) { }

    /// <summary>
    /// Initialises templates, sounds, translations and shortcuts in a program without the game. Call it after the host
    /// has started.
    /// </summary>
    public static void Boot()
    {
        SetupOnce<ScreenServices>();
        Builders.RegisterAll(typeof(Theme).Assembly);
        SoundLibrary.Register();
        Locale.SetupLocalizers();
        ButtonEvent.ApplyStoredBindings();
    }

    /// <summary>Starts to load the translations on another thread.</summary>
    public static void ReadAhead() => TranslationSheet.ReadAhead(TranslationSheetPath);

    public override void SaveUserPreferredlanguage(string ident) => language = ident;

    public override string? GetUserPreferredLanguage() => language;

    public override Language GetPreferedDeviceLanguage() => LanguageFor(Application.SystemLocale);

    /// <summary>
    /// The initial language for a system with this locale. Dari and Pashto are never selected automatically.
    /// </summary>
    public Language LanguageFor(string locale)
    {
        var reported = SystemLanguageOf(locale);
        return GetAvailableLanguages()
                .Find(language => reported != SystemLanguage.Unknown && language.engineLanguage == reported)
            ?? Locale.DefaultLanguage;
    }

    public override List<ILocalizer> GetLocalizers(Language language)
    {
        // This is called whenever the language changes, so switch the fonts and the reading direction here too.
        (Fonts.Language, Label.ReadsRightToLeft) = (language.ident, language.rightToLeft);
        string column = language == Locale.EN ? ProofreadEnglish : language.ident;
        List<ILocalizer> chain = [new PointerLocalizer(TranslationSheetPath, column), new DefaultLocalizer(language)];
        if (language.ident == "annotation")
            chain.Add(new XXXLocalizer(language));
        return chain;
    }

    public override Language[] GetAvailableLanguages() =>
        [
            Locale.EN,
            Locale.DE,
            Locale.FR,
            Locale.ES,
            Locale.IT,
            Locale.PT,
            Locale.JA,
            Locale.KO,
            Locale.ZH_HANS,
            Locale.ZH_HANT,
            Locale.RU,
            Locale.TR,
            Locale.DA,
            Locale.PA,
        ];

    /// <summary>The tools' login to the scenario store. It is not saved.</summary>
    public override VantorUser.Settings GetUserSettings() => userSettings;

    public override string GetClickSound() => "audio/buttonclick";

    public override string GetClackSound() => "audio/buttonclose";

    public override Mixer? GetAudioMixer() => Resources.Load<Mixer>(MasterMixer.Path);

    public override AudioSettings GetAudioSettings() => audioSettings;

    public static SystemLanguage SystemLanguageOf(string locale) =>
        locale.Split('-')[0] switch
        {
            "en" => SystemLanguage.English,
            "de" => SystemLanguage.German,
            "fr" => SystemLanguage.French,
            "es" => SystemLanguage.Spanish,
            "it" => SystemLanguage.Italian,
            "pt" => SystemLanguage.Portuguese,
            "ja" => SystemLanguage.Japanese,
            "ko" => SystemLanguage.Korean,
            "zh" when locale.Split('-') is [_, "Hant" or "TW" or "HK" or "MO", ..] => SystemLanguage.ChineseTraditional,
            "zh" => SystemLanguage.ChineseSimplified,
            "ru" => SystemLanguage.Russian,
            "tr" => SystemLanguage.Turkish,
            "nl" => SystemLanguage.Dutch,
            _ => SystemLanguage.Unknown,
        };
}
