namespace vantor.menu;

/// <summary>A small button on the home screen that opens a card of news. Its texts are English.</summary>
public class MenuFlag : Component
{
    public readonly Button button;

    public MenuFlag(
        MaterialIconKind image,
        string title,
        string? popupIcon,
        string description,
        (string label, Action action) first,
        (string label, Action action)? second
    )
    {
        button = Theme.IconButton(image, title, GoClick, filled: true).Named(title).With(this);

        void GoClick()
        {
            SoundController.Click();
            var (heading, text, label) = (Locale.Text(title), Locale.Text(description), Locale.Text(first.label));
            if (second is { } other)
                MenuPopup.Show(
                    heading,
                    text,
                    label,
                    Locale.Text(other.label),
                    _ => first.action(),
                    _ => other.action(),
                    popupIcon
                );
            else
                MenuPopup.Show(heading, text, label, _ => first.action(), popupIcon);
        }
    }
}
