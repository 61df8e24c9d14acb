/*
 * Joins the tabs in one toggle group and turns their separate events into a single Changed event
 * with the index of the selected tab.
 */
namespace vantor.ui;

/// <summary>A row of toggles, of which exactly one is selected. Initially, that is the first one.</summary>
public class TabStrip : Box
{
    readonly List<Toggle> tabs;

    public TabStrip(IEnumerable<Toggle> toggles, Action<int>? onChange = null)
    {
        tabs = [.. toggles];
        var group = new ToggleGroup();
        foreach (var tab in tabs)
        {
            Add(tab).Group = group;
            tab.Changed += isOn =>
            {
                if (isOn)
                    Changed?.Invoke(Current);
            };
        }
        Arrangement = Arrangement.Row;
        Color = Color.Clear;
        Current = 0;
        // Added after the first selection, so that onChange does not hear of it.
        Changed += onChange;
    }

    public event Action<int>? Changed;

    public IReadOnlyList<Toggle> Tabs => tabs;

    public int Current
    {
        // Gives -1 if no tab is on.
        get => tabs.FindIndex(tab => tab.IsOn);
        // An index outside of the list is ignored.
        set => tabs.ElementAtOrDefault(value)?.IsOn = true;
    }
}
