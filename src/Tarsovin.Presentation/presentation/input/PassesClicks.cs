namespace vantor.engine;

/// <summary>Makes a widget pass clicks to the map and the markers behind it. Its tooltip still works.</summary>
public class PassesClicks : EventHandler
{
    public override Outcome TouchBegin(TouchEvent touch) => Outcome.Ignored;
}
