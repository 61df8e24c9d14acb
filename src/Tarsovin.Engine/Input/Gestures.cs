namespace Tarsovin.Engine;

/// <summary>Injected input for tests and tools. Each gesture runs frames until the tree has seen all of it.</summary>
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

        /// <summary>Moves there in small steps, as a hand does.</summary>
        public void Glide(Vector2 to, int steps = 8)
        {
            var from = Input.Pointer;
            for (int step = 1; step <= steps; step++)
                host.MovePointer(Vector2.Lerp(from, to, (float)step / steps));
        }

        public void Drag(Vector2 from, Vector2 to, MouseButton button = MouseButton.Left)
        {
            host.MovePointer(from);
            host.Press(button);
            host.Glide(to);
            host.Release(button);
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
