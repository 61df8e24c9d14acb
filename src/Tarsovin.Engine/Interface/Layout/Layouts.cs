namespace Tarsovin.Engine;

/// <summary>
/// The containers that screens are built from. By default each is as large as its content.
/// </summary>
public static class Layouts
{
    public static Widget Row(params IEnumerable<Node> children) => Arranged(Arrangement.Row, children);

    public static Widget Column(params IEnumerable<Node> children) => Arranged(Arrangement.Column, children);

    /// <summary>Children on top of each other, the first at the back.</summary>
    public static Widget Stack(params IEnumerable<Node> children) => Arranged(Arrangement.Stack, children);

    /// <summary>A row that wraps when it is full.</summary>
    public static Widget Flow(params IEnumerable<Node> children) => Arranged(Arrangement.Flow, children);

    public static Widget Grid(int columns, params IEnumerable<Node> children) =>
        Arranged(Arrangement.Grid, children).Set(grid => grid.Columns = columns);

    /// <summary>Fills the free space of a row or column.</summary>
    public static Widget Spacer() => new() { Name = "Spacer", Grow = 1 };

    /// <summary>A fixed gap along a row or column.</summary>
    public static Widget Spacer(float length) => new FixedSpace(length);

    static Widget Arranged(Arrangement arrangement, IEnumerable<Node> children) =>
        new(children) { Name = arrangement.ToString(), Arrangement = arrangement };

    sealed class FixedSpace(float length) : Widget
    {
        protected override float ContentWidth() => ParentWidget?.Arrangement == Arrangement.Column ? 0 : length;

        protected override float ContentHeight(float width) =>
            ParentWidget?.Arrangement == Arrangement.Row ? 0 : length;
    }
}
