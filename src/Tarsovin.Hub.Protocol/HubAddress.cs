namespace Tarsovin.Hub.Protocol;

/// <summary>The paths on a hub, and the parser for the addresses that players type.</summary>
public static class HubAddress
{
    public const int DefaultPort = 5170;
    public const string RootPath = "/tarsovin";

    /// <summary>Below the root.</summary>
    public const string ConnectionPath = "/connect";

    /// <summary>The query parameter of a connection that identifies the running game.</summary>
    public const string InstanceKey = "instance";

    /// <summary>The hub prints this before each address that players can type.</summary>
    public const string Announcement = "Players sign in with: ";

    /// <summary>Returns the root URL for "host", "host:port" or a web address, or null for anything else.</summary>
    public static string? ToRoot(string typed)
    {
        string text = typed.Trim();
        if (!text.Contains("://"))
            text = "http://" + (text.Contains(':') || text.Contains('/') ? text : $"{text}:{DefaultPort}");
        if (!Uri.TryCreate(text, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return null;
        if (address is not { UserInfo: "", Query: "", Fragment: "" })
            return null;
        string root = address.GetLeftPart(UriPartial.Path).TrimEnd('/');
        return address.AbsolutePath.TrimEnd('/').EndsWith(RootPath, StringComparison.Ordinal) ? root : root + RootPath;
    }
}
