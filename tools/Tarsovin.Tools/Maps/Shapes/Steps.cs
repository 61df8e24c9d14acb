namespace Tarsovin.Tools;

/// <summary>Steps from a cell to those around it.</summary>
static class Steps
{
    /// <summary>Counter-clockwise from the east.</summary>
    public static readonly (int X, int Y)[] Four = [(1, 0), (0, 1), (-1, 0), (0, -1)];
    public static readonly (int X, int Y)[] Eight = [.. Four, (1, 1), (-1, 1), (-1, -1), (1, -1)];

    /// <summary>
    /// Includes the moves of a chess knight. With only eight directions, paths would have visible corners.
    /// </summary>
    public static readonly (int X, int Y)[] Sixteen =
    [
        .. Eight,
        (2, 1),
        (1, 2),
        (-1, 2),
        (-2, 1),
        (-2, -1),
        (-1, -2),
        (1, -2),
        (2, -1),
    ];

    public static float Length((int X, int Y) step) => MathF.Sqrt(step.X * step.X + step.Y * step.Y);
}
