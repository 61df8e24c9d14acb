using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class WorldSimulation
{
    void CollectSideIncome()
    {
        float before = dollar_currency;
        AddSideIncome();
        ledger.Record(Locale.T("Side income"), dollar_currency - before);
    }

    void AddSideIncome()
    {
        if (world.partner == Partner.Banker)
        {
            dollar_interest_pot += 0.0045f * dollar_currency;
            PayOutInterest();
        }
        else if (world.partner == Partner.Smuggler)
        {
            dollar_interest_pot += corruption * corruption;
            PayOutInterest();
        }

        if (warlord_fort)
        {
            dollar_interest_pot += 0.03f * num_forts;
            PayOutInterest();
        }

        if (corrupt_nat_soldiers && total_nat_soldiers > 0 && Utils.Chance(0.02f * total_nat_soldiers))
        {
            corruption += 0.05f;
            dollar_currency += 1f;
        }

        if (IsScenario(OfficialScenario.Omnigovernor))
        {
            dollar_interest_pot += 0.003f * dollar_currency + corruption * corruption;
            Log.Info("Banker interest money - omnibanker {0}", dollar_interest_pot);
            PayOutInterest();
        }
    }

    // The pot releases one coin at a time, so a windfall arrives as a trickle.
    void PayOutInterest()
    {
        if (dollar_interest_pot < 1f)
            return;
        dollar_currency += 1f;
        dollar_interset_pot_TOTAL += 1f;
        dollar_interest_pot -= 1f;
    }

    // The income of each turn goes into a pot, which is paid out once a month; for some governors once a year.
    void PayBudget()
    {
        float funding = FundingFactor();
        pot_turn_increase = funding * IncomePerTurn();
        dollar_currency_pot += pot_turn_increase;

        bool yearly = IsScenario(OfficialScenario.Omnigovernor) || world.partner == Partner.Economist;
        if ((yearly ? world.simulator.weekOfYear : world.simulator.weekOfMonth) != 0)
            return;

        if (yearly)
            corruption += 0.03f;
        // The adjustments only move money between paydays, because the pot loses exactly what is paid out.
        float amount = MathF.Floor(dollar_currency_pot);
        if (difficulty > Difficulty.Normal)
            amount = MathF.Max(0f, amount - Rand1.Int(0, yearly ? 5 : 2));
        if (random_budget_variance > 0f)
            amount += MathF.Max(0f, Rand.Float(-2f * random_budget_variance, 2f * random_budget_variance));
        amount = MathF.Max(0f, amount);
        if (funding > 0f && amount < 1f)
            amount += 1f;

        dollar_currency += amount;
        dollar_currency_pot -= amount;
        ledger.Record(Locale.T("Budget"), amount);
    }

    float IncomePerTurn()
    {
        float cap = max_authority_income;
        float fromExile = HasHired(Staff.WealthyExile) ? 0.085f * cap : 0f;
        float fromReputation = ReputationShare() * (cap - fromExile);

        // On the easier levels, taxes make up for part of what a poor reputation costs.
        float tax = 0.5f * stability_tax_mod * stability_perc;
        if (difficulty is Difficulty.Casual or Difficulty.Normal)
            tax = MathF.Max(
                tax,
                (difficulty == Difficulty.Casual ? 0.6f : 0.4f) * (cap - (fromExile + fromReputation))
            );

        return tax + fromExile + fromReputation + base_pot_turn_increase;
    }

    // The mean of the current and the lowest reputation, as shares of the highest. In the first turn there is no
    // highest one yet.
    float ReputationShare() =>
        max_authority == 0f
            ? 1f
            : Maths.Clamp01(Utils.Average(authority / max_authority, lowest_authority / max_authority));

    float FundingFactor()
    {
        float factor = budget_deadline != 0 && gameturn >= budget_deadline ? 0f : 1f;
        if (golden_age_turns > 0)
            factor *= gameturn <= golden_age_turns ? 1.5f : 0.25f;
        return factor;
    }

    void ApplySoftCap()
    {
        if (dollar_softcap <= 0f || dollar_currency <= dollar_softcap)
            return;
        float before = dollar_currency;
        dollar_currency = dollar_softcap + (before - dollar_softcap) * Rand.Float(0.96f, 1f);
        App.sharedSettings.cloud.money_lost_to_accountants += before - dollar_currency;
        ledger.Record(Locale.T("Money Lost to 'Creative Accountants'"), dollar_currency - before);
    }
}
