namespace vantor.game;

/// <summary>
/// Shows how the war stands in a zone, by shade, pattern and seal as well as by colour: a stable zone is light, a lost
/// one dark and meshed, and one under attack is taped off.
/// </summary>
sealed class ZoneStanding : Component
{
    const float FadesASecond = 2;
    const float ClearOfTokens = 90;
    const float ClearOfBorder = 42;

    readonly ZoneController zone;
    readonly MeshNode tape;
    readonly MeshNode[] land;
    readonly SpriteNode seal;
    readonly Vector2[] sealSpots;
    Vector4 shown;
    int sealedOnTurn = -1;

    /// <param name="land">The meshes that take the wash.</param>
    public ZoneStanding(ZoneController zone, BakedZone baked, MeshNode tape, params MeshNode[] land)
    {
        (this.zone, this.tape, this.land) = (zone, tape, land);
        sealSpots = [baked.Centre, .. SpotsWellInside(baked)];
        seal = zone.Node.Add(new SpriteNode("Seal") { Position = baked.Centre.ToVector3(), Order = tape.Order });
    }

    /// <summary>It gives away no insurgents whom the player has yet to find.</summary>
    public bool IsUnderAttack =>
        zone.simulation is { zone_rebel_control: false, rebel_rebel: >= 1 } local
        && (
            local.fight_active
            || local.force_rebels_visible
            || local is { full_intel: true, force_rebels_hidden: false }
        );

    /// <summary>None while the zone is neither stable, attacked nor lost.</summary>
    public Footprint? Seal => seal.Visible ? new Footprint(seal.WorldPosition.XY(), 0.42f * SealSize) : null;

    float SealSize => Theme.Sized(Maths.Lerp(20, 50, zone.world.gameCamera.GetZoom()), 52);

    protected override void WhenCreated() => Show();

    protected override void LateFrame()
    {
        if (!zone.hasSimulation)
            return;

        bool isAttacked = IsUnderAttack;
        var wanted = new Vector4(
            (IsIn(ZoneGroup.Government) && !isAttacked).ToInt(),
            isAttacked.ToInt(),
            IsIn(ZoneGroup.Insurgent).ToInt(),
            IsIn(ZoneGroup.Eruption).ToInt()
        );
        if (wanted != shown)
        {
            var step = new Vector4(FadesASecond * Time.Delta);
            shown = Vector4.Clamp(wanted, shown - step, shown + step);
            Show();
        }
        if (!seal.Visible)
            return;

        // It is a sign, and must be neither stretched nor mirrored with the map.
        seal.Size = new Vector2(SealSize) / zone.world.stretch;
        if (sealedOnTurn != Simulator.gameturn || (Elbowroom.IsDue && RoomAt(seal.Position.XY()) < SealSize))
            MoveSealIntoTheOpen();
    }

    // In a spiral from the middle outwards.
    IEnumerable<Vector2> SpotsWellInside(BakedZone baked) =>
        Enumerable
            .Range(4, 28)
            .Select(step => baked.Centre + new Vector2(20 * MathF.Sqrt(step), 0).Rotated(137.5f * step))
            .Where(zone.Contains)
            .Where(spot => baked.Outline.All(corner => Vector2.Distance(corner, spot) > ClearOfBorder));

    // The first spot that no badge covers, or else the least crowded.
    void MoveSealIntoTheOpen()
    {
        sealedOnTurn = Simulator.gameturn;
        seal.Position = sealSpots.MaxBy(RoomAt).ToVector3();
    }

    float RoomAt(Vector2 spot)
    {
        float room = ClearOfTokens;
        foreach (var token in zone.world.tokens)
            if (token.Get<TokenView>()?.Footprint is { } badge && !token.isMoving)
                room = MathF.Min(room, Vector2.Distance(badge.Spot, spot * zone.world.stretch));
        return room;
    }

    bool IsIn(int territory) => zone.world.group[territory]?.Contains(zone) == true;

    void Show()
    {
        var (stable, attacked, lost, erupting) = (shown.X, shown.Y, shown.Z, shown.W);
        foreach (var mesh in land)
            mesh.Overrides.Set("_Stable", stable)
                .Set("_Attacked", attacked)
                .Set("_Lost", lost)
                .Set("_Erupting", erupting);
        tape.Overrides.Set("_Alpha", attacked);
        tape.Visible = attacked > 0;

        float strongest = MathF.Max(stable, MathF.Max(attacked, lost));
        seal.Visible = strongest > 0;
        seal.Color = Color.White.WithAlpha(strongest);
        seal.Picture =
            strongest == lost ? ZoneSeals.Lost
            : strongest == attacked ? ZoneSeals.Attacked
            : ZoneSeals.Stable;
    }
}
