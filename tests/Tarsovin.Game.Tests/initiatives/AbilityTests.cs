/*
 * Tests abilities from the recharge arithmetic up to dragging a button onto a zone. Some tests
 * build an Ability by hand and call its methods directly, so that turns can be counted exactly;
 * others use the abilities of the running world and check buttons, tokens and vehicles. The test
 * framework creates a new instance, and so a new game, for each case, and Dispose ends it. Several
 * tests save and reload, because unlocked abilities must survive that.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Game.Tests;

public sealed class AbilityTests : IDisposable
{
    readonly TestGame game = TestGame.Start(Launcher.FloodPlains);

    /// <summary>
    /// Looked up on each use, so that after Reload or Launch the tests see the abilities of the
    /// current world.
    /// </summary>
    AbilitySystem Abilities => game.World.abilities;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// In the first row 30 of 40 turns are left, so a quarter has passed. Halving the modifier
    /// makes the whole recharge 20 turns, of which three quarters, 15, remain. The other rows have
    /// a whole recharge of zero before or after the change; no fraction can be taken of that, and
    /// the result must be 0.
    /// </summary>
    [Theory]
    [InlineData(40, 1, 0.5f, 15)]
    [InlineData(40, 1, 0, 0)]
    [InlineData(40, 0, 1, 0)]
    [InlineData(0, 1, 0.5f, 0)]
    public void A_new_modifier_does_not_change_the_fraction_of_the_recharge_that_has_passed(
        int delay,
        float before,
        float after,
        int turnsLeft
    )
    {
        var ability = new Ability(Abilities, AbilityType.Fort)
        {
            base_delay_between_uses = delay,
            aa_cooldown_modifier = before,
            turns_left = 30,
        };

        ability.ModifyCooldown(after);

        Assert.Equal((turnsLeft, after), (ability.turns_left, ability.aa_cooldown_modifier));
    }

    [Fact]
    public void An_ability_button_needs_both_parts_of_its_ability_and_is_restored_after_locking_and_loading()
    {
        Abilities.Unlock(AbilityType.Drone, SubAbilityType.active);
        Assert.False(HasDroneButton());
        // Drone_Passive counts towards the same ability as Drone: its passive part completes the
        // active part unlocked above. Later the passive part is locked and unlocked under the name
        // Drone itself.
        Abilities.Unlock(AbilityType.Drone_Passive, SubAbilityType.passive);
        Assert.True(HasDroneButton());

        Assert.True(Abilities.Lock(AbilityType.Drone, SubAbilityType.passive));
        game.PlayFrames(2);
        Assert.False(HasDroneButton());

        Abilities.Unlock(AbilityType.Drone, SubAbilityType.passive);
        Assert.True(HasDroneButton());
        Assert.True(game.QuickSave());
        game.Reload();
        Assert.True(HasDroneButton());

        // The slot can be empty, so its existence is tested before its node is read. The pattern
        // serves only to name the slot's value.
        bool HasDroneButton() => Abilities.buttonslots[1] is var button && button.Exists() && button.Node.Active;
    }

    [Theory]
    [InlineData(AbilityType.DevAidBuilder, 9)]
    [InlineData(AbilityType.Drone, 35)]
    [InlineData(AbilityType.Fort, 40)]
    [InlineData(AbilityType.Airstrike, 16)]
    public void Dragging_an_ability_button_to_a_zone_uses_the_ability_there_and_starts_its_recharge(
        AbilityType type,
        int wait
    )
    {
        // The clock is stopped so that no turn passes during the 90 frames and the drag; otherwise
        // the recharge could already be below its full length when it is compared.
        var zone = game.WithClockStopped().Home.ConnectedZones.First().WithFullIntel();
        game.Global.dollar_currency = 50;
        Abilities.Unlock(type, SubAbilityType.passive);
        Abilities.Unlock(type, SubAbilityType.active);
        Abilities.ReloadGui();
        game.PlayFrames(90);

        // The drop point is the zone's position, laid onto the terrain and projected to the
        // screen. Assert.Single also makes sure that both unlocked parts share one button.
        game.Host.Drag(
            Assert.Single(Abilities.buttons).Node.Need<Widget>().ScreenRect.Center,
            game.World.gameCamera.cam.WorldToScreen(Ground.Drape(zone.position.ToVector3(0))).XY()
        );

        Assert.Equal(wait, Abilities.Find(type)?.turns_left);
        // The drag must also release the state that marks an ability as in use.
        Assert.True(GlobalState.IsActiveAbility.Available());
        // Each ability leaves a different trace: a token in the zone, an engagement decided for
        // it, or a vehicle in the world.
        Assert.True(
            type switch
            {
                AbilityType.DevAidBuilder => zone.tokens.HasToken<DevAidBuilder>(),
                AbilityType.Fort => game.Decisions.engaged.Single().zone == zone,
                AbilityType.Drone => game.World.vehicles.Get<Drone3d>().Any(),
                _ => game.World.vehicles.Get<FighterJet3d>().Any(),
            }
        );
    }

    [Fact]
    public void Aid_builders_that_cannot_be_sent_to_a_zone_say_why()
    {
        var builders = Assert.IsType<Ability.SubAbility>(
            Abilities.Find(AbilityType.DevAidBuilder, SubAbilityType.active)
        );
        var zone = game.Home.WithFullIntel();

        game.Global.dollar_currency = 1;
        Assert.Equal("Insufficient Funds", builders.DescribeRefusal(zone));

        // Enough money is provided before Apply, so the second refusal can come only from the
        // builders' presence and not from the funds.
        game.Global.dollar_currency = 50;
        builders.Apply(game.Global, game.World, zone, zone.position);
        Assert.Equal("Your Aid Builders are already here.", builders.DescribeRefusal(zone));
    }

    [Fact]
    public void Funding_aid_builders_gives_a_button_that_a_load_keeps_and_a_restart_takes_away()
    {
        game.World.techs.Acquire(game.World.techs.lookup["aid_builders"], isFree: true);
        Assert.True(game.Global.devaidbuilder_passive && HasButton());

        Assert.True(game.QuickSave());
        game.Reload();
        Assert.True(game.Global.devaidbuilder_passive && HasButton());

        // A restart launches the data that ExitData derives from the running game, and must not
        // carry over the funded initiative. Missing launch data stops the test at once.
        game.Launch(new ExitData(game.World.launchdata).launchData ?? throw new InvalidOperationException());
        Assert.False(game.Global.devaidbuilder_passive || HasButton());

        bool HasButton() => Abilities.buttonslots[0].Node.Active;
    }

    [Fact]
    public void The_aid_builder_automatically_goes_to_the_safe_zone_that_lacks_the_least_support()
    {
        var aid = Assert.IsType<Ability>(Abilities.Find(AbilityType.DevAidBuilder));
        game.Global.devaidbuilder_passive = true;
        Abilities.UnlockAllPassive();
        var zones = game.World.zones;
        // Zip ends with the shorter sequence, so only the first three zones are changed. They lack
        // 0.6, 0.3 and nothing, which makes zones[1] the one that lacks least but still lacks
        // something.
        foreach (var (zone, support) in zones.Zip([0.4f, 0.7f, 1]))
            (zone.WithFullIntel().local.population_support_percentage, zone.local.security_level_perc) = (support, 1);
        // Set after the loop, so that home is ruled out as unsafe even if it is among those three
        // zones.
        game.Home.local.security_level_perc = 0;

        for (int turn = 0; turn < 3; turn++)
            aid.SimulateQ0(game.Global, game.World);

        Assert.Equal(zones[1], Assert.Single(game.World.tokens.GetTokens<DevAidBuilder>()).zone);
        // Switching the automatism off must not withdraw a builder that is already placed.
        game.Global.devaidbuilder_passive = false;
        game.PlayTurns(2);
        Assert.True(zones[1].tokens.HasToken<DevAidBuilder>());
    }

    [Fact]
    public void The_automatic_use_of_an_ability_waits_until_the_player_has_had_a_full_charge()
    {
        var (world, uses) = (game.World, new List<int>());
        var ability = new Ability(Abilities, AbilityType.Drone)
        {
            base_delay_between_uses = 16,
            aa_cooldown_modifier = 0.5f,
        };
        // Declared outside the loops because the apply callback captures it and records the turn
        // of each use. A use in any zone but the one with index 3 would show up as -1.
        int turn = 0;
        ability.Add(
            new(ability, SubAbilityType.passive)
            {
                global_condition = (_, _) => true,
                local_condition = (_, _, zone) => zone.index == 3 ? 1 : 0,
                apply = (_, _, zone, _) => uses.Add(zone.index == 3 ? turn : -1),
            }
        );

        ability.Unlock(SubAbilityType.passive);
        // The cooldown is 16 × 0.5 = 8 turns and the use comes on the turn after it has run out,
        // hence 1, 10 and 19.
        for (turn = 1; turn <= 19; turn++)
            ability.SimulateQ0(world.simulation, world);
        // The cooldown is now 12 turns instead of 8. The first time, it comes on top of the 8 turns that are left.
        ability.Unlock(SubAbilityType.active);
        // The wait after turn 19 is 8 + 12 = 20 turns, so the next use falls on turn 40. From then
        // on only the 12 turns count, which gives 53.
        for (; turn <= 53; turn++)
            ability.SimulateQ0(world.simulation, world);

        Assert.Equal([1, 10, 19, 40, 53], uses);
    }

    [Fact]
    public void An_order_to_move_out_of_an_empty_zone_is_cancelled_and_releases_this_zone()
    {
        var (world, manager) = (game.World, new RebelMoveAbilityJourneyManager());
        // A zone without rebels has nobody to send, so the order for 5 of them ends up without a
        // path.
        var origin = world.zones.First(zone => zone.local.rebel_rebel == 0);
        List<int> allowed = [];
        game.ExpectError("Journey had no zones on its path");

        manager.CreateRebelAttackJourney(world, origin, world.zones.First(zone => zone != origin), 5);
        // Three rounds show that the cancelled order releases its zone once and not again on each
        // check.
        for (int frame = 0; frame < 3; frame++)
            manager.CheckJourneys((_, _) => Assert.Fail("Nobody moved."), allowed.Add);

        Assert.Equal([origin.index], allowed);
        Assert.Empty(manager.activeJourneys);
    }
}
