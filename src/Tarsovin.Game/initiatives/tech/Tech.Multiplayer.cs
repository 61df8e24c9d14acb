/*
 * Carries out the commands that matter when there is a second player. RunCommand tries these two
 * handlers after the region and scenario ones. A co-op role command marks the player as commander
 * of an ability and acquires the role's initiative, while the ability commands go through Share,
 * which reads that mark to choose between controlling and requesting. Versus commands raise card
 * limits or send a sponsorship's gift, and are recognised in every game but only take effect in
 * multiplayer.
 */
using static com.vantorstudios.foundation.TechVariables.CustomCommandType;

namespace vantor.game;

public partial class Tech
{
    /// <summary>The initiative that each co-op role includes for free.</summary>
    public static readonly Dictionary<CustomCommandType, string> InitiativeOfRole = new()
    {
        [coop_airstrike_role] = "airstrikes",
        [coop_drone_role] = "surveillance_drones",
        [coop_garrison_role] = "garrisons",
    };

    /// <summary>Null in the touch front end, which has no matches. On the desktop, call this only in a match.</summary>
    static SteamNetworkManager? NetworkOf(WorldController world) => world.Multiplayer?.network;

    bool RunCoopCommand(WorldSimulation global, WorldController world)
    {
        switch (custom_command)
        {
            case coop_airstrike_role:
                // Set before the role's initiative is acquired, so that if acquiring it leads to
                // Share, this player already counts as commander.
                global.coop_airstrike_commander = true;
                AcquireInitiativeOfRole(world.techs);
                return true;
            case coop_drone_role:
                global.coop_drone_commander = true;
                AcquireInitiativeOfRole(world.techs);
                return true;
            case coop_garrison_role:
                global.coop_fort_commander = true;
                AcquireInitiativeOfRole(world.techs);
                return true;
            case coop_airstrike:
                // The counter and the commander flag are passed by reference, so Share changes the
                // simulation's own fields for this ability.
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

    void AcquireInitiativeOfRole(TechCard card)
    {
        // The lookup throws for a command that has no entry in InitiativeOfRole, so a new role
        // needs one. An initiative missing from the card only logs a warning, and the command
        // still counts as handled.
        if (card.Find(InitiativeOfRole[custom_command]) is not { } tech)
            Log.Warning("custom_command '{0}' failed, cannot find tech", custom_command);
        // In a scenario's sheet, an initiative may include itself, or two may include each other.
        else if (!tech.isBeingApplied)
            card.Acquire(tech, isFree: true);
    }

    /// <summary>
    /// In versus, each player controls their own ability. In co-op, one player controls it and the other can request
    /// it. Both can unlock it, because the charges of either player go into a common pool.
    /// </summary>
    static void Share(WorldController world, AbilityType type, AbilityType request, ref int count, ref bool isCommander)
    {
        // In single player nothing is counted or unlocked, yet the caller still reports the
        // command as handled.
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

        // Counted for commander and non-commander alike. The commander then gets only the active
        // ability, whereas the other player also gets a cooldown offset on it and both halves of
        // the request ability.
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
        // Only chooses the action, without running it, so that a command can be recognised apart
        // from being applied. Commands for the same card add up: both tunnel commands give 2 + 1 =
        // 3. Anything not listed is looked up among the sponsorships, and null means that the
        // command is unknown.
        Action? command = custom_command switch
        {
            versus_cave_1 or versus_cave_2 or versus_cave_3 => () => global.versus_cave_card_max += 1,
            versus_tunnel_1 => () => global.versus_tunnel_card_max += 2,
            versus_tunnel_2 => () => global.versus_tunnel_card_max += 1,
            versus_ambush_1 or versus_ambush_2 or versus_ambush_3 => () => global.versus_ambush_card_max += 1,
            versus_garrison_1 or versus_garrison_2 or versus_garrison_3 => () => global.versus_takeover_card_max += 1,
            versus_mine_1 or versus_mine_2 or versus_mine_3 => () => global.versus_mine_card_max += 1,
            _ => Sponsorship.ByCommand.TryGetValue(custom_command, out var gift) ? () => Sponsor(gift) : null,
        };
        // In single player, versus_cave_1 changes nothing but still returns true, which avoids the
        // unknown command warning.
        if (world.launchdata.isMultiplayer)
            command?.Invoke();
        return command != null;

        void Sponsor(Sponsorship gift)
        {
            object[] values = [.. gift.Values];
            NetworkOf(world)?.SendImmediateMethod(VantorPacket.Target.Player, gift.Receiver, values);
            // Raised in this player's own simulation, even if there is no network to send through.
            // RebelCampAbilityCharger adds it to its base charge: 0.02 makes 0.06 into 0.08 a
            // turn, or 0.04 with one camp, before any reduction for surplus insurgents.
            global.versus_camp_charge_mod += gift.CampCharge;
        }
    }
}
