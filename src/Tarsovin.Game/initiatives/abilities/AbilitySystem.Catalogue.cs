/*
 * Builds the abilities of a game. LoadAbilities makes the common five and then, depending on the
 * mode, those of a match. Each factory method gets an ability with two parts from Build, gives the
 * active part its button through GiveButton, and sets the delegates that decide when and where a
 * part may act and what it does. The delegates read the simulation when they run, while base
 * delays and icons are settled once, at loading. The order of the list must stay as it is, because
 * saves are read by position.
 */
using static com.vantorstudios.foundation.MetaVariables;
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

public partial class AbilitySystem
{
    public void LoadAbilities()
    {
        // A second pass would append duplicates and shift the positions that saves rely on.
        if (abilities.Count > 0)
            return;
        // These come before the co-op requests, because Request looks up the airstrike, drone and
        // garrison in this list to copy their buttons, and throws if one is missing.
        abilities.AddRange([AidBuilder(), Drone(), Garrison(), Airstrike(), Ping()]);
        if (world.launchdata.IsCoop)
            LoadRequestAbilities();
        else if (world.launchdata.IsVersus)
            LoadVersusAbilities();
        Log.Verbose("Loaded {0} active abilities.", abilities.Count);
    }

    Ability AidBuilder()
    {
        var (ability, active, passive) = Build(AbilityType.DevAidBuilder, Partisan.International, delay: 9);
        GiveButton(active, 0, "ngo_builder", "aa_uitoken_ngo_builder");
        active.needs_intel = true;
        passive.global_condition = (global, _) => global.devaidbuilder_passive;
        passive.local_condition = (_, _, zone) => AbilityTargets.ForAidBuilder(zone.local);
        return ability;
    }

    Ability Drone()
    {
        var (ability, active, passive) = Build(AbilityType.Drone, Partisan.National, delay: 35);
        GiveButton(active, 1, "drone", "aa_uitoken_drone");
        // The helicopter is the same ability with other values. The second GiveButton keeps slot 1
        // but replaces icon and token, and the delay of 35 becomes 30 up to Normal difficulty, or
        // 38 above it.
        if (ability.IsHelicopter)
        {
            ability.base_delay_between_uses = global.difficulty <= Difficulty.Normal ? 30 : 38;
            GiveButton(active, 1, "helicopter", "aa_uitoken_helicopter");
        }
        // The chance is drawn anew at each check, and only if the flag is set, so about one check
        // in four fails even then.
        passive.global_condition = (global, _) => global.drone_passive && Utils.Chance(0.75f);
        passive.local_condition = (_, _, zone) => zone.ConsiderDrone();
        return ability;
    }

    Ability Garrison()
    {
        var (ability, active, passive) = Build(AbilityType.Fort, Partisan.National, delay: 40);
        GiveButton(active, 3, "fort", "aa_uitoken_fort");
        if (ability.IsSentry)
        {
            // ShowButton picks the "int" background for this party, where a garrison gets "nat".
            ability.party = (int)Partisan.International;
            GiveButton(active, 3, "turret", "aa_uitoken_sentrygun");
        }
        active.needs_intel = true;
        active.allow_rebel_controlled = false;
        active.apply = (_, _, zone, _) => OrderGarrison(zone);

        passive.global_condition = (global, _) => global.fort_passive && Utils.Chance(0.7f);
        passive.local_condition = (global, _, zone) => AbilityTargets.ForGarrison(global, zone);
        passive.apply = (_, _, zone, _) => ProposeGarrison(ability, zone);
        return ability;
    }

    Ability Airstrike()
    {
        int delay = global.HasHired(Staff.Pilot) ? 12 : 16;
        var (ability, active, passive) = Build(AbilityType.Airstrike, Partisan.International, delay);
        GiveButton(active, 2, "airstrike", "aa_uitoken_airstrike");
        active.recalculate_extra_delay_on_charge = _ => DelayForStoredCharges(ability);
        passive.global_condition = (global, _) => global.has_airstrike && Utils.Chance(0.75f);
        passive.local_condition = (global, _, zone) => AbilityTargets.ForAirstrike(global, zone);
        return ability;
    }

    Ability Ping()
    {
        var (ability, active, passive) = Build(AbilityType.Ping, Partisan.International, delay: 0);
        GiveButton(active, 3, "ping", "aa_uitoken_ping");
        active.global_condition = (_, _) => true;
        active.local_condition = (_, _, _) => 1;
        active.apply = (_, _, zone, _) => Exchanges.SendPingLocalZone(zone);
        passive.button_state = "ping";
        passive.slot_index = 3;
        // Rules out automatic pings, as does the score of 0 below. UnlockAllPassive also passes
        // over this part, because it has a slot.
        passive.global_condition = (_, _) => false;
        passive.local_condition = (_, _, _) => 0;
        return ability;
    }

    /// <summary>
    /// Creates an ability with its two parts: the player drops the active one on a zone, and the passive one is used
    /// automatically.
    /// </summary>
    (Ability, Ability.SubAbility active, Ability.SubAbility passive) Build(AbilityType type, Partisan party, int delay)
    {
        var ability = new Ability(this, type) { party = (int)party, base_delay_between_uses = delay };
        var active = new Ability.SubAbility(ability, SubAbilityType.active);
        var passive = new Ability.SubAbility(ability, SubAbilityType.passive);
        // Only the active part gets default conditions here. Callers such as Ping replace them
        // where needed, and the passive part's conditions are left to the caller.
        active.global_condition = active.default_global_condition;
        active.local_condition = active.default_local_condition;
        ability.Add(active);
        ability.Add(passive);
        return (ability, active, passive);
    }

    /// <summary>
    /// The slot is an index into buttonslots, from 0 to 3. With one out of range, unlocking the
    /// part logs a warning and shows no button.
    /// </summary>
    static void GiveButton(Ability.SubAbility part, int slot, string icon, string token)
    {
        part.slot_index = slot;
        part.button_state = icon;
        part.token_image = token;
    }

    /// <summary>
    /// In Covert Ops the turret is placed at once and not counted. Otherwise the order raises
    /// potential_num_forts, which also lengthens the delay that ProposeGarrison works out next.
    /// </summary>
    void OrderGarrison(ZoneController zone)
    {
        if (global.IsScenario(OfficialScenario.CovertOps))
        {
            zone.SpawnGenericBuilding(GenericBuildingToken.Type.SentryTurret);
            return;
        }
        global.potential_num_forts++;
        world.gameDecisions.ForceDecision("auto_fort_placement", zone);
    }

    // Marks the zone for a decision about a garrison. The delay until the next one grows with every garrison, whether
    // built or proposed.
    void ProposeGarrison(Ability garrison, ZoneController zone)
    {
        // ForGarrison scores a marked zone 0, so it is not proposed again while the mark stands.
        zone.local.spawn_fort_here = true;
        global.potential_num_forts++;
        // The count already includes this proposal. With a base of 40, the first one gives 40 * (0
        // + 1) + 30 = 70, or 50 with an Engineer.
        garrison.extra_delay_between_uses =
            garrison.base_delay_between_uses * (global.num_forts + global.potential_num_forts)
            + (global.HasHired(Staff.Engineer) ? 10 : 30);
    }

    /// <summary>
    /// Each stored charge adds a share of the base delay plus the extra so far, so the extra
    /// compounds. With a base of 16 and two charges outside versus, it goes from 1.6 to 1.6 + 0.1 *
    /// 17.6 = 3.36, rounded to 3. Without charges it is 0.
    /// </summary>
    int DelayForStoredCharges(Ability ability)
    {
        float rate = global.IsVersus ? 0.2f : 0.1f;
        float delay = 0;
        for (int charges = ability.GetCombinedMultiplayerChargeCount(); charges > 0; charges--)
            delay += rate * (delay + ability.base_delay_between_uses);
        return Maths.RoundToInt(delay);
    }
}
