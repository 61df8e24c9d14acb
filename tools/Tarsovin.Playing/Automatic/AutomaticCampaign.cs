namespace Tarsovin.Playing;

/// <summary>
/// Plays a campaign to its end. It takes the tactics that it likes best, and a fresh governor and advisers for each
/// stage.
/// </summary>
public sealed class AutomaticCampaign(GameDriver game, GamePlan plan, Func<LaunchData, GameReport> playStage)
{
    // In order of preference, without those that the automatic players cannot use.
    static readonly string[] PreferredTactics =
    [
        "Combat Simulation",
        "Head Start",
        "Patient Donors",
        "Standing Army",
        "Armoured Reserve",
        "Defector",
        "On The Job Training",
        "Inspector General",
        "Satellite Survey",
        "Stable Currency",
        "Honest Clerks",
        "Neighbourhood Watch",
        "Good Press",
        "Civics Lessons",
        "Inherited Roadworks",
        "Seed Money",
        "Longer Tours",
        "Cadet Corps",
    ];

    static readonly Staff[] HarmfulAdvisers =
    [
        Staff.TrainedMonkey,
        Staff.ArmchairArchitect,
        Staff.ImpulsiveShopper,
        Staff.Instructor,
    ];

    /// <summary>The last stage's report, with the counts of all stages added up.</summary>
    public GameReport Play()
    {
        var campaign = new Campaign(Constants.CampaignFilename, plan.Difficulty);
        campaign.GenerateGauntlets(Campaign.PresetSheet);
        plan.Diary?.WriteLine(
            $"Stories: {campaign.d_narrative_enabled} from map {campaign.d_narrative_map}, "
                + $"{campaign.e_narrative_enabled} from map {campaign.e_narrative_map}"
        );
        List<GameReport> stages = [];
        do
        {
            stages.Add(playStage(PrepareStage(Load())));
            campaign = Load();
        } while (!campaign.IsOver && game.World.IsGameOver);

        return stages[^1] with
        {
            Turns = stages.Sum(stage => stage.Turns),
            Initiatives = stages.Sum(stage => stage.Initiatives),
            Decisions = stages.Sum(stage => stage.Decisions),
            Events = stages.Sum(stage => stage.Events),
            Scripts = plan.ListsScripts ? [.. stages.SelectMany(stage => stage.Scripts ?? []).Distinct()] : null,
            StagesWon = campaign.GetNumWon(),
        };
    }

    // Reads the file each time, as the menu does.
    static Campaign Load() =>
        Campaign.LoadFromSave(Constants.CampaignFilename)
        ?? throw new InvalidDataException("The campaign cannot be read back.");

    LaunchData PrepareStage(Campaign campaign)
    {
        ChooseTactics(campaign);
        var stage = campaign.GetPlayableGauntlets()[0];
        campaign.SelectGauntlet(stage);
        campaign.Save();

        var launch = campaign.CreateLaunchData(stage);
        launch.partner = Partner.All.Prepend(plan.Governor).MinBy(campaign.GetPartnerCount);
        foreach (var category in Staff.Categories)
            if (category.Except(HarmfulAdvisers).FirstOrDefault(adviser => !campaign.HasStaff(adviser)) is { } fresh)
                launch.staff.Add(fresh);
        return launch;
    }

    void ChooseTactics(Campaign campaign)
    {
        var draft = new TacticDraft(campaign);
        draft.DrawRebelTactic();
        for (draft.DrawOffer(); campaign.playerPerkPool.MinBy(Rank) is { } best; draft.DrawOffer())
            draft.Take(best);
    }

    // The curious player takes the first one that is offered.
    int Rank(Perk tactic) =>
        plan.Strategy == Strategy.Curious ? 0
        : Array.IndexOf(PreferredTactics, tactic.title) is >= 0 and var rank ? rank
        : int.MaxValue;
}
