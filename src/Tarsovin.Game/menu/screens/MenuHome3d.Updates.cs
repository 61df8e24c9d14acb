namespace vantor.menu;

// Texts about what is new in a version. No pop-up shows them at present: players see news from the hub in the news bar.
public partial class MenuHome3d
{
    /// <param name="ident">The version that the text is about.</param>
    /// <param name="showLocalised">Whether to translate the texts.</param>
    public sealed record VersionUpdateInfo(string title, string ident, bool showLocalised, string description)
    {
        public string? icon { get; init; }
        public string button1 { get; init; } = Locale.T("Close");
        public string button2 { get; init; } = Locale.T("See Changelog");

        /// <summary>The address that the first button opens. If empty, it only closes the pop-up.</summary>
        public string action1 { get; init; } = "";
        public string action2 { get; init; } =
            Addresses.CommunityRootURL == ""
                ? ""
                : $"{Addresses.CommunityRootURL}/app/{Addresses.CommunityAppId}/news/";
    }

    /// <summary>For versions without a text of their own.</summary>
    public readonly VersionUpdateInfo genericUpdateInfo = new(
        Locale.T("Update {app_version}"),
        "generic",
        showLocalised: true,
        Locale.T("A new update is out, you can read the changes by clicking the button below.")
    );

    /// <summary>One entry for each version that has a text.</summary>
    public readonly VersionUpdateInfo[] versionUpdateHistory = [];
}
