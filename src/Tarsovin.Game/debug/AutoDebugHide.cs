namespace vantor.game;

/// <summary>Switches off objects that are only there for developers.</summary>
public class AutoDebugHide : Component
{
    public Node[] hideTheseObjects = [];

    public void HideAll() => Array.ForEach(hideTheseObjects, node => node.Active = false);

    protected override void WhenCreated() => HideAll();
}
