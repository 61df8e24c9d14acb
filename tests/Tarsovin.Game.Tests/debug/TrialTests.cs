/*
 * Runs the developers' trials inside a booted game and measures what they leave behind: the area
 * of a cut mesh, the shape of a dice graph, the sounds played, a record written to disk and the
 * place where a walker stops. The first test reaches the trials through the menu, while the others
 * create or call them directly.
 */
namespace Tarsovin.Game.Tests;

public class TrialTests
{
    [Fact]
    public void The_trials_of_the_developers_menu_work()
    {
        using var game = TestGame.Boot();
        var player = new MenuPlayer(game.Host).OpenMenu();
        player.Menu.GoForward(player.Menu.debug);
        player.Settle().Click("Trials");
        var trials = Assert.Single(Scenes.FindAll<Trials>());

        // The sheet is 2 × 2 units, and the square 1 × 1.
        Assert.Equal(3, AreaLeft(), 0.001);
        player.Click("Keep only the square");
        Assert.Equal(1, AreaLeft(), 0.001);

        var buckets = Assert.Single(trials.dice.graph.lines).points;
        Assert.Equal(100, buckets.Count);
        // The highest of the 100 buckets must lie near the middle, as expected of summed dice,
        // with room for chance.
        Assert.InRange(buckets.IndexOf(buckets.MaxBy(bucket => bucket.Y)), 40, 60);

        player.Click("Play sounds through handles", "Play fifteen sounds at once", "Repeat a sound");
        Assert.Contains(SoundController.sharedInstance.pool, source => source.Clip?.Name == "audio/laughter");
        player.Click("Cache the sounds and start a game");
        Assert.True(game.Host.StepUntil(() => Scenes.IsLoaded(FrontEnd.HudScene)));
        // The sounds must outlive the change of scene that removes the trials themselves.
        Assert.True(trials.sounds.Exists() && !trials.Exists());

        // Half the length of the cross product of two edges is the area of a triangle. A unit
        // square made of two triangles gives 0.5 + 0.5 = 1, and a missing mesh counts as 0.
        float AreaLeft() =>
            (trials.cutter.sub?.triangles ?? []).Sum(face =>
                Vector3
                    .Cross(
                        face.vertices[1].position - face.vertices[0].position,
                        face.vertices[2].position - face.vertices[0].position
                    )
                    .Length() / 2
            );
    }

    [Fact]
    public void The_test_record_is_loaded_unchanged_from_both_file_formats()
    {
        using var game = TestGame.Boot();
        var trial = new WritingTests { passes = 2 };
        // The spread makes a copy, so later changes to the trial's own array cannot alter the
        // expected values.
        int[] written = [.. trial.dataToWrite.data];

        Scenes.Add(trial);
        game.PlayFrames(2);

        Assert.Equal(written, trial.dataToWrite.data);
        // The binary file holds 30,000 integers of 4 bytes and nothing else, so 120,000 bytes.
        Assert.Equal(4 * 30_000, new FileInfo(Path.Combine(Application.DataFolder, trial.binFile)).Length);
        Assert.True(UnitTestCheck.IsUnitTest);
    }

    [Fact]
    public void A_walking_figure_with_a_destination_in_the_next_zone_stops_at_the_border()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var zone = game.World.zones[0];
        game.World.SetZoneSelected(zone);

        Trials.SendWalker(game.World);
        var walker = Assert.Single(Scenes.FindAll<RebelDot3D>());
        game.PlayFrames(600);
        var stop = walker.Node.WorldPosition.XY();
        // Another 30 frames show that the walker has really stopped, and was not just passing this
        // point.
        game.PlayFrames(30);

        Assert.Equal(stop, walker.Node.WorldPosition.XY());
        // Being more than 10 away from both ends rules out a walker that never left and one that
        // arrived.
        Assert.True(Vector2.Distance(stop, zone.position) > 10 && Vector2.Distance(stop, walker.goal) > 10);
    }
}
