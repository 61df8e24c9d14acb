namespace vantor.ui;

/// <summary>A button that fills up until there are decisions, and then shows how many.</summary>
public class NumberFillButton : Component
{
    public required GameView gameView;
    public required Label numberText;
    public required Widget canvasGroup;

    /// <summary>Half transparent while it fills up, and opaque when there are decisions.</summary>
    public required Image backgroundImage;
    public required Image circleImage;
    public required Button button;

    const float FillingOpacity = 0.5f;

    public void SetProgress(float progress, int numDecisions)
    {
        bool hasDecisions = circleImage.Active = numDecisions > 0;
        if (hasDecisions)
            numberText.Text = Locale.Number(numDecisions);
        backgroundImage.FillAmount = hasDecisions ? 1 : progress;
        backgroundImage.Opacity = hasDecisions ? 1 : FillingOpacity;
    }

    protected override void WhenCreated() => backgroundImage.Opacity = 0;
}
