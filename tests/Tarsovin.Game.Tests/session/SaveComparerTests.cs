/*
 * Takes the contents of a world before it is saved, loads that save and lets SaveComparer list the
 * chapters in which the two differ. One test changes the loaded world to see differences reported,
 * the other expects none.
 */
namespace Tarsovin.Game.Tests;

public class SaveComparerTests
{
    [Fact]
    public void Comparing_a_loaded_game_names_each_chapter_that_differs()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3);
        using var saved = new SaveContents(game.World);
        game.QuickSave();
        var world = game.Reload().World;
        Assert.Empty(SaveComparer.Differences(saved, new(world)));

        world.simulation.dollar_currency += 1;
        world.zones[2].mission_cooldown += 1;

        // Assert.Collection demands exactly two lines in this order, the world simulation before
        // the zone.
        Assert.Collection(
            SaveComparer.Differences(saved, new(world)),
            line => Assert.Matches("'WorldSimulation'.*dollar_currency", line),
            line => Assert.Contains($"'zone-{world.zones[2].ident}'", line)
        );
    }

    [Fact]
    public void Comparing_a_loaded_game_ignores_events_that_loading_itself_triggers()
    {
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: launch => launch.cheats.Add(Cheat.Airstrike.ordinal)
        );
        game.PlayTurns(1);
        // The trigger must be present to be removed, so the save is sure to lack it.
        Assert.True(game.World.gameEvents.triggers.Remove("aa_unlock_airstrike"));

        using var saved = new SaveContents(game.World);
        game.QuickSave();

        Assert.Empty(SaveComparer.Differences(saved, new(game.Reload().World)));
    }
}
