namespace vantor.menu;

/// <summary>The perks of a campaign's stage, beside the map selection.</summary>
// TODO: comes with the campaign screens; these are the members that the rest of the menu needs.
public abstract class CampaignMapPerkList : Component
{
    public abstract void Show();

    public abstract void Hide();

    public abstract void UpdateGauntlet(Gauntlet stage, DoZOR controller);
}
