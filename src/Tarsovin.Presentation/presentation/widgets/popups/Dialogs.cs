namespace vantor.ui;

public static class Dialogs
{
    /// <summary>Retained by each open dialog that pauses the game. <see cref="MenuPopup"/> does not.</summary>
    public static readonly Counter AreShown = new(0, "IsDialogShown");
}
