/*
 * Fills a scrolling grid with clickable pictures, either directly on a popup or through its
 * builder. The builder records each cell as a command that calls the popup's own AddGridCell.
 * Existing cells are addressed by their place among the grid's children, so the hidden cell counts
 * too.
 */
namespace vantor.engine;

/// <summary>A popup with a scrolling grid of pictures. It stays open when a picture is clicked.</summary>
public partial class GridPopup : Popup
{
    public required ScrollView scrollRect;
    public required Widget grid;

    /// <summary>The hidden first child of the grid. Visible cells therefore start at index 1.</summary>
    public required GridPopupCell cell;

    public GridPopupCell AddGridCell(Picture? preview, Action? onClick = null)
    {
        var added = grid.Add(new GridPopupCell());
        added.preview.Picture = preview;
        added.onClick = onClick;
        return added;
    }

    /// <summary>
    /// Unlike AddGridCell, this does not accept a null picture: it logs an error and keeps the old
    /// one.
    /// </summary>
    public void SetGridImage(int index, Picture? sprite)
    {
        if (index < 0 || sprite == null)
            Log.Error("Cannot set a grid image with a negative index or null sprite!");
        else
            CellAt(index).preview.Picture = sprite;
    }

    public void SetGridOnClick(int index, Action? onClick)
    {
        if (index < 0)
            Log.Error("Cannot set a grid onClick with a negative index");
        else
            CellAt(index).onClick = onClick;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        cell.Node.Active = false;
    }

    /// <summary>
    /// After two calls of AddGridCell, the added cells are at 1 and 2, while 0 reaches the hidden
    /// cell.
    /// </summary>
    GridPopupCell CellAt(int index) => grid.Children[index].Need<GridPopupCell>();
}

public class GridPopupBuilder : PopupBuilder<GridPopup>
{
    public GridPopupBuilder(string resource = GridPopup.Template)
        : base(resource) { }

    public GridPopupBuilder(Func<GridPopup> template)
        : base(template) { }

    public GridPopupBuilder AddGridCell(string preview, Action? onClick = null)
    {
        // The picture is loaded when the command runs, not when this method is called.
        AddCommand(popup => popup.AddGridCell(Resources.Load<Picture>(preview), onClick));
        return this;
    }

    public GridPopupBuilder AddGridCell(Picture? sprite, Action? onClick = null)
    {
        AddCommand(popup => popup.AddGridCell(sprite, onClick));
        return this;
    }
}
