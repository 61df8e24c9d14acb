namespace vantor.game;

/// <summary>
/// One bubble of a tutorial, with its pages and its arrow. It fades out at the end and is then destroyed.
/// </summary>
public partial class TutorialPopup : Component
{
    public delegate void Event();

    public Event? OnPopupShow;
    public Event? OnPopupHide;

    /// <summary>If set, a click calls this instead of showing the next page.</summary>
    public Event? OnPopupClick;
    public Event? OnPopupUpdate;

    public readonly Tutorial tutorial;
    public readonly AutoArrow arrow;
    public readonly Label body;
    public readonly Widget rect;
    public readonly Widget canvasGroup;
    public readonly Fader fader;
    public bool autopause;

    /// <summary>
    /// Whether clicks on the bubble do nothing. The field of the same name in <see cref="Tutorial.IPopup"/> sets <see
    /// cref="isTask"/> instead.
    /// </summary>
    public bool ignoreClickEvents;

    /// <summary>Has no effect.</summary>
    public bool lockZoom;

    /// <summary>
    /// The tutorial cannot continue until the player has done what the bubble asks for. If it is closed before that, it
    /// appears again.
    /// </summary>
    public bool isTask;

    readonly Queue<Func<bool>> pendingConditions = [];
    List<string> text = [];
    int textIndex;
    bool calledAutopause;

    public TutorialPopup(Tutorial tutorial, bool hasButton)
    {
        this.tutorial = tutorial;
        rect = Theme
            .Paper(body = Theme.Paragraph().FontSize(Theme.DesktopOrTouch(24, 32)))
            .Width(Theme.DesktopOrTouch(520, 760))
            .MinHeight(Theme.DesktopOrTouch(0, Theme.ControlHeight))
            .Pad(24)
            .Gap(16)
            .Anchor(Anchor.Center)
            .OnClick(OnClick);
        if (hasButton)
            rect.Add(Theme.Actions(Theme.OkButton("OK", OnClick).Set(button => button.Silent = true)));
        canvasGroup = Stack(arrow = new AutoArrow(rect), rect).Fill().With(this);

        fader = new Fader(canvasGroup, Fader.Hidden) { showSpeed = 7.5f };
        fader.OnDidShow += _ => OnShown();
        fader.OnDidHide += _ => OnHidden();
    }

    public GameView gameView => tutorial.gameView;

    public void Show()
    {
        gameView.eventPopup.SupressAllDialogs(true);
        tutorial.cloak.Show();
        fader.FadeIn();
    }

    public void Hide() => fader.FadeOut();

    public void SetText(List<string> pages)
    {
        text = pages;
        textIndex = 0;
        AdvancePopup();
    }

    /// <summary>Shows the next page, or fades out after the last one.</summary>
    public void AdvancePopup()
    {
        Interface.IgnoreTapsBriefly();
        if (textIndex < text.Count)
            body.English = text[textIndex++];
        else
            Hide();
    }

    /// <summary>
    /// Each time a condition becomes true, shows the next page, or fades out after the last one. The conditions are
    /// checked one after another.
    /// </summary>
    public TutorialPopup Until(params Func<bool>[] conditions)
    {
        foreach (var condition in conditions)
            pendingConditions.Enqueue(condition);
        return OnEachFrame(() =>
        {
            if (!pendingConditions.TryPeek(out var isDone) || !isDone())
                return;
            pendingConditions.Dequeue();
            if (pendingConditions.Count == 0)
                OnPopupUpdate = null;
            AdvancePopup();
        });
    }

    public TutorialPopup OnEachFrame(Event eachFrame)
    {
        OnPopupUpdate += eachFrame;
        return this;
    }

    public TutorialPopup Then(Event next)
    {
        OnPopupHide += next;
        return this;
    }

    /// <summary>
    /// Writes the text again in every frame, so that a text with arguments follows a change of language too.
    /// </summary>
    public TutorialPopup Write(Func<string> text) => OnEachFrame(() => body.Text = text());

    /// <summary>Updates the arrow in every frame, for a target that changes.</summary>
    public TutorialPopup Follow(Func<Node> target) => OnEachFrame(() => arrow.PointAt(target(), Tutorial.ObjectMargin));

    /// <summary>Lets the arrow alternate between two targets, starting with the first.</summary>
    public TutorialPopup Alternate(float seconds, Action<AutoArrow> first, Action<AutoArrow> second)
    {
        var (count, flip) = (seconds, false);
        return OnEachFrame(() =>
        {
            count -= Time.Delta;
            if (count <= 0)
                (count, flip) = (seconds, !flip);
            (flip ? second : first)(arrow);
        });
    }

    protected override void EachFrame() => OnPopupUpdate?.Invoke();

    protected override void WhenDestroyed() => fader.Destroy();

    void OnClick()
    {
        if (canvasGroup.Opacity < 1 || ignoreClickEvents)
            return;
        SoundController.Click();
        (OnPopupClick ?? AdvancePopup)();
    }

    void OnShown()
    {
        if (autopause && !calledAutopause && fader.IsFullyVisible())
        {
            GlobalState.IsMenuShown.Retain();
            calledAutopause = true;
        }
        OnPopupShow?.Invoke();
    }

    void OnHidden()
    {
        if (isTask && pendingConditions.Count > 0)
        {
            // Each of the last pages has a condition. Show the page whose condition is next.
            textIndex = Math.Max(0, text.Count - pendingConditions.Count);
            AdvancePopup();
            fader.FadeIn();
            return;
        }
        gameView.eventPopup.SupressAllDialogs(false);
        if (calledAutopause)
            GlobalState.IsMenuShown.Release();
        calledAutopause = false;
        fader.Destroy();
        OnPopupHide?.Invoke();
        Node.Destroy();
    }
}
