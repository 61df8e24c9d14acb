namespace Tarsovin.Engine;

/// <summary>
/// Simulated input for tests and tools. Each gesture runs frames until all of its events have been handled.
/// </summary>
public static class Gestures
{
    extension(Host host)
    {
        public void MovePointer(Vector2 to) => host.Send(new InputEvent.PointerMoved(to));

        public void Press(MouseButton button = MouseButton.Left) =>
            host.Send(new InputEvent.ButtonChanged(button, IsDown: true));

        public void Release(MouseButton button = MouseButton.Left) =>
            host.Send(new InputEvent.ButtonChanged(button, IsDown: false));

        public void Click(Vector2 at, MouseButton button = MouseButton.Left)
        {
            host.MovePointer(at);
            host.Press(button);
            host.Release(button);
        }

        /// <summary>Moves the mouse to a point in small steps, like a real hand.</summary>
        public void Glide(Vector2 to, int steps = 8)
        {
            var from = Input.Pointer;
            for (int step = 1; step <= steps; step++)
                host.MovePointer(Vector2.Lerp(from, to, (float)step / steps));
        }

        public void Drag(Vector2 from, Vector2 to)
        {
            host.MovePointer(from);
            host.Press(MouseButton.Left);
            host.Glide(to);
            host.Release(MouseButton.Left);
        }

        /// <summary>Puts a finger on the screen. The caller moves it, and lifts or cancels it.</summary>
        public Finger Touch(Vector2 at, int id = 0) => new(host, id, at);

        public void Tap(Vector2 at) => host.Touch(at).Lift();

        /// <summary>A tap or a click, for callers that support both.</summary>
        public void Poke(Vector2 at, bool byFinger)
        {
            if (byFinger)
                host.Tap(at);
            else
                host.Click(at);
        }

        /// <summary>A drag by a finger.</summary>
        public void Swipe(Vector2 from, Vector2 to) => host.Touch(from).Glide(to).Lift();

        /// <summary>Moves two fingers on either side of a point from one distance apart to another.</summary>
        public void Pinch(Vector2 centre, float fromSpan, float toSpan, int steps = 8)
        {
            Vector2 Reach(int step) => new(float.Lerp(fromSpan, toSpan, (float)step / steps) / 2, 0);

            var (left, right) = (host.Touch(centre - Reach(0)), host.Touch(centre + Reach(0), id: 1));
            for (int step = 1; step <= steps; step++)
                host.Send(left.MoveTo(centre - Reach(step)), right.MoveTo(centre + Reach(step)));
            right.Lift();
            left.Lift();
        }

        public void Scroll(float notches) => host.Send(new InputEvent.Scrolled(new(0, notches)));

        public void Tap(Key key) =>
            host.Send(new InputEvent.KeyChanged(key, IsDown: true), new InputEvent.KeyChanged(key, IsDown: false));

        public void Type(string text) => host.Send(new InputEvent.Typed(text));

        public void Send(params ReadOnlySpan<InputEvent> events)
        {
            foreach (var inputEvent in events)
                Input.Post(inputEvent);
            while (Input.HasQueuedEvents)
                host.Step();
        }
    }
}
