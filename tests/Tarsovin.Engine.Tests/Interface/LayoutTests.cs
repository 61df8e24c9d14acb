/*
 * Checks how rows, grids, flows and anchors turn widget sizes into screen rectangles, and how the
 * result is painted. The tests build a small widget tree, hand it to the inherited Show and read
 * sizes or rectangles, often right after a change and without a frame in between, so reading must
 * bring the layout up to date. Expected positions assume a screen of 1920 by 1080 with y counted
 * upwards from the bottom, whereas the pixels of a screenshot are counted downwards from the top.
 */
using SkiaSharp;
using static Tarsovin.Engine.Layouts;

namespace Tarsovin.Engine.Tests;

public class LayoutTests : InterfaceTest
{
    [Fact]
    public void A_row_has_the_size_of_its_active_widgets_including_those_in_nodes_without_a_layout()
    {
        var (first, last) = (Block(100, 40), Block(60, 20));
        var plain = new Node("Plain", Block(30, 30));
        var row = Show(Row(first, plain, last).Gap(10).Pad(5).Anchor(Anchor.TopLeft, 20));

        // The width is 5 + 100 + 10 + 30 + 10 + 60 + 5 = 220 and the height 5 + 40 + 5 = 50. The
        // top edge lies 20 below 1080, so y is 1060 - 50 = 1010.
        Assert.Equal(new Rect(20, 1010, 220, 50), row.ScreenRect);
        Assert.Equal(new Rect(175, 1025, 60, 20), last.ScreenRect);

        // Without its active child the plain node also loses its gap, so the last block moves left
        // by 30 + 10.
        plain.Children[0].Active = false;
        Assert.Equal(new Rect(135, 1025, 60, 20), last.ScreenRect);
        last.MoveToBack();
        Assert.Equal(95, first.ScreenRect.X);
    }

    [Fact]
    public void Growing_widgets_share_the_remaining_space_within_their_limits()
    {
        var (one, capped, three) = (new Box().Grow(), new Box().Grow(2).MaxWidth(100), new Box().Grow(3));
        Show(Row(Block(100, 10), one, capped, three).Size(1000, 50));

        // After the fixed 100, the weights 1, 2 and 3 would split 900 into 150, 300 and 450. The
        // second is capped at 100, so the other two share 800 in the ratio 1 to 3.
        Assert.Equal([new(200, 50), new(100, 50), new(600, 50)], new[] { one.Size, capped.Size, three.Size });
    }

    [Fact]
    public void Grids_and_flow_layouts_wrap_into_lines()
    {
        var (cell, word) = (new Box().Height(30), Block(60, 20));
        var grid = Show(Grid(2, Block(10, 50), Block(10, 20), cell).Gap(10).Width(210).Anchor(Anchor.BottomLeft));
        var flow = Show(Flow(Block(60, 20), Block(60, 20), word).Gap(10).Width(150).Anchor(Anchor.BottomLeft));

        // Each grid column is (210 - 10) / 2 = 100 wide. The taller block sets the first line to
        // 50, so the height is 50 + 10 + 30. In the flow a third word would need 200 of 150, so it
        // wraps and the height is 20 + 10 + 20.
        Assert.Equal((90, new Rect(0, 0, 100, 30)), (grid.Size.Y, cell.ScreenRect));
        Assert.Equal((50, new Rect(0, 0, 60, 20)), (flow.Size.Y, word.ScreenRect));
    }

    /// <summary>
    /// The scale is the smaller of width / 1920 and height / 1080: 0.5, then 1, then 2. In the last
    /// case the right edge is 3840 - 2 * 20, and x is 200 less.
    /// </summary>
    [Theory]
    [InlineData(960, 540, 900, 10, 50)]
    [InlineData(2560, 1080, 2440, 20, 100)]
    [InlineData(3840, 2400, 3600, 40, 200)]
    public void Anchors_follow_the_screen_when_it_is_resized(int width, int height, float x, float y, float side)
    {
        var corner = Show(Block(100, 100).Anchor(Anchor.BottomRight, 20));
        Display.SetMode(width, height, fullScreen: false);

        Assert.Equal(new Rect(x, y, side, side), corner.ScreenRect);
    }

    [Fact]
    public void The_transform_of_a_node_moves_a_widget_and_its_children()
    {
        var tab = Show(Block(100, 40).Anchor(Anchor.BottomLeft, 100));
        var marker = tab.Add(new Node("Marker") { Position = new(10, 0, 0) });
        Assert.Equal(new(110, 100, 0), marker.WorldPosition);

        tab.Position = new(50, 0, 0);
        tab.Scale = new(2);
        tab.Angle = 90;
        // Position is added to the anchored place, which puts the origin at (150, 100). The
        // marker's offset of 10 is doubled and turned to point upwards, giving (150, 120).
        Assert.True(Vector3.Distance(new(150, 120, 0), marker.WorldPosition) < 0.01f);
        // The turned tab covers x from 70 to 150 and y from 100 to 300. This point would miss it
        // if the hit test ignored the rotation.
        Assert.Same(tab, Interface.Hit(new(110, 280)));

        tab.MoveToScreen(new(700, 300));
        Assert.Equal(new(700, 300, 0), tab.WorldPosition);
    }

    [Fact]
    public void A_paragraph_is_wrapped_before_its_neighbour_shrinks_and_makes_its_row_higher()
    {
        var (name, story) = (new Label("Name"), new Label(string.Join(' ', Enumerable.Repeat("word", 30))).Wrapped());
        var row = Show(Row(name, story).Width(400).Anchor(Anchor.Center));

        Assert.Equal(20, name.FittedFontSize);
        Assert.Equal(400, name.Size.X + story.Size.X, 0.01f);
        Assert.InRange(row.Size.Y / name.Measure("x").Y, 3.9f, 5.1f);

        // At 80 % of its width the name has to shrink from 20 to about 16.
        name.Width = name.Size.X * 0.8f;
        Assert.InRange(name.FittedFontSize, 14, 16.5f);
    }

    [Fact]
    public void A_hidden_widget_can_be_measured()
    {
        var template = Column(Block(50, 20), Block(80, 30)).Gap(4);
        Show(Column(new Node("Templates", template).Inactive()));

        Assert.Equal(new(80, 54), template.Size);
    }

    [Fact]
    public void A_frame_without_changes_computes_no_layout_and_allocates_no_memory()
    {
        var rows = Enumerable
            .Range(0, 1250)
            .Select(i =>
                new Button(
                    new Label($"Row {i}"),
                    Block(8, 8).Shadowed(),
                    new Image(Picture.Icon(() => "M2 2H22V22H2Z")).Size(24)
                ).AsRow()
            );
        var list = Show(new ScrollView(rows));
        var label = list.Need<Label>();
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        host.MovePointer(new(500, 500));
        Frames(3);

        // Read after three frames, so that work done once for the first frames is not counted. The
        // memory is compared before the next assertion, because that could allocate too.
        var (laidOut, allocated) = (Interface.LayoutCount, GC.GetAllocatedBytesForCurrentThread());
        Frames(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocated);
        Assert.Equal(laidOut, Interface.LayoutCount);

        label.Text = "Changed";
        host.Step();
        Assert.InRange(Interface.LayoutCount - laidOut, 1, 6);

        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                // Assigning an equal text must not count as a change.
                label.Text = "Row 0";
                host.Step();
                Interface.Paint(surface.Canvas);
            }
        }
    }

    [Fact]
    public void Painting_respects_order_and_masks_and_opacity_and_the_direction_of_y()
    {
        var overflowing = Block(400, 400).Color(Color.Red).Anchor(Anchor.TopLeft);
        Show(Block(50, 50).Color(Color.Blue).Opacity(0.5f).Anchor(Anchor.TopLeft), order: 1);
        Show(Stack(overflowing).Size(100).Masked().Anchor(Anchor.TopLeft));
        using var shot = Screenshot();

        // The blue block was shown first but has the higher order, so it is painted last and mixes
        // half and half with the red. At x = 125 the mask, which is 100 wide, has cut off the red.
        Assert.Equal(SKColors.Red, shot.GetPixel(75, 75));
        Assert.Equal(SKColors.Black, shot.GetPixel(125, 75));
        Assert.Equal(new SKColor(127, 0, 128), shot.GetPixel(25, 25));
    }
}
