namespace vantor.ui;

// Change handlers are called for later changes, but not for the initial value.
public static partial class Theme
{
    static float FieldHeight => DesktopOrTouch(48, MinControlSize);
    static float FieldWidth => DesktopOrTouch(400, 640);

    /// <summary>
    /// An on/off switch. If it has a text, the whole row can be clicked, and the switch is at the end.
    /// </summary>
    public static Toggle Switch(string? english = null, bool isOn = false, Action<bool>? onChange = null)
    {
        var toggle = Toggled(isOn, onChange);
        if (english != null)
            toggle.Add(Text(english).Grow());
        return toggle.Containing(new SlidingSwitch(toggle));
    }

    public static Toggle Checkbox(string? english = null, bool isOn = false, Action<bool>? onChange = null)
    {
        var toggle = Toggled(isOn, onChange);
        var mark = toggle.Add(Icon(MaterialIconKind.CheckboxBlankOutline));
        void Restyle() =>
            (mark.Picture, mark.Tone) = toggle.IsOn
                ? (Glyph(MaterialIconKind.CheckboxMarked), Tone.Accent)
                : (Glyph(MaterialIconKind.CheckboxBlankOutline), Tone.Muted);
        toggle.Restyled += Restyle;
        Restyle();
        return english == null ? toggle : toggle.Containing(Text(english));
    }

    public static VantorSlider Slider(
        float min = 0,
        float max = 1,
        float value = 0,
        Action<float>? onChange = null,
        float step = 0
    )
    {
        var slider = new VantorSlider
        {
            Min = min,
            Max = max,
            Step = step,
            KnobRadius = DesktopOrTouch(12, 24),
            MinHeight = DesktopOrTouch(0, MinControlSize),
            Value = value,
        };
        slider.Changed += onChange;
        return slider;
    }

    /// <summary>The options are translated. To disable that, clear <see cref="Dropdown.TranslatesOptions"/>.</summary>
    public static Dropdown Dropdown(IEnumerable<string>? english = null, int value = 0, Action<int>? onChange = null)
    {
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

    public static T Dropdown<T>(T dropdown)
        where T : Dropdown
    {
        dropdown.Restyled += () => dropdown.BorderWidth = dropdown.Selected ? Outline : 0;
        dropdown.ListOpened += list =>
            list.Attach(new AlternateDropdownColor { evenColor = Color.Clear, oddColor = Dark.WithAlpha(0.25f) });
        dropdown.ListOpened += VantorScrollRect.FollowSetting;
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

    /// <summary>A text field with several lines.</summary>
    public static TextField TextArea(string? placeholder = null) =>
        Field(placeholder).Height(null).Pad(16, 12).Set(f => f.IsMultiline = true);

    /// <summary>
    /// A row of a form, with a label on the left and a control on the right. By default, the controls of all rows have
    /// the same width, so that they are aligned.
    /// </summary>
    public static Widget FormRow(string english, Node control, float? width = null) =>
        FormRow(Text(english), control, width);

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

    static Toggle Toggled(bool isOn, Action<bool>? onChange)
    {
        var toggle = new Toggle { IsOn = isOn }
            .AsRow()
            .Gap(12)
            .Pad(8, 0)
            .Height(FieldHeight)
            .Rounded(Corner);
        toggle.Changed += onChange;
        return toggle;
    }
}
