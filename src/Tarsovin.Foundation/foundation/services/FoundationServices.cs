namespace com.vantorstudios.foundation;

/// <summary>
/// What this project needs from the game, which installs a subclass. Before that, the methods return default values,
/// and those that need the game log an error.
/// </summary>
public class FoundationServices
{
    public static FoundationServices sharedInstance = new(isInitialised: false);

    readonly bool isInitialised;

    protected FoundationServices(bool isInitialised = true) => this.isInitialised = isInitialised;

    /// <summary>Installs a <typeparamref name="T"/>, unless the game has already installed its services.</summary>
    public static void SetupOnce<T>()
        where T : FoundationServices, new()
    {
        if (!sharedInstance.isInitialised)
            sharedInstance = new T();
    }

    public virtual void SaveUserPreferredlanguage(string ident) => LogMissing("SavePreferredlanguage");

    /// <summary>The ident of the language that the player has chosen; null or empty if there is none.</summary>
    public virtual string? GetUserPreferredLanguage() => Unimplemented<string?>("GetUserPreferredLanguage", null);

    public virtual Language GetPreferedDeviceLanguage() => Unimplemented("GetPreferedDeviceLanguage", Locale.EN);

    /// <summary>The localizers of a language. Each translates the result of the previous one.</summary>
    public virtual List<ILocalizer> GetLocalizers(Language language) =>
        Unimplemented<List<ILocalizer>>("GetLocalizers", [new DefaultLocalizer(language)]);

    /// <summary>Never empty. The first one is the default language.</summary>
    public virtual Language[] GetAvailableLanguages() => [Locale.EN];

    /// <summary>Called once, when the first message is logged.</summary>
    public virtual List<ILog> GetLoggers() => [new ConsoleLog(enableVerboseLogging: false)];

    public virtual string GetClickSound() => Unimplemented("GetClickSound", "");

    public virtual string GetClackSound() => Unimplemented("GetClackSound", "");

    public virtual Mixer? GetAudioMixer() => Unimplemented("GetAudioMixer", Resources.Load<Mixer>("MasterMixer"));

    public virtual AudioSettings GetAudioSettings() => Unimplemented("GetAudioSettings", new AudioSettings());

    public virtual VantorUser.Settings GetUserSettings() => Unimplemented("GetUserSettings", new VantorUser.Settings());

    static T Unimplemented<T>(string method, T neutralResult)
    {
        LogMissing(method);
        return neutralResult;
    }

    static void LogMissing(string method) =>
        Log.Error(
            "Fatal error: FoundationServices for '{0}' is not implemented yet; or the foundationservices are not yet assigned.",
            method
        );
}
