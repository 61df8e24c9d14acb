namespace vantor.ui;

public static class Dialogs
{
    /// <summary>Retained by each open dialog. The game is paused until its count is 0.</summary>
    public static readonly Counter AreShown = new(0, "IsDialogShown");
}
