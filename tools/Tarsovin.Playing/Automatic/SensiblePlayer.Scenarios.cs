/*
 * Fits purchases, abilities and the weighing of zones for soldiers to the official scenario, which
 * CurrentScenario reads from the launch data at each use. ScenarioWishes adds to the list in
 * Wishes, and AimAbilities comes last in the turns in which orders are given. Without an official
 * scenario these add nothing, except that AimAbilities still aims one ability in multiplayer
 * games.
 */
using static com.vantorstudios.foundation.MetaVariables;
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Playing;

// What the official scenarios' briefings tell a player to do.
public partial class SensiblePlayer
{
    // Initiatives to buy, each from the given turn on. Those that the scenario does not have are skipped.
    static readonly (int From, string Ident)[] ScenarioPlan =
    [
        (0, "extraction_teams"),
        (0, ScenarioInitiatives.FieldHospital),
        (20, "subcontractors_1"),
        (30, "veterans_recalled"),
        (40, "airlift"),
        (60, "route_control"),
        (60, "dam_start"),
        (90, "refugees_return"),
        (100, "subcontractors_2"),
        (110, "all_terrain_trucks"),
        (130, "gunship_rockets"),
        (140, "sentry_batteries"),
        (150, "fever_clinics"),
        (160, "gunship_door_guns"),
        (170, "listening_posts"),
        (180, "rearguard"),
        (200, "sentry_workshop"),
        (200, "fourth_expert"),
        (220, "siege_sappers"),
        (240, "fever_kit"),
        (260, "gunship_cannon"),
        (280, "siege_ring"),
        (280, "subcontractors_3"),
        (300, "drain_the_marshes"),
    ];

    OfficialScenario CurrentScenario => World.launchdata.scenario?.meta.officialScenario ?? OfficialScenario.None;

    // This scenario is about catching one man. It needs no army, so only the first initiatives of WarPlan are bought.
    bool IsManhunt => CurrentScenario == OfficialScenario.DaduduzodAzuv;

    IEnumerable<string> ScenarioWishes()
    {
        if (CurrentScenario == OfficialScenario.None)
            return [];
        bool knowsATunnel = World.zones.Any(zone => zone.HasTunnel && zone.simulation.full_intel);
        // The whole list is built at once, unlike the one in Wishes, so the countermeasures are
        // shuffled by new random numbers in each call, even if an earlier wish is then chosen.
        return
        [
            .. CurrentScenario == OfficialScenario.OnlyExperts && game.Turn > 10
                ? ["second_expert", "third_expert"]
                : (string[])[],
            .. ScenarioPlan.Where(step => game.Turn >= step.From).Select(step => step.Ident),
            .. ScenarioInitiatives.BunkerBusters.Where(_ => knowsATunnel && Region.total_rebels > 0),
            .. ScenarioInitiatives.CounterMeasures.Where(World.techs.lookup.ContainsKey).OrderBy(_ => random.Next()),
        ];
    }

    /// <summary>
    /// Only the first branch that fits runs, so the two scenarios take precedence over the
    /// multiplayer rule. A need of 0 makes Aim pass over a zone, which rules out those with
    /// scenario_strike_has_heli.
    /// </summary>
    void AimAbilities()
    {
        if (CurrentScenario == OfficialScenario.CovertOps)
            Aim(AbilityType.Fort, NeedForSentry);
        else if (CurrentScenario == OfficialScenario.FlyingFortress)
            Aim(AbilityType.Drone, zone => zone.simulation.scenario_strike_has_heli ? 0 : NeedForSoldiers(zone, null));
        else if (World.launchdata.isMultiplayer)
            Aim(AbilityType.Fort, NeedForGarrison);
    }

    void Aim(AbilityType type, Func<ZoneController, float> need)
    {
        if (
            World.abilities.Find(type, SubAbilityType.active) is not { button: not null } ability
            || !ability.default_global_condition(Region, World)
        )
            return;
        // Without the filter on need, MaxBy would choose a zone even if the need were 0
        // everywhere. With no zone left it returns null, and the ability is not used.
        var target = World
            .zones.Where(zone => ability.default_local_condition(Region, World, zone) > 0 && need(zone) > 0)
            .MaxBy(need);
        if (target == null)
            return;
        ability.Apply(Region, World, target, target.position);
        Note($"aims its {type} at {target.ident}");
    }

    /// <summary>
    /// One rebel in the zone weighs as much as three neighbours that show insurgents: 2 rebels and
    /// 1 such neighbour give 7.
    /// </summary>
    static float NeedForSentry(ZoneController zone) =>
        3 * zone.simulation.total_rebels + zone.ConnectedZones.Count(InsurgentsShow);

    /// <summary>
    /// The first arm that fits decides, and weights are not added up. In SouthernTropics, a
    /// candidate who does not need the hospital falls through to the 12 for a headquarters where
    /// insurgents show. In ZadurerOdorudezor, a quiet zone with a VIP and 2 neighbours that show
    /// insurgents gets 6. The stronghold's -20 turns soldiers away until the region has four.
    /// </summary>
    float ScenarioNeedForSoldiers(ZoneController zone, Soldier? candidate) =>
        CurrentScenario switch
        {
            OfficialScenario.SouthernTropics when NeedsTheHospital(candidate) && zone == World.nexus?.zone => 30,
            OfficialScenario.RedRoute when InsurgentsShow(zone) && zone.tags.Contains("tarmac") => 5,
            OfficialScenario.ZadurerOdorudezor when zone.simulation.has_vip || zone == World.nexus?.zone =>
                InsurgentsShow(zone) ? 20 : 3 * zone.ConnectedZones.Count(InsurgentsShow),
            OfficialScenario.ImmortalFortress when zone.HasGenericBuilding(GenericBuildingToken.Type.Stronghold) =>
                Region.total_int_soldiers + Region.total_nat_soldiers >= 4 ? 10 : -20,
            not OfficialScenario.None when zone == World.nexus?.zone && InsurgentsShow(zone) => 12,
            _ => 0,
        };

    bool NeedsTheHospital(Soldier? soldier) =>
        soldier is { scenario_southern_has_malaria: true } && Region.scenario_southern_hq_treatment;
}
