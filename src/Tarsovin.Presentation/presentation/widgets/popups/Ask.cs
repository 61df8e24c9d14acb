namespace vantor.menu;

/// <summary>Shows a message with one or two buttons. All texts are in English, and are translated.</summary>
public static class Ask
{
    public static MenuPopup? Tell(string title, string text, string button = "OK", Action? action = null) =>
        MenuPopup.Show(Locale.Text(title), Locale.Text(text), Locale.Text(button), _ => action?.Invoke());

    public static MenuPopup? Choose(
        string title,
        string text,
        (string label, Action? action) first,
        (string label, Action? action) second,
        params object?[] args
    ) =>
        MenuPopup.Show(
            Locale.Text(title),
            Locale.Text(text, args),
            Locale.Text(first.label),
            Locale.Text(second.label),
            _ => first.action?.Invoke(),
            _ => second.action?.Invoke()
        );

    /// <summary>Asks before something is lost. "Cancel" comes first on the desktop, and last on a touch screen.</summary>
    public static MenuPopup? Confirm(string title, string text, string label, Action action) =>
        FrontEnd.IsTouch
            ? Choose(title, text, (label, action), ("Cancel", null))
            : Choose(title, text, ("Cancel", null), (label, action));
}
