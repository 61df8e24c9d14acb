namespace Tarsovin.Game.Tests;

/// <summary>An event's card comes at any moment, and must not come between the player and the map.</summary>
public class CardTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_unit_goes_where_it_is_dragged_whatever_card_is_up(bool touch)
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

        // It arrives in the middle of the drag.
        map.Carry(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        popup.Show("Meanwhile", "Body", "news", there);
        game.PlayFrames(60);
        map.CarryOn(map.OnScreen(there) + Vector2.One);
        map.Drop();
        Assert.Same(there, soldier.zone);
        game.PlayFrames(60);
        Assert.True(popup.IsOpen());

        // It has just arrived over the unit.
        popup.Close();
        game.PlayFrames(60);
        popup.Show("Meanwhile", "Body", "news");
        game.PlayFrames(10);
        map.Carry(MapPlayer.OnScreen(soldier), map.OnScreen(game.Home));
        map.Drop();
        Assert.Same(game.Home, soldier.zone);

        // Several moves in a row come before it.
        game.PlayFrames(80);
        map.Carry(MapPlayer.OnScreen(soldier), map.OnScreen(there));
        map.Drop();
        Assert.Same(there, soldier.zone);
        game.PlayFrames(180);
        Assert.Equal((true, 1), (popup.popup.BlocksPointer, popup.popup.Opacity));
    }

    [Fact]
    public void The_pause_key_holds_good_after_the_card_that_it_was_pressed_under()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        game.DismissPopups();
        game.World.gameView.eventPopup.Show("Meanwhile", "Body", "news");
        game.PlayFrames(60);

        game.Host.Tap(Key.Space);
        game.PlayFrames(2);
        Assert.True(MenuPlayer.Sees("The clock stays stopped"));
        game.Host.Tap(Key.Return);
        int turn = game.Turn;
        game.PlayFrames(200);

        Assert.False(game.World.gameView.eventPopup.IsOpen());
        Assert.Equal(turn, game.Turn);
    }

    [Fact]
    public void No_card_comes_between_the_last_zone_and_the_victory()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3);
        game.DismissPopups();
        game.Global.stability_target = 0;
        game.PlayUntil(() => game.World.playerScoreCard is { gameWin: true });

        game.World.gameEvents.ShowDialog("Meanwhile", "Body", "news");

        Assert.True(game.World.gameView.CanShowDialog());
    }
}
