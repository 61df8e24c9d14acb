namespace com.vantorstudios.foundation;

/// <summary>
/// The editor row with the grid of a scenario's initiatives. Each int that its callbacks receive is the index of a grid
/// cell.
/// </summary>
public class HexGridAttribute() : NonInputPropertyAttribute(WidgetType.HexGrid, VariableLevel.Recommended)
{
    public enum ButtonType
    {
        New = 0,
        Delete = 1,
        Duplicate = 2,
    }

    public Action<int>? OnSelected;
    public Action<int, Dictionary<ButtonType, Node>>? OnDelete;
    public Action<int>? OnNew;
    public Action<TechVariables, int>? OnDuplicate;
    public Action<int>? RequestHexRefresh;
    public Action<int, bool>? RequestNeighbourRefresh;
    public Action? RequestGridRefresh;
    public Action<TechVariables.Tab>? OnTabChangeRequested;
    public Action<List<Node>>? OnSetTabSelected;
    public Func<int, Optional<TechVariables>>? OnTechRequested;

    /// <summary>The index of the selected cell; -1 for none.</summary>
    public int selected = -1;
}
