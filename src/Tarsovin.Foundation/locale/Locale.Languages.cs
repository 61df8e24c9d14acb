/*
 * Holds the built-in languages and the state behind translation: the selected language and its
 * chain of localizers. SetupLocalizers fills both, on the first read of CurrentLanguage or Chain,
 * or when SwitchLanguage calls it. It gets the language from ChooseLanguage, which looks for the
 * saved preference among the available languages before it asks for the device's. Overrides are
 * put into the chain afterwards, and a new setup replaces that chain with the one from Services.
 */
using System.Globalization;

namespace com.vantorstudios.foundation;

public static partial class Locale
{
    // The columns are the parameters of Language: ident, native name, English name, the codes of three stores, and so
    // on. DA is Dari, and PA is Pashto.
    // csharpier-ignore-start
    public static readonly Language EN = new("en", "English", "English", "en-US", "en-US", "english", SystemLanguage.English, "en-GB", "${0}");
    /// <summary>
    /// Money(1234) gives "1,234$" with this currency format and "$1,234" with the English one. The
    /// four characters are the double quotes, then the single quotes, each as start and end.
    /// </summary>
    public static readonly Language DE = new("de", "Deutsch", "German", "de-DE", "de-DE", "german", SystemLanguage.German, "de-DE", "{0}$", '"', '"', '„', '“');
    public static readonly Language FR = new("fr", "Français", "French", "fr-FR", "fr-FR", "french", SystemLanguage.French, "fr-FR", "{0} $", '«', '»', '«', '»');
    public static readonly Language ES = new("es", "Español", "Spanish", "es-ES", "es-ES", "spanish", SystemLanguage.Spanish, "es-ES", "{0}$", '«', '»', '«', '»');
    public static readonly Language IT = new("it", "Italiano", "Italian", "it", "it-IT", "italian", SystemLanguage.Italian, "it-IT", "{0}$");
    public static readonly Language PT = new("pt", "Português (BR)", "Portuguese", "pt-BR", "pt-BR", "brazilian", SystemLanguage.Portuguese, "pt-PT", "${0}");
    public static readonly Language JA = new("ja", "日本語", "Japanese", "ja", "ja-JP", "japanese", SystemLanguage.Japanese, "ja-JP", "${0}", '「', '」', '『', '』', prefers_best_fit: false);
    public static readonly Language KO = new("ko", "한국어", "Korean", "ko", "ko-KR", "koreana", SystemLanguage.Korean, "ko-KR", "${0}", prefers_best_fit: false);
    /// <summary>
    /// Sets only the double quotes, so the single quotes keep the constructor's default.
    /// </summary>
    public static readonly Language ZH_HANS = new("zh-Hans", "简体中文", "Chinese Simplified", "zh-Hans", "zh-CN", "schinese", SystemLanguage.ChineseSimplified, "zh-CN", "${0}", '“', '”', prefers_best_fit: false);
    public static readonly Language ZH_HANT = new("zh-Hant", "繁體中文", "Chinese Traditional", "zh-Hant", "zh-TW", "tchinese", SystemLanguage.ChineseTraditional, "zh-TW", "${0}", prefers_best_fit: false);
    public static readonly Language RU = new("ru", "Русский", "Russian", "ru", "ru-RU", "russian", SystemLanguage.Russian, "ru-RU", "{0}$", '«', '»', '«', '»');
    public static readonly Language TR = new("tr", "Türkçe", "Turkish", "tr", "tr_TR", "turkish", SystemLanguage.Turkish, "tr-TR", "${0}");
    public static readonly Language XXX = new("xxx", "XXX Language Test", "XXX Language Test", "xxx", "xxx", "xxx", SystemLanguage.Dutch, "nl-NL", "${0}");
    public static readonly Language DA = new("da", "\u0649\u0631\u062F", "Dari", "prs", "prs", "prs", SystemLanguage.Unknown, "ps", "{0}$", rightToLeft: true, nameInReadingOrder: "دری");
    public static readonly Language PA = new("pa", "\uFEEE\uFE98\u069A\uFB58", "Pashto", "ps", "ps", "ps", SystemLanguage.Unknown, "ps", "{0}$", rightToLeft: true, nameInReadingOrder: "پښتو");
    // csharpier-ignore-end

    static List<ILocalizer>? localizers;
    static Language? _language;

    /// <summary>Raised after the language was changed, so that texts can be translated again.</summary>
    public static event Action? LanguageSwitched;

    public static Language CurrentLanguage
    {
        get
        {
            if (_language == null)
                SetupLocalizers();
            return _language;
        }
    }

    /// <summary>
    /// The first available language, so the order of that list matters, and an empty list throws.
    /// </summary>
    public static Language DefaultLanguage => Services.GetAvailableLanguages()[0];

    static FoundationServices Services => FoundationServices.sharedInstance;

    static List<ILocalizer> Chain
    {
        get
        {
            if (localizers == null)
                SetupLocalizers();
            return localizers;
        }
    }

    /// <summary>
    /// Compares by reference, as Language does not define equality. A language that is not in the
    /// list gives 0, the index of DefaultLanguage, and a warning.
    /// </summary>
    public static int GetLanguageIndex(Language language)
    {
        int index = Services.GetAvailableLanguages().IndexOf(language);
        if (index < 0)
            Log.Warning("Could not determine the index of language '{0}'.", language.ident);
        return Math.Max(index, 0);
    }

    /// <summary>
    /// The match is exact and case-sensitive: "zh-hans" does not find "zh-Hans". Null finds
    /// nothing.
    /// </summary>
    public static Language? FindLanguageByIdent(string? ident) =>
        Services.GetAvailableLanguages().Find(language => language.ident == ident);

    /// <summary>Selects the player's language, or else the device's, and creates its localizers.</summary>
    [MemberNotNull(nameof(localizers), nameof(_language))]
    public static void SetupLocalizers()
    {
        var language = ChooseLanguage();
        // Numbers have the British format in every language.
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = Language.British;
        // Assigned before the localizers are created, because reading CurrentLanguage while it is
        // null would start this setup again.
        _language = language;
        localizers = Services.GetLocalizers(language);
        // Writes the same keys into the first symbol set on each setup, so repeating it replaces
        // these symbols and adds no further set.
        AddBaseSymbols();
    }

    /// <summary>
    /// Expects one of the available languages. For another one, the setup does not find the saved
    /// ident, and selects and saves the device's language instead.
    /// </summary>
    public static void SwitchLanguage(Language language)
    {
        // Must precede SetupLocalizers, which chooses the language again from the saved ident and
        // overwrites the field set here.
        Services.SaveUserPreferredlanguage(language.ident);
        _language = language;
        SetupLocalizers();
        // Raised last, so that handlers that call Text already get the new localizers.
        LanguageSwitched?.Invoke();
    }

    /// <summary>Replaces texts before they are translated, with those in the sheet "path$languageIdent".</summary>
    public static void PrependStringOverride(string path, string languageIdent) =>
        Chain.Insert(0, new OverrideLocalizer($"{path}${languageIdent}", languageIdent));

    /// <summary>Like <see cref="PrependStringOverride"/>, but replaces translated texts.</summary>
    public static void AppendStringOverride(string path, string languageIdent) =>
        Chain.Add(new OverrideLocalizer($"{path}${languageIdent}", languageIdent));

    /// <summary>
    /// Does nothing before the first setup, and does not trigger one. LanguageSwitched is not
    /// raised, so texts already on display are not refreshed by this call.
    /// </summary>
    public static void RemoveStringOverrides() => localizers?.RemoveAll(localizer => localizer is OverrideLocalizer);

    static Language ChooseLanguage()
    {
        string? ident = Services.GetUserPreferredLanguage();
        Log.Verbose("Game settings suggest to use: '{0}'", ident);
        if (FindLanguageByIdent(ident) is { } preferred)
            return preferred;

        var language = Services.GetPreferedDeviceLanguage();
        Log.Info("Game language hasn't been set, or was unknown. Determined it to be: '{0}'.", language.ident);
        // Replaces a missing or unknown ident, so that the next setup can find this language
        // directly.
        Services.SaveUserPreferredlanguage(language.ident);
        return language;
    }
}
