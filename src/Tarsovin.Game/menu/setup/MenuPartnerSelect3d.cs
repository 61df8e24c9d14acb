/*
 * Lets the player pick a governor from a list, with a personnel file and a photograph beside it.
 * WillShowFirstTime creates the buttons, and each later visit refreshes their state and marks the
 * entry at currentIndex. A click or the scroll wheel switches a toggle, whose handler calls Mark.
 * Mark stores the governor in the launch record and updates the file, the photograph and the lock
 * note. OnNext then decides from the stored governor whether the player may go on to the advisers.
 */
namespace vantor.menu;

/// <summary>The choice of the governor. Selecting one stores it in the launch record.</summary>
public class MenuPartnerSelect3d : WizardScreen3d
{
    /// <summary>
    /// Serves both as the lock note in Mark and as the question in OnNext, so the player reads the
    /// same words twice.
    /// </summary>
    static readonly string ExhaustionWarning = Locale.T(
        "This governor has already been used. Using them while exhausted will hinder your operation."
    );

    /// <summary>
    /// Has the same order as Partner.All, so one index serves both.
    /// </summary>
    public readonly List<PartnerSelectButton3d> buttons = [];
    public readonly Polaroid polaroid = new(400, 4);
    public readonly ScrollView scrollRect = MenuLook.SelectionList();
    public readonly ScrollBundle scrollBundle = new();
    public int currentIndex;

    readonly ToggleGroup group = new();
    readonly Button nextButton;
    readonly Folder file;
    readonly Label fileName = Theme.Heading();
    readonly Label fileNotes = Theme.Paragraph();

    public MenuPartnerSelect3d(DoZOR3d mainMenu)
        : base(mainMenu, showMapPerks: true)
    {
        file = new Folder("PERSONNEL FILE", Theme.Overline("CANDIDATE"), fileName, Theme.Divider(), fileNotes).Size(
            860,
            580
        );
        file.Pad(460, 100, 40, 40).Angle = -2;
        // Horizontal offsets on the desk are multiplied by the reading direction, so a negative
        // direction mirrors the arrangement.
        file.Add(DeskProps.Pencil(-12).At(240 * Label.ReadingDirection, -240));
        MenuLook
            .Step(
                DoZOR3d.Step.Governor,
                "Select a Governor",
                OnBack,
                Row(
                        Theme.Panel(scrollRect).Pad(16, 16, 4, 16).Width(MenuLook.SideWidth + 120),
                        DeskProps.Area(
                            file.At(20 * Label.ReadingDirection, 10),
                            polaroid.At(-200 * Label.ReadingDirection, -10)
                        )
                    )
                    .Gap(24),
                progress,
                lockNote.Grow(),
                perkButton,
                nextButton = MenuLook.NextButton(OnNext)
            )
            .With(this);
    }

    /// <summary>
    /// Worked out on each read, because the advice depends on whether a campaign is active at that
    /// moment.
    /// </summary>
    string HowToUnlockGovernor =>
        ActiveCampaign == null
            ? "Beat the previous Governor to unlock this Governor."
            : "Play the Main Game to unlock this Governor.";

    public override void ScrollPriorityClaim(bool external) => scrollBundle.onScroll = external ? null : ScrollPartner;

    /// <summary>
    /// Has to run before OnWillBecomeVisible, which reads buttons[currentIndex] and would fail on
    /// an empty list.
    /// </summary>
    public override void WillShowFirstTime()
    {
        foreach (var governor in Partner.All)
            AddButton(governor, buttons.Count);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        base.OnWillBecomeVisible(previous, forward);
        ScrollPriorityClaim(external: false);
        ShowPerkList();
        foreach (var governor in UnlockManager.GetStandalonePartnerUnlocks())
            Unlock(governor.unlockable_ident, "Congratulations, you have unlocked the {0} Governor.", governor.title);
        progress.Show(mainMenu, "Governor Progress Unlock", UnlockManager.PartnerProgressUnlock(), Partner.All.Length);

        // Zip pairs each button with the governor at the same position. The state is refreshed on
        // each visit because it depends on the campaign, the chosen region and the unlocks.
        foreach (var (button, governor) in buttons.Zip(Partner.All))
            if (ActiveCampaign is { } campaign)
                button.InitWithPartnerCampaign(governor, campaign, IsAvailable(governor));
            else
                button.InitWithPartner(governor, Launch.meta, IsAvailable(governor), Launch.isSpeedrun);

        // Coming from an earlier step starts with the first governor, while coming back keeps the
        // previous position.
        if (forward)
            currentIndex = 0;
        if (currentIndex < 0 || currentIndex >= buttons.Count)
        {
            Log.Warning("currentIndex out-of-bounds for partnerselect");
            currentIndex = 0;
        }
        // The toggle is set silently and Mark is called directly, so the governor is stored and
        // shown even if this toggle was already on.
        buttons[currentIndex].toggle.SetWithoutNotify(true);
        Mark(currentIndex);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward) => scrollBundle.OnDidBecomeVisible();

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        base.OnWillBecomeHidden(next, forward);
        scrollBundle.OnWillBecomeHidden();
    }

    public void SelectPartner(Partner governor) => Launch.partner = governor;

    /// <summary>
    /// Switches just the toggle and leaves the rest to its handler. Wrap keeps the position in the
    /// list when a step goes past either end.
    /// </summary>
    public void ScrollPartner(int direction) =>
        buttons[Wrap(currentIndex + direction, buttons.Count)].toggle.IsOn = true;

    public void DoubleClickSelect()
    {
        buttons[currentIndex].toggle.IsOn = true;
        OnNext();
    }

    public void OnNext()
    {
        ClosePerkPopup();
        // Without a stored governor, the button does nothing beyond closing the perks.
        if (Launch.partner is not { } governor)
            return;
        // A locked governor is refused, and an exhausted one needs the player's consent. The
        // comparison with true also lets null pass, so outside a campaign there is no question
        // about exhaustion.
        if (!IsAvailable(governor))
            Ask.Tell("Governor Locked", HowToUnlockGovernor);
        else if (ActiveCampaign?.IsHinderedByExhaustion(governor) != true)
            mainMenu.GoOnTo(DoZOR3d.Step.Advisers);
        else
            Ask.Choose(
                "Warning!",
                ExhaustionWarning,
                ("Cancel", null),
                ("OK", () => mainMenu.GoForwardWithSound(mainMenu.staffSelect))
            );
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        scrollBundle.Update();
    }

    // The file can be faded out to make room for the perks, because the list of governors has the same texts.
    protected override void MakeRoom(float room)
    {
        file.Opacity = 1 - room;
        // The photograph moves outwards while the file fades. With a reading direction of 1, x
        // goes from -200 at a room of 0 through -220 at 0.5 to -240 at 1.
        polaroid.Position = new(Label.ReadingDirection * (-200 - 40 * room), -10, 0);
    }

    static bool IsAvailable(Partner governor) => UnlockManager.IsAvailable(governor.unlockable_ident);

    void AddButton(Partner governor, int index)
    {
        var button = scrollRect.Add(new PartnerSelectButton3d(group));
        buttons.Add(button);
        button.toggle.Named(governor.ident).OnDoubleClick(DoubleClickSelect).Changed += isOn =>
        {
            if (isOn)
                Mark(index);
        };
    }

    /// <summary>
    /// A locked governor is stored as well, so that it can be looked at. OnNext is what stops the
    /// player there.
    /// </summary>
    void Mark(int index)
    {
        currentIndex = index;
        var governor = Partner.All[index];
        SelectPartner(governor);
        polaroid.Show(governor.polaroid, governor.title, isLocked: !IsAvailable(governor));
        ShowLock(
            nextButton,
            !IsAvailable(governor),
            HowToUnlockGovernor,
            isOnlyChoice: Partner.All.Count(IsAvailable) == 1
        );
        // Comes after ShowLock, so that the warning is the last text written to the note. An
        // exhausted governor can still be chosen.
        if (ActiveCampaign?.IsHinderedByExhaustion(governor) == true)
            lockNote.English = ExhaustionWarning;
        fileName.English = governor.title;
        fileNotes.English = governor.description;
        scrollRect.Reveal(buttons[index].toggle);
    }
}
