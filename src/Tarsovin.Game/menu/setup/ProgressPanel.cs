namespace vantor.menu;

/// <summary>Shows how much has been unlocked, or the progress of a campaign.</summary>
public class ProgressPanel : Box
{
    public readonly Label progressTitle = Theme.Text().Muted();
    public readonly Meter progressSlider = Theme.Bar(Theme.Gold);
    public readonly Label progressText = Theme.Figure();

    readonly Label unit = Theme.Text("Region").Muted();

    public ProgressPanel() =>
        this.Containing(progressTitle, progressSlider.Grow(), unit, progressText)
            .AsRow()
            .AlignMiddle()
            .Gap(16)
            .Pad(24, 0)
            .Size(MenuLook.SideWidth + 120, 64)
            .Color(Theme.Dark)
            .Rounded(Theme.PanelCorner);

    /// <summary>Shows the progress of the active campaign. Without one, shows how much has been unlocked.</summary>
    public void Show(DoZOR menu, string englishTitle, float shareUnlocked, int total)
    {
        float done = shareUnlocked * total;
        progressTitle.Text = Locale.Text(englishTitle);
        unit.Active = menu.activeCampaign != null;
        if (menu.activeCampaign is { } campaign)
        {
            (done, total) = (campaign.GetMapNumber(), campaign.gauntlets.Count);
            progressTitle.Text = Locale.Text("{0} Progress", menu.launcher.operationName);
        }
        progressSlider.FillAmount = done / total;
        progressText.Text = $"{Locale.Number(done, 0)}/{Locale.Number(total)}";
    }
}
