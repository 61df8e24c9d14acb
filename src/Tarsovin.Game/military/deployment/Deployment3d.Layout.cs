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

    // Half a chip peeps out when there are more to scroll to.
    void FitChips() => chips.Height = Maths.Clamp(trainees.Count, 1, ChipsInView + 0.5f) * TrainingChip.ChipHeight;
}
