/*
 * Builds the launch data of a multiplayer region: first the map, then a budget of points that
 * grows with the session's wins and is spent on map features, rebel tactics and rebel zones, then
 * caves and perks. Both machines get the same region only if they pass the same seed, difficulty,
 * win count and list of levels. The draws after the map share one random generator, so adding,
 * removing or reordering one changes what follows it.
 */
namespace vantor.game;

/// <summary>
/// Generates a region for a match from a random seed that both players know. In a co-op campaign, each completed stage
/// makes the next region harder.
/// </summary>
public class MultiplayerCoopLaunchDataGenerator(int sessionWinCount) : AbstractLaunchDataGenerator
{
    const int MaxRebelZonePicks = 3;

    /// <summary>
    /// Both bounds are inclusive. Levels 1 and 2 have no entry and get no caves.
    /// </summary>
    static readonly Dictionary<int, (int min, int max)> caveMinMaxByLevel = new()
    {
        [3] = (0, 2),
        [4] = (0, 3),
        [5] = (1, 3),
        [6] = (1, 4),
        [7] = (1, 5),
        [8] = (2, 5),
        [9] = (2, 5),
    };

    /// <summary>Removes the chosen map from <paramref name="availableLevels"/>.</summary>
    public override LaunchData GenerateLaunchData(
        int seed,
        int difficulty,
        List<Partner> availablePartners,
        List<Launcher> availableLevels
    )
    {
        var match = new MultiplayerMetadata { map_seed = seed };
        var launch = new LaunchData(Launcher.FloodPlains, null, match) { difficulty = difficulty };
        GenerateMeta(launch, seed, availableLevels);
        GeneratePerksAndMapFeatures(launch, match, seed, difficulty);
        return launch;
    }

    /// <summary>
    /// Uses a generator of its own, so the choice of map does not shift the later draws. The result
    /// depends on the order and length of the list. If the list is empty, the launch keeps the map
    /// it was created with.
    /// </summary>
    static void GenerateMeta(LaunchData launch, int seed, List<Launcher> levels)
    {
        if (levels.Count == 0)
            return;
        launch.meta = levels[new Rand(seed).RandomInt(0, levels.Count)];
        levels.Remove(launch.meta);
    }

    static ILookup<PerkType, Perk> CreatePerkDictionary() =>
        Perk
            .All.Where(perk => perk.perktype != PerkType.NONE && !perk.disable_in_challenge)
            .ToLookup(perk => perk.perktype);

    /// <summary>
    /// Tosses a coin for each point until one becomes the single major feature; all other points
    /// become tactics. With 4 points and tosses of false and true, the result is 1 feature and 3
    /// tactics after only two draws.
    /// </summary>
    static (int features, int tactics) SpendMajorPoints(int points, IRand rand)
    {
        int features = 0;
        for (int point = 0; point < points; point++)
            if (features == 0 && rand.RandomBool())
                features++;
        Log.Multiplayer("Selected {0} major map features and {1} rebel tactics", features, points - features);
        return (features, points - features);
    }

    /// <summary>
    /// Each point is either a minor feature or, at most three times, a pick that adds 3 or 4 rebel
    /// zones. If 2 of 4 points become picks, there are 2 features and 6 to 8 zones. After the third
    /// pick, no more coins are tossed.
    /// </summary>
    static (int features, int rebelZones) SpendMinorPoints(int points, IRand rand)
    {
        var (picks, zones) = (0, 0);
        for (int point = 0; point < points; point++)
            if (picks < MaxRebelZonePicks && rand.RandomBool())
                (picks, zones) = (picks + 1, zones + rand.RandomInt(3, 5));
        Log.Multiplayer("Selected {0} minor map features and {1} rebel zones", points - picks, zones);
        return (points - picks, zones);
    }

    void GeneratePerksAndMapFeatures(LaunchData launch, MultiplayerMetadata match, int seed, int difficulty)
    {
        var rand = new Rand(seed);
        // Each level above the first adds one point, alternately minor and major. No wins give
        // level 1 and no points, 3 wins give level 4 with 2 minor and 1 major, and 8 or more wins
        // give level 9 with 4 of each.
        int level = Maths.Clamp(sessionWinCount + 1, 1, 9);
        var (minorPoints, majorPoints) = (level / 2, (level - 1) / 2);
        Log.Multiplayer("Allocated {0} minor and {1} major points", minorPoints, majorPoints);

        var (majorFeatures, tactics) = SpendMajorPoints(majorPoints, rand);
        (int minorFeatures, match.rebel_precontrol) = SpendMinorPoints(minorPoints, rand);
        match.num_caves = caveMinMaxByLevel.TryGetValue(level, out var caves)
            ? rand.RandomInt(caves.min, caves.max + 1)
            : 0;
        Log.Multiplayer("Generated {0} caves", match.num_caves);

        var perks = CreatePerkDictionary();
        var selector = new MultiplayerPerkSelector([]);
        Select(PerkType.REBEL, tactics);
        Select(PerkType.MAP_MINOR, minorFeatures);
        Select(PerkType.MAP_MAJOR, majorFeatures);

        // Appends to the launch's perks, drawing from the same generator as the steps above. A
        // kind without perks yields an empty list from the lookup, not an exception.
        void Select(PerkType kind, int count) =>
            launch.perks.AddRange(selector.SelectPerks([.. perks[kind]], count, rand, isCoop: true, difficulty));
    }
}

/// <summary>Chooses the perks of a co-op region. Perks that exclude each other in a challenge do so here too.</summary>
public class MultiplayerPerkSelector(List<Staff> staff) : ChallengePerkSelector(staff)
{
    /// <summary>
    /// A block name that matches no known block is only logged; the selected perk stays selected.
    /// </summary>
    protected override void UpdateExclusions(Perk selected, RandomPicker<Perk> source)
    {
        base.UpdateExclusions(selected, source);
        foreach (string block in selected.perk_block_challenge.Where(block => !perksByBlock.Contains(block)))
            Log.Error("Bad perk block found for perk with ident {0} on perk {1}", selected.ident, block);
    }
}
