/*
 * Holds the state of a supply convoy and what happens to it on each simulation turn. OnStart
 * creates the trucks, and OnSimulate first counts down the wait, then applies insurgent fire,
 * removes a truck if the load has shrunk enough, delivers on arrival and finally destroys the
 * token. Damage lowers only health, from which both the number of trucks and the delivered value
 * follow. The driving code advances index along route, and HasArrived compares the two.
 */
using OfficialScenario = com.vantorstudios.foundation.MetaVariables.OfficialScenario;

namespace vantor.game;

/// <summary>
/// A column of supply trucks on the roads. The token's position is the rear end, and its health is the share of the
/// load that is left.
/// </summary>
public partial class Convoy : Token
{
    public const string Template = "prefabs/tokens/Convoy";
    public const string HandleTemplate = "PC/prefabs/handles/ConvoyTokenHandle";

    /// <summary>The template of every truck.</summary>
    public string template = ConvoyUnit.Template;

    /// <summary>The line along the roads, in world coordinates.</summary>
    public List<Vector2>? route;

    /// <summary>Not used, but saved games contain it.</summary>
    public List<float> routeZPosition = [];

    /// <summary>The segment of the route that the rear end is on.</summary>
    public int index;

    /// <summary>In map units per second at the normal speed of the game.</summary>
    public float base_speed = 110;
    /// <summary>
    /// The distance from one truck to the next along the road.
    /// </summary>
    public float unit_spacing = 20;

    /// <summary>The number of trucks at the start.</summary>
    public int num_trucks;
    /// <summary>
    /// OnSimulate counts this down. With 5, the first five turns only wait and the sixth is the
    /// first on which the convoy can be hit or deliver.
    /// </summary>
    public int turns_to_wait = 5;

    /// <summary>The remaining trucks, the front one first.</summary>
    public readonly List<ConvoyUnit> units = [];
    public readonly List<ScreenSpaceObject> dots = [];
    public ConvoyTokenHandle? handle;

    public ZoneController? destination { get; set; }

    /// <summary>The value of the convoy's current load.</summary>
    public float stockpile => global.convoy_truck_actual_value * health * num_trucks;

    /// <summary>
    /// A convoy without a route also counts as arrived, so it ends on its first turn after the
    /// wait.
    /// </summary>
    bool HasArrived => route == null || index >= route.Count;

    bool IsRedRouteScenario => global.IsScenario(OfficialScenario.RedRoute);

    /// <summary>
    /// A single soldier in the zone protects the convoy completely. Null gives false, so a truck
    /// outside the known zones is not in danger.
    /// </summary>
    public bool CanTakeDamage(ZoneController? target) => target?.simulation is { num_soldiers: 0, rebel_rebel: > 0 };

    /// <summary>
    /// Passable with less than one rebel, or with at least one soldier and a fight progress of 0.2
    /// or more.
    /// </summary>
    public override bool CanMove(WorldSimulation global, WorldController world, ZoneController to) =>
        to.simulation is { rebel_rebel: < 1 } or { fight_progress: >= 0.2f, num_soldiers: >= 1 };

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        discovered = true;
        lockMovement = true;
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        SoundController.Play("audio/CAR_Start_Engine_By_Tailpipe_mono");
        // This stays at the starting number when trucks are lost, because UpdateVisuals and
        // stockpile use it as the measure of a full load.
        num_trucks = global.convoy_base_num_trucks + global.convoy_num_trucks_mod + Rand1.Int(0, 2);
        if (global.convoy_additional_supplies)
            num_trucks++;
        SpawnUnits(num_trucks);
    }

    public override void OnMove(WorldSimulation global, WorldController world, ZoneController? from, ZoneController? to)
    {
        if (to != null)
            FadeExpectedTraffic(to.simulation);
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        if (turns_to_wait >= 1)
        {
            turns_to_wait--;
            return;
        }

        if (!zone.simulation.rebels_present && zone.core_zone_type == CoreZoneType.Urban)
            world.gameDecisions.Trigger("heavy_truck_disruption", zone);
        // The order matters: the fire lowers health, UpdateVisuals compares the trucks with the
        // new health, and a delivery on the same turn brings only what is left.
        TakeInsurgentFire(zone);
        UpdateVisuals();
        if (HasArrived && !destroyAndDissipate)
            Deliver(zone);
        // Losing the last truck ends the convoy as well, without a delivery.
        if (HasArrived || units.Count == 0)
        {
            CheckConvoys();
            Destroy();
        }
    }

    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone) => CheckConvoys();

    public void SpawnUnits(int num)
    {
        for (int i = 0; i < num; i++)
        {
            var truck = Templates.Require<ConvoyUnit>(template, Node);
            truck.Node.Name = $"ConvoyUnit_{i}";
            // The front truck comes first and is farthest from the rear end: five trucks at a
            // spacing of 20 get 80, 60, 40, 20 and 0.
            truck.spacing.to = unit_spacing * (num - 1 - i);
            truck.spacing.Goto(1);
            units.Add(truck);
        }
    }

    /// <summary>Destroys one truck that is in danger, if there are more trucks than the remaining load needs.</summary>
    public void UpdateVisuals()
    {
        // Each starting truck stands for an equal share of health. With 5 trucks and a health of
        // 0.7 the load needs 3.5, rounded up to 4, so a fifth truck can be lost but not a fourth.
        if (units.Count <= Maths.CeilToInt(health / (1f / num_trucks)))
            return;
        // Shuffles a copy, because the order of units is the driving order. If no truck is in
        // danger now, the loss waits for a later turn.
        if (new List<ConvoyUnit>(units).Shuffle().Find(truck => CanTakeDamage(truck.lastKnownZone)) is not { } lost)
            return;

        RecordLostTruck();
        lost.DestroyUnit();
        units.Remove(lost);
        // The trucks behind the gap keep their place and those ahead get a smaller distance to the
        // rear end, which OnUpdate then approaches gradually.
        for (int i = 0; i < units.Count; i++)
            units[i].spacing.SetNewTargetValue(unit_spacing * (units.Count - 1 - i));
    }

    /// <summary>When the last convoy has left, lowers the insurgents' expectation of convoys in every zone.</summary>
    public void CheckConvoys()
    {
        if (world.tokens.HasToken<Convoy>())
            return;
        foreach (var each in world.zones)
            FadeExpectedTraffic(each.simulation);
    }

    /// <summary>
    /// The order of these calls is the format of the saved game, so both phases must go through the
    /// fields in the same sequence.
    /// </summary>
    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        context.Serialize(ref index);
        context.Serialize(ref num_trucks);
        context.Serialize(ref turns_to_wait);
        var points = route?.ConvertAll(world.ToSavedPoint) ?? [];
        context.Serialize(points);
        if (version >= SerializationVersion.V10)
            context.Serialize(routeZPosition);

        if (phase == Phase.Saving)
        {
            context.Write(world.ToSavedPoint(position)).Write(destination?.ident ?? NoZoneIdent).Write(units.Count);
        }
        else
        {
            // A missing route is saved as an empty list and turned back into null here.
            route = points.Count > 0 ? points.ConvertAll(world.FromSavedPoint) : null;
            Node.WorldPosition = world.FromSavedPoint(context.ReadVector2()).ToVector3(0);
            destination = world.FindZone(context.ReadString());
            // The trucks must exist before the loop below can read their data. Their saved number
            // can be lower than num_trucks.
            SpawnUnits(context.SerializeCount(0));
        }
        foreach (var truck in units)
            context.Serialize(truck);
    }

    protected override void WhenCreated()
    {
        handle = SpawnTokenHandle<ConvoyTokenHandle>(HandleTemplate);
        base.WhenCreated();
    }

    /// <summary>
    /// Drops the value in one step rather than gradually: 1.003 becomes 0.1 while some project
    /// still needs a convoy, and 0 otherwise. A zone at 0 stays at 0.
    /// </summary>
    void FadeExpectedTraffic(ZoneSimulate local) =>
        local.convoy_route_expected_count =
            global.lip_num_needing_convoy > 0 && local.convoy_route_expected_count > 0 ? 0.1f : 0;

    void TakeInsurgentFire(ZoneController zone)
    {
        var exposed = units.FindAll(truck => CanTakeDamage(truck.lastKnownZone));
        // The blinking is only a sign of danger and costs nothing. The damage below also needs the
        // convoy's own zone, that of its rear end, to be dangerous.
        foreach (var truck in exposed)
            if (Utils.Chance(0.35f))
                truck.Blink();
        if (exposed.Count == 0 || !CanTakeDamage(zone))
            return;
        float armour = global.convoy_armored ? 0.8f : 1;
        // With 5 trucks and a modifier of 1 a turn costs 0.013 to 0.043 of the load, or about
        // 0.010 to 0.034 with armour. Ten trucks lose twice that share.
        health -= global.convoy_damage_mod * ((Rand.Float(0, 0.03f) + 0.013f) * armour * num_trucks / 5);
    }

    void RecordLostTruck()
    {
        world.gameEvents.Trigger("truck_destroyed", zone);
        if (world.simulation.region_has_lip && world.launchdata.meta != Launcher.AzureDam)
            world.gameEvents.Trigger("truck_destroyed_lip", zone);
        global.convoy_num_trucks_destroyed_recently++;
        global.convoy_num_trucks_destroyed_total++;
        global.convoy_truck_destroyed_window = WorldSimulation.convoy_damage_window_max;
        global.convoy_turns_since_last_deployment -= 5;
        if (IsRedRouteScenario)
        {
            // Uses the total that already includes this truck. The ninth loss gives 2.25, rounded
            // down to 2, so the authority change is -6 with extra trucks and -4 without.
            int outrage = Math.Max(Maths.FloorToInt(global.convoy_num_trucks_destroyed_total * 0.25f), 0);
            global.auth_change_other -= (global.convoy_num_trucks_mod > 0 ? 4 : 2) + outrage;
        }
        if (Utils.Chance(0.1f))
            global.rebel_max_strength_local += 1;
    }

    void Deliver(ZoneController zone)
    {
        if (!IsRedRouteScenario)
            SoundController.Play("audio/Convoy_Arrived_Successfully_v3", vol: 0.25f);
        // A trip to another entrance of the region can end in a zone without a project. It then
        // changes no counters and earns nothing.
        if (zone.tokens.GetToken<Infrastructure>() is not { } project)
        {
            Log.Debug("Convoy arrived in {0}", zone);
            return;
        }

        if (global.convoy_skimming_supplies)
        {
            global.dollar_currency += 2;
            global.ledger.Record(Locale.T("Convoys"), 2);
        }
        // Lost trucks count only through health: at 0.1 per truck, 4 starting trucks and a health
        // of 0.5, the project gains 0.2. The skimmed dollars above are not taken off this.
        project.Heal(stockpile);
        global.lip_turns_since_last_repaired = 0;
        global.convoy_turns_since_last_deployment += 10;
        global.convoy_num_arrived++;
    }
}
