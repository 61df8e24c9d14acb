/*
 * Lays out the campaign's final report in three columns: the banner with the summary, the
 * statistics with the tactics, and the regions. Below them are two share buttons and the button
 * that ends the campaign. The constructor places widgets inherited from MenuCampaignEnd beside the
 * two declared here. PopulateGauntlets then fills the regions column, and NewStatRow supplies the
 * kind of row that this screen uses for statistics.
 */
namespace vantor.menu;

/// <summary>The desktop's end screen, with everything on one page.</summary>
public class MenuCampaignEnd3d : MenuCampaignEnd
{
    readonly Widget stages = Column().Gap(8);
    readonly Widget noStages = Theme.EmptyState(MaterialIconKind.MapMarkerOff, "No region was played to its end.");

    public MenuCampaignEnd3d(DoZOR3d mainMenu)
        : base(mainMenu) =>
        Theme
            .Page(
                "Campaign Report",
                null,
                Row(
                        Banner(ScoreAndStars(), summary.Margin(0, 16)).Width(520),
                        Theme
                            .Paper(Theme.Heading("Statistics"), statParent, Theme.Heading("Tactics"), perkBox, noPerks)
                            .Pad(24)
                            .Width(0)
                            .Grow(),
                        Theme.Panel(Theme.Heading("Regions"), stages, noStages.Grow()).Pad(24).Gap(16).Width(680)
                    )
                    .Gap(24)
                    .Grow(),
                Theme
                    .Actions(
                        ShareButton("Facebook", GoFacebook),
                        ShareButton("Twitter", GoTwitter),
                        MenuLook.NextButton(EndCampaign, "End Campaign")
                    )
                    .AlignMiddle()
            )
            .With(this);

    public override void PopulateGauntlets(List<Gauntlet> played)
    {
        noStages.Active = played.Count == 0;
        foreach (var stage in played)
        {
            // The new summary goes into the column and the inherited list in one step, so [^1] on
            // the next line is the summary of this stage.
            campaignGauntletSummaries.Add(stages.Add(new CampaignGauntletSummary()));
            campaignGauntletSummaries[^1].Init(stage, stage.campaign.iconProcessor);
        }
    }

    protected override CampaignStat NewStatRow() => new();
}
