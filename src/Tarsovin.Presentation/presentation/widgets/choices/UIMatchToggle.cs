namespace vantor.engine;

/// <summary>Shows some nodes while its toggle is on, and others while it is off.</summary>
public class UIMatchToggle : Component
{
    public List<Node?> toggleTargets = [];
    public List<Node?> toggleTargetsInverts = [];

    public Toggle toggle => (Toggle)Node;

    public void Set(bool active)
    {
        foreach (var target in toggleTargets)
            target?.Active = active;
        foreach (var target in toggleTargetsInverts)
            target?.Active = !active;
    }

    protected override void WhenCreated()
    {
        Set(toggle.IsOn);
        toggle.Changed += Set;
    }
}
