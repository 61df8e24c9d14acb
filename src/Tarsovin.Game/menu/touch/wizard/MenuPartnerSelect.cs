/*
 * Shows a card for each standard governor and one more that leads to the special governors. The
 * cards are created once, on the first showing. On each appearance ReloadGui first unlocks and
 * announces special governors that have been earned, and then refreshes the cards, which it
 * matches to Partner.All by position.
 */
namespace vantor.menu;

/// <summary>The choice of a standard governor.</summary>
public class MenuPartnerSelect : MenuPartnerBase
{
    public readonly List<PartnerSelectButton> buttons = [];
    public readonly Button specialPartners;

    readonly CardRows rows = new(columns: 3);

    public MenuPartnerSelect(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        specialPartners = TouchLook.MoreCard(
            "special",
            "Special Governors",
            "Leaders with methods of their own",
            GoSpecialPartners
        );
        Layout("Select a Governor", rows);
    }

    public override void WillShowFirstTime()
    {
        // The filter keeps the order of Partner.All, on which the pairing in ReloadGui depends.
        // Zip stops at the end of the shorter list, so governors beyond the last card are passed
        // over there.
        foreach (var governor in Partner.All.Where(governor => governor.contentTier == ContentTier.Standard))
            AddButton(governor);
        rows.AddCard(specialPartners);
    }

    public void AddButton(Partner governor)
    {
        var card = new PartnerSelectButton(() => SelectPartner(governor));
        rows.AddCard(card.button);
        buttons.Add(card);
    }

    public override void ReloadGui()
    {
        // This runs on each appearance, and Unlock skips governors who are already available, so
        // the news is not repeated.
        foreach (var governor in UnlockManager.GetBrutalPartnerUnlocks())
        {
            string name = Locale.Text(governor.title);
            Unlock(
                governor,
                Locale.Text("Tarsovin: {0}", name),
                Locale.Text("You have beaten every previous Governor at Brutal difficulty and unlocked {0}!", name),
                "special"
            );
        }
        // The Warlord is earned by beating maps, not governors, and so has a check and a text of
        // his own.
        if (UnlockManager.EligibleForWarlord())
            Unlock(
                Partner.Warlord,
                Locale.Text("Tarsovin: Warlord"),
                Locale.Text("You have beaten every map at Brutal difficulty and unlocked the Warlord!"),
                "warlord"
            );

        // Partner.All begins with the standard governors, who are the ones that have buttons.
        foreach (var (button, governor) in buttons.Zip(Partner.All))
            Refresh(button, governor, Launch.meta.NeedsPrime() && Launch.meta.IsPrime(governor));
    }

    public void GoSpecialPartners() => mainMenu.GoForwardWithSound(mainMenu.partnerSpecial);

    void Unlock(Partner governor, string title, string text, string icon)
    {
        if (UnlockManager.IsAvailable(governor.unlockable_ident))
            return;
        // Comes before the news, because the action given there opens the special governors, where
        // the new one should already be selectable.
        UnlockManager.MakeAvailable(governor.unlockable_ident);
        DoZOR.ShowNews(
            new(title, text, Locale.Text("Play now"), icon, ExitData.Command.ShowMapSelectScreen),
            GoSpecialPartners
        );
    }
}
