namespace vantor.ui;

public partial class Deployment3d
{
    const int ChipsInView = 6;

    readonly Widget chips;

    [SetsRequiredMembers]
    public Deployment3d()
    {
        indicators = chips = Theme.Scroll().Gap(0).Width(TrainingChip.ChipWidth).Height(TrainingChip.ChipHeight);
        canvasGroup = Theme.Panel(chips).Pad(4, 8);
        animator = new Animator().State("Do Nothing", 0.05f);
        Stack(canvasGroup, animator).Named("Deployment").With(this);
    }

    // If there are more chips to scroll to, half of one is visible, as a hint.
    void FitChips() => chips.Height = Maths.Clamp(trainees.Count, 1, ChipsInView + 0.5f) * TrainingChip.ChipHeight;
}
