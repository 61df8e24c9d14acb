namespace vantor.game;

// The checks that can lock an option, and the effects that do not depend on chance. An option's code runs to describe
// the option, and again, with outcome set, when it is chosen. An effect adds its line to the description each time, but
// only changes the world if outcome is set.
public partial class GameDecisions
{
    void dollar_funds_check(int dollar_cost)
    {
        CurrentOption.price = dollar_cost;
        RequireFunds(dollar_cost);
    }

    /// <summary>Locks the option unless the player has this much money. Its price may be lower.</summary>
    void RequireFunds(int amount)
    {
        if (global.dollar_currency < amount && !global.allow_funds_overdraft)
            Lock("Insufficient Funds", "To choose this option, {operation} needs ${0}.", amount);
    }

    void reputation_funds_check(int reputation_cost)
    {
        if (global.shownAuthority >= reputation_cost)
            return;
        // The text asks for one more than the price, because a reputation of 4.7 is too low for 5, but shown as 5.
        Lock(
            "Reputation too low",
            "{operation} has insufficient Reputation to choose this option. You have {1:F0} but you need {0:F0} Reputation.",
            reputation_cost + 1,
            global.shownAuthority
        );
    }

    void no_extend_check()
    {
        if (global.coalition_no_extend)
            Lock("Extended Deployment", "There is no option to extend deployment of coalition soldiers further.");
    }

    void intel_check()
    {
        if (!local.full_intel)
            Lock("No Intel", "{operation} doesn't know enough about the zone to choose this option.");
    }

    void security_check()
    {
        if (local.security_level_perc < 1)
            Lock("Security too low", "The zone is insecure. You can't choose this option");
    }

    void auth_gain(bool outcome, int change)
    {
        if (change == 0)
            return;
        Flavour("Gain {0} Reputation.", change);
        if (!outcome)
            return;
        Good("Reputation increases", "{operation} gains {0} reputation", change);
        global.auth_change_other += change;
    }

    void auth_loss(bool outcome, int change)
    {
        if (change == 0)
            return;
        Flavour("Lose {0} Reputation.", change);
        reputation_funds_check(change);
        if (!outcome)
            return;
        Bad("Reputation decreases", "{operation} loses {0} reputation", change);
        global.auth_change_other -= change;
    }

    void dollar_cost(bool outcome, int change)
    {
        if (change == 0)
            return;
        Flavour("Costs {0}", Locale.Money(change));
        dollar_funds_check(change);
        if (!outcome)
            return;
        Bad("Funds lost", "{operation} pays {0}", Locale.Money(change));
        global.dollar_currency -= change;
    }

    void dollar_bonus(bool outcome, int change)
    {
        if (change == 0)
            return;
        Flavour("Gain {0}.", Locale.Money(change));
        if (!outcome)
            return;
        Good("Funds received", "{operation} gains {0}", Locale.Money(change));
        global.dollar_currency += change;
    }

    void region_support_gain(bool outcome, NamedFloat support_gain)
    {
        Flavour("{0}", support_gain);
        if (!outcome)
            return;
        Good(
            "Support Level increases",
            "{operation_s} decision pleases the population of {region}.\n{0}.",
            support_gain
        );
        global.gov_perception_max += support_gain.value;
    }

    void region_support_fall(bool outcome, NamedFloat support_fall)
    {
        Flavour("{0}", support_fall);
        if (!outcome)
            return;
        Bad("Support Level falls", "{operation_s} decision angers the population of {region}.\n{0}.", support_fall);
        global.gov_perception_max -= support_fall.value;
    }

    // The effects from here to GiveMoney add no result box, because the option adds its own.

    void LocalSupportBoost(bool outcome, NamedFloat change)
    {
        Flavour("{0}.", change);
        if (outcome)
            ShiftZoneSupport(change.value);
    }

    void LocalSupportFall(bool outcome, NamedFloat change)
    {
        Flavour("{0}.", change);
        if (outcome)
            ShiftZoneSupport(-change.value);
    }

    void GlobalSupportBoost(bool outcome, NamedFloat change)
    {
        Flavour("{0}.", change);
        if (outcome)
            ShiftRegionSupport(change.value);
    }

    void GlobalSupportFall(bool outcome, NamedFloat change)
    {
        Flavour("{0}.", change);
        if (outcome)
            ShiftRegionSupport(-change.value);
    }

    void GainCorruption(bool outcome, NamedFloat change)
    {
        Flavour("{0}.", change);
        if (outcome)
            RaiseCorruption(change.value);
    }

    void GiveReputation(bool outcome, int reputation)
    {
        if (reputation < 1)
            return;
        Flavour("Gain {0} Reputation.", reputation);
        if (outcome)
            global.auth_change_other += reputation;
    }

    void TakeReputation(bool outcome, int reputation, bool locksIfTooLow)
    {
        if (reputation < 1)
            return;
        if (locksIfTooLow)
            reputation_funds_check(reputation);
        Flavour("Lose {0} Reputation.", reputation);
        if (outcome)
            global.auth_change_other -= reputation;
    }

    void AddCost(bool outcome, int cost)
    {
        Flavour("Costs {0}.", Locale.Money(cost));
        dollar_funds_check(cost);
        if (outcome)
            global.dollar_currency -= cost;
    }

    void GiveMoney(bool outcome, int amount)
    {
        Flavour("Gain {0}.", Locale.Money(amount));
        if (outcome)
            global.dollar_currency += amount;
    }

    /// <summary>An additional effect for one governor. Its description must be translated already.</summary>
    void PartnerBonus(bool outcome, Partner partner, string outcomeDescription, Action outcomeFunction)
    {
        if (!ReferenceEquals(partner, world.partner))
            return;
        Flavour("");
        Flavour("{0} Governor Bonus.", default_chance(1));
        if (!outcome)
            return;
        ResultSpecial(Text("{governor}"), outcomeDescription, partner);
        outcomeFunction();
        world.achievements.Unlock(Achievement.roll_initiative);
    }

    /// <summary>
    /// Makes the region's people favour the government, and turns them away from the insurgents by a share of the same
    /// amount.
    /// </summary>
    void ShiftRegionSupport(float amount, float hostileShare = 1)
    {
        global.gov_perception_max += amount;
        global.hostile_perception_max -= hostileShare * amount;
    }

    /// <summary>
    /// Makes the zone's people favour the government, and turns them away from the insurgents by a share of the same
    /// amount.
    /// </summary>
    void ShiftZoneSupport(float amount, float hostileShare = 1)
    {
        local.gov_perception_local_mod += amount;
        local.hostile_perception_local_gov_mod -= hostileShare * amount;
    }

    void RaiseCorruption(float amount)
    {
        global.corruption += amount;
        global.corruption_max += amount;
    }
}
