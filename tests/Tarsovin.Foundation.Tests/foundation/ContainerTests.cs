/*
 * The container and helper types are checked for order, ties, limits and behaviour after a save
 * and load. Reloaded saves its first argument and loads it into the second, so the second shows
 * how existing contents are merged or replaced. Each test builds its own objects, and many
 * expected values depend on the exact order of the calls before them.
 */
namespace Tarsovin.Foundation.Tests;

public class ContainerTests : HostedTest
{
    [Fact]
    public void A_set_reuses_the_last_freed_position_and_cannot_be_changed_during_enumeration()
    {
        // The second "a" is ignored, so a, b and c take positions 0 to 2 and "d" moves into the
        // gap left by "b".
        var set = new Set<string>("a", "b", "a", "c");
        set.Remove("b");
        set.Add("d");
        Assert.Equal(["a", "d", "c"], set.ToArray());
        // Frees position 0 and then position 2. The last one freed is used first, so "e" goes to 2
        // and "f" to 0.
        Assert.Equal(2, set.Remove(member => member != "d"));
        set.AddRange(["e", "f"]);
        Assert.Equal(["f", "d", "e"], set.ToArray());
        Assert.True(set.ContainsSome("x", "d") && !set.ContainsAll("x", "d") && set.ContainsAll(Array.Empty<string>()));

        Assert.Throws<InvalidOperationException>(() => set.Reduce((_, member, _, _) => set.Remove(member), false));
    }

    [Fact]
    public void Loading_a_dictionary_keeps_the_existing_entries_that_are_not_in_the_save()
    {
        // Wednesday takes the saved 1 instead of 9, Sunday is added and Thursday stays. The
        // entries are listed by the number of the day, not by insertion.
        var days = Reloaded(
            new EnumDictionary<int> { [DayOfWeek.Wednesday] = 1, [DayOfWeek.Sunday] = 7 },
            new EnumDictionary<int> { [DayOfWeek.Wednesday] = 9, [DayOfWeek.Thursday] = 4 }
        );
        Assert.Equal([new(0, 7), new(3, 1), new(4, 4)], days.ToList());
        Assert.Throws<KeyNotFoundException>(() => days[DayOfWeek.Monday]);

        var counts = Reloaded(
            new CountSet<string> { ["x"] = 4 },
            new CountSet<string>
            {
                ["x"] = 1,
                ["y"] = 4,
                ["z"] = -2,
            }
        );
        Assert.Equal(["x", "y"], counts.MaxItems());
        Assert.Equal(("x", 6), (counts.MaxItem(), counts.Sum()));
        // Leaving out zero counts leaves out the negative count of "z" too, so "x" and "y" remain.
        Assert.Equal(2, counts.Sorted(ascending: true, includeZeroCount: false).Count);
    }

    /// <summary>
    /// The numbers imitate the start of a saved container. A huge or negative count, or a huge key,
    /// must be refused before it is used as the size of an array.
    /// </summary>
    [Theory]
    [InlineData(typeof(DynBitSet), new[] { 0, 0, int.MaxValue })]
    [InlineData(typeof(DynBitSet), new[] { 0, 0, -1 })]
    [InlineData(typeof(EnumDictionary<int>), new[] { 1, int.MaxValue - 1, 5 })]
    public void A_damaged_count_or_key_fails_the_load_without_allocating_much_memory(Type type, int[] stream)
    {
        var save = new SaveContext(SerializationVersion.V39, false);
        stream.ForEach(number => save.Write(number));
        var target = Assert.IsAssignableFrom<Serializable>(Activator.CreateInstance(type));
        // Taken after the save and the target exist, so that loading is all that is measured. The
        // counter covers this thread alone.
        long before = GC.GetAllocatedBytesForCurrentThread();

        Assert.ThrowsAny<Exception>(() => new LoadContext(save).Serialize(target));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    [Fact]
    public void A_DynBitSet_keeps_its_members_and_its_length_in_every_saved_format()
    {
        // The text gives bits 0 and 3, the array adds 5 and 70, and Friday is day 5, which leaves
        // 0, 3 and 70.
        var bits = new DynBitSet("1001") + new DynBitSet(new[] { 5, 70 }) - new DynBitSet(DayOfWeek.Friday);
        // Bit 200 was not set, but touching it raises the recorded length to 201, which each copy
        // has to keep.
        bits.Remove(200);
        DynBitSet[] copies =
        [
            bits,
            new(bits),
            new(bits.StringForSerialization()),
            Reloaded(bits, new DynBitSet("11")),
            Json.FromJson<DynBitSet>(Json.ToJson(bits)),
        ];

        foreach (var copy in copies)
        {
            Assert.Equal([0, 3, 70], copy);
            Assert.Equal((201, 3), (copy.HighestBitEverTouched, copy.NumItems));
        }
        // Bits 0 and 3 are stored as 1 + 8 = 9; four bits have been touched and two of them are
        // set.
        Assert.Equal("""{"storage":[9],"allocated":1,"_Count":4,"_TrueCount":2}""", Json.ToJson(new DynBitSet("1001")));
    }

    [Fact]
    public void A_Listionary_keeps_its_order_of_insertion_in_JSON()
    {
        var map = Json.FromJson<IntListionary>(
            Json.ToJson(
                new IntListionary
                {
                    ["b"] = 1,
                    ["a"] = 2,
                    ["b"] = 3,
                }
            )
        );
        Assert.Equal([new("b", 3), new("a", 2)], map.ToList());
        // Keys are case-sensitive. Reading a missing one gives 0 and adds no entry, as the count
        // read afterwards shows.
        Assert.Equal((0, 2), (map["B"], map.Count));
    }

    [Fact]
    public void A_CycleList_overwrites_its_oldest_value_and_is_loaded_in_storage_order()
    {
        var ring = new CycleList<float>(3);
        // The fourth value overwrites the first at position 0, so the next write goes to index 1.
        // After loading, the three values fill the list once from the start, which gives index 0
        // and cycle 1.
        new[] { 1f, 2, 3, 4 }.ForEach(value => ring.Push(value));
        var loaded = Reloaded(ring, new CycleList<float>(3));

        Assert.Equal([4f, 2, 3], loaded);
        Assert.Equal((1, 0, 1), (ring.Index, loaded.Index, loaded.Cycle));
    }

    [Fact]
    public void A_MovingAverage_is_correct_with_equal_values_and_after_loading()
    {
        // The small range of values makes equal ones frequent, so a minimum or maximum often
        // leaves the window while its twin is still inside.
        var (rand, window, average) = (new Rand(2), new List<float>(), new MovingAverage(5));
        for (int i = 0; i < 400; i++)
        {
            window.Add(rand.RandomInt(1, 6));
            average.Add(window[^1]);
            // Reloads at different fill levels and positions, first at i = 0 with a single value
            // in the window.
            if (i % 37 == 0)
                average = Reloaded(average, new MovingAverage(5));
            var recent = window.TakeLast(5);
            Assert.Equal(recent.Average(), average.Get(), 0.001f);
            Assert.Equal((recent.Min(), recent.Max()), (average.Min(), average.Max()));
        }
        // A saved window of five values is loaded into a smaller one, which must not hold more
        // than its own three.
        Assert.Equal(3, Reloaded(average, new MovingAverage(3)).Count);
    }

    [Fact]
    public void AverageChange_predicts_the_steps_to_a_value_and_reports_if_it_is_never_reached()
    {
        var trend = new AverageChange(10);
        trend.Add(5);
        // One value shows no change yet, so 9 counts as unreachable and gives int.MinValue, while
        // 5 is already reached and takes 0 steps.
        Assert.Equal((int.MinValue, 0), (trend.Predict(9), trend.Predict(5)));
        trend.Add(7);
        trend.Add(10);
        // The changes are 2 and 3, on average 2.5, so going from 10 to 15 takes 5 / 2.5 = 2 steps.
        Assert.Equal(2, Reloaded(trend, new AverageChange(10)).Predict(15));
    }

    [Fact]
    public void A_Counter_ignores_a_release_under_a_name_that_has_not_retained_it()
    {
        var (counter, changes) = (new Counter(0, "pause"), new List<int>());
        counter.OnChange += (_, change) => changes.Add(change);
        // The counter goes to 1 and 2, "b" is ignored, and "a" brings it back to 1. The second
        // release of "a" is ignored, since the remaining retain has no name. SetToZero then
        // reports the last -1.
        counter.Retain("a");
        counter.Retain();
        counter.Release("b");
        counter.Release("a");
        counter.Release("a");
        Assert.False(counter.Available());
        counter.SetToZero();

        Assert.Equal([1, 1, -1, -1], changes);
        Assert.False(counter.IsNamedRetainRetained());
    }

    [Fact]
    public void Extrema_include_ties_and_ignore_NaN()
    {
        var extrema = new Extrema<int>();
        // Select passes the position as the second argument, which becomes the stored data, so the
        // two values of 3 are recorded as 0 and 2. The comparison runs Consider, so it has to come
        // before the checks below.
        Assert.Equal([true, true, true, false, false], new[] { 3, 7, 3, 5, float.NaN }.Select(extrema.Consider));
        Assert.Equal([0, 2], extrema.minimaData);
        Assert.Equal((4f, 4), (extrema.range, extrema.observations));
    }

    [Fact]
    public void Errors_can_be_converted_and_success_is_always_the_same_instance()
    {
        Error<int> five = 5;
        Assert.Same(Error.none, five.Demote());
        Assert.Equal("lost", Error<int>.Promote(new Error("lost")).Demote().GetLocalisedError());
        // A success without a value cannot become an Error<int> with one, so it turns into a fixed
        // error.
        Assert.Same(Error<int>.promotionError, Error<int>.Promote(Error.none));
        // An error with an empty message is still an error.
        Assert.True(new Error("").HasError());
        // A string converts to the value and is not taken for an error message.
        Error<string> text = "a value, not a failure";
        Assert.True(text.HasValue());
    }

    [Fact]
    public void A_DynBitSet_can_be_enumerated_and_printed_and_return_random_members()
    {
        var bits = new DynBitSet { [1] = true, [3] = true };
        // Clear bits are listed up to the highest one touched, here 3, and not for the whole
        // storage.
        Assert.Equal([0, 2], bits.Enumerate(false));
        // An empty set returns -1, which cannot be a member.
        Assert.Equal((3, -1), (bits.Random(new ScriptedRand(0, 0)), new DynBitSet().Random()));
        // The lowest bit is printed first, in groups of eight.
        Assert.StartsWith("01010000 00000000 ", bits.ToString());
    }

    [Fact]
    public void Searches_return_the_first_the_last_or_the_largest_item_as_their_name_says()
    {
        var linked = new LinkedList<int>([1, 2, 3, 4]);
        Assert.Equal(
            (2, 4),
            (linked.FindFirstNode(int.IsEvenInteger)?.Value, linked.FindLastNode(int.IsEvenInteger)?.Value)
        );

        List<int> numbers = [2, 9, 1];
        // The two comparisons receive their arguments in opposite order, which matters when one is
        // copied for the other. ArgMax returns the index and not the item.
        Assert.Equal((9, 1), (numbers.Max((best, next) => next > best), numbers.ArgMax((next, best) => next > best)));
        // Sorting after the removed number is put back makes the check independent of the random
        // choice and of the changed order.
        int taken = numbers.RemoveRandomSwap();
        Assert.Equal([1, 2, 9], numbers.Append(taken).Order());
    }

    [Fact]
    public void A_set_contains_only_one_of_several_equal_items()
    {
        // The remainders are 1, 0 and 1, and the second 1 is dropped by the resulting set.
        Assert.Equal([1, 0], new Set<int>(1, 2, 3).Map(number => number % 2));
        // With a comparer that finds nothing equal, even the same number is stored twice, so the
        // given comparer decides and not the type's own equality.
        var strangers = new Set<int>(new Set<int>.EqualityComparer((_, _) => false)) { 7, 7 };
        Assert.Equal(2, strangers.Count);
    }
}
