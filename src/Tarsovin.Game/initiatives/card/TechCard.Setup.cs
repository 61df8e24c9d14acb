using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

// Prices and effects are not saved, so the rules that change them run again when a game is loaded. MarkAsGift need not
// run again, because its initiatives have been applied by then.
public partial class TechCard
{
    const float CorruptionOfCleanSchools = -0.075f;
    const int ShuffleSeeds = 10_000_000;

    static readonly string[] antiCorruptionTeams =
    [
        "anti-corruption_1",
        "anti-corruption_2",
        "anti-corruption_3",
        "anti-corruption_4",
    ];

    bool arePricesSet;

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
        {
            ApplyGovernorRules(world.partner);
            if (global.IsScenario(MetaVariables.OfficialScenario.Omnigovernor))
                ApplyOmnigovernorRules();
            ApplyPerkRules();
            PickCivilianHeadStart();
            Change(MarkAsGift, [.. antiCorruptionTeams.Take(global.preevolve_ac_teams)]);
        }
        else if (phase == LoadPhase.Secondary)
        {
            PreEvolve();
            ScrambleTechs();
            if (world.cheats.Contains(Cheat.Reshuffle.ordinal))
                ShuffleTechs();
            ApplyLocks();
            global.recent_num_civ_tech = 0;
        }
    }

    /// <summary>
    /// Counts the projects that each initiative makes possible, and applies the initiatives that the game starts with.
    /// </summary>
    public void PreEvolve()
    {
        foreach (var tech in lookup.Values)
        {
            tech.num_actions_available = (byte)world.zoneactions.ComputeTechProgress(tech).possible;
            if (!tech.preevolve)
                continue;
            if (tech.is_applied)
            {
                Log.Warning("Tech '{0}' preevolve is true, but the tech has already been applied!", tech.ident);
                continue;
            }

            Log.Info("Preevolve applying tech '{0}'", tech.ident);
            var recent = (global.recent_num_mil_tech, global.recent_num_civ_tech, global.recent_num_gov_tech);
            Apply(tech, 1, isFree: true, scaleInflation: true);
            (global.recent_num_mil_tech, global.recent_num_civ_tech, global.recent_num_gov_tech) = recent;
        }
    }

    /// <summary>
    /// Raises the prices of the expensive categories. Everything that is not free then costs at least 1.
    /// </summary>
    public void ScrambleTechs()
    {
        foreach (var tech in lookup.Values.Where(tech => tech.dollar_cost_to_do > 0))
        {
            if (expensive_techs.Contains(tech.category))
                MarkUp(tech);
            tech.dollar_cost_to_do = MathF.Max(tech.dollar_cost_to_do, 1);
        }
        arePricesSet = true;
    }

    /// <summary>
    /// Makes a category expensive. In a running game, also raises its prices immediately, because they would otherwise
    /// only change at the next load.
    /// </summary>
    public void MakeExpensive(Category category)
    {
        if (arePricesSet && !expensive_techs.Contains(category))
            foreach (var tech in lookup.Values.Where(tech => tech.category == category && tech.dollar_cost_to_do > 0))
                MarkUp(tech);
        expensive_techs.Add(category);
    }

    /// <summary>
    /// Applies the rules that perks have enabled. Can be called again after a perk has been gained during the game.
    /// </summary>
    public void ApplyPerkRules()
    {
        if (global.edu_removes_corruption)
            Change(
                tech => tech.base_corruption_change = CorruptionOfCleanSchools,
                ["school_regeneration", "school_supplies", "school_expansion", "literacy_drive"]
            );
    }

    /// <summary>
    /// Shuffles the initiatives of each tab. The idents, padlocks and prerequisites stay in their cells.
    /// </summary>
    public void ShuffleTechs()
    {
        if (shuffleSeed == NotShuffled)
            shuffleSeed = Rand.Int(0, ShuffleSeeds);
        var rand = new Rand(shuffleSeed);
        foreach (var tab in tabs)
            Shuffle(tab.techs, rand);
        ComputeAllDependencies();
    }

    void Shuffle(List<Tech> techs, Rand rand)
    {
        Dictionary<int, (int[] allOf, int[] anyOf)> shape = [];
        // Backwards, so that the first of several initiatives in the same cell counts.
        foreach (var tech in Enumerable.Reverse(techs))
            shape[tech.grid_location] = (
                Cells(tech.required_initiatives_and_techs),
                Cells(tech.required_initiatives_or_techs)
            );

        for (int last = techs.Count - 1; last > 0; last--)
        {
            int earlier = rand.RandomInt(0, last);
            var (a, b) = (techs[last], techs[earlier]);
            (lookup[a.ident], lookup[b.ident]) = (b, a);
            (a.grid_location, b.grid_location) = (b.grid_location, a.grid_location);
            (a.ident, b.ident) = (b.ident, a.ident);
            (a.padlock, b.padlock) = (b.padlock, a.padlock);
            (techs[last], techs[earlier]) = (b, a);
        }

        foreach (var tech in techs)
        {
            var (allOf, anyOf) = shape[tech.grid_location];
            (tech.required_initiatives_and_techs, tech.required_initiatives_or_techs) = (At(allOf), At(anyOf));
        }

        static int[] Cells(Tech?[] required) => Array.ConvertAll(required, tech => tech?.grid_location ?? -1);

        Tech?[] At(int[] cells) => Array.ConvertAll(cells, cell => techs.Find(tech => tech.grid_location == cell));
    }

    static void MarkUp(Tech tech) => tech.dollar_cost_to_do = 5 + tech.dollar_cost_to_do * 1.4f;

    // Several passes, because marking an initiative can make others available.
    void PickCivilianHeadStart()
    {
        int passes = global.pre_evolve_civ_initiatives;
        if (passes <= 0)
            return;

        int remaining = passes;
        for (int pass = 0; pass < passes; pass++)
        {
            var candidates = lookup.Values.Where(CanBeHeadStart).ToList();
            int most = Math.Min(remaining, candidates.Count);
            if (most < 1)
            {
                Log.Warning(
                    "Tech selection pre-evolve group is less than 1. This shouldn't happen. Total is too high or dependencies set up incorrectly."
                );
                break;
            }

            var picker = new RandomPicker<Tech>(candidates);
            for (int picks = Rand1.Int(1, most); picks > 0; picks--, remaining--)
                if (picker.Pop() is { } tech)
                    MarkAsGift(tech);
            if (remaining < 1)
            {
                Log.Info("Pre-Evolved perk techs on pass {0}", pass);
                break;
            }
        }
        global.pre_evolve_civ_initiatives = 0;
    }

    static bool CanBeHeadStart(Tech tech)
    {
        if (
            tech.preevolve
            || tech.tab_classification != TechVariables.Tab.Civilian
            || tech.ident == "infrastructure_discussions"
        )
            return false;
        if (
            tech.category
            is Category.electric
                or Category.main_roads
                or Category.minor_roads
                or Category.soldier_outreach
                or Category.highway
        )
            return false;

        var (allOf, anyOf) = (tech.required_initiatives_and_techs, tech.required_initiatives_or_techs);
        return (allOf.Length == 0 && anyOf.Length == 0)
            || (allOf.Length > 0 && allOf.All(IsMarked))
            || anyOf.Any(IsMarked);

        static bool IsMarked(Tech? required) => required is { preevolve: true };
    }

    /// <summary>The game will start with this initiative, but without its corruption and inflation.</summary>
    static void MarkAsGift(Tech tech)
    {
        tech.base_corruption_change = 0;
        tech.inflation_modifier = 0;
        tech.preevolve = true;
    }

    void ApplyLocks() => Padlock([.. LockedByPerks()]);

    IEnumerable<string> LockedByPerks() =>
        [
            .. global.lock_air_initiatives ? ["airstrikes", "surveillance_drones"] : Array.Empty<string>(),
            .. global.lock_security_initiatives
                ? ["local_militia", "local_police_recruitment", "local_police_expansion"]
                : Array.Empty<string>(),
            .. global.lock_garrison_initiatives ? ["garrisons"] : Array.Empty<string>(),
        ];

    void Padlock(params string[] idents) => Change(tech => tech.padlock = true, idents);

    void Change(Action<Tech> change, string[] idents)
    {
        foreach (var ident in idents)
            Find(ident, change);
    }
}
