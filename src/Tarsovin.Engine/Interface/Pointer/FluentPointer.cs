namespace Tarsovin.Engine;

/// <summary>Chainable methods that add tooltips and pointer handlers to any widget.</summary>
public static class FluentPointer
{
    extension<T>(T widget)
        where T : Widget
    {
        public T Tooltip(string? english) => widget.Set(w => w.Tooltip = english);

        /// <param name="text">Returns the text in the player's language.</param>
        public T Tooltip(Func<string> text) => widget.Set(w => w.LiveTooltip = text);

        /// <summary>Makes the widget and everything in it ignore the pointer.</summary>
        public T ClickThrough() => widget.Set(w => w.ReceivesPointer = false);

        /// <summary>Makes the widget block the pointer even if it draws nothing.</summary>
        public T CatchingPointer() => widget.Set(w => w.CatchesPointer = true);

        public T OnClick(Action? action)
        {
            if (widget is Button button)
                button.Clicked += action;
            else if (action != null)
                widget.Attach(new ClickAction(action));
            return widget;
        }

        public T OnDoubleClick(Action action) => widget.Set(w => w.Attach(new DoubleClickAction(action)));

        public T OnHover(Action enter, Action? leave = null) =>
            widget.Set(w => w.Attach(new HoverAction(enter, leave)));

        public T OnPress(Action down, Action? up = null) => widget.Set(w => w.Attach(new PressAction(down, up)));
    }
}
