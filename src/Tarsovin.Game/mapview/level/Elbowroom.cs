namespace vantor.game;

/// <summary>Keeps every insurgent in sight: clear of the badges, of the zones' seals and of one another.</summary>
sealed class Elbowroom(WorldController world) : Component
{
    const int FramesBetweenLooks = 8;

    // Stepping from under one thing may lead under another.
    const int Tries = 4;

    readonly List<Footprint> taken = [];

    /// <summary>Things on the map move slowly, so their places are not looked at in every frame.</summary>
    public static bool IsDue => Time.FrameCount % FramesBetweenLooks == 0;

    protected override void LateFrame()
    {
        if (!IsDue || !world.IsBuilt)
            return;

        taken.Clear();
        foreach (var token in world.tokens)
            if (token.Get<TokenView>()?.Footprint is { } badge)
                taken.Add(badge);
        foreach (var zone in world.zones)
            if (zone.Get<ZoneStanding>()?.Seal is { } seal)
                taken.Add(seal);

        var dots = world.dotsystem.Node.Children;
        for (int i = 0; i < dots.Count; i++)
            if (dots[i].Get<DotMarker>() is { } marker)
                Place(marker);
    }

    void Place(DotMarker marker)
    {
        var place = marker.Footprint;
        for (int attempt = 0; attempt < Tries; attempt++)
        {
            var before = place;
            foreach (var other in taken)
                place = place.ClearOf(other);
            if (place == before)
                break;
        }
        marker.StepTo(place.Spot);

        // One that is hidden must not give itself away by the room that others leave for it.
        if (marker.IsSeen)
            taken.Add(place);
    }
}
