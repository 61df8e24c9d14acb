/*
 * Holds a zone's population pools and offers the queries on which the turn rules are built. Head
 * counts of insurgents and army units are read from the dot system at each access, and buildings
 * from the zone's tokens, so they follow changes made elsewhere without an update here. The
 * control flags feed the shading groups, which have to be refreshed after the flags change. Saving
 * and loading share one method, whose order of calls is the layout of the data.
 */
namespace vantor.game;

/// <summary>
/// The state of one zone, and the rules that change it each turn. Its <see cref="ZoneController"/> owns it.
/// </summary>
public partial class ZoneSimulate
    : ISliders,
        ISimulateQ0,
        ILogger,
        IExcelCreatable,
        Serializable,
        HudSelectable,
        ISimulationSetup
{
    /// <summary>
    /// The pools are created here because Setup adds the starting population to them. All five
    /// share the world's pipes.
    /// </summary>
    public ZoneSimulate(ZoneController zone, WorldController world)
    {
        this.zone = zone;
        this.world = world;
        var pipes = world.populationpipes;
        gov_supporter = new Population(pipes, zone, PopulationType.GovSupporter);
        neutral_supporter = new Population(pipes, zone, PopulationType.NeutralSupporter);
        dead_population = new Population(pipes, zone, PopulationType.Unknown);
        hostile_supporter = new Population(pipes, zone, PopulationType.RebelSupporter);
        local_gov_police = new Population(pipes, zone, PopulationType.Unknown);
    }

    /// <summary>Insurgent fighters who stand in the zone.</summary>
    public int rebel_rebel => world.dotsystem.Get(zone, DotSystem.rebel_pop);
    public int rebel_rebel_traveling => zone.dotInfo.traveling[DotSystem.rebel_pop];
    public int rebel_rebel_hiding => zone.dotInfo.hiding[DotSystem.rebel_pop];

    /// <summary>Without those who hide, unlike <see cref="WorldSimulation.total_rebels"/>.</summary>
    public int total_rebels => rebel_rebel + rebel_rebel_traveling;
    /// <summary>
    /// For rules that must also reach those in hiding, such as RunSentry. InsurgentsPresent leaves
    /// them out.
    /// </summary>
    public int total_rebels_inc_hidden => total_rebels + rebel_rebel_hiding;
    public int army_units => world.dotsystem.Get(zone, DotSystem.army_pop);
    public int num_soldiers => num_int_soldiers + num_nat_soldiers;
    public int num_support => num_int_support + num_nat_support;
    public bool has_fort => num_forts > 0;
    public bool has_cave => zone.tokens.HasToken<CaveToken>();
    public bool some_intel => intel > 0.02f;

    /// <summary>Whether this is the insurgents' stronghold in the scenario "Immortal Fortress".</summary>
    public bool IsImmortalFortress =>
        Global.IsScenario(MetaVariables.OfficialScenario.ImmortalFortress) && zone.ident == "Sierra";

    public float zone_size => num_hexes;

    /// <summary>
    /// The zone's bias towards the insurgency, scaled by how much its hostile share has changed since the start.
    /// </summary>
    public float current_taliban_bias =>
        zone_starting_hostile_sup_perc == 0f
            ? 0f
            : taliban_bias * (hostile_support_perc / zone_starting_hostile_sup_perc);

    /// <summary>The chance that a turn's air strikes here hit civilians.</summary>
    public float collateral_chance
    {
        get
        {
            // With strength and accuracy at 1 and a population share of 0.05, the base is 0.035 +
            // 0.25 = 0.285. Lacking full intel doubles it to 0.57, surveillance cuts that to
            // 0.228, and an urban zone raises it to about 0.296.
            float chance = (0.035f + 5f * zone_pop_perc) * Global.airstrike_strength / Global.airstrike_accuracy;
            if (!full_intel)
                chance *= 2f;
            if (has_surveillance)
                chance *= 0.4f;
            if (num_int_soldiers >= 1)
            {
                chance *= 0.85f;
                if (Global.HasHired(Staff.Observer))
                    chance *= 0.8f;
            }
            // Strength enters a second time here, so doubling it makes the chance four times as
            // high in an urban zone, before the limit.
            if (IsUrban)
                chance *= Global.airstrike_strength * 1.3f;
            // The product can pass 1: a population share of 0.3 gives 1.535 before any other
            // factor.
            return Maths.Clamp01(chance);
        }
    }

    public LocalActions actions => zone.actions;
    public float priority_none => actions.priority_none.target;
    public float priority_jobs => actions.priority_jobs.target;
    public float priority_water => actions.priority_water.target;
    public float priority_education => actions.priority_education.target;
    public float priority_health => actions.priority_health.target;
    public float priority_telecom => actions.priority_telecom.target;
    public float priority_electric => actions.priority_electric.target;
    public string debugoverlay_active_priority => actions.active_priority.ToString();

    /// <summary>
    /// LoseStatus skips the gains and losses of a change of control while this holds.
    /// </summary>
    internal bool IsErupting => Global.eruption_enabled && eruption_zone_active;

    WorldSimulation Global => world.simulation;
    bool SoldiersPresent => num_soldiers >= 1;
    bool InsurgentsPresent => total_rebels >= 1;
    bool HasFortOrHeadquarters => has_fort || has_militairy_hq;
    bool IsUrban => zone.core_zone_type == CoreZoneType.Urban;

    /// <summary>How much the world cares about what happens in a zone of this type.</summary>
    float Prominence => ByZoneType(rural: 1f, urban: 1.5f, remote: 0.5f);

    /// <summary>
    /// Any type other than urban and remote takes the rural value.
    /// </summary>
    float ByZoneType(float rural, float urban, float remote) =>
        zone.core_zone_type switch
        {
            CoreZoneType.Urban => urban,
            CoreZoneType.Remote => remote,
            _ => rural,
        };

    public int Count<T>()
        where T : Token => zone.tokens.GetTokens<T>().Count;

    public int Count<T>(Func<T, bool> predicate)
        where T : Token => Tokens(predicate).Count;

    public int Count(Func<Token, bool> predicate) => Count<Token>(predicate);

    /// <summary>One of the zone's tokens of that type, picked at random; empty when there is none.</summary>
    public T[] Token<T>()
        where T : Token => zone.tokens.GetToken<T>() is { } token ? [token] : [];

    /// <summary>
    /// An array of one or no elements lets callers loop over the match without a null test.
    /// </summary>
    public T[] Token<T>(Func<T, bool> predicate)
        where T : Token => zone.tokens.GetToken(predicate) is { } match ? [match] : [];

    public Token[] Token(Func<Token, bool> predicate) => Token<Token>(predicate);

    public List<T> Tokens<T>()
        where T : Token => zone.tokens.GetTokens<T>();

    public List<T> Tokens<T>(Func<T, bool> predicate)
        where T : Token => zone.tokens.GetTokens(predicate);

    public List<Token> Tokens(Func<Token, bool> predicate) => Tokens<Token>(predicate);

    public bool remove_opium_field()
    {
        if (!has_opium)
        {
            Log.Warning("Attempted to destroy Opium Field in {0} but could not retrieve token.", real_zone_name);
            return false;
        }
        if (zone.tokens.GetToken<OpiumField>() is { } poppies)
            world.tokens.DestroyToken(poppies);
        return true;
    }

    /// <summary>Every call also counts a turn of insurgent control, once the insurgency has started.</summary>
    public void UpdateShadingGroups()
    {
        // RunOilDerrick compares this count with 45. Stabilise and LoseStatus set it back to 0, so
        // it measures one unbroken spell of control.
        if (zone_rebel_control && Global.insurgency_started)
            time_zone_rebel_control += 1f;
        ShadeByControl();
    }

    /// <summary>
    /// Kept apart from UpdateShadingGroups so that the shading can be refreshed without counting
    /// another turn.
    /// </summary>
    internal void ShadeByControl()
    {
        Shade(ZoneGroup.Insurgent, zone_rebel_control);
        Shade(ZoneGroup.Government, zone_gov_control);
        // Without the eruption rule the zone's membership in this group is left untouched.
        if (Global.eruption_enabled)
            Shade(ZoneGroup.Eruption, eruption_zone_active);
    }

    void Shade(int territory, bool isMember)
    {
        // A territory without a group is skipped, so callers need not check which groups exist.
        if (world.group[territory] is not { } group)
            return;
        if (isMember)
            group.Add(zone);
        else
            group.Remove(zone);
    }

    public void PostCSVLoad(CSVContainer data, int index) { }

    /// <summary>
    /// Data is read back in the order in which it was written. Moving, adding or removing a call
    /// without a version check would make existing saves unreadable.
    /// </summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(local_gov_police);
        context.Serialize(gov_supporter);
        context.Serialize(neutral_supporter);
        context.Serialize(hostile_supporter);
        context.Serialize(dead_population);
        context.Serialize(GetType(), this);

        // Has to come after the calls above, because the overlays are applied from the loaded
        // state and the loaded activity mark would otherwise overwrite the reset.
        if (phase == Phase.Loading)
        {
            zone.overlays.ApplyAllLevels();
            rebel_visual_activity = false;
        }

        // Saves before V35 do not hold this part. Reading it from them would consume data that
        // belongs to something else.
        if (version >= SerializationVersion.V35)
            context.Serialize(genericBuildingsPresent);
    }
}
