namespace Tarsovin.Engine;

/// <summary>Anything that can be clicked. Bare, it is invisible round its children but for the hover.</summary>
public class Button(params IEnumerable<Node> children) : Control(children), IClickHandler
{
    public event Action? Clicked;

    /// <summary>Raised when <see cref="Selected"/> changes, for the look to follow.</summary>
    public event Action? Restyled;

    /// <summary>Shown as the chosen one: the open tab, the current row, the speed in force.</summary>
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

    /// <summary>The first label in the button, which must have one.</summary>
    public Label Label => Need<Label>();

    /// <summary>The first image in the button, which must have one.</summary>
    public Image Icon => Need<Image>();

    /// <summary>Does what a click does, silently, whether or not the button is enabled.</summary>
    public virtual void Click() => Clicked?.Invoke();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        MakeSound();
        Click();
    }
}
