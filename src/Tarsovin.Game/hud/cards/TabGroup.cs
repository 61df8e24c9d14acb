namespace vantor.engine;

/// <summary>A group of tabs of which at most one is selected. It also sets their appearance.</summary>
public class TabGroup : Component, ITabStyle
{
    public readonly List<Tab> tabs = [];

    /// <summary>Selected when the group is created, without raising an event.</summary>
    public Tab? defaultTab;

    public delegate void Event(TabGroup group, Tab? tab);

    public event Event? OnSelect;

    /// <summary>
    /// Raised with the previous tab, or null, when another tab or none is selected. If a click on the selected tab
    /// deselects it, only <see cref="Tab.OnDeselect"/> is raised.
    /// </summary>
    public event Event? OnDeselect;

    public Picture? onSprite { get; set; }
    public Picture? offSprite { get; set; }
    public Picture? highlightedSprite { get; set; }
    public Picture? onHighlightedSprite { get; set; }
    public Color textOnColor { get; set; } = Color.White;
    public Color textOffColor { get; set; } = Color.Blue;
    public Color textHighlightedColor { get; set; } = Color.White;
    public Color textOnHighlightedColor { get; set; } = Color.White;
    public Color imageOnColor { get; set; } = Color.White;
    public Color imageOffColor { get; set; } = Color.White;
    public Color imageHighlightedColor { get; set; } = Color.White;
    public Color imageOnHighlightedColor { get; set; } = Color.White;

    public Tab? selected
    {
        get;
        set
        {
            field?.Selected = false;
            field = value;
            field?.Selected = true;
        }
    }

    /// <summary>Called by each tab when it is created.</summary>
    public void Add(Tab tab)
    {
        if (!tabs.Contains(tab))
            tabs.Add(tab);
        if (tab == selected)
            tab.ApplySelectStyle();
        else
            tab.ApplyDeselectStyle();
    }

    public void Select(Tab? tab)
    {
        tab?.RaiseClick();
        var previous = selected;
        selected = tab;
        if (tab != previous)
            SwitchSelection(previous, tab);
        else if (tab is { allowDeselect: true })
            Release(tab);
    }

    /// <summary>Selects the first tab whose node has this name, ignoring case.</summary>
    public bool Select(string name)
    {
        if (tabs.Find(tab => tab.Name.Equals(name, StringComparison.InvariantCultureIgnoreCase)) is not { } named)
            return false;
        Select(named);
        return true;
    }

    public void Deselect() => Select((Tab?)null);

    protected override void WhenCreated()
    {
        if (defaultTab == null)
            return;
        selected = defaultTab;
        defaultTab.ApplySelectStyle();
    }

    void SwitchSelection(Tab? previous, Tab? next)
    {
        previous?.ApplyDeselectStyle();
        OnDeselect?.Invoke(this, previous);
        if (next == null)
            return;
        next.ApplySelectStyle();
        OnSelect?.Invoke(this, next);
        next.RaiseSelect();
    }

    void Release(Tab tab)
    {
        tab.ApplyDeselectStyle();
        if (tab.onHighlightState && tab.mouseOver)
            tab.ApplyHighlightedStyle();
        Log.Debug("Deselecting");
        tab.RaiseDeselect();
        selected = null;
    }
}
