/*
 * Checks which handlers hear a touch, in which order, and when a claim, a swap or a window takes
 * it away from them. The host simulates the pointer or fingers, InputEvents passes the touches on,
 * and each Handler writes its name and the kind of event into heard. A Handler gives the same
 * Outcome to every begin, move and hover, so a test sets up a conflict just by choosing outcomes
 * and the order of subscription. Listener makes a handler without a place, and Token makes one
 * that is bound to a spot in the scene.
 */
using Outcome = vantor.engine.EventHandler.Outcome;

namespace Tarsovin.Presentation.Tests;

public class TouchDispatchTests : KitTest
{
    static readonly Vector2 Here = new(200, 200);
    static readonly Vector2 There = new(400, 200);

    readonly InputEvents input = new();
    readonly List<string> heard = [];

    /// <summary>
    /// InputEvents has to be in the scene before a test sends input. The test framework creates a
    /// new instance for each case, so neither input nor heard carries anything over.
    /// </summary>
    public TouchDispatchTests() => Scenes.Add(input);

    [Fact]
    public void A_click_on_the_interface_is_not_passed_to_touch_handlers_except_on_their_own_widgets()
    {
        input.Subscribe(Listener("map", Outcome.Claim));
        var handle = new Box().Size(100).At(0, 0).With(Listener("handle", Outcome.Claim));
        var panel = canvas.Add(new Box(handle).Size(400).At(0, 0));

        // This click lands on the panel but outside the handle, and nobody may hear it. The next
        // one hits the handle, and the last one misses the panel and so reaches the map.
        host.Click(panel.ScreenRect.Min + new Vector2(10));
        host.Click(handle.ScreenRect.Center);
        host.Click(Here);
        Assert.Equal(["handle begin", "handle end", "map begin", "map end"], Touches);
    }

    [Theory]
    [InlineData(3, "token move", "camera move", "token end", "camera end")]
    [InlineData(5, "token move", "token end")]
    public void Claiming_a_movement_removes_the_touch_from_observers(float pixels, params string[] expected)
    {
        input.Subscribe(Listener("camera", Outcome.Observed));
        input.Subscribe(Listener("token", Outcome.Claim));
        // This handler is subscribed after the token, which already claims the beginning, so it
        // must not hear anything.
        input.Subscribe(Listener("never", Outcome.Claim));

        host.Send(new InputEvent.Touched(0, TouchPhase.Began, Here));
        host.Step(3);
        host.Send(new InputEvent.Touched(0, TouchPhase.Moved, Here + new Vector2(pixels, 0)));
        host.Send(new InputEvent.Touched(0, TouchPhase.Ended, Here));
        Assert.Equal(["camera begin", "token begin", .. expected], Touches);
    }

    [Fact]
    public void A_button_can_pass_its_drag_to_a_token_and_receives_no_end_of_the_touch()
    {
        var button = Token("button", Here);
        // The swap happens inside the button's own move, after that move was recorded. The token
        // then gets a begin of its own before its move, and the end goes to the token alone.
        button.onMove = () => input.SwapHandler(button, Listener("token", Outcome.Claim), true);

        host.MovePointer(Here);
        host.Press();
        host.MovePointer(There);
        host.Release();
        Assert.Equal(["button begin", "button move", "token begin", "token move", "token end"], Touches);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_first_responder_is_released_by_ending_a_drag_or_by_a_second_click(bool drags)
    {
        var carried = Listener("carried", Outcome.Claim);
        Token("handle", Here).onBegin = () => input.SetFirstResponder(carried);
        Token("below", There);

        if (drags)
            host.Drag(Here, There);
        else
        {
            host.Click(Here);
            host.Glide(There);
            Assert.DoesNotContain("carried end", heard);
            host.Click(There);
        }

        // Moves are left out and the rest is sorted, so this checks that each begin and end occurs
        // once, not their sequence. The token below the drop must hear nothing.
        Assert.Equal(
            ["carried begin", "carried end", "handle begin", "handle end"],
            Touches.Where(line => !line.EndsWith("move")).Order()
        );
        Assert.Equal(There, carried.lastPlace);
        Assert.Null(input.mouseFirstResponder);
    }

    [Fact]
    public void Hovering_follows_the_mouse_and_ends_when_a_window_opens()
    {
        Token("a", Here);
        Token("b", There);
        host.MovePointer(Here);
        // A small step within the same token must not produce a second hover.
        host.MovePointer(Here + Vector2.One);
        host.MovePointer(There);
        // The pointer rests on b from here on, so only the new window can end the hover.
        canvas.Add(Theme.Scrim());
        host.Step(10);
        Assert.Equal(["a hover", "a unhover", "b hover", "b unhover"], heard);
    }

    [Fact]
    public void An_observer_that_repeatedly_requests_events_is_stopped_after_nine_passes()
    {
        var camera = Listener("camera", Outcome.Observed);
        // Each move asks for the events again from within the handler, which would recurse without
        // end if the input did not stop it.
        camera.onMove = input.EmitEvents;
        input.Subscribe(camera);
        host.MovePointer(Here);
        host.Press();
        host.MovePointer(There);

        // One regular call and nine nested ones make ten moves, followed by a single error.
        Assert.Equal(1 + 9, heard.Tally(line => line == "camera move"));
        Assert.Equal(1, errors.RemoveAll(line => line.Contains("recursive loop")));
    }

    [Fact]
    public void The_id_of_a_finger_does_not_affect_performance()
    {
        input.Subscribe(Listener("map", Outcome.Claim));
        // The counter covers only this thread. With an id of ten million, a table indexed by id
        // would need far more than the million bytes allowed below.
        long before = GC.GetAllocatedBytesForCurrentThread();

        var finger = host.Touch(Here, id: 10_000_000).Glide(There, steps: 1);
        var raw = Input.Touches[0];
        Assert.Equal(There, input.GetPreviousTouch(raw)?.Position);
        finger.Lift();

        Assert.Null(input.GetPreviousTouch(raw));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    [Fact]
    public void A_touch_on_the_interface_can_be_given_to_a_handler_that_begins_with_the_first_movement()
    {
        var panel = canvas.Add(new Box().Size(400).At(0, 0));
        var start = panel.ScreenRect.Center;
        host.MovePointer(start);
        host.Press();
        // The touch is built by hand with the id of the mouse, so that it stands for the pointer
        // that is already held down on the panel.
        var touch = new TouchEvent(input, new Touch(PointerEvent.MouseId, TouchPhase.Stationary, start, Vector2.Zero));
        Assert.True(touch.IsProbablyOver(panel));
        Assert.Same(panel, input.GetHoveredSceneObject());

        input.AddClaimer(Assert.IsType<PointerEvent>(touch.pointerEventData), Listener("token", Outcome.Claim));
        host.Step(2);
        // Being added as a claimer does not begin the touch. Begin and move both arrive with the
        // first movement.
        Assert.Empty(Touches);
        host.Glide(There, steps: 1);
        host.Release();
        Assert.Equal(["token begin", "token move", "token end"], Touches);
    }

    /// <summary>
    /// The filter also drops "unhover", because that ends with "hover" too.
    /// </summary>
    List<string> Touches => heard.Filter(line => !line.EndsWith("hover"));

    Handler Listener(string name, Outcome answer) => new(what => heard.Add($"{name} {what}"), answer);

    Handler Token(string name, Vector2 at) =>
        Scenes
            .Add(new Node(name) { Position = at.ToVector3() }.With(new CircleCollider(20)))
            .Attach(Listener(name, Outcome.Claim));

    /// <summary>
    /// The callbacks are fields, not constructor arguments, so that a test can assign one that
    /// refers to the handler itself.
    /// </summary>
    sealed class Handler(Action<string> say, Outcome answer) : vantor.engine.EventHandler
    {
        public Action? onBegin;
        public Action? onMove;
        public Vector2 lastPlace;

        public override Outcome TouchBegin(TouchEvent touch) => Answer("begin", touch, onBegin);

        public override Outcome TouchMove(TouchEvent touch) => Answer("move", touch, onMove);

        public override void TouchEnd(TouchEvent touch) => Answer("end", touch);

        public override Outcome HoverBegin(TouchEvent touch) => Answer("hover", touch);

        /// <summary>
        /// This bypasses Answer, so lastPlace keeps the position of the event before it.
        /// </summary>
        public override void HoverEnd(TouchEvent touch) => say("unhover");

        Outcome Answer(string what, TouchEvent touch, Action? then = null)
        {
            // The event is recorded before the callback runs. Anything the callback triggers is
            // therefore listed after it, which the expected sequences rely on.
            say(what);
            lastPlace = touch.screen;
            then?.Invoke();
            return answer;
        }
    }
}
