namespace vantor.game;

/// <summary>Hides objects that are only for developers.</summary>
public class AutoDebugHide : Component
{
    public Node[] hideTheseObjects = [];

    public void HideAll() => Array.ForEach(hideTheseObjects, node => node.Active = false);

    protected override void WhenCreated() => HideAll();
}
