namespace vantor.ui;

/// <summary>A button for a local concern. Its fill shows how serious the concern is.</summary>
public class PriorityButton : Component
{
    public required StateSprite arrow;
    public required StateSprite gradientFill;
    public required StateSprite icon;
    public required Label title;
    public required Label buttonLabel;

    public void SetProgress(float level)
    {
        gradientFill.material.Set("_Fill", level);
        gradientFill.image?.FillAmount = level;
    }
}
