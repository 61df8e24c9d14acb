/*
 * Confronts the player with a large unspent budget and offers to give it to charity, put it into
 * the military or keep it. hoarding_money derives the sum at stake from numchosen, draws shares
 * and chances once and captures them in the options. Each option passes them to a method that only
 * describes the choice when outcome is false and also carries it out when it is true. The price
 * charged is therefore the price shown.
 */
namespace vantor.game;

// The decision about a budget that is not spent. Each time, more money is at stake. An option that has been chosen
// several times achieves less with the same money.
public partial class GameDecisions
{
    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 80)]
    bool? hoarding_money()
    {
        // This script also runs during registration, when Find still returns null.
        float cost_scale = 1 + 0.25f * (Find(nameof(hoarding_money))?.numchosen ?? 0);
        // The scale grows by 0.25 with each numchosen, so the sum is 40 at 0, 50 at 1 and 80 at 4.
        int surplus = Maths.RoundToInt(cost_scale * 40);
        // The floor of 100 decides until numchosen reaches 7, when surplus becomes 110 and takes
        // over. The money is tested first, so no random number is drawn while there is too little
        // of it.
        if (condition_global)
            return global.dollar_currency >= 100 && global.dollar_currency >= surplus && Utils.Chance(0.2f);
        // Weaker than the condition above: the budget may have dropped below 100 as long as it
        // still covers surplus, which is the most that an option can cost.
        if (valid_check)
            return global.dollar_currency >= surplus;
        if (!present_decision)
            return null;

        Present(
            "{operation} runs large budget surplus",
            "It is important that taxpayers and the international community feel that its money is being spent effectively. What should {operation} do?",
            "news"
        );
        float charityShare = Rand.Float(0.6f, 1);
        float militaryShare = Rand.Float(0.6f, 1);
        float charityGraftChance = Rand.Float(0.5f, 0.7f);
        float militaryGraftChance = Rand.Float(0.5f, 0.9f);
        float hoardGraftChance = Rand.Float(0.3f, 0.6f);
        float cutChance = 0.01f + 0.1f * cost_scale * Rand.Float(0.6f, 1);
        // With two earlier donations the divisor is still 1, with four it is 2: a share of 1 at a
        // scale of 2 then gives 7 / 2 = 3.5. The military divisor is still 1 after three choices,
        // but then rises by 1 each time instead of 0.5.
        float support = charityShare * cost_scale * 3.5f / MathF.Max(0.5f * TimesChosen("civil_money"), 1);
        float strength = militaryShare * cost_scale * 3.5f / MathF.Max(TimesChosen("military_money") - 2, 1);

        AddOption(
            "civil_money",
            outcome =>
            {
                DonateSurplus(outcome, Maths.RoundToInt(charityShare * surplus), support);
                corruption_increase(outcome, corruption_high, charityGraftChance);
            }
        );
        AddOption(
            "military_money",
            outcome =>
            {
                ArmWithSurplus(outcome, Maths.RoundToInt(militaryShare * surplus), strength);
                corruption_increase(outcome, corruption_high, militaryGraftChance);
            }
        );
        AddOption(
            "keep_money",
            outcome =>
            {
                // The yearly cut is 4 at a scale of 1 and 6 at a scale of 2.
                KeepSurplus(outcome, cutChance, Maths.RoundToInt(2 * cost_scale) + 2);
                corruption_increase(outcome, corruption_medium, hoardGraftChance);
            }
        );
        return null;
    }

    void DonateSurplus(bool outcome, int cost, float support)
    {
        dollar_funds_check(cost);
        string effect = Text(
            TimesChosen("civil_money") > 0 ? "Further increase Support Level." : "Increase Support Level."
        );
        Describe("Donate to charity", "Donate money to local charities.\n{1}\nCosts ${0}.", cost, effect);
        if (!outcome)
            return;
        Good("Donate to charity", "Donated money to local charities.\n{0}", effect);
        ShiftRegionSupport(support, hostileShare: 0.5f);
        global.dollar_currency -= cost;
        global.hoarding_decision_fire_count++;
    }

    void ArmWithSurplus(bool outcome, int cost, float strength)
    {
        dollar_funds_check(cost);
        string effect = Text(
            TimesChosen("military_money") > 0
                ? "Further increase National Soldier Strength."
                : "Increase National Soldier Strength."
        );
        Describe("Fund Military", "Increase Military budgets.\n{1}\nCosts ${0}.", cost, effect);
        if (!outcome)
            return;
        Good("Fund Military", "Increased Military budgets.\n{0}", effect);
        global.nat_soldier_strength_mult += strength;
        global.dollar_currency -= cost;
        global.hoarding_decision_fire_count++;
    }

    void KeepSurplus(bool outcome, float cutChance, int annualCut)
    {
        Describe(
            "Do nothing",
            "Keep hold of budget for emergency spending.\n{0} Decrease Annual Budget.",
            default_chance(cutChance)
        );
        LastRowIsChance(cutChance);
        if (!outcome)
            return;

        // Rolled only when the option is carried out, not when it is described. The cap leaves at
        // least one chance in twenty that the budget stays unchanged, however large the scale has
        // become.
        if (RecordChance(Utils.Chance(Maths.Clamp(cutChance, 0, 0.95f))))
        {
            Bad(
                "Annual Budget Reduced",
                "The international community is angry with your decision.\nAnnual Budget reduced by ${0}.",
                annualCut
            );
            // Spreads the yearly cut over the turns of a year. Without the cast, integer division
            // would drop the fraction.
            float cutEachTurn = (float)annualCut / Simulator.TurnsPerYear;
            global.base_pot_turn_increase -= cutEachTurn;
            EngineLog.Info($"Reduction: {cutEachTurn}");
        }
        else
        {
            Neutral(
                "Annual Budget Unchanged",
                "The international community accepts your reasoning.\nAnnual Budget unchanged."
            );
        }
        global.hoarding_decision_fire_count++;
    }
}
