namespace vantor.ui;

/// <summary>One unit in the training queue, with its progress and the remaining months.</summary>
public class SoldierTrainingTimer : Component
{
    public required FillImage fill;
    public Label? text;
    public ToolTip? toolTip;

    public void ConfigureWithParameters(float progress, int months)
    {
        fill.fill = progress;
        text?.Text = Locale.Text("{0}M", months);
    }
}
