/*
 * Tests how development projects start, gather points, finish, get destroyed and come back from a
 * save. The constructor adds two small actions to the world's ZoneActions and fixes the zone's
 * build points. The tests then call rules such as StartAction, GiveBuildPoints and
 * CommenceNewActions directly instead of playing turns. Several of them set the pool of free
 * builders first and check at the end that it is full again.
 */
namespace Tarsovin.Game.Tests;

public class DevelopmentTests : SimulationTest
{
    const string Sheet = """
        "ident","action_family","build_family","priority_type","cost_to_build","local_gov_perception_change","destroy_chance"
        "test_well","test_wells","test_water","Water","10","1.5","1"
        "test_clinic","test_clinics","test_health","Health","10","1","0"
        """;

    readonly ZoneAction well;
    readonly ZoneAction clinic;

    public DevelopmentTests()
    {
        // The two rows of the sheet become the last two actions, in sheet order, so a row added to
        // the sheet shifts these indices.
        Projects.InitWithCSV(new CSVContainer(Sheet));
        (well, clinic) = (Projects.actions[^2], Projects.actions[^1]);
        Zone.build_point_actual = 4f;
    }

    ZoneActions Projects => World.zoneactions;
    ref int FreeBuilders => ref Projects.global_builder_pool[(int)ZoneActions.Builder.Generic];

    /// <summary>
    /// Counts the calls of GiveBuildPoints until the project is done. The turn advances after a
    /// call that did not finish it, so a result of 4 means that three turns have passed. After 99
    /// calls without an end it returns -1, which no test expects.
    /// </summary>
    int TurnsToBuild(ZoneAction action)
    {
        var project = Projects.StartAction(action, Place, ZoneActions.Builder.Generic, -1, 0f);
        for (int turns = 1; turns < 100; turns++, Simulator.gameturn++)
        {
            Projects.GiveBuildPoints(Global, World);
            if (project.shouldBeDeleted)
                return turns;
        }
        return -1;
    }

    [Fact]
    public void A_project_takes_its_minimum_time_and_much_longer_after_it_was_destroyed()
    {
        FreeBuilders = 1;

        // It has its 10 points in the third turn, but at least three turns must pass.
        Assert.Equal(4, TurnsToBuild(well));
        Assert.Equal(
            (1.5f, 1f, 1),
            (Zone.gov_perception_local_change, Place.actions.priority_water.actual, FreeBuilders)
        );
        Assert.False(well.IsApplicable(World, Place));

        // The well is the one project built by this test. Its loss must take back both the 1.5 of
        // perception and the 1 of water.
        Assert.Same(well, Place.actions.DestroyRandomAction());
        Assert.Equal((0f, 0f), (Zone.gov_perception_local_change, Place.actions.priority_water.actual));

        // It now gets only 1.6 points per turn.
        Assert.Equal(7, TurnsToBuild(well));
    }

    [Fact]
    public void Simple_builders_start_only_one_project_of_a_family_in_the_zone_that_needs_it()
    {
        // Equal reach everywhere leaves the priority and the stability set below to single out
        // this zone.
        foreach (var zone in World.zones)
            zone.local.gov_reach = 0.5f;
        Projects.BeginPriority(Place, Place.actions.priority_water);
        Zone.stability = 1f;

        // The second call would start another well elsewhere if the family were not checked.
        Projects.CommenceNewActions(Global, World);
        Projects.CommenceNewActions(Global, World);

        Assert.Same(
            Place,
            Assert.Single(World.zones, zone => zone.actions.active.Exists(project => project.action == well))
        );
    }

    [Fact]
    public void A_fallen_zone_drops_its_projects_and_frees_the_builders()
    {
        // Starting the project takes the one builder, so the 1 at the end shows that it came back.
        FreeBuilders = 1;
        Projects.StartAction(well, Place, ZoneActions.Builder.Generic, -1, 0f);
        Zone.zone_rebel_control = true;

        Projects.GiveBuildPoints(Global, World);

        Assert.Empty(Place.actions.active);
        Assert.Equal(1, FreeBuilders);
    }

    [Fact]
    public void An_experts_project_is_still_marked_as_one_after_loading()
    {
        FreeBuilders = 1;
        Projects.StartAction(well, Place, ZoneActions.Builder.Generic, -1, 2f);
        // The clinic goes into the list without StartAction, so it takes no builder from the pool.
        // Cancelling both projects must therefore end at 1 and not at 2.
        Place.actions.active.Add(
            new(clinic, 7, LocalZoneAction.State.ForcedActive, ZoneActions.Builder.Generic, null, 0f)
        );

        SaveAndLoad(Projects, between: Place.actions.active.Clear);

        Assert.Equal(
            [LocalZoneAction.State.Active, LocalZoneAction.State.ForcedActive],
            Place.actions.active.Select(project => project.state)
        );
        // Iterates over a copy, so that CancelAction may change the list meanwhile.
        foreach (var project in Place.actions.active.ToArray())
            Projects.CancelAction(project, Place, false);
        Assert.Equal(1, FreeBuilders);
    }

    [Fact]
    public void Loading_skips_projects_that_no_longer_exist()
    {
        var record = Place.actions;
        // This action is not among the known ones, so loading must drop its entry and keep the
        // well's.
        record.history.Add((3, new ZoneAction(0) { ident = "withdrawn" }, true, false));
        record.history.Add((4, well, true, false));
        record.active_priority = new((TechVariables.ZoneActionPriorityType)42, "", "", "");
        Game.ExpectError("active_priority == null");

        SaveAndLoad(record, between: record.history.Clear);

        Assert.Same(well, Assert.Single(record.history).action);
        Assert.Same(record.priority_none, record.active_priority);

        string name = Place.ident;
        Projects.StartAction(well, Place, ZoneActions.Builder.Simple, -1, 0f);
        // The save is written while the zone has another name, and the right name returns before
        // loading. The saved project thus points to a zone that the map does not have.
        Place.Node.Name = "Elsewhere";
        SaveAndLoad(
            Projects,
            between: () =>
            {
                Place.Node.Name = name;
                record.active.Clear();
            }
        );

        Assert.DoesNotContain(World.zones.SelectMany(zone => zone.actions.active), project => project.action == well);
    }

    [Fact]
    public void Distributing_more_need_than_the_sectors_can_take_ends_with_an_error()
    {
        // Two needs hold at most 1 each, so 3 of the 5 points have nowhere to go. The method has
        // to stop with both full.
        ZoneActionPriority[] needs = [Place.actions.priority_water, Place.actions.priority_jobs];
        Game.ExpectError("Cannot distribute anymore randomness");

        Projects.DistributeRandomMapWideTarget(needs, 5f, 0.6f, 0);

        Assert.All(needs, need => Assert.Equal(1f, need.map_wide_target, 1e-5f));
    }
}
