namespace Tarsovin.Engine;

/// <summary>A button that switches between on and off. While it is on, it is <see cref="Button.Selected"/>.</summary>
public class Toggle(params IEnumerable<Node> children) : Button(children)
{
    /// <summary>Raised once for each change, from a click or from code.</summary>
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => Selected;
        set => Switch(value, notify: true);
    }

    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Members.Remove(this);
            field = value;
            field?.Members.Add(this);
        }
    }

    public void SetWithoutNotify(bool isOn) => Switch(isOn, notify: false);

    public override void Click()
    {
        if (!IsOn || Group is null or { AllowsNone: true })
            IsOn = !IsOn;
        base.Click();
    }

    void Switch(bool isOn, bool notify)
    {
        if (Selected == isOn)
            return;
        Selected = isOn;
        if (isOn && Group != null)
            foreach (var other in Group.Members.ToArray())
                if (other != this && other.Exists())
                    other.Switch(isOn: false, notify);
        if (notify)
            Changed?.Invoke(isOn);
    }
}

/// <summary>A group of toggles, of which at most one is on.</summary>
public sealed class ToggleGroup
{
    /// <summary>Whether a click can switch off the toggle that is on, so that none is.</summary>
    public bool AllowsNone { get; set; }
    public Toggle? Current => Members.Find(toggle => toggle.IsOn && toggle.Exists());

    internal List<Toggle> Members { get; } = [];
}
