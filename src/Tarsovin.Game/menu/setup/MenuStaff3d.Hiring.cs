/*
 * Hires and dismisses advisers, one slot and one row of hexagons for each category. The setup
 * methods create the hexagons and attach handlers to the toggles. Those handlers end in ReloadGui,
 * which empties the slots, lets ReloadHexes hire through HireStaff, and fills the slots again from
 * the advisers who are hired. HireStaff changes Launch.staff only if MayHire agrees, and otherwise
 * has UpdateStaff explain the refusal.
 */
namespace vantor.menu;

// A click only switches a hexagon's toggle. ReloadHexes then hires the adviser whose toggle is on. Launch.staff has the
// advisers who are really hired; the toggles and slots only show them.
public partial class MenuStaff3d
{
    /// <summary>
    /// One array for each category, in the order of <see cref="Staff.Categories"/>. It does not contain the category's
    /// empty hexagon, which dismisses the adviser.
    /// </summary>
    public readonly List<MenuStaffHex3d[]> hexes = [];

    public void SelectCategory(int category, bool show)
    {
        selector[category].Active = show;
        foreach (var (adviser, hex) in RowOf(category))
        {
            bool isHired = Launch.staff.Contains(adviser);
            hex.toggle.IsOn = isHired;
            hex.InitWithStaff(adviser, Staff.Colors[category], isHired, IsExhausted(adviser), isMultiplayer);
            // A slot without a current adviser is made to look empty, and Launch.staff is not
            // touched by that. Otherwise the hired adviser is put into the slot again.
            if (buttons[category].current == null)
                HireStaff(category, null, hire: false);
            else if (isHired)
                HireStaff(category, adviser, hire: true);
        }
    }

    /// <summary>Hires or dismisses an adviser. Without one, only makes the slot look empty.</summary>
    public void HireStaff(int category, Staff? adviser, bool hire)
    {
        // Guards the rule of one adviser for each category. In the wrong category, the removal
        // below would dismiss somebody else's rival and leave two advisers in one category.
        if (adviser != null && !Staff.Categories[category].Contains(adviser))
        {
            Log.Error("Mismatched button and category. Staff member may not have been in this category");
            return;
        }
        if (adviser != null && hire)
        {
            if (MayHire(adviser))
            {
                // Removes the whole category before adding, so the new adviser replaces the
                // previous one. If hiring is not allowed, the previous one stays hired.
                Launch.staff.Remove(Staff.Categories[category]);
                Launch.staff.Add(adviser);
            }
            UpdateStaff(adviser, category);
            return;
        }
        UpdateStaff(null, category);
        if (adviser != null)
            Launch.staff.Remove(adviser);
        polaroids[category].blend.OnWillBecomeHidden();
    }

    /// <summary>Describes an adviser in their slot, or explains why they cannot be hired.</summary>
    public void UpdateStaff(Staff? adviser, int category)
    {
        if (adviser == null || MayHire(adviser))
            buttons[category].Describe(adviser);
        else if (IsExhausted(adviser))
            buttons[category]
                .Refuse(adviser, MaterialIconKind.Sleep, "This advisor is exhausted. They cannot be used again");
        else
            buttons[category]
                .Refuse(
                    adviser,
                    MaterialIconKind.Lock,
                    "These Advisors are currently locked. You can unlock them by playing the main game."
                );
    }

    /// <summary>
    /// The order matters: slots are emptied first, then the hexagons may hire, and the slots are
    /// filled from the result. Filling them earlier would show the advisers from before the click.
    /// </summary>
    public void ReloadGui(bool reloadHexes, bool reloadButtons)
    {
        if (reloadButtons)
            foreach (var slot in buttons)
                slot.InitWithStaff(null);
        if (reloadHexes)
            foreach (var category in Categories)
                ReloadHexes(category);
        if (reloadButtons)
            ReloadStaffButtons();
    }

    public void ReloadHexes(int category)
    {
        bool isFilled = false;
        foreach (var (adviser, _) in RowOf(category).Where(entry => entry.hex.toggle.IsOn))
        {
            if (!Launch.staff.Contains(adviser))
                HireStaff(category, adviser, hire: true);
            // Asked again after the attempt, because HireStaff may have refused. A locked adviser
            // with the toggle on does not count as filling the slot.
            isFilled |= Launch.staff.Contains(adviser);
        }
        buttons[category].ShowFilled(isFilled);
    }

    public void ReloadStaffButtons()
    {
        // Exhausted advisers are left out, so their slots stay as ReloadGui has emptied them.
        foreach (var adviser in Hired.Where(adviser => !IsExhausted(adviser)))
            buttons[Staff.FindCategory(adviser)].InitWithStaff(adviser);
    }

    public void ClearStaffMembers()
    {
        Launch.staff.Clear();
        foreach (var slot in buttons)
        {
            slot.current = null;
            slot.InitWithStaff(null);
        }
        // Set silently, since each toggle's handler would otherwise run ReloadGui in the middle of
        // the clearing.
        foreach (var hex in hexes.SelectMany(row => row))
            hex.toggle.SetWithoutNotify(false);
    }

    bool IsExhausted(Staff adviser) => mode == Mode.Campaign && ActiveCampaign?.HasStaff(adviser) == true;

    /// <summary>
    /// In multiplayer, neither locks nor exhaustion prevent hiring.
    /// </summary>
    bool MayHire(Staff adviser) =>
        isMultiplayer || (UnlockManager.IsAvailable(adviser.unlockable) && !IsExhausted(adviser));

    /// <summary>
    /// Pairs by position, so a row in hexes must keep the order of its category.
    /// </summary>
    IEnumerable<(Staff adviser, MenuStaffHex3d hex)> RowOf(int category) =>
        Staff.Categories[category].Zip(hexes[category]);

    void SetupStaffButton(int category) =>
        buttons[category].toggle.Changed += isOn =>
        {
            SelectCategory(category, isOn);
            ReloadGui(reloadHexes: true, reloadButtons: true);
        };

    /// <summary>
    /// Appends its row to hexes, so it has to be called once for each category in ascending order.
    /// Otherwise hexes[category] would hold another category's row.
    /// </summary>
    void SetupStaffHexes(int category)
    {
        var group = new ToggleGroup();
        var empty = selector[category].Add(new MenuStaffHex3d(group));
        empty.InitWithStaff(null, Staff.Colors[category], isHired: false, isExhausted: false, isMultiplayer);
        empty.toggle.Changed += isOn =>
        {
            if (!isOn)
                return;
            SoundController.Clack();
            // The slot's current adviser may be null, and then the slot is merely emptied. The
            // adviser's toggle must be off by the time of the reload, as ReloadHexes hires whoever
            // has theirs on.
            HireStaff(category, buttons[category].current, hire: false);
            ReloadGui(reloadHexes: true, reloadButtons: true);
        };
        hexes.Add([.. Staff.Categories[category].Select(adviser => CreateHex(category, adviser, group))]);
    }

    MenuStaffHex3d CreateHex(int category, Staff adviser, ToggleGroup group)
    {
        var hex = selector[category].Add(new MenuStaffHex3d(group));
        hex.toggle.Changed += isOn =>
        {
            bool isHire = isOn && MayHire(adviser);
            if (isOn && Session.recent_unviewed_staff.Contains(adviser))
            {
                Session.recent_unviewed_staff.Remove(adviser);
                // The category keeps its mark while another adviser in it is unviewed. With two
                // new ones, viewing the first leaves the mark and viewing the second removes it.
                buttons[category].newMark.Active = Staff
                    .Categories[category]
                    .Any(Session.recent_unviewed_staff.Contains);
                hex.newMark.Active = false;
            }
            if (isHire)
                polaroids[category].Show(MenuPictures.PolaroidOf(adviser), adviser.name);
            else if (isOn)
                polaroids[category].blend.OnWillBecomeHidden();
            // When a click is refused, the slots are not reloaded outside multiplayer. Reloading
            // would overwrite the explanation that UpdateStaff has just put there.
            ReloadGui(reloadHexes: true, reloadButtons: isHire || isMultiplayer);
        };
        return hex;
    }
}
