/*
 * Adds a pulse to the chips of trainees that are ready. BeginTraining lets the base class create
 * the trainee and then gives it an AnimatorHelper for its chip. ReloadGui loops the party's ready
 * state through that helper, fits the list's height and fades the panel in or out.
 */
namespace vantor.ui;

/// <summary>The desktop's list of units in training, at the left edge. Units that can be deployed pulse.</summary>
public partial class Deployment3d : Deployment
{
    public override Trainee? BeginTraining(
        Partisan party,
        int spawnTime,
        float initialProgress,
        TechVariables.AttachmentType[] attachments,
        float withdrawTimer,
        float withdrawExtendedCount
    )
    {
        if (
            base.BeginTraining(party, spawnTime, initialProgress, attachments, withdrawTimer, withdrawExtendedCount)
            is not { } trainee
        )
            return null;
        WatchAnimator(trainee);
        return trainee;
    }

    public override void ReloadGui()
    {
        foreach (var trainee in trainees)
        {
            if (trainee.isTraining)
                continue;
            // Covers a trainee that has no helper yet. If its chip has no animator either, the
            // null check below skips the pulse.
            if (trainee.animHelper == null)
                WatchAnimator(trainee);
            trainee.animHelper?.Loop(TrainingChip.ReadyStateOf(trainee.party), int.MaxValue);
        }

        FitChips();
        if (HasTrainees())
            fader.FadeIn();
        else
            fader.FadeOut();
    }

    static void WatchAnimator(Trainee trainee)
    {
        if (trainee.chip.Get<Animator>() is { } chipAnimator)
            trainee.animHelper = new AnimatorHelper(chipAnimator, animateWhenPaused: true, alwaysActive: true);
        else
            Log.Error("Failed to get animator for trainee.");
    }
}
