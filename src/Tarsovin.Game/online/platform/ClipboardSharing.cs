namespace vantor.engine;

/// <summary>
/// Desktops have no dialog for sharing. The text is copied to the clipboard instead, and the player is told.
/// </summary>
sealed class ClipboardSharing : NativeTools.IPlugin
{
    public object? CallStatic(string method, params object[] arguments)
    {
        if (arguments is [string message, string link])
        {
            // If no address for shared results is set, the link is only a path, so leave it out.
            Application.Clipboard = link.Contains("://") ? $"{message} {link}" : message;
            MenuPopup.Show(Locale.Text("Copied to the clipboard"), message);
        }
        return null;
    }
}
