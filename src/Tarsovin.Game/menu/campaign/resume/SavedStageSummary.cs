/*
 * Lays out a column of labels once in the constructor and refills them from a save's bundle each
 * time Show is called, so that one widget can serve several saves in turn.
 */
namespace vantor.menu;

/// <summary>A summary of the campaign's saved game.</summary>
public class SavedStageSummary : Widget
{
    public readonly Label gauntletName = Theme.Heading();
    public readonly Label date = Theme.Text().Muted();
    public readonly Label governor = Theme.Figure();
    public readonly Label difficulty = Theme.Figure();
    public readonly Label reputation = Theme.Figure();
    public readonly Label stability = Theme.Figure();
    public readonly Label peaceProgress = Theme.Figure();

    public SavedStageSummary() =>
        this.Containing(
                gauntletName,
                date,
                Theme.Divider().Margin(0, 8),
                Theme.StatLine("Governor", governor, MaterialIconKind.AccountTie),
                Theme.StatLine("Difficulty", difficulty, MaterialIconKind.ShieldHalfFull),
                Theme.StatLine("Reputation", reputation, MaterialIconKind.StarCircle),
                Theme.StatLine("Stability", stability, MaterialIconKind.ScaleBalance),
                Theme.StatLine("Peace", peaceProgress, MaterialIconKind.Handshake)
            )
            .AsColumn()
            .Gap(Theme.DesktopOrTouch(8, 16));

    /// <summary>
    /// Overwrites all seven labels, so no value of an earlier save stays behind.
    /// </summary>
    public void Show(CampaignSaveMetaBundle saved)
    {
        // The two names are set through English, as stage and tactic names are on the other
        // campaign screens, while the figures and the date are passed on as finished text.
        gauntletName.English = saved.mapName;
        governor.English = saved.partnerName;
        difficulty.Text = saved.difficulty;
        reputation.Text = saved.reputation;
        stability.Text = saved.stability;
        peaceProgress.Text = saved.peaceProgress;
        date.Text = saved.dateTimeMeta;
    }
}
