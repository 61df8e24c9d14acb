namespace vantor.ui;

/// <summary>The chip of one unit in the training queue: its progress, and the months that are left.</summary>
public class SoldierTrainingTimer : Component
{
    public required FillImage fill;
    public Label? text;
    public ToolTip? toolTip;

    public void ConfigureWithParameters(float progress, int months)
    {
        fill.fill = progress;
        text?.Text = $"{months}M";
    }
}
