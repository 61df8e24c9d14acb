/*
 * Checks the random generators and everything that chooses with them. Seeded generators are
 * compared draw by draw with System.Random or with a twin of the same seed, because one draw too
 * many or too few shifts all later results. Where a test needs a certain choice, ScriptedRand
 * supplies fixed fractions of the requested range, and it throws when they run out.
 */
namespace Tarsovin.Foundation.Tests;

public class RandomTests : HostedTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    [InlineData(-1987)]
    [InlineData(161803399)]
    [InlineData(int.MaxValue)]
    [InlineData(int.MinValue)]
    public void A_seeded_generator_draws_the_same_numbers_as_System_Random(int seed)
    {
        var (ours, library) = (new Rand(seed), new Random(seed));
        var bytes = new byte[8];
        for (int i = 0; i < 500; i++)
        {
            Assert.Equal(library.Next(-5, i), ours.RandomInt(-5, i));
            // An empty range returns its start, and both generators must advance equally here or
            // the following comparisons fail.
            Assert.Equal(library.Next(i, i), ours.RandomInt(i, i));
            // The width of this range does not fit into an int.
            Assert.Equal(library.Next(int.MinValue, int.MaxValue), ours.RandomInt(int.MinValue, int.MaxValue));
            Assert.Equal(2 + 3 * (float)library.NextDouble(), ours.RandomFloat(2, 5));
            library.NextBytes(bytes);
            Assert.Equal(BitConverter.ToInt64(bytes), ours.RandomLong());
        }
    }

    [Theory]
    [InlineData(SerializationVersion.V26, 0)]
    [InlineData(SerializationVersion.V39, 34)]
    [InlineData(SerializationVersion.V39, 55)]
    public void A_loaded_generator_continues_where_the_saved_one_stopped(SerializationVersion version, int drawsBefore)
    {
        foreach (int seed in new[] { 3, int.MaxValue, 2_000_000_011, -1_900_000_000 })
        {
            var saved = new Rand(seed);
            for (int i = 0; i < drawsBefore; i++)
                saved.RandomBool();
            // The target has another seed, so equal numbers can come only from the loaded data.
            var loaded = Reloaded(saved, new Rand(99), version);
            for (int i = 0; i < 100; i++)
                Assert.Equal(saved.RandomLong(), loaded.RandomLong());
        }
    }

    [Fact]
    public void Loading_an_invalid_generator_state_fails_and_keeps_the_old_state()
    {
        var save = new SaveContext(SerializationVersion.V26, false);
        for (int i = 0; i < 58; i++)
            save.Write(4000);
        var rand = new Rand(5);

        // The values are rejected before any of them replaces the state, as the comparison with a
        // new Rand(5) shows.
        Assert.Throws<InvalidCastException>(() => new LoadContext(save).Serialize(rand));
        Assert.Equal(new Rand(5).RandomLong(), rand.RandomLong());
    }

    [Fact]
    public void A_normally_distributed_number_is_within_its_range_even_after_too_many_attempts()
    {
        var rand = new Rand(1);
        var draws = Enumerable.Range(0, 4000).Select(_ => rand.Normal(0, 10, 1)).ToList();
        Assert.InRange(draws.Average(), 4.9f, 5.1f);
        // About 68% of a normal distribution lies within one deviation of the mean, here 4 to 6,
        // which is about 2730 of 4000.
        Assert.InRange(draws.Tally(draw => draw is > 4 and < 6), 2600, 2860);

        // With so large a deviation nearly every attempt misses the range from 0 to 1. The
        // generator gives up, logs this and still returns a number inside the range.
        Assert.InRange(rand.Normal(0, 1, 1e9f), 0, 1);
        Assert.Contains("NextNormal timeout", Assert.Single(lines));
    }

    [Theory]
    [InlineData(0, "a")]
    [InlineData(0.25f, "a")]
    [InlineData(0.26f, "c")]
    [InlineData(1, "c")]
    [InlineData(1.001f, "c")]
    public void A_weighted_choice_never_returns_an_item_with_a_weight_of_zero(float draw, string expected)
    {
        // The weights add up to 4. A draw of 0.25 gives 1, which still belongs to "a"; 0.26 gives
        // 1.04 and passes over "b" to "c". Even 1.001, which lies beyond the sum, must not reach
        // "d".
        var picker = new RandomPicker<string>(new ScriptedRand(draw))
        {
            { "a", 1f },
            { "b", 0f },
            { "c", 3f },
            { "d", 0f },
        };
        Assert.Equal(expected, picker.Pick());
    }

    [Fact]
    public void A_RandomPicker_keeps_its_sum_correct_after_changes_and_can_become_empty()
    {
        var picker = new RandomPicker<string>(new ScriptedRand(0.5f, 1, 0, 0))
        {
            { "a", 2f },
            { "b", 1f },
            { "x", 9f },
            { "x", 9f },
            { "c", 1f },
        };
        Assert.Equal(2, picker.Remove("x"));
        Assert.Equal(1, picker.Update("a", 0));
        Assert.Equal(["b", "c"], picker);
        // After the changes the sum is 2, not the initial 22: 0.5 * 2 = 1 reaches "b". Then the
        // sum is 1, and a draw of 1 reaches "c".
        Assert.Equal(["b", "c"], new[] { picker.Pop(), picker.Pop() });
        Assert.Empty(errors);

        // An item of weight zero is left out of the enumeration but stays in the picker, and comes
        // out when nothing else is left. This call and the Pick on the empty picker log two errors
        // together.
        Assert.Equal("a", picker.Pop());
        Assert.Null(picker.Pick(out float weight));
        Assert.Equal((-1, 2), (weight, errors.Count));
    }

    [Fact]
    public void A_SortedPicker_returns_the_largest_weights_first_and_keeps_the_order_of_equal_ones()
    {
        var picker = new SortedPicker<string>(new ScriptedRand(0.9f))
        {
            { "a", 1f },
            { "z", 0f },
            { "b", 5f },
            { "c", 3f },
            { "d", 3f },
            { "no", -1f },
        };
        Assert.Equal(["b", "c"], picker.PickTop(2));
        // The candidates are "b", "c" and "d", and 0.9 falls on the last.
        Assert.Equal("d", picker.PopFromTop(3));
        picker.Update("a", 6);
        // Asking for more than there is returns fewer items. "z" has no weight and "no" was
        // reported as an error.
        Assert.Equal(["a", "b", "c"], picker.PopTop(9));
        Assert.Contains("negative weight", Assert.Single(errors));
        Assert.Null(picker.PickFromTop(0));
    }

    [Fact]
    public void Random_choices_use_exactly_the_number_of_draws_that_seeded_games_depend_on()
    {
        var rand = new ScriptedRand(0, 0.9f, 1, 0.6f, 0.5f, 0.4f, 0.4f);
        Assert.Equal([3, 2, 1], new[] { 1, 2, 3 }.Shuffle(rand));
        Assert.Equal(2, new[] { 1, 2, 4 }.FindRandom(n => n % 2 == 0, rand));
        Assert.Equal("b", new Set<string>("a", "b", "c").Random(rand));
        Assert.Equal(0, new List<int>().Random(rand));
        Assert.Equal(7, rand.Draws);
        // A fraction of 1 yields the excluded end of a range, yet the single item is returned.
        Assert.Equal("only", new Set<string>("only").Random(new ScriptedRand(1)));
    }

    [Theory]
    [InlineData(2, true, 2)]
    [InlineData(4, true, 3)]
    [InlineData(7, true, 4)]
    [InlineData(5, false, 5)]
    public void Distributing_a_count_uses_all_of_it_and_exactly_the_draws_that_seeded_games_depend_on(
        int count,
        bool avoidEmpty,
        int draws
    )
    {
        Rand.Default.Seed(11);
        Assert.False(Utils.Chance(0));
        Assert.Equal(count, Utils.DistributeRandom(3, count, avoidEmpty).Sum());

        var twin = new Rand(11);
        for (int i = 0; i < draws; i++)
            twin.RandomBool();
        // The next numbers agree only if Chance and DistributeRandom together took exactly as many
        // draws as the twin.
        Assert.Equal(twin.RandomLong(), Rand.Default.RandomLong());
    }

    [Fact]
    public void PlatformRand_is_reproducible_and_does_not_change_the_draws_of_the_rules()
    {
        var (platform, twin) = (new PlatformRand(), new Rand(3));
        Rand.Default.Seed(3);
        Assert.Equal(Draws(), Draws());
        // Rand.Default has not moved since it was seeded, although Chance was called without
        // naming a generator.
        Assert.Equal(twin.RandomLong(), Rand.Default.RandomLong());

        (int, float, bool) Draws()
        {
            platform.Seed(9);
            return (platform.RandomInt(0, 1000), platform.RandomFloat(), 0.5f.Chance());
        }
    }

    [Fact]
    public void PickOne_chooses_every_item_with_the_same_probability()
    {
        Assert.Equal('a', new ScriptedRand(0.24f).PickOne('a', 'b', 'c', 'd'));
        // 0.26 is above a quarter, so "a" is out and a second draw chooses among the other three.
        Assert.Equal('d', new ScriptedRand(0.26f, 0.9f).PickOne('a', 'b', 'c', 'd'));
    }
}
