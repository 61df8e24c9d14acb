namespace vantor.game;

/// <summary>Turning of vehicles.</summary>
static class Steering
{
    /// <summary>Turns a node towards an angle, in the shorter direction, by a limited number of degrees.</summary>
    public static void TurnTowards(this Node node, float angle, float maxDegrees)
    {
        float turn = Maths.Clamp(Maths.Repeat(angle - node.Angle + 180, 360) - 180, -maxDegrees, maxDegrees);

        // Do not write an unchanged angle back: rounding changes it slightly, and a paused game would be redrawn every
        // frame.
        if (turn != 0)
            node.Angle += turn;
    }
}
