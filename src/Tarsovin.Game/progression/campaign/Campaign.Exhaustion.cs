namespace vantor.game;

// A governor who has won a map is weaker on the next ones. An adviser who has won one cannot be hired again.
public partial class Campaign
{
    const int MaxExhaustion = 3;

    /// <summary>The number of won maps for each governor's ident.</summary>
    public readonly CountSet<string> partnersPlayed = new();
    public readonly DynBitSet staffPlayed = new();

    /// <summary>The initial selection of the adviser screen.</summary>
    public DynBitSet staffSelected = new();

    public int exhaustionCount;
    public int exhaustion_intel_reduction;
    public float exhaustion_base_pot_turn_decrease;
    public float exhaustion_starting_rebel_multiplier;
    public float exhaustion_dollar_currency_reduction;

    /// <summary>Whether the player has the tactic that prevents exhaustion.</summary>
    public bool IsFullyChargedStaff() => playerUnlockedPerks.Exists(perk => perk.ident == Perk.NoExhaustion);

    /// <summary>How exhausted the governor is: the number of maps that they have won, but at most 3.</summary>
    public int GetPartnerCount(Partner governor) =>
        IsFullyChargedStaff() ? 0 : Math.Min(partnersPlayed[governor.ident], MaxExhaustion);

    /// <summary>Whether the governor is exhausted, and that has an effect on the chosen map.</summary>
    public bool IsHinderedByExhaustion(Partner governor) =>
        GetPartnerCount(governor) > 0
        && gauntlet?.perks.Exists(perk => perk.bool_enable.Contains(nameof(WorldSimulation.disable_exhaustion)))
            != true;

    /// <summary>Whether the adviser has won a map, and so cannot be hired again.</summary>
    public bool HasStaff(Staff adviser) => !IsFullyChargedStaff() && staffPlayed.Contains(adviser);

    public void UpdateGovernorExhaustion(WorldSimulation global, Partner governor)
    {
        int count = exhaustionCount = global.disable_exhaustion ? 0 : GetPartnerCount(governor);
        exhaustion_intel_reduction = Maths.RoundToInt(MathF.Pow(2 * count, 1.5f));
        exhaustion_base_pot_turn_decrease = 4 * count / (float)Simulator.TurnsPerYear;
        exhaustion_starting_rebel_multiplier = MathF.Pow(1 + 0.15f * count, 1.5f);
        exhaustion_dollar_currency_reduction = MathF.Pow(5 * count, 1.5f);
    }

    public void ApplyGovernorExhaustion(WorldSimulation global, Partner governor)
    {
        UpdateGovernorExhaustion(global, governor);
        global.starting_intel_zones -= exhaustion_intel_reduction;
        global.base_pot_turn_increase -= exhaustion_base_pot_turn_decrease;
        global.starting_rebel_mod *= exhaustion_starting_rebel_multiplier;
        global.dollar_currency -= exhaustion_dollar_currency_reduction;
    }

    public void PostGameExhaustionUpdate(WorldSimulation global, WorldController world)
    {
        SetPartnerCount(world.partner);
        foreach (var adviser in world.staff.Select(Staff.FindByOrdinal).OfType<Staff>())
            SetStaff(adviser);
    }

    /// <summary>Counts a won map for the governor.</summary>
    public void SetPartnerCount(Partner governor)
    {
        if (!IsFullyChargedStaff())
            partnersPlayed[governor.ident]++;
    }

    /// <summary>Records that the adviser has won a map.</summary>
    public void SetStaff(Staff adviser)
    {
        if (!IsFullyChargedStaff())
            staffPlayed.Add(adviser);
    }
}
