/*
 * Shows one governor as a selectable row with a portrait, texts, a lock and a record area. The
 * constructor builds the row and connects the highlight to its toggle, rim and portrait frame. One
 * of the two Init methods then fills it, for a single map or for a campaign, and both go through
 * BaseInit for the parts they share. From then on EachFrame decides whether the portrait moves,
 * from the toggle, the pointer and the lock.
 */
namespace vantor.menu;

/// <summary>
/// A governor in the list. Unless they are locked, they lean forward while they are selected or under the pointer.
/// </summary>
public class PartnerSelectButton3d : Component
{
    /// <summary>
    /// The number of icons built, and thus the highest exhaustion that the row can show.
    /// </summary>
    const int ExhaustionMarks = 3;

    public readonly Toggle toggle;
    public readonly Label title = Theme.Subheading();
    public readonly Label description = Theme.Caption().Wrapped();
    public readonly Image governorImage = Theme.Picture().Cover().Fill();
    public readonly Image lockIcon = Theme.Icon(MaterialIconKind.Lock).Muted();
    public readonly BestResult best = new();
    public readonly Image[] exhaustion;
    public readonly Widget exhaustionParent;
    public readonly PortraitMotion governorAnimator;
    public readonly UIGovernorHighlightExample highlight;

    /// <summary>
    /// Written by the "Idle" and "Active" states of the frame's animator and read in EachFrame.
    /// </summary>
    bool isPointedAt;

    public PartnerSelectButton3d(ToggleGroup group)
    {
        governorAnimator = governorImage.Attach(new PortraitMotion(governorImage));
        exhaustion =
        [
            .. Enumerable
                .Range(0, ExhaustionMarks)
                .Select(_ => Theme.Icon(MaterialIconKind.Sleep).Color(Theme.Warning)),
        ];
        var frame = new Box(governorImage).Size(72).Color(Theme.Dark).Rounded(Theme.Corner).Masked().ClickThrough();
        // A transparent box over the portrait that gets a gold border as "Toggled" rises, from
        // width 0 up to Theme.Outline at 1.
        var rim = frame.Add(new Box().Color(Color.Clear).Rounded(Theme.Corner).Fill().ClickThrough());
        exhaustionParent = Row(Theme.Caption("Exhausted").Color(Theme.Warning))
            .Containing(exhaustion)
            .Gap(4)
            .AlignMiddle();
        // Best result and exhaustion share this place, and each Init method hides the one that it
        // does not use.
        var record = Row(best, exhaustionParent).AlignMiddle();
        toggle = Theme
            .ChoiceRow(group, frame, Column(title, description).Gap(4).Grow().AlignMiddle(), record, lockIcon)
            .Pad(8, 8, 16, 8)
            .AlignMiddle()
            .With(this);
        // The highlight gets two animators: one on the rim for the selection, and one on the frame
        // that merely records whether the governor is pointed at.
        highlight = toggle.Attach(
            new UIGovernorHighlightExample
            {
                toggle = toggle,
                toggleAnimator = rim.Attach(new Animator())
                    .Parameter("Toggled", isOn => rim.Border(Theme.Gold, isOn * Theme.Outline)),
                governorIcon = governorImage,
                lockedColor = Theme.Track,
                lockedIcon = lockIcon,
                governorAnimator = frame
                    .Attach(new Animator())
                    .State("Idle", 0, _ => isPointedAt = false)
                    .State("Active", 0, _ => isPointedAt = true),
                goDifficultyProgesss = record,
            }
        );
    }

    public void BaseInit(Partner governor, bool isAvailable)
    {
        title.English = governor.title;
        description.English = governor.description;
        governorAnimator.MoveLike(governor);
        (governorImage.Picture, governorImage.Grey) = (Resources.Load<Picture>(governor.polaroid), isAvailable ? 0 : 1);
        // Must be set before SetLockState, which is called to apply it. EachFrame reads the same
        // flag, so a locked governor stays still.
        highlight.locked = !isAvailable;
        highlight.SetLockState();
    }

    public void InitWithPartner(Partner governor, Launcher map, bool isAvailable, bool isSpeedrun)
    {
        BaseInit(governor, isAvailable);
        // Hidden explicitly, as the same button may have been filled for a campaign before.
        exhaustionParent.Active = false;
        best.Show(isAvailable, governor.GetHighestForLevel(map), isSpeedrun, governor.GetBestSpeedrunForLevel(map));
    }

    public void InitWithPartnerCampaign(Partner governor, Campaign campaign, bool isAvailable)
    {
        BaseInit(governor, isAvailable);
        // An unavailable governor counts as unused, so the lock appears without exhaustion marks.
        int uses = isAvailable ? campaign.GetPartnerCount(governor) : 0;
        best.Active = false;
        exhaustionParent.Active = uses > 0;
        // With 2 uses the first two icons are shown and the third is hidden. Any count from 3
        // upwards shows all three.
        for (int i = 0; i < exhaustion.Length; i++)
            exhaustion[i].Active = i < uses;
    }

    /// <summary>
    /// Evaluated each frame, so a change of the toggle, the pointer or the lock takes effect
    /// without an event.
    /// </summary>
    protected override void EachFrame() =>
        governorAnimator.isActive = (toggle.IsOn || isPointedAt) && !highlight.locked;
}
