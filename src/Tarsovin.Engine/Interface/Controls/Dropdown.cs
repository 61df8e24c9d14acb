/*
 * Lets the player pick one of several strings from a popup list. A click leads to Open, which
 * builds a row for each option and puts them in a panel on Interface.Overlay. A row's click closes
 * the popup and sets Value, which rewrites the caption and raises Changed if the index differs.
 * The static Opened holds the dropdown whose list is showing, so opening one closes the other.
 */
namespace Tarsovin.Engine;

/// <summary>A button that opens a list of options.</summary>
public class Dropdown : Button
{
    const float ListPadding = 8;

    // The half row shows that the list continues.
    const float MaxRowsShown = 8.5f;

    static readonly Picture Chevron = Picture.Icon(() => "M7.41,8.58L12,13.17L16.59,8.58L18,10L12,16L6,10L7.41,8.58Z");

    int index;
    Widget? popup;

    public Dropdown()
    {
        this.AsRow().Gap(8).Pad(16, 8, 8, 8);
        Add(Caption = new Label().Grow());
        Add(new Image(Chevron).Muted().Size(28));
    }

    /// <summary>Raised once for each change of <see cref="Value"/>, from the list or from code.</summary>
    public event Action<int>? Changed;

    /// <summary>
    /// Raised when the list is opened. It is created anew each time, and has a child for each option.
    /// </summary>
    public event Action<ScrollView>? ListOpened;

    public Label Caption { get; }
    public float RowHeight { get; set; } = 48;

    /// <summary>Whether the options are English texts that are shown translated.</summary>
    public bool TranslatesOptions
    {
        get;
        set
        {
            field = value;
            SetWithoutNotify(index);
        }
    }

    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            // Copies the list, so later edits to the caller's list have no effect. The index is
            // kept but clamped to the new count, without raising Changed.
            field = [.. value];
            SetWithoutNotify(index);
        }
    } = [];

    /// <summary>The index of the chosen option.</summary>
    public int Value
    {
        get => index;
        set
        {
            int before = index;
            SetWithoutNotify(value);
            // Compared after clamping: with three options and index 2, setting 9 stores 2 again
            // and raises nothing.
            if (index != before)
                Changed?.Invoke(index);
        }
    }

    public bool IsOpen => Opened == this;

    internal static Dropdown? Opened { get; set; }

    public void SetWithoutNotify(int value)
    {
        // Without options the inner minimum is negative and the index becomes 0. Math.Clamp would
        // throw here, as its upper bound would be below 0.
        index = Math.Max(0, Math.Min(value, Options.Count - 1));
        Write(Caption, Options.Count > 0 ? Options[index] : "");
    }

    public override void Click()
    {
        // Handlers of Clicked run before the list is built, so options that they set appear in it.
        base.Click();
        Open();
    }

    public void Open()
    {
        Opened?.Close();
        if (Options.Count == 0)
            return;
        var rows = Options.Select((_, i) => OptionRow(i)).ToList();
        var list = new ScrollView(rows).MaxHeight(MaxRowsShown * RowHeight);
        var panel = new Box(list).Color(Tone.Raised).Rounded(8).Shadowed().Pad(ListPadding).Border(Ink.Default.Line);
        popup = Interface.Overlay.Add(new Widget(new Widget().OnPress(Close), panel).Named("Options"));
        PlaceBelowOrAboveButton(panel);
        list.Reveal(rows[index]);
        Opened = this;
        Selected = true;
        ListOpened?.Invoke(list);
    }

    public void Close()
    {
        popup?.Inactive().Destroy();
        popup = null;
        Selected = false;
        if (Opened == this)
            Opened = null;
    }

    /// <summary>
    /// The popup is in the overlay, not among this button's children, so it must be removed
    /// explicitly.
    /// </summary>
    protected internal override void WhenDisabled() => Close();

    internal void TakeKeys()
    {
        if (Input.WasPressed(Key.Escape))
            Close();
    }

    void PlaceBelowOrAboveButton(Box panel)
    {
        var button = Rect.FromCorners(Interface.ToCanvas(ScreenRect.Min), Interface.ToCanvas(ScreenRect.Max));
        var size = panel.Anchor(Anchor.Center).MinWidth(button.Width).Size;
        // The farthest that the panel's centre may be from the canvas's centre. With a canvas 1000
        // high and a panel 400 high, that is 300 vertically. A button whose bottom is at -50 gives
        // below = -50 - 8 - 200 = -258, which fits; one at -200 gives -408, so the panel goes
        // above.
        var limit = (Interface.Size - size) / 2;
        float below = button.Y - ListPadding - size.Y / 2;
        float y = below >= -limit.Y ? below : button.YMax + ListPadding + size.Y / 2;
        panel.At(Maths.Clamp(button.X + size.X / 2, -limit.X, limit.X), MathF.Min(y, limit.Y));
    }

    Button OptionRow(int option)
    {
        var label = new Label().FontSize(Caption.FontSize).Color(option == index ? Tone.Accent : Tone.Text);
        Write(label, Options[option]);
        return new Button(label)
            .Height(RowHeight)
            .Pad(8, 0)
            .Rounded(8)
            .OnClick(() =>
            {
                // Closed first, so that handlers of Changed already see IsOpen as false.
                Close();
                Value = option;
            });
    }

    void Write(Label label, string text)
    {
        if (TranslatesOptions)
            label.English = text;
        else
            label.Text = text;
    }
}
