/*
 * Runs the story events of the campaign, which report news and often shift reputation, support or
 * security. Each event method is entered in several phases: with condition_global or
 * condition_local set it returns whether the story may happen, and with outcome set it shows the
 * text, applies the effects and returns null. Ordinary stories check IsTimeForAStory among their
 * global conditions and call HoldBackOtherStories in their outcome, so one story delays the next.
 * The replacement of soldiers and the end of the surge instead wait for a turn stored in a global
 * field, which they clear when they run.
 */
namespace vantor.game;

// Stories, most of which continue a decision. There is a minimum interval between them and the narrative decisions,
// except for the two that are planned for a certain turn.
public partial class GameEvents
{
    /// <summary>
    /// The key must be the same as in HoldBackOtherStories, or telling a story would no longer
    /// delay the others.
    /// </summary>
    bool IsTimeForAStory => world.gameDecisions.MutexElapsed("narrative");

    void HoldBackOtherStories() => world.gameDecisions.MutexReset("narrative");

    [DovrexEvent(recent_event_and_dec_counter: 8, trigger: "decision_womens_rights_1", kibana: true)]
    bool? womens_rights_narrative()
    {
        // The interval is tested first, so the 1% roll is made only when a story is allowed at
        // all.
        if (condition_global)
            return IsTimeForAStory && Utils.Chance(0.01f);
        if (condition_local)
            return IsUrban && local.zone_gov_control;
        if (!outcome)
            return null;

        // An even roll picks one of two texts. They differ only in wording, since neither changes
        // the state of the game.
        if (Utils.Chance(0.5f))
            Tell(
                "Women's TV network ratings soar",
                "A television network founded by women, for women, is making headlines. Its presenter says it would never have been possible without {operation_s} women's rights reforms.",
                "news_interview"
            );
        else
            Tell(
                "Female pilot makes headlines",
                "A local airline has hired its first female pilot. She tells reporters how {operation_s} reforms have opened up new careers for women.",
                "news_interview"
            );
        HoldBackOtherStories();
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 8, trigger: "decision_womens_rights_fail", kibana: true)]
    bool? womens_rights_failstate()
    {
        // At least two zones must be under government control, on top of the elapsed interval and
        // the 1% roll.
        if (condition_global)
            return IsTimeForAStory && Utils.Chance(0.01f) && global.num_zone_gov_control > 1;
        if (outcome)
        {
            // One constant feeds both the text and the deduction, so the loss that the player
            // reads is the loss that is applied.
            const int reputation = 5;
            Tell(
                "Women sentenced to death",
                "Local women accused of adultery have been sentenced to death. The world condemns the verdict and blames {operation} for failing to champion women's rights. Lose {0} Reputation.",
                "news",
                reputation
            );
            global.auth_change_other -= reputation;
            HoldBackOtherStories();
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, trigger: "decision_refugee_resettlement_1", kibana: true)]
    bool? refugee_resettlement_narrative()
    {
        if (condition_global)
        {
            // Having chosen full_support at least once in the earlier decision triples the chance
            // below, from 2% to 6% per check.
            bool isLandPrepared = world.gameDecisions.DecisionOption("refugee_resettlement_1", "full_support") > 0;
            return Turn > 2 && IsTimeForAStory && Utils.Chance(0.02f * (isLandPrepared ? 3 : 1)) && RollForStory();
        }
        // The sum is below 1 only if there are no insurgents in the zone and no neighbouring zones
        // with insurgents.
        if (condition_local)
            return IsRural && local.rebel_rebel + local.neighbours_with_rebels < 1;
        if (outcome)
        {
            TellHere(
                "Refugees being re-housed in {zone}",
                "{operation} is funding the move of families out of the refugee camps. The crisis is not over, but many refugees have new homes and now lean towards {operation}.",
                "news"
            );
            // Both lines improve opinion: n2g turns neutral people into supporters, and lowering
            // n2r works against neutral people becoming hostile. With 100 neutral and 40 hostile,
            // n2g rises by 2 and n2r falls by 2.
            local.n2g += 0.02f * local.neutral_supporter;
            local.n2r -= 0.05f * local.hostile_supporter;
            HoldBackOtherStories();
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 8, trigger: "decision_refugee_resettlement_fail", kibana: true)]
    bool? refugee_resettlement_failstate()
    {
        if (condition_global)
            return IsTimeForAStory && Utils.Chance(0.03f) && RollForStory();
        if (outcome)
        {
            Tell(
                "Refugees illegally entering region",
                "Desperate people are fleeing conflict elsewhere and coming into the region, despite attempts to stop them. {operation} is unprepared for the crisis and Support Level decreases.",
                "news"
            );
            // The two limits move in opposite directions, so hostile opinion gets more room while
            // support for the government gets less.
            global.hostile_perception_max += 3;
            global.gov_perception_max -= 2;
            HoldBackOtherStories();
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10, kibana: true)]
    bool? police_chief_narrative()
    {
        // Here the roll comes first, so it is made on every check, even while the interval is
        // still running.
        if (condition_global)
            return Utils.Chance(0.005f)
                && techs.IsApplied("local_police_recruitment")
                && IsTimeForAStory
                && global.insurgency_started;
        if (outcome)
        {
            Tell(
                "New police chief boosts security",
                "The new police chief, a former militia leader, is improving security across the region with his hard approach. Insurgents will find it harder to capture zones, but there are concerns about his methods.",
                "natsoldiers"
            );
            global.global_security_level_bonus += 0.3f;
            HoldBackOtherStories();
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10, kibana: true)]
    bool? military_resource_narrative()
    {
        // Needs at least three international soldiers, as the text speaks of forces that could be
        // diverted. The outcome is only a message and withdraws nobody.
        if (condition_global)
            return Utils.Chance(0.004f) && IsTimeForAStory && global.total_int_soldiers > 2;
        if (outcome)
        {
            Tell(
                "Another war distracts Coalition",
                "The {int_partner} is having to divert resources to a war in another country. Advisors urge you to make the most of {int_partner} forces while they last.",
                "news"
            );
            HoldBackOtherStories();
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10)]
    bool? military_resource_replace()
    {
        // The comparison is strict: a unit due on turn 10 arrives when Turn reaches 11.
        if (condition_global)
            return global.reenforcements_available_turn < Turn;
        if (outcome)
        {
            // Clears the due turn so that the condition stops holding. NothingDue must therefore
            // never compare as less than Turn, or another free unit would be granted.
            global.reenforcements_available_turn = NothingDue;
            Tell(
                "Replacement ready for withdrawn soldiers",
                "The {int_partner} has provided a new Soldier unit to replace the one sent to a war in another country. It can be deployed as normal.",
                "news"
            );
            // With deployTurns at 0 the unit has no deployment delay, which matches the text's
            // promise that it can be deployed as normal.
            world.deployment.SpawnTrainee(1, Partisan.International, deployTurns: 0);
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10)]
    bool? surge_withdraw()
    {
        // Uses the same strict test as the replacement unit, so the surge ends on the first turn
        // after the stored one.
        if (condition_global)
            return global.velmor_surge_turn < Turn;
        if (!outcome)
            return null;

        global.velmor_surge_turn = NothingDue;
        Tell(
            "Military surge ends",
            "The {int_partner} is now withdrawing all its soldiers as the Military surge has ended. Insurgent morale increases.",
            "news"
        );
        // The insurgents gain lasting room to grow, in local strength and in number of bases,
        // which is the morale increase the text announces.
        global.rebel_max_strength_local += 4;
        global.max_num_rebel_base += 2;
        foreach (var soldier in world.tokens.GetTokens<IntSoldier>())
            soldier.Withdraw();
        // Once all international soldiers are leaving, a decision about withdrawing them would
        // have no subject, so it is removed too.
        world.gameDecisions.DestroyDecisions("int_soldier_withdraw");
        // Locks the initiatives that add international manpower, so that they cannot bring
        // soldiers back after the surge.
        foreach (var deployment in techs.lookup.Values.Where(initiative => initiative.int_manpower_change > 0))
            techs.PadlockTech(deployment, doLock: true);
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 8, trigger: "hotel_built", kibana: true)]
    bool? hotel_secure()
    {
        // The chance grows with stability: an average progress of 0.5 gives 1% per check. The
        // EventFired test pairs with the one in hotel_not_secure, so once either hotel story has
        // fired the other is ruled out.
        if (condition_global)
            return IsTimeForAStory
                && Utils.Chance(global.average_zone_stability_progress * 0.02f)
                && RollForStory()
                && global.insurgency_started
                && !EventFired(nameof(hotel_not_secure));
        if (outcome)
        {
            const int reputation = 3;
            TellHere(
                "Luxury hotel in {zone} getting rave reviews",
                "Tourism is creating jobs across the region. The economic boost gives {operation} {0} reputation and increases your Support level.",
                "city",
                reputation
            );
            global.gov_perception_max += 2;
            HoldBackOtherStories();
            global.auth_change_other += reputation;
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 8, trigger: "hotel_security_not_funded", kibana: true)]
    bool? hotel_not_secure()
    {
        // The chance grows with the number of insurgents: 10 of them give 2% per check, and none
        // give no chance.
        if (condition_global)
            return IsTimeForAStory
                && Utils.Chance(global.total_rebels * 0.002f)
                && global.insurgency_started
                && !EventFired(nameof(hotel_secure));
        // Picks a zone without insurgents, since the story is a surprise attack that places them
        // there.
        if (condition_local)
            return local.rebel_rebel <= 0 && !local.zone_rebel_control;
        if (outcome)
        {
            TellHere(
                "Insurgents fire rockets from luxury hotel rooftop",
                "The hotel in {zone} represents an ongoing security risk and insurgents have exploited the lack of building security to launch a surprise attack on the zone.",
                "explosion"
            );
            HoldBackOtherStories();
            // The flags reveal the attackers, and the autospawn adds them to the zone.
            local.rebel_visual_activity = true;
            local.local_autospawn += Rand.Int(1, 2); // Always 1, but later random numbers depend on this draw.
            local.force_rebels_visible = true;
            // Leaves a fifth of the maximum security, for example 0.16 from 0.8, while the raised
            // priority makes the zone a more likely target.
            local.security_level_max *= 0.2f;
            local.attack_priority_mod += 0.5f;
        }
        return null;
    }
}
