/*
 * Checks the general helper functions, mostly by comparing results with values that can be worked
 * out by hand. The convex hull is also tested on random points, where only its properties are
 * checked. Tests that open addresses or load pictures use the host's record of opened addresses
 * and real files in its data folder.
 */
namespace Tarsovin.Foundation.Tests;

public class UtilsTests : HostedTest
{
    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("mailto:help@example.org?subject=A%20B", true)]
    [InlineData("market://details?id=game", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/reboot", false)]
    [InlineData(@"C:\Windows\notepad.exe", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("--help", false)]
    public void Only_web_mail_and_store_addresses_are_opened(string url, bool opens)
    {
        Assert.Equal(opens, Utils.OpenUrl(url));
        Assert.Equal(opens, host.OpenedUrls.Contains(url));
    }

    [Fact]
    public void Without_a_native_plug_in_all_functions_return_default_values()
    {
        Assert.Equal(
            (-1, "9999", "9.9.9"),
            (NativeTools.GenericShare("a", "b"), NativeTools.GetBuild(), NativeTools.GetVersion())
        );
        Assert.Equal([0f, 85, 0, 85], NativeTools.GetSafeArea());
        Assert.Empty(errors);
    }

    [Fact]
    public void The_convex_hull_contains_every_point_even_if_many_are_on_one_line()
    {
        // The result holds indices, counter-clockwise. Point 2 lies inside and is missing.
        Assert.Equal([4, 0, 1, 3], Utils.GiftWrap([new(0, 0), new(4, 0), new(2, 1), new(4, 5), new(0, 4)]));

        var rand = new Rand(4);
        for (int round = 0; round < 3000; round++)
        {
            var points = Enumerable
                .Range(0, rand.RandomInt(1, 12))
                .Select(_ => new Vector2(rand.RandomInt(0, 4), rand.RandomInt(0, 4)))
                .ToList();
            var hull = Utils.GiftWrap(points).Map(index => points[index]);
            hull.ForEach(
                (corner, i) =>
                    Assert.True(
                        points.All(point => Utils.Cross(hull[(i + 1) % hull.Count] - corner, point - corner) >= 0)
                    )
            );
            // A hull of one point would pass the check above because its edge has no length, so
            // the bounds must agree too.
            Assert.Equal(
                (points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max)),
                (hull.Aggregate(Vector2.Min), hull.Aggregate(Vector2.Max))
            );
        }
    }

    [Fact]
    public void Number_and_geometry_functions_return_the_expected_values()
    {
        // The result is never negative, unlike that of the % operator, which gives -2 for -7 and
        // 5.
        Assert.Equal([4, 0, 2, 3], new[] { -1, -5, 7, -7 }.Map(n => Utils.Wrap(n, 5)));
        Assert.Equal([0, 0.5f, 1, 0, 1], new[] { 0, 0.125f, 2.5f, 1, -0.5f }.Map(t => MathF.Round(Utils.Wave(t), 4)));
        // Of equal values the first index wins.
        Assert.Equal((0, 1, 3), (Utils.ArgMax(3, 3, 2), Utils.ArgMax(3, 4, 4), Utils.ArgMin(2.5f, 1, 1, 0.5f)));
        Assert.Equal(4, Utils.Nearest(5, 4, 6));
        // ModuloDistance counts forwards only: from 4 over 0 and 1 to 2 is 3 steps, although
        // backwards it would be 2.
        Assert.Equal((10, 10, 3), (Utils.binomialCoeff(5, 2), Utils.Triangle(4), Utils.ModuloDistance(4, 2, 5)));
        Assert.Equal(new Vector3(1, 2, 0), Utils.SnapValue(new Vector3(0.95f, 2, 0), Vector3.One, 0.1f));
        Vector2[]? circle = null;
        // Quarter steps give five points, as the first is repeated to close the circle.
        Utils.Circle(ref circle, 0.25f, 2, new(1, 0));
        Shapes.AssertNear(Shapes.Points(1, 2, -1, 0, 1, -2, 3, 0, 1, 2), circle);
        Assert.Equal([2f, 1], Utils.SolveQuadratic(1, -3, 2));
        Assert.Equal(new Vector2(0.5f), Utils.LineIntersectionPoint(new(0, 0), new(1, 1), new(0, 1), new(1, 0)));
        // The line only touches the circle, and the one point is returned twice.
        Assert.Equal(
            [new(0, 1), new(0, 1)],
            Utils.CircleLinesegment(Vector2.Zero, 1, new LineSegment(new(-1, 1), new(1, 1)))
        );
        Assert.Equal(
            (new Vector2(0, 4.35f), new Vector2(-6, 6)),
            (Utils.TriforceLayout(2, 3, 10), Utils.TriforceLayout(3, 3, 10))
        );
        // This Sum wraps around on overflow, where the one from LINQ would throw.
        Assert.Equal(int.MinValue, new[] { int.MaxValue, 1 }.Sum());
    }

    [Fact]
    public void Text_functions_return_the_expected_values()
    {
        // The two bytes of é in UTF-8 are escaped separately, with lower-case digits.
        Assert.Equal("a%20b%2b%2f%c3%a9-._~", Utils.EscapeUrlParameters("a b+/é-._~"));
        Assert.Equal(
            ["now", "30s", "1 min", "1 mins", "1 day", "1 days"],
            new[] { 0, 30, 60, 90, 86400, 129600 }.Map(s => Utils.ShortTimePretty(TimeSpan.FromSeconds(s)))
        );
        Assert.Equal((-3, 5), (Utils.TorwickDistance("abc", "ABC"), Utils.TorwickDistance("ab", "ba")));
        // One deletion and one insertion turn "flaw" into "lawn"; from an empty text each letter
        // is an insertion.
        Assert.Equal((2, 3), (Utils.LevenshteinDistance("flaw", "lawn"), Utils.LevenshteinDistance("", "abc")));
    }

    [Fact]
    public void Pictures_are_painted_from_the_bottom_up_and_scaled_by_their_longer_side()
    {
        using var pixels = SkiaSharp.SKBitmap.FromImage(Utils.CreatePyramidTexture(4, 4, up: true).ImageAt(4, 4));
        string Row(int y) =>
            string.Concat(Enumerable.Range(0, 4).Select(x => pixels.GetPixel(x, y).Alpha > 0 ? '#' : '.'));
        // Row 0 of a bitmap is at the top, so the tip of the pyramid must appear there and its
        // base in row 3.
        Assert.Equal(("..#.", ".###"), (Row(0), Row(3)));

        Assert.Equal(
            new Vector2(50, 25),
            Utils.DownscaleTex2DWithLimit(Utils.CreatePyramidTexture(100, 50, up: true), 50).Size
        );
    }

    [Theory]
    [InlineData("inside", true)]
    [InlineData("inside.png", true)]
    [InlineData("IMG_0412.JPG", true)]
    [InlineData("../outside", false)]
    [InlineData("{data}/outside.png", false)]
    [InlineData("damaged", false)]
    public void Only_valid_pictures_inside_the_folder_of_a_scenario_are_loaded(string name, bool found)
    {
        string root = Directory.CreateDirectory(Path.Combine(Application.DataFolder, "scenario")).FullName;
        var png = Utils.emptyWhiteTexture.ImageAt(1, 1).Encode().ToArray();
        File.WriteAllBytes($"{root}/inside.png", png);
        File.WriteAllBytes($"{root}/IMG_0412.JPG", png);
        // This is a valid picture that exists, and both "../outside" and "{data}/outside.png" lead
        // to it. Only its place outside the root can make them fail.
        File.WriteAllBytes($"{root}/../outside.png", png);
        File.WriteAllText($"{root}/damaged.png", "no picture");

        Assert.Equal(found, ImageLoader.TryLoad(name.Replace("{data}", Application.DataFolder), out _, root));
    }

    [Fact]
    public void Array_and_object_functions_leave_the_original_unchanged()
    {
        char[] letters = [.. "aba"];
        Assert.Equal(
            "aab",
            string.Concat(Utils.Combine(Utils.ArrayRemoveAt(letters, 1), Utils.ArrayRemoveAll(letters, 'a')))
        );
        // The values follow their keys: 1 belongs to y, 2 to z and 3 to x.
        var (keys, values) = Utils.PairwiseSort<int, char>([3, 1, 2], [.. "xyz"]);
        Assert.Equal(("123", "yzx", "aba"), (string.Concat(keys), string.Concat(values), string.Concat(letters)));

        Assert.True(Utils.TryParseEnum("december", out Month.Type month));
        // December is the last value, so the next one is the first.
        Assert.Equal(Month.Type.January, Utils.NextEnumValueWithWrapAround(month));

        var copy = new LineSegment();
        Utils.CopyFields(new LineSegment(new(1, 2), new(4, 6)), copy);
        Assert.Equal(25, copy.LengthSq());
    }

    [Fact]
    public void Generated_names_have_the_requested_length_and_family_names_are_never_empty()
    {
        // Each of the 30 words is followed by a space, including the last.
        Assert.Matches("^([A-Z][a-z]{2,} ){30}$", Utils.LorumIpsumName(30));
        Assert.Matches("^[A-Z][a-z]+( [A-Z][a-z]+)?$", Utils.RandomNativeName(0));
    }

    [Fact]
    public void Arithmetic_on_a_ValArray_creates_a_new_one_but_clamping_changes_all_copies()
    {
        var values = new ValArray(data: [-1, 0.5f, 2]);
        // The assignment copies a reference to the same numbers, so the clamping below shows up in
        // shared. The arithmetic makes its own array: (-1 * 4 - 2) / 2 = -3.
        var (shared, own) = (values, (values * 4 - 2) / 2);
        values.Clamp01();
        Assert.Equal([0, 0.5f, 1], shared.ToArray());
        Assert.Equal([-3f, 0, 3], own.ToArray());
    }

    [Fact]
    public void Tiny_movements_are_reported_when_their_sum_is_large_enough()
    {
        var moved = new Vec3Changed();
        // Each position is compared with the last reported one, not the last seen. 12e-6 is far
        // enough from 0, but 18e-6 is again only 6e-6 away from 12e-6.
        Assert.Equal([false, true, false], new[] { 6e-6f, 12e-6f, 18e-6f }.Map(x => moved.Changed(new(x, 0, 0))));
    }

    [Fact]
    public void A_Compound_accepts_an_object_of_the_wrong_type_and_logs_an_error()
    {
        // A string is comparable but not disposable, so it meets only one of the two types.
        var half = new Compound<IComparable, IDisposable>("text");
        Assert.Equal("text", half.data);
        Assert.EndsWith("does not match contract.", Assert.Single(errors));
    }
}
