/*
 * Finds the handlers for a new touch, from front to back: widgets, flat colliders, the 3D mesh,
 * then subscribers. Route() calls RunHitTests() when a touch begins, and the first stage that
 * claims it ends the search. Handlers get the touch through Offer(), which stores them in claimers
 * or observers, where HandleListeners() finds them for later moves and the release.
 * HoverCandidates() relies on the same order, so change both together.
 */
using static vantor.engine.EventHandler;

namespace vantor.engine;

public partial class InputEvents
{
    /// <summary>
    /// One widget without a handler is enough, even behind the front one: a widget with a handler
    /// on top of a plain panel still gives true.
    /// </summary>
    public bool IsOverGui(Touch rawTouch) =>
        Interface.WidgetUnder(rawTouch.FingerId) is { } front
        && (HandlerOf(front) == null || Interface.HitAll(rawTouch.Position).Any(widget => HandlerOf(widget) == null));

    // The handler of a widget is its own or that of its nearest ancestor, unless a control comes before that.
    static IEventHandler? HandlerOf(Widget? widget)
    {
        for (; widget is not (null or Canvas); widget = widget.ParentWidget)
        {
            if (widget.Get<IEventHandler>() is { } handler)
                return handler;
            // Tested after the widget's own handler, so a control that has one still returns it.
            // For a label in a control in a panel with a handler, the search ends at the control
            // with null.
            if (widget is Control)
                return null;
        }
        return null;
    }

    static IEventHandler? FrontHandler(TouchEvent touch) => HandlerOf(Interface.WidgetUnder(touch.raw.FingerId));

    void RunHitTests(TouchEvent touch)
    {
        // If Handle2D claims the touch, ignores has risen by 3: once here and once for each GUI
        // stage.
        touch.ignores++;
        ReadOnlySpan<Func<TouchEvent, Outcome>> stages =
        [
            HandleGUI,
            HandleGUI2D,
            Handle2D,
            Handle3D,
            HandleSubscribers,
        ];
        foreach (var stage in stages)
        {
            var outcome = stage(touch);
            if (outcome == Outcome.Claim)
                return;
            if (outcome == Outcome.Observed)
                touch.observations++;
            else
                touch.ignores++;
        }
    }

    // Widgets without an event handler.
    static Outcome HandleGUI(TouchEvent touch) =>
        touch.isOverGui && FrontHandler(touch) == null ? Outcome.Claim : Outcome.Ignored;

    // Widgets with an event handler, and colliders of widgets.
    Outcome HandleGUI2D(TouchEvent touch)
    {
        var front = FrontHandler(touch);
        // Over the GUI, the touch stops here even if the handler ignored it, so nothing behind the
        // widget reacts.
        if (front != null && (Offer(front, touch) == Outcome.Claim || touch.isOverGui))
            return Outcome.Claim;

        foreach (var collider in touch.colliders2d)
        {
            if (
                collider.Get<IEventHandler>() is { } handler
                && handler != front
                && Offer(handler, touch) == Outcome.Claim
            )
                return Outcome.Claim;
            if (collider.Node is Button button)
            {
                Log.Debug("Invoking button through its collider.");
                button.Click();
                return Outcome.Claim;
            }
        }
        return Outcome.Ignored;
    }

    Outcome Handle2D(TouchEvent touch)
    {
        foreach (var collider in MapCollidersUnder(touch))
        {
            // Skips a handler that already holds a claim through any finger, so a second finger
            // cannot begin on a token that the first one drags.
            if (collider.Get<IEventHandler>() is not { } handler)
                Log.Verbose("Interacted with a 2D mesh that has no EventHandler attached.");
            else if (!claimers.Any(pair => pair.handler == handler) && Offer(handler, touch) == Outcome.Claim)
                return Outcome.Claim;
        }
        return Outcome.Ignored;
    }

    Outcome Handle3D(TouchEvent touch)
    {
        if (touch.hit3d is not { } hit)
            return Outcome.Ignored;
        if (hit.Node.Parent is not { } parent)
            Log.Warning("Interacted with a 3D mesh that has no parent game object.");
        else if (parent.Get<IEventHandler>() is { } handler)
            return Offer(handler, touch);
        else
            Log.Verbose("Interacted with a 3D mesh that has no EventHandler attached.");
        return Outcome.Ignored;
    }

    Outcome HandleSubscribers(TouchEvent touch)
    {
        // Indexed, because TouchBegin can call Subscribe() or Remove(), and a foreach would throw
        // when the list changes.
        for (int i = 0; i < subscribers.Count; i++)
            if (!IsDestroyed(subscribers[i]) && Offer(subscribers[i], touch) == Outcome.Claim)
                return Outcome.Claim;
        return Outcome.Ignored;
    }

    /// <summary>
    /// The flat colliders at a point of the map, from front to back. If there is no token at this point, the first one
    /// is the nearest token within a fingertip's reach, if any.
    /// </summary>
    public static Collider2d[] MapCollidersAt(Vector2 world)
    {
        var touched = Picking.AllAt(world).Filter(collider => collider.GetInParents<Widget>() == null);
        return
            touched.Any(collider => collider is CircleCollider) || Picking.NearestWithinReach(world) is not { } beside
            ? touched
            : [beside, .. touched];
    }

    // Neither front end sets uiCamera.
    Collider2d[] MapCollidersUnder(TouchEvent touch) => uiCamera != null ? [] : MapCollidersAt(touch.world);

    Outcome Offer(IEventHandler handler, TouchEvent touch)
    {
        // Comes before HandleSwap(), because TouchBegin may call SwapHandler(). The pair then
        // holds the successor, but the first handler's outcome chooses the list. Ignored stores no
        // pair, so this offer leads to no later events.
        var outcome = handler.TouchBegin(touch);
        var pair = new Pair(touch.raw.FingerId, HandleSwap(handler, touch), receivedBegin: true);
        if (outcome == Outcome.Claim)
            claimers.Add(pair);
        else if (outcome == Outcome.Observed)
            observers.Add(pair);
        return outcome;
    }
}
