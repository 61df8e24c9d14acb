namespace Tarsovin.Engine;

/// <summary>Anything clickable. By default it draws only its children and a highlight under the pointer.</summary>
public class Button(params IEnumerable<Node> children) : Control(children), IClickHandler
{
    public event Action? Clicked;

    /// <summary>Raised when <see cref="Selected"/> changes, so that the theme can adapt the appearance.</summary>
    public event Action? Restyled;

    /// <summary>
    /// Whether the button is highlighted as the current one, such as the open tab or the current speed.
    /// </summary>
    public bool Selected
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Restyled?.Invoke();
        }
    }

    /// <summary>The first label in the button. Throws an exception if there is none.</summary>
    public Label Label => Need<Label>();

    /// <summary>The first image in the button. Throws an exception if there is none.</summary>
    public Image Icon => Need<Image>();

    /// <summary>Does the same as a click, but without a sound, and even if the button is disabled.</summary>
    public virtual void Click() => Clicked?.Invoke();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        MakeSound();
        Click();
    }
}
