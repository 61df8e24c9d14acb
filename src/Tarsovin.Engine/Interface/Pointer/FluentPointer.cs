namespace Tarsovin.Engine;

/// <summary>Chainable ways to have any widget answer the pointer.</summary>
public static class FluentPointer
{
    extension<T>(T widget)
        where T : Widget
    {
        public T Tooltip(string? english) => widget.Set(w => w.Tooltip = english);

        /// <param name="text">Answers a text that is translated already.</param>
        public T Tooltip(Func<string> text) => widget.Set(w => w.LiveTooltip = text);

        /// <summary>Lets the pointer through the widget and all that is in it.</summary>
        public T ClickThrough() => widget.Set(w => w.BlocksPointer = false);

        /// <summary>Stops the pointer although it may draw nothing.</summary>
        public T Blocking() => widget.Set(w => w.CatchesPointer = true);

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
