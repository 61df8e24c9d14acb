namespace vantor.game;

/// <summary>One map of a campaign.</summary>
public class Gauntlet(Campaign campaign) : Serializable
{
    public readonly Campaign campaign = campaign;
    public readonly List<Perk> perks = [];
    public Guid guid = Guid.NewGuid();
    public Launcher launcher = Launcher.FloodPlains;

    /// <summary>Whether the map has its final result, won or lost.</summary>
    public bool completed;
    public ScoreCard? scoreCard;
    public string gauntletName = "";
    public Preset? presetUsed;
    public bool flip_map = Rand.Default.Chance(0.5f);

    /// <summary>A factor for the territory that each side has at the start.</summary>
    public float random_variation = Rand.Float(0.8f, 1.2f);

    public bool IsWon => completed && scoreCard is { gameWin: true };

    /// <summary>
    /// The fraction of zones that insurgents control at the start, including the effect of the map's features.
    /// </summary>
    public float RebelShareAtStart(Preset preset)
    {
        float added = perks
            .SelectMany(perk => perk.increment_key.Zip(perk.increment_value))
            .Where(change => change.First == nameof(WorldSimulation.initial_rebel_zones))
            .Sum(change => change.Second);
        return preset.initial_rebel_control_perc(this) + added / launcher.zone_count;
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(ref guid);
        context.Serialize(ref completed);
        Perk.Serialize(context, version, phase, perks);
        context.Serialize(ref gauntletName);
        context.Serialize(ref random_variation);
        context.Serialize(ref flip_map);
        SerializeMap(context);
        ScoreCard.SerializeOptional(context, ref scoreCard);
        context.IfTrueDuringSave(presetUsed != null, () => SerializePreset(context));
    }

    void SerializeMap(Context context)
    {
        string ident = launcher.ident;
        context.Serialize(ref ident);
        var found = Launcher.GetByIdent(ident);
        if (found == null)
            Log.Error("Unable to load launcher '{0}' for gauntlet. Using default instead.", ident);
        launcher = found ?? Launcher.FloodPlains;
    }

    void SerializePreset(Context context)
    {
        var presetGuid = presetUsed?.guid ?? Guid.Empty;
        context.Serialize(ref presetGuid);
        presetUsed = campaign.FindPreset(presetGuid);
        if (presetUsed == null)
            Log.Warning("Couldn't load preset with guid '{0}' for guantlet instance. Using null instead.", presetGuid);
    }

    /// <summary>
    /// A row of the campaign sheet. The n-th row is used for the n-th map that is played, whichever map that is.
    /// </summary>
    public class Preset : Serializable, IExcelCreatable
    {
        public Guid guid = Guid.NewGuid();

        [FromSpreadsheet]
        public int map_number;

        // The choices that are due after this stage
        [FromSpreadsheet]
        public bool player_perk_major;

        [FromSpreadsheet]
        public bool player_perk_minor;

        [FromSpreadsheet]
        public bool rebel_perk;

        // The numbers of rolls, each of which can add a cave or a depot at the start
        [FromSpreadsheet]
        public int cave_chance;

        [FromSpreadsheet]
        public int depot_chance;

        // Fractions of all zones
        [FromSpreadsheet]
        public float gov_precontrol;

        [FromSpreadsheet]
        public float rebel_precontrol;

        public float initial_gov_control_perc(Gauntlet gauntlet) => gov_precontrol * gauntlet.random_variation;

        public float initial_rebel_control_perc(Gauntlet gauntlet) => rebel_precontrol * gauntlet.random_variation;

        public void PostCSVLoad(CSVContainer csv, int row) { }

        public void Serialize(Context context, SerializationVersion version, Phase phase)
        {
            context.Serialize(ref guid);
            context.Serialize(ref map_number);
            context.Serialize(ref player_perk_major);
            context.Serialize(ref player_perk_minor);
            context.Serialize(ref rebel_perk);
            context.Serialize(ref cave_chance);
            context.Serialize(ref depot_chance);
            context.Serialize(ref gov_precontrol);
            context.Serialize(ref rebel_precontrol);
        }
    }
}
