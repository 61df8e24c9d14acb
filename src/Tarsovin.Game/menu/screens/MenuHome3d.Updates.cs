namespace vantor.menu;

// Notices of what an update has brought. The home screen shows none: news reaches the player through the hub's ticker.
public partial class MenuHome3d
{
    /// <param name="ident">The version that it is about.</param>
    /// <param name="showLocalised">Whether its texts are to be translated.</param>
    public sealed record VersionUpdateInfo(string title, string ident, bool showLocalised, string description)
    {
        public string? icon { get; init; }
        public string button1 { get; init; } = Locale.T("Close");
        public string button2 { get; init; } = Locale.T("See Changelog");

        /// <summary>The address that the first button opens; empty for none.</summary>
        public string action1 { get; init; } = "";
        public string action2 { get; init; } =
            Addresses.CommunityRootURL == ""
                ? ""
                : $"{Addresses.CommunityRootURL}/app/{Addresses.CommunityAppId}/news/";
    }

    /// <summary>For a version that has no notice of its own.</summary>
    public readonly VersionUpdateInfo genericUpdateInfo = new(
        Locale.T("Update {app_version}"),
        "generic",
        showLocalised: true,
        Locale.T("A new update is out, you can read the changes by clicking the button below.")
    );

    /// <summary>Empty until there has been an update.</summary>
    public readonly VersionUpdateInfo[] versionUpdateHistory = [];
}
