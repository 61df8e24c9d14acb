/*
 * Keeps count of who the people of a zone side with, derives its stability from that, and moves
 * people between the groups. CountPeople sets the total and the shares that the other methods
 * divide by or multiply with, so it has to run before UpdateStability and MovePeople. MovePeople
 * then works in two stages: ChangeMinds and ApplyKills only add to pending flows such as n2g and
 * r2rr, and ApplyFlows carries them out and clears them. Fighters and troops exist in whole
 * numbers, so their changes wait in buckets until they amount to at least one.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class ZoneSimulate
{
    // With compensation or an expert, all opium farmers come back within three years.
    const int OpiumRecoveryTurns = 216;

    /// <summary>
    /// The share of supporters that the zone needs to be stable. It falls as support grows in the whole region.
    /// </summary>
    public float calculateGovControlTarget(WorldSimulation global)
    {
        // With a size of 1, a hostile share of 0.2 and a tenth of all people living here, this is
        // 0.0684 + 0.048 + 0.26 = 0.376.
        float local =
            relative_zone_size * (0.0684f + hostile_support_perc * zone_pop_perc * 2.4f + hostile_support_perc * 1.3f);
        if (HasFortOrHeadquarters)
            local *= 0.7f;
        // The fourth power makes regional support count heavily: an average of 0.5 without opium
        // gives 0.5^4 = 0.0625. Opium production of 1 halves that average in the formula and gives
        // 0.75^4 = 0.32, so the target stays higher.
        float regional = MathF.Pow(
            1f - global.average_zone_gov_supporter_perc / (global.opium_total_production + 1f),
            4f
        );
        // The lower bound also matters to UpdateStability, which divides by this target.
        return Maths.Clamp(local * regional, 0.01f, 1f - zone_pop_perc);
    }

    void CountPeople()
    {
        // Insurgents count in the total but get no share of their own, so the three shares add up
        // to less than 1 where insurgents live. The dead are left out.
        total_zone_pop = gov_supporter + neutral_supporter + hostile_supporter + rebel_rebel;
        zone_pop_perc = total_zone_pop / Global.total_population;
        gov_support_perc = gov_supporter / total_zone_pop;
        hostile_support_perc = hostile_supporter / total_zone_pop;
        neutral_support_perc = neutral_supporter / total_zone_pop;
    }

    void UpdateStability()
    {
        old_gov_control_target = gov_control_target = calculateGovControlTarget(Global);
        net_population_target = gov_control_target * total_zone_pop;
        net_population_needed = Maths.CeilToInt(net_population_target - gov_supporter);
        population_support_percentage = gov_support_perc / gov_control_target;
        // The weaker of support and security decides: 0.15 support against a target of 0.2 is
        // 0.75, and better security does not lift it. The bonus is added before it is updated
        // below, so what a zone gains now shows in its next turn.
        stability =
            (force_gov_control ? 1f : MathF.Min(population_support_percentage, security_level_perc))
            + peace_gov_control_bonus;

        if (Global.peace_or_control_victory)
            SpreadPeace();
        else if (Global.IsVersus)
            SpreadVersusCalm();
        else
            peace_gov_control_bonus *= 0.5f;

        stability = MathF.Min(1f, stability);
    }

    void SpreadPeace()
    {
        peace_gov_control_bonus += Rand.Float(0f, 0.1f) * security_level_perc;
        // Grows faster than the neighbour count: with a regional stability of 50 the exponent is
        // 2.3, so three stable neighbours weigh 12.5 and one weighs 1. With none, only the random
        // gain above remains.
        peace_gov_control_bonus +=
            security_level_perc
            * (1f - hostile_support_perc)
            * 0.035f
            * MathF.Pow(neighbour_zone_gov_control_count, 2f + 0.006f * Global.stability);
    }

    // Versus has no peace deal, so a region cleared of insurgents settles by itself.
    void SpreadVersusCalm()
    {
        bool regionIsClear = Global.total_rebels + Global.num_rebel_base <= 0 && Global.num_zone_rebel_control <= 0;
        if (!regionIsClear || Global.gameturn <= 300 || zone_gov_control)
            return;

        int stable = neighbour_zone_gov_control_count;
        // Lifts zones with few neighbours: 3 stable of 3 count as 4, but 3 of 4 is only 0.75 and
        // stays 3.
        bool isSurrounded = (float)stable / zone.numConnectedNeighbours >= 0.8f;
        float influence = isSurrounded && stable <= 3 ? 4f : stable;
        // The eighth power holds this back until the region is nearly stable: 90 gives 0.43, and
        // 50 only 0.004.
        peace_gov_control_bonus +=
            Rand.Float(0f, 0.0025f) * security_level_perc * MathF.Pow(0.01f * Global.stability, 8f);
        peace_gov_control_bonus +=
            security_level_perc
            * Rand.Float(0f, 0.014f)
            * stability
            * (1f - hostile_support_perc)
            * MathF.Pow(influence, MathF.Pow(0.006f * Global.stability, 8f) + 2f);
    }

    void MovePeople(int kills)
    {
        ChangeMinds();
        ApplyKills(kills);
        ApplyFlows();
        AddOrRemoveFighters();
        AddOrRemoveTroops();
    }

    void ChangeMinds()
    {
        // Only people above the fixed share can be swayed. Of 1000 people with a fixed share of
        // 0.3, 500 supporters leave 200 loose, and 250 leave none.
        float looseSupporters = MathF.Max(0f, gov_supporter - total_zone_pop * gov_fixed_population_perc);
        float looseNeutrals = MathF.Max(0f, neutral_supporter - total_zone_pop * neutral_fixed_population_perc);
        float looseHostiles = MathF.Max(0f, hostile_supporter - total_zone_pop * rebel_fixed_population_perc);
        float rate = 0.015f / relative_zone_size;

        var (toGovernment, alienated) = GovernmentFlow(rate, looseSupporters, looseNeutrals);
        float toHostile = HostileFlow(rate, looseNeutrals, looseHostiles);

        opium_turns_since_last_had_field += 1;
        int hostileFarmers = WinBackFarmers(ref opium_hostile_population, opium_hostile_population_last_max);
        int neutralFarmers = WinBackFarmers(ref opium_neutral_population, opium_neutral_population_last_max);

        // Positive flows leave the neutrals and negative ones return to them. That is why farmers
        // won back from the hostile side are subtracted, while neutral farmers join the
        // government.
        n2g += toGovernment + neutralFarmers;
        n2r += toHostile + alienated - hostileFarmers;

        // Neutrals who turn hostile come out of the fixed share too: 10 of 1000 people lower it by
        // 0.01.
        if (neutral_fixed_population_perc < 0.25f)
            neutral_fixed_population_perc -= n2r / total_zone_pop;
        gov_fixed_population_perc *= 0.999f;
        neutral_fixed_population_perc = Limit(neutral_fixed_population_perc * 0.999f);
        rebel_fixed_population_perc = Limit(rebel_fixed_population_perc * 0.999f);

        // With the extreme support levels that a scenario can set, the fixed shares would grow without limit.
        static float Limit(float fraction) => Maths.Clamp(fraction, -100, 100);
    }

    static float RandomFactor() => Rand.Float(0.1f, 1.9f);

    // A disliked government loses supporters (toGovernment is negative), and makes some neutrals hostile as well.
    (float toGovernment, float alienated) GovernmentFlow(float rate, float looseSupporters, float looseNeutrals)
    {
        float appeal = modified_gov_perception * 0.01f;
        if (appeal >= 0f)
        {
            // Gains slow down as support grows. At size 1, a perception of 50, a support share of
            // 0.4 and a random factor of 1, this is 0.015 * 0.5 * 0.6 = 0.0045 of the loose
            // neutrals, before hostile support reduces it.
            float share = rate * appeal * (1f - gov_support_perc) * RandomFactor();
            neutral_fixed_population_perc -= share * neutral_fixed_population_perc * 0.01f;
            return (share * looseNeutrals * (1f - hostile_support_perc), 0f);
        }

        // Losses run at three times the rate and, unlike gains, do not slow down with the support
        // share.
        float toGovernment = rate * looseSupporters * appeal * RandomFactor() * 3f;
        return (toGovernment, -(RandomFactor() * rate * looseNeutrals * appeal * (1f - hostile_support_perc) * 0.2f));
    }

    // How many neutrals become hostile. Negative if hostile people become neutral.
    float HostileFlow(float rate, float looseNeutrals, float looseHostiles)
    {
        float appeal = modified_hostile_perception * 0.01f;
        if (appeal >= 0f)
            return rate * looseNeutrals * appeal * (1f - hostile_support_perc) * RandomFactor();

        float share = rate * appeal * RandomFactor();
        // The perception is negative here, so at -50 this lies between -5 and 0. It does not
        // depend on head counts, which lets even a small hostile group keep shrinking.
        float stragglers = Rand.Float(0f, modified_hostile_perception * 0.1f);
        rebel_fixed_population_perc -= share * rebel_fixed_population_perc * 0.01f;
        return looseHostiles / (hostile_supporter + 1f) * stragglers + looseHostiles * share * 3f;
    }

    int WinBackFarmers(ref int lost, int mostLost)
    {
        if (!(Global.opium_compensation || has_expert) || lost < 1)
            return 0;
        // Whole-number division plus one: a peak of 500 gives 500 / 216 + 1 = 3 farmers a turn,
        // done in 167 turns. The minimum keeps the remainder from going below zero.
        int returning = Math.Min(mostLost / OpiumRecoveryTurns + 1, lost);
        lost -= returning;
        return returning;
    }

    void ApplyKills(int kills)
    {
        // After the war, the remaining fighters disappear one by one, but those in hiding all at once.
        if (Global.peace_or_control_victory && Utils.Chance(0.5f))
        {
            kills += 1;
            if (rebel_rebel_hiding >= 1)
                zone.dotInfo.hiding[DotSystem.rebel_pop] = 0;
        }
        if (kills > 0 && rebel_rebel >= 1)
            r2rr -= kills;
    }

    void ApplyFlows()
    {
        neutral_supporter.MoveTo(gov_supporter, n2g);
        gov_supporter.MoveTo(neutral_supporter, g2n);
        neutral_supporter.MoveTo(hostile_supporter, n2r);
        hostile_supporter.MoveTo(neutral_supporter, r2n);
        gov_supporter.MoveTo(dead_population, g2d);
        neutral_supporter.MoveTo(dead_population, n2d);
        hostile_supporter.MoveTo(dead_population, r2d);

        r2rr_bucket += r2rr;
        // This scenario is a manhunt. Until the player has won, nobody joins the hunted, and fights kill none of them.
        if (
            Global.IsScenario(OfficialScenario.DaduduzodAzuv)
            && Global.total_rebels > 0
            && !Global.peace_or_control_victory
        )
            r2rr_bucket = 0f;

        // Despite their names, these are sums of the flows in both directions, not differences.
        net_gov_supporter_change = n2g + g2n;
        net_hostile_supporter_change = n2r + r2n;
        // Cleared only after the moves, the bucket and the sums above have used them. Flows are
        // added up with +=, so a leftover would move the same people again next turn.
        n2g = g2n = n2r = r2n = r2rr = g2d = n2d = r2d = 0f;
    }

    void AddOrRemoveFighters()
    {
        // The cast cuts toward zero, so 2.7 adds 2 and keeps 0.7, and -1.4 removes 1 and keeps
        // -0.4. In the military tutorial the bucket is left as it is and goes on filling.
        int fighters = (int)r2rr_bucket;
        if (fighters == 0 || world.tutorial.IsMode(Tutorial.Mode.Military))
            return;
        r2rr_bucket -= fighters;
        // A negative number removes fighters.
        world.dotsystem.Add(zone, fighters, DotSystem.rebel_pop);
        Global.total_rebels_spawned += fighters;
    }

    void AddOrRemoveTroops()
    {
        int troops = (int)army_change_bucket;
        army_change_bucket -= troops;
        // Removal takes a positive count and is capped at the units present. The bucket has
        // already given up the full number, so any excess is dropped, not carried over.
        if (troops >= 1)
            world.dotsystem.Add(zone, troops, DotSystem.army_pop);
        else if (troops <= -1)
            world.dotsystem.Remove(zone, Math.Min(-troops, army_units), DotSystem.army_pop);
    }
}
