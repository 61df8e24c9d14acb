/*
 * Checks that the dot system's head counts stay consistent while rebels are killed, march, use
 * tunnels, or are handled by missions and saves. The constructor starts a seeded game per test and
 * picks an origin zone without rebels and a connected target, so asserted counts on origin begin
 * at zero. A typical test adds rebels to origin, acts through Dots or World.missions, then
 * compares the zone, travelling and global counters. Where RunSelfCheck is called, it must return
 * false, meaning that it found nothing to report.
 */
namespace Tarsovin.Game.Tests;

public sealed class InsurgencyTests : IDisposable
{
    const int Rebels = DotSystem.rebel_pop;

    readonly TestGame game = TestGame.Start(Launcher.FloodPlains, seed: 7);
    readonly ZoneController origin;
    readonly ZoneController target;

    public InsurgencyTests()
    {
        // The sort is ascending, so Last is the rebel-free zone with the most steps to the
        // headquarters.
        origin = World.zones.Where(zone => zone.simulation.rebel_rebel == 0).OrderBy(World.StepsToHeadquarters).Last();
        target = origin.neighbours.First(next => next.IsConnected).zone;
    }

    /// <summary>
    /// Looked up through game on each use, so the assertion after SaveAndReload reads the world the
    /// game holds then. origin and target are picked once and are not looked up again.
    /// </summary>
    WorldController World => game.World;

    DotSystem Dots => World.dotsystem;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Only_people_who_were_present_count_as_killed()
    {
        Dots.Add(origin, 3, Rebels);

        // Ten are requested but three are present: the result and the kill total are 3, while the
        // graveyard takes the full 10.
        Assert.Equal(3, Dots.Remove(origin, 10, Rebels));

        // The recruits of the insurgency are delayed by the number that was to be killed.
        Assert.Equal((3, 10f), (World.simulation.total_rebels_killed, World.simulation.rebel_graveyard));
        Assert.False(Dots.RunSelfCheck("after killing"));
    }

    [Fact]
    public void A_journey_ends_when_everybody_on_it_is_dead()
    {
        Dots.Add(origin, 3, Rebels);
        var journey = Dots.Advance(origin, target, 3, Rebels);

        // All three have already set off, yet Remove on origin still reaches them, because
        // travellers stay registered with the zone they left.
        Assert.Equal(3, Dots.Remove(origin, 3, Rebels));

        Assert.True(journey.ShouldBeDeleted());
        Assert.False(Dots.RunSelfCheck("after the ambush"));
    }

    [Fact]
    public void People_who_use_a_tunnel_delay_recruits_like_losses_but_do_not_count_as_killed()
    {
        Dots.Add(origin, 5, Rebels);
        // The target may already hold rebels, so its count is compared with this number and not
        // with zero.
        int before = Dots.Get(target, Rebels);

        Dots.MoveThroughTunnel(origin, target, 4, Rebels);

        Assert.Equal((1, before + 4), (Dots.Get(origin, Rebels), Dots.Get(target, Rebels)));
        Assert.Equal((0, 4f), (World.simulation.total_rebels_killed, World.simulation.rebel_graveyard));
    }

    [Fact]
    public void A_group_that_moves_to_the_next_zone_leaves_nobody_registered_as_travelling()
    {
        Dots.Add(origin, 9, Rebels);

        var journey = Dots.Advance(origin, target, 6, Rebels);
        // Get leaves travellers out: of 9 people, 6 are on the march and 3 remain in the zone.
        Assert.Equal((3, 6), (Dots.Get(origin, Rebels), origin.dotInfo.traveling[Rebels]));
        game.PlayUntil(journey.ShouldBeDeleted);

        Assert.Equal((0, 0), (origin.dotInfo.traveling[Rebels], target.dotInfo.traveling[Rebels]));
        // Arrival records where the group came from, which the flee odds use later to favour that
        // direction.
        Assert.NotNull(target.dotInfo.lastAdvanceOrigin[Rebels]);
        Assert.False(Dots.RunSelfCheck("after the march"));
    }

    [Fact]
    public void A_journey_without_a_route_does_not_cause_a_negative_count()
    {
        Dots.Add(origin, 4, Rebels);
        var goal = World.lattice.GetHexAt(target.position);
        Assert.NotNull(goal);
        // The goal cell itself stays in the lattice but loses its ring of neighbours, so no route
        // can enter it. The lookup table must be rebuilt afterwards, because it is derived from
        // these cells.
        World.lattice.orphans = [.. World.lattice.GetHexIterator().Except(goal.GetNeighbours(1))];
        World.lattice.perzone = [];
        World.lattice.SetupInternalHexLookupTable();
        game.ExpectError("still wasn't able to move there");

        // The journey is over as soon as it is created, and the four who were to travel must be
        // released exactly once, or the count would drop below zero.
        Assert.True(Dots.Advance(origin, target, 4, Rebels).ShouldBeDeleted());

        Assert.Equal(0, origin.dotInfo.traveling[Rebels]);
        Assert.False(Dots.RunSelfCheck("after the release"));
    }

    [Fact]
    public void A_raid_can_begin_in_a_zone_with_a_tunnel_and_its_token_is_never_saved()
    {
        origin.SpawnGenericBuilding(GenericBuildingToken.Type.Tunnel);
        game.PlayFrames(2);
        Dots.Add(origin, 4, Rebels);
        var raid = World.missions.Find("rebel_raid");
        Assert.NotNull(raid);

        Assert.True(World.missions.InitialiseMission((origin, raid), wasForced: true));
        game.SaveAndReload();

        Assert.Empty(World.tokens.GetTokens<MissionToken>());
    }

    [Fact]
    public void Insurgents_who_cannot_flee_die()
    {
        Dots.Add(origin, 3, Rebels);
        origin.simulation.no_rebel_flee = origin.simulation.victory_in_progress = true;
        var flee = World.missions.Find("flee");
        Assert.NotNull(flee);

        // No mission starts, hence false, but the attempt still has effects: the three die, the
        // fight counts as won and the victory in progress is cleared.
        Assert.False(World.missions.InitialiseMission((origin, flee), wasForced: false));

        Assert.Equal(
            (0, 1, false),
            (origin.simulation.rebel_rebel, origin.simulation.fights_won, origin.simulation.victory_in_progress)
        );
    }

    [Fact]
    public void Loading_skips_the_data_of_an_unknown_mission()
    {
        var save = new SaveContext(SerializationVersion.V39);
        save.Chapter("missions");
        save.Write(2);
        // Each record is an ident followed by five numbers. The loader must consume the five of
        // the unknown "sabotage", or it would read "flee" from the wrong place.
        foreach (string ident in (string[])["sabotage", "flee"])
        {
            save.Write(ident);
            for (int counter = 0; counter < 5; counter++)
                save.Write(77);
        }
        game.ExpectError("Could not (de)serialize mission");

        new LoadContext(save).Serialize(World.missions);

        // The first mission keeps 0, so the skipped numbers did not end up in it, and "flee"
        // receives its own 77.
        Assert.Equal((0, 77), (World.missions.missions[0].num_prevented, World.missions.Find("flee")?.num_prevented));
    }
}
