using System.Globalization;
using static com.vantorstudios.foundation.SerializationVersion;

namespace vantor.game;

/// <summary>
/// The summary at the start of a save. With it, the menu can list saves without reading the whole world.
/// </summary>
public class SaveMeta : Serializable
{
    public const string AutosavePrefix = ".autosave.";
    const string StampFormat = "dd,MM,yyyy HH_mm_ss";

    public string operationName = "";
    public string mapIdent = "";
    public string partnerIdent = "";
    public int difficulty;
    public float reputation;

    /// <summary>In per cent, unlike <see cref="peaceProgress"/>.</summary>
    public float stability;
    public float peaceProgress;
    public DovrexDate gamedate;
    public DovrexDate startdate;
    public string realdate = "";
    public string time = "";
    public byte[] thumbnail = [];
    public string filename = "";
    public bool autosave;
    public string scenarioDir = "";
    public ulong scenarioWorkshopID;
    public long scenarioVersion;
    public string custom_region_name = "";
    public string custom_partner_name = "";
    public bool isSpeedrun;
    public int turn;

    /// <summary>This is saved with the launch record, and not with the summary.</summary>
    public Challenge? challenge;

    /// <summary>Whether the file cannot be read. Then only its name is known.</summary>
    public readonly bool isDamaged;

    // The file name in the summary. It contains the date of saving, even if the file has another name.
    string nameInside = "";

    public SaveMeta(WorldController world, bool autosave)
    {
        Update(world);
        this.autosave = autosave;
        GenerateNewFileName(autosave);
    }

    /// <exception cref="InvalidDataException">A path is given where only a plain name is allowed.</exception>
    public SaveMeta(LoadContext context)
    {
        context.Serialize(this);
        bool isKnownPlace = scenarioDir == "" || App.IsPlainName(scenarioDir) || isOfficialScenario;
        if (!App.IsPlainName(filename) || !isKnownPlace)
            throw new InvalidDataException("The save's summary points outside the save folder.");
    }

    SaveMeta(string damagedFile)
    {
        (isDamaged, filename, operationName) = (true, damagedFile, Locale.Text("Damaged game"));
        autosave = damagedFile == Constants.QuickSaveFilename || damagedFile.StartsWith(AutosavePrefix);
    }

    public bool isScenario => scenarioDir != "" || scenarioWorkshopID != 0;

    public bool isOfficialScenario => OfficialScenarios.Folders.Contains(scenarioDir);

    /// <summary>When the game was saved, in local time.</summary>
    public DateTime SavedAt =>
        Time.ToLocal(
            ReadStamp(filename)
                ?? ReadStamp(nameInside)
                ?? File.GetLastWriteTimeUtc(Path.Combine(Constants.SaveLocation, filename))
        );

    /// <summary>The English name.</summary>
    public string RegionName =>
        custom_region_name != "" ? custom_region_name : Launcher.GetByIdent(mapIdent)?.region_name ?? "Unknown";

    public static SaveMeta OfDamaged(string fileName) => new(fileName);

    /// <summary>Reads the summary and ignores it, to reach the data that follows it.</summary>
    public static void Skip(LoadContext context) => _ = new SaveMeta(context);

    public void Update(WorldController world)
    {
        var launch = world.launchdata;
        operationName = launch.operationName;
        mapIdent = launch.meta.ident;
        partnerIdent = world.partner.ident;
        difficulty = launch.difficulty;
        reputation = world.simulation.authority;
        stability = Figures.Progress(world.simulation) * 100;
        peaceProgress = world.simulation.negotiation_peace_perc;
        gamedate = world.simulator.GetDate();
        startdate = world.simulator.GetDate(0);
        thumbnail = [];
        scenarioDir = launch.isScenario ? LinkedScenarios.NameInSaves(launch.scenario) : "";
        scenarioWorkshopID = ulong.TryParse(launch.scenario?.ingamePublishId, out ulong publishId) ? publishId : 0;
        scenarioVersion = launch.scenario?.meta.ticksLastSaved ?? 0;
        custom_region_name = launch.scenario?.overview.custom_map_name ?? "";
        custom_partner_name = launch.scenario?.overview.custom_gov_name ?? "";
        isSpeedrun = launch.isSpeedrun;
        turn = world.simulation.gameturn;
        challenge = launch.challenge;
    }

    /// <summary>Creates a file name from the current time. If that file exists, uses the next free second.</summary>
    public string GenerateNewFileName(bool autosave)
    {
        var stamp = Time.UtcNow;
        do
        {
            filename =
                (autosave ? AutosavePrefix : "")
                + stamp.ToString(StampFormat, CultureInfo.InvariantCulture)
                + Constants.SaveExtension;
            stamp = stamp.AddSeconds(1);
        } while (App.HasSavedGame(filename));
        time = Time.LocalNow.TimeOfDay.ToString(@"hh\:mm\:ss");
        realdate = Time.UtcNow.ToShortDateString();
        return filename;
    }

    /// <summary>Returns the date in the game, and for how many months it has been running.</summary>
    public string DescribeDate()
    {
        int months = gamedate.month - startdate.month + Simulator.monthsPerYear * (gamedate.year - startdate.year);
        return Locale.Text(
            months >= 2 ? "{0} {1} ({2} months)" : "{0} {1} (< 1 month)",
            Locale.Month(gamedate),
            gamedate.year,
            months
        );
    }

    /// <summary>
    /// Sets the real file name. It differs from the one in the summary if this is the quick save, or if the file has
    /// been renamed or copied.
    /// </summary>
    public SaveMeta FoundAs(string fileName)
    {
        (nameInside, filename) = (filename, fileName);
        return this;
    }

    /// <summary>
    /// Returns when the game was saved, in UTC. If the name does not say so, returns the local time now.
    /// </summary>
    public DateTime ParseFilename()
    {
        if (ReadStamp(filename == Constants.QuickSaveFilename ? nameInside : filename) is { } saved)
            return saved;
        Log.Error("Unable to parse filename into DateTime, using current time");
        return Time.LocalNow;
    }

    static DateTime? ReadStamp(string name)
    {
        string stamp = Path.GetFileNameWithoutExtension(
            name.StartsWith(AutosavePrefix) ? name[AutosavePrefix.Length..] : name
        );
        return DateTime.TryParseExact(
            stamp,
            StampFormat,
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var saved
        )
            ? saved
            : null;
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("SaveMeta");
        gamedate.Serialize(context, version, phase);
        if (version >= V6)
            startdate.Serialize(context, version, phase);
        context.Serialize(ref thumbnail);
        context.Serialize(ref filename);
        context.Serialize(ref operationName);
        context.Serialize(ref mapIdent);
        context.Serialize(ref partnerIdent);
        context.Serialize(ref difficulty);
        context.Serialize(ref reputation);
        context.Serialize(ref stability);
        context.Serialize(ref peaceProgress);
        context.Serialize(ref realdate);
        context.Serialize(ref time);
        context.Serialize(ref autosave);
        if (version >= V18)
        {
            context.Serialize(ref isSpeedrun);
            context.Serialize(ref turn);
        }
        if (version >= V30)
        {
            context.Serialize(ref scenarioDir);
            context.Serialize(ref scenarioWorkshopID);
            context.Serialize(ref scenarioVersion);
            context.Serialize(ref custom_region_name);
            context.Serialize(ref custom_partner_name);
        }
    }
}
