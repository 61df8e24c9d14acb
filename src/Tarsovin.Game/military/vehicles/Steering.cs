namespace vantor.game;

/// <summary>How vehicles turn.</summary>
static class Steering
{
    /// <summary>Turns a node the short way round towards an angle, by at most so many degrees.</summary>
    public static void TurnTowards(this Node node, float angle, float maxDegrees)
    {
        float turn = Maths.Clamp(Maths.Repeat(angle - node.Angle + 180, 360) - 180, -maxDegrees, maxDegrees);

        // Read and written back, an angle is not quite the same, and a stopped game would be drawn again.
        if (turn != 0)
            node.Angle += turn;
    }
}
