namespace vantor.ui;

public static class Dialogs
{
    /// <summary>Retained by every dialog that is up. The game's clock waits for them.</summary>
    public static readonly Counter AreShown = new(0, "IsDialogShown");
}
