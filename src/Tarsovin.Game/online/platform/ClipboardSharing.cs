namespace vantor.engine;

/// <summary>A desktop has no sheet to share from, so what is shared goes into the clipboard, and the player sees what.</summary>
sealed class ClipboardSharing : NativeTools.IPlugin
{
    public object? CallStatic(string method, params object[] arguments)
    {
        if (arguments is [string message, string link])
        {
            // With no address set for the service that a link leads to, it is only a path.
            Application.Clipboard = link.Contains("://") ? $"{message} {link}" : message;
            MenuPopup.Show(Locale.Text("Copied to the clipboard"), message);
        }
        return null;
    }
}
