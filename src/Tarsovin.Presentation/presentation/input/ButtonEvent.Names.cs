/*
 * Turns a key code into the text that the player sees. Digits 0 to 5 come from GetNameRemap,
 * keypad digits are computed from their distance to Keypad0, and keys with an entry in the list of
 * English names are translated through Locale. The rest use the enum's own name without "Alpha",
 * so Alpha7 becomes "7" and Q stays "Q".
 */
namespace vantor.engine;

public partial class ButtonEvent
{
    /// <summary>The name of a key for the player, such as "7" or "Left Arrow".</summary>
    public static string NameOf(Key code) =>
        GetNameRemap(code)
        ?? code switch
        {
            >= Key.Keypad0 and <= Key.Keypad9 => Locale.Text("Keypad {0}", code - Key.Keypad0),
            _ when InWords(code) is { } english => Locale.Text(english),
            _ => code.ToString().Replace("Alpha", ""),
        };

    /// <summary>
    /// Returns the untranslated English name, or null to let NameOf fall back to the enum's name. A
    /// key belongs here if that name would read badly, as "LeftArrow" would, or needs translation.
    /// Digits are left out because NameOf handles them itself.
    /// </summary>
    static string? InWords(Key code) =>
        code switch
        {
            Key.None => "None",
            Key.Backspace => "Backspace",
            Key.Tab => "Tab",
            Key.Return => "Return",
            Key.Escape => "Escape",
            Key.Space => "Space",
            Key.Quote => "Quote",
            Key.Comma => "Comma",
            Key.Minus => "Minus",
            Key.Period => "Period",
            Key.Slash => "Slash",
            Key.Semicolon => "Semicolon",
            Key.Equals => "Equals",
            Key.LeftBracket => "Left Bracket",
            Key.Backslash => "Backslash",
            Key.RightBracket => "Right Bracket",
            Key.BackQuote => "Back Quote",
            Key.KeypadPeriod => "Keypad Period",
            Key.KeypadDivide => "Keypad Divide",
            Key.KeypadMultiply => "Keypad Multiply",
            Key.KeypadMinus => "Keypad Minus",
            Key.KeypadPlus => "Keypad Plus",
            Key.KeypadEnter => "Keypad Enter",
            Key.UpArrow => "Up Arrow",
            Key.DownArrow => "Down Arrow",
            Key.RightArrow => "Right Arrow",
            Key.LeftArrow => "Left Arrow",
            Key.Insert => "Insert",
            Key.Home => "Home",
            Key.End => "End",
            Key.PageUp => "Page Up",
            Key.PageDown => "Page Down",
            Key.LeftShift => "Left Shift",
            Key.RightShift => "Right Shift",
            Key.LeftControl => "Left Control",
            Key.RightControl => "Right Control",
            Key.LeftAlt => "Left Alt",
            Key.RightAlt => "Right Alt",
            Key.LeftCommand => "Left Command",
            Key.RightCommand => "Right Command",
            Key.CapsLock => "Caps Lock",
            _ => null,
        };
}
