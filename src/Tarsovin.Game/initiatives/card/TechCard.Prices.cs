using TabKind = com.vantorstudios.foundation.TechVariables.Tab;

namespace vantor.game;

public partial class TechCard
{
    const float MinShareOfReputationPrice = 0.2f;

    // The fractions that are left after each turn.
    const float TemporaryInflationKept = 0.95f;
    const float LastingInflationKept = 0.997f;
    const float RecentPurchasesKept = 0.97f;

    /// <summary>Whether the cheat that turns off corruption and inflation is active.</summary>
    public bool IsEconomyClean => world.cheats.Contains(Cheat.No_corr_or_inflat.ordinal);

    public bool HasInflation => !IsEconomyClean && !global.disable_inflation;
    public bool HasCorruption => !IsEconomyClean && !global.disable_corruption;

    /// <summary>
    /// The price in money. If it is negative, the player gets money. For a perk initiative, the reputation that the
    /// player must have, but does not lose.
    /// </summary>
    public int GetCostToDo(Tech tech, bool withInflation = true)
    {
        if (tech.IsPerkTech())
            return Maths.CeilToInt(
                MathF.Max(
                    tech.support_cost_to_do - global.supportCostDiscount,
                    tech.support_cost_to_do * MinShareOfReputationPrice
                )
            );

        var (relative, flat) = tech.tab_classification switch
        {
            TabKind.Military => (global.military_tech_time_discount, 0f),
            TabKind.Civilian => (global.civilian_tech_time_discount, global.civilian_tech_time_discount_num_change),
            _ => (0f, 0f),
        };
        float listed = tech.dollar_cost_to_do;
        // The "time discounts" change the price, not a time. They are added, so they are negative to lower it.
        float price = listed + (flat + relative * (flat + listed)) - tech.dollar_cost_discount;
        if (listed >= 0)
            price = MathF.Max(0, price);
        if (withInflation && HasInflation)
            price += global.total_inflation * tech.inflation_sensitivity;
        return Maths.CeilToInt(price);
    }

    /// <summary>Ignores <c>allow_funds_overdraft</c>, which lets the player buy anything that costs money.</summary>
    public bool CanAfford(Tech tech) =>
        GetCostToDo(tech) <= (tech.IsPerkTech() ? global.authority : global.dollar_currency);

    /// <summary>
    /// The inflation that buying the initiative now adds to its tab. It is higher after other recent purchases there.
    /// </summary>
    public (float temporary, float lasting) ComputeInflation(Tech tech)
    {
        if (!HasInflation)
            return (0, 0);
        var family = FamilyOf(tech.tab_classification);
        float nth = family.Recent + 1;
        // Several measures against inflation can make the multiplier negative.
        float multiplier = MathF.Max(0, global.inflation_multiplier);
        return (
            nth * nth * 0.09f * multiplier * tech.inflation_modifier,
            family.Temporary * 0.1f * multiplier * tech.inflation_modifier * family.Recent
        );
    }

    /// <summary>
    /// How much total inflation changes if it is multiplied by 1 + <paramref name="inflation_change_perc"/>.
    /// </summary>
    public float ComputeInflationPreviewChange(WorldSimulation global, float inflation_change_perc) =>
        (1 + inflation_change_perc) * global.total_inflation - global.total_inflation;

    void Inflate(Tech tech)
    {
        var (temporary, lasting) = ComputeInflation(tech);
        var family = FamilyOf(tech.tab_classification);
        family.Recent += 1;
        family.Temporary += temporary;
        family.Lasting += lasting;
    }

    void DecayInflation()
    {
        foreach (var tab in (ReadOnlySpan<TabKind>)[TabKind.Civilian, TabKind.Government, TabKind.Military])
        {
            var family = FamilyOf(tab);
            family.Temporary = MathF.Max(0, family.Temporary * TemporaryInflationKept);
            family.Lasting = MathF.Max(0, family.Lasting * LastingInflationKept);
            family.Recent = MathF.Max(0, family.Recent * RecentPurchasesKept);
        }
    }

    InflationFamily FamilyOf(TabKind tab) =>
        tab switch
        {
            TabKind.Civilian => new(
                ref global.civ_temp_inflation,
                ref global.civ_base_inflation,
                ref global.recent_num_civ_tech
            ),
            TabKind.Government => new(
                ref global.gov_temp_inflation,
                ref global.gov_base_inflation,
                ref global.recent_num_gov_tech
            ),
            _ => new(ref global.mil_temp_inflation, ref global.mil_base_inflation, ref global.recent_num_mil_tech),
        };

    /// <summary>The three inflation variables of one tab, which are fields of the world.</summary>
    readonly ref struct InflationFamily(ref float temporary, ref float lasting, ref float recent)
    {
        public readonly ref float Temporary = ref temporary;
        public readonly ref float Lasting = ref lasting;
        public readonly ref float Recent = ref recent;
    }
}
