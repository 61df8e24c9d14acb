/*
 * Records the contents of a popup as a list of commands and replays them on a new popup in Show.
 * The Add methods only append to the list and return the builder for chaining, so no popup exists
 * until Show. Show then adds one to the scene, runs the commands in order, sorts the buttons and
 * activates it. The class without a type parameter does the same for a plain Popup and has a
 * default template.
 */
namespace vantor.engine;

/// <summary>Stores the contents of a popup. Each call of <see cref="Show"/> creates a new popup with them.</summary>
/// <param name="template">Creates a popup that is not yet in the scene.</param>
public class PopupBuilder<T>(Func<T> template)
    where T : Popup
{
    /// <summary>
    /// Kept after Show, so a second call repeats all of them on another popup.
    /// </summary>
    readonly List<Action<T>> commands = [];

    /// <summary>
    /// The resource is looked up in each Show and not here, so a wrong name throws only when the
    /// popup is to be shown.
    /// </summary>
    public PopupBuilder(string resource)
        : this(() =>
            Templates.Build(resource)?.Get<T>()
            ?? throw new InvalidOperationException($"'{resource}' is not a template of a {typeof(T).Name}.")
        ) { }

    /// <summary>
    /// Keeps the template, and does not touch popups that were already shown.
    /// </summary>
    public void Reset() => commands.Clear();

    /// <summary>
    /// The order matters when commands set the same part: of two titles, the last one wins. Two
    /// buttons of the same kind, however, both appear.
    /// </summary>
    public PopupBuilder<T> AddCommand(Action<T> command)
    {
        commands.Add(command);
        return this;
    }

    public PopupBuilder<T> AddTitle(string title) => AddCommand(popup => popup.AddTitle(title));

    public PopupBuilder<T> AddDescription(string description) => AddCommand(popup => popup.AddDescription(description));

    public PopupBuilder<T> AddImage(Picture? sprite) => AddCommand(popup => popup.SetImage(sprite));

    public PopupBuilder<T> AddImage(string resource) => AddCommand(popup => popup.SetImage(resource));

    public PopupBuilder<T> AddPositiveButton(string title, Action? onClick = null) =>
        AddCommand(popup => popup.AddPositiveButton(title, null, onClick));

    public PopupBuilder<T> AddPositiveButton(string title, Picture? icon, Action? onClick) =>
        AddCommand(popup => popup.AddPositiveButton(title, icon, onClick));

    /// <summary>
    /// The picture is loaded when the command runs, so each Show loads it by name again.
    /// </summary>
    public PopupBuilder<T> AddPositiveButton(string title, string icon, Action? onClick) =>
        AddCommand(popup => popup.AddPositiveButton(title, Resources.Load<Picture>(icon), onClick));

    public PopupBuilder<T> AddNeutralButton(string title, Action? onClick = null) =>
        AddCommand(popup => popup.AddNeutralButton(title, null, onClick));

    public PopupBuilder<T> AddNeutralButton(string title, Picture? icon, Action? onClick) =>
        AddCommand(popup => popup.AddNeutralButton(title, icon, onClick));

    public PopupBuilder<T> AddNeutralButton(string title, string icon, Action? onClick) =>
        AddCommand(popup => popup.AddNeutralButton(title, Resources.Load<Picture>(icon), onClick));

    public PopupBuilder<T> AddNegativeButton(string title, Action? onClick = null) =>
        AddCommand(popup => popup.AddNegativeButton(title, null, onClick));

    public PopupBuilder<T> AddNegativeButton(string title, Picture? icon, Action? onClick) =>
        AddCommand(popup => popup.AddNegativeButton(title, icon, onClick));

    public PopupBuilder<T> AddNegativeButton(string title, string icon, Action? onClick) =>
        AddCommand(popup => popup.AddNegativeButton(title, Resources.Load<Picture>(icon), onClick));

    public PopupBuilder<T> AddCloseButton(Action? onClick = null) => AddCommand(popup => popup.AddCloseButton(onClick));

    public PopupBuilder<T> AddSpinningWheel() => AddCommand(popup => popup.AddSpinningWheel());

    public T Show()
    {
        // Without a root, the popup goes directly into the newest scene. The commands come after
        // this step, so they work on a popup that has already been added.
        var popup = (FindSceneRoot() ?? Scenes.Newest).Add(template());
        foreach (var command in commands)
            command(popup);
        // Has to follow the commands, because it sorts only the buttons that are in the list by
        // then.
        popup.Finalise();
        popup.Node.Active = true;
        return popup;
    }

    /// <summary>The canvas to which new popups are added.</summary>
    public Node? FindSceneRoot()
    {
        // The tagged object takes precedence; a canvas is searched for only when there is none.
        if (Scenes.FindTagged(MenuPopup.RootTag) is { } master)
            return master;

        var fallback = Utils.FindComponentInScene<Canvas>(Scenes.Newest);
        if (fallback != null)
            Log.Warning(
                "No object with the tag '{0}' was found. Using the first canvas in the scene instead.",
                MenuPopup.RootTag
            );
        else
            Log.Error(
                "No object with the tag '{0}' was found, and no canvas to fall back on either.",
                MenuPopup.RootTag
            );
        // Null if neither was found, which Show handles by using the scene itself.
        return fallback;
    }
}

public class PopupBuilder : PopupBuilder<Popup>
{
    public PopupBuilder(string resource = Popup.Template)
        : base(resource) { }

    public PopupBuilder(Func<Popup> template)
        : base(template) { }

    /// <summary>Shows a popup with only a description and a close button.</summary>
    public static Popup ShowWorkInProgress(string template, string description) =>
        new PopupBuilder(template).AddDescription(description).AddCloseButton().Show();
}
