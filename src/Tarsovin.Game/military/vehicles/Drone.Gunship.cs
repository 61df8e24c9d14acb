namespace vantor.game;

// There is only one gunship, which flies from zone to zone and never lands. When it arrives, it places a garrison in
// the zone, which is removed when the gunship is sent to the next one.
public abstract partial class Drone
{
    const int GunshipTurns = 1000;
    const float GunshipTopSpeed = 180;
    const float GunshipHoverSpeed = 30;

    void LeaveLastZone()
    {
        if (Array.Find(world.zones, candidate => candidate.simulation.scenario_strike_has_heli) is not { } last)
            return;
        var local = last.simulation;
        local.scenario_strike_has_heli = local.airstrike_victory_in_progress = local.has_surveillance = false;
        last.tokens.GetToken<Fort>()?.Destroy();
        local.security_level -= world.simulation.fort_policing_1 ? 0.5f : 0.1f;
        foreach (var extra in ExtraZonesAround(last))
            extra.simulation.has_surveillance = false;
    }

    void HeadForZone()
    {
        destination = zone.positions.GetPosition(ZonePositions.Type.Fort);
        if (!world.simulation.scenario_strike_had_first_heli)
        {
            Spot = 0.85f * new Vector2(zone.position.X < 0 ? -mapWidth : mapWidth, mapHeight);
            SetFacing();
        }
        world.simulation.scenario_strike_had_first_heli = true;
    }

    void ApproachZone(Vector2[] points, float dt)
    {
        if (zone.simulation.scenario_strike_has_heli)
        {
            SoundController.Play("audio/Helicopter_flyby-v3");
            zone.SpawnAt(ZonePositions.Type.Fort, Fort.Template);
            Reveal(zone);
            BeginSurveillance(points, scannerSeconds: 0.8f);
        }
        else if (Vector2.Distance(Spot, zone.position) > 3)
        {
            speed = MathF.Min(GunshipTopSpeed, speed + acceleration * dt);
        }
        else
        {
            Brake(dt);
        }

        // The gunship may reach the end of its path before the next turn notices that it has arrived.
        if (pathIndex >= points.Length - 1)
            pathIndex = 0;
    }

    void Brake(float dt) => speed = MathF.Max(GunshipHoverSpeed, speed - acceleration * dt);
}
