namespace vantor.ui;

/// <summary>
/// The first card of the initiatives window: facts about the operation, and the effect of corruption.
/// </summary>
public abstract class CommandOverview : Card<CommandWindow>
{
    const float NegligibleLoss = 0.005f;
    const int AppealIcons = 10;

    /// <summary>Indices of <see cref="infoValues"/>.</summary>
    protected const int MissionRow = 0,
        LengthRow = 1,
        GovernorRow = 2,
        BudgetRow = 3,
        DifficultyRow = 4;

    /// <summary>The names of the hired advisers.</summary>
    public readonly Label advisers = Theme.Paragraph();
    public readonly Label corruptionDescription = Theme.Paragraph();

    /// <summary>Icons that turn red, one after the other, as corruption reduces support.</summary>
    public readonly FillImage[] appeal = [.. Enumerable.Range(0, AppealIcons).Select(_ => Supporter())];

    /// <summary>Its last child is the row of icons.</summary>
    public readonly Widget corruptionBox;
    public required Label[] infoValues;

    /// <summary>The node of the <see cref="CommandWorld"/>, which is a model of the headquarters.</summary>
    public Node? commandWorld;

    /// <summary>The number of zones whose oil earns money.</summary>
    public int numOilZones;

    protected CommandOverview() =>
        corruptionBox = Column(Theme.Overline("Corruption"), corruptionDescription, Row(appeal).Gap(0)).Gap(8);

    protected WorldController world => (parent ?? throw Unset.Link()).world;
    protected bool HasWorld => parent?.world is { IsBuilt: true };
    protected int MonthsElapsed => world.simulator.GetDate().TotalMonths() - world.simulator.GetDate(0).TotalMonths();
    protected float AnnualBudget => world.simulation.pot_turn_increase * Simulator.TurnsPerMonth * 12;
    protected string DifficultyName => Locale.Text(Difficulty.ByName(world.launchdata.difficulty));

    /// <summary>The portrait from a scenario that prescribes the governor; otherwise null.</summary>
    public static string? OwnGovernorIcon(LaunchData launch) =>
        launch.scenario is { overview.custom_gov_icon: { Length: > 0 } icon } scenario
        && (
            scenario.meta.officialScenario == MetaVariables.OfficialScenario.OnlyExperts
            || scenario.overview.scenario_governor_selection != Governor.Type.Any
        )
            ? icon
            : null;

    public override void OnReload()
    {
        if (!HasWorld)
            return;
        ConfigureCorruption();
        ConfigureInfoTable();
        string[] hired =
        [
            .. Staff.All.Where(it => world.launchdata.staff[it.ordinal]).Select(it => Locale.Text(it.name)),
        ];
        advisers.Text = Locale.Text("{0}: {1}", Locale.Text("Advisors"), Locale.List(hired));
        advisers.Active = hired.Length > 0;
    }

    public void ConfigureCorruption()
    {
        float loss = Maths.Clamp01(world.simulation.corruption_impact_gov_perception);
        corruptionDescription.Text =
            loss < NegligibleLoss
                ? Locale.Text("Corruption is very low. It is not reducing your Support")
                : Locale.Text("Corruption is reducing your Support Level by {0}", Locale.Percent(loss));
        DovrexUtils.FillOfFills(appeal, loss);
    }

    public virtual void RecalculateOilZones() =>
        numOilZones = world.zones.Count(zone =>
            zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick)
            && zone.local is { full_intel: true, rebel_rebel: < 1 }
        );

    public abstract void ConfigureInfoTable();

    static FillImage Supporter()
    {
        var person = Theme.Glyph(MaterialIconKind.Account);
        return new FillImage
        {
            fromSprite = person,
            toSprite = person,
            fromColor = Theme.Insurgent,
            toColor = Theme.Stable,
        }
            .Color(Color.White)
            .Size(Theme.DesktopOrTouch(38, 64));
    }
}
