namespace vantor.ui;

public static class Dialogs
{
    /// <summary>Retained by each open dialog that pauses the game, but not by a <see cref="MenuPopup"/>.</summary>
    public static readonly Counter AreShown = new(0, "IsDialogShown");
}
