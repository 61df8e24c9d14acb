namespace vantor.ui;

/// <summary>An adviser's portrait with its tooltip.</summary>
public class StaffIcon : Component
{
    public required Image image;
    public required ToolTip toolTip;
}
