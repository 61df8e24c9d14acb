using static com.vantorstudios.foundation.TechVariables.CustomCommandType;

namespace vantor.game;

public partial class Tech
{
    /// <summary>Only the desktop front end plays over a network.</summary>
    static SteamNetworkManager? NetworkOf(WorldController world) => world.Multiplayer?.network;

    bool RunCoopCommand(WorldSimulation global, WorldController world)
    {
        switch (custom_command)
        {
            case coop_airstrike_role:
                global.coop_airstrike_commander = true;
                ApplyFree(world.techs, "airstrikes");
                return true;
            case coop_drone_role:
                global.coop_drone_commander = true;
                ApplyFree(world.techs, "surveillance_drones");
                return true;
            case coop_garrison_role:
                global.coop_fort_commander = true;
                ApplyFree(world.techs, "garrisons");
                return true;
            case coop_airstrike:
                Share(
                    world,
                    AbilityType.Airstrike,
                    AbilityType.RequestAirstrike,
                    ref global.coop_airstrike_count,
                    ref global.coop_airstrike_commander
                );
                return true;
            case coop_drone:
                Share(
                    world,
                    AbilityType.Drone,
                    AbilityType.RequestDrone,
                    ref global.coop_drone_count,
                    ref global.coop_drone_commander
                );
                return true;
            case coop_fort:
                Share(
                    world,
                    AbilityType.Fort,
                    AbilityType.RequestFort,
                    ref global.coop_fort_count,
                    ref global.coop_fort_commander
                );
                return true;
            default:
                return false;
        }
    }

    // A scenario's rows may name themselves, or each other, as the one that comes free.
    void ApplyFree(TechCard card, string included)
    {
        if (card.Find(included) is not { } tech)
            Log.Warning("custom_command '{0}' failed, cannot find tech", custom_command);
        else if (!tech.isBeingApplied)
            card.Acquire(tech, isFree: true);
    }

    /// <summary>
    /// Opponents each command their own ability; of two partners, one commands it and the other asks.
    /// </summary>
    static void Share(WorldController world, AbilityType type, AbilityType request, ref int count, ref bool isCommander)
    {
        if (!world.launchdata.isMultiplayer)
            return;
        var abilities = world.abilities;
        if (world.simulation.IsVersus)
        {
            isCommander = true;
            abilities.Unlock(type, SubAbilityType.passive);
            abilities.Unlock(type, SubAbilityType.active);
            return;
        }

        count++;
        abilities.Unlock(type, SubAbilityType.active);
        if (isCommander)
            return;
        abilities.Find(type, SubAbilityType.active)?.OffsetCooldownForCoop(world.simulation);
        abilities.Unlock(request, SubAbilityType.passive);
        abilities.Unlock(request, SubAbilityType.active);
    }

    bool RunVersusCommand(WorldSimulation global, WorldController world)
    {
        Action? command = custom_command switch
        {
            versus_defense => () => Send(nameof(MultiplayerInteractor.VersusReceiveDefense), 1.1f),
            versus_weapon_1 => () => Send(nameof(MultiplayerInteractor.VersusReceiveWeaponTraining), 0.8f),
            versus_weapon_2 => () => Send(nameof(MultiplayerInteractor.VersusReceiveWeaponTraining), 0.6f),
            versus_propaganda_1 => () => Send(nameof(MultiplayerInteractor.VersusReceivePropaganda), 1.2f),
            versus_propaganda_2 => () => Send(nameof(MultiplayerInteractor.VersusReceivePropaganda), 1.4f),
            versus_recruitdrive => () => Send(nameof(MultiplayerInteractor.VersusReceiveGraveyardSpeed), 1.4f),
            versus_morale => () => Send(nameof(MultiplayerInteractor.VersusReceiveCampCapability), 0.001f, 1.5f),
            versus_camp => () => Send(nameof(MultiplayerInteractor.VersusReceiveCampReach)),
            versus_strong_camps => () => Send(nameof(MultiplayerInteractor.VersusReceiveStrongCamp), 0.4f),
            versus_insurgentfunding_1 => () => Fund(strength: 2, camps: 0, charge: 0.005f),
            versus_insurgentfunding_2 => () => Fund(strength: 3, camps: 0, charge: 0.005f),
            versus_insurgentfunding_3 => () => Fund(strength: 4, camps: 0.1f, charge: 0.01f),
            versus_insurgentfunding_4 => () => Fund(strength: 5, camps: 0.2f, charge: 0.01f),
            versus_insurgentfunding_5 => () => Fund(strength: 6, camps: 0.3f, charge: 0.01f),
            versus_cave_1 or versus_cave_2 or versus_cave_3 => () => global.versus_cave_card_max += 1,
            versus_tunnel_1 => () => global.versus_tunnel_card_max += 2,
            versus_tunnel_2 => () => global.versus_tunnel_card_max += 1,
            versus_ambush_1 or versus_ambush_2 or versus_ambush_3 => () => global.versus_ambush_card_max += 1,
            versus_garrison_1 or versus_garrison_2 or versus_garrison_3 => () => global.versus_takeover_card_max += 1,
            versus_mine_1 or versus_mine_2 or versus_mine_3 => () => global.versus_mine_card_max += 1,
            _ => null,
        };
        if (world.launchdata.isMultiplayer)
            command?.Invoke();
        return command != null;

        void Send(string method, params object[] values) =>
            NetworkOf(world)?.SendImmediateMethod(VantorPacket.Target.Player, method, values);

        void Fund(float strength, float camps, float charge)
        {
            Send(nameof(MultiplayerInteractor.VersusReceiveInsurgentFunding), strength, camps);
            global.versus_camp_charge_mod += charge;
        }
    }
}
