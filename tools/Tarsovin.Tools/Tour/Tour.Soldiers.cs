/*
 * Drags trainees, soldiers and an airstrike onto the map and pictures the stages of these moves.
 * Soldiers first tries a drop that must deploy nobody, then deploys to a neighbour of Home, shows
 * a refusal, sends the soldier on, and ends with a jet, a drone and a close view. Begin starts the
 * game, NextTrainee finds someone ready to be dragged, and Deploy and CallAirstrike each carry one
 * drag from start to drop.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>All that is dragged onto the map.</summary>
    void Soldiers()
    {
        // The cheat goes into the launch data because CallAirstrike later uses the first ability
        // button.
        Begin(Launcher.FloodPlains, launch => launch.cheats.Add(Cheat.Airstrike.ordinal));
        World.deployment.SpawnTrainee(2, Partisan.International, 1);
        World.deployment.SpawnTrainee(1, Partisan.National, 40);
        game.PlayTurns(4);
        var (first, second) = (Home.neighbours[0].zone, Home.neighbours[1].zone);

        map.AwaitClearView();
        TakePicture("queue");
        // Dropping a trainee on the headquarters button must leave the map without a soldier.
        map.StartDrag(NextTrainee(), Hud.bottomBar.hqButton.ScreenRect.Center);
        map.Drop();
        Expect(World.tokens.GetToken<Soldier>() == null);
        Deploy(first);
        var soldier = World.tokens.GetToken<Soldier>() ?? throw new InvalidOperationException("Nobody was deployed.");

        map.AwaitClearView();
        // The second trainee is held over the zone that the first was just sent to, which gives
        // the picture of a refusal, and is then carried on to Home and dropped there.
        map.StartDrag(NextTrainee(), map.OnScreen(first));
        player.Settle();
        TakePicture("refused zone");
        map.DragOn(map.OnScreen(Home));
        map.Drop();

        game.PlayTurns(2);
        map.AwaitClearView();
        map.StartDrag(MapPlayer.OnScreen(soldier), map.OnScreen(second));
        player.Settle();
        TakePicture("ordering");
        map.Drop();
        // The soldier belongs to the new zone as soon as the order is given, while has_arrived
        // turns true later. That gap is what the marching picture shows.
        Expect(soldier.zone == second);
        player.Settle();
        TakePicture("marching");
        game.PlayUntil("the soldier to arrive", () => soldier.has_arrived);
        game.PlayTurns(2);
        map.AwaitClearView();
        TakePicture("gathering intel");
        CallAirstrike(World.zones.First(zone => Home.StepsTo(zone) == 2));

        World.abilities.Unlock(TechVariables.AbilityType.Drone, SubAbilityType.passive);
        World.simulation.drone_passive = true;
        game.PlayUntil("a drone to take off by itself", () => World.vehicles.vehicles.OfType<Drone>().Any(), 300);
        game.PlayTurns(3);
        map.AwaitClearView();
        TakePicture("drone");

        // The fingers spread from 5% to 80% of the display height, so 50 to 800 on a display 1000
        // high. A mouse scrolls at the same point instead.
        var besideHome = map.OnScreen(Home.position + new Vector2(0, 120));
        if (FrontEnd.IsTouch)
            host.Pinch(besideHome, 0.05f * Display.Height, 0.8f * Display.Height);
        else
        {
            host.MovePointer(besideHome);
            host.Scroll(12);
        }
        player.Settle();
        map.AwaitClearView();
        TakePicture("close up");
    }

    /// <summary>
    /// The configure action runs before the game starts, so that cheats or a challenge are in the
    /// launch data by then. On return the headquarters is placed.
    /// </summary>
    void Begin(Launcher level, Action<LaunchData>? configure = null)
    {
        var launch = new LaunchData(level);
        configure?.Invoke(launch);
        game.Start(launch);
        game.PlaceHeadquarters();
    }

    /// <summary>
    /// Throws if nobody has finished training, so enough turns must have been played first.
    /// </summary>
    Vector2 NextTrainee() => MapPlayer.CentreOf(World.deployment.trainees.First(it => !it.isTraining).chip.Node);

    void Deploy(ZoneController zone)
    {
        map.AwaitClearView();
        map.StartDrag(NextTrainee(), map.OnScreen(zone));
        player.Settle();
        TakePicture("deploying");
        map.Drop();
    }

    void CallAirstrike(ZoneController target)
    {
        var button = World.abilities.buttons[0];
        game.PlayUntil("the jet to be ready", () => button.isVisuallyEnabled);
        map.AwaitClearView();
        map.StartDrag(MapPlayer.CentreOf(button.Node), map.OnScreen(target));
        player.Settle();
        TakePicture("aiming an airstrike");
        map.Drop();
        game.PlayUntil("the jet", () => World.vehicles.vehicles.OfType<FighterJet>().Any(), 5);
        // The jet is looked up after the wait has seen one, so First finds it. The picture waits
        // until it is within 80 units of the target.
        var jet = World.vehicles.vehicles.OfType<FighterJet>().First();
        game.PlayUntil(
            "the jet to arrive",
            () => Vector2.Distance(jet.Node.WorldPosition.XY(), target.position) < 80,
            10
        );
        host.Step(4);
        TakePicture("airstrike");
    }
}
