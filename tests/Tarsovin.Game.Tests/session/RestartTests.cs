/*
 * Changes static state in several classes, restarts the game in the same process and checks that
 * this state is back at its defaults, while the tutorial progress saved with the settings is still
 * there.
 */
namespace Tarsovin.Game.Tests;

public class RestartTests
{
    [Fact]
    public void Only_saved_state_remains_for_the_next_start_in_the_same_process()
    {
        using var game = TestGame.Boot();
        ChallengeManager.serverDateTime = new(2030, 1, 2, 0, 0, 0, DateTimeKind.Utc);
        AndroidSync.displayPopups = false;
        ScenarioLaunchHandler2d.hasProcessedStartupUrl = true;
        Session.recent_unviewed_staff.Add(Staff.TownPlanner);
        App.EnqueueExitData(new(new LaunchData(Launcher.Khost)));
        Tutorial.CompleteMode(Tutorial.Mode.Civilian);
        App.sharedSettings.Save();

        game.Restart();

        Assert.Null(ChallengeManager.serverDateTime);
        Assert.True(AndroidSync.displayPopups);
        Assert.False(ScenarioLaunchHandler2d.hasProcessedStartupUrl);
        Assert.Empty(Session.recent_unviewed_staff);
        Assert.Empty(ExitData.setup);
        // Tutorial no longer reports the mode as completed, although the saved list in the
        // settings still has its one entry.
        Assert.False(Tutorial.HasCompletedMode(Tutorial.Mode.Civilian));
        Assert.Equal(1, App.sharedSettings.progress.completedTutorialModes.NumItems);
    }
}
