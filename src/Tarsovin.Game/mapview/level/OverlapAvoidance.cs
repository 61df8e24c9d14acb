namespace vantor.game;

/// <summary>
/// Moves the insurgents and the zones' seals (see <see cref="ZoneMarks"/>) away from each other, from the tokens and
/// from other marks on the map.
/// </summary>
sealed class OverlapAvoidance(WorldController world) : Component
{
    /// <summary>The area within a radius of a line or a point.</summary>
    readonly record struct Obstacle(Vector2 From, Vector2 To, float Radius)
    {
        public Obstacle(CoveredCircle circle)
            : this(circle.Spot, circle.Spot, circle.Radius) { }

        /// <summary>The circle of the obstacle that is nearest to a point.</summary>
        public CoveredCircle NearestTo(Vector2 point) =>
            new(From == To ? From : Utils.SegmentNearestPoint(point, From, To), Radius);
    }

    // Things on the map move slowly, so this does not run every frame.
    const int FramesBetweenUpdates = 8;

    // Moving away from one obstacle may lead to another.
    const int MaxTries = 4;

    // In map units. A place with a smaller overlap counts as free.
    const float AcceptedOverlap = 1;

    // In map units, when zoomed out. These have a fixed size on the screen, so they cover less of the map up close.
    const float SupportLineRadius = 11;
    const float NewsRadius = 24;
    const float BorderArrowRadius = 20;

    readonly List<Obstacle> obstacles = [];

    /// <summary>The gap between a place and the nearest obstacle; negative if they overlap.</summary>
    public float GapAt(CoveredCircle place)
    {
        float gap = float.PositiveInfinity;
        foreach (var obstacle in obstacles)
        {
            var other = obstacle.NearestTo(place.Spot);
            gap = MathF.Min(gap, Vector2.Distance(place.Spot, other.Spot) - place.Radius - other.Radius);
        }
        return gap;
    }

    protected override void LateFrame()
    {
        if (Time.FrameCount % FramesBetweenUpdates != 0 || !world.IsBuilt)
            return;

        float zoomFactor = Maths.Lerp(0.35f, 1, world.gameCamera.GetZoom());
        obstacles.Clear();
        foreach (var token in world.tokens)
            AddObstacles(token);
        foreach (var bundle in world.arrows.arrows)
            if (bundle.arrow is SupportArrow3d { handle: var line })
                obstacles.Add(
                    new(line.worldposition.XY(), line.targetWorldPosition.XY(), zoomFactor * SupportLineRadius)
                );
        foreach (var zone in world.zones)
            if (zone.Get<ZoneMarks>()?.PlaceSeal(this) is { } seal)
                obstacles.Add(new(seal));

        // Added after the seals, because messages and arrows soon fade and are not worth moving a seal for.
        foreach (var token in world.tokens)
            if (token is ArrowToken)
                obstacles.Add(new(new CoveredCircle(token.Node.WorldPosition.XY(), zoomFactor * BorderArrowRadius)));
        foreach (var news in world.notifications.notifications)
        {
            var start = news.spawnPosition.XY();
            obstacles.Add(new(start, start + new Vector2(0, Notifications.Rise), zoomFactor * NewsRadius));
        }

        var dots = world.dotsystem.Node.Children;
        for (int i = 0; i < dots.Count; i++)
            if (dots[i].Get<DotMarker>() is { } marker)
                Place(marker);
    }

    // A soldier also has a status chip at its upper right and, in a fight, a bar below.
    void AddObstacles(Token token)
    {
        if (token.isMoving || token.Get<TokenView>()?.CoveredCircle is not var (spot, radius))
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
        var place = marker.CoveredCircle;
        if (GapAt(place) < 0)
            place = NearestFreePlace(place);
        marker.MoveTo(place.Spot);

        // Hidden insurgents do not count, or the gaps that others leave for them would give them away.
        if (marker.IsSeen)
            obstacles.Add(new(place));
    }

    CoveredCircle NearestFreePlace(CoveredCircle covered)
    {
        var place = covered;
        for (int attempt = 0; attempt < MaxTries && GapAt(place) < -AcceptedOverlap; attempt++)
            foreach (var obstacle in obstacles)
                place = place.ClearOf(obstacle.NearestTo(place.Spot));

        // Still between obstacles, so search in a growing spiral.
        for (int step = 1; step <= 40 && GapAt(place) < -AcceptedOverlap; step++)
            place = covered with
            {
                Spot = covered.Spot + new Vector2(14 * MathF.Sqrt(step), 0).Rotated(Maths.GoldenAngle * step),
            };
        return GapAt(place) < -AcceptedOverlap ? covered : place;
    }
}
