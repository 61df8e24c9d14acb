/*
 * Applies the frame's key strokes and typed text to a focused text field. TakeKeys offers each
 * stroke to TakeShortcut while Control is held, and otherwise, or if it is not a shortcut, to
 * TakeKey. The selection lies between selectionStart and caret, in either order, and is empty when
 * they are equal. Typing, pasting, cutting and deleting all go through Insert, which replaces the
 * selection and enforces the limits on the text.
 */
using System.Globalization;

namespace Tarsovin.Engine;

public partial class TextField
{
    (int From, int To) Selection => (Math.Min(caret, selectionStart), Math.Max(caret, selectionStart));
    /// <summary>
    /// Steps over a whole text element, so a letter with a combining accent counts as one although
    /// it has two chars. At the end of the text the length is 0 and the caret stays.
    /// </summary>
    int NextIndex => caret + StringInfo.GetNextTextElementLength(text, caret);
    /// <summary>
    /// The start of the last text element before the caret, or 0 if there is none.
    /// </summary>
    int PreviousIndex => StringInfo.ParseCombiningCharacters(text[..caret]).LastOrDefault();

    internal void TakeKeys()
    {
        if (!IsInteractable)
            Blur();
        // Focus is checked before each stroke, because Escape, Tab or Return can take it away
        // while strokes are left.
        for (int i = 0; IsFocused && i < Input.KeyStrokes.Count; i++)
            if (!Input.Control || !TakeShortcut(Input.KeyStrokes[i]))
                TakeKey(Input.KeyStrokes[i]);
        if (IsFocused && Input.TypedText.Length > 0)
            Insert(Input.TypedText);
    }

    bool TakeShortcut(Key key)
    {
        var (from, to) = Selection;
        if (key is Key.C or Key.X && from < to)
            Application.Clipboard = text[from..to];
        if (key == Key.A)
            SelectAll();
        else if (key == Key.X)
            Insert("");
        else if (key == Key.V)
            Insert(Application.Clipboard);
        return key is Key.A or Key.C or Key.X or Key.V;
    }

    void TakeKey(Key key)
    {
        // Without Shift, an arrow key first collapses a selection to its edge: for 2 to 5, left
        // goes to 2 and right to 5.
        bool collapses = caret != selectionStart && !Input.Shift;
        switch (key)
        {
            case Key.LeftArrow:
                MoveCaret(collapses ? Selection.From : PreviousIndex, Input.Shift);
                break;
            case Key.RightArrow:
                MoveCaret(collapses ? Selection.To : NextIndex, Input.Shift);
                break;
            case Key.UpArrow or Key.DownArrow when IsMultiline:
                // From the top of this line to the middle of the one above or below.
                float down = LineHeight * (key == Key.UpArrow ? -0.5f : 1.5f);
                MoveCaret(ShapedText.IndexAt(Spec, WrapWidth, PlaceOf(caret) + new Vector2(0, down)), Input.Shift);
                break;
            case Key.Home or Key.End:
                MoveCaret(key == Key.Home ? 0 : text.Length, Input.Shift);
                break;
            case Key.Backspace or Key.Delete:
                // With nothing selected, selects the neighbouring element so that Insert removes
                // it.
                if (caret == selectionStart)
                    MoveCaret(key == Key.Backspace ? PreviousIndex : NextIndex, extend: true);
                Insert("");
                break;
            case Key.Return or Key.KeypadEnter when IsMultiline:
                Insert("\n");
                break;
            case Key.Return or Key.KeypadEnter:
                // Blurs first, so that a handler of Submitted can set the focus again.
                Blur();
                Submitted?.Invoke(text);
                break;
            case Key.Escape:
                Blur();
                Cancelled?.Invoke();
                break;
            case Key.Tab:
                FocusNeighbour(Input.Shift ? -1 : 1);
                break;
        }
    }

    /// <summary>
    /// Moves the focus to the next or previous editable field on the same canvas, and wraps round at the end.
    /// </summary>
    void FocusNeighbour(int step)
    {
        // This field is kept even if it is read-only, so that IndexOf finds it.
        var fields = (GetInParents<Canvas>()?.GetAllInChildren<TextField>() ?? []).FindAll(field =>
            field == this || field is { IsInteractable: true, IsReadOnly: false }
        );
        // Adding the count avoids a negative remainder: from the first of three fields, a step of
        // -1 gives (0 - 1 + 3) % 3 = 2.
        var next = fields[(fields.IndexOf(this) + step + fields.Count) % fields.Count];
        next.Focus();
        next.SelectAll();
    }

    /// <summary>Replaces the selection by a text, without forbidden characters and cut to the maximum length.</summary>
    void Insert(string typed)
    {
        if (IsReadOnly)
            return;
        // Read before the caret moves below, because Selection is computed from it.
        var (from, to) = Selection;
        string allowed = string.Concat(
            typed.Where(c => (!char.IsControl(c) || (c == '\n' && IsMultiline)) && !ForbiddenCharacters.Contains(c))
        );
        // The replaced characters make room: a limit of 10, a text of 9 and a selection of 3 leave
        // 4. A MaxLength of 0 means no limit.
        int room = MaxLength > 0 ? Math.Max(0, MaxLength - text.Length + to - from) : int.MaxValue;
        allowed = Truncated(allowed, room);
        if (allowed.Length < typed.Length)
            refusedAt = Time.Real;
        caret = selectionStart = from + allowed.Length;
        caretMovedAt = Time.Real;
        Text = text[..from] + allowed + text[to..];
    }

    // Does not cut a surrogate pair in half.
    static string Truncated(string value, int length) =>
        value.Length <= length ? value
        : length > 0 && char.IsHighSurrogate(value[length - 1]) ? value[..(length - 1)]
        : value[..length];
}
