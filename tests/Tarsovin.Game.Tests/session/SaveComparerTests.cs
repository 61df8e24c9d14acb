namespace Tarsovin.Game.Tests;

public class SaveComparerTests
{
    [Fact]
    public void A_load_is_equal_until_something_is_lost_and_then_the_chapter_is_named()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3);
        using var saved = new SaveContents(game.World);
        game.QuickSave();
        var world = game.Reload().World;
        Assert.Empty(SaveComparer.Differences(saved, new(world)));

        world.simulation.dollar_currency += 1;
        world.zones[2].mission_cooldown += 1;

        Assert.Collection(
            SaveComparer.Differences(saved, new(world)),
            line => Assert.Matches("'WorldSimulation'.*dollar_currency", line),
            line => Assert.Contains($"'zone-{world.zones[2].ident}'", line)
        );
    }

    [Fact]
    public void What_a_load_sets_off_on_its_way_is_not_taken_for_an_event_of_the_game()
    {
        using var game = TestGame.Start(
            Launcher.FloodPlains,
            configure: launch => launch.cheats.Add(Cheat.Airstrike.ordinal)
        );
        game.PlayTurns(1);
        Assert.True(game.World.gameEvents.triggers.Remove("aa_unlock_airstrike"));

        using var saved = new SaveContents(game.World);
        game.QuickSave();

        Assert.Empty(SaveComparer.Differences(saved, new(game.Reload().World)));
    }
}
