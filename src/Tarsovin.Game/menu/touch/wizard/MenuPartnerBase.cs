/*
 * Holds what the governor screens share: who may be picked, what a tap does and how a card is
 * filled. A subclass creates its cards, hands them to Layout and implements ReloadGui, which runs
 * on each appearance and calls Refresh for its cards. A tap leads to SelectPartner, which either
 * explains the lock or stores the governor in Launch.partner and picks the next screen.
 */
namespace vantor.menu;

/// <summary>Base class for the screens on which the player chooses the governor.</summary>
public abstract class MenuPartnerBase : MenuScreen2d
{
    public readonly Button perkButton;
    public readonly Button infoButton = TouchLook.InfoButton("About Governors", DoZOR2d.OnPartnerInfo);

    protected MenuPartnerBase(DoZOR2d mainMenu)
        : base(mainMenu) => perkButton = MenuLook.PerkButton(ShowPerkPopup);

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // The two buttons exclude each other: perks in a campaign, information about governors
        // outside one.
        perkButton.Active = ActiveCampaign != null;
        infoButton.Active = ActiveCampaign == null;
        ReloadGui();
    }

    public abstract void ReloadGui();

    public void SelectPartner(Partner governor)
    {
        // Checked before anything is stored, so a tap on a locked governor leaves Launch.partner
        // as it was.
        if (!IsSelectable(governor))
        {
            SoundController.Click();
            ExplainLock(governor);
            return;
        }
        Launch.partner = governor;
        Log.Info("Setup with partner '{0}'", governor.ident);
        // Campaigns are handled first and scenarios are excluded next, so the tip about the map's
        // own governor is limited to ordinary games on a map that still needs a win with him.
        if (Launch.isCampaign)
            GoOnInCampaign(governor);
        else if (!Launch.isScenario && Launch.meta.NeedsPrime() && !Launch.meta.IsPrime(governor))
            SuggestGovernor();
        else
            mainMenu.GoForwardWithSound(mainMenu.FirstOpenStep(WizardTrail.Step.Difficulty));
    }

    /// <summary>
    /// Meant for subclass constructors: this class's constructor has run by then, so perkButton is
    /// already set.
    /// </summary>
    protected void Layout(string title, Widget cards) =>
        Layout(new WizardTrail(mainMenu, WizardTrail.Step.Governor, title), cards, infoButton, perkButton);

    /// <summary>
    /// In a campaign showNotification is ignored and the card gets false, whatever the caller
    /// passed.
    /// </summary>
    protected void Refresh(PartnerSelectButton button, Partner governor, bool showNotification = false)
    {
        if (ActiveCampaign is { } campaign)
            button.InitWithPartnerCampaign(
                governor,
                Launch.meta,
                IsSelectable(governor),
                showNotification: false,
                campaign
            );
        else
            button.InitWithPartner(
                governor,
                Launch.meta,
                IsSelectable(governor),
                showNotification,
                showDifficulties: !Launch.isScenario
            );
    }

    /// <summary>
    /// Tries the most specific explanation first: the governor's own message, then the region whose
    /// win unlocks him, then a general line. If region A leads to region B and B requires this
    /// governor, the text tells the player to beat A.
    /// </summary>
    static void ExplainLock(Partner governor)
    {
        if (!string.IsNullOrEmpty(governor.unlock_popup_message))
            Ask.Tell(governor.unlock_popup_title, governor.unlock_popup_message);
        // A region and its governor are unlocked together, by a win in the region before it.
        else if (Array.Find(Launcher.All, map => map.leads_to?.partner_required == governor) is { } map)
            MenuPopup.Show(
                Locale.Text("Governor Locked"),
                Locale.Text(
                    "Beat <b>{0}</b> on <b>'Normal'</b> or <b>'Brutal'</b> difficulty to unlock this governor.",
                    Locale.Text(map.region_name)
                )
            );
        else
            Ask.Tell("Governor Locked", "This governor is locked.");
    }

    // In a campaign, all standard governors are available.
    bool IsSelectable(Partner governor) =>
        UnlockManager.IsAvailable(governor.unlockable_ident)
        || (ActiveCampaign != null && governor.contentTier == ContentTier.Standard);

    void GoOnInCampaign(Partner governor)
    {
        // Without an active campaign the call yields null, which does not equal true, so no
        // warning appears.
        if (ActiveCampaign?.IsHinderedByExhaustion(governor) == true)
        {
            Ask.Choose(
                "Warning!",
                "This governor has already been used. Using them while exhausted will hinder your operation.",
                ("OK", () => mainMenu.GoForward(mainMenu.staff)),
                ("Cancel", null)
            );
            // The next step now depends on the player's answer, so the method must not run on to
            // the staff screen.
            return;
        }
        settings.Save();
        mainMenu.GoForward(mainMenu.staff);
    }

    void SuggestGovernor()
    {
        string prime = Locale.Text(Launch.meta.partner_required.title);
        // SelectPartner has already stored the chosen governor, so going back has to clear
        // Launch.partner, while continuing keeps him and moves on to the difficulty.
        MenuPopup.Show(
            Locale.Text("Suggested Governor: {0}", prime),
            Locale.Text(
                "Tip: To unlock the next map, you need to win with the <b>{0}</b> on <b>'Normal'</b> or <b>'Brutal'</b> difficulty.",
                prime
            ),
            Locale.Text("Go back"),
            Locale.Text("Continue anyway"),
            _ => Launch.partner = null,
            _ => mainMenu.GoForwardWithSound(mainMenu.difficulty)
        );
    }
}
