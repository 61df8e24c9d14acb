namespace vantor.game;

/// <summary>
/// Shows who controls a zone, by brightness, pattern and seal as well as by colour: a stable zone is light, a lost one
/// dark and hatched, and one under attack is surrounded by warning tape.
/// </summary>
sealed class ZoneMarks : Component
{
    const float FadesPerSecond = 2;
    const float SufficientGap = 12;
    const float ClearOfBorder = 34;

    readonly ZoneController zone;
    readonly MeshNode tape;
    readonly MeshNode[] land;
    readonly SpriteNode seal;
    readonly Vector2[] sealSpots;

    // How visible each state is at the moment, from 0 to 1: stable, attacked, lost and erupting.
    Vector4 shown;

    /// <param name="land">The meshes that are coloured.</param>
    public ZoneMarks(ZoneController zone, BakedZone baked, MeshNode tape, params MeshNode[] land)
    {
        (this.zone, this.tape, this.land) = (zone, tape, land);
        sealSpots = [.. SpotsWellInside(baked), baked.Centre];
        seal = zone.Node.Add(
            new SpriteNode("Seal")
            {
                Position = sealSpots[0].ToVector3(),
                Order = 1,
                // On the "Sky" layer, which the drone's camera does not draw. That camera rotates, and would show the
                // seal tilted.
                Layer = Layers.Named("Sky"),
            }
        );
    }

    /// <summary>Only true for insurgents that the player knows of.</summary>
    public bool IsUnderAttack =>
        zone.simulation is { zone_rebel_control: false, rebel_rebel: >= 1 } local
        && (
            local.fight_active
            || local.force_rebels_visible
            || local is { full_intel: true, force_rebels_hidden: false }
        );

    float SealSize => Theme.DesktopOrTouch(Maths.Lerp(20, 50, zone.world.gameCamera.GetZoom()), 52);

    /// <summary>
    /// Moves a seal that overlaps something to the first place with enough space around it, or otherwise to the one
    /// with the most.
    /// </summary>
    /// <returns>The area of the seal, or null if the zone has none.</returns>
    public CoveredCircle? PlaceSeal(OverlapAvoidance overlaps)
    {
        if (!seal.Visible)
            return null;
        if (overlaps.GapAt(SealAt(seal.Position.XY())) < 0)
            seal.Position = BestSealSpot(overlaps).ToVector3();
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
            var step = new Vector4(FadesPerSecond * Time.Delta);
            shown = Vector4.Clamp(wanted, shown - step, shown + step);
            Show();
        }

        // Compensates for the stretching and mirroring of the map.
        if (seal.Visible)
            seal.Size = new Vector2(SealSize / zone.world.gameCamera.Widening, SealSize) / zone.world.stretch;
    }

    // A spiral that starts south of the middle, where neither the town nor the zone's messages are in the way.
    IEnumerable<Vector2> SpotsWellInside(BakedZone baked) =>
        Enumerable
            .Range(4, 60)
            .Select(step =>
                baked.Centre + new Vector2(20 * MathF.Sqrt(step), 0).Rotated(Maths.GoldenAngle * (step - 4) - 90)
            )
            .Where(zone.Contains)
            .Where(spot => baked.Outline.All(corner => Vector2.Distance(corner, spot) > ClearOfBorder));

    Vector2 BestSealSpot(OverlapAvoidance overlaps) =>
        sealSpots.MaxBy(spot => MathF.Min(SufficientGap, overlaps.GapAt(SealAt(spot))));

    CoveredCircle SealAt(Vector2 spot) => new(spot * zone.world.stretch, 0.44f * SealSize);

    bool IsIn(int territory) => zone.world.group[territory]?.Contains(zone) == true;

    void Show()
    {
        var (stable, attacked, lost, erupting) = (shown.X, shown.Y, shown.Z, shown.W);
        zone.fields?.Opacity = 1 - lost;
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
