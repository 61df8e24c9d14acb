/*
 * Turns the causes of one turn into lasting changes of the player's reputation.
 * GatherReputationCauses adds one-off effects, debt and lack of stability to the pending
 * auth_change fields, which may already hold changes from elsewhere. AddToReputationTotals then
 * moves the pending fields into running totals, clears them, and refreshes the sums that
 * localAuthority is made of. The order matters: a cause added after the transfer would count only
 * in the next turn.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    void GatherReputationCauses()
    {
        if (reset_expectations)
        {
            // Gives back 60% of the reputation lost so far to lack of progress: a loss of 10 adds
            // 6, before the factor in AddToReputationTotals applies.
            if (no_progress_auth < 0f)
                auth_change_no_progress += 0.6f * MathF.Abs(no_progress_auth);
            // A counter below 0 is credit from stable times, and is left alone because scaling it
            // would take credit away.
            if (turns_since_zone_stabilised > 0f)
                turns_since_zone_stabilised *= 0.3f;
            reset_expectations = false;
        }

        if (martial_law_activated)
        {
            martial_law_activated = false;
            // Lifts a low reputation towards 8, so 3 gains 5. The flag is cleared above, so that
            // this happens once per activation.
            if (authority < 8f)
                auth_change_other += 8f - authority;
            turns_since_zone_stabilised *= 0.35f;
        }

        ChargeForDebt();
        if (military_requested)
            turns_since_military_deployed += 1;
        ChargeForLackOfStability();
    }

    void ChargeForDebt()
    {
        // Any positive balance ends the streak of debt. A balance of exactly 0 still lengthens the
        // streak, but costs nothing that turn.
        if (dollar_currency > 0f)
        {
            negative_currency_count = 0f;
            return;
        }
        float debt = MathF.Abs(dollar_currency);
        // The count grows with time and with the size of the debt, and multiplies the cost. A
        // steady debt of 100 makes it 11 in the first turn, for a loss of about 1.1, and 22 in the
        // second, for about 2.2.
        negative_currency_count = MathF.Min(100f, negative_currency_count + 1f + 0.1f * debt);
        auth_change_other -= 0.000004f * MathF.Pow(debt, 2.2f) * negative_currency_count;
    }

    void ChargeForLackOfStability()
    {
        if (gameturn <= delay_to_lack_stability)
            return;
        // This is 0 at an average stability of 0.8 and negative above it, so good turns work the
        // counter down: 0.4 adds 0.5, and 1 removes 0.25. While the counter is still positive, a
        // negative shortfall also turns the loss below into a small gain.
        float shortfall = 1f - 1.25f * average_zone_stability_progress;
        turns_since_zone_stabilised += shortfall;
        // The check also keeps negative numbers out of MathF.Pow, which would return NaN for them
        // with this exponent.
        if (turns_since_zone_stabilised > 0f)
            auth_change_no_progress +=
                ImpatienceFactor() * (-0.000021f * MathF.Pow(turns_since_zone_stabilised, 2.1f)) * shortfall;
    }

    // In campaigns, challenges and matches, the penalty for lack of stability is halved. Perks, difficulty and the
    // number of the map could raise this factor, but at present they stay below its minimum.
    float ImpatienceFactor()
    {
        var launch = world.launchdata;
        if (launch.campaign is { } campaign)
        {
            float perks = 0f;
            foreach (var perk in campaign.gauntlet?.perks ?? [])
                perks += perk.difficulty_mod;
            return ImpatienceFactor(perks, campaign.difficulty, campaign.GetMapNumber());
        }

        if (launch.challenge is { } challenge)
            return ImpatienceFactor(LaunchPerkWeight(perRebelPerk: 0f), challenge.difficulty, mapNumber: 1);

        if (launch is { isMultiplayer: true, multiplayerMetadata: { } match })
        {
            float perks = LaunchPerkWeight(perRebelPerk: 4f) + 0.6f * match.rebel_precontrol;
            return ImpatienceFactor(perks, launch.difficulty, mapNumber: 1);
        }
        return 1f;
    }

    float ImpatienceFactor(float perks, int launchDifficulty, int mapNumber)
    {
        float perMap = launchDifficulty switch
        {
            <= 0 => 3f,
            1 => 1.5f,
            _ => 1f,
        };
        // Perks and maps together need more than 50 points to lift the factor above 0.5. For
        // example, 20 perk points on Normal and map 2 at 1.5 per map give 0.23, which becomes 0.5.
        return MathF.Max(perks * ByDifficulty(1f, 1f, 0.5f, 0.25f) * 0.01f + perMap * mapNumber * 0.01f, 0.5f);
    }

    /// <summary>
    /// Map perks count by their own difficulty_mod, rebel perks by the fixed weight passed in, and
    /// other types not at all.
    /// </summary>
    float LaunchPerkWeight(float perRebelPerk)
    {
        float weight = 0f;
        foreach (var perk in world.launchdata.perks)
        {
            if (perk.perktype is PerkType.MAP_MINOR or PerkType.MAP_MAJOR)
                weight += perk.difficulty_mod;
            else if (perk.perktype == PerkType.REBEL)
                weight += perRebelPerk;
        }
        return weight;
    }

    void AddToReputationTotals()
    {
        bool multiplayer = world.launchdata.isMultiplayer;

        total_maintenance += auth_change_maintenance;
        if (auth_change_other > 0f)
            total_other += auth_change_other;
        else
            total_other_negative += auth_change_other;
        if (auth_change_opium > 0f)
            total_opium += auth_change_opium;
        else
            total_opium_negative += auth_change_opium;
        total_zone_takeover += stab_change_zone_takeover;
        total_terror_attack += stab_change_terror_attack;
        total_afghan += auth_change_afgan;
        total_rebel_activity += stab_change_rebel_activity;
        // The high exponent makes low corruption cheap: without a modifier, 0.5 costs about 0.08 a
        // turn and 1 costs 1.
        total_corruption_authority -= MathF.Pow(MathF.Max(corruption, 0f), 3.7f + auth_loss_corruption_mod);
        // With no_stability_auth_loss set, the pending change is dropped, because it is cleared
        // below either way.
        if (!no_stability_auth_loss)
            no_progress_auth +=
                auth_change_no_progress * (multiplayer ? coop_no_progress_auth_mod : no_progress_auth_mod);

        // Without this, the same changes would be added again next turn.
        stab_change_zone_takeover = stab_change_rebel_activity = stab_change_terror_attack = 0f;
        auth_change_no_progress = auth_change_maintenance = auth_change_other = 0f;
        auth_change_opium = auth_change_afgan = auth_change_corruption = 0f;

        int_support_authority =
            total_maintenance + total_other + total_other_negative + total_opium + total_opium_negative;
        total_afghan_support = total_afghan;
        rebel_activity_authority =
            (total_zone_takeover + total_terror_attack + total_rebel_activity) * RebelAuthorityWeight;
        // The totals above already count in authority here. The peak never rises above the
        // starting value through this line, and scale_of_loss measures losses against it.
        max_authority = MathF.Max(max_authority, MathF.Min(authority, starting_authority));
    }
}
