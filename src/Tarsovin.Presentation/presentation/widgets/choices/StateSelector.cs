namespace vantor.ui;

/// <summary>Selects one of several texts with a "previous" and a "next" arrow.</summary>
public class StateSelector : Component
{
    public readonly Button forwardButton;
    public readonly Button backButton;
    public readonly Label label;
    public bool wrap;

    /// <summary>English texts.</summary>
    public List<string> states = [];
    public int current;

    public StateSelector()
    {
        Row(
                backButton = Theme.IconButton(MaterialIconKind.ChevronLeft, "Previous", OnBack, filled: true),
                label = Theme.Text().Bold().AlignCenter().MinWidth(160).Grow(),
                forwardButton = Theme.IconButton(MaterialIconKind.ChevronRight, "Next", OnForward, filled: true)
            )
            .Gap(8)
            .With(this);
    }

    public event Action<StateSelector>? OnChange;

    /// <summary>Unlike that of <see cref="CurrentState"/>, the setter does not raise an event.</summary>
    public int CurrentIndex
    {
        get => current;
        set
        {
            if (states.Count > 0)
                Show(Maths.Clamp(value, 0, states.Count - 1));
        }
    }

    /// <summary>Setting a text that is not in the list has no effect.</summary>
    public string? CurrentState
    {
        get => states.Count == 0 ? null : states[current];
        set
        {
            if (states.FindIndex(state => state == value) is >= 0 and var index)
                Choose(index);
        }
    }

    public void OnForward() => Step(1);

    public void OnBack() => Step(-1);

    void Step(int by)
    {
        if (states.Count > 0)
            Choose(wrap ? Utils.Wrap(current + by, states.Count) : Maths.Clamp(current + by, 0, states.Count - 1));
    }

    void Choose(int index)
    {
        bool isNew = index != current;
        Show(index);
        if (isNew)
            OnChange?.Invoke(this);
    }

    void Show(int index)
    {
        current = index;
        label.English = states[index];
    }
}
