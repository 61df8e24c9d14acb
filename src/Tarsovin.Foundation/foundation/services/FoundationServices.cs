namespace com.vantorstudios.foundation;

/// <summary>
/// What the foundation must ask of the game. Until the game installs its subclass, this base answers with neutral
/// values and reports the services that only the game can give.
/// </summary>
public class FoundationServices
{
    public static FoundationServices sharedInstance = new(isInitialised: false);

    readonly bool isInitialised;

    protected FoundationServices(bool isInitialised = true) => this.isInitialised = isInitialised;

    /// <summary>Installs a <typeparamref name="T"/>, unless services have been installed already.</summary>
    public static void SetupOnce<T>()
        where T : FoundationServices, new()
    {
        if (!sharedInstance.isInitialised)
            sharedInstance = new T();
    }

    public virtual void SaveUserPreferredlanguage(string ident) => Warning("SavePreferredlanguage");

    /// <summary>The ident of the player's chosen language; null or empty when there is none.</summary>
    public virtual string? GetUserPreferredLanguage() => Unimplemented<string?>("GetUserPreferredLanguage", null);

    public virtual Language GetPreferedDeviceLanguage() => Unimplemented("GetPreferedDeviceLanguage", Locale.EN);

    /// <summary>The translators of a language, in the order they are asked.</summary>
    public virtual List<ILocalizer> GetLocalizers(Language language) =>
        Unimplemented<List<ILocalizer>>("GetLocalizers", [new DefaultLocalizer(language)]);

    /// <summary>Never empty; the first is the default language.</summary>
    public virtual Language[] GetAvailableLanguages() => [Locale.EN];

    /// <summary>Asked once, at the first line of the log.</summary>
    public virtual List<ILog> GetLoggers() => [new ConsoleLog(enableVerboseLogging: false)];

    public virtual string GetClickSound() => Unimplemented("GetClickSound", "");

    public virtual string GetClackSound() => Unimplemented("GetClackSound", "");

    public virtual Mixer? GetAudioMixer() => Unimplemented("GetAudioMixer", Resources.Load<Mixer>("MasterMixer"));

    public virtual AudioSettings GetAudioSettings() => Unimplemented("GetAudioSettings", new AudioSettings());

    public virtual VantorUser.Settings GetUserSettings() => Unimplemented("GetUserSettings", new VantorUser.Settings());

    static T Unimplemented<T>(string method, T neutralResult)
    {
        Warning(method);
        return neutralResult;
    }

    static void Warning(string method) =>
        Log.Error(
            "Fatal error: FoundationServices for '{0}' is not implemented yet; or the foundationservices are not yet assigned.",
            method
        );
}
