namespace vantor.engine;

/// <summary>
/// Provides the player's settings and the loggers to Foundation and Presentation. Install it with <see
/// cref="FoundationServices.SetupOnce"/> before anything uses the log, texts or sounds.
/// </summary>
public class DovrexFoundationServices : ScreenServices
{
    static DovrexFoundationServices()
    {
        ButtonEvent.ReadSettings = () => App.sharedSettings.allKeys;
        ButtonEvent.SaveSettings = () => App.sharedSettings.Save();
        Timer.ReadGameClock = Simulator.ReadClock;
        VantorScrollRect.InvertScrolling = () => App.sharedSettings.invertScrolling;
    }

    public override void SaveUserPreferredlanguage(string ident)
    {
        App.sharedSettings.selectedLanguageIdentifier = ident;
        App.sharedSettings.Save();
    }

    public override string? GetUserPreferredLanguage() => App.sharedSettings.selectedLanguageIdentifier;

    public override List<ILog> GetLoggers() => [.. base.GetLoggers(), new Analytics.AnalyticsLogger()];

    public override AudioSettings GetAudioSettings() => App.sharedSettings.audio;
}
