/*
 * Carries the effects of an initiative over into the simulation. Apply adds the change fields,
 * multiplied by dir, to the global values group by group, then unlocks perks and either brings the
 * initiative into force or takes it back. The order counts: training times and costs are shifted
 * first, because ComeIntoForce trains units with the new times. ComputeCorruptionChange and
 * ReputationLoss change nothing themselves, so the screen uses them for its preview as well.
 */
using System.Globalization;

namespace vantor.game;

public partial class Tech
{
    /// <summary>
    /// The floor for corruption_max in ComeIntoForce, which keeps reductions from taking it to zero
    /// or below.
    /// </summary>
    const float MinCorruptionRisk = 0.0001f;
    /// <summary>
    /// The achievement needs more than this; exactly 15 is not enough.
    /// </summary>
    const float RunawayInflation = 15;

    /// <summary>
    /// True only while RunCommand is running, so that code reached from the command can tell that
    /// this initiative is the cause.
    /// </summary>
    bool isBeingApplied;

    /// <summary>Applies the initiative's effects and its loss of Reputation, but not its price in money.</summary>
    /// <param name="dir">
    /// Always 1 in the game. -1 reverts only the changes that are multiplied by it, and locks the initiative's ability.
    /// The perk, the flags and the factor for inflation are even applied again.
    /// </param>
    public void Apply(WorldSimulation global, WorldController world, int dir)
    {
        // Keeps a count for each group name, which goes up by 1 on applying and down by 1 on
        // reverting. Initiatives without a group are not counted.
        if (!string.IsNullOrEmpty(init_group_1))
            world.techs.init_group_1[init_group_1] += dir;
        // Booked in auth_change_other and not taken from authority here, so the percentage in
        // ReputationLoss still refers to the present authority.
        global.auth_change_other -= dir * ReputationLoss(global);
        ShiftSupport(global, dir);
        ShiftBuilding(global, world.zoneactions.global_builder_pool, dir);
        ShiftEconomy(global, dir);
        ShiftForces(global, dir);
        ScaleInflation(global);
        // Has to run before ComeIntoForce, which reads the training times for its new units.
        ShiftTraining(global, world.deployment, dir);
        // Comes after ShiftEconomy, because the sum of several discounts could take the cost
        // factor to zero or below.
        Utils.EnsureIsPositive(ref global.tech_cost_mod, "tech_cost_mod");
        ShiftCooldown(world.abilities, dir);

        // The command runs before ComeIntoForce, so on a first purchase it still finds is_applied
        // false.
        if (dir >= 1)
        {
            isBeingApplied = true;
            RunCommand(global, world);
            isBeingApplied = false;
        }
        UnlockPerk(global, world);
        UnlockOpponentsPerk(global, world);

        if (dir >= 1)
            ComeIntoForce(global, world);
        else
            Devolve(world);

        // The flag to clear comes last, so it wins if both fields name the same flag.
        SetFlag(global, change_bool_to_true, true);
        SetFlag(global, change_bool_to_false, false);
        // Tested at the end, when the initiative's own effect on inflation has been counted.
        if (global.total_inflation > RunawayInflation)
            world.achievements.Unlock(Achievement.inflation_high);
    }

    /// <summary>How much applying the initiative would raise the risk of corruption.</summary>
    public float ComputeCorruptionChange(WorldSimulation global, WorldController world, int dir) =>
        dir < 1
            ? 0
            : (corruption_change_perc == 0 ? 0 : global.corruption_max * corruption_change_perc)
                + base_corruption_change * global.corruption_increase_mod;

    /// <summary>How much Reputation applying the initiative costs, in addition to its price in money.</summary>
    public float ReputationLoss(WorldSimulation global) =>
        IsPerkTech() ? 0 : support_cost_to_do + authority_perc_cost_to_do * global.authority;

    /// <summary>
    /// Plain sums, so a call with dir -1 takes back what a call with 1 has added, apart from
    /// rounding.
    /// </summary>
    void ShiftSupport(WorldSimulation global, int dir)
    {
        global.gov_perception_max += dir * global_gov_perception_max;
        global.hostile_perception_max += dir * global_hostile_perception_max;
        global.visual_pro_gov += dir * visual_pro_gov;
        global.visual_rebel_support += dir * visual_rebel_support;
        global.rural_civilian_terrain_mod += dir * rural_civilian_terrain_mod_change;
        global.urban_civilian_terrain_mod += dir * urban_civilian_terrain_mod_change;
        global.remote_civilian_terrain_mod += dir * remote_civilian_terrain_mod_change;
        global.stability_clampdown += dir * stability_clampdown_change;
        global.negotiation_modifier += dir * negotiation_modifier_change;
        global.pr_mod += dir * pr_mod_change;
    }

    /// <summary>
    /// The array is the shared pool of builders and is changed in place. The enum values serve as
    /// its indices.
    /// </summary>
    void ShiftBuilding(WorldSimulation global, int[] builders, int dir)
    {
        builders[(int)ZoneActions.Builder.Generic] += dir * max_generic_builder_change;
        builders[(int)ZoneActions.Builder.Urban] += dir * max_urban_builder_change;
        builders[(int)ZoneActions.Builder.Rural] += dir * max_rural_builder_change;
        builders[(int)ZoneActions.Builder.Remote] += dir * max_remote_builder_change;
        global.build_point_remote_support += dir * build_point_remote_support_change;
        global.build_point_urban_support += dir * build_point_urban_support_change;
        global.build_point_rural_support += dir * build_point_rural_support_change;
        global.build_points += dir * build_points_change;
        global.civilian_mutation += dir * civilian_mutation_change;
    }

    /// <summary>
    /// The discounts and factors are added up, not multiplied, so two initiatives of -0.1 each
    /// lower a factor of 1 to 0.8.
    /// </summary>
    void ShiftEconomy(WorldSimulation global, int dir)
    {
        global.civilian_tech_time_discount += dir * civilian_tech_time_discount_change;
        global.civilian_tech_time_discount_num_change += dir * civilian_tech_time_discount_num_change;
        global.military_tech_time_discount += dir * military_tech_time_discount_change;
        global.corruption_reduction_perc += dir * corruption_reduction_perc_change;
        global.inflation_multiplier += dir * inflation_multiplier_change;
        global.num_anti_corrupt_team += dir * num_anti_corrupt_team_change;
        global.tech_cost_mod += dir * tech_cost_mod_change;
    }

    void ShiftForces(WorldSimulation global, int dir)
    {
        global.nat_soldier_strength_mult += dir * nat_soldier_strength_mult_change;
        global.soldier_unit_strength_mult += dir * soldier_unit_strength_mult_change;
        global.soldier_n2g_sup_perception += dir * soldier_n2g_sup_perception_change;
        global.soldier_n2r_sup_perception += dir * soldier_n2r_sup_perception_change;
        global.airstrike_accuracy += dir * airstrike_accuracy_change;
        global.airstrike_strength += dir * airstrike_strength_change;
    }

    /// <summary>
    /// Scales the inflation of all three areas, both temporary and base, and not just that of the
    /// initiative's own area. A change of -0.1 gives the factor 0.9 and turns 10 into 9; a change
    /// of 0 leaves it as it is.
    /// </summary>
    void ScaleInflation(WorldSimulation global)
    {
        float factor = 1 + inflation_change_perc;
        global.civ_temp_inflation *= factor;
        global.mil_temp_inflation *= factor;
        global.gov_temp_inflation *= factor;
        global.civ_base_inflation *= factor;
        global.mil_base_inflation *= factor;
        global.gov_base_inflation *= factor;
    }

    /// <summary>
    /// Shifts the times for future units and passes the same change to the deployment. The
    /// initiative's own unit is spawned after this with the new time, so the change counts once for
    /// it.
    /// </summary>
    void ShiftTraining(WorldSimulation global, Deployment deployment, int dir)
    {
        global.nat_soldier_train_time += dir * nat_soldier_training_change;
        global.int_soldier_train_time += dir * int_soldier_training_change;
        deployment.UpdateTrainingTimes(dir * nat_soldier_training_change, Partisan.National);
        deployment.UpdateTrainingTimes(dir * int_soldier_training_change, Partisan.International);
    }

    /// <summary>
    /// Passes the new total to ModifyCooldown, not the difference: a modifier of 1 with a change of
    /// -0.1 is set to 0.9. Nothing happens if the ability cannot be found.
    /// </summary>
    void ShiftCooldown(AbilitySystem abilities, int dir)
    {
        if (aa_ident != AbilityType.None && abilities.Find(aa_ident, SubAbilityType.passive)?.parent is { } ability)
            ability.ModifyCooldown(ability.aa_cooldown_modifier + dir * aa_cooldown_modifier_change);
    }

    /// <summary>
    /// The perk is stored as text and has to be a whole number. Bad or unknown numbers are logged
    /// and skipped, and the rest of Apply goes on.
    /// </summary>
    void UnlockPerk(WorldSimulation global, WorldController world)
    {
        if (string.IsNullOrEmpty(unlock_perk))
            return;
        if (!int.TryParse(unlock_perk, CultureInfo.InvariantCulture, out var number))
            Log.Warning("Expected an integer in unlock_perk, got {0}", unlock_perk);
        else if (Perk.FindByIdent(number) is { } perk)
        {
            // The perk is applied before the two displays are refreshed, so that they show it.
            perk.ApplyWhileInGame(global, world);
            world.gameView.perkBox?.ReloadPerks();
            world.gameView.commandWindow.buff.RefreshPerks();
        }
        else
            Log.Warning("Could not find perk with ident {0}", number);
    }

    /// <summary>
    /// Sends the perk's number to the other player's game, which is asked to call UnlockPerkRemote.
    /// Nothing is sent outside versus matches or without a network.
    /// </summary>
    void UnlockOpponentsPerk(WorldSimulation global, WorldController world)
    {
        if (!global.IsVersus || string.IsNullOrEmpty(unlock_perk_remote))
            return;
        if (int.TryParse(unlock_perk_remote, CultureInfo.InvariantCulture, out var number))
            NetworkOf(world)
                ?.SendMethod(VantorPacket.Target.Player, nameof(MultiplayerInteractor.UnlockPerkRemote), number);
        else
            Log.Warning("Could not find perk with ident {0}", 0);
    }

    void Devolve(WorldController world)
    {
        // Only warns; the ability is locked and the flag cleared all the same.
        if (!is_applied)
            Log.Warning("Tech '{0}' was already devolved. Now it's devolved again.", ident);
        if (enable_aa != AbilityType.None)
            world.abilities.Lock(enable_aa, SubAbilityType.passive);
        is_applied = false;
    }

    /// <summary>
    /// The part of Apply that only a purchase reaches. It starts training or hands out attachments,
    /// unlocks the ability, raises corruption, and marks the initiative as applied at the end.
    /// </summary>
    void ComeIntoForce(WorldSimulation global, WorldController world)
    {
        int tankTraining = give_attachments == AttachmentType.Tank ? global.tank_attachment_training_mod : 0;
        if (nat_manpower_change > 0)
            Train(world, nat_manpower_change, Partisan.National, global.nat_soldier_train_time + tankTraining);
        if (int_manpower_change > 0)
            Train(world, int_manpower_change, Partisan.International, global.int_soldier_train_time + tankTraining);
        // Attachments go to the pool only if the initiative trains nobody. Otherwise Train sends
        // them along with the unit.
        if (nat_manpower_change == 0 && int_manpower_change == 0 && give_attachments != AttachmentType.None)
            AddAttachmentToPool(world.tokenAttachments);

        gameturn_applied = global.gameturn;
        // Only warns; a second application adds its effects once more.
        if (is_applied)
            Log.Warning("Tech '{0}' is now applied more than once.", ident);
        if (enable_aa != AbilityType.None)
            world.abilities.Unlock(enable_aa, SubAbilityType.passive);

        // With corruption_max 0.2, corruption_change_perc 0.1, a base change of 0.05 and a
        // modifier of 1.2, the new value is 0.2 + 0.02 + 0.06 = 0.28.
        global.corruption_max = MathF.Max(
            global.corruption_max + ComputeCorruptionChange(global, world, 1),
            MinCorruptionRisk
        );
        // Raised after the risk has been worked out, so the initiative's own change to the
        // modifier affects only later ones.
        global.corruption_increase_mod += corruption_increase_mod_change;
        // Existing corruption moves by twice the percentage: -0.1 multiplies it by 0.8.
        global.corruption *= 1 + 2 * corruption_change_perc;
        is_applied = true;
    }

    void Train(WorldController world, int units, Partisan party, int turns) =>
        world.deployment.SpawnTrainee(units, party, turns, [give_attachments]);

    void AddAttachmentToPool(TokenAttachments attachments)
    {
        // Without a button there is no count to raise, so the attachment is logged and not handed
        // out.
        if (attachments.GetInstance(give_attachments) is not { } button)
        {
            Log.Error(
                "Could not find attachment button for attachment {0}. Shouldn't happen, yet here we are.",
                give_attachments
            );
            return;
        }
        Log.Info("Making one {0} available.", give_attachments);
        button.IncreaseAvailable(1);
        // Refreshed after the count has gone up, so that the button shows the new number.
        attachments.ReloadGUI(button);
    }

    /// <summary>
    /// The name of the enum value is used as the name of the variable in global, so the two have to
    /// match exactly. A mismatch shows up only at run time, as the warning below.
    /// </summary>
    void SetFlag(WorldSimulation global, EnableDisableBool.Type flag, bool value)
    {
        if (flag == EnableDisableBool.Type.None || Perk.SetBool(global, flag.ToString(), value))
            return;
        Log.Warning(
            value
                ? "Tech '{0}' can't set 'global.{1}' to true. Variable is not found."
                : "Tech '{0}' can't set 'global.{1}' to false. Variable is not found.",
            ident,
            flag
        );
    }
}
