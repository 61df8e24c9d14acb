namespace vantor.game;

/// <summary>Keeps the zones' seals and the insurgents in sight: clear of the tokens and of one another.</summary>
sealed class Elbowroom(WorldController world) : Component
{
    /// <summary>All that lies within a radius of a line, or of a point.</summary>
    readonly record struct Obstacle(Vector2 From, Vector2 To, float Radius)
    {
        public Obstacle(Footprint circle)
            : this(circle.Spot, circle.Spot, circle.Radius) { }

        public Footprint Facing(Vector2 point) =>
            new(From == To ? From : Utils.SegmentNearestPoint(point, From, To), Radius);
    }

    // Things on the map move slowly.
    const int FramesBetweenLooks = 8;

    // Stepping from under one thing may lead under another.
    const int Tries = 4;

    // In map units, from afar. These keep their size on the screen, and so cover less of the map up close.
    const float SupportLineRadius = 11;
    const float NewsRadius = 24;

    readonly List<Obstacle> obstacles = [];

    /// <summary>The gap between a place and the nearest thing; negative where they overlap.</summary>
    public float RoomAt(Footprint place)
    {
        float room = float.PositiveInfinity;
        foreach (var obstacle in obstacles)
        {
            var other = obstacle.Facing(place.Spot);
            room = MathF.Min(room, Vector2.Distance(place.Spot, other.Spot) - place.Radius - other.Radius);
        }
        return room;
    }

    protected override void LateFrame()
    {
        if (Time.FrameCount % FramesBetweenLooks != 0 || !world.IsBuilt)
            return;

        float forZoom = Maths.Lerp(0.35f, 1, world.gameCamera.GetZoom());
        obstacles.Clear();
        foreach (var token in world.tokens)
            Note(token);
        foreach (var bundle in world.arrows.arrows)
            if (bundle.arrow is SupportArrow3d { handle: var line })
                obstacles.Add(new(line.worldposition.XY(), line.targetWorldPosition.XY(), forZoom * SupportLineRadius));
        foreach (var zone in world.zones)
            if (zone.Get<ZoneStanding>()?.PlaceSeal(this) is { } seal)
                obstacles.Add(new(seal));

        // News soon fades, so it is not worth moving a seal for.
        foreach (var news in world.notifications.notifications)
        {
            var start = news.spawnPosition.XY();
            obstacles.Add(new(start, start + new Vector2(0, Notifications.Rise), forZoom * NewsRadius));
        }

        var dots = world.dotsystem.Node.Children;
        for (int i = 0; i < dots.Count; i++)
            if (dots[i].Get<DotMarker>() is { } marker)
                Place(marker);
    }

    // A soldier has its status on its shoulder and, in a fight, a bar at its feet.
    void Note(Token token)
    {
        if (token.isMoving || token.Get<TokenView>()?.Footprint is not var (spot, radius))
            return;
        obstacles.Add(new(spot, spot, radius));
        if (token is not Soldier)
            return;
        obstacles.Add(new(new(spot + new Vector2(0.68f * radius), 0.42f * radius)));
        if (token.zone is { simulation.fight_active: true })
            obstacles.Add(
                new(spot + radius * new Vector2(-0.8f, -1.3f), spot + radius * new Vector2(0.8f, -1.3f), 0.25f * radius)
            );
    }

    void Place(DotMarker marker)
    {
        var place = marker.Footprint;
        if (RoomAt(place) < 0)
            place = NearestOpening(place);
        marker.StepTo(place.Spot);

        // One that is hidden must not give itself away by the room that others leave for it.
        if (marker.IsSeen)
            obstacles.Add(new(place));
    }

    Footprint NearestOpening(Footprint covered)
    {
        var place = covered;
        for (int attempt = 0; attempt < Tries && RoomAt(place) < -1; attempt++)
            foreach (var obstacle in obstacles)
                place = place.ClearOf(obstacle.Facing(place.Spot));

        // One that is wedged between two things looks about it, in a widening spiral.
        for (int step = 1; step <= 40 && RoomAt(place) < -1; step++)
            place = covered with { Spot = covered.Spot + new Vector2(14 * MathF.Sqrt(step), 0).Rotated(137.5f * step) };
        return RoomAt(place) < -1 ? covered : place;
    }
}
