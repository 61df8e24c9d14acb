namespace vantor.ui;

/// <summary>An adviser's portrait in a rim of their category's colour, with its tooltip.</summary>
public class StaffIcon : Component
{
    public required Image image;
    public required Box rim;
    public required ToolTip toolTip;
}
