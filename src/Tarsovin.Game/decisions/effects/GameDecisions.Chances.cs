/*
 * Works out the odds of an option's side effects, lists them in the option's text and applies
 * those that come true. A typical effect derives a chance from the global or local state, passes
 * it to Risk or Hope, stops if that returns false, and otherwise reports with Bad or Good and
 * changes the simulation. Risk and Hope go through Gamble, which adds the line with ShowChance and
 * then rolls and stores the result with RecordChance. RecordChance writes to the last entry of
 * CurrentOption.chances, so no other chance may be listed between showing a line and recording its
 * result.
 */
namespace vantor.game;

// The uncertain effects of an option. An option's code runs first to list what may happen, and again, with outcome set,
// when the player chooses it. Only then is the chance rolled.
public partial class GameDecisions
{
    /// <summary>
    /// Below this chance, corruption_increase and cost_overrun leave the effect out altogether,
    /// both the line and the roll.
    /// </summary>
    const float NegligibleRisk = 0.01f;

    /// <summary>
    /// Adds a line in which {0} is the chance, if that is above 0. Returns true if the player has chosen the option and
    /// the effect comes true.
    /// </summary>
    bool Risk(bool outcome, float chance, string line, params object[] args) =>
        Gamble(outcome, chance, isHopeful: false, line, args);

    /// <summary>Like <see cref="Risk"/>, for a good effect.</summary>
    bool Hope(bool outcome, float chance, string line, params object[] args) =>
        Gamble(outcome, chance, isHopeful: true, line, args);

    bool Gamble(bool outcome, float chance, bool isHopeful, string line, object[] args)
    {
        // Written as "not above 0" so that NaN is turned away too, which "chance <= 0" would let
        // through. No line is added and no result is recorded, so the entry of an earlier chance
        // stays untouched.
        if (chance is not > 0)
            return false;
        ShowChance(chance, isHopeful, line, args);
        // While the option is only being listed, the && stops before the draw, so no random number
        // is used and cameTrue is not set.
        return outcome && RecordChance(Utils.Chance(chance));
    }

    /// <summary>
    /// Sets the option's explanation to a possible loss of reputation. For losses that the option's own lines do not
    /// mention.
    /// </summary>
    void WarnOfLoss(float reputation, float chance = 1)
    {
        if (reputation <= 0 || chance <= 0)
            return;
        string loss = Text("Lose {0} Reputation.", reputation);
        // A certain loss is stated without odds; below 1, the chance is put in front. This
        // replaces any explanation set before.
        CurrentOption.explanation = chance < 1 ? $"{default_chance(chance)} {loss}" : loss;
        CurrentOption.isCaptionGood = false;
    }

    /// <summary>
    /// Only adds the line of a <see cref="Risk"/>, however small the chance. For options that make the random draw
    /// themselves.
    /// </summary>
    void ShowRisk(float chance, string line, params object[] args) => ShowChance(chance, isHopeful: false, line, args);

    /// <summary>Like <see cref="ShowRisk"/>, for a good effect.</summary>
    void ShowHope(float chance, string line, params object[] args) => ShowChance(chance, isHopeful: true, line, args);

    void ShowChance(float chance, bool isHopeful, string line, object[] args)
    {
        // Flavours.Count is the index that the next flavour will get, so this must come before the
        // call to Flavour.
        CurrentOption.isHopeful[CurrentOption.flavours.Count] = isHopeful;
        // The chance takes {0}, so a caller's own arguments start at {1}, as in the "{0} {1}" of
        // corruption_increase.
        Flavour(line, [default_chance(chance), .. args]);
        LastRowIsChance(chance, isHopeful);
    }

    /// <summary>Declares that the last row of the option's text so far states a chance.</summary>
    void LastRowIsChance(float chance, bool isHopeful = false)
    {
        // A flavour can hold several rows, and only the text after its last line break counts.
        string row = CurrentOption.flavours[^1].Split('\n')[^1];
        string subject = row.Replace(default_chance(chance), "");
        // Whether the chance is sure is judged by the text, not the number: a chance that
        // default_chance words the same as 1 counts as sure. The subject is the row without its
        // odds, so it does not change with them.
        CurrentOption.chances.Add(new(subject, row, isSure: row.Contains(default_chance(1)), isHopeful));
    }

    /// <summary>
    /// Stores whether the chance that was shown last came true, so that the player can read it, and returns the same
    /// value. Call this before reporting the result.
    /// </summary>
    bool RecordChance(bool cameTrue)
    {
        // The "with" expression makes a changed copy, which has to be put back in the list. At
        // least one chance must have been listed before.
        CurrentOption.chances[^1] = CurrentOption.chances[^1] with { cameTrue = cameTrue };
        return cameTrue;
    }

    // The current publicity, as a share of the most that initiatives can reach.
    float PublicityShare => global.total_pr_mod == 0 ? 0 : global.pr_mod / global.total_pr_mod;

    void corruption_increase(bool outcome, NamedFloat corruption_amount, float chance)
    {
        // Each point of corruption reduction counts fifteenfold: a chance of 0.5 with a reduction
        // of 0.02 gives 0.5 * 0.7 = 0.35. From about 0.067 the risk is 0 or negative, and the
        // effect is left out.
        float risk = chance * (1 - 15 * global.corruption_reduction_perc);
        if (risk < NegligibleRisk || !Risk(outcome, risk, "{0} {1}", corruption_amount))
            return;
        Bad(
            "Corruption Increases",
            "{operation_s} decision offers opportunities for unethical people to illegally enrich themselves.\n{0}",
            corruption_amount
        );
        RaiseCorruption(corruption_amount.value);
    }

    /// <summary>Returns true if the option is carried out and the cover-up succeeds.</summary>
    bool cover_up(bool outcome, float chance, float rep_cost)
    {
        // Corruption counts in full from 0.6 on, and intel raises the risk from half to the whole.
        // With corruption 0.2, intel 0.5 and chance 1, the risk is 0.6 * 0.75 = 0.45.
        float risk = Maths.Clamp01(global.corruption + 0.4f) * chance * (0.5f + 0.5f * global.intel);
        // Risk would return false both for an option that is not carried out and for a cover-up
        // that holds. Showing the line and drawing separately keeps the two apart.
        ShowRisk(risk, "{0} Cover up fails.");
        if (!outcome)
            return false;
        // The draw is for failure, so a false result means that the cover-up held.
        if (!RecordChance(Utils.Chance(risk)))
            return true;

        ReportFailedCoverUp(rep_cost);
        ShiftRegionSupport(-1);
        return false;
    }

    /// <summary>
    /// Makes no draw and changes only reputation. The fall in support that the message mentions is
    /// up to the caller; cover_up does it with ShiftRegionSupport.
    /// </summary>
    void ReportFailedCoverUp(float reputationLost)
    {
        Bad(
            "Cover up unsuccessful",
            "International and local communities are outraged by your actions.\nDecrease Support Level.\nLose {0} Reputation.",
            reputationLost
        );
        global.auth_change_other -= reputationLost;
    }

    void cost_overrun(bool outcome, int dollar_cost, float chance_mod, float impact_mod)
    {
        float risk = 0.7f * chance_mod;
        if (risk < NegligibleRisk || !Risk(outcome, risk, "{0} Costs overrun."))
            return;
        // Drawn once and only after the overrun has come true, so that the message and the
        // deduction use the same sum. A cost of 10 with an impact of 0.25 gives the bounds 1 and
        // 3.
        int extra = Rand1.Int(1, Maths.CeilToInt(dollar_cost * impact_mod));
        Bad(
            "Costs overrun",
            "{operation} has to foot the bill to cover the unexpected costs.\nSpent an additional ${0}.",
            extra
        );
        global.dollar_currency -= extra;
    }

    void generic_conservative_backlash(bool outcome, float chance_mod, float impact_mod)
    {
        // Either technology of a pair halves this, and having both of the pair does not halve it
        // again. One from each pair gives 0.25, and so a base risk of 0.7 * 0.25 = 0.175 before
        // stability is subtracted.
        float unreached = 1f;
        if (techs.IsApplied("remote_outreach_1") || techs.IsApplied("remote_outreach_2"))
            unreached *= 0.5f;
        if (techs.IsApplied("rural_outreach_1") || techs.IsApplied("rural_outreach_2"))
            unreached *= 0.5f;

        float risk = 0.7f * unreached - global.average_zone_stability_progress * chance_mod;
        if (!Risk(outcome, risk, "{0} Conservative backlash."))
            return;
        Bad(
            "Conservative backlash",
            "Many people are unhappy with {operation_s} decision, which they see as an attack on traditional values.\nDecrease Support Level, particularly in Rural and Remote zones."
        );
        global.rural_civilian_terrain_mod -= 0.1f * impact_mod;
        global.remote_civilian_terrain_mod -= 0.1f * impact_mod;
        global.hostile_perception_max += 2 * impact_mod;
    }

    void generic_local_support_level_fall(bool outcome, float chance_mod, NamedFloat loc_support_fall)
    {
        // Touchiness runs from 0.8 at stability 1 to 1.2 at stability 0, so an unstable zone can
        // push the product above chance_mod itself.
        if (!Risk(outcome, Touchiness(local.stability) * chance_mod, "{0} {1}.", loc_support_fall))
            return;
        Bad(
            "Zone Support Level falls",
            "{operation_s} decision angers local people in {zone}.\n{0}.",
            loc_support_fall
        );
        ShiftZoneSupport(-loc_support_fall.value, hostileShare: 0.6f);
    }

    /// <summary>Returns whether support fell.</summary>
    bool generic_regional_support_level_fall(bool outcome, float chance_mod, NamedFloat support_fall)
    {
        // The same formula as for a single zone, but with the stability of the whole region.
        if (!Risk(outcome, Touchiness(global.stability_perc) * chance_mod, "{0} {1}.", support_fall))
            return false;
        Bad("Support Level falls", "{operation_s} decision angers the local population.\n{0}.", support_fall);
        AngerRegion(support_fall.value);
        return true;
    }

    /// <summary>
    /// Takes the loss as a positive number and turns the sign itself.
    /// </summary>
    void AngerRegion(float amount) => ShiftRegionSupport(-amount, hostileShare: 0.6f);

    // People are offended more easily where life is unstable.
    static float Touchiness(float stability) => 0.8f + 0.4f * (1 - stability);

    void insurgents_help_locals(bool outcome, float chance_mod)
    {
        // Each point of presence adds 10% before chance_mod: 3 + 2 + 1 gives 0.6. The cap of 0.95
        // below means that the effect is never certain.
        float presence = global.max_rebel_territory + local.total_rebels + local.neighbours_with_rebels;
        if (!Risk(outcome, MathF.Min(0.95f, presence * 0.1f * chance_mod), "{0} Insurgents help locals."))
            return;
        Bad(
            "Insurgents help locals",
            "In {operation_s} absence, Insurgents have taken action to help the local population in {zone}.\n{0}.\nIncrease Insurgent Capability.",
            loc_support_fall_medium
        );
        // The amount is added to the zone's hostility here, instead of going through
        // ShiftZoneSupport as in generic_local_support_level_fall.
        local.hostile_perception_local_mod += loc_support_fall_medium.value;
        global.rebel_max_strength_local += 1;
    }

    void generic_good_pr(bool outcome, float chance_mod, float impact)
    {
        // Without publicity the chance is 0, and the line does not appear.
        if (!Hope(outcome, global.pr_mod * chance_mod, "{0} Publicity boosts Reputation"))
            return;
        Good("Reputation boost", "Word has got out about {operation_s} decision.\nGain {0} Reputation.", impact);
        global.auth_change_other += impact;
    }

    void generic_regional_protests(bool outcome, float chance_mod, float impact)
    {
        // Government support of 0.4 and stability progress of 0.3 leave 0.3. Once the two add up
        // to 1, there is no risk and no line.
        float discontent = 1 - (global.gov_supporter_perc + global.average_zone_stability_progress);
        if (!Risk(outcome, discontent * chance_mod, "{0} Protests."))
            return;
        Bad(
            "Protests reduce Support Level",
            "People across the region feel {operation} doesn't care about them.\nIncrease hostility."
        );
        global.hostile_perception_max += impact;
    }

    void generic_locals_join_insurgents(bool outcome, float chance_mod, int rebel_strength_increase)
    {
        // Negotiation speed lowers the appeal, but a negative speed does not raise it. With
        // chance_mod 0.5, speed 0.3 and stability progress 0.4, the risk is 0.6 * 0.7 = 0.42.
        float appeal = 2 * chance_mod - MathF.Max(0, global.new_negotiation_speed);
        if (!Risk(outcome, (1 - global.average_zone_stability_progress) * appeal, "{0} Insurgent recruitment bonus."))
            return;
        Bad(
            "Insurgent recruitment bonus",
            "Due to {operation_s} decision, there is an increase in local population joining the Insurgents.\nIncrease Insurgent Capability."
        );
        global.rebel_max_strength_local += rebel_strength_increase;
    }

    /// <summary>Returns whether support fell. This is only possible after the pledge of universal justice.</summary>
    bool universal_justice_check(bool outcome, float chance_mod, NamedFloat support_fall_amount)
    {
        // Leaving before Risk also keeps the line out of the option's text when no pledge was
        // made.
        if (!global.universal_justice)
            return false;
        // Full publicity takes a fifth off the risk; half of it gives 0.9 * chance_mod.
        if (!Risk(outcome, (1 - 0.2f * PublicityShare) * chance_mod, "{0} Anger over justice hypocrisy"))
            return false;
        Bad(
            "Anger over Universal Justice Hypocrisy",
            "People feel let down by {operation_s} decision. They feel it directly contradicts the pledge to apply justice evenly and fairly to everyone.\n{0}.",
            support_fall_amount
        );
        ShiftRegionSupport(-support_fall_amount.value);
        return true;
    }

    void generic_foreign_strength_reduce(bool outcome, float chance, float strength_reduce)
    {
        // The degree stands directly before "cut" in both texts, so it has to bring its own
        // trailing space. It is empty if default_scale returns null.
        string degree = Text(default_scale(strength_reduce, 6) ?? "");
        if (Hope(outcome, chance, "{0} Rival {1}cuts support for Insurgents.", degree))
        {
            global.rebel_max_strength_foreign -= strength_reduce;
            Good(
                "Insurgents lose support",
                "The foreign rival has {0}cut the funding and manpower that they are providing to the Insurgents... for now.\nDecrease Insurgent Capability.",
                degree
            );
        }
        else if (outcome && chance > 0)
        {
            // Hope also returns false when the option is only listed or the chance is not above 0.
            // The condition leaves just the rolls that failed, so no failure is reported for an
            // effect that was not listed.
            Bad(
                "Efforts fail",
                "{operation_s} efforts failed to prevent the foreign rival from providing support to the Insurgents.\nInsurgent Capability unchanged."
            );
        }
    }

    void bad_international_pr(bool outcome, float chance_mod, float impact)
    {
        // Publicity helps more here than in universal_justice_check: a full share halves the risk.
        if (!Risk(outcome, (1 - 0.5f * PublicityShare) * chance_mod, "{0} International anger."))
            return;
        Bad(
            "International anger damages Reputation",
            "{operation_s} actions have become a headline news item and have angered the International community.\nLose {0} Reputation.",
            Maths.CeilToInt(impact)
        );
        global.auth_change_other -= impact;
    }

    /// <summary>Returns true if the option is carried out and the warlord escapes.</summary>
    bool warlord_escapes_arrest(bool outcome)
    {
        // The lower bound of 0.1 keeps some risk even at full security. Security 0.7, corruption
        // 0.3, hostile support 0.4 and government support 0.2 give 0.3 * 0.5 = 0.15, or 0.015 with
        // soldiers in the zone. If government support outweighs the other two, no line is shown.
        float risk =
            Maths.Clamp(1 - local.security_level_max, 0.1f, 1)
            * (global.corruption_max + local.hostile_support_perc - local.gov_support_perc);
        if (local.num_soldiers > 0)
            risk *= 0.1f;
        if (!Risk(outcome, risk, "{0} Warlord escapes."))
            return false;

        Bad(
            "Warlord escapes arrest",
            "After {operation} failed to apprehend them, the warlord and his forces joined the Insurgents."
        );
        local.local_autospawn += 2;
        global.rebel_max_strength_local += 1;
        return true;
    }

    void farmers_bankrupted(bool outcome, float chance, int insurgents_join)
    {
        // Stability matters little, taking the first factor from 0.5 down to 0.4; the size of the
        // zone scales the risk in full.
        if (!Risk(outcome, (0.5f - 0.1f * local.stability) * local.relative_zone_size * chance, "{0} Farms collapse."))
            return;
        Bad(
            "Farms collapse",
            "Farmers' livelihoods are ruined. With no way to support themselves they are forced to join the Insurgents."
        );
        local.local_autospawn += Rand1.Int(1, insurgents_join + 1);
    }

    void insurgent_negotiate_object(bool outcome, float chance) => InsurgentsObject(outcome, chance, global.difficulty);

    void InsurgentsObject(bool outcome, float chance, int difficulty)
    {
        int stubbornness = difficulty == Difficulty.MegaBrutal ? 2 : 1;
        // The small deduction drops tiny risks below 0, so that they are not listed. With a
        // success share of 0.6 and a chance of 0.2, the risk is 0.075, or 0.155 on MegaBrutal.
        float risk = stubbornness * ((1 - global.peace_deal_succeed_perc) * chance) - 0.005f;
        if (!Risk(outcome, risk, "{0} Insurgent objections."))
            return;
        Bad(
            "Insurgent objections disrupt talks",
            "The Peace Talks have been set back significantly as Insurgents feel they are not being treated fairly. It will take longer to complete negotiations."
        );
        LoseNegotiationPoints(difficulty == Difficulty.MegaBrutal ? 0.6f : 0.2f);
    }

    void LoseNegotiationPoints(float share)
    {
        // The lost amount is kept in temp_negotiation_points, replacing that of an earlier loss,
        // and must be worked out before the total shrinks. With 50 points and a share of 0.2, it
        // is 10, and 40 remain.
        global.temp_negotiation_points = global.total_negotiation_points * share;
        global.total_negotiation_points -= global.temp_negotiation_points;
    }

    /// <summary>A prisoner is released or disappears. Both titles must be translated already.</summary>
    void person_release_or_kill(
        bool outcome,
        string release_title,
        string kill_title,
        float chance_mod,
        int reputation_outcome,
        float release_rep_mod,
        bool military_response
    )
    {
        float strength = global.rebel_max_strength_total;
        // Averages how strong the insurgents are against their start and how much of that strength
        // is in the field. Weaker insurgents make a release likelier: 0.5 and 0.5 give 1 / 0.51,
        // about 1.96, which a chance_mod of 0.3 turns into 0.59. The added 0.01 avoids a division
        // by zero.
        float confidence = Utils.Average(strength / global.starting_rebel_max, global.total_rebels / strength);
        float chance = 1 / (confidence + 0.01f) * chance_mod * (military_response ? RescueOdds() : 1);

        // The loss has the opposite odds of the release, 0.41 for 0.59. The chance can exceed 1,
        // so it is clamped first; no warning is then given.
        WarnOfLoss(reputation_outcome, 1 - Maths.Clamp01(chance));
        if (Hope(outcome, chance, "{0} {1}", release_title))
        {
            int gain = Maths.CeilToInt(reputation_outcome * release_rep_mod);
            ResultGood(
                release_title,
                Text("It has been confirmed that they have been released unharmed.\n Gain {0} Reputation.", gain)
            );
            global.auth_change_other += gain;
        }
        else if (outcome)
        {
            // Unlike in generic_foreign_strength_reduce, a chance of 0 leads here too: once the
            // option is carried out, the prisoner is either released or lost.
            ResultBad(
                kill_title,
                Text("They have vanished along with their captors.\nLose {0} Reputation.", reputation_outcome)
            );
            global.auth_change_other -= reputation_outcome;
        }
    }

    /// <summary>
    /// International soldiers decide the skill even if national ones are present too.
    /// </summary>
    float RescueOdds()
    {
        // Without soldiers, the player cannot choose a rescue, so the 1 only affects the caption of the locked option.
        float skill =
            local.num_int_soldiers > 0 ? 0.8f
            : local.num_nat_soldiers > 0 ? 0.4f
            : 1;
        if (!local.full_intel)
            skill *= 0.5f;
        float odds = skill * local.fight_progress;
        // With rebel_rebel below 1, the odds are at least 0.95 whatever the skill. Otherwise,
        // skill 0.8 without full intel at half fight progress gives 0.8 * 0.5 * 0.5 = 0.2.
        return local.rebel_rebel < 1 ? MathF.Max(0.95f, odds) : odds;
    }
}
