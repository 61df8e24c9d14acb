/*
 * Checks what the player sees of a token at the closest zoom, in a seeded game that is one turn
 * old. The tests send the camera to the token with a waypoint, let the view settle, and then read
 * the live state or opacity of the token's scene nodes.
 */
namespace Tarsovin.Game.Tests;

public class CloseUpTests
{
    [Fact]
    public void At_close_range_a_model_replaces_its_badge()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var headquarters = game.World.tokens.GetTokens<Headquarter>().Single();
        var modelStand = headquarters.Node.Find("Stand/ModelStand");

        foreach (bool isClose in (bool[])[true, false])
        {
            game.World.gameCamera.Animate(new GameCamera.Waypoint(headquarters.position, isClose ? 0 : 1, speed: 20));
            game.PlayFrames(10);
            // A missing stand or token handle reads as null, which equals neither true nor false,
            // so it fails the comparison.
            Assert.Equal((isClose, !isClose), (modelStand?.IsLive, headquarters.tokenHandle?.Node.IsLive));
        }
    }

    [Fact]
    public void At_close_range_the_marker_of_a_hidden_camp_stays_after_the_pointer_or_a_tank_has_passed_over_it()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var camp = game.Place<RebelBase>(game.Home.ConnectedZones.First(), RebelBase.Template);
        game.World.gameCamera.Animate(new GameCamera.Waypoint(camp.position, zoom: 0, speed: 20));
        new MapPlayer(game.WithClockStopped().Driver).AwaitClearView();
        camp.SetUndiscoveredOpacity(1);
        var marker = MapPlayer.OnScreen(camp);

        // The pointer first rests on the marker and then moves 300 units aside, so both the hover
        // and its end are covered.
        foreach (var step in (Vector2[])[marker, marker + new Vector2(300, 0)])
        {
            game.Host.MovePointer(step);
            game.PlayFrames(60);
            Assert.Equal((false, 1f), (camp.discovered, camp.tokenHandle?.canvasGroup.Opacity));
        }
        foreach (bool dragging in (bool[])[true, false])
        {
            game.World.tokens.OnAttachmentDrag(dragging);
            game.PlayFrames(60);
            Assert.Equal(1f, camp.tokenHandle?.canvasGroup.Opacity);
        }
    }
}
