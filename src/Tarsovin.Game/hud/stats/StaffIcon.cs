namespace vantor.ui;

/// <summary>An adviser's portrait with a tooltip. Its frame has the colour of the adviser's category.</summary>
public class StaffIcon : Component
{
    public required Image image;
    public required Box rim;
    public required ToolTip toolTip;
}
