/*
 * Checks rules for poppy fields and caves on the map, using the game, place and global state
 * provided by SimulationTest. Simulation steps are called directly where the numbers matter, and
 * frames are played where the creation of a token matters.
 */
namespace Tarsovin.Game.Tests;

public class StructureRuleTests : SimulationTest
{
    OpiumField Sow()
    {
        var poppies = Game.Place<OpiumField>(Place, OpiumField.Template);
        // Cleared after placing, so that the river has no part in the growth of 0.014 expected
        // from the first step.
        Place.is_by_river = false;
        return poppies;
    }

    [Fact]
    public void Poppies_grow_until_soldiers_burn_them_which_changes_the_farmers_opinion()
    {
        var poppies = Sow();
        poppies.SimulateQ0(Global, World);
        Assert.Equal(0.014f, poppies.health, 1e-6f);

        // Round populations make the shift readable: after the burning, hostile supporters number
        // about 100 and government supporters have lost about 25 of their 1000.
        Zone.neutral_supporter.persons = Zone.gov_supporter.persons = 1000;
        (Zone.num_nat_soldiers, Global.opium_start) = (1, true);
        poppies.SimulateQ0(Global, World);
        poppies.SimulateQ0(Global, World);

        Assert.Equal((false, 0, 1), (Zone.has_opium, Global.opium_num_fields, Global.opium_fields_destroyed));
        Assert.InRange(Zone.hostile_supporter.persons, 95, 105);
        Assert.InRange(Zone.gov_supporter.persons, 974, 977);
    }

    [Fact]
    public void An_undiscovered_cave_is_visible_only_as_a_model_at_close_range()
    {
        var cave = Game.Place<CaveToken>(Place, CaveToken.Template);
        bool ShowsModel() => cave.meshToken3d!.GetAllInChildren<MeshNode>().Any(mesh => mesh.IsLive);
        // True shows the handle used at a distance, and the model must then be hidden; false is
        // the close view, where the model appears although the cave remains undiscovered.
        cave.ToggleTokenHandleVisibility(true);
        Assert.False(ShowsModel());

        cave.ToggleTokenHandleVisibility(false);

        Assert.True(ShowsModel());
        Assert.False(cave.discovered);
    }

    [Fact]
    public void A_token_that_is_removed_while_it_is_being_created_disappears()
    {
        // Spawned directly and destroyed without a frame in between, so the removal falls into the
        // creation.
        var poppies = World.tokens.SpawnToken<OpiumField>(Place, OpiumField.Template);
        Assert.NotNull(poppies);
        poppies.discovered = true;
        poppies.Destroy();

        // Sixty frames let any remaining creation step run, which must not bring the token back.
        Game.PlayFrames(60);

        Assert.False(poppies.Exists());
    }
}
