namespace vantor.menu;

/// <summary>
/// The standard dialog of the menu and the game. If several are open, the back key closes the newest.
/// </summary>
public partial class MenuPopup : Component
{
    public const string RootTag = "master canvas";

    /// <summary>The action of the only button, or of the right one of two.</summary>
    public Action<MenuPopup>? action1;
    public Action<MenuPopup>? action2;

    /// <summary>Called when the popup is closed in any way.</summary>
    public Action<MenuPopup>? closePopupAction;
    public bool disableKeyInteraction;

    /// <summary>
    /// Whether this shows news. The menu may close it unread, and then shows the news again after the next game.
    /// </summary>
    public bool isNews;

    protected readonly Fader fader;
    ButtonEvents? buttonEvents;
    bool isClosing;

    public static Node? FindRoot()
    {
        var root = Scenes.FindTagged(RootTag);
        if (root == null)
            Log.Error("Nothing in the scene is tagged '{0}', so a pop-up has nowhere to go.", RootTag);
        return root;
    }

    /// <summary>Texts must already be translated. A button without a label shows "OK".</summary>
    public static MenuPopup? Show(
        string? title,
        string? description,
        string? button1 = null,
        Action<MenuPopup>? action1 = null,
        string? icon = null,
        Action<MenuPopup>? closeAction = null
    ) => Show(FindRoot(), title, description, button1, action1, icon, closeAction);

    [return: NotNullIfNotNull(nameof(root))]
    public static MenuPopup? Show(
        Node? root,
        string? title,
        string? description,
        string? button1 = null,
        Action<MenuPopup>? action1 = null,
        string? icon = null,
        Action<MenuPopup>? closeAction = null,
        string? template = null
    ) => Open(root, template, title, description, icon, closeAction)?.WithButton(button1, action1);

    /// <summary>
    /// Asks a question with two answers. The first is on the left, and the second, on the right, is highlighted. In the
    /// fields <see cref="action1"/> and <see cref="action2"/> they are the other way round.
    /// </summary>
    public static MenuPopup? Show(
        string? title,
        string? description,
        string? button1,
        string? button2,
        Action<MenuPopup>? action1,
        Action<MenuPopup>? action2 = null,
        string? icon = null,
        Action<MenuPopup>? closeAction = null,
        string? template = null
    ) => Show(FindRoot(), title, description, button1, button2, action1, action2, icon, closeAction, template);

    [return: NotNullIfNotNull(nameof(root))]
    public static MenuPopup? Show(
        Node? root,
        string? title,
        string? description,
        string? button1,
        string? button2,
        Action<MenuPopup>? action1,
        Action<MenuPopup>? action2 = null,
        string? icon = null,
        Action<MenuPopup>? closeAction = null,
        string? template = null
    ) => Open(root, template, title, description, icon, closeAction)?.WithButtons(button1, button2, action1, action2);

    public static MenuPopup? ShowLoading(
        string? title,
        string? button1 = null,
        Action<MenuPopup>? action1 = null,
        Action<MenuPopup>? closeAction = null
    ) => Show(FindRoot(), title, null, button1, action1, null, closeAction, LoadingTemplate);

    public static MenuPopup? ShowScroll(
        string? title,
        string? description,
        string? button1 = null,
        Action<MenuPopup>? action1 = null,
        Action<MenuPopup>? closeAction = null
    ) => ShowScroll(FindRoot(), title, description, button1, action1, null, closeAction);

    public static MenuPopup? ShowScroll(
        Node? root,
        string? title,
        string? description,
        string? button1 = null,
        Action<MenuPopup>? action1 = null,
        string? icon = null,
        Action<MenuPopup>? closeAction = null
    ) => Show(root, title, description, button1, action1, icon, closeAction, ScrollingTemplate);

    public static MenuPopup? ShowScroll(
        string? title,
        string? description,
        string? button1,
        string? button2,
        Action<MenuPopup>? action1,
        Action<MenuPopup>? action2 = null,
        Action<MenuPopup>? closeAction = null
    ) => ShowScroll(FindRoot(), title, description, button1, button2, action1, action2, null, closeAction);

    public static MenuPopup? ShowScroll(
        Node? root,
        string? title,
        string? description,
        string? button1,
        string? button2,
        Action<MenuPopup>? action1,
        Action<MenuPopup>? action2 = null,
        string? icon = null,
        Action<MenuPopup>? closeAction = null
    ) => Show(root, title, description, button1, button2, action1, action2, icon, closeAction, ScrollingTemplate);

    /// <summary>
    /// Asks for a thumbs down, which calls <paramref name="action1"/>, or a thumbs up, which calls
    /// <paramref name="action2"/>.
    /// </summary>
    public static MenuPopup? ShowThumbs(string description, Action<MenuPopup>? action1, Action<MenuPopup>? action2)
    {
        var popup = Show("", description, "", "", action1, action2);
        if (popup == null)
            return null;
        popup.thumbsUp.Active = popup.thumbsDown.Active = true;
        popup.button1.Need<EnterKey>().Enabled = false;
        popup.description.FontSize(Theme.Larger).Bold();
        return popup;
    }

    public void Close()
    {
        if (isClosing)
            return;
        isClosing = true;
        buttonEvents?.dialogs.Remove(this);
        closePopupAction?.Invoke(this);
        fader.FadeOut();
    }

    public void CloseWithSound()
    {
        SoundController.Clack();
        Close();
    }

    /// <summary>For a popup that only shows progress. The close button stays.</summary>
    public void HideAllButtons() => containerSingle.Active = containerMultiple.Active = false;

    /// <summary>Disables the back key, and hides the close button.</summary>
    public void DisableKeyInteraction() => (disableKeyInteraction, closeButton.Active) = (true, false);

    /// <summary>
    /// Swaps the two answers, so that the first one is on the highlighted button. Use it if the second one discards
    /// something.
    /// </summary>
    public MenuPopup HighlightFirst()
    {
        (button1.Label.Text, button2.Label.Text) = (button2.Label.Text, button1.Label.Text);
        (action1, action2) = (action2, action1);
        return this;
    }

    /// <summary>Sets an action that is called however the popup is closed, not only by the close button.</summary>
    public void ConfigureCloseButton(Action<MenuPopup>? action) => closePopupAction = action;

    public void GoButton0() => Answer(action1);

    public void GoButton1() => Answer(action1);

    public void GoButton2() => Answer(action2);

    /// <summary>Always returns true, so that the key has no effect on the screen behind the popup.</summary>
    public bool OnBackButton(ButtonEvents.Key key)
    {
        if (!disableKeyInteraction)
            Close();
        return true;
    }

    protected override void WhenCreated()
    {
        buttonEvents = Scenes.Find<ButtonEvents>();
        if (buttonEvents == null)
            Log.Warning("No ButtonEvents instance found. MenuPopup will not close on back button pressed.");
        buttonEvents?.RegisterKeyDown(ButtonEvent.back_button, OnBackButton);
        buttonEvents?.dialogs.Add(this);
    }

    protected override void WhenDestroyed()
    {
        buttonEvents?.Remove(OnBackButton);
        buttonEvents?.dialogs.Remove(this);
        fader.Destroy();
    }

    static MenuPopup? Open(
        Node? root,
        string? template,
        string? title,
        string? description,
        string? icon,
        Action<MenuPopup>? closeAction
    )
    {
        if (root == null || Templates.Create<MenuPopup>(template ?? StandardTemplate, root) is not { } popup)
            return null;
        Fill(popup.title, title);
        Fill(popup.description, description);
        if (!popup.title.Active)
            popup.MoveDescriptionToTitleRow();
        popup.icon.Picture = string.IsNullOrEmpty(icon) ? null : Resources.Find<Picture>(icon);
        if (popup.icon.Picture is { } picture)
            popup.icon.Width = MathF.Min(PictureHeight * picture.Width / picture.Height, MaxPictureWidth);
        popup.pictureRow.Active = popup.icon_bg.Active = popup.icon.Picture != null;
        if (popup.pictureRow.Active)
            popup.pictureRow.Add(popup.closeButton.Color(Theme.Raised).Anchor(Anchor.TopRight));
        popup.closePopupAction = closeAction;
        popup.fader.FadeIn();
        bool hasOpenedByItself = !Input.IsHolding && !Input.AnyKeyPressed;
        if (hasOpenedByItself)
            AnswerButton.DelayClicks();
        // The fade starts in the next frame, after its touches have been handled. Until then, the popup must not be
        // fully transparent, because they would pass through it to the screen behind.
        popup.canvasGroup.Opacity = float.Epsilon;
        return popup;
    }

    static void Fill(Label label, string? text) =>
        (label.Text, label.Active) = (text ?? "", !string.IsNullOrEmpty(text));

    // Without a title, the close button would be alone in its row.
    void MoveDescriptionToTitleRow()
    {
        if (description.Parent != titleRow.Parent)
            return;
        int place = title.SiblingIndex;
        titleRow.Add(description.Grow());
        description.SiblingIndex = place;
    }

    MenuPopup WithButton(string? label, Action<MenuPopup>? action)
    {
        containerSingle.Active = true;
        Fill(button0.Label, label ?? Locale.Text("OK"));
        action1 = action;
        return this;
    }

    MenuPopup WithButtons(string? firstLabel, string? secondLabel, Action<MenuPopup>? first, Action<MenuPopup>? second)
    {
        containerMultiple.Active = true;
        Fill(button2.Label, firstLabel ?? Locale.Text("OK"));
        Fill(button1.Label, secondLabel ?? Locale.Text("OK"));
        action2 = first;
        action1 = second;
        return this;
    }

    void Answer(Action<MenuPopup>? action)
    {
        if (isClosing)
            return;
        action?.Invoke(this);
        CloseWithSound();
    }
}
