using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

/// <summary>
/// The insurgents in every zone, as dots. There can be troops of an army too, but at present only a scenario's script
/// creates them.
/// </summary>
public partial class DotSystem : Component, ISimulateQ0, ISimulationSetup, ILogger, ISliders, Serializable
{
    public const int rebel_pop = 0;
    public const int army_pop = 1;
    public const int numPopTypes = 2;

    /// <summary>One record for each zone, at the zone's index.</summary>
    public ZoneDots[] perzone = [];

    /// <summary>The template of every dot.</summary>
    public string rebelPrefab = DotTemplates.PersonDot;

    /// <summary>Has no effect.</summary>
    public float num_dots_weight = 30;

    /// <summary>A dot with more people than this is split when its zone regroups.</summary>
    public int max_persons = 7;

    /// <summary>Has no effect.</summary>
    public float min_dot_weight = 90;
    public float dotScale = 1;
    public readonly LinkedList<Journey> journeys = [];

    public WorldController world
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>The people of one zone. Every array is indexed by population type.</summary>
    public class ZoneDots
    {
        /// <summary>People present as dots, without those who travel or hide.</summary>
        public readonly int[] num_rebels = new int[numPopTypes];
        public readonly int[] traveling = new int[numPopTypes];

        /// <summary>People in a cave. They have no dots.</summary>
        public readonly int[] hiding = new int[numPopTypes];
        public readonly List<Dot>[] dots =
        [
            [],
            [],
        ];
        public readonly ZoneController?[] lastRetreatOrigin = new ZoneController?[numPopTypes];
        public readonly ZoneController?[] lastAdvanceOrigin = new ZoneController?[numPopTypes];
        public readonly int[] lastRetreatGameTurn = new int[numPopTypes];
        public readonly int[] lastAdvanceGameTurn = new int[numPopTypes];

        public int CountPeople(int type) => dots[type].Sum(dot => dot.num_persons);

        /// <summary>Adds a dot whose journey has ended to the zone's dots.</summary>
        public void Admit(Dot dot)
        {
            num_rebels[dot.poptype] += dot.num_persons;
            dots[dot.poptype].Add(dot);
        }
    }

    public int Get(ZoneController zone, int poptype) => perzone[zone.index].num_rebels[poptype];

    public int CountTravelingPopulation(int poptype)
    {
        int persons = 0;
        foreach (var journey in journeys)
            if (journey.poptype == poptype && !journey.ShouldBeDeleted())
                persons += journey.NumPersons();
        return persons;
    }

    public int NumZones() => perzone.Length;

    public bool ZoneExistsAtIndex(int index) => index >= 0 && index < NumZones();

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase != LoadPhase.SpawningPrimary)
            return;
        perzone = [.. world.zones.Select(_ => new ZoneDots())];
        if (world.simulation.IsScenario(OfficialScenario.DaduduzodAzuv))
            dotScale = 2;
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        using (Bench.Sim.Scoped("Dot grouping"))
        {
            foreach (var zone in world.zones)
                for (int type = 0; type < numPopTypes; type++)
                    Regroup(zone, type);
            StepJourneys(global, world);
        }

        using (Bench.Sim.Scoped("Dot simulation"))
        {
            foreach (var record in perzone)
            foreach (var dots in record.dots)
                for (int i = 0, count = dots.Count; i < count; i++)
                    dots[i].SimulateQ0(global, world);
        }
    }

    /// <summary>
    /// Shows the zone's present dots for some seconds, at any speed of the game. Pauses do not count.
    /// </summary>
    public void Reveal(ZoneController zone, int poptype, float duration)
    {
        foreach (var dot in perzone[zone.index].dots[poptype])
            dot.Reveal(duration);
    }

    /// <summary>Shows the zone's present dots without fading them in, which works while the game is paused.</summary>
    public void SkipFade(ZoneController zone, int poptype)
    {
        foreach (var dot in perzone[zone.index].dots[poptype])
            dot.SkipFade();
    }

    /// <summary>Compares each zone's count with its dots. Returns true if there is a difference.</summary>
    public bool RunSelfCheck(string message)
    {
        bool mismatch = false;
        for (int type = 0; type < numPopTypes; type++)
            foreach (var zone in world.zones)
            {
                int counted = perzone[zone.index].CountPeople(type);
                if (counted == Get(zone, type))
                    continue;
                Log.Warning(
                    "{0}: the dots of '{1}' hold {2} persons, but {3} are on record for population type {4}.",
                    message,
                    zone.ident,
                    counted,
                    Get(zone, type),
                    type
                );
                mismatch = true;
            }
        return mismatch;
    }

    public void OnLogger(Log.IVisitor logger, Log.IVisitor more) => more.Log("journeys active", journeys.Count);

    public void OnSliders(DebugSliders sliders)
    {
        sliders.Register("max_persons", max_persons, 1, 30, value => max_persons = (int)value);
        sliders.Register("num_dots_weight", num_dots_weight, 1, 60, value => num_dots_weight = value);
        sliders.Register("min_dot_weight", min_dot_weight, 30, 120, value => min_dot_weight = value);
    }
}
