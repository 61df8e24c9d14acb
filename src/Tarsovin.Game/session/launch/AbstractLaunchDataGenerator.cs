namespace vantor.game;

/// <summary>
/// Generates all settings of a game from a seed, so that everyone with the same seed plays the same game.
/// </summary>
public abstract class AbstractLaunchDataGenerator
{
    public abstract LaunchData GenerateLaunchData(
        int seed,
        int difficulty,
        List<Partner> availablePartners,
        List<Launcher> availableLevels
    );

    public static int RollWeightedDie(IRand rand, int iterations, float odds) =>
        Enumerable.Range(0, iterations).Count(_ => rand.Chance(odds));

    /// <summary>The range of a random number in a generated game, such as the number of advisers.</summary>
    public class RandomGenerationProperties(int min, int max, int brutalModifier, float skipChance)
    {
        public readonly int minItemsGenerated = min;
        public readonly int maxItemsGenerated = max;
        public readonly int brutalModifier = brutalModifier;
        public readonly float skipChance = Maths.Clamp01(skipChance);

        /// <summary>
        /// Returns 0 with the probability <see cref="skipChance"/>, and otherwise a number from the range. The modifier
        /// is added to the maximum on every difficulty, but to the minimum only on Brutal.
        /// </summary>
        public int NumToGenerate(IRand rand, bool isBrutal) =>
            rand.Chance(skipChance)
                ? 0
                : rand.RandomInt(
                    minItemsGenerated + (isBrutal ? brutalModifier : 0),
                    maxItemsGenerated + brutalModifier + 1
                );
    }

    /// <summary>
    /// Chooses how many perks of each kind a game has. Call <see cref="PickMore"/> while <see
    /// cref="shouldGenerateMore"/> is true, and then <see cref="FinalizeCalculations"/>.
    /// </summary>
    public class PerkGenerationCalculator(int difficulty, IRand rand)
    {
        public const int MAX_REBEL_PERKS_NORMAL = 2;
        public const int MAX_REBEL_PERKS_BRUTAL = 3;
        public const int MAX_PLAYER_PERKS = 3;
        public const int MAX_MAP_PERKS = 5;

        public readonly int MAX_REBEL_PERKS =
            difficulty == Difficulty.Normal ? MAX_REBEL_PERKS_NORMAL : MAX_REBEL_PERKS_BRUTAL;
        public readonly int MAX_PERKS = Maths.RoundToInt(
            rand.Normal(3, 8, 1) + (difficulty == Difficulty.Brutal ? 1 : 0)
        );

        int playerPerksSelected;
        int mapPerksSelected;

        public int rebelPerksSelected { get; private set; }
        public int playerMajorPerksSelected { get; private set; }
        public int playerMinorPerksSelected { get; private set; }
        public int mapMajorPerksSelected { get; private set; }
        public int mapMinorPerksSelected { get; private set; }
        public int perksSelected => rebelPerksSelected + playerPerksSelected + mapPerksSelected;
        public int remainingPerksToSelect => MAX_PERKS - perksSelected;
        public bool shouldGenerateMore => perksSelected != MAX_PERKS;

        public void PickMore(IRand rand)
        {
            List<Action> pickers =
            [
                () => rebelPerksSelected += RandomCount(MAX_REBEL_PERKS - rebelPerksSelected, rand),
                () => playerPerksSelected += RandomCount(MAX_PLAYER_PERKS - playerPerksSelected, rand),
                () => PickMapPerks(rand),
            ];
            pickers.Shuffle(rand);
            pickers.ForEach(pick => pick());
        }

        /// <summary>
        /// Balances the player's perks with the insurgents', and divides the player's and the map's into major and
        /// minor ones.
        /// </summary>
        public void FinalizeCalculations(IRand rand, int difficulty)
        {
            if (rebelPerksSelected - playerPerksSelected > 1)
                playerPerksSelected++;
            else if (difficulty == Difficulty.Brutal && playerPerksSelected - rebelPerksSelected > 1)
                rebelPerksSelected = Math.Min(rebelPerksSelected + 1, MAX_REBEL_PERKS);
            if (mapPerksSelected == MAX_MAP_PERKS && playerPerksSelected == 0)
                playerPerksSelected = 1;

            playerMajorPerksSelected = Maths.RoundToInt(rand.RandomFloat(0.3f, 0.7f) * playerPerksSelected);
            playerMinorPerksSelected = playerPerksSelected - playerMajorPerksSelected;
            mapMajorPerksSelected = rand.Chance(mapPerksSelected * 0.15f) ? 1 : 0;
            mapMinorPerksSelected = mapPerksSelected - mapMajorPerksSelected;
        }

        int RandomCount(int room, IRand rand) =>
            shouldGenerateMore && room > 0 ? rand.RandomInt(0, Math.Min(remainingPerksToSelect, room) + 1) : 0;

        void PickMapPerks(IRand rand)
        {
            bool HasRoom() => shouldGenerateMore && mapPerksSelected < MAX_MAP_PERKS;
            if (!HasRoom())
                return;
            while (rand.Chance(0.6f) && HasRoom())
                mapPerksSelected++;
        }
    }
}
