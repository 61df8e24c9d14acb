namespace vantor.ui;

public class NotificationInfo(int handle, string icon, string text, Picture? spriteIcon)
{
    public readonly int handle = handle;
    public readonly Picture? spriteIcon = spriteIcon;
    public string icon = icon;
    public string text = text;

    /// <summary>For how many seconds the line has been visible.</summary>
    public float visibleTime;

    /// <summary>Whether the line is to be removed as soon as it has been shown long enough to read.</summary>
    public bool readyToDelete;
}

/// <summary>
/// Shows one short message about what the player is doing. Each caller keeps a handle to its own line, and the newest
/// line is shown.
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
    int refusal;

    public GameView gameView
    {
        get => field ??= GameView.Of(this);
        set;
    }

    /// <param name="handle">
    /// The line to change. If it does not exist, it is created, and this is set to its handle. If the tutorial has
    /// disabled the box, this is set to -1.
    /// </param>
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

    /// <summary>Says why an order was refused.</summary>
    public void Refuse(string reason)
    {
        SoundController.Play("audio/Solder_cant_move-v2");
        // Show() does nothing if the line is still in the queue with the same text, even if a newer line covers it.
        if (Find(refusal) is { } old)
            queue.Remove(old);
        Show(ref refusal, "", reason);
        Hide(ref refusal);
    }

    /// <summary>
    /// Removes a line. Unless forced, it stays until it has been shown long enough to read. Returns false only for a
    /// handle below 1.
    /// </summary>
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
        clockWaits.Active = shown.icon == "decision" && GlobalState.ForcedPause.IsRetained;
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
