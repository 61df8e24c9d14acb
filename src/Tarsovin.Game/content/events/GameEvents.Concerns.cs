/*
 * Punishes neglect of civilian needs, both across the region and in single zones. An unbalanced
 * programme starts a protest that costs support, and its trigger arms the event that later gives
 * the support back. In the zones, the active concern and the support lost to it decide about tips
 * and repeated warnings. Strong concerns can also add insurgents, and the number of those
 * incidents leads to a report for the whole region.
 */
namespace vantor.game;

// Events about neglected concerns, and about a civilian programme that is not balanced.
public partial class GameEvents
{
    /// <summary>
    /// Names no initiative to fund, so it also suits a concern whose initiatives are all locked.
    /// </summary>
    const string ConcernWithoutAdvice =
        "{operation_s} Support Level is falling in {zone} because it is not meeting the needs of local civilians. Check Zone and Region screens for information on specific concerns.";

    int ServicesFunded => techs.init_group_1["services"];
    int DevelopmentFunded => techs.init_group_1["development"];

    string ConcernName => Locale.Text(here.actions.active_priority.name);
    /// <summary>
    /// Without a concern the zone holds the placeholder priority_none instead of null, so compare
    /// with that object.
    /// </summary>
    bool HasConcern => here.actions.active_priority != here.actions.priority_none;
    /// <summary>
    /// The modifier acts as a share of the current support: 0.2 at a support of 50 gives a loss of
    /// 10.
    /// </summary>
    float SupportLostToConcern => local.priority_modifer * local.gov_perception;
    /// <summary>
    /// Restricts the concern warnings to zones that are fully scouted, free of rebels and
    /// controlled by neither side, where civilian needs are what holds the player back.
    /// </summary>
    bool IsQuietAndUndecided =>
        !local.rebels_present && local.full_intel && !local.zone_rebel_control && !local.zone_gov_control;

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? civilian_tech_protest()
    {
        if (condition_enable)
            return !global.IsVersus;
        // Development may be at most twice the services, and services at most four times the
        // development. With 4 development and 1 services, 2 < 4 starts a protest; with 1
        // development and 6 services, 4 < 6 does. The minimum counts keep a young programme, where
        // one initiative already tips the balance, out of it.
        if (condition_global)
            return (DevelopmentFunded > 3 || ServicesFunded > 5)
                && (2 * ServicesFunded < DevelopmentFunded || 4 * DevelopmentFunded < ServicesFunded)
                && Utils.Chance(0.006f)
                && Turn > 60;
        if (!outcome)
            return null;

        // The condition allowed two kinds of imbalance, and counts that aren't negative can't show
        // both. If services don't exceed four times the development, the protest must be about
        // missing services.
        if (4 * DevelopmentFunded >= ServicesFunded)
        {
            Tell(
                "Protests over lack of basic services!",
                "{operation} is accused of ignoring basic services, and local protests are lowering your Support Level across the region. Fund more Services Initiatives from the Civilian area to end them.",
                "news"
            );
            // Arms the event that can end this protest. Without the trigger the support lost below
            // would not be returned.
            Trigger("too_much_development");
        }
        else
        {
            Tell(
                "Protests over lack of jobs!",
                "{operation} is accused of ignoring job creation and economic development, and protests are lowering your Support Level across the region. Fund more Development Initiatives from the Civilian area to end them.",
                "news"
            );
            Trigger("too_much_services");
        }
        ShiftRegionSupport(-5);
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 8, trigger: "too_much_services")]
    bool? too_much_services_protest_resolved()
    {
        // Jobs catch up when development is at most one behind services, or reaches 9 regardless
        // of services. The 20% roll delays the end a little.
        if (condition_global)
            return (DevelopmentFunded >= ServicesFunded - 1 || DevelopmentFunded >= 9) && Utils.Chance(0.2f);
        if (outcome)
        {
            Tell(
                "Jobs Protest ends",
                "People feel that {operation} is working to boost job creation and economic development. Local protests end and your Support Level increases across the region.",
                "news"
            );
            // Matches the 5 points taken when the protest began, so change both amounts together.
            ShiftRegionSupport(5);
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 8, trigger: "too_much_development")]
    bool? too_much_development_protest_resolved()
    {
        // Stricter than the jobs protest: services must lead by at least three, such as 7 against
        // 4, or exceed 10.
        if (condition_global)
            return (ServicesFunded > 10 || DevelopmentFunded + 2 < ServicesFunded) && Utils.Chance(0.2f);
        if (outcome)
        {
            Tell(
                "Services Protest ends",
                "People feel that {operation} is working to improve essential services. Local protests end and your Support Level increases across the region.",
                "news"
            );
            ShiftRegionSupport(5);
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.BasicTip)]
    bool? zone_priority_tip()
    {
        if (condition_local)
            return SupportLostToConcern > 5 && !local.fight_active && IsQuietAndUndecided;
        if (outcome)
            TellHere("Concern over lack of {0}", ConcernWithoutAdvice, "news_onsite", ConcernName);
        return null;
    }

    [DovrexEvent(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 40)]
    bool? ignoring_zone_priority()
    {
        // The chance falls with each firing, from 1 to 1/3 to 1/5, so that a player who keeps
        // ignoring concerns isn't flooded. The first warning is certain once the other conditions
        // hold.
        if (condition_local)
            return HasConcern
                && SupportLostToConcern > 8
                && !local.fight_active
                && IsQuietAndUndecided
                && Utils.Chance(1f / (2 * EventCount(nameof(ignoring_zone_priority)) + 1));
        if (outcome)
            ReportIgnoredConcern("newintel");
        return null;
    }

    [DovrexEvent(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 70)]
    bool? zone_priority_predict_warning()
    {
        // Follows up only after ignoring_zone_priority has fired, and while the lack of progress
        // is costing enough authority.
        if (condition_global)
            return global.auth_change_no_progress >= 0.4f && EventFired(nameof(ignoring_zone_priority));
        // Dividing by what is missing from full stability makes a loss weigh more in a stable
        // zone. A loss of 3 counts as 3 at stability 0 but as 6 at 0.5, which passes the limit of
        // 5.
        if (condition_local)
            return IsQuietAndUndecided && HasConcern && SupportLostToConcern / (1 - local.stability) >= 5;
        if (outcome)
            ReportIgnoredConcern("authority");
        return null;
    }

    /// <summary>
    /// Advice to fund initiatives is given only if one that answers this concern is unlocked. An
    /// action without an initiative doesn't count as unlocked, and a concern that no action answers
    /// is treated as locked. The concern's name fills {0} in the title and the text.
    /// </summary>
    void ReportIgnoredConcern(string icon) =>
        TellHere(
            "Significant concern over lack of {0}",
            IsConcernLocked
                ? ConcernWithoutAdvice
                : "Government support is significantly reduced in {zone} because {operation} is not addressing the concerns of local people. Fund {0} Initiatives to improve the situation.",
            icon,
            ConcernName
        );

    /// <summary>Whether all initiatives that answer the zone's concern are locked.</summary>
    bool IsConcernLocked =>
        !world.zoneactions.actions.Exists(action =>
            action.priority_type == here.actions.active_priority.type && techs.GetTech(action) is { padlock: false }
        );

    [DovrexEvent(maxfire: -1, recent_event_and_dec_counter: 0, repeat_interval: 18)]
    bool? unmet_concern_rebel_spawn()
    {
        if (condition_global)
            return global.rebel_unmet_concern_spawn >= 1 && global.insurgency_started;
        // The cube keeps weaker concerns rare: a modifier of 0.8 gives 0.512 * 0.05, about 2.6%
        // per check, and 1 gives 5%. A zone under government control is exempt.
        if (condition_local)
            return !local.zone_gov_control
                && local.priority_modifer >= 0.8f
                && Utils.Chance(MathF.Pow(local.priority_modifer, 3) * 0.05f);
        if (outcome)
        {
            // Passes the zone on, because the explanation speaks about the place where the
            // incident happened.
            Trigger("unmet_concern_rebel_spawn_explain", zone);
            local.r2rr += global.rebel_unmet_concern_spawn;
            local.rebel_visual_spawn_activity = true;
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "unmet_concern_rebel_spawn_explain")]
    bool? unmet_concern_rebel_spawn_explain()
    {
        if (outcome)
            TellHere(
                "Violent protests over lack of {0}",
                "Significant unmet concerns in {zone} have led to violent actions against {operation}. Check Zone and Region screens for information on specific concerns.",
                "protest",
                ConcernName
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? unmet_concern_rebel_spawn_major()
    {
        // Needs at least eight incidents, counted over the region and not per zone, before they
        // are called an uprising.
        if (condition_global)
            return EventCount(nameof(unmet_concern_rebel_spawn)) > 7;
        if (outcome)
            Tell(
                "Insurgent uprising over unmet concerns",
                "Significant unmet concerns across the region caused insurgents to rise up against {operation}. Check Zone and Region screens for information on specific concerns.",
                "protest"
            );
        return null;
    }
}
