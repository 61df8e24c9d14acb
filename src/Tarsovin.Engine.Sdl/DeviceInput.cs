using System.Text;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_Scancode;

namespace Tarsovin.Engine.Sdl;

/// <summary>Turns the events of mice, keyboards and touch screens into the engine's.</summary>
static class DeviceInput
{
    static readonly Dictionary<SDL_Scancode, Key> keysByPosition = ListKeysByPosition();

    /// <param name="isTextInputOn">Whether SDL sends text events besides those of the keys.</param>
    public static void Post(in SDL_Event e, float pixelDensity, bool isTextInputOn)
    {
        switch (e.Type)
        {
            case SDL_EVENT_MOUSE_MOTION:
                MovePointer(new Vector2(e.motion.x, e.motion.y) * pixelDensity);
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP when ButtonOf(e.button.Button) is { } button:
                MovePointer(new Vector2(e.button.x, e.button.y) * pixelDensity);
                Input.Post(new InputEvent.ButtonChanged(button, e.button.down));
                break;
            case SDL_EVENT_WINDOW_MOUSE_LEAVE:
                Input.Post(new InputEvent.PointerLeft());
                break;
            case SDL_EVENT_MOUSE_WHEEL:
                Input.Post(new InputEvent.Scrolled(new(e.wheel.x, e.wheel.y)));
                break;
            case SDL_EVENT_KEY_DOWN or SDL_EVENT_KEY_UP:
                if (KeyOf(e.key) is var key and not Key.None)
                    Input.Post(new InputEvent.KeyChanged(key, e.key.down));
                if (e.key.down && !e.key.repeat && !isTextInputOn)
                    PostCharacter(e.key);
                break;
            case SDL_EVENT_TEXT_INPUT when e.text.GetText() is { } text:
                Input.Post(new InputEvent.Typed(text));
                break;
            case SDL_EVENT_FINGER_DOWN:
                Touch(e.tfinger, TouchPhase.Began);
                break;
            case SDL_EVENT_FINGER_MOTION:
                Touch(e.tfinger, TouchPhase.Moved);
                break;
            case SDL_EVENT_FINGER_UP:
                Touch(e.tfinger, TouchPhase.Ended);
                break;
            case SDL_EVENT_FINGER_CANCELED:
                Touch(e.tfinger, TouchPhase.Canceled);
                break;
        }
    }

    // SDL sends text events only from the frame after a text field gets the focus. Until then, the text is derived from
    // the keys, or the first letters typed into the chat would be lost.
    static void PostCharacter(in SDL_KeyboardEvent e)
    {
        const SDL_Keymod Shortcut = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_ALT | SDL_Keymod.SDL_KMOD_GUI;
        uint character = (uint)SDL3.SDL_GetKeyFromScancode(e.scancode, e.mod, key_event: false);
        if ((e.mod & Shortcut) == 0 && character >= ' ' && Rune.IsValid(character) && character != (uint)Key.Delete)
            Input.Post(new InputEvent.Typed(new Rune(character).ToString()));
    }

    static void MovePointer(Vector2 pixelsFromTopLeft) =>
        Input.Post(new InputEvent.PointerMoved(new(pixelsFromTopLeft.X, Display.Height - 1 - pixelsFromTopLeft.Y)));

    static void Touch(in SDL_TouchFingerEvent finger, TouchPhase phase) =>
        Input.Post(
            new InputEvent.Touched(
                (int)((ulong)finger.fingerID & int.MaxValue),
                phase,
                new Vector2(finger.x, 1 - finger.y) * Display.Size
            )
        );

    static MouseButton? ButtonOf(SDLButton button) =>
        button switch
        {
            SDLButton.SDL_BUTTON_LEFT => MouseButton.Left,
            SDLButton.SDL_BUTTON_RIGHT => MouseButton.Right,
            SDLButton.SDL_BUTTON_MIDDLE => MouseButton.Middle,
            _ => null,
        };

    // A key is identified by its character, if Key has that. (On a Cyrillic layout, SDL reports the Latin letter.) Any
    // other key, such as F1, the Turkish ı or one on the keypad, is identified by its position on the keyboard.
    // Positions that are not in the table, such as that of the German ö, have no Key.
    static Key KeyOf(in SDL_KeyboardEvent e) =>
        e.key != 0 && (uint)e.key <= (uint)Key.Delete && Enum.IsDefined((Key)e.key)
            ? (Key)e.key
            : keysByPosition.GetValueOrDefault(e.scancode);

    static Dictionary<SDL_Scancode, Key> ListKeysByPosition()
    {
        // Runs of keys that have the same order in SDL and in Key.
        (SDL_Scancode firstCode, Key firstKey, int count)[] runs =
        [
            (SDL_SCANCODE_A, Key.A, 26),
            (SDL_SCANCODE_F1, Key.F1, 12),
            (SDL_SCANCODE_KP_1, Key.Keypad1, 9),
            (SDL_SCANCODE_KP_0, Key.Keypad0, 1),
            (SDL_SCANCODE_KP_PERIOD, Key.KeypadPeriod, 1),
            (SDL_SCANCODE_KP_DIVIDE, Key.KeypadDivide, 5),
            (SDL_SCANCODE_UP, Key.UpArrow, 1),
            (SDL_SCANCODE_DOWN, Key.DownArrow, 1),
            (SDL_SCANCODE_RIGHT, Key.RightArrow, 2), // and left
            (SDL_SCANCODE_INSERT, Key.Insert, 2),
            (SDL_SCANCODE_END, Key.End, 1),
            (SDL_SCANCODE_PAGEUP, Key.PageUp, 1),
            (SDL_SCANCODE_PAGEDOWN, Key.PageDown, 1),
            (SDL_SCANCODE_LSHIFT, Key.LeftShift, 1),
            (SDL_SCANCODE_RSHIFT, Key.RightShift, 1),
            (SDL_SCANCODE_LCTRL, Key.LeftControl, 1),
            (SDL_SCANCODE_RCTRL, Key.RightControl, 1),
            (SDL_SCANCODE_LALT, Key.LeftAlt, 1),
            (SDL_SCANCODE_RALT, Key.RightAlt, 1),
            (SDL_SCANCODE_LGUI, Key.LeftCommand, 1),
            (SDL_SCANCODE_RGUI, Key.RightCommand, 1),
            (SDL_SCANCODE_CAPSLOCK, Key.CapsLock, 1),
            (SDL_SCANCODE_PAUSE, Key.Pause, 1),
        ];
        return runs.SelectMany(run => Enumerable.Range(0, run.count).Select(i => (run.firstCode + i, run.firstKey + i)))
            .ToDictionary();
    }
}
