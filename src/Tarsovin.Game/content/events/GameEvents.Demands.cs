using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace vantor.game;

// Protests for one missing initiative, which end when it is bought. A game has one at most.
public partial class GameEvents
{
    static readonly Demand CoreHealthCare = new(
        nameof(core_medical_needed),
        "core_health_care",
        Sector.Health,
        "Protests over poor health care",
        "There is a widespread perception that {operation} is not doing enough to improve Core Health Care in the region. Significant Support Level fall.",
        "Protests over poor health care stop",
        "Community leaders across the region are glad to see {operation} rolling out the Core Health Care Initiative. Significant Support Level increase."
    );
    static readonly Demand Tuberculosis = new(
        nameof(tuberculosis_tech_needed),
        "tuberculosis_eradication",
        Sector.Health,
        "Protests over Tuberculosis outbreak",
        "There is a widespread perception that {operation} is not doing enough to fight Tuberculosis in the region. Significant Support Level fall.",
        "Protests over Tuberculosis stop",
        "Community leaders across the region are glad to see {operation} rolling out the Tuberculosis Eradication Initiative. Significant Support Level increase."
    );
    static readonly Demand Polio = new(
        nameof(polio_tech_needed),
        "polio_eradication",
        Sector.Health,
        "Protests over Polio outbreak",
        "There is a widespread perception that {operation} is not doing enough to fight Polio in the region. Significant Support Level fall.",
        "Protests over Polio stop",
        "Community leaders across the region are glad to see {operation} rolling out the Polio Eradication Initiative. Significant Support Level increase."
    );
    static readonly Demand Energy = new(
        nameof(energy_tech_needed),
        "electricity_1",
        Sector.Electric,
        "Protests over lack of energy supply",
        "There is a widespread perception that {operation} is not doing enough to provide adequate energy supplies in the region. Significant Support Level fall.",
        "Protests over lack of energy supply stop",
        "Community leaders across the region are glad to see {operation} rolling out the Electricity 1 Initiative. Significant Support Level increase."
    );
    static readonly Demand Sanitation = new(
        nameof(sanitation_tech_needed),
        "basic_sanitation",
        Sector.Water,
        "Protests over poor sanitation facilities",
        "There is a widespread perception that {operation} is not providing adequate sanitation facilities in the region. Significant Support Level fall.",
        "Protests over poor sanitation facilities stop",
        "Community leaders across the region are glad to see {operation} rolling out the Basic Sanitation Initiative. Significant Support Level increase."
    );
    static readonly Demand Schools = new(
        nameof(school_tech_needed),
        "school_supplies",
        Sector.Education,
        "Protests over lack of school supplies",
        "There is a widespread perception that {operation} is not adequately funding school supplies in the region. Significant Support Level fall.",
        "Protests over lack of school supplies stop",
        "Community leaders across the region are glad to see {operation} rolling out the School Supplies Initiative. Significant Support Level increase."
    );
    static readonly Demand Telecoms = new(
        nameof(telecoms_tech_needed),
        "telecoms_1",
        Sector.Telecom,
        "Protests over poor phone connectivity",
        "There is a widespread perception that {operation} is not doing enough to improve telecommunications in the region. Significant Support Level fall.",
        "Protests over poor phone connectivity stop",
        "Community leaders across the region are glad to see {operation} rolling out the Telecoms 1 Initiative. Significant Support Level increase."
    );
    static readonly Demand LandRights = new(
        nameof(land_tech_needed),
        "land_rights",
        Sector.Jobs,
        "Protests over handling of land rights disputes",
        "There is a widespread perception that {operation} is not doing enough to arbitrate land right disputes in the region. Significant Support Level fall.",
        "Protests over handling of land rights disputes stop",
        "Community leaders across the region are glad to see {operation} rolling out the Land Rights Initiative. Significant Support Level increase."
    );
    static readonly Demand Skills = new(
        nameof(vocational_tech_needed),
        "vocational_training",
        Sector.Jobs,
        "Protests over lack of vocational skills",
        "There is a widespread perception that {operation} is not doing enough to provide adequate vocational skills in the region. Significant Support Level fall.",
        "Protests over lack of vocational skills stop",
        "Community leaders across the region are glad to see {operation} rolling out the Vocational Training Initiative. Significant Support Level increase."
    );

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

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? core_medical_needed() => ProtestFor(CoreHealthCare);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(core_medical_needed))]
    bool? core_medical_resolve() => EndProtestFor(CoreHealthCare);

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? tuberculosis_tech_needed() => ProtestFor(Tuberculosis);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(tuberculosis_tech_needed))]
    bool? tuberculosis_tech_resolve() => EndProtestFor(Tuberculosis);

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? polio_tech_needed() => ProtestFor(Polio);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(polio_tech_needed))]
    bool? polio_tech_resolve() => EndProtestFor(Polio);

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? energy_tech_needed() => ProtestFor(Energy);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(energy_tech_needed))]
    bool? energy_tech_resolve() => EndProtestFor(Energy);

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? sanitation_tech_needed() => ProtestFor(Sanitation);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(sanitation_tech_needed))]
    bool? sanitation_tech_resolve() => EndProtestFor(Sanitation);

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? school_tech_needed() => ProtestFor(Schools);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(school_tech_needed))]
    bool? school_tech_resolve() => EndProtestFor(Schools);

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? telecoms_tech_needed() => ProtestFor(Telecoms);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(telecoms_tech_needed))]
    bool? telecoms_tech_resolve() => EndProtestFor(Telecoms);

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? land_tech_needed() => ProtestFor(LandRights);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(land_tech_needed))]
    bool? land_tech_resolve() => EndProtestFor(LandRights);

    [DovrexEvent(recent_event_and_dec_counter: 7, kibana: true)]
    bool? vocational_tech_needed() => ProtestFor(Skills);

    [DovrexEvent(recent_event_and_dec_counter: 2, trigger: nameof(vocational_tech_needed))]
    bool? vocational_tech_resolve() => EndProtestFor(Skills);

    bool? ProtestFor(Demand demand)
    {
        if (condition_global)
            return Turn >= 41
                && !techs.IsApplied(demand.Initiative)
                && BoilsOver(demand.Concern)
                && HasRoomForAStory()
                && !Demands.Any(other => EventFired(other.Protest));
        if (outcome)
        {
            Tell(demand.Title, demand.Complaint, "news");
            Trigger(demand.Protest);
            global.gov_perception_max -= 5;
        }
        return null;
    }

    bool BoilsOver(Sector concern)
    {
        float zonesConcerned = world.zoneactions.active_priorities[concern];
        return Utils.Chance(MathF.Pow(zonesConcerned / world.zones.Length, 1.5f) * 0.0005f) && zonesConcerned >= 2;
    }

    bool? EndProtestFor(Demand demand)
    {
        if (condition_global)
            return techs.IsApplied(demand.Initiative);
        if (outcome)
        {
            Tell(demand.EndTitle, demand.Thanks, "news");
            global.gov_perception_max += 5;
        }
        return null;
    }

    /// <summary>
    /// An initiative that people may take to the streets for. The protest's ident is also its end's trigger.
    /// </summary>
    sealed record Demand(
        string Protest,
        string Initiative,
        Sector Concern,
        string Title,
        string Complaint,
        string EndTitle,
        string Thanks
    );
}
