using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

// The abilities that only a match has.
public partial class AbilitySystem
{
    /// <summary>In co-op, each of these is controlled by one player, for both regions.</summary>
    public static readonly AbilityType[] SharedSupport = [AbilityType.Airstrike, AbilityType.Drone, AbilityType.Fort];

    MultiplayerInteractor Exchanges => world.Multiplayer?.interactor ?? throw Unset.Link();

    public static bool IsRequest(AbilityType type) =>
        type is AbilityType.RequestAirstrike or AbilityType.RequestDrone or AbilityType.RequestFort;

    /// <summary>
    /// Adds the abilities that the player drops on their own map to request support from the other player. Their
    /// buttons replace those of the support itself.
    /// </summary>
    public void LoadRequestAbilities() =>
        abilities.AddRange([
            Request(AbilityType.RequestAirstrike, AbilityType.Airstrike, zone => Exchanges.RequestAirstrike(zone)),
            Request(AbilityType.RequestDrone, AbilityType.Drone, zone => Exchanges.RequestDrone(zone)),
            Request(AbilityType.RequestFort, AbilityType.Fort, zone => Exchanges.RequestFort(zone)),
        ]);

    /// <summary>
    /// Adds the insurgents' abilities. They only define the zones where the opponent may use them; the match counts the
    /// charges.
    /// </summary>
    public void LoadVersusAbilities() =>
        abilities.AddRange([
            InsurgentPower(AbilityType.RebelCamp, zone => RebelBaseMission.CanSpawnRebelBase(world, zone)),
            InsurgentPower(AbilityType.RebelAttackMission, _ => true),
            InsurgentPower(AbilityType.RebelFocus, _ => true),
            InsurgentPower(AbilityType.RebelMove, _ => true),
            InsurgentPower(AbilityType.RebelSpawn, CanInsurgentsDeployIn),
        ]);

    /// <summary>Returns false for co-op support that this player does not control.</summary>
    public bool IsControlledByPlayer(AbilityType type) =>
        !world.launchdata.IsCoop
        || type switch
        {
            AbilityType.Airstrike => global.coop_airstrike_commander,
            AbilityType.Drone => global.coop_drone_commander,
            AbilityType.Fort => global.coop_fort_commander,
            _ => true,
        };

    Ability Request(AbilityType type, AbilityType support, Action<ZoneController> ask)
    {
        var (ability, active, _) = Build(type, Partisan.International, delay: 0);
        var wanted = Find(support, SubAbilityType.active) ?? throw Unset.Link();
        GiveButton(active, wanted.slot_index, wanted.button_state, wanted.token_image);
        active.needs_intel = wanted.needs_intel;
        active.allow_rebel_controlled = wanted.allow_rebel_controlled;
        active.apply = (_, _, zone, _) => ask(zone);
        return ability;
    }

    Ability InsurgentPower(AbilityType type, Func<ZoneController, bool> isAllowed)
    {
        var (ability, active, _) = Build(type, Partisan.National, delay: 0);
        active.local_condition = (_, _, zone) => isAllowed(zone) ? 1 : 0;
        return ability;
    }

    // Allows the zone of a camp and those next to it, unless they have a garrison or the headquarters. An initiative
    // extends the reach to two steps.
    bool CanInsurgentsDeployIn(ZoneController zone)
    {
        static bool IsNearCamp(ZoneController zone, int steps) =>
            zone.local.has_rebel_base || (steps > 0 && zone.neighbours.Any(next => IsNearCamp(next.zone, steps - 1)));

        return zone.local is { has_fort: false, has_militairy_hq: false }
            && IsNearCamp(zone, global.versus_rebel_camp_reach ? 2 : 1);
    }
}
