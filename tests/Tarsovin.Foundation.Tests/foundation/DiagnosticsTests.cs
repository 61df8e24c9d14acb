/*
 * Checks the debugging aids by running them under the headless host and comparing what they
 * produce as text, pixels or recorded log lines. The gizmo test reads its drawings through Pen, a
 * list of strings that takes the place of a real drawing surface. The progress bar is painted on
 * an off-screen bitmap, and the remaining tests need no drawing surface.
 */
using SkiaSharp;
using static Tarsovin.Foundation.Tests.Shapes;

namespace Tarsovin.Foundation.Tests;

public class DiagnosticsTests : HostedTest
{
    /// <summary>
    /// Colours, depth and the centres of cubes and balls are dropped, so a comparison of these
    /// strings cannot notice a change in them.
    /// </summary>
    sealed class Pen : List<string>, Gizmos.IPen
    {
        public void DrawLine(Vector3 from, Vector3 to, Color color) => Add($"{from.X},{from.Y}>{to.X},{to.Y}");

        public void DrawCube(Vector3 center, Vector3 size, Color color) => Add($"cube {size.X}");

        public void DrawSphere(Vector3 center, float radius, Color color) => Add($"ball {radius}");
    }

    [Fact]
    public void Debug_shapes_are_drawn_until_their_tag_is_switched_off_or_cleared()
    {
        var registry = Scenes.Add(new DebugGizmos());
        DebugGizmos.DrawList("loop", Points(0, 0, 1, 0, 1, 1), Color.Red, withLabels: true);
        DebugGizmos.DrawCube("mark", Vector3.Zero, scale: 50);
        DebugGizmos.DrawPolygon("zone", Polygon(5, 5, 6, 6), vertexColor: Color.Blue);

        // Three points give three lines because the loop is closed by 1,1>0,0. The polygon starts
        // with the edge from its last point to its first.
        Assert.Equal("0,0>1,0 1,0>1,1 1,1>0,0 cube 2 6,6>5,5 ball 1 5,5>6,6 ball 1", Drawn());
        // Each label is the index of the point where its line ends: 0 to 1, 1 to 2, 2 to 0.
        Assert.Equal(["1", "2", "0"], registry.gizmos["loop"].OfType<DebugGizmos.GizmoText>().Select(it => it.text));

        int changes = 0;
        registry.OnChange += _ => changes++;
        Assert.True(DebugGizmos.SetEnabled("loop", false) && DebugGizmos.Clear("zone"));
        // A cleared tag is unknown, so this returns false and raises no OnChange. The count below
        // stays at 2.
        Assert.False(DebugGizmos.SetEnabled("zone", true));
        Assert.Equal(("cube 2", 2), (Drawn(), changes));

        string Drawn()
        {
            var pen = new Pen();
            using (Gizmos.Pass(pen))
                registry.DrawGizmos();
            return string.Join(' ', pen);
        }
    }

    [Fact]
    public void The_debug_bar_is_a_quarter_full_at_three_quarters_of_its_maximum()
    {
        Scenes.Add(
            new Camera
            {
                Tag = Camera.MainTag,
                Orthographic = true,
                OrthographicSize = 100,
            }
        );
        using var screen = new SKBitmap(Display.Width, Display.Height);
        using var canvas = new SKCanvas(screen);
        // The bar spans x = -100 to 100 around the centre, so a quarter ends at -50: -60 is filled
        // and -40 is not. -123 hits the arrow.
        using (ImmediateGui.Pass(canvas))
            Utils.ImGUIProgressBar(Vector2.Zero, 0.75f, Color.Blue, Color.Red, change: 1);

        // The bar is 200 pixels long and centred on the screen. Its arrow is on the left.
        Assert.Equal(
            [SKColors.White, SKColors.Blue, SKColors.Red],
            new[] { -123, -60, -40 }.Select(x => screen.GetPixel(screen.Width / 2 + x, screen.Height / 2))
        );
    }

    [Fact]
    public void A_tick_removes_timers_that_accumulate()
    {
        // Tick drops the timer of the first suite, which leaves 50. The second suite resets on
        // write and keeps its timer: 50 + 32 = 82.
        Bench.Suite[] suites = [new("Sums"), new("Latest", resetOnWrite: true)];
        foreach (var suite in suites)
        {
            suite.Scoped("turn").Dispose();
            suite.Tick();
        }

        // Each timer that is left adds a row of 32 pixels.
        Assert.Equal([50, 82], suites.Select(suite => suite.LogToGUI()));
        suites[0].End("turn");
        Assert.EndsWith("Stopping Benchmark timer 'turn' that doesn't exist.", Assert.Single(lines));
    }

    [Fact]
    public void A_Counter_reports_which_names_have_retained_it()
    {
        var (counter, report) = (new Counter(1000, "pause"), new Log.StringLogAccepter());
        counter.Retain("menu");
        counter.LogToLogger(report);
        report.Log("share", 0.5);
        report.Log("open", true);

        // The initial 1000 belongs to no name, so only the total includes it.
        Assert.Equal("pause: 1,001\nmenu: 1\nshare: 0.500\nopen: true\n", report.ToString());
        Assert.Equal(1001, Reloaded(counter, new Counter()).Count());
    }

    [Fact]
    public void Debug_names_share_one_sequence_of_numbers()
    {
        int first = int.Parse(new DebugId("zone").id["zone_".Length..]);
        Assert.Equal($"hex_{first + 1}", new DebugId("hex").ToString());
    }
}
