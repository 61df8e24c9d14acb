namespace vantor.menu;

/// <summary>A shortcut's row in the settings: its name, and a button for each of its two keys.</summary>
public class KeyCodeInputField(string english)
{
    public readonly Label ident = Theme.Text(english);
    public readonly Button button = KeyButton();
    public readonly Button alternative = KeyButton();

    public Label displayText => button.Label;
    public Label displayTextAlternative => alternative.Label;

    static Button KeyButton() => Theme.QuietButton("").Height(44).Set(key => key.Label.FontSize = Theme.Body);
}
