namespace vantor.game;

/// <summary>
/// Shows how the war stands in a zone of the flat map, by shade and pattern as well as by colour: a stable zone is
/// light and sealed, a lost one dark and meshed, and one under attack is taped off.
/// </summary>
sealed class ZoneStanding(ZoneController zone, MeshNode ground, MeshNode alarm, SpriteNode seal, Vector2[] sealSpots)
    : Component
{
    const float FadesASecond = 2;
    const float SealSize = 52;
    const float ClearOfTokens = 110;

    Vector3 shown;
    int sealedOnTurn = -1;

    /// <summary>It gives away no insurgents whom the player has yet to find.</summary>
    public bool IsUnderAttack =>
        zone.simulation is { zone_rebel_control: false, rebel_rebel: >= 1, force_rebels_hidden: false } local
        && (local.fight_active || (local.full_intel && !zone.world.simulation.rebel_hidden));

    protected override void WhenCreated() => Show();

    protected override void LateFrame()
    {
        if (!zone.hasSimulation)
            return;
        if (shown.X > 0 && sealedOnTurn != Simulator.gameturn)
            MoveSealIntoTheOpen();

        var wanted = new Vector3(
            IsIn(ZoneGroup.Government).ToInt(),
            IsIn(ZoneGroup.Insurgent).ToInt(),
            IsUnderAttack.ToInt()
        );
        if (wanted == shown)
            return;

        var step = new Vector3(FadesASecond * Time.Delta);
        shown = Vector3.Clamp(wanted, shown - step, shown + step);
        Show();
    }

    // The first spot that no badge covers, or else the least crowded.
    void MoveSealIntoTheOpen()
    {
        float Room(Vector2 spot) =>
            zone
                .tokens.Where(token => token.discovered)
                .Select(token => Vector2.Distance(token.position, spot * zone.world.stretch))
                .Append(ClearOfTokens)
                .Min();

        sealedOnTurn = Simulator.gameturn;
        seal.Position = sealSpots.MaxBy(Room).ToVector3();
    }

    bool IsIn(int territory) => zone.world.group[territory]?.Contains(zone) == true;

    void Show()
    {
        var (stable, lost, attacked) = (shown.X, shown.Y, shown.Z);
        ground.Overrides.Set("_Stable", stable).Set("_Lost", lost).Set("_Attacked", attacked);
        alarm.Overrides.Set("_Alpha", attacked);
        alarm.Visible = attacked > 0;
        seal.Color = Color.White.WithAlpha(stable * (1 - attacked));

        // It is a sign, and must be neither stretched nor mirrored with the map.
        seal.Size = new Vector2(SealSize) / (zone.hasSimulation ? zone.world.stretch : Vector2.One);
    }
}
