namespace Tarsovin.Foundation.Tests;

public class ContainerTests : HostedTest
{
    [Fact]
    public void A_set_reuses_the_place_last_freed_and_refuses_writes_during_a_walk()
    {
        var set = new Set<string>("a", "b", "a", "c");
        set.Remove("b");
        set.Add("d");
        Assert.Equal(["a", "d", "c"], set.ToArray());
        Assert.Equal(2, set.Remove(member => member != "d"));
        set.AddRange(["e", "f"]);
        Assert.Equal(["f", "d", "e"], set.ToArray());
        Assert.True(set.ContainsSome("x", "d") && !set.ContainsAll("x", "d") && set.ContainsAll(Array.Empty<string>()));

        Assert.Throws<InvalidOperationException>(() => set.Reduce((_, member, _, _) => set.Remove(member), false));
    }

    [Fact]
    public void Loading_adds_to_what_a_map_already_holds()
    {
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
        Assert.Equal(2, counts.Sorted(ascending: true, includeZeroCount: false).Count);
    }

    [Theory]
    [InlineData(typeof(DynBitSet), new[] { 0, 0, int.MaxValue })]
    [InlineData(typeof(DynBitSet), new[] { 0, 0, -1 })]
    [InlineData(typeof(EnumDictionary<int>), new[] { 1, int.MaxValue - 1, 5 })]
    public void A_damaged_count_or_key_fails_the_load_without_a_huge_allocation(Type type, int[] stream)
    {
        var save = new SaveContext(SerializationVersion.V39, false);
        stream.ForEach(number => save.Write(number));
        var target = Assert.IsAssignableFrom<Serializable>(Activator.CreateInstance(type));
        long before = GC.GetAllocatedBytesForCurrentThread();

        Assert.ThrowsAny<Exception>(() => new LoadContext(save).Serialize(target));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    [Fact]
    public void A_bit_set_keeps_its_members_and_high_water_mark_in_every_stored_form()
    {
        var bits = new DynBitSet("1001") + new DynBitSet(new[] { 5, 70 }) - new DynBitSet(DayOfWeek.Friday);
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
        Assert.Equal("""{"storage":[9],"allocated":1,"_Count":4,"_TrueCount":2}""", Json.ToJson(new DynBitSet("1001")));
    }

    [Fact]
    public void A_listionary_keeps_first_write_order_through_json()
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
        Assert.Equal((0, 2), (map["B"], map.Count));
    }

    [Fact]
    public void A_ring_overwrites_its_oldest_and_reloads_in_slot_order()
    {
        var ring = new CycleList<float>(3);
        new[] { 1f, 2, 3, 4 }.ForEach(value => ring.Push(value));
        var loaded = Reloaded(ring, new CycleList<float>(3));

        Assert.Equal([4f, 2, 3], loaded);
        Assert.Equal((1, 0, 1), (ring.Index, loaded.Index, loaded.Cycle));
    }

    [Fact]
    public void A_moving_average_matches_its_window_through_ties_and_a_reload()
    {
        var (rand, window, average) = (new Rand(2), new List<float>(), new MovingAverage(5));
        for (int i = 0; i < 400; i++)
        {
            window.Add(rand.RandomInt(1, 6));
            average.Add(window[^1]);
            if (i % 37 == 0)
                average = Reloaded(average, new MovingAverage(5));
            var recent = window.TakeLast(5);
            Assert.Equal(recent.Average(), average.Get(), 0.001f);
            Assert.Equal((recent.Min(), recent.Max()), (average.Min(), average.Max()));
        }
        Assert.Equal(3, Reloaded(average, new MovingAverage(3)).Count);
    }

    [Fact]
    public void A_trend_predicts_the_steps_to_a_target_and_a_flat_one_never_arrives()
    {
        var trend = new AverageChange(10);
        trend.Add(5);
        Assert.Equal((int.MinValue, 0), (trend.Predict(9), trend.Predict(5)));
        trend.Add(7);
        trend.Add(10);
        Assert.Equal(2, Reloaded(trend, new AverageChange(10)).Predict(15));
    }

    [Fact]
    public void A_counter_ignores_a_release_by_someone_who_does_not_hold_it()
    {
        var (counter, changes) = (new Counter(0, "pause"), new List<int>());
        counter.OnChange += (_, change) => changes.Add(change);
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
    public void Extrema_keep_every_tie_and_ignore_not_a_number()
    {
        var extrema = new Extrema<int>();
        Assert.Equal([true, true, true, false, false], new[] { 3, 7, 3, 5, float.NaN }.Select(extrema.Consider));
        Assert.Equal([0, 2], extrema.minimaData);
        Assert.Equal((4f, 4), (extrema.range, extrema.observations));
    }

    [Fact]
    public void Results_pass_failures_on_and_success_is_always_the_shared_one()
    {
        Error<int> five = 5;
        Assert.Same(Error.none, five.Demote());
        Assert.Equal("lost", Error<int>.Promote(new Error("lost")).Demote().GetLocalisedError());
        Assert.Same(Error<int>.promotionError, Error<int>.Promote(Error.none));
        Assert.True(new Error("").HasError());
        Error<string> text = "a value, not a failure";
        Assert.True(text.HasValue());
    }

    [Fact]
    public void A_bit_set_lists_draws_and_prints_its_bits()
    {
        var bits = new DynBitSet { [1] = true, [3] = true };
        Assert.Equal([0, 2], bits.Enumerate(false));
        Assert.Equal((3, -1), (bits.Random(new ScriptedRand(0, 0)), new DynBitSet().Random()));
        Assert.StartsWith("01010000 00000000 ", bits.ToString());
    }

    [Fact]
    public void Searches_take_the_end_and_the_comparison_that_they_name()
    {
        var linked = new LinkedList<int>([1, 2, 3, 4]);
        Assert.Equal(
            (2, 4),
            (linked.FindFirstNode(int.IsEvenInteger)?.Value, linked.FindLastNode(int.IsEvenInteger)?.Value)
        );

        List<int> numbers = [2, 9, 1];
        Assert.Equal((9, 1), (numbers.Max((best, next) => next > best), numbers.ArgMax((next, best) => next > best)));
        int taken = numbers.RemoveRandomSwap();
        Assert.Equal([1, 2, 9], numbers.Append(taken).Order());
    }

    [Fact]
    public void A_set_holds_once_what_its_comparer_or_a_mapping_makes_equal()
    {
        Assert.Equal([1, 0], new Set<int>(1, 2, 3).Map(number => number % 2));
        var strangers = new Set<int>(new Set<int>.EqualityComparer((_, _) => false)) { 7, 7 };
        Assert.Equal(2, strangers.Count);
    }
}
