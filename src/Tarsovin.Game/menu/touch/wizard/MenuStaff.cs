/*
 * Lets the player fill each adviser category, with Launch.staff as the set of those hired.
 * Entering the screen forward loads that set from the campaign or the settings, and ReloadGui
 * redraws the slots from it. A tap on a slot opens the dialog through ShowCategory, a tap on a hex
 * goes through Pick to SelectStaff, and GoHire then hires or dismisses whoever is selected. Code
 * that changes the set must call ReloadGui and SaveStaff afterwards, as GoHire and GoFireAll do.
 */
namespace vantor.menu;

/// <summary>
/// The choice of advisers, of whom the player can hire one in each category. It is saved for the next game.
/// </summary>
public partial class MenuStaff : MenuScreen2d
{
    /// <summary>
    /// Indexes buttons, Staff.Categories and Staff.Colors alike, so the three must keep the same
    /// order.
    /// </summary>
    public int selectedCategory;

    /// <summary>The adviser whose details are shown.</summary>
    public Staff? selected;
    /// <summary>
    /// The slot whose category was opened last. Hire asks it whom to replace.
    /// </summary>
    public MenuStaffButton? currentStaffButton;

    public override void WillShowFirstTime()
    {
        foreach (var (index, slot) in buttons.Index())
            SetupStaffButton(slot, index);
        foreach (var (index, hex) in hexes.Index())
            SetupStaffHex(hex, index);
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // On the way back from a later step the choice in Launch.staff is kept, and only the
        // forward way reads the saved one again.
        if (forward)
        {
            selector.Active = false;
            Launch.staff = new DynBitSet(ActiveCampaign?.staffSelected ?? settings.previousStaff);
            // A saved choice can contain advisers whom the campaign has used up since. Without a
            // campaign nobody is exhausted, and the choice stays as it was.
            Launch.staff.Remove(Staff.All.Where(IsExhausted));
        }
        ReloadGui();
    }

    public void ReloadGui()
    {
        perkButton.Active = ActiveCampaign != null;
        fireAllButton.Interactable = Launch.staff.NumItems > 0;
        // ShowCategory clears the selection and picks only a hired adviser again. After a
        // dismissal the open dialog therefore falls back to its hint.
        if (selector.Active)
            ShowCategory(buttons[selectedCategory], selectedCategory);
        // Empties every slot first, because the loop below visits only hired advisers and would
        // leave a dismissed one on display.
        foreach (var (slot, category) in buttons.Zip(Staff.Categories))
        {
            slot.InitWithStaff(null, category.Any(IsUnlocked));
            slot.recentUnlockIndicator.Active = category.Any(Session.recent_unviewed_staff.Contains);
        }
        // OfType drops nulls, so an ordinal that matches no adviser is passed over.
        foreach (var adviser in Launch.staff.Select(Staff.FindByOrdinal).OfType<Staff>())
        {
            int category = Staff.FindCategory(adviser);
            // An index outside the array gives null here instead of an exception, and ends in the
            // warning.
            if (buttons.ElementAtOrDefault(category) is { } slot)
                slot.InitWithStaff(adviser);
            else
                Log.Warning("Staf category '{0}' is out-of-bounds.", category);
        }
    }

    public void ShowCategory(MenuStaffButton button, int index)
    {
        selectedCategory = index;
        SelectStaff(null);
        foreach (var (adviser, hex) in Staff.Categories[index].Zip(hexes))
        {
            bool isHired = Launch.staff.Contains(adviser);
            hex.InitWithStaff(adviser, Staff.Colors[index], isHired, IsExhausted(adviser));
            hex.Deselect();
            // A hired adviser is selected at once, so that the dialog opens with his details and
            // the Dismiss button.
            if (!isHired || button.current == null)
                continue;
            hex.Select();
            SelectStaff(adviser);
        }
        currentStaffButton = button;
        selector.Active = true;
    }

    /// <summary>
    /// Fills the lower half of the dialog; null shows the hint and hides the hire button. It does
    /// not touch the hexes, whose highlight the caller has to set.
    /// </summary>
    public void SelectStaff(Staff? adviser)
    {
        selected = adviser;
        staffName.English = adviser?.name ?? Locale.T("Select an Advisor");
        staffDescription.English =
            adviser == null ? Locale.T("Tap on an Advisor to learn more about them.")
            : IsExhausted(adviser) ? Locale.T("This advisor is exhausted. They cannot be used again")
            : adviser.description;

        bool isHired = adviser != null && Launch.staff.Contains(adviser);
        // Somebody already hired can be dismissed even while locked: the button then says Dismiss
        // and the unlock hint shows as well. An exhausted adviser gets no button, hired or not.
        staffHireButton.Active = adviser != null && !IsExhausted(adviser) && (isHired || IsUnlocked(adviser));
        howToUnlock.Active = adviser != null && !IsUnlocked(adviser);
        staffHireButton.Label.English = isHired ? Locale.T("Dismiss") : Locale.T("Hire");
        staffHireButton.Label.Color = isHired ? Colors.Crimson : CustomColors.DOZorTextColor;
        staffHireButton.Color = isHired ? Theme.Parchment : Theme.Gold;
    }

    /// <summary>
    /// One button serves both ways: it dismisses the selected adviser if he is hired, and hires him
    /// otherwise. A locked adviser who is not hired changes nothing and saves nothing.
    /// </summary>
    public void GoHire()
    {
        if (selected is not { } adviser)
        {
            Log.Warning("Tried to hire selected staff member, but none is selected.");
            return;
        }
        if (Launch.staff.Contains(adviser))
            Dismiss(adviser);
        else if (IsUnlocked(adviser))
            Hire(adviser);
        else
            return;
        ReloadGui();
        SaveStaff();
    }

    public void GoCloseStaffPicker()
    {
        SoundController.Clack();
        selector.Active = false;
        ReloadGui();
    }

    public void GoFireAll()
    {
        Launch.staff.Clear();
        ReloadGui();
        SaveStaff();
    }

    public void ShowCampaignMapOverlay() => ShowPerkPopup();

    /// <summary>
    /// During a campaign the choice is stored with the campaign only, so the one remembered for
    /// ordinary games stays untouched.
    /// </summary>
    public void SaveStaff()
    {
        if (ActiveCampaign is { } campaign)
        {
            campaign.staffSelected = new DynBitSet(Launch.staff);
            campaign.Save();
            return;
        }
        settings.previousStaff = new DynBitSet(Launch.staff);
        settings.Save();
    }

    public void GoNext()
    {
        SoundController.Click();
        // A campaign outside a scenario has no name step and goes straight to the preloader.
        if (Launch is { isCampaign: true, isScenario: false })
        {
            Campaign.creationCount = 0; // Only a log message shows it.
            settings.Save();
            mainMenu.GoForward(mainMenu.preloader);
        }
        else
            mainMenu.GoForward(mainMenu.FirstOpenStep(WizardTrail.Step.Name));
    }

    /// <summary>Handles the back key, but only while this screen is visible.</summary>
    public bool OnBackButton(ButtonEvents.Key key)
    {
        if (mainMenu.Top != this)
            return false;
        // The first press closes only the dialog, and the next one leaves the screen.
        if (selector.Active)
            GoCloseStaffPicker();
        else
            mainMenu.GoBackwardWithSound();
        return true;
    }

    /// <summary>
    /// The handler stays registered while the screen is hidden, which is why OnBackButton checks
    /// the top screen. WhenDestroyed has to remove it again.
    /// </summary>
    protected override void WhenCreated() =>
        mainMenu.buttonEvents.RegisterKeyDown(ButtonEvent.back_button, OnBackButton);

    protected override void WhenDestroyed() => mainMenu.buttonEvents.Remove(OnBackButton);

    static bool IsUnlocked(Staff adviser) => UnlockManager.IsAvailable(adviser.unlockable);

    /// <summary>
    /// Without a campaign the comparison is null == true, which is false.
    /// </summary>
    bool IsExhausted(Staff adviser) => ActiveCampaign?.HasStaff(adviser) == true;

    void SetupStaffButton(MenuStaffButton slot, int index) =>
        slot.button.OnClick(() =>
        {
            SoundController.Click();
            ShowCategory(slot, index);
        });

    /// <summary>
    /// The category is looked up at the time of the click, because the hexes are shared by all
    /// categories.
    /// </summary>
    void SetupStaffHex(MenuStaffHex hex, int index) =>
        hex.button.OnClick(() => Pick(hex, Staff.Categories[selectedCategory][index]));

    void Pick(MenuStaffHex hex, Staff adviser)
    {
        foreach (var other in hexes)
            other.Deselect();
        // A second tap on the same adviser takes the selection back.
        if (adviser == selected)
        {
            SoundController.Clack();
            SelectStaff(null);
            return;
        }
        SoundController.Click();
        hex.Select();
        hex.recentUnlockIndicator.Active = false;
        // Looking at an adviser counts as viewing him. His hex loses its mark at once, the slot
        // behind the dialog at the next ReloadGui.
        Session.recent_unviewed_staff.Remove(adviser);
        SelectStaff(adviser);
    }

    void Dismiss(Staff adviser)
    {
        SoundController.Clack();
        Log.Debug("Fire the selected one: {0}", adviser.name);
        Launch.staff.Remove(adviser);
        SelectStaff(adviser);
    }

    void Hire(Staff adviser)
    {
        Log.Debug("Hire the selected one: {0}", adviser.name);
        // Keeps to one adviser in each category by removing the one this slot showed last.
        if (currentStaffButton?.current is { } previous)
        {
            Log.Debug("Firing the previously selected one: {0}", previous.name);
            Launch.staff.Remove(previous);
        }
        Launch.staff.Add(adviser);
        GoCloseStaffPicker();
    }
}
