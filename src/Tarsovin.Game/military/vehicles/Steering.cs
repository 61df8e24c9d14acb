namespace vantor.game;

/// <summary>How vehicles turn.</summary>
static class Steering
{
    /// <summary>Turns a node the short way round towards an angle, by at most so many degrees.</summary>
    public static void TurnTowards(this Node node, float angle, float maxDegrees)
    {
        float turn = Maths.Repeat(angle - node.Angle + 180, 360) - 180;
        node.Angle += Maths.Clamp(turn, -maxDegrees, maxDegrees);
    }
}
