namespace com.vantorstudios.foundation;

/// <summary>
/// The row that lays out a scenario's initiatives. Its callbacks name a cell of the grid by its index.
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

    /// <summary>-1 for no cell.</summary>
    public int selected = -1;
}
