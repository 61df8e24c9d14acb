/*
 * Builds the popup in two constructors, because the scroll view must exist for the base call
 * before the grid is put into it.
 */
namespace vantor.engine;

public partial class GridPopup
{
    public new const string Template = "prefabs/GridPopup";

    [SetsRequiredMembers]
    public GridPopup()
        : this(Theme.Scroll().MaxHeight(400)) { }

    [SetsRequiredMembers]
    GridPopup(ScrollView scroll)
        : base([scroll]) => scrollRect = scroll.Containing(grid = Grid(4, cell = new GridPopupCell()).Gap(16));

    [Template(Template)]
    static GridPopup Build() => new();
}
