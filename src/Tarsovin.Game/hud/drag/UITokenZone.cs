/*
 * On each move, finds the zone under the pointer and classifies it, which decides the drop target,
 * the status text and the hover effect. UpdateSelection marks all zones, independently of the
 * pointer.
 */
namespace vantor.ui;

/// <summary>A dragged token that is dropped on a zone. Valid zones are outlined, and the others are hatched.</summary>
public class UITokenZone : UIToken<ZoneController>
{
    public const string Template = "prefabs/UITokenZone";

    public override Outcome TouchMove(TouchEvent touch)
    {
        var outcome = base.TouchMove(touch);
        var previous = current;
        ZoneController? under = null;
        if (IsOverInterface(touch))
            (current, failReason) = (null, FailReason.UI);
        else
        {
            under = world.GetZoneAt(touch.world, relaxed: false);
            failReason =
                under == null ? FailReason.Hinterlands
                : IsApplicableImpl(under) ? FailReason.None
                : FailReason.CantHoverZone;
            // A refusing zone is never the target, but it still goes to OnZoneHover and the status
            // text together with the reason.
            current = failReason == FailReason.None ? under : null;
            world.OnZoneHover(under, touch, failReason);
        }

        ShowStatus(under);
        // Raised only when the target changes, so moving about within one zone does not repeat it.
        if (current != previous)
            OnHoverChangedImpl(current, previous);
        return outcome;
    }

    public override void UpdateSelection(bool forceHide)
    {
        foreach (var zone in world.zones)
        {
            bool isAccepted = !forceHide && IsApplicableImpl(zone);
            zone.zonerenderer.ShowOutline(isAccepted);
            // With forceHide, isAccepted is false for all zones, so both the outline and the bars
            // go.
            if (isAccepted || forceHide)
                zone.zonerenderer.HideBars();
            else
                zone.zonerenderer.ShowBars();
        }
    }

    [Template(Template)]
    static UITokenZone Build() => new();
}
