/*
 * Raises protests when an initiative has not been funded and ends them once it has. Each Demand
 * holds the texts and idents for one subject, and a pair of short event methods passes it to
 * ProtestFor and EndProtestFor, which do the work. These are entered repeatedly in different
 * phases: a condition phase returns a verdict, the outcome phase applies the effects, and null
 * means there is no verdict. A protest that breaks out raises its own ident as a trigger, which is
 * what its end event waits for. The support ceiling lost at the start is given back at the end.
 */
using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace vantor.game;

// Protests about a missing initiative. They end when it is funded. There is at most one per game.
public partial class GameEvents
{
    // Shared start and end of the complaint texts. The translation sheet has the complete sentences.
    const string Perceived = "There is a widespread perception that {operation} is not";
    /// <summary>
    /// Completes the sentence begun by Perceived, so each complaint must supply a middle that fits
    /// after "is not". For Polio the result is "There is a widespread perception that {operation}
    /// is not doing enough to fight Polio in the region. Significant Support Level fall." Both
    /// parts are plain strings, so the braces around operation survive as a placeholder for Tell.
    /// </summary>
    const string SupportFalls = "in the region. Significant Support Level fall.";

    /// <summary>
    /// The first argument has to be the name of the event method, because it serves as trigger and
    /// as key for EventFired. This demand shares Sector.Health with Tuberculosis and Polio, so the
    /// same zone count sets the odds of all three, though each makes its own roll.
    /// </summary>
    static readonly Demand CoreHealthCare = new(
        nameof(core_medical_needed),
        "core_health_care",
        Sector.Health,
        "Protests over poor health care",
        $"{Perceived} doing enough to improve Core Health Care {SupportFalls}",
        "Protests over poor health care stop"
    );
    static readonly Demand Tuberculosis = new(
        nameof(tuberculosis_tech_needed),
        "tuberculosis_eradication",
        Sector.Health,
        "Protests over Tuberculosis outbreak",
        $"{Perceived} doing enough to fight Tuberculosis {SupportFalls}",
        "Protests over Tuberculosis stop"
    );
    static readonly Demand Polio = new(
        nameof(polio_tech_needed),
        "polio_eradication",
        Sector.Health,
        "Protests over Polio outbreak",
        $"{Perceived} doing enough to fight Polio {SupportFalls}",
        "Protests over Polio stop"
    );
    static readonly Demand Energy = new(
        nameof(energy_tech_needed),
        "electricity_1",
        Sector.Electric,
        "Protests over lack of energy supply",
        $"{Perceived} doing enough to provide adequate energy supplies {SupportFalls}",
        "Protests over lack of energy supply stop"
    );
    static readonly Demand Sanitation = new(
        nameof(sanitation_tech_needed),
        "basic_sanitation",
        Sector.Water,
        "Protests over poor sanitation facilities",
        $"{Perceived} providing adequate sanitation facilities {SupportFalls}",
        "Protests over poor sanitation facilities stop"
    );
    static readonly Demand Schools = new(
        nameof(school_tech_needed),
        "school_supplies",
        Sector.Education,
        "Protests over lack of school supplies",
        $"{Perceived} adequately funding school supplies {SupportFalls}",
        "Protests over lack of school supplies stop"
    );
    static readonly Demand Telecoms = new(
        nameof(telecoms_tech_needed),
        "telecoms_1",
        Sector.Telecom,
        "Protests over poor phone connectivity",
        $"{Perceived} doing enough to improve telecommunications {SupportFalls}",
        "Protests over poor phone connectivity stop"
    );
    /// <summary>
    /// Shares Sector.Jobs with Skills, so zones with that priority raise the odds of both.
    /// </summary>
    static readonly Demand LandRights = new(
        nameof(land_tech_needed),
        "land_rights",
        Sector.Jobs,
        "Protests over handling of land rights disputes",
        $"{Perceived} doing enough to arbitrate land right disputes {SupportFalls}",
        "Protests over handling of land rights disputes stop"
    );
    static readonly Demand Skills = new(
        nameof(vocational_tech_needed),
        "vocational_training",
        Sector.Jobs,
        "Protests over lack of vocational skills",
        $"{Perceived} doing enough to provide adequate vocational skills {SupportFalls}",
        "Protests over lack of vocational skills stop"
    );

    /// <summary>
    /// Must stay below the demands it lists: static fields are initialised in textual order, and an
    /// entry declared further down would still be null here. A demand left out of this list would
    /// neither block other protests nor be found by InitiativeAdvisedBy.
    /// </summary>
    static readonly Demand[] Demands =
    [
        CoreHealthCare,
        Tuberculosis,
        Polio,
        Energy,
        Sanitation,
        Schools,
        Telecoms,
        LandRights,
        Skills,
    ];

    /// <summary>
    /// From here on, events come in pairs that must pass the same Demand; a mismatch would end the
    /// protest on the wrong initiative.
    /// </summary>
    [Protest]
    bool? core_medical_needed() => ProtestFor(CoreHealthCare);

    [EndOfProtest(nameof(core_medical_needed))]
    bool? core_medical_resolve() => EndProtestFor(CoreHealthCare);

    [Protest]
    bool? tuberculosis_tech_needed() => ProtestFor(Tuberculosis);

    [EndOfProtest(nameof(tuberculosis_tech_needed))]
    bool? tuberculosis_tech_resolve() => EndProtestFor(Tuberculosis);

    [Protest]
    bool? polio_tech_needed() => ProtestFor(Polio);

    [EndOfProtest(nameof(polio_tech_needed))]
    bool? polio_tech_resolve() => EndProtestFor(Polio);

    [Protest]
    bool? energy_tech_needed() => ProtestFor(Energy);

    [EndOfProtest(nameof(energy_tech_needed))]
    bool? energy_tech_resolve() => EndProtestFor(Energy);

    [Protest]
    bool? sanitation_tech_needed() => ProtestFor(Sanitation);

    [EndOfProtest(nameof(sanitation_tech_needed))]
    bool? sanitation_tech_resolve() => EndProtestFor(Sanitation);

    [Protest]
    bool? school_tech_needed() => ProtestFor(Schools);

    [EndOfProtest(nameof(school_tech_needed))]
    bool? school_tech_resolve() => EndProtestFor(Schools);

    [Protest]
    bool? telecoms_tech_needed() => ProtestFor(Telecoms);

    [EndOfProtest(nameof(telecoms_tech_needed))]
    bool? telecoms_tech_resolve() => EndProtestFor(Telecoms);

    [Protest]
    bool? land_tech_needed() => ProtestFor(LandRights);

    [EndOfProtest(nameof(land_tech_needed))]
    bool? land_tech_resolve() => EndProtestFor(LandRights);

    [Protest]
    bool? vocational_tech_needed() => ProtestFor(Skills);

    [EndOfProtest(nameof(vocational_tech_needed))]
    bool? vocational_tech_resolve() => EndProtestFor(Skills);

    /// <summary>
    /// Shared body of the protest events. Both gov_perception_max changes, here and in
    /// EndProtestFor, are 5 and must stay equal for a resolved protest to leave no lasting loss.
    /// </summary>
    bool? ProtestFor(Demand demand)
    {
        // The tests run left to right, so RollForStory is reached only after the protest's own
        // roll succeeds. The check over Demands includes this demand too. An initiative that Find
        // does not know fails the last pattern, as does a padlocked one, so people do not demand
        // what cannot be funded yet.
        if (condition_global)
            return Turn >= 41
                && !techs.IsApplied(demand.Initiative)
                && RollForProtest(demand.Concern)
                && RollForStory()
                && !Demands.Any(other => EventFired(other.Protest))
                && techs.Find(demand.Initiative) is { padlock: false };
        if (outcome)
        {
            Tell(demand.Title, demand.Complaint, "news");
            // Without this the matching end event, which has this ident as its trigger, could not
            // follow.
            Trigger(demand.Protest);
            global.gov_perception_max -= 5;
        }
        return null;
    }

    bool RollForProtest(Sector concern)
    {
        float zonesConcerned = world.zoneactions.active_priorities[concern];
        // The power of 1.5 makes the odds grow faster than the share of zones. With 4 of 16 zones
        // concerned, 0.25 to the power 1.5 is 0.125, giving a chance of 0.0000625 per roll; with
        // all 16 it is 0.0005. A single concerned zone is never enough.
        return Utils.Chance(MathF.Pow(zonesConcerned / world.zones.Length, 1.5f) * 0.0005f) && zonesConcerned >= 2;
    }

    /// <summary>
    /// Holds as soon as the initiative is applied, with no roll or delay of its own. The
    /// initiative's name fills {0} in the text.
    /// </summary>
    bool? EndProtestFor(Demand demand)
    {
        if (condition_global)
            return techs.IsApplied(demand.Initiative);
        if (outcome)
        {
            Tell(
                demand.EndTitle,
                "Community leaders across the region are glad to see {operation} rolling out the {0} Initiative. Significant Support Level increase.",
                "news",
                NameOfInitiative(demand.Initiative)
            );
            global.gov_perception_max += 5;
        }
        return null;
    }

    /// <summary>
    /// An initiative whose absence can cause protests. The ident of the protest is also the trigger of its end.
    /// </summary>
    sealed record Demand(
        string Protest,
        string Initiative,
        Sector Concern,
        string Title,
        string Complaint,
        string EndTitle
    );

    sealed class ProtestAttribute() : DovrexEventAttribute(recent_event_and_dec_counter: 7, kibana: true);

    /// <summary>
    /// Takes the protest's ident as trigger, so it must be the nameof of the method that started
    /// the protest.
    /// </summary>
    sealed class EndOfProtestAttribute(string protest)
        : DovrexEventAttribute(recent_event_and_dec_counter: 2, trigger: protest);
}
