/*
 * Builds the themed controls for entering values, along with form rows and the dots of a pager.
 * Switch, Checkbox and Radio start from Toggled, and the last two go through Marked, which keeps
 * their icon in step with their state. The other controls are created with their starting values,
 * then given the caller's handler and the common look. The handler may be null throughout, since
 * adding null to an event does nothing.
 */
namespace vantor.ui;

// A handler given here hears later changes, not the first value.
public static partial class Theme
{
    /// <summary>
    /// Worked out on each read, but a control gets the plain number, so one that is already built
    /// keeps its height.
    /// </summary>
    static float FieldHeight => Sized(48, Fingertip);
    static float FieldWidth => Sized(400, 640);

    /// <summary>An on/off switch. With words it is a whole row that can be clicked, the switch at its end.</summary>
    public static Toggle Switch(string? english = null, bool isOn = false, Action<bool>? onChange = null)
    {
        var toggle = Toggled(isOn, onChange);
        // The words are added before the knob and take up the free width, which pushes the knob to
        // the end of the row.
        if (english != null)
            toggle.Add(Text(english).Grow());
        return toggle.Containing(new SwitchKnob(toggle));
    }

    public static Toggle Checkbox(string? english = null, bool isOn = false, Action<bool>? onChange = null) =>
        Marked(
            Toggled(isOn, onChange),
            english,
            MaterialIconKind.CheckboxMarked,
            MaterialIconKind.CheckboxBlankOutline
        );

    public static Toggle Radio(
        ToggleGroup group,
        string? english = null,
        bool isOn = false,
        Action<bool>? onChange = null
    ) =>
        Marked(Toggled(isOn, onChange), english, MaterialIconKind.RadioboxMarked, MaterialIconKind.RadioboxBlank)
            .Set(t => t.Group = group);

    public static Slider Slider(
        float min = 0,
        float max = 1,
        float value = 0,
        Action<float>? onChange = null,
        float step = 0
    )
    {
        // Initialisers run in the order written, so the range and step are in place before Value
        // is set. Keep Value after them.
        var slider = new Slider
        {
            Min = min,
            Max = max,
            Step = step,
            Knob = Sized(12, 24),
            MinHeight = Sized(0, Fingertip),
            Value = value,
        };
        slider.Changed += onChange;
        return slider;
    }

    /// <summary>
    /// The options are English; clear <see cref="Dropdown.TranslatesOptions"/> for ones that are not.
    /// </summary>
    public static Dropdown Dropdown(IEnumerable<string>? english = null, int value = 0, Action<int>? onChange = null)
    {
        // Hands over to the generic overload for the styling. Options are set before Value, which
        // is an index into them, and a null list becomes an empty one.
        var dropdown = Dropdown(
            new Dropdown
            {
                TranslatesOptions = true,
                Options = [.. english ?? []],
                Value = value,
            }
        );
        dropdown.Changed += onChange;
        return dropdown;
    }

    /// <summary>
    /// Returns the same type that it was given, so a subclass of Dropdown can be styled without a
    /// cast afterwards.
    /// </summary>
    public static T Dropdown<T>(T dropdown)
        where T : Dropdown
    {
        // The border has a width of 0 at rest and shows only while selected. Border below supplies
        // the colour, and this handler changes only the width.
        dropdown.Restyled += () => dropdown.BorderWidth = dropdown.Selected ? Outline : 0;
        dropdown.Caption.FontSize = Body;
        dropdown.RowHeight = FieldHeight;
        return dropdown.Color(Tone.Raised).Rounded(Corner).Border(Gold, 0).Height(FieldHeight).MinWidth(240);
    }

    public static TextField Field(string? placeholder = null, Action<string>? onChange = null, int maxLength = 0)
    {
        var field = new TextField { MaxLength = maxLength, FontSize = Body };
        field.Placeholder.English = placeholder;
        field.Changed += onChange;
        return field.Color(Tone.Raised).Rounded(Corner).Border(Sand.WithAlpha(0.35f)).Height(FieldHeight);
    }

    /// <summary>A field of several lines.</summary>
    public static TextField TextArea(string? placeholder = null, Action<string>? onChange = null, int maxLength = 0) =>
        Field(placeholder, onChange, maxLength).Height(null).Pad(16, 12).Set(f => f.IsMultiline = true);

    /// <summary>
    /// A line of a form: its name on the left, and its control in a column that all such lines share.
    /// </summary>
    public static Widget FormRow(string english, Node control, float? width = null) =>
        FormRow(Text(english), control, width);

    /// <summary>
    /// The name takes all the width that the control leaves, so controls line up as long as rows
    /// use the same width. A toggle keeps its own size at the end of the column, while other
    /// controls are stretched to fill it.
    /// </summary>
    public static Widget FormRow(Label name, Node control, float? width = null) =>
        Row(
                name.Grow(),
                Stack(control)
                    .Width(width ?? FieldWidth)
                    .AlignMiddle()
                    .Set(s => s.AlignX = control is Toggle ? Align.End : Align.Stretch)
            )
            .Gap(24)
            .MinHeight(ControlHeight);

    /// <summary>A dot for each page of a pager, following it.</summary>
    public static Widget PageDots(Pager pager) =>
        new Drawing(
            (painter, rect) =>
            {
                // The pager is read during painting, so each repaint shows its current page and
                // page count. Without pages nothing is drawn.
                for (int i = 0; i < pager.PageCount; i++)
                {
                    // Centres the row: 3 pages sit at -1, 0 and 1 steps, and 4 pages at -1.5,
                    // -0.5, 0.5 and 1.5. Dividing by 2f matters, as whole-number division would
                    // shift even counts by half a step.
                    var center = rect.Center + new Vector2((i - (pager.PageCount - 1) / 2f) * Sized(24, 40), 0);
                    painter.Circle(
                        center,
                        (i == pager.Page ? 6 : 5) * Sized(1, 2),
                        i == pager.Page ? painter.Ink.Accent : painter.Ink.Track
                    );
                }
            }
        ).Height(24);

    static Toggle Toggled(bool isOn, Action<bool>? onChange)
    {
        var toggle = new Toggle { IsOn = isOn }
            .AsRow()
            .Gap(12)
            .Pad(8, 0)
            .Height(FieldHeight)
            .Rounded(Corner);
        // Attached after IsOn has its starting value, so building the control does not call the
        // handler.
        toggle.Changed += onChange;
        return toggle;
    }

    static Toggle Marked(Toggle toggle, string? english, MaterialIconKind on, MaterialIconKind off)
    {
        var mark = toggle.Add(Icon(off));
        void Restyle() => (mark.Picture, mark.Tone) = toggle.IsOn ? (Glyph(on), Tone.Accent) : (Glyph(off), Tone.Muted);
        toggle.Restyled += Restyle;
        // The event only covers later changes. Without this direct call, a control that starts
        // switched on would show the off icon until its first restyle.
        Restyle();
        return english == null ? toggle : toggle.Containing(Text(english));
    }
}
