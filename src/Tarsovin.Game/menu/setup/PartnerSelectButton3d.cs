namespace vantor.menu;

/// <summary>A governor in the list. The figure of the marked one leans forward.</summary>
public class PartnerSelectButton3d : Component
{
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

    bool m_isAvailable;

    public PartnerSelectButton3d(ToggleGroup group)
    {
        governorAnimator = governorImage.Attach(new PortraitMotion(governorImage));
        exhaustion =
        [
            .. Enumerable
                .Range(0, ExhaustionMarks)
                .Select(_ => Theme.Icon(MaterialIconKind.Sleep).Color(Theme.Warning)),
        ];
        toggle = Theme
            .ChoiceRow(
                group,
                new Box(governorImage).Size(72).Color(Theme.Dark).Rounded(Theme.Corner).Masked().ClickThrough(),
                Column(title, description).Gap(4).Grow().AlignMiddle(),
                best,
                exhaustionParent = Row(exhaustion).Tooltip("Exhausted"),
                lockIcon
            )
            .Pad(8, 8, 16, 8)
            .AlignMiddle()
            .With(this);
    }

    public void BaseInit(Partner governor, bool isAvailable)
    {
        title.English = governor.title;
        description.English = governor.description;
        m_isAvailable = isAvailable;
        governorAnimator.Follow(governor);
        lockIcon.Active = !isAvailable;
        governorImage.Picture = Resources.Load<Picture>(governor.polaroid);
        (governorImage.Color, governorImage.Grey) = isAvailable ? (Color.White, 0) : (Theme.Track, 1);
    }

    public void InitWithPartner(Partner governor, Launcher map, bool isAvailable, bool isSpeedrun)
    {
        BaseInit(governor, isAvailable);
        exhaustionParent.Active = false;
        best.Show(isAvailable, governor.GetHighestForLevel(map), isSpeedrun, governor.GetBestSpeedrunForLevel(map));
    }

    public void InitWithPartnerCampaign(Partner governor, Campaign campaign, bool isAvailable)
    {
        BaseInit(governor, isAvailable);
        int uses = isAvailable ? campaign.GetPartnerCount(governor) : 0;
        best.Active = false;
        exhaustionParent.Active = uses > 0;
        for (int i = 0; i < exhaustion.Length; i++)
            exhaustion[i].Active = i < uses;
    }

    protected override void EachFrame() => governorAnimator.isActive = toggle.IsOn && m_isAvailable;
}
