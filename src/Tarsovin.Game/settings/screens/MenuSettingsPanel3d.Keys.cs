/*
 * Assigns keys to shortcuts by waiting for input across frames. StartCapture stores a call to
 * OnMapKey in keyCodeMap, which EachFrame invokes until a key press, a mouse click or StopCapture
 * ends the wait. A new key then goes through Bind, which asks the player first if a shortcut on
 * the active card already has it. keyCodeMap and capturedRow are set and cleared together, because
 * the buttons use capturedRow to show which of them is waiting.
 */
namespace vantor.menu;

public partial class MenuSettingsPanel3d
{
    static readonly Key[] AllKeys = Enum.GetValues<Key>();

    KeyBindBundle? capturedRow;

    /// <summary>
    /// Called every frame until a key is pressed, which is then assigned. Backspace removes the shortcut instead. A
    /// mouse click cancels this, because mouse buttons cannot be assigned.
    /// </summary>
    public void OnMapKey(KeyBindBundle row)
    {
        // If several keys go down in the same frame, the last one in AllKeys wins.
        var key = Array.FindLast(AllKeys, code => code != Key.None && Input.WasPressed(code));
        if (key == Key.None && !ButtonEvents.WasMousePressed)
        {
            ButtonEvents.ignoreNextPress = true;
            return;
        }

        keyCodeMap = null;
        capturedRow = null;
        if (key == Key.Backspace)
            row.OnChange(Key.None);
        else if (key != Key.None && key != row.value)
            Bind(row, key);
        onRefreshField();
    }

    void StartCapture(KeyBindBundle row)
    {
        ButtonEvents.ignoreNextPress = true;
        keyCodeMap = () => OnMapKey(row);
        capturedRow = row;
        onRefreshField();
    }

    void StopCapture()
    {
        if (keyCodeMap != null)
            ButtonEvents.ignoreNextPress = false;
        keyCodeMap = null;
        capturedRow = null;
        onRefreshField();
    }

    void Bind(KeyBindBundle row, Key key)
    {
        // Looks at both bindings of each row on the active card. If a row has W and Up, pressing
        // Up finds its alternative.
        var holder = ActiveCard
            .fields.OfType<KeyBindBundle>()
            .Select(other => other.value == key ? other : other.alternative)
            .LastOrDefault(other => other?.value == key);
        if (holder == null)
            row.OnChange(key);
        else if (!genericPopup.Exists())
            WaitForAnswer(
                MenuPopup
                    .Show(
                        Locale.Text("DUPLICATE MAPPING"),
                        Locale.Text(
                            "{0} already mapped to {1}, press ok to update",
                            ButtonEvent.NameOf(key),
                            Locale.Text(holder.name)
                        ),
                        Locale.Text("OK"),
                        Locale.Text("Cancel"),
                        _ =>
                        {
                            holder.OnChange(Key.None);
                            row.OnChange(key);
                            // OnMapKey has already refreshed the controls before the player
                            // answers, so the swap needs a refresh of its own.
                            onRefreshField();
                        }
                    )
                    ?.HighlightFirst()
            );
    }
}
