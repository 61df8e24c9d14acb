/*
 * Runs the tactic screen in up to two steps: first the reveal of the insurgents' new tactic, if
 * there is one, then the choice among the player's cards. rebelPerkBoxParent.Active records which
 * step is shown; ShowReveal sets it, and OnNext reads it to decide whether to leave, go on to the
 * cards, report a missing choice or confirm. Confirming switches input off and goes on to
 * base.OnNext. OnReloadToMajorPerk and OnProgressScreen switch input on again once the chosen
 * card's stamp callback runs.
 */
namespace vantor.menu;

/// <summary>
/// Shows the insurgents' new tactic and then the cards that the player can choose from, or only one of the two. The
/// chosen card gets a stamp.
/// </summary>
public partial class MenuPerkScreen3d : MenuPerkScreen
{
    public readonly Interpolator<float> rebelFade = new(0, 1, 1);

    readonly DoZOR3d mainMenu;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        base.OnWillBecomeVisible(previous, forward);
        perkButton.Active = ShouldDisplayPerkButton();
        AllowInput(true);
        if (selectedRebelPerk != null)
            rebelPerk.Init(selectedRebelPerk, Campaign);
        // With no new insurgent tactic the reveal step is skipped and the cards come up at once.
        ShowReveal(selectedRebelPerk != null);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward)
    {
        foreach (var card in perks.Take(Campaign.playerPerkPool.Count))
            card.OnDidBecomeVisible();
        if (rebelPerkBoxParent.Active)
            rebelFade.FadeIn();
        else
            rebelFade.FadeOut();
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        base.OnWillBecomeHidden(next, forward);
        rebelFade.FadeOut();
    }

    public override void OnDidBecomeHidden(MenuScreen? next, bool forward)
    {
        // An index outside the cards gives null here, so nothing is hidden and nothing throws.
        // OnReloadToMajorPerk and OnProgressScreen index directly and need a valid selection.
        perks.ElementAtOrDefault(selectedIndex)?.HideStamps();
        foreach (var card in perks)
            card.HidePerk();
    }

    public override void AnimateButtons(int index)
    {
        base.AnimateButtons(index);
        ToggleLights(index);
    }

    public override void Reload()
    {
        base.Reload();
        ReloadPerkPolaroids();
    }

    public override void OnNext()
    {
        ClosePerkPopup();
        Draft.FinishReveal();
        // The order of the tests matters. When no player tactic is due, the screen closes even
        // from the reveal, and during the reveal a missing selection is not yet an error.
        if (!Campaign.IsPlayerTacticDue)
            MoveOnTo(mainMenu.mapSelect);
        else if (rebelPerkBoxParent.Active)
        {
            ShowReveal(false);
            Reload();
        }
        else if (selectedPlayerPerk == null)
            mainMenu.errorBox.Enqueue(Locale.Text("select a tactic to continue"), 1.7f);
        else
        {
            AllowInput(false);
            base.OnNext();
        }
    }

    // OnNext has disabled the input. It stays disabled until the stamp has faded, because the old cards are visible
    // until then.
    public override void OnReloadToMajorPerk()
    {
        // The card is kept in a local, so both callbacks act on the card that was chosen even if
        // selectedIndex changes before they run.
        var taken = perks[selectedIndex];
        taken.OnSelect(() =>
            taken.OnReload(() =>
            {
                AllowInput(true);
                Reload();
            })
        );
    }

    public override void OnProgressScreen() =>
        perks[selectedIndex]
            .OnSelect(() =>
            {
                AllowInput(true);
                MoveOnTo(mainMenu.mapSelect);
            });

    public void ReloadPerkPolaroids()
    {
        // Zip stops at the shorter sequence, so cards beyond the size of the pool are left as they
        // are.
        foreach (var (card, perk) in perks.Zip(Campaign.playerPerkPool))
            card.Init(perk, Campaign.iconProcessor);
    }

    public void ToggleLights(int index)
    {
        // An index that matches no light, such as -1, turns them all off.
        foreach (var (i, light) in lights.Index())
            light.Active = i == index;
    }

    public void ShowPerkList()
    {
        if (perkPopup.Exists())
            ClosePerkPopup();
        else
            perkPopup = PerkPopup.Show(Campaign, Node, this, showMapPerks: false);
    }

    protected override void EachFrame()
    {
        if (rebelFade.Interpolate(Time.Delta))
            rebelBackgroundCanvasGroup.Opacity = rebelFade.current;
    }

    void AllowInput(bool isAllowed) => allowBack = nextButton.Interactable = offer.ReceivesPointer = isAllowed;

    void ShowReveal(bool isShown)
    {
        rebelPerkBoxParent.Active = isShown;
        offer.Active = bottomText.Active = !isShown;
        nextButton.Label.English = isShown ? "Continue" : "Select";
        if (isShown)
            title.Text = Locale.Text("New Insurgent Tactic");
        else
            rebelFade.FadeOut();
    }
}
