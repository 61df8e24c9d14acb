/*
 * Sets up the panel's faders and animator helper, and picks the function that makes a trainee's
 * chip. WhenCreated binds the faders to widgets; without a sliderBox, three of them keep their
 * initial objects, so the dragging code needs no null checks. BeginTraining asks
 * GetTrainingTimerPrefab for a function and calls it once per trainee.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.ui;

public abstract partial class Deployment
{
    const float InstantFade = 9999;

    // Each function creates a new chip.
    public Func<SoldierTrainingTimer> templateInt = () =>
        TrainingChip.Create(Partisan.International, UnitGlyphs.Soldier);
    public Func<SoldierTrainingTimer> templateNat = () => TrainingChip.Create(Partisan.National, UnitGlyphs.Soldier);
    public Func<SoldierTrainingTimer> templateTankInt = () =>
        TrainingChip.Create(Partisan.International, UnitGlyphs.Tank);
    public Func<SoldierTrainingTimer> templateTankNat = () => TrainingChip.Create(Partisan.National, UnitGlyphs.Tank);
    public Func<SoldierTrainingTimer> templateExpert = () => TrainingChip.Create(Partisan.Expert, UnitGlyphs.Expert);

    /// <summary>The parent of the chips.</summary>
    public required Node indicators;
    public required Widget canvasGroup;
    public required Animator animator;

    // Only the touch panel has the progress bar and the count badge.
    public StateSprite[] progressFill = [];
    public Widget? sliderBox;
    public StateSprite? finished;
    public Label? number;
    public Label? title;
    public Image? numberBackground;

    public Fader sliderBoxFader = new();
    public Fader finishedFader = new();
    public Fader numberFader = new();
    public Fader fader = new();

    public AnimatorHelper animHelper
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>
    /// For any other party this logs an error and returns null, upon which BeginTraining adds
    /// nobody to the queue. A tank at any position in the array changes the chip of the two soldier
    /// parties, but not that of an expert.
    /// </summary>
    public virtual Func<SoldierTrainingTimer>? GetTrainingTimerPrefab(
        Trainee trainee,
        Partisan party,
        AttachmentType[] attachments
    )
    {
        bool hasTank = attachments.Contains(AttachmentType.Tank);
        var template = party switch
        {
            Partisan.Expert => templateExpert,
            Partisan.National => hasTank ? templateTankNat : templateNat,
            Partisan.International => hasTank ? templateTankInt : templateInt,
            _ => null,
        };
        if (template == null)
            Log.Error("Can't spawn trainee for '{0}'", party);
        return template;
    }

    protected override void WhenCreated()
    {
        // Once sliderBox is set, finished and numberBackground must be set too, or creation
        // throws.
        if (sliderBox != null)
        {
            sliderBoxFader = new Fader(sliderBox, 0);
            finishedFader = new Fader(finished ?? throw Unset.Link(), 0);
            numberFader = new Fader(numberBackground ?? throw Unset.Link(), 0);
        }
        // Comes after the branch, because a fader created there would replace the one that had
        // these speeds.
        sliderBoxFader.showSpeed = sliderBoxFader.hideSpeed = InstantFade;
        fader = new Fader(canvasGroup, 0);
        animHelper = new AnimatorHelper(animator, animateWhenPaused: true);
    }

    // If the window loses focus while a finger holds a chip, the end of the touch is never reported.
    protected override void WhenAppFocused(bool focused)
    {
        if (focused)
            return;
        // Repeats until nothing is retained under this tag, since a single release may not undo
        // several retains.
        while (GlobalState.IsMenuShown.IsNamedRetainRetained(DeploymentDragger.PauseTag))
            GlobalState.IsMenuShown.Release(DeploymentDragger.PauseTag);
        sliderBoxFader.FadeOut();
    }
}
