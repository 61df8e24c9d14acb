/*
 * Follows tokens through discovery, simulation, removal, saving and loading. Each test that needs
 * a world starts its own game and places the token under test. After a reload, tokens are fetched
 * again from game.World, because the references from before belong to the state that was replaced.
 */
namespace Tarsovin.Game.Tests;

public class TokenTests
{
    [Fact]
    public void A_discovered_poppy_field_stays_visible_and_is_counted_once_after_loading_twice()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var poppies = game.World.tokens.SpawnToken<OpiumField>(game.World.zones[0], OpiumField.Template);
        Assert.NotNull(poppies);
        game.PlayFrames(2);
        poppies.discovered = true;

        // Loading twice shows whether a counter is restored or added to: if each load counted the
        // field again, the number at the end would exceed 1.
        for (int load = 0; load < 2; load++)
        {
            game.QuickSave();
            game.Reload().PlayFrames(60);
        }

        var loaded = Assert.Single(game.World.tokens.GetTokens<OpiumField>());
        // Opacity is held in several places, and a token that is discovered but left transparent
        // in one of them would stay invisible.
        Assert.Equal((true, 1f, 1f), (loaded.discovered, loaded.sprite.Color.A, loaded.Need<TokenView>().Opacity));
        Assert.Equal(1, loaded.tokenHandle?.canvasGroup.Opacity);
        Assert.Equal(1, game.World.simulation.opium_num_fields_discovered);
    }

    [Theory]
    [InlineData(1.02f, true, 0.85f)]
    [InlineData(0, false, 0)]
    public void A_large_project_makes_peace_easier_if_it_is_finished(float health, bool isFinished, float easing)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        // The project is placed in a zone tagged for it and not in just any zone.
        var site = game.World.zones.First(zone => zone.tags.Contains("lip"));
        var project = game.Place<GenericLIP>(site, GenericLIP.Template);
        // The modifier need not start at zero, so only its change is compared, to four decimal
        // places.
        float before = game.Global.negotiation_modifier;
        (project.health, game.Home.simulation.convoy_route_expected_count) = (health, 1);

        // One step decides the outcome: health of 1.02 completes the project and adds 0.85, health
        // of 0 destroys it and adds nothing. The expected convoy count returns from 1 to 0 in both
        // cases.
        project.SimulateQ0(game.Global, game.World);

        Assert.Equal((isFinished, !isFinished), (project.complete, project.destroyed));
        Assert.Equal(easing, game.Global.negotiation_modifier - before, 4);
        Assert.Equal(0, game.Home.simulation.convoy_route_expected_count);
    }

    [Fact]
    public void The_bottom_bar_no_longer_shows_a_token_that_was_removed()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var fort = game.Place<Fort>(game.Home.ConnectedZones.First(), Fort.Template);
        game.World.gameView.SetHudSelected(fort);
        // Fetched while the fort still stands, since the note has to describe it after it is gone.
        var note = Assert.IsType<DeathNote>(fort.GetDeathNote());

        fort.Destroy();
        // The bar is checked after a turn has been played, which gives the view the chance to drop
        // its selection.
        game.PlayTurns(1);

        Assert.False(game.World.gameView.bottomBar.IsSelected(fort));
        Assert.Equal(("Decommissioned", "Fort is no longer available"), (note.title, note.description));
    }

    [Fact]
    public void A_ruined_dam_loads_with_its_flood()
    {
        using var game = TestGame.Start(Launcher.AzureDam, seed: 7).PlayTurns(1);
        // Only the health is set here; the turn played next turns it into the destruction and the
        // flood, and the save is made after that.
        Assert.Single(game.World.tokens.GetTokens<Dam>()).health = 0;
        game.PlayTurns(1).QuickSave();

        game.Reload().PlayFrames(2);

        // Both the dam and the water are checked, as a dam restored as destroyed could still leave
        // the rivers at their normal level.
        Assert.True(Assert.Single(game.World.tokens.GetTokens<Dam>()).destroyed);
        var waters = game.World.zones.SelectMany(zone => zone.water).ToList();
        Assert.NotEmpty(waters);
        Assert.All(waters, water => Assert.True(water.isFlooded));
    }

    /// <summary>
    /// The discount is negative, so it adds to the cost. At 0.21 there is none, at a sixteenth of
    /// that it is half of the full 35, and below zero it stops at -35.
    /// </summary>
    [Theory]
    [InlineData(0.21f, 0)]
    [InlineData(0.21f / 16, -17.5f)]
    [InlineData(-0.003f, -35)]
    public void A_decayed_project_costs_more_to_start(float health, float discount) =>
        Assert.Equal(discount, Infrastructure.StartDiscount(health), 3);

    [Theory]
    [InlineData("../../somewhere/else")]
    [InlineData("prefabs/DumbDot")]
    public void Loading_rejects_a_type_that_is_not_a_token(string template)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var save = new SaveContext(SerializationVersion.V39);
        // The chapter holds a count of one, then the template name, the position and the zone's
        // ident, in the order in which the loader takes them.
        save.Chapter("TokenSystem");
        save.Write(1);
        save.Write(template);
        save.Write(game.World.zones[0].position.ToVector3(0));
        save.Write(game.World.zones[0].ident);
        // Both messages are announced before loading: one for the template, one for the token that
        // could not be created from it.
        game.ExpectError("does not exist");
        game.ExpectError("Could not load token");

        // Wrapped in an action so that the exception is thrown inside Assert.Throws.
        Action load = () => new LoadContext(save).Serialize(game.World.tokens);
        Assert.Throws<InvalidDataException>(load);
    }
}
