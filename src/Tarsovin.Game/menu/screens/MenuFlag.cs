namespace vantor.menu;

/// <summary>A small button on the home screen that opens a card of news. Its texts are English.</summary>
public class MenuFlag : Component
{
    public readonly Button button;

    public MenuFlag(HomeNews news, (string label, Action action) first, (string label, Action action)? second = null)
    {
        button = FrontEnd.IsTouch ? new Pennant(news.image) : Theme.IconButton(news.image, news.title, filled: true);
        button.OnClick(GoClick).Named(news.title).With(this);

        void GoClick()
        {
            SoundController.Click();
            var (heading, text, label) = (
                Locale.Text(news.title),
                Locale.Text(news.description),
                Locale.Text(first.label)
            );
            if (second is { } other)
                MenuPopup.Show(
                    heading,
                    text,
                    label,
                    Locale.Text(other.label),
                    _ => first.action(),
                    _ => other.action(),
                    news.popupIcon
                );
            else
                MenuPopup.Show(heading, text, label, _ => first.action(), news.popupIcon);
        }
    }
}
