/*
 * Stores the news that the menu downloads, opens pop-ups for the entries that ask for one, and
 * scrolls the entries through a bar one by one. NewsUpdate subscribes when it is created;
 * NewsComplete then saves the result, calls OnNews and finally DisplayPopups. NewsBar overrides
 * OnNews to start scrolling and ShowPopup to add translated texts and buttons. Both classes read
 * the entries from the shared settings, so news saved earlier is still there if a download brings
 * nothing.
 */
using System.Text.RegularExpressions;

namespace vantor.menu;

/// <summary>Receives the news that the menu downloads, and opens pop-ups for those that request it.</summary>
public class NewsUpdate : Component
{
    const string EveryRun = "always";

    protected static List<VantorServerMessage.Scroller> Entries => App.sharedSettings.serverMessages?.scrollers ?? [];

    public virtual void ShowPopup(VantorServerMessage.Scroller entry) => MenuPopup.Show(entry.title, entry.content);

    public void NewsComplete(VantorServerMessage? result)
    {
        DownloadComms.Unsubscribe(NewsComplete);
        if (result != null)
        {
            App.sharedSettings.serverMessages = result;
            App.sharedSettings.Save();
            OnNews();
        }
        // Runs even without a result, so that stored entries can still open their pop-ups.
        DisplayPopups();
    }

    public void DisplayPopups()
    {
        foreach (var entry in Entries.Where(entry => !string.IsNullOrEmpty(entry.forceshow)))
        {
            // An entry marked "always" is remembered by its title in GlobalState and not in the
            // saved settings. Another value is itself the key and is saved, so two entries with
            // the same forceshow value share one showing.
            var (seen, key) =
                entry.forceshow == EveryRun
                    ? (GlobalState.PopupIdents, entry.title)
                    : (App.sharedSettings.displayOnceMessages, entry.forceshow);
            if (seen.Contains(key))
                continue;
            seen.Add(key);
            ShowPopup(entry);
        }
        App.sharedSettings.Save();
    }

    protected virtual void OnNews() { }

    protected override void WhenCreated() => DownloadComms.SubscribeSuccessCallback(NewsComplete);

    protected override void WhenDestroyed() => DownloadComms.Unsubscribe(NewsComplete);
}

/// <summary>Shows the news as a single scrolling line. It is empty until news has arrived.</summary>
public partial class NewsBar : NewsUpdate
{
    public readonly Label text = Theme.Text().Anchor(Anchor.Center);
    public readonly Widget mask;

    /// <summary>In canvas units per second.</summary>
    public float speed = 200;

    /// <summary>The index of the entry after the current one.</summary>
    public int index;
    public VantorServerMessage.Scroller? current;

    public NewsBar() => mask = Stack(text).Masked().OnClick(OnClick).With(this);

    /// <summary>Raised when the first news starts to scroll.</summary>
    public event Action? Arrived;

    /// <summary>
    /// Turns a button's action into something to run, or null if it is not recognised. Matching
    /// uses the lower-case form, so "Beta" works like "beta", but addresses and links are opened
    /// exactly as written.
    /// </summary>
    public static Action? GetPopupHandler(string? action)
    {
        if (string.IsNullOrEmpty(action))
            return null;
        return action.ToLowerInvariant() switch
        {
            "contact" => () => DovrexUtils.OpenEmail(Addresses.ContactEmail, "Contact"),
            "beta" => () => DovrexUtils.OpenEmail(Addresses.BetaEmail, "Beta Feedback"),
            _ when PlainMailAddress().IsMatch(action) => () => DovrexUtils.OpenEmail(action, "Contact"),
            var link when link.StartsWith("http") || link.StartsWith("itms-apps://") || link.StartsWith("market://") =>
                () => Utils.OpenUrl(action),
            "update" when Constants.StorePageURL != "" => () => Utils.OpenUrl(Constants.StorePageURL),
            _ => null,
        };
    }

    public void Next()
    {
        // Wraps after the last entry and also copes with a list that has become shorter. With
        // three entries, the third call leaves index at 3, and the fourth starts again at 0. With
        // an empty list, current becomes null and the bar stands still.
        index = index < Entries.Count ? index : 0;
        current = Entries.ElementAtOrDefault(index++);
        text.Text = current == null ? "" : Locale.Text(current.scrollbar);
        // The width has to be set before the position, because Reach depends on it.
        text.Width = text.Measure(text.Text).X;
        text.Position = new(Reach * Label.ReadingDirection, 0, 0);
    }

    public void OnClick()
    {
        if (current == null)
            Log.Info("NewsBar current == null; news bar probably hasn't loaded yet.");
        else if (current.popup)
            ShowPopup(current);
    }

    public override void ShowPopup(VantorServerMessage.Scroller entry)
    {
        var (title, content) = (Locale.Text(entry.title), Locale.Text(entry.content));
        string? label = string.IsNullOrEmpty(entry.button1) ? null : Locale.Text(entry.button1);
        // The action is looked up when the button is pressed; an unrecognised one does nothing.
        Action<MenuPopup> first = _ => GetPopupHandler(entry.button1Action)?.Invoke();
        if (string.IsNullOrEmpty(entry.button2))
            MenuPopup.Show(title, content, label, first);
        else
            MenuPopup.Show(
                title,
                content,
                label,
                Locale.Text(entry.button2),
                first,
                _ => GetPopupHandler(entry.button2Action)?.Invoke()
            );
    }

    /// <summary>At this distance from the centre, the text is just outside the visible area.</summary>
    float Reach => (mask.Size.X + text.Size.X) / 2;

    protected override void OnNews()
    {
        Next();
        // An empty list of news must not announce itself, as there would be nothing to scroll.
        if (current != null)
            Arrived?.Invoke();
    }

    protected override void EachFrame()
    {
        if (current == null)
            return;
        text.Position -= new Vector3(speed * Time.Delta * Label.ReadingDirection, 0, 0);
        // Multiplying by the reading direction lets one comparison serve both directions. With a
        // mask of 1000, a text of 400 and direction 1, the text runs from 700 to -700, which takes
        // 7 seconds at speed 200.
        if (text.Position.X * Label.ReadingDirection < -Reach)
            Next();
    }

    // Matches only a plain address. A mailto link can also contain more recipients and a text, which must not come from
    // the news.
    [GeneratedRegex(@"\A[A-Za-z0-9._+-]+@[A-Za-z0-9-]+(\.[A-Za-z0-9-]+)+\z")]
    private static partial Regex PlainMailAddress();
}
