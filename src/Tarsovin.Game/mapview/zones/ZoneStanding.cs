namespace vantor.game;

/// <summary>
/// Shows how the war stands in a zone, by shade, pattern and seal as well as by colour: a stable zone is light, a lost
/// one dark and meshed, and one under attack is taped off.
/// </summary>
sealed class ZoneStanding : Component
{
    const float FadesASecond = 2;
    const float AmpleRoom = 12;
    const float ClearOfBorder = 42;

    readonly ZoneController zone;
    readonly MeshNode tape;
    readonly MeshNode[] land;
    readonly SpriteNode seal;
    readonly Vector2[] sealSpots;
    Vector4 shown;

    /// <param name="land">The meshes that take the wash.</param>
    public ZoneStanding(ZoneController zone, BakedZone baked, MeshNode tape, params MeshNode[] land)
    {
        (this.zone, this.tape, this.land) = (zone, tape, land);
        sealSpots = [.. SpotsWellInside(baked), baked.Centre];
        seal = zone.Node.Add(
            new SpriteNode("Seal")
            {
                Position = sealSpots[0].ToVector3(),
                Order = 1,
                // The drone's view turns, and would show it lying on its side.
                Layer = Layers.Named("Sky"),
            }
        );
    }

    /// <summary>It gives away no insurgents whom the player has yet to find.</summary>
    public bool IsUnderAttack =>
        zone.simulation is { zone_rebel_control: false, rebel_rebel: >= 1 } local
        && (
            local.fight_active
            || local.force_rebels_visible
            || local is { full_intel: true, force_rebels_hidden: false }
        );

    float SealSize => Theme.Sized(Maths.Lerp(20, 50, zone.world.gameCamera.GetZoom()), 52);

    /// <summary>Moves a covered seal to the first spot in the open, or else the least crowded.</summary>
    /// <returns>None while the zone is neither stable, attacked nor lost.</returns>
    public Footprint? PlaceSeal(Elbowroom crowd)
    {
        if (!seal.Visible)
            return null;
        if (crowd.RoomAt(SealAt(seal.Position.XY())) < 0)
            seal.Position = Roomiest(crowd).ToVector3();
        return SealAt(seal.Position.XY());
    }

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

        // It is a sign, and must be neither stretched nor mirrored with the map.
        if (seal.Visible)
            seal.Size = new Vector2(SealSize / zone.world.gameCamera.Widening, SealSize) / zone.world.stretch;
    }

    // In a spiral that starts south of the middle, where neither the town nor the zone's news is in the way.
    IEnumerable<Vector2> SpotsWellInside(BakedZone baked) =>
        Enumerable
            .Range(4, 28)
            .Select(step => baked.Centre + new Vector2(20 * MathF.Sqrt(step), 0).Rotated(137.5f * (step - 4) - 90))
            .Where(zone.Contains)
            .Where(spot => baked.Outline.All(corner => Vector2.Distance(corner, spot) > ClearOfBorder));

    Vector2 Roomiest(Elbowroom crowd) => sealSpots.MaxBy(spot => MathF.Min(AmpleRoom, crowd.RoomAt(SealAt(spot))));

    Footprint SealAt(Vector2 spot) => new(spot * zone.world.stretch, 0.44f * SealSize);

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
