/*
 * Loads headlines from a spreadsheet into lists by year, and during the simulation posts one that
 * fits the current date. Setup fills byyear in a single load phase. SimulateQ3 then waits for a
 * quiet spell, draws a chance, and tries weighted candidates until one has not been posted yet.
 * What has been posted is read from the news page, not recorded here.
 */
namespace vantor.game;

/// <summary>
/// Headlines of the wider world, grouped by year. One is posted occasionally, when there has been no other news for a
/// while.
/// </summary>
public class NewsSystem : ISimulationSetup, ISimulateQ3, Serializable
{
    public const string Sheet = "generated/Non-Game News Items - Game File - export";
    const int EveryMonth = 12;
    const int QuietTurns = 3;
    const float ChancePerTurn = 0.5f;

    public class Headline : IExcelCreatable
    {
        public readonly UniqueId<Headline> uniqueid = new();

        [FromSpreadsheet]
        public string? title;

        [FromSpreadsheet]
        public float probability = 1;

        /// <summary>
        /// A headline left at -1 is filed under that key, so a date in any other year does not find
        /// it.
        /// </summary>
        [FromSpreadsheet]
        public short year = -1;

        /// <summary>From 0 to 11, or 12 for every month.</summary>
        [FromSpreadsheet]
        public int month = EveryMonth;

        public void PostCSVLoad(CSVContainer csv, int row) { }
    }

    public class AnnualNews
    {
        public readonly List<Headline> headlines = [];
    }

    public readonly Dictionary<short, AnnualNews> byyear = [];

    /// <summary>Always empty.</summary>
    public readonly DynBitSet choosen = new();
    public int numHeadlines;

    // A separate random generator, so that the headlines do not change the game's random sequence.
    Rand? rand;

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
            InitWithSheet(Sheet);
    }

    public void InitWithSheet(string sheet)
    {
        if (CSVContainer.CreateFromAsset(sheet) is not { } csv)
            return;
        for (int row = 0; row < csv.Count; row++)
        {
            var headline = new Headline();
            csv.Load(row, headline);
            if (string.IsNullOrEmpty(headline.title))
                Log.Warning("Skipping news at CSV index {0} - it has no title.", row);
            else
                AddHeadline(headline);
        }
        Log.Debug("There are {0} headlines in the NewsSystem.", numHeadlines);
    }

    public void AddHeadline(Headline headline)
    {
        if (!byyear.TryGetValue(headline.year, out var annual))
            byyear[headline.year] = annual = new AnnualNews();
        annual.headlines.Add(headline);
        numHeadlines++;
    }

    public void SimulateQ3(WorldSimulation global, WorldController world)
    {
        // Seeded from opname, so the same name gives the same sequence. The generator is not
        // saved, so a new NewsSystem starts that sequence again.
        rand ??= new Rand(StableHash.Of(global.opname));
        var posted = world.gameView.newsPage.news;
        // If the last entry is from turn 10, turns 11 and 12 are too early and 13 is the first
        // quiet one.
        bool isQuiet = posted.Count == 0 || global.gameturn - posted[^1].gameturn >= QuietTurns;
        if (!isQuiet || !rand.Chance(ChancePerTurn))
            return;
        // Posted titles are usually translated, so each candidate is translated before the
        // comparison. If all of them have been posted, nothing is added.
        var headlines = GetApplicableHeadlines(world.simulator.GetDate(), rand);
        while (headlines.Count > 0)
            if (Locale.Text(headlines.Pop().title ?? "") is var text && !posted.Exists(entry => entry.title == text))
            {
                world.gameView.AddNews(new(text, NewsEntry.Priority.Real));
                return;
            }
    }

    public RandomPicker<Headline> GetApplicableHeadlines(DovrexDate date, IRand? rand = null)
    {
        var picker = new RandomPicker<Headline>(rand ?? Rand.Default);
        // A year without headlines gives an empty picker, and the loop in SimulateQ3 then posts
        // nothing.
        if (!byyear.TryGetValue((short)date.year, out var annual))
            return picker;
        foreach (var headline in annual.headlines.Where(it => it.month == date.month || it.month == EveryMonth))
            picker.Add(headline, headline.probability);
        return picker;
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        // Saves up to V3 do not hold this set, so reading it from them would shift everything that
        // follows.
        if (version > SerializationVersion.V3)
            context.Serialize(choosen);
    }
}
