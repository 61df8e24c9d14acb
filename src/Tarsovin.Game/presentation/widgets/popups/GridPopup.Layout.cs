/*
 * Builds the popup around one scroll view, passed between constructors so that the base call and
 * the later grid assignment use the same object.
 */
namespace vantor.engine;

public partial class GridPopup
{
    public new const string TemplatePath = "prefabs/GridPopup";

    [SetsRequiredMembers]
    public GridPopup()
        : this(Theme.Scroll().MaxHeight(400)) { }

    [SetsRequiredMembers]
    GridPopup(ScrollView scroll)
        : base([scroll]) => scrollRect = scroll.Containing(grid = Grid(4, cell = new GridPopupCell()).Gap(16));

    [Template(TemplatePath)]
    static GridPopup Build() => new();
}
