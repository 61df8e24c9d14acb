namespace vantor.engine;

/// <summary>The data that the push service needs to send notifications to this device.</summary>
public class PushToken(string token)
{
    public string token = token;
    public string ln = Locale.CurrentLanguage.ident;
    public int tz = (Time.LocalNow - Time.UtcNow).Hours;
    public string uid = App.sharedSettings.cloud.uniqueid.ToString();
    public string os = Utils.GetPlatform();
    public string osVer = DovrexUtils.GetOsVersion();
    public string appVer = NativeTools.GetBuild();
    public int v = FeatureToggles.pushTokenVersion;
}
