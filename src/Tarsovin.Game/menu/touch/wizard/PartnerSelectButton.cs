namespace vantor.menu;

/// <summary>The card of a governor.</summary>
public class PartnerSelectButton : ChoiceCard
{
    const int ExhaustionMarks = 3;

    /// <summary>Marks the governor who has to win to unlock the next region. Shown even while he is locked.</summary>
    public readonly Widget notificationIcon = Theme.Chip("Suggested", Theme.Gold);
    public readonly Image[] exhaustion =
    [
        .. Enumerable
            .Range(0, ExhaustionMarks)
            .Select(_ => Theme.Icon(MaterialIconKind.Sleep, 40).Color(Theme.Warning)),
    ];
    public readonly Widget exhaustionParent;

    public PartnerSelectButton(Action onClick)
        : base(onClick)
    {
        // Cuts off more at the bottom than at the top, so that hats and helmets stay in the frame.
        preview.Focus = 0.1f;
        exhaustionParent = Row(Theme.Caption("Exhausted").Color(Theme.Warning))
            .Containing(exhaustion)
            .Gap(4)
            .AlignMiddle();
        var marks = Column(Stack(padlock).Size(96), notificationIcon).AlignCenter().Gap(8).Anchor(Anchor.Bottom, 0, 16);
        var portrait = Stack(preview, marks).Grow(0.6f);
        var words = Column(title, description.Grow(), difficulies, exhaustionParent).Pad(24, 16).Gap(8);
        button.AsRow().Containing(portrait, words.Grow());
    }

    public void InitWithPartner(
        Partner governor,
        Launcher map,
        bool isAvailable,
        bool showNotification,
        bool showDifficulties
    )
    {
        Show(governor.title, governor.description, isAvailable, governor.GetHighestForLevel(map), showDifficulties);
        preview.Picture = governor.GetImage();
        notificationIcon.Active = showNotification;
        exhaustionParent.Active = false;
    }

    public void InitWithPartnerCampaign(
        Partner governor,
        Launcher map,
        bool isAvailable,
        bool showNotification,
        Campaign campaign
    )
    {
        InitWithPartner(governor, map, isAvailable, showNotification, showDifficulties: false);
        int uses = campaign.GetPartnerCount(governor);
        exhaustionParent.Active = uses > 0;
        for (int i = 0; i < exhaustion.Length; i++)
            exhaustion[i].Active = i < uses;
    }
}
