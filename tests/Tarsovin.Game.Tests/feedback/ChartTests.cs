/*
 * Checks the charts: line graphs with their stacking, scaling, legend and mesh, and also pie and
 * bar charts. Lines hold their points as fractions of their range, so most expected heights are a
 * value divided by the maximum given to Series. Tests of the drawing go through MeshOf, which
 * draws lines on a graphic of 100 by 100 and returns the vertices. The canvas comes from the base
 * class KitTest, which is given App.Boot.
 */
namespace Tarsovin.Game.Tests;

public class ChartTests() : KitTest(App.Boot)
{
    [Fact]
    public void A_graph_line_is_dashed_only_if_it_looks_like_an_earlier_one()
    {
        Line[] lines = [.. new[] { Colors.Grey, Colors.Red, Colors.Black }.Select(ink => new Line(0, 1, 2, ink, ""))];

        // Each line is compared only with those before it: black resembles an earlier line and is
        // dashed, while grey, the first, stays solid.
        Assert.Equal([false, false, true], lines.Select(line => line.IsDashedAmong(lines)));
    }

    [Fact]
    public void Only_changed_graph_lines_are_painted_again()
    {
        var line = Series(1, 0.2f, 0.4f);
        var graph = new SimpleLinesFill().Size(200, 100);
        graph.Draw([line]);
        // Populates the graph's own mesh again and returns its version, which stays the same if
        // nothing had to be rebuilt.
        int VersionDrawn()
        {
            graph.Populate(graph.Mesh);
            return graph.Mesh.Version;
        }

        int first = VersionDrawn();
        Assert.Equal(first, VersionDrawn());
        // The point is replaced directly in the list, without a call to the graph, so the graph
        // has to notice the change by itself when it is populated.
        line.points[1] = new(1, 0.7f);
        Assert.NotEqual(first, VersionDrawn());
    }

    [Fact]
    public void Rescaling_a_graph_line_does_not_change_its_values()
    {
        var line = Series(0.8f, 0.4f, 1);
        // On the old scale, which ends at 0.8, the value 0.4 is stored as 0.5 and 1 as 1.25. On
        // the new one, which ends at 1, they become 0.4 and 1.
        line.RescaleLine(1);

        Assert.Equal(0.4f, line.points[0].Y, 4);
        Assert.Equal(1, line.points[1].Y, 4);
    }

    [Fact]
    public void Reducing_the_points_of_a_graph_line_merges_the_oldest_ones()
    {
        // A steady ramp of 101 values, 0 to 300, so the height of a merged point tells which
        // points went into it.
        float[] ramp = [.. Enumerable.Range(0, 101).Select(i => 3f * i)];
        var (averaged, sampled) = (Series(1, ramp), Series(1, ramp));
        averaged.AverageLine();
        sampled.SampleLine();

        // Three points become one: (0 + 3 + 6) / 3 = 3, and 101 - 2 = 99 remain. The merged point
        // keeps the X of the oldest.
        Assert.Equal((99, new Vector2(0, 3), 1), (averaged.points.Count, averaged.points[0], averaged.averageIndex));
        // Two points become one, halfway between them: X is (0 + 1) / 2 = 0.5, Y is (0 + 3) / 2 =
        // 1.5, and 100 remain.
        Assert.Equal((100, new Vector2(0.5f, 1.5f), 3), (sampled.points.Count, sampled.points[0], sampled.sampleIndex));
    }

    [Fact]
    public void Loading_a_graph_line_replaces_its_points_and_its_range()
    {
        var saved = Series(75, 15, 30);
        var save = new SaveContext(SerializationVersion.V39);
        save.Chapter("line");
        save.Serialize(saved);

        // Starts with more points and another maximum than the saved line, so leftovers of either
        // would show.
        var loaded = Series(60, 1, 2, 3);
        var load = new LoadContext(save.ToBytes());
        load.Chapter("line");
        load.Serialize(loaded);

        // The saved values are fractions of 75: 15 / 75 = 0.2 and 30 / 75 = 0.4.
        Assert.Equal([new(0, 0.2f), new(1, 0.4f)], loaded.points);
        Assert.Equal(75, loaded.max);
    }

    [Fact]
    public void Stacking_adds_the_lines_below_to_each_graph_line()
    {
        var graph = new LineGraph { lines = [Series(1, 0.5f), Series(1, 0.25f), Series(1, 1.25f)] };
        graph.StackLastPoint();

        // Each sum includes the sums below it: 0.5, then 0.25 + 0.5 = 0.75, then 1.25 + 0.75 = 2.
        // The result is not limited to 1.
        Assert.Equal([0.5f, 0.75f, 2], graph.lines.Select(line => line.points[0].Y));
    }

    /// <summary>
    /// The history is 80 and 70. A current value of 50 fits the scale up to 100, 111 extends it to
    /// 120, and a negative value moves the lower end below 0 as well.
    /// </summary>
    [Theory]
    [InlineData(50f, 0f, 100f)]
    [InlineData(111f, 0f, 120f)]
    [InlineData(-124f, -150f, 150f)]
    public void A_graph_line_ends_at_the_current_value_and_its_scale_holds_all_values(float now, float low, float high)
    {
        var line = Series(100, 80, 70);
        line.Now = () => now;
        var graph = new LineGraph { lines = [line] };

        var drawn = Assert.Single(graph.drawn);
        Assert.Equal((low, high), (MathF.Round(drawn.min), MathF.Round(drawn.max)));
        Assert.Equal(now, drawn.ValueAt(drawn.points[^1].Y), 3);
        Assert.Equal(Locale.Number(now, 0), graph.ReadingOf(drawn, drawn.points.Count - 1));
    }

    [Fact]
    public void Adding_a_graph_line_twice_creates_only_one_legend_entry()
    {
        var graph = new LineGraph { legend = new LineGraphLegend() };
        graph.Add(Series(1));
        graph.Add(Series(1));

        // Series gives both lines the same name, and the legend keeps one entry for each name.
        Assert.Single(graph.legend.Node.Children);
    }

    [Fact]
    public void A_right_angle_is_mitred()
    {
        var mesh = MeshOf(new SimpleLines(), Series(1, 0, 0.5f, 0));

        // The line rises to 50 and falls again at 45 degrees, so it turns by a right angle. With 2
        // units on either side of its centre, the mitred tip lies 2 * √2 above the peak, at about
        // 52.83.
        Assert.Equal(50 + 2 * MathF.Sqrt(2), mesh.Vertices.Max(corner => corner.Y), 2);
    }

    [Fact]
    public void The_area_above_a_shorter_graph_line_extends_to_the_bottom_edge_after_its_end()
    {
        var below = Series(1, 0.25f, 0.25f);
        below.fill = false;
        var mesh = MeshOf(new SimpleLinesFill { stack = true }, below, Series(1, 0.5f, 0.5f, 1.3f));

        // The lower line is not filled, so all eight vertices belong to the upper one. Its first
        // section lies between 25 and 50. The second reaches down to 0, as the lower line has
        // ended, and its height of 1.3 is cut off at the top edge, 100.
        Assert.Equal([25, 50, 50, 25, 0, 100, 50, 0], mesh.Vertices.Select(corner => corner.Y));
    }

    [Theory]
    [InlineData(50, 30, 20, new[] { 0.5f, 0.3f, 0.2f })]
    [InlineData(0, 0, 0, new[] { 0f, 0f, 0f })]
    public void The_slices_of_a_pie_chart_fill_the_whole_circle(
        float supportive,
        float hostile,
        float neutral,
        float[] fills
    )
    {
        var pie = canvas.Add(PieChart.Population());
        pie.UpdateSlice("supportive", supportive);
        pie.UpdateSlice("hostile", hostile);
        pie.UpdateSlice("neutral", neutral);
        pie.Draw();

        Assert.Equal(fills, pie.slices.Select(slice => slice.gfx.FillAmount));
        Assert.Equal(supportive > 0, pie.slices[0].percentage.Active);
        // A comparison with NaN is false, so this also catches a division by the zero total of the
        // second case.
        Assert.True(pie.slices[0].percentage.Position.X >= 0 && pie.slices[1].percentage.Position.X <= 0);
    }

    [Fact]
    public void The_slices_of_a_pie_chart_fill_the_circle_again_after_one_is_removed()
    {
        var pie = canvas.Add(PieChart.Population());
        pie.UpdateSlice("supportive", 3);
        pie.UpdateSlice("hostile", 4);

        pie.RemoveSlice("hostile");
        // Count is one past the last index, so this call must change nothing.
        pie.RemoveSlice(pie.Count);
        // Neutral was not set here and still has the 1 it starts with: 3 / (3 + 1) = 0.75.
        Assert.Equal([0.75f, 0.25f], pie.slices.Select(slice => slice.gfx.FillAmount));

        pie.ClearChart();
        Assert.Equal((0, 0), (pie.Count, pie.totalValue));
    }

    [Fact]
    public void Graph_lines_can_be_extended_and_stacked_and_removed_by_name()
    {
        var graph = canvas.Add(new LineGraph { legend = new LineGraphLegend() });
        graph.Add(new Line(0, 10, 2, Colors.Red, "lower"));
        graph.Add(new Line(0, 10, 2, Colors.Blue, "upper"));
        graph.UpdateLine("lower", [new(0, 2.5f), new(5, 5), new(10, 5)]);
        graph.UpdateLine("upper", new Vector2(12.5f, 5));
        // No line has this name, and the call must not create one.
        graph.UpdateLine("neither", Vector2.One);

        // Stacking comes before the removal, so the upper line keeps the height gained from the
        // lower one: 0.5 + 0.25 = 0.75.
        graph.StackAllPoints();
        graph.RemoveLine("lower");

        Assert.Equal([new(0, 0.75f)], Assert.Single(graph.lines).points);
        Assert.Equal("upper\t12.5", graph.legend?.data["upper"].Text);
    }

    [Theory]
    [InlineData(2, 4, 200, 400)]
    [InlineData(0, 0, 0, 0)]
    public void Bars_are_scaled_to_the_longest(float first, float second, float firstWidth, float secondWidth)
    {
        var chart = canvas.Add(new BarChart());
        chart.SetData("a", first);
        chart.SetData("b", second);
        chart.DrawGraph();

        // The longest bar is 400 wide, so 2 of 4 gives 200. If all values are 0, the widths must
        // be 0 too.
        Assert.Equal([firstWidth, secondWidth], chart.bars.Values.Select(bar => bar.image.Width));
    }

    /// <summary>
    /// Creates a line with a range from 0 to max. The values get X positions 0, 1, 2 and so on and
    /// are stored divided by max; a value above max is stored as more than 1.
    /// </summary>
    static Line Series(float max, params float[] values)
    {
        var line = new Line(0, max, 2, Color.White, "line", 0, true);
        line.AddPoints(values);
        return line;
    }

    /// <summary>
    /// Size, position and pivot make the vertices run from 0 to 100, so a stored height of 0.5
    /// appears at 50. Draw must come before Populate, which fills a new mesh with this graphic
    /// alone.
    /// </summary>
    Mesh MeshOf(BaseLines graphic, params List<Line> lines)
    {
        canvas.Add(graphic.Size(100).At(0, 0).Pivot(0, 0)).Draw(lines);
        var mesh = new Mesh();
        graphic.Populate(mesh);
        return mesh;
    }
}
