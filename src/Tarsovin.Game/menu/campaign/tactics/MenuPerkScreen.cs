namespace vantor.menu;

/// <summary>The player chooses one of three tactics here, once for each kind (minor or major) that is due.</summary>
public abstract class MenuPerkScreen : MenuScreen
{
    public readonly Label title = Theme.Title();
    public readonly ToggleGroup playerPerkToggleGroup = new();
    public readonly MenuPerkButton[] playerPerkButtons;
    public Perk? selectedPlayerPerk;
    public int selectedIndex = -1;

    /// <summary>The insurgents' tactic that the player has yet to see, if there is one.</summary>
    public Perk? selectedRebelPerk;

    protected MenuPerkScreen(DoZOR doZOR, IEnumerable<MenuPerkButton> buttons)
        : base(doZOR)
    {
        playerPerkButtons = [.. buttons];
        foreach (var button in playerPerkButtons)
            button.toggle.Group = playerPerkToggleGroup;
    }

    public bool isMajor => Draft.IsMajor;

    protected Campaign Campaign => doZOR.activeCampaign ?? throw Unset.Link();

    protected TacticDraft Draft => new(Campaign);

    public override void WillShowFirstTime()
    {
        foreach (var (index, button) in playerPerkButtons.Index())
            button.toggle.Changed += isOn =>
            {
                selectedIndex = index;
                SoundController.Click();
                if (!isOn)
                    return;
                SelectPlayerPerk(index);
                AnimateButtons(index);
            };
    }

    // The tactics are stored in the campaign, so showing this screen again does not choose new ones.
    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        ignoredByBackButton = false;
        ClearSelection();
        GenerateRebelPerk();
        GeneratePlayerPerks();
        Reload();
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        ClosePerkPopup();
        if (!forward)
        {
            ClearSelection();
            selectedIndex = -1;
        }
    }

    public override void ShowPerkPopup() => ShowPerkPopup(showMapPerks: false);

    public void GenerateRebelPerk() => selectedRebelPerk = Draft.DrawRebelTactic();

    public void GeneratePlayerPerks() => Draft.DrawOffer();

    public virtual void OnReloadToMajorPerk() => Reload();

    /// <summary>Opens the choice of the next region.</summary>
    public abstract void OnProgressScreen();

    public virtual void OnNext()
    {
        if (selectedPlayerPerk is not { } chosen)
            return;
        if (Draft.Take(chosen) is { } cancelled)
            MenuPopup.Show(
                Locale.Text("{0} activated!", Locale.Text(chosen.title)),
                Locale.Text("The {0} insurgent tactic has been removed permanently.", Locale.Text(cancelled.title)),
                Locale.Text("OK")
            );
        if (Campaign.IsPlayerTacticDue)
            GeneratePlayerPerks(); // If no tactics are left, the choice is no longer due.
        if (Campaign.IsPlayerTacticDue)
        {
            ClearSelection();
            OnReloadToMajorPerk();
        }
        else
            OnProgressScreen();
    }

    public virtual void AnimateButtons(int index)
    {
        foreach (var (i, button) in playerPerkButtons.Index())
            button.Toggle(i == index);
    }

    public virtual void Reload()
    {
        var offer = Campaign.playerPerkPool;
        if (Campaign.IsPlayerTacticDue && offer.Count != playerPerkButtons.Length)
            Log.Warning("playerPerkButtons & activeCampaign.playerPerkPool size mismatch. Defaulting to Min");
        foreach (var (i, button) in playerPerkButtons.Index())
        {
            button.toggle.Active = i < offer.Count;
            if (i < offer.Count)
                button.InitWith(offer[i], Campaign);
        }
        title.Text = isMajor ? Locale.Text("Select a Major Tactic") : Locale.Text("Select a Tactic");
        Campaign.AddDiscoveredPerks([.. offer.Take(playerPerkButtons.Length)]);
        settings.Save();
    }

    public virtual void SelectPlayerPerk(int index)
    {
        if (Campaign.playerPerkPool.ElementAtOrDefault(index) is { } perk)
            selectedPlayerPerk = perk;
        else
            Log.Warning("Cannot select player perk at index {0}. It's out-of-bounds.", index);
    }

    /// <summary>
    /// Opens the next screen. Its back button will skip this one, because the choice cannot be made again.
    /// </summary>
    protected void MoveOnTo(MenuScreen next)
    {
        ignoredByBackButton = true;
        doZOR.GoForwardWithSound(next);
    }

    void ClearSelection()
    {
        selectedPlayerPerk = null;
        AnimateButtons(-1);
        playerPerkToggleGroup.Current?.SetWithoutNotify(false);
    }
}
