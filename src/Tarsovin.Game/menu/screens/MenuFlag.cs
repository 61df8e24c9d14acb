namespace vantor.menu;

/// <summary>
/// A small button on the home screen that opens a card with news. Its texts are English translation keys.
/// </summary>
public class MenuFlag : Component
{
    public readonly Button button;
    public readonly Image padlock = Theme
        .Icon(MaterialIconKind.Lock, Theme.DesktopOrTouch(18, 36))
        .Anchor(FrontEnd.IsTouch ? Anchor.Bottom : Anchor.BottomRight, 2, Theme.DesktopOrTouch(2, 36));

    readonly Launcher? map;

    /// <param name="map">The region that the news is about. While it is locked, the flag shows a padlock.</param>
    public MenuFlag(
        HomeNews news,
        (string label, Action action) first,
        (string label, Action action)? second = null,
        Launcher? map = null
    )
    {
        this.map = map;
        button = FrontEnd.IsTouch ? new Pennant(news.image) : Theme.IconButton(news.image, news.title, filled: true);
        button.Containing(padlock).OnClick(GoClick).Named(news.title).With(this);

        void GoClick()
        {
            SoundController.Click();
            var (heading, text, label) = (
                Locale.Text(news.title),
                Locale.Text(news.description),
                Locale.Text(first.label)
            );
            if (padlock.Active && map?.unlock_popup_message is { } howToUnlock)
                text += "\n\n" + Locale.Text(howToUnlock);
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

    protected override void WhenEnabled() =>
        padlock.Active = map != null && !UnlockManager.IsAvailable(map.unlockable_ident);
}
