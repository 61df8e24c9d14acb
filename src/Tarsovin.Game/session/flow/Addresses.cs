namespace vantor.game;

/// <summary>
/// The addresses of outside services, from environment variables. If one is not set, it is empty. Nothing is then sent
/// to that service, and the control that would use it is hidden.
/// </summary>
public static class Addresses
{
    /// <summary>
    /// The address of the hub. Without the environment variable, it is the hub that the player has signed in to.
    /// </summary>
    public static string ServerRootURL => SteamManager.Profile.Root;
    public static string PushTokenURL => ServerRootURL == "" ? "" : ServerRootURL + "/push/register";
    public static string TelemetryRootURL => Setting("TELEMETRY_URL").TrimEnd('/');
    public static string ShareRootURL => Setting("SHARE_URL").TrimEnd('/');
    public static string SupportRootURL => Setting("SUPPORT_URL").TrimEnd('/');
    public static string ShortLinkRootURL => Setting("LINK_URL").TrimEnd('/');

    /// <summary>Where players can get Morbalt, our other game.</summary>
    public static string MorbaltURL => Setting("MORBALT_URL");
    public static string ContactEmail => Setting("CONTACT_EMAIL");
    public static string BetaEmail => Setting("BETA_EMAIL");
    public static string WebsiteURL => Setting("WEBSITE_URL");
    public static string LegalURL => Setting("LEGAL_URL");
    public static string TranslatorsURL => Setting("TRANSLATORS_URL");
    public static string InstagramURL => Setting("INSTAGRAM_URL");
    public static string FacebookURL => Setting("FACEBOOK_URL");
    public static string TwitterURL => Setting("TWITTER_URL");
    public static string DiscordInviteURL => Setting("DISCORD_URL");
    public static string CampaignFeedbackURL => Setting("FEEDBACK_URL");
    public static string CommunityRootURL => Setting("COMMUNITY_URL").TrimEnd('/');
    public static string CommunityAppId => Setting("COMMUNITY_APP_ID");
    public static string ScenarioCreatorURL => Setting("SCENARIO_CREATOR_URL");
    public static string Hashtag => Setting("HASHTAG") is { Length: > 0 } chosen ? chosen : "#Tarsovin";
    public static string iOSAppId => Setting("IOS_APP_ID");
    public static string fbAppId => Setting("FACEBOOK_APP_ID");

    public static string Setting(string name) => Environment.GetEnvironmentVariable("TARSOVIN_" + name) ?? "";
}
