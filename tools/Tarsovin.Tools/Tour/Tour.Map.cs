/*
 * Stages wars and landscapes on the map by writing into the simulation and spawning tokens,
 * vehicles and crowds, then lets the game run until the result can be seen. Front is one
 * continuous story: March brings insurgents to the battlefield, Fight needs them there, and Strike
 * and Watch return to the zone they came from. Land shows developed, divided and flooded ground in
 * two separate games. Nearly all pictures go through TakePicturesFarAndNear, which hands back a
 * running clock and the far view.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    /// <summary>All that the map shows of a war, staged, from afar and from close by.</summary>
    void Front()
    {
        Begin(Launcher.FloodPlains, launch => launch.difficulty = Difficulty.Casual);
        game.PlayTurns(2);
        GatherIntel();

        // The battlefield is the neighbour of Home with the most connections, which gives Fight
        // room to post soldiers around it. The lair is the battlefield's neighbour farthest from
        // Home, so the insurgents have a single border to cross.
        var battlefield = Home.ConnectedZones.MaxBy(zone => zone.ConnectedZones.Count()) ?? Home;
        var lair = battlefield.ConnectedZones.OrderBy(Home.StepsTo).Last();
        March(lair, battlefield);
        Fight(battlefield);
        Strike(lair);
        Watch(lair);
        Sites();
    }

    /// <summary>What peace and ruin do to the land, on a mirrored map and on the dam's.</summary>
    void Land()
    {
        Begin(Launcher.Khost, launch => launch.challenge = new Challenge(1, 1, isCompleted: false) { flipMap = true });
        Reveal(World.zones);
        TakePicturesFarAndNear("undeveloped", Home.position);
        Prosper();
        TakePicturesFarAndNear("developed", Home.position);
        DrawTerritories();

        Begin(Launcher.AzureDam);
        Reveal(World.zones);
        var dam = FindShown<Dam>();
        TakePicturesFarAndNear("dam", dam.position);
        // Starts the fall and then waits for the dam's own flag, as the flood follows from the
        // game's reaction. The 60 frames after it let the water be seen before the picture.
        dam.health = 0;
        game.PlayUntil("the dam to fall", () => dam.destroyed);
        PlayFrames(60);
        TakePicturesFarAndNear(
            "flood",
            World.zones.SelectMany(zone => zone.water).First(water => water.floodland).polygon.ComputeCentroid()
        );
    }

    void GatherIntel()
    {
        map.AwaitClearView();
        TakePicture("without intel");
        // ToList fixes the set before any intel is given. Left lazy, the query would drop each
        // zone as it lost its grey, and the wait below would no longer check the zones chosen
        // here.
        var unknown = World.zones.Where(zone => zone.grayScale && Home.StepsTo(zone) <= 2).ToList();
        unknown.ForEach(zone => zone.simulation.intel = 10);
        game.PlayUntil("the intel", () => unknown.TrueForAll(zone => !zone.grayScale));
        host.Step(40);
        TakePicture("intel arriving");
        Reveal(World.zones.Where(zone => Home.StepsTo(zone) <= 3));
    }

    /// <summary>
    /// Setting intel is not enough by itself: turns have to pass for the simulation to carry it to
    /// the map.
    /// </summary>
    void Reveal(IEnumerable<ZoneController> zones)
    {
        foreach (var zone in zones)
            zone.simulation.intel = 10;
        game.PlayTurns(3);
        map.AwaitClearView();
    }

    void March(ZoneController from, ZoneController to)
    {
        from.SpawnAt(ZonePositions.Type.RebelBase, RebelBase.Template)?.discovered = true;
        // Puts 26 insurgents in the zone before 12 are sent off, and plays two turns in between.
        World.dotsystem.Add(from, 26, DotSystem.rebel_pop);
        game.PlayTurns(2);
        map.AwaitClearView();
        var journey = World.dotsystem.Advance(from, to, 12, DotSystem.rebel_pop);
        // The position is computed afresh at every check, so the picture is taken once the group
        // is over the border but has not yet arrived. The second wait matters to Fight, which
        // needs insurgents in the zone.
        game.PlayUntil("the crossing", () => to.Contains(journey.ComputePosition()));
        TakePicturesFarAndNear("insurgents marching", journey.ComputePosition());
        game.PlayUntil("the insurgents to arrive", () => to.simulation.rebel_rebel > 0);
    }

    void Fight(ZoneController battlefield)
    {
        // The international soldiers fight, and the national ones stand next to them in a zone
        // free of insurgents, other than Home. First throws if no neighbour fits, so another map
        // or battlefield may break this.
        Station(Partisan.International, battlefield);
        Station(
            Partisan.National,
            battlefield.ConnectedZones.First(zone => zone != Home && !zone.simulation.rebels_present)
        );
        Station(Partisan.Expert, Home.ConnectedZones.First(zone => zone != battlefield));
        Home.SpawnRandomHammer();
        game.PlayUntil("a fight", () => battlefield.simulation.fight_active && battlefield.NumberSupportees() > 0);
        game.PlayTurns(1);
        map.AwaitClearView();
        TakePicturesFarAndNear("fight with support", battlefield.position);

        // Holds a soldier over Home without letting go, as the refused zones show only during a
        // drag. It is then dropped on the zone it came from, so that nothing is redeployed.
        map.StartDrag(MapPlayer.OnScreen(battlefield.tokens.GetTokens<Soldier>().First()), map.OnScreen(Home));
        player.Settle();
        TakePicture("refused zones");
        map.DragOn(map.OnScreen(battlefield));
        map.Drop();
    }

    /// <summary>
    /// Trains a single soldier, waits until one can be deployed, and sends that one. Calls must
    /// follow one another, because the wait accepts whichever trainee is ready. The deployment
    /// happens inside the Expect, so removing the check would remove the move too.
    /// </summary>
    void Station(Partisan party, ZoneController zone)
    {
        World.deployment.SpawnTrainee(1, party, 1);
        game.PlayUntil("the training", () => World.deployment.GetTraineeForDeployment() != null);
        var trainee = World.deployment.GetTraineeForDeployment();
        Expect(trainee != null && World.deployment.TryDeploy(trainee, zone) != null);
    }

    void Strike(ZoneController target)
    {
        map.AwaitClearView();
        var jet =
            World.vehicles.Spawn<FighterJet>(FighterJet.Template) ?? throw new InvalidOperationException("No jet.");
        jet.Dispatch(target, World);
        game.PlayUntil("the jet", () => Vector2.Distance(jet.Node.Position.XY(), target.position) < 260);
        TakePicturesFarAndNear("jet", jet.Node.Position.XY());
        // The jet turns homeward once it has struck, so the bombing effect exists by now. Last
        // picks the final one in the list, and its position is kept because the later smoke
        // picture needs it too.
        game.PlayUntil("the strike", () => jet.state == FighterJet.JetStates.homeward);
        var hit = World.effects.GetRoot("Middle").Children.Last(effect => effect.Name == "ZoneBombing").Position.XY();
        PlayFrames(20);
        TakePicturesFarAndNear("airstrike", hit);
        PlayFrames(200);
        TakePicturesFarAndNear("smoke", hit);
    }

    void Watch(ZoneController zone)
    {
        map.AwaitClearView();
        World.vehicles.Spawn<Drone>(Drone.Template)?.Dispatch(zone, World);
        PlayFrames(240);
        zone.zonerenderer.ShowScanner();
        PlayFrames(80);
        TakePicturesFarAndNear("scanner", zone.position);
    }

    void Sites()
    {
        var zone = Home.ConnectedZones.Last();
        (ZonePositions.Type point, string token)[] sites =
        [
            (ZonePositions.Type.Fort, "Fort"),
            (ZonePositions.Type.Cave, "CaveToken"),
            (ZonePositions.Type.OpiumField, "OpiumField"),
        ];
        // Each token comes from a path such as prefabs/tokens/CaveToken. Spawning can yield null,
        // which the loop below passes over.
        var tokens = Array.ConvertAll(sites, site => zone.SpawnAt(site.point, $"prefabs/tokens/{site.token}"));
        // A cave hides itself as it starts.
        PlayFrames(2);
        foreach (var token in tokens)
            token?.discovered = true;
        PlayFrames(60);
        TakePicturesFarAndNear("sites", zone.position);
    }

    // All within one turn, because the next one computes the zones' state again.
    void Prosper()
    {
        game.PlayTurns(1);
        PlayFrames(2);
        foreach (var zone in World.zones)
        {
            var local = zone.simulation;
            local.population_support_percentage = 1;
            local.security_level_perc = 1;
            local.road_assessment = 1;
            zone.overlays.ApplyAllLevels();
        }
        PlayFrames(55);
    }

    void DrawTerritories()
    {
        // Government gets Home and its direct neighbours, the insurgents the farthest zone and its
        // own: a distance of 0 or 1 in both cases.
        var farthest = World.zones.OrderBy(Home.StepsTo).Last();
        foreach (var zone in World.zones.Where(zone => Home.StepsTo(zone) <= 1))
            World.group[ZoneGroup.Government]?.Add(zone);
        foreach (var zone in World.zones.Where(zone => farthest.StepsTo(zone) <= 1))
            World.group[ZoneGroup.Insurgent]?.Add(zone);
        TakePicturesFarAndNear("territories", farthest.position);
    }

    /// <summary>
    /// Counts down once per check: with 2 the checks see 2, 1 and 0, and the third one ends the
    /// wait. A negative number would not end in any useful time.
    /// </summary>
    void PlayFrames(int frames) => game.PlayUntil("some frames", () => frames-- == 0);

    /// <summary>
    /// Two pictures of one moment: the clock stands still while pop-ups are cleared and the camera flies.
    /// </summary>
    void TakePicturesFarAndNear(string name, Vector2 point)
    {
        Hud.clock.OnPause();
        if (!FrontEnd.IsTouch)
            host.MovePointer(new Vector2(0.1f, 0.85f) * Display.Size);
        map.AwaitClearView();
        TakePicture(name);
        // Zoom 0 is the near view and 1 the far one. The second flight returns to the middle, so
        // that the next far picture starts from the same view.
        Fly(point, zoom: 0);
        TakePicture($"{name} close");
        Fly(Vector2.Zero, zoom: 1);
        Hud.clock.OnPlay();
    }

    void Fly(Vector2 point, float zoom)
    {
        World.gameCamera.Animate(new GameCamera.Waypoint(point, zoom, speed: 20));
        // The steps must outlast the flight, or the picture would catch the camera on its way.
        // Change them together with the speed above.
        host.Step(36);
    }
}
