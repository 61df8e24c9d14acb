namespace vantor.game;

public partial class WorldController
{
    public ZoneController? selected;

    /// <summary>Whether <see cref="SetZoneSelected"/> deselects a zone that is already selected.</summary>
    public bool allowZoneDeselect = true;

    /// <summary>For each finger that is dragging something, the zone under it.</summary>
    public readonly Dictionary<int, ZoneController?> hovered = [];

    public ZoneController? FindZone(string? ident) =>
        ident == Constants.NullZoneIdent ? null : Array.Find(zones, zone => zone.ident == ident);

    /// <summary>
    /// Selects a zone, or none. If the zone is already selected, deselects it, unless <see cref="allowZoneDeselect"/>
    /// is false.
    /// </summary>
    /// <param name="failReason">
    /// The reason, if the zone does not accept what is being dragged over it. It is then highlighted less.
    /// </param>
    /// <param name="ignoreDeselect">Whether to do nothing if the zone is already selected.</param>
    public void SetZoneSelected(
        ZoneController? zone,
        UIToken.FailReason failReason = UIToken.FailReason.None,
        bool ignoreDeselect = false
    )
    {
        if (ignoreDeselect && zone == selected)
            return;
        if (tutorial.IsModule(Tutorial.Module.INTEL_AND_GOV_INITIATIVES) && zone?.ident != Tutorial.IntelZone)
            return;
        if (zone == selected && allowZoneDeselect)
            zone = null;

        var previous = selected;
        if (previous != zone)
            previous?.OnDeselect(zone);
        selected = zone;
        if (previous != zone)
            zone?.OnSelect(previous, failReason);

        gameView.SetZoneSelected(zone);
        if (selected == null)
            gameView.SetHudSelected(simulation);
    }

    // Used only by the touch front end. There are no observations there, because only those of 3D objects are counted.
    // So each touch that nothing has claimed deselects the zone, and a tap on a zone selects it when the finger is
    // lifted.
    public override Outcome TouchBegin(TouchEvent touch)
    {
        if (selected != null && touch.observations == 0)
            SetZoneSelected(null);
        return Outcome.Observed;
    }

    /// <summary>
    /// Updates the zones under the fingers. A zone is notified when the first finger enters it, and when the last one
    /// leaves it.
    /// </summary>
    public void OnZoneHover(
        ZoneController? zone,
        TouchEvent touch,
        UIToken.FailReason failReason = UIToken.FailReason.None
    )
    {
        if (hovered.TryGetValue(touch.raw.FingerId, out var previous) && previous == zone)
            return;
        hovered.Remove(touch.raw.FingerId);
        if (previous != null && !hovered.ContainsValue(previous))
            previous.OnHoverEnd(zone);
        if (zone == null)
            return;

        bool wasHovered = hovered.ContainsValue(zone);
        hovered[touch.raw.FingerId] = zone;
        if (!wasHovered)
            zone.OnHoverBegin(previous, failReason);
    }
}
