namespace Tarsovin.Game.Tests;

/// <summary>An event's card comes at any moment, and must not come between the player and the map.</summary>
public class CardTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_card_waits_for_the_unit_in_hand_and_the_next_unit_waits_for_the_card(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch);
        var (map, popup) = (new MapPlayer(game.Driver, byFinger: touch), game.World.gameView.eventPopup);
        game.World.deployment.SpawnTrainee(1, Partisan.International, 1);
        game.PlayTurns(3);
        var soldier = Assert.IsType<IntSoldier>(
            game.World.deployment.TryDeploy(game.World.deployment.trainees[0], game.Home)
        );
        game.PlayTurns(2).PlayUntil(() => soldier.has_arrived);
        map.AwaitClearView();
        var there = game.Home.neighbours.First(it => it.zone.CanSoldierMoveHere(soldier.party, [], game.Home)).zone;

        map.Carry(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        Assert.False(popup.Show("Meanwhile", "Body", "news", there));
        game.PlayFrames(60);
        Assert.Null(popup.currentBundle);
        map.CarryOn(map.OnScreen(there) + Vector2.One);
        map.Drop();
        Assert.Same(there, soldier.zone);
        game.PlayFrames(60);
        Assert.True(popup.IsOpen());

        map.Carry(MapPlayer.OnScreen(soldier), map.OnScreen(game.Home));
        map.Drop();
        Assert.Same(there, soldier.zone);
        Assert.True(touch || popup.popup.Scale.X > 1);
        popup.Close();
        game.PlayFrames(60);
        map.Carry(MapPlayer.OnScreen(soldier), map.OnScreen(game.Home));
        map.Drop();
        Assert.Same(game.Home, soldier.zone);

        // A hand may be quicker than the next card, which waits for it.
        popup.Show("Meanwhile", "Body", "news", there);
        popup.Show("Later", "Body", "news");
        game.PlayFrames(60);
        popup.Close();
        game.PlayFrames(2);
        map.Carry(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        game.PlayFrames(60);
        Assert.Null(popup.currentBundle);
        map.Drop();
        Assert.Same(game.Home, soldier.zone);
        game.PlayFrames(60);
        Assert.Equal("Later", popup.currentBundle?.title);
    }

    [Fact]
    public void A_pause_that_was_chosen_under_a_card_holds_good_after_it()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        game.DismissPopups();
        game.World.gameView.eventPopup.Show("Meanwhile", "Body", "news");
        game.PlayFrames(60);

        game.World.gameView.clock.OnPause();
        game.PlayFrames(2);
        Assert.True(MenuPlayer.Sees("The clock stays stopped"));
        game.Host.Tap(Key.Return);
        int turn = game.Turn;
        game.PlayFrames(200);

        Assert.False(game.World.gameView.eventPopup.IsOpen());
        Assert.Equal(turn, game.Turn);
    }
}
