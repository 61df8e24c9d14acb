namespace vantor.engine;

/// <summary>
/// Makes a widget that lies over the map pass clicks to the markers behind it. Its tooltip still works.
/// </summary>
public class PassesClicks : EventHandler
{
    public override Outcome TouchBegin(TouchEvent touch) => Outcome.Ignored;
}
