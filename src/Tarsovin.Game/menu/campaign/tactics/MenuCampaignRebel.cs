namespace vantor.menu;

/// <summary>The touch menu's screen that chooses and shows the insurgents' new tactic.</summary>
public class MenuCampaignRebel : MenuScreen2d
{
    public readonly PerkInfoStatic info = new(280);
    public Perk? selected;

    public MenuCampaignRebel(DoZOR2d mainMenu)
        : base(mainMenu) =>
        Layout(
            "New Insurgent Tactic",
            Column(CampaignLook.IntelligenceReport(info)).Centered(),
            Theme.ThumbButton("Continue", Next)
        );

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward) => GenerateRebelPerk();

    public void GenerateRebelPerk()
    {
        if (ActiveCampaign is not { } campaign || new TacticDraft(campaign).DrawRebelTactic() is not { } drawn)
            return;
        selected = drawn;
        info.Init(drawn, campaign);
    }

    public void Next()
    {
        if (ActiveCampaign is { } campaign)
            new TacticDraft(campaign).FinishReveal();
        bool isChoiceDue = ActiveCampaign is { IsPlayerTacticDue: true };
        // The back button leads here only while the player's own choice is due.
        ignoredByBackButton = !isChoiceDue;
        mainMenu.GoForwardWithSound(isChoiceDue ? mainMenu.perk : mainMenu.campaignMapSelect);
    }
}
