namespace vantor.ui;

public class NotificationInfo(int handle, string icon, string text, Picture? spriteIcon)
{
    public readonly int handle = handle;
    public readonly Picture? spriteIcon = spriteIcon;
    public string icon = icon;
    public string text = text;

    /// <summary>Seconds for which it has been the one shown.</summary>
    public float visibleTime;

    /// <summary>It was hidden too soon to be read, and goes once it has been.</summary>
    public bool readyToDelete;
}

/// <summary>
/// One line about the thing at hand. Each caller holds its own line by a handle, and the newest is shown.
/// </summary>
public partial class NotificationBox : Component
{
    public const float minimumShowTime = 1.6f;
    const string InfoFocus = "GameViewInfoFocus";
    const string NewsFocus = "GameViewNewsFocus";

    public readonly Label notification;
    readonly Label clockWaits;
    public readonly StateSprite notificationIcon;
    public readonly Image genericNotificationIcon;
    public readonly LinkedList<NotificationInfo> queue = [];
    public int lastGeneratedHandle = 1;

    public GameView gameView
    {
        get => field ??= GameView.Of(this);
        set;
    }

    /// <param name="handle">Below 1 for a new line. It comes back as -1 while the tutorial keeps the box off.</param>
    public void Show(ref int handle, string icon, string text, Picture? sprite = null)
    {
        if (!gameView.world.tutorial.CanUse(Tutorial.UIFeature.NotificationBox))
        {
            handle = -1;
            return;
        }

        var info = Find(handle);
        if (info?.text == text)
            return;
        if (info == null)
        {
            handle = ++lastGeneratedHandle;
            info = new NotificationInfo(handle, icon, text, sprite);
        }
        else
        {
            info.text = text;
            info.icon = icon;
            info.visibleTime = 0;
            queue.Remove(info);
        }
        queue.AddLast(info);
        Display(info);
    }

    /// <summary>Makes a line that is still held the newest.</summary>
    public void ShowAgain(int handle)
    {
        if (Find(handle) is not { } info)
            return;
        queue.Remove(info);
        queue.AddLast(info);
        Display(info);
    }

    /// <summary>Unless forced, a line stays until it has been shown long enough to read.</summary>
    public bool Hide(ref int handle, bool force = false)
    {
        if (handle < 1)
            return false;
        if (Find(handle) is not { } info)
            return true;
        if (force || info.visibleTime >= minimumShowTime)
            Remove(info);
        else
            info.readyToDelete = true;
        return true;
    }

    public void RestartTimer(ref int handle) => Find(handle)?.visibleTime = 0;

    public void Clear()
    {
        queue.Clear();
        gameView.helper.Play(NewsFocus);
    }

    public void OnClick()
    {
        if (GlobalState.ShouldSpeedPause())
            return;
        SoundController.Clack();
        if (queue.Last is { } shown)
            Remove(shown.Value);
    }

    protected override void EachFrame()
    {
        if (queue.Last?.Value is not { } shown)
            return;
        clockWaits.Active = shown.icon == "decision" && !GlobalState.ForcedPause.Available();
        shown.visibleTime += Time.Delta;
        if (shown.readyToDelete && shown.visibleTime > minimumShowTime)
            Remove(shown);
    }

    NotificationInfo? Find(int handle) => queue.FirstOrDefault(info => info.handle == handle);

    void Remove(NotificationInfo info)
    {
        queue.Remove(info);
        if (queue.Last is { } newest)
            Display(newest.Value);
        else
            gameView.helper.Play(NewsFocus);
    }

    void Display(NotificationInfo info)
    {
        bool hasSprite = info.spriteIcon != null;
        if (hasSprite)
            genericNotificationIcon.Picture = info.spriteIcon;
        else
            notificationIcon.SwitchState(info.icon);
        notificationIcon.Node.Active = !hasSprite;
        genericNotificationIcon.Active = hasSprite;
        notification.Text = info.text;
        if (!gameView.helper.IsPlaying(InfoFocus))
            gameView.helper.Play(InfoFocus);
    }
}
