/*
 * Builds the launch data for a challenge, where the same seed, difficulty and input lists are
 * meant to give the same result. GenerateLaunchData runs the Pick methods one after another, and
 * each writes what it draws into the shared LaunchData or its Challenge. PickPerks has to come
 * last, because CreateSelector reads the partner, advisers, tank depots and caves that the earlier
 * steps have stored. The chosen values depend on the seed offsets, on the order of draws within a
 * step and on the order of the lists drawn from, so changing any of these changes what a known
 * seed produces.
 */
namespace vantor.game;

/// <summary>
/// Creates a challenge from a seed. Each step has its own random source, so that a change to one does not affect the
/// others.
/// </summary>
public class ChallengeModeLaunchDataGenerator(List<string> leftOperationWords, List<string> rightOperationWords)
    : AbstractLaunchDataGenerator
{
    const int TANK_DEPO_DICE_ROLLS = 2;
    const float TANK_DEPOT_GENERATION_CHANCE = 0.3f;
    const int SPECIALIST_DEPO_DICE_ROLLS = 2;
    const float SPECIALIST_DEPOT_GENERATION_CHANCE = 0.3f;
    const int CAVE_DICE_ROLLS = 6;
    const int CAVE_DICE_ROLLS_BRUTAL = 9;
    const float CAVE_GENERATION_CHANCE = 0.6f;
    const float NO_CAVES_CHANCE = 0.1f;

    // min, max, brutalModifier, skipChance
    static readonly RandomGenerationProperties STAFF_GEN_PROPS = new(0, 6, 0, 0.2f);
    /// <summary>
    /// The sign says which side gets the zones: above 0 the player leads, below 0 the enemy. See
    /// PickZoneControl.
    /// </summary>
    static readonly RandomGenerationProperties PRECONTROL_GEN_PROPS = new(-5, 5, -2, 0.15f);
    static readonly RandomGenerationProperties OPPOSITE_PRECONTROL_GEN_PROPS = new(1, 3, 0, 0.85f);

    /// <summary>Removes the chosen governor and map from their lists.</summary>
    public override LaunchData GenerateLaunchData(
        int seed,
        int difficulty,
        List<Partner> availablePartners,
        List<Launcher> availableLevels
    )
    {
        var challenge = new Challenge(seed, difficulty, isCompleted: false);
        var launch = new LaunchData(Launcher.FloodPlains) { challenge = challenge, difficulty = difficulty };
        bool isBrutal = difficulty == Difficulty.Brutal;

        // A partner or map taken here is gone from the caller's list, so a later call with the
        // same lists draws from fewer items and can differ for the same seed.
        PickMap(launch, challenge, availableLevels, new Rand(seed));
        PickOperationName(launch, new Rand(seed + 1));
        launch.partner = TakeOne(availablePartners, new Rand(seed + 2));
        PickAdvisers(launch, isBrutal, new Rand(seed + 3));
        PickZoneControl(challenge, isBrutal, new Rand(seed + 4));
        PickMapFeatures(challenge, isBrutal, new Rand(seed + 5));
        PickPerks(launch, challenge, new Rand(seed + 6));
        return launch;
    }

    /// <summary>
    /// The list must not be empty, as no index is valid then. Count is passed as the upper bound,
    /// so the draw has to stay below it.
    /// </summary>
    static T AnyOf<T>(IReadOnlyList<T> items, Rand rand) => items[rand.RandomInt(0, items.Count)];

    static T TakeOne<T>(List<T> items, Rand rand)
    {
        var item = AnyOf(items, rand);
        items.Remove(item);
        return item;
    }

    static void PickMap(LaunchData launch, Challenge challenge, List<Launcher> maps, Rand rand)
    {
        // The map comes first because the region name below is asked of it. The flip is drawn
        // between the two, from the same source, so moving it would change the names.
        launch.meta = TakeOne(maps, rand);
        challenge.flipMap = rand.RandomBool();
        challenge.region_name = launch.meta.RandomRegionName(rand);
    }

    void PickOperationName(LaunchData launch, Rand rand)
    {
        // If either word list is empty, nothing is drawn and the operation name stays as
        // LaunchData set it.
        if (leftOperationWords.Count > 0 && rightOperationWords.Count > 0)
            launch.operationName = $"{AnyOf(leftOperationWords, rand)} {AnyOf(rightOperationWords, rand)}";
    }

    static void PickAdvisers(LaunchData launch, bool isBrutal, Rand rand)
    {
        // The shuffle works on a copy. Shuffling Staff.Categories itself would make each challenge
        // depend on those generated before it.
        List<Staff[]> categories = [.. Staff.Categories];
        categories.Shuffle(rand);
        // Taking the first categories of the shuffled list gives at most one adviser from each. A
        // number of 0 adds none, and one above the number of categories uses them all.
        foreach (var category in categories.Take(STAFF_GEN_PROPS.NumToGenerate(rand, isBrutal)))
            launch.staff.Add(AnyOf(category, rand));
    }

    static void PickZoneControl(Challenge challenge, bool isBrutal, Rand rand)
    {
        int lead = PRECONTROL_GEN_PROPS.NumToGenerate(rand, isBrutal);
        // Without a lead neither side gets zones here, and the opposite side's number is not
        // drawn.
        if (lead == 0)
            return;
        // The side without the lead can still get a few zones. For example, a lead of -3 with an
        // opposite of 1 gives the player 1 zone and the enemy 3, while a lead of 4 with an
        // opposite of 0 gives 4 and 0.
        int opposite = OPPOSITE_PRECONTROL_GEN_PROPS.NumToGenerate(rand, isBrutal);
        (challenge.initialPlayerZonesControlled, challenge.initialEnemyZonesControlled) =
            lead > 0 ? (lead, opposite) : (opposite, -lead);
    }

    static void PickMapFeatures(Challenge challenge, bool isBrutal, Rand rand)
    {
        challenge.numTankDepos = RollWeightedDie(rand, TANK_DEPO_DICE_ROLLS, TANK_DEPOT_GENERATION_CHANCE);
        challenge.numSpecialistDepos = RollWeightedDie(
            rand,
            SPECIALIST_DEPO_DICE_ROLLS,
            SPECIALIST_DEPOT_GENERATION_CHANCE
        );
        challenge.numCaves = RollWeightedDie(
            rand,
            isBrutal ? CAVE_DICE_ROLLS_BRUTAL : CAVE_DICE_ROLLS,
            CAVE_GENERATION_CHANCE
        );
        // This draw comes on top of the roll above and discards its result, on Brutal too. It must
        // stay before PickPerks, which looks at the final number of caves.
        if (rand.Chance(NO_CAVES_CHANCE))
            challenge.numCaves = 0;
    }

    static void PickPerks(LaunchData launch, Challenge challenge, Rand rand)
    {
        var counts = new PerkGenerationCalculator(launch.difficulty, rand);
        // PickMore runs at least once, before shouldGenerateMore is first read. The counts are
        // used only after FinalizeCalculations.
        do counts.PickMore(rand);
        while (counts.shouldGenerateMore);
        counts.FinalizeCalculations(rand, launch.difficulty);

        // One selector serves all the calls below, so a perk chosen for one type can exclude perks
        // of a later type or supply the tags they require. The order of the types therefore
        // affects the result.
        var selector = CreateSelector(launch, challenge);
        void Add(PerkType type, int count) =>
            launch.perks.AddRange(
                selector.SelectPerks(
                    [.. Perk.All.Where(perk => perk.perktype == type)],
                    count,
                    rand,
                    isCoop: false,
                    difficulty: -1 // Only used in co-op games.
                )
            );

        Add(PerkType.REBEL, counts.rebelPerksSelected);
        Add(PerkType.PLAYER_MAJOR, counts.playerMajorPerksSelected);
        Add(PerkType.PLAYER_MINOR, counts.playerMinorPerksSelected);
        Add(PerkType.MAP_MAJOR, counts.mapMajorPerksSelected);
        Add(PerkType.MAP_MINOR, counts.mapMinorPerksSelected);
    }

    static ChallengePerkSelector CreateSelector(LaunchData launch, Challenge challenge)
    {
        // OfType drops the nulls of advisers that were not found, so the selector gets real staff
        // only.
        var selector = new ChallengePerkSelector([.. launch.staff.Select(Staff.FindByOrdinal).OfType<Staff>()]);
        // These tags meet the requirements of perks before any perk is chosen. The partner and the
        // depots can both add "tanks", which makes the count 2, but requirements only test whether
        // it is 0.
        if (launch.partner == Partner.TankCommander)
            selector.AddTag("tanks");
        if (launch.partner == Partner.DevelopmentDirector)
            selector.AddTag("experts");
        if (challenge.numTankDepos > 0)
            selector.AddTag("tanks");
        // Three caves are enough for the tag, two are not.
        if (challenge.numCaves > 2)
            selector.AddTag("cave_challenge");
        return selector;
    }
}
