/*
 * Checks how areas, ribbons, borders and surfaces become meshes, and how faces are found again in
 * a grid or a tree. Expected areas and counts follow from simple shapes. Square(n) reaches from
 * the origin to (n, n), and Slope is a tilted rectangle whose height can be read from x, so a
 * wrong height is noticed at once. The camera looks along positive z, which makes a smaller z
 * nearer to it.
 */
using static Tarsovin.Foundation.Tests.Shapes;

namespace Tarsovin.Foundation.Tests;

public class MeshTests : HostedTest
{
    /// <summary>
    /// A ribbon has six vertices of its own for each quad, and the third of them lies on the edge
    /// away from the outline.
    /// </summary>
    static IEnumerable<Vector2> FarEdge(MutableMesh ribbon) => ribbon.vertices.Chunk(6).Select(quad => quad[2].XY());

    /// <summary>A rectangle from (-2, -2) to (3, 2) on the plane z = x + lift.</summary>
    static MeshTool3d Slope(float lift = 0) =>
        new(
            new MutableMesh
            {
                vertices = [.. Points(-2, -2, 3, -2, 3, 2, -2, 2).Select(point => point.ToVector3(point.X + lift))],
                triangles = [0, 1, 2, 2, 3, 0],
            }
        );

    static Triangle Face(params float[] xy) =>
        Points(xy) is [var a, var b, var c]
            ? new(new(a.ToVector3()), new(b.ToVector3()), new(c.ToVector3()))
            : throw new ArgumentException();

    /// <summary>
    /// A simple loop of n different points gives n - 2 triangles: the L-shape has 6 points, 4
    /// triangles and an area of 16 - 4 = 12. The second loop runs clockwise, and the third repeats
    /// points, which do not count. Loops that cross themselves, lie on a line or have only two
    /// points give an empty mesh and not null.
    /// </summary>
    [Theory]
    [InlineData(new float[] { 0, 0, 4, 0, 4, 2, 2, 2, 2, 4, 0, 4 }, 4, 12)]
    [InlineData(new float[] { 0, 4, 4, 4, 4, 0, 2, 0, 0, 0 }, 3, 16)]
    [InlineData(new float[] { 0, 0, 4, 0, 4, 0, 0, 4, 0, 0 }, 1, 8)]
    [InlineData(new float[] { 0, 0, 4, 4, 4, 0, 0, 4 }, 0, 0)]
    [InlineData(new float[] { 0, 0, 1, 1, 2, 2 }, 0, 0)]
    [InlineData(new float[] { 0, 0, 1, 1 }, 0, 0)]
    public void The_mesh_of_an_area_covers_it_and_faces_the_camera_and_always_exists(
        float[] loop,
        int triangles,
        float area
    )
    {
        var mesh = new MeshTool2d(Points(loop)).GenerateMesh();
        Assert.Equal((triangles, area), (mesh.triangles.Length / 3, AreaOf(mesh.vertices, mesh.triangles)));
    }

    [Fact]
    public void The_mesh_of_an_area_has_texture_coordinates_for_the_map_and_its_own_bounds()
    {
        var mesh = new MeshTool2d(Points(0, 0, 6, 0, 6, 8), new Vector2(4, 2), new Vector2(100, 40)).GenerateMesh();
        // For the point (6, 8), uv1 is (6 + 4) / 100 + 0.5 = 0.6 and (8 + 2) / 40 + 0.5 = 0.75.
        // uv3 is relative to the bounds of the shape, where this point is the far corner.
        AssertNear(Points(0.6f, 0.75f, 0.6f, 0.8f, 1, 1), [mesh.uv1[2], mesh.uv2[2], mesh.uv3[2]]);
    }

    /// <summary>
    /// At a thickness of 3 the corner moves by 3 on both axes, so both sides keep their width. At 1
    /// the corner moves 0.5 along the diagonal, which is 0.3536 on each axis.
    /// </summary>
    [Theory]
    [InlineData(3, Outline.Inside, new float[] { 3, 3, 5, 3, 7, 3 })]
    [InlineData(3, Outline.Outside, new float[] { -3, -3, 5, -3, 13, -3 })]
    [InlineData(1, Outline.Inside, new float[] { 0.3536f, 0.3536f, 5, 0.5f, 9.6464f, 0.3536f })]
    public void A_ribbon_keeps_its_width_at_corners_unless_it_is_thin_and_is_finite_without_a_world_size(
        float thickness,
        Outline side,
        float[] farEdge
    )
    {
        var ribbon = new MeshTool2d(Polygon(0, 0, 5, 0, 10, 0, 10, 10, 0, 10)).GenerateOutline(thickness, side);
        AssertNear(Points(farEdge), FarEdge(ribbon).Take(3));
        Assert.Equal([1, 0, 0, 1, 0, 1], ribbon.uv2[..6].Select(uv => uv.Y));
        // Five points give 30 vertices. Without a world size the map coordinates must be zero and
        // not the result of a division by zero.
        Assert.Equal(new Vector2[30], ribbon.uv1);
    }

    [Fact]
    public void Where_a_ribbon_overlaps_itself_in_a_bend_its_corners_are_collapsed_to_a_point()
    {
        // The short edge from (39, 0) to (40, 1) is much shorter than the ribbon is wide, so the
        // far corners of its two ends overlap.
        var tool = new MeshTool2d(Polygon(0, 0, 39, 0, 40, 1, 40, 40, 0, 40));
        var (folded, gathered) = (
            FarEdge(tool.GenerateOutline(6)).ToArray(),
            FarEdge(tool.GenerateOutline(6, overlap: MeshTool2d.OverlapStrategy.Centroid, centroidSpan: 2)).ToArray()
        );
        Assert.NotEqual(folded[1], folded[2]);
        var middle = (folded[1] + folded[2]) / 2;
        // Only the two overlapping corners move, both to the point halfway between them.
        AssertNear([folded[0], middle, middle, folded[3], folded[4]], gathered);

        var exact = new MeshTool2d(Square(10)).GenerateOutlineExpensiveAndBroken(1, Outline.Inside);
        // A frame of width 1 inside a square of 10 covers 100 - 64 = 36.
        Assert.Equal(36, AreaOf(exact.Vertices, exact.Triangles), 1e-3f);
    }

    [Fact]
    public void Merged_meshes_keep_their_triangles_and_the_first_ones_channels()
    {
        var (plain, mapped) = (
            new MeshTool2d(Square(1)).GenerateMesh(),
            new MeshTool2d(Square(2).coordinates, default, Vector2.One).GenerateMesh()
        );
        var merged = Assert.IsType<MutableMesh>(MutableMesh.Merge([plain, mapped]));
        Assert.Equal((5, false), (AreaOf(merged.vertices, merged.triangles), merged.hasUv3));
        // The first mesh decides which channels are needed. The second one lacks uv3 here, so the
        // merge is refused, while the other order above just drops the channel.
        Assert.Throws<ArgumentException>(() => MutableMesh.Merge([mapped, plain]));

        var mesh = mapped.ToMesh(true, true, true);
        Assert.Equal((-Vector3.UnitZ, 1), (mesh.Normals[0], mesh.Tangents[0].X));
        Assert.Equal(mapped.uv3, new MutableMesh(mesh).uv3);
    }

    /// <summary>
    /// The border has 4 segments. A flat band needs 4 quads, which are 8 triangles, and 5 pairs of
    /// vertices, as the first pair is repeated where the ring closes. A slab has three such strips,
    /// with four vertices at each of the 5 places.
    /// </summary>
    [Theory]
    [InlineData(0, 8, 10)]
    [InlineData(1, 24, 20)]
    public void The_band_along_a_border_shares_its_vertices_except_where_it_closes(
        float slabHeight,
        int triangles,
        int vertices
    )
    {
        var border = MeshTool3d.GenerateBorderVertices([Slope()], Square(1), 0.1f, 1);
        var band = new BorderTool3d(border).Generate(0.1f, 0.2f, slabHeight);
        Assert.Equal((triangles, vertices), (band.indices.Count / 3, band.vertices.Count));
    }

    [Fact]
    public void A_border_is_merged_only_into_a_ring_whose_first_point_it_shares()
    {
        var merger = new BorderMerger();
        merger.Add(Polygon(1, 0, 1, 1, 0, 1, 0, 0).ToBorder());
        merger.Add(Polygon(5, 5, 6, 5, 6, 6).ToBorder());
        // This ring starts at (1, 0) like the first one and is merged into it, so the outline now
        // continues to (2, 0). The ring at (5, 5) stays separate.
        merger.Add(Polygon(1, 0, 2, 0, 2, 1, 1, 1).ToBorder());
        Assert.Equal(2, merger.networks.Count);
        Assert.Equal(new BorderVertex(2, 0, 0), merger.networks[0].next?.current);
    }

    [Fact]
    public void The_grid_and_the_tree_find_the_face_under_a_point()
    {
        var (small, wide) = (Face(-0.9f, 1.1f, -0.1f, 1.1f, -0.9f, 1.9f), Face(-8, -8, 8, -8, 0, -2));
        var grid = new TriangleGrid(50, 50, 20, 20);
        grid.Add([small, wide]);
        // RefCount counts a face once for each cell that holds it: small is in one cell and wide
        // in three.
        Assert.Equal((2, 4, small), (grid.Count, grid.RefCount, grid.GetAt(new Vector2(-0.8f, 1.2f))));
        // The last column ends at x = 15, and that border no longer belongs to the grid.
        Assert.Equal(
            ((19, 12), null),
            (grid.GetCellCoordinatesAt(new Vector2(14.9f, 0)), grid.GetCellCoordinatesAt(new Vector2(15, 0)))
        );
        Assert.Equal((true, false, 1), (grid.Remove(wide), grid.Remove(wide), grid.RefCount));

        // The two faces at the same position must not make the tree split endlessly.
        var tree = new TriangleIntersectTree(new Rect(-10, -10, 20, 20), 1);
        tree.Add([small, wide, Face(3, 3, 3, 3, 3, 3), Face(3, 3, 3, 3, 3, 3)]);
        // The wide face crosses the middle of the tree, fits into no quarter and therefore stays
        // at the root.
        Assert.Equal([wide], tree.root.GetOverlapping());
        Assert.Equal(
            (small, wide, null),
            (
                tree.GetTriangle(new Vector2(-0.8f, 1.2f)),
                tree.GetTriangle(new Vector2(1, -5)),
                tree.GetTriangle(new Vector2(5, 5))
            )
        );
        Assert.Equal((true, null), (tree.Remove(small), tree.GetTriangle(new Vector2(-0.8f, 1.2f))));
    }

    [Fact]
    public void A_surface_is_cut_along_an_outline_without_losing_its_shape()
    {
        var (piece, rest) = (Slope().Extract(Square(1), 1), Slope().Cutout(Square(1), 1));
        // Area ignores the height, so the rectangle of 5 by 4 counts as 20 despite its slope, and
        // the two parts are 1 and 19.
        Assert.Equal(1, piece.triangles.Sum(face => face.Area()), 0.01f);
        Assert.Equal(19, rest.triangles.Sum(face => face.Area()), 0.01f);
        Assert.All(piece.vertices, vertex => Assert.Equal(vertex.position.X, vertex.position.Z, 0.01f));
        Assert.Null(rest.PositionAt(new Vector2(0.5f, 0.4f)));
        Assert.Empty(errors);
    }

    [Fact]
    public void Lines_follow_the_highest_surface()
    {
        var (ground, deck) = (Slope(), Slope(lift: -1));
        // At x = 1.5 the ground has z = 1.5 and the deck 0.5, and the smaller z is closer to the
        // camera.
        Assert.Equal(
            0.5f,
            MeshTool3d.GetSampleClosestToCamera([ground, deck], new Vector2(1.5f, 0), out var used).position.Z,
            1e-5f
        );
        Assert.Same(deck, used);

        var border = MeshTool3d.GenerateBorderVertices([ground], Square(1), 0.1f, 0.3f);
        // Sides of length 1 with steps of at most 0.3 need four parts each, so 16 points. The
        // second is at x = 0.25 with the same z, stored as integers of 1/10000.
        Assert.Equal((16, new Vector3Int(2500, 0, 2500)), (border.Count, border[1].quantized));
        Assert.Equal(1, border[1].bisector.Y, 1e-3f);

        var clockwise = ground.GenerateLineLoop(Square(1));
        AssertNear(Points(0.0884f, 0.9116f), [MeshTool3d.Shrink(clockwise, ground, 0.1f)[0].Planar]);
        // Each of the 16 segments has one quad of 6 indices in a ribbon and three quads in a beam.
        Assert.Equal(16 * 6, ground.GenerateRibbon(clockwise, [ground], 0.25f, 1, 0).indices.Count);
        Assert.Equal(16 * 18, ground.GenerateBeam(clockwise, [ground], 0.1f, 0.25f, 1).indices.Count);
        var strip = ground.GenerateStrip(clockwise, [ground], 1, 0.1f, 0).ToMesh();
        // The inner square is smaller by 0.0884 on each side, as in the shrunk loop above: 1 - 2 *
        // 0.0884 = 0.8232.
        Assert.Equal(1 - 0.8232f * 0.8232f, AreaOf(strip.Vertices, strip.Triangles), 1e-3f);
    }

    [Fact]
    public void An_edge_has_room_for_two_faces()
    {
        var (left, right) = (Face(0, 0, 0, 2, -2, 0), Face(0, 0, 0, 2, 2, 0));
        var (edge, onward) = (new Edge(left.a, left.b), new Edge(left.c, left.b));
        // The third face is refused because the edge already has two. With only one face left, the
        // edge is a boundary again.
        Assert.Equal([true, true, false], new[] { left, right, left }.Map(edge.AddTriangle));
        Assert.False(edge.IsBoundaryOfMesh());
        Assert.True(edge.RemoveTriangle(left) && edge.IsBoundaryOfMesh());
        Assert.Same(left.b, Slope().GetSharedVertex(edge, onward));
    }

    [Fact]
    public void Random_points_of_a_tree_lie_on_its_faces()
    {
        var surface = Slope().GenerateMesh().ToMesh();
        var tree = new TriangleIntersectTree(new Rect(-10, -10, 20, 20), 2);
        tree.Add(surface.Triangles, surface.Vertices);
        // A missing sample becomes 0, which fails the comparison.
        Assert.Equal(1.5f, tree.SampleAt(new(1.5f, 0))?.position.Z ?? 0, 1e-4f);

        for (int i = 0; i < 20; i++)
            Assert.True(tree.GetRandomPoint() is { X: >= -2 and <= 3, Y: >= -2 and <= 2 });
        tree.Clear();
        Assert.Null(tree.GetRandomPoint());
    }

    [Fact]
    public void A_point_that_is_created_by_clipping_has_the_average_height_of_its_edges()
    {
        var (made, other) = (new BorderVertex(7, 8, 0), new BorderVertex(0, 0, 9));
        BorderVertex.ZFillFunction(new(0, 0, 1), new(0, 0, 2), new(0, 0, 3), new(0, 0, 5), ref made);
        BorderVertex.ZSwapFunction(ref made, ref other);
        // The height is the average of the four ends, 11 / 4, cut to 2. The swap then exchanges
        // only the heights, so the 2 ends up in other, and made keeps its x and y.
        Assert.Equal((new Vector3Int(7, 8, 9), new Vector3Int(0, 0, 2)), (made.quantized, other.quantized));
    }

    [Fact]
    public void A_clockwise_loop_is_reversed_once()
    {
        var tool = new MeshTool2d(Points(0, 0, 0, 1, 1, 0));
        Assert.Equal((true, false), (tool.FixLoopDirection(), tool.FixLoopDirection()));
        // The whole list is reversed, so the former first point is now the last.
        AssertNear(Points(1, 0, 0, 1, 0, 0), tool.coordinates.Select(point => point.XY()));
    }

    [Fact]
    public void The_bounds_of_missing_mesh_channels_cannot_be_computed()
    {
        var mesh = new MutableMesh { vertices = [new(-1, 2, 9), new(3, 4, 0)], uv2 = Points(0, 0.5f, 1, 1) };
        // The bounds ignore z. Channels are counted from 0, so 1 means uv2, and 0 means uv1, which
        // this mesh does not have.
        Assert.Equal(
            (new Rect(-1, 2, 4, 2), new Rect(0, 0.5f, 1, 0.5f)),
            (mesh.ComputeBounds(), mesh.ComputeUvBounds(1))
        );
        Assert.Throws<ArgumentOutOfRangeException>(() => mesh.ComputeUvBounds(0));
    }
}
