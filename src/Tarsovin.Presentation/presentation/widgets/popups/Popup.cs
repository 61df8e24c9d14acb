/*
 * Fills in and closes a popup whose optional parts start hidden. WhenCreated hides the parts, the
 * Add and Set methods give them content and show them, and Finalise then puts the buttons in
 * order. A click on an added button or the close button goes through RunAndClose, which runs the
 * callback and then destroys the popup.
 */
namespace vantor.engine;

/// <summary>A popup that is composed of optional parts. Use <see cref="PopupBuilder"/> to create one.</summary>
public partial class Popup : Component
{
    public required Widget canvasGroup;
    public required Box cloak;

    // Create a button of each kind. Finalise sorts the buttons by the kind in their names.
    public Func<LabelIconButton>? buttonNeutral;
    public Func<LabelIconButton>? buttonPositive;
    public Func<LabelIconButton>? buttonNegative;

    public required Widget buttonRow;
    public required Label title;
    public required Label description;
    public required Image image;
    public required Button closeButton;
    public required Widget spinningWheelContainer;
    public required SpinningWheel spinningWheel;

    public readonly List<LabelIconButton> buttons = [];

    Action? onClose;

    /// <summary>The text must already be translated.</summary>
    public void AddTitle(string title) => (this.title.Text, this.title.Active) = (title, true);

    public void AddDescription(string description) =>
        (this.description.Text, this.description.Active) = (description, true);

    public void SetImage(Picture? sprite) => (image.Picture, image.Active) = (sprite, true);

    public void SetImage(string resource)
    {
        // A missing picture only logs a warning: the image part stays as it was, and the popup can
        // still be shown.
        if (Resources.Find<Picture>(resource) is { } sprite)
            SetImage(sprite);
        else
            Log.Warning("Failed to load SetImage for resource '{0}'", resource);
    }

    /// <summary>
    /// If there is no function for this kind, another kind takes its place. The button then keeps
    /// the name of the kind that made it, so a neutral substitute is also sorted as neutral.
    /// </summary>
    public LabelIconButton? AddPositiveButton(string title, Picture? icon = null, Action? callback = null) =>
        AddButton(buttonPositive ?? buttonNeutral ?? buttonNegative, title, icon, callback);

    public LabelIconButton? AddNeutralButton(string title, Picture? icon = null, Action? callback = null) =>
        AddButton(buttonNeutral ?? buttonNegative ?? buttonPositive, title, icon, callback);

    public LabelIconButton? AddNegativeButton(string title, Picture? icon = null, Action? callback = null) =>
        AddButton(buttonNegative ?? buttonNeutral ?? buttonPositive, title, icon, callback);

    /// <summary>Calling this again replaces the callback.</summary>
    public void AddCloseButton(Action? callback = null) => (onClose, closeButton.Active) = (callback, true);

    public void AddSpinningWheel() => spinningWheelContainer.Active = true;

    public virtual void CloseAndDestroy() => Node.Destroy();

    /// <summary>Sorts the buttons by the kind in their names: negative ones first, positive ones last.</summary>
    public virtual void Finalise()
    {
        // Positive, Neutral, Negative becomes Neutral, Negative, Positive after the first move,
        // and Negative, Neutral, Positive after the last. Several negative buttons end up in
        // reverse order, because each one moves before the previous one.
        foreach (var node in buttons.Select(button => button.Node))
        {
            if (node.Name.Contains("Positive"))
                node.MoveToFront();
            else if (node.Name.Contains("Negative"))
                node.MoveToBack();
        }
    }

    protected override void WhenCreated()
    {
        // This must happen before any part is added, since it would hide that part again.
        foreach (var part in (Node[])[buttonRow, title, description, image, closeButton, spinningWheelContainer])
            part.Active = false;
        // The lambda reads onClose at the click, so a callback that AddCloseButton sets later
        // still runs.
        closeButton.Clicked += () => RunAndClose(onClose);
    }

    LabelIconButton? AddButton(Func<LabelIconButton>? template, string title, Picture? icon, Action? callback)
    {
        if (template == null)
        {
            Log.Error("Popup has no buttons.");
            return null;
        }

        var added = buttonRow.Add(template());
        // Each button captures its own callback; a null one makes the button only close the popup.
        added.button.Clicked += () => RunAndClose(callback);
        if (added.icon != null)
            (added.icon.Picture, added.icon.Active) = (icon, icon != null);
        else if (icon != null)
            Log.Warning("Popup button '{0}' has no Image component.", added.Node.Name);

        if (added.label != null)
            added.label.Text = title;
        else
            Log.Warning("Popup button '{0}' has no Text component.", added.Node.Name);

        buttons.Add(added);
        buttonRow.Active = added.Node.Active = true;
        return added;
    }

    void RunAndClose(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        finally
        {
            // The popup closes even if the callback throws, and the exception still reaches the
            // caller.
            CloseAndDestroy();
        }
    }
}
