/*
 * Drives a real game with seeded random input, and checks the tools that such runs rely on: the
 * stuck check and the comparison of a game with its save. The last test replays one precise case
 * by hand, a unit that dies in mid-drag. The random runs take the same seed for the game and for
 * the input.
 */
namespace Tarsovin.Playing.Tests;

public class MonkeyTests
{
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void Ten_minutes_of_random_input_log_no_error_and_never_leave_the_player_stuck(int seed, bool touch)
    {
        using var game = TestGame.Boot(seed, touch);
        var run = new MonkeyRun(game.Driver, seed);

        // The exception is caught rather than left to end the test, so that the message can add
        // the actions that led to it.
        var fault = Record.Exception(run.Play);

        Assert.True(fault == null, $"{fault}\nThe last actions:\n{run.RecentActions}");
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void Random_input_on_the_screens_of_campaigns_and_challenges_causes_no_errors(int seed, bool touch)
    {
        using var game = TestGame.Boot(seed, touch);
        var run = new MonkeyRun(game.Driver, seed);

        var fault = Record.Exception(run.PlayCampaignsAndChallenges);

        Assert.True(fault == null, $"{fault}\nThe last actions:\n{run.RecentActions}");
    }

    [Theory]
    [InlineData("a pane over the menu")]
    [InlineData("a pane over the game")]
    [InlineData("a hold on the clock")]
    public void The_stuck_check_detects_when_there_is_no_way_to_the_menu(string fault)
    {
        // Only "a pane over the menu" stays in the menu; the other two cases start on a map.
        using var game = fault.EndsWith("menu") ? TestGame.Boot() : TestGame.Start(Launcher.FloodPlains);
        var stuckCheck = new StuckCheck(game.Driver);
        if (fault.EndsWith("menu"))
            new MenuPlayer(game.Host).OpenMenu();
        // This call must succeed. It shows that the way back is open before the fault is added, so
        // the exception below can only come from the fault.
        stuckCheck.ReturnToGameOrHome();

        if (fault.EndsWith("clock"))
            GlobalState.ForcedPause.Retain(fault);
        else
            MenuPopup.FindRoot()!.Add(Theme.Scrim().Set(pane => pane.Color = Color.Clear));

        Assert.Contains("stuck", Assert.Throws<TimeoutException>(stuckCheck.ReturnToGameOrHome).Message);
    }

    [Fact]
    public void A_token_that_has_just_been_created_is_no_difference_between_a_game_and_its_save()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        // No frame is played after the spawn, so the save meets the token while it is still new.
        game.World.tokens.SpawnToken<IntSoldier>(game.World.nexus!.boundZone, IntSoldier.Template);

        // TestGame fails on the errors that this logs.
        GameChecks.SaveAndReload(game.Driver, "");
    }

    [Fact]
    public void A_unit_that_dies_while_being_dragged_does_not_leave_the_game_paused()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var map = new MapPlayer(game.Driver);
        var zone = game.World.nexus!.boundZone.neighbours[0].zone;
        game.World.deployment.SpawnTrainee(1, Partisan.International, 1);
        // The trainee needs turns before it can be deployed, and the deployed unit needs more
        // before it stands on the map as a Soldier; the lookups that follow count on both.
        game.PlayTurns(3);
        game.World.deployment.TryDeploy(game.World.deployment.GetTraineeForDeployment()!, zone);
        game.PlayTurns(2);
        map.AwaitClearView();
        var soldier = game.World.tokens.GetToken<Soldier>()!;

        map.StartDrag(MapPlayer.OnScreen(soldier), MapPlayer.OnScreen(soldier) + new Vector2(20));
        // Proves that the drag has taken hold. Without this, the last assertion would also pass if
        // no drag had ever started.
        Assert.False(GlobalState.IsActiveAbility.Available());
        soldier.Destroy();
        game.PlayFrames(2);
        map.Drop();

        Assert.True(GlobalState.IsActiveAbility.Available());
    }
}
